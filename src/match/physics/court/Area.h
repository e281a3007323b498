#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

/// Marks a corner of an Area.
class AreaPoint : public engine::Component {
public:
    glm::vec3 Position() const { return Transform().Position(); }
};

/// A side of an area, as (x, z).
struct Edge_2D {
    glm::vec2 A;
    glm::vec2 B;

    glm::vec3 AVector3() const { return {A.x, 0, A.y}; }
    glm::vec3 BVector3() const { return {B.x, 0, B.y}; }
};

/// A region of the ground: a half of the court, a service box. CourtAreas has them all by name.
///
/// It has a polygon, and a box along the axes around that. Heights do not count. Left is the smaller x and bottom the
/// smaller z, whoever looks at it.
class Area : public engine::Component {
public:
    /// Flags.
    enum class AreaBoxPointType {
        None = 0,
        TopLeft = 1,
        TopRight = 2,
        BottomLeft = 4,
        BottomRight = 8,
        Center = 16,
        AllCorners = 15
    };
    friend constexpr AreaBoxPointType operator|(AreaBoxPointType a, AreaBoxPointType b) {
        return static_cast<AreaBoxPointType>(static_cast<int>(a) | static_cast<int>(b));
    }
    friend ENUM_NAMES(AreaBoxPointType, None, TopLeft, TopRight, BottomLeft, BottomRight, Center, AllCorners);

    struct BoxClamp {
        glm::vec3 Position;  ///< keeps its height
        bool IsClamped = false;
        /// Against the box without any margin: negative below a minimum, positive above a maximum; y is 0.
        glm::vec3 OutOfBoxDistance;
    };

    /// Where a circle cuts a line, or the border; those that do not exist are none.
    using LineCrossings = std::array<std::optional<glm::vec3>, 2>;
    using BorderCrossings = std::array<std::optional<glm::vec3>, 4>;

    /// Makes a box area below `parent`, between two corners given as (x, z).
    static Area& CreateBox(engine::SceneObject& parent, std::string name, glm::vec2 min, glm::vec2 max);

    engine::Color Color = engine::Color::White;
    /// In order around the polygon. They are children of the area's object; move them with ModifyArea only.
    std::vector<AreaPoint*> AreaPoints;

    // The polygon

    bool Contains(glm::vec3 point) const;
    std::size_t EdgeCount() const { return AreaPoints.size(); }
    Edge_2D Edge(std::size_t index) const;

    /// Where the path crosses the first edge that it crosses at all, pulled back by `bufferLength`.
    std::optional<glm::vec3> GetAreaPointInDirection(glm::vec3 start, glm::vec3 end, float bufferLength = 0) const;
    /// From inside, as above. From outside, the nearer or the farther of two crossings; none if there is only one.
    std::optional<glm::vec3> GetAreaPointInDirectionWithDistancePriority(glm::vec3 start, glm::vec3 end,
                                                                         float bufferLength,
                                                                         bool isSelectClosest) const;
    /// Where a path straight across the court at depth `z` crosses the border; else the target at that depth.
    glm::vec3 GetAreaPointInProjection_X(glm::vec3 character, glm::vec3 target, float z) const;
    /// Where the path leaves the area, or its end.
    glm::vec3 ClampLine(glm::vec3 start, glm::vec3 end) const;

    // The box

    /// The box along the axes around the polygon, without any height.
    engine::Bounds Box() const;
    glm::vec3 GetAreaBoxCenterPoint() const { return Box().Center(); }
    float GetAreaBoxWidth() const { return Box().Size().x; }
    float GetareaBoxHeight() const { return Box().Size().z; }

    glm::vec3 BottomLeftPos() const { return GetAreaBoxPosition(AreaBoxPointType::BottomLeft); }
    glm::vec3 BottomRightPos() const { return GetAreaBoxPosition(AreaBoxPointType::BottomRight); }
    glm::vec3 TopLeftPos() const { return GetAreaBoxPosition(AreaBoxPointType::TopLeft); }
    glm::vec3 TopRightPos() const { return GetAreaBoxPosition(AreaBoxPointType::TopRight); }
    /// The position of one corner or of the centre, on the ground. Throws for anything else.
    glm::vec3 GetAreaBoxPosition(AreaBoxPointType anchor) const;
    /// The marker of one corner. Throws for anything else.
    engine::Transform& GetAreaBoxPoint(AreaBoxPointType corner) const;
    glm::vec3 GetAreaBoxPositionDistance(AreaBoxPointType first, AreaBoxPointType second) const {
        return GetAreaBoxPosition(first) - GetAreaBoxPosition(second);
    }

    /// Whether the position lies strictly between two opposite sides of the box.
    bool ContainsInProjection_X(glm::vec3 position) const;
    bool ContainsInProjection_Z(glm::vec3 position) const;

    /// A positive margin enlarges the box, here and wherever nothing else is said. Its bounds are inside.
    BoxClamp ClampToBox(glm::vec3 position, float margin) const;
    glm::vec3 ClampPositionToAreaBox(glm::vec3 position, float margin) const {
        return ClampToBox(position, margin).Position;
    }
    glm::vec3 ClampPositionToAreaBox(glm::vec3 position) const;
    bool IsContainsInAreaBox(glm::vec3 position, float margin) const { return !ClampToBox(position, margin).IsClamped; }
    /// The line call: a ball whose footprint touches a line is in.
    bool ContainsInAreaBoxWithBallMargin(glm::vec3 position, glm::vec3* outOfBoxDistance = nullptr) const;

    /// Moves the target into the box. Unlike above, a positive margin shrinks the box.
    glm::vec3 ClampPoint(glm::vec3 target, float margin) const;
    /// Clamps to the box with the given corners rounded.
    glm::vec3 ClampPointWithCornerRadius(glm::vec3 target, float margin, float radius, AreaBoxPointType corners) const;
    /// The size of `margin`, but at most half the longer side.
    float ClampMargin(float margin) const;

    /// Makes it a box of `size` (x by z) whose `anchor` lies at `anchorPosition`.
    void ModifyArea(glm::vec3 anchorPosition, AreaBoxPointType anchor, glm::vec3 size);
    /// Makes it a strip, `height` deep, along the far baseline of the club's court.
    void ModifyAreaAsTopAreaFullCourtWidthPart(float height);

    /// The square metres of a circle that lie outside the box.
    float CalcIntersectionArea(glm::vec3 circleCenter, float radius) const;
    BorderCrossings FindCircleCrossings(glm::vec3 circleCenter, float radius) const;

    // Lines in the plane

    /// Where two endless lines cross; none when they are parallel.
    static std::optional<glm::vec2> LineIntersectionPoint(glm::vec2 start1, glm::vec2 end1, glm::vec2 start2,
                                                          glm::vec2 end2);
    /// Where two segments cross. An overlap, if it is asked to count, has no single point and gives (0, 0).
    static std::optional<glm::vec2> LineSegementsIntersect(glm::vec2 p, glm::vec2 p2, glm::vec2 q, glm::vec2 q2,
                                                           bool considerCollinearOverlapAsIntersect = false);
    /// Where a line cuts a circle on the ground. The crossing farther along the line comes first.
    static LineCrossings FindLineCircleIntersections(float centerX, float centerZ, float radius, glm::vec3 point1,
                                                     glm::vec3 point2, bool lineAsSegment);

private:
    const std::vector<glm::vec2>& Polygon() const;
    std::optional<glm::vec3> CrossingWithEdge(std::size_t edge, glm::vec3 start, glm::vec3 end,
                                              float bufferLength) const;

    engine::Transform* _bottomLeft = nullptr;
    engine::Transform* _bottomRight = nullptr;
    engine::Transform* _topLeft = nullptr;
    engine::Transform* _topRight = nullptr;
    mutable std::vector<glm::vec2> _polygon;  ///< empty until it is needed
};
