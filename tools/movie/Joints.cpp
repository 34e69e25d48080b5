/*
 * Finds the matrix of a part by multiplying from the whole figure down along the chain of nested
 * parts. Each step adds the part's shift, its joint and then its own turn and scale; stretch is
 * passed on just to the next joint.
 */
#include "tools/movie/Joints.h"

#include "tools/movie/Motion.h"

namespace movie {

using stage::Matrix;

Matrix turned(const PartState& state) {
    return matrixOf(Place{0, 0, state.scaleX, state.scaleY, state.turn});
}

Matrix jointOf(const Matrix& around, double stretchAround, const Part& part) {
    Matrix rest = part.rest;
    // Moves the joint along but leaves the axes alone: at y 40 with a stretch of 1.5 it sits at
    // 60.
    rest.ty *= stretchAround;
    return around * rest;
}

Matrix figureMatrix(const Pose& pose) {
    const PartState& all = pose.part("all");
    return Matrix{1, 0, 0, 1, all.x, all.y} * turned(all);
}

std::vector<const Part*> chainTo(const Part& drawing, std::string_view name) {
    for (const Part::Piece& piece : drawing.pieces) {
        if (!piece.part) continue;
        if (piece.part->name == name) return {&drawing, piece.part.get()};
        std::vector<const Part*> chain = chainTo(*piece.part, name);
        if (chain.empty()) continue;
        chain.insert(chain.begin(), &drawing);
        return chain;
    }
    return {};
}

Matrix partMatrix(const Part& drawing, const Pose& pose, std::string_view name) {
    Matrix matrix = figureMatrix(pose);
    double stretch = 1;
    const std::vector<const Part*> chain = chainTo(drawing, name);
    // Starts at 1 because figureMatrix() covers the drawing itself; an unknown name leaves that
    // matrix alone.
    for (size_t i = 1; i < chain.size(); i++) {
        const PartState& state = pose.part(chain[i]->name);
        matrix = jointOf(matrix * Matrix{1, 0, 0, 1, state.x, state.y}, stretch, *chain[i]) * turned(state);
        stretch = state.stretch;
    }
    return matrix;
}

}  // namespace movie
