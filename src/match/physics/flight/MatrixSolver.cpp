#include "match/physics/flight/MatrixSolver.h"

namespace flight {

void MatrixSolver::SetColumn(int column, const glm::vec3& values) {
    for (int row = 0; row < rows; ++row) _coef[row][column] = values[row];
}

void MatrixSolver::solve() {
    if (_solved) return;

    for (int row = 0; row < rows; ++row) {
        for (int below = row + 1; below < rows; ++below) {
            const float factor = _coef[below][row] / _coef[row][row];
            for (int column = row; column < cols; ++column) _coef[below][column] -= factor * _coef[row][column];
        }
    }
    for (int row = rows - 1; row >= 0; --row) {
        const float pivot = _coef[row][row];
        for (int column = rows; column < cols; ++column) {
            _coef[row][column] /= pivot;
            for (int above = 0; above < row; ++above) _coef[above][column] -= _coef[row][column] * _coef[above][row];
        }
    }
    _solved = true;
}

glm::vec3 MatrixSolver::apply(const glm::vec3& x) const {
    glm::vec3 product;
    for (int row = 0; row < rows; ++row) {
        product[row] = _coef[row][rows] * x.x + _coef[row][rows + 1] * x.y + _coef[row][rows + 2] * x.z;
    }
    return product;
}

float MatrixSolver::norm() const {
    float sum = 0;
    for (const auto& row : _coef) {
        for (int column = rows; column < cols; ++column) sum += row[column] * row[column];
    }
    return sum;
}

}  // namespace flight
