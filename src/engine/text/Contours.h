#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <string_view>
#include <vector>

#include "engine/text/Coverage.h"

namespace engine {

/// The outline of a glyph or an icon. Its unit is the font's size or the icon's box; y points up.
class Contours {
public:
    enum class PointKind : std::uint8_t { OnCurve, QuadraticHandle, CubicHandle };

    /// How a shape is turned into pixels. All lengths are pixels.
    struct Pen {
        float Size = 16;
        float ShiftX = 0;   // the part of a pixel by which the origin lies off the grid
        float Thicken = 0;  // added to the width of every stem
        float Outline = 0;  // added all round, with round corners
        float Slant = 0;    // x moves by this much of y
    };

    /// Reads the one path of an icon file: M, L, C and Z in absolute coordinates on a grid of 24, even-odd rule.
    /// Throws for anything else.
    static Contours FromSvg(std::string_view svg);

    void Add(glm::vec2 point, PointKind kind);
    void CloseContour();

    Coverage Rasterise(const Pen& pen) const;

private:
    std::vector<glm::vec2> _points;
    std::vector<PointKind> _kinds;
    std::vector<short> _contourEnds;
    bool _isEvenOdd = false;
};

}  // namespace engine
