#pragma once

#include <cmath>
#include <numbers>

namespace sound {

constexpr double twoPi = 2 * std::numbers::pi;

// Second-order filter with the usual shapes.
class Filter {
  public:
    static Filter highPass(double hertz, double rate) {
        Angle a(hertz, rate, 0.707);
        return Filter((1 + a.cos) / 2, -1 - a.cos, (1 + a.cos) / 2, 1 + a.alpha, -2 * a.cos, 1 - a.alpha);
    }
    static Filter bandPass(double hertz, double rate, double q) {  // 0 dB at its peak
        Angle a(hertz, rate, q);
        return Filter(a.alpha, 0, -a.alpha, 1 + a.alpha, -2 * a.cos, 1 - a.alpha);
    }
    Filter(double b0, double b1, double b2, double a0, double a1, double a2)
        : b0_(b0 / a0), b1_(b1 / a0), b2_(b2 / a0), a1_(a1 / a0), a2_(a2 / a0) {}

    double next(double in) {
        double out = b0_ * in + s1_;
        s1_ = b1_ * in - a1_ * out + s2_;
        s2_ = b2_ * in - a2_ * out;
        return out;
    }
    // Takes over the shape of another filter and keeps its own memory: for a filter that moves.
    void reshape(const Filter& to) { b0_ = to.b0_, b1_ = to.b1_, b2_ = to.b2_, a1_ = to.a1_, a2_ = to.a2_; }

  private:
    struct Angle {
        double cos, alpha;
        Angle(double hertz, double rate, double q) {
            double w = twoPi * std::fmin(hertz, 0.45 * rate) / rate;
            cos = std::cos(w);
            alpha = std::sin(w) / (2 * q);
        }
    };
    double b0_, b1_, b2_, a1_, a2_, s1_ = 0, s2_ = 0;
};

}  // namespace sound
