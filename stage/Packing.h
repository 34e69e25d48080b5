#pragma once

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "stage/Movie.h"

namespace stage {

// How the movie file is written. Packer and Unpacker have the same methods, so that one list of fields serves
// both ways: `void fields(auto& file, auto& label) { file.text(label.name); file.whole(label.frame); }`
// Numbers take one byte for each seven bits that they need.

class Packer {
  public:
    std::vector<uint8_t> bytes;

    void put(uint64_t value) {
        for (; value >= 0x80; value >>= 7) bytes.push_back(uint8_t(value | 0x80));
        bytes.push_back(uint8_t(value));
    }
    void putSigned(int64_t value) { put(uint64_t(value) << 1 ^ uint64_t(value >> 63)); }

    void whole(uint64_t value) { put(value); }
    template <class Choice>
    void choice(Choice value, Choice) {
        bytes.push_back(uint8_t(value));
    }
    void decimal(double value, int parts) { putSigned(toGrid(value, parts)); }
    void real(double value) { plain(float(value)); }
    // As it stands in memory: every machine that we run on has the low byte first.
    template <class Plain>
    void plain(const Plain& value) {
        static_assert(std::endian::native == std::endian::little && std::is_arithmetic_v<Plain>);
        const auto* data = reinterpret_cast<const uint8_t*>(&value);
        bytes.insert(bytes.end(), data, data + sizeof value);
    }
    template <class Text>  // std::string or bytes
    void text(const Text& value) {
        put(value.size());
        bytes.insert(bytes.end(), value.begin(), value.end());
    }
    template <class List, class Each>
    void list(const List& values, Each each) {
        put(values.size());
        for (const auto& value : values) each(value);
    }
    template <class Map, class Name, class Each>
    void map(const Map& values, Name name, Each each) {
        put(values.size());
        for (const auto& [key, value] : values) name(key), each(value);
    }

    static int64_t toGrid(double value, double parts) {
        constexpr double most = 1e12;
        return std::isfinite(value) ? std::llround(std::fmin(std::fmax(value * parts, -most), most)) : 0;
    }
};

// Reads what a Packer wrote. Whatever goes wrong, it goes on giving zeros and empty lists, and `fault` says
// what was wrong first. A count that the rest of the file can't hold is a fault, and takes no memory.
class Unpacker {
  public:
    explicit Unpacker(std::span<const uint8_t> bytes) : next_(bytes.data()), end_(next_ + bytes.size()) {}

    std::string fault;
    void fail(std::string what) {
        if (fault.empty()) fault = std::move(what);
        next_ = end_;
    }
    size_t left() const { return size_t(end_ - next_); }

    uint64_t take() {
        if (next_ == end_) return fail("a part of it is missing"), 0;
        uint64_t value = *next_++;
        if (value < 0x80) return value;
        value &= 0x7f;
        for (int shift = 7; shift < 64 && next_ != end_; shift += 7) {
            const uint8_t byte = *next_++;
            value |= uint64_t(byte & 0x7f) << shift;
            if (byte < 0x80) return value;
        }
        return fail("a number has no end"), 0;
    }
    int64_t takeSigned() {
        const uint64_t value = take();
        return int64_t(value >> 1 ^ (0 - (value & 1)));
    }
    size_t takeCount() {  // of things that take a byte each at least
        const uint64_t count = take();
        if (count <= left()) return size_t(count);
        return fail("a count is too large"), 0;
    }

    template <class Whole>
    void whole(Whole& value) {
        const uint64_t read = take();
        value = Whole(read);
        if (value != read) fail("a number is too large");
    }
    template <class Choice>
    void choice(Choice& value, Choice last) {
        const uint64_t read = take();
        if (read > uint64_t(last)) return fail("a choice is unknown");
        value = Choice(read);
    }
    template <class Real>
    void decimal(Real& value, int parts) {
        value = Real(double(takeSigned()) / parts);
    }
    template <class Real>
    void real(Real& value) {
        float read = 0;
        plain(read);
        value = std::isfinite(read) ? read : 0;
    }
    template <class Plain>
    void plain(Plain& value) {
        static_assert(std::endian::native == std::endian::little && std::is_arithmetic_v<Plain>);
        if (left() < sizeof value) return fail("a part of it is missing");
        std::copy_n(next_, sizeof value, reinterpret_cast<uint8_t*>(&value));
        next_ += sizeof value;
    }
    template <class Text>
    void text(Text& value) {
        const size_t size = takeCount();
        value.assign(next_, next_ + size);
        next_ += size;
    }
    template <class T, class Each>
    void list(std::vector<T>& values, Each each) {
        const size_t count = takeCount();
        values.clear();
        values.reserve(std::min(count, left() / sizeof(T) + 1));
        for (size_t i = 0; i < count && fault.empty(); ++i) each(values.emplace_back());
    }
    template <class Map, class Name, class Each>
    void map(Map& values, Name name, Each each) {
        for (size_t count = takeCount(); count > 0 && fault.empty(); --count) {
            typename Map::key_type key{};
            name(key);
            each(values.emplace_hint(values.end(), std::move(key), typename Map::mapped_type())->second);
        }
    }

  private:
    const uint8_t* next_;
    const uint8_t* end_;
};

// Drawings are kept to 1/64 of a unit, small ones finer, and poses to what an author writes: hundredths of a
// unit and of a degree, a ten-thousandth of the size.
void drawing(Packer& file, const Shape& shape);
void drawing(Unpacker& file, Shape& shape);  // measures it, too
void motion(Packer& file, const std::vector<Track::Key>& keys, uint16_t first);
void motion(Unpacker& file, std::vector<Track::Key>& keys, uint16_t first);

// Differs whenever a single byte does, and nearly always else.
inline uint64_t checksum(std::span<const uint8_t> bytes) {
    uint64_t sum = bytes.size();
    for (; !bytes.empty(); bytes = bytes.subspan(std::min<size_t>(bytes.size(), 8))) {
        uint64_t word = 0;
        std::memcpy(&word, bytes.data(), std::min<size_t>(bytes.size(), 8));
        sum = (sum ^ word) * 0x9e3779b97f4a7c15;
        sum ^= sum >> 32;
    }
    return sum;
}

}  // namespace stage
