#pragma once

#include <array>

#include <glm/glm.hpp>

namespace flight {

/// Inverts a 3 x 3 Jacobian that is measured column by column. It does not pivot: a singular one gives NaN.
class MatrixSolver {
public:
    void SetColumn(int column, const glm::vec3& values);

    /// Only the first call does anything.
    void solve();

    /// The inverse times `x`; after `solve`.
    glm::vec3 apply(const glm::vec3& x) const;
    /// The sum of the squares of the inverse, which is large when the Jacobian is nearly singular; after `solve`.
    float norm() const;

private:
    static constexpr int rows = 3;
    static constexpr int cols = 2 * rows;

    /// The Jacobian beside the identity, which `solve` turns into the inverse.
    std::array<std::array<float, cols>, rows> _coef{{{0, 0, 0, 1, 0, 0}, {0, 0, 0, 0, 1, 0}, {0, 0, 0, 0, 0, 1}}};
    bool _solved = false;
};

}  // namespace flight
