/*
 * Answers geometric questions about a region of the ground: whether a point is inside, where a
 * path or a circle crosses its border, and where a point ends up when it is clamped. Corner
 * markers in the scene are the source of all of it. The polygon queries work on a cached copy of
 * their positions, while the box is read from the markers at each call, so whoever moves a corner
 * has to clear the cache, as ModifyArea does. Path queries go edge by edge through
 * LineSegementsIntersect, and the circle area is put together from the crossings that
 * FindLineCircleIntersections finds.
 */
#include "match/physics/court/Area.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "core/util/Geometry.h"
#include "core/util/Vector3Utils.h"
#include "engine/base/Format.h"
#include "engine/scene/SceneObject.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/club/EnviromentController.h"

namespace {

using engine::Square;
using Geometry::toVector2;
using Geometry::toVector3;

// `Outward` holds the signs of x and z that point away from the middle of the box. ModifyArea
// places the corners with it, and the rounded clamp finds its arc centres.
struct Corner {
    Area::AreaBoxPointType Type;
    glm::vec3 Outward;
};

/// In the order in which they are tried.
constexpr std::array<Corner, 4> Corners{{{Area::AreaBoxPointType::BottomLeft, {-1, 0, -1}},
                                         {Area::AreaBoxPointType::BottomRight, {1, 0, -1}},
                                         {Area::AreaBoxPointType::TopLeft, {-1, 0, 1}},
                                         {Area::AreaBoxPointType::TopRight, {1, 0, 1}}}};

float DistanceOutside(float value, float min, float max) {
    return value < min ? value - min : value > max ? value - max : 0;
}

bool IsWithin(float value, float low, float high) {
    return low <= value && value <= high;
}

// Compares with the box around the segment only, which is enough for a point already known to lie
// on the line through `a` and `b`.
bool InPointOnSegment(glm::vec3 point, glm::vec3 a, glm::vec3 b) {
    const glm::vec3 min = glm::min(a, b);
    const glm::vec3 max = glm::max(a, b);
    return IsWithin(point.x, min.x, max.x) && IsWithin(point.z, min.z, max.z);
}

float CircleArea(float radius) {
    return engine::Pi * radius * radius;
}

/// The smaller of the two parts into which a chord cuts a circle.
float CapArea(glm::vec3 center, float radius, glm::vec3 chordStart, glm::vec3 chordEnd) {
    // The sector between the two radii minus the triangle they form with the chord. For radius 1
    // and a right angle that is 0.785 - 0.5 = 0.285. Both chord ends must lie on the circle, at
    // the height of the centre.
    const glm::vec3 a = chordStart - center;
    const glm::vec3 b = chordEnd - center;
    const float degrees = engine::Angle(a, b);
    return CircleArea(radius) * (degrees / 360) -
           0.5f * glm::length(a) * glm::length(b) * engine::SimMath::Sin(degrees * engine::Deg2Rad);
}

}  // namespace

Area& Area::CreateBox(engine::SceneObject& parent, std::string name, glm::vec2 min, glm::vec2 max) {
    engine::SceneObject& object = parent.CreateChild(std::move(name));
    return object.Add<Area>([&](Area& area) {
        const auto addCorner = [&](std::string cornerName, float x, float z) {
            engine::SceneObject& corner = object.CreateChild(std::move(cornerName));
            corner.Transform().SetLocalPosition({x, 0, z});
            area.AreaPoints.push_back(&corner.Add<AreaPoint>());
            return &corner.Transform();
        };
        // The order goes around the border, because Edge joins each point to the next: edge 0 is
        // the left side, 1 the top, 2 the right and 3 the bottom.
        area._bottomLeft = addCorner("BottomLeft", min.x, min.y);
        area._topLeft = addCorner("TopLeft", min.x, max.y);
        area._topRight = addCorner("TopRight", max.x, max.y);
        area._bottomRight = addCorner("BottomRight", max.x, min.y);
    });
}

const std::vector<glm::vec2>& Area::Polygon() const {
    // Filled on first use and kept. A marker moved afterwards does not show here until `_polygon`
    // is cleared.
    if (_polygon.empty()) {
        for (const AreaPoint* point : AreaPoints) _polygon.push_back(toVector2(point->Position()));
    }
    return _polygon;
}

bool Area::Contains(glm::vec3 point) const {
    return Vector3Utils::IsInsidePolygon(Polygon(), toVector2(point));
}

Edge_2D Area::Edge(std::size_t index) const {
    const std::vector<glm::vec2>& polygon = Polygon();
    // at() throws for an index out of range, and is evaluated before the modulo, so an empty
    // polygon never leads to a division by zero. The last edge wraps around: with four points,
    // edge 3 runs from point 3 to point 0.
    return {polygon.at(index), polygon[(index + 1) % polygon.size()]};
}

std::optional<glm::vec3> Area::CrossingWithEdge(std::size_t edge, glm::vec3 start, glm::vec3 end,
                                                float bufferLength) const {
    const auto [a, b] = Edge(edge);
    const std::optional<glm::vec2> crossing = LineSegementsIntersect(toVector2(start), toVector2(end), a, b);
    if (!crossing) return std::nullopt;

    const glm::vec3 point = toVector3(*crossing);
    // Pulled back towards the start. If the buffer is longer than the way to the crossing, the
    // result lies behind the start.
    return point - engine::Normalize(point - start) * bufferLength;
}

std::optional<glm::vec3> Area::GetAreaPointInDirection(glm::vec3 start, glm::vec3 end, float bufferLength) const {
    // The order of the edges decides, not the distance. From inside a convex area this makes no
    // difference, as the path can leave it in one place only.
    for (std::size_t edge = 0; edge < EdgeCount(); ++edge) {
        if (const auto crossing = CrossingWithEdge(edge, start, end, bufferLength)) return crossing;
    }
    return std::nullopt;
}

// Take a box from z = 0 to 10 and a path straight up from z = -2 to 12. The top edge comes first
// in edge order, at distance 12, then the bottom edge at distance 2. The closest is then z = 0 and
// the farthest z = 10. A path that ends inside meets one edge, and so gives none.
std::optional<glm::vec3> Area::GetAreaPointInDirectionWithDistancePriority(glm::vec3 start, glm::vec3 end,
                                                                           float bufferLength,
                                                                           bool isSelectClosest) const {
    if (Contains(start)) return GetAreaPointInDirection(start, end, bufferLength);

    std::optional<glm::vec3> first;
    for (std::size_t edge = 0; edge < EdgeCount(); ++edge) {
        const std::optional<glm::vec3> crossing = CrossingWithEdge(edge, start, end, bufferLength);
        if (!crossing) continue;
        if (!first) {
            first = crossing;
            continue;
        }
        const float toFirst = glm::distance(start, *first);
        const float toSecond = glm::distance(start, *crossing);
        return (isSelectClosest ? toSecond <= toFirst : toSecond >= toFirst) ? crossing : first;
    }
    return std::nullopt;
}

glm::vec3 Area::GetAreaPointInProjection_X(glm::vec3 character, glm::vec3 target, float z) const {
    // With both ends at one depth the path runs along x. If the box spans x from -4 to 4 and the
    // character stands at 0, a target at 6 gives 4, while one at 3 crosses nothing and is
    // returned.
    character.z = target.z = z;
    return GetAreaPointInDirection(character, target).value_or(target);
}

glm::vec3 Area::ClampLine(glm::vec3 start, glm::vec3 end) const {
    // Coming from outside, the farther crossing is the exit. A path that ends inside or misses the
    // area has none, and keeps its end.
    return GetAreaPointInDirectionWithDistancePriority(start, end, 0, /*isSelectClosest*/ false).value_or(end);
}

engine::Bounds Area::Box() const {
    // Starts inside out, so that the first point sets both bounds. Without any points it stays
    // that way.
    engine::Bounds box{glm::vec3(engine::Infinity), glm::vec3(-engine::Infinity)};
    for (const AreaPoint* point : AreaPoints) box.Encapsulate(engine::Flat(point->Position()));
    return box;
}

glm::vec3 Area::GetAreaBoxPosition(AreaBoxPointType anchor) const {
    if (anchor == AreaBoxPointType::Center) return GetAreaBoxCenterPoint();
    return engine::Flat(GetAreaBoxPoint(anchor).Position());
}

engine::Transform& Area::GetAreaBoxPoint(AreaBoxPointType corner) const {
    // Combined flags such as AllCorners end in the exception too. The four pointers are set by
    // CreateBox alone, so the area must have been made there.
    switch (corner) {
        case AreaBoxPointType::TopLeft: return *_topLeft;
        case AreaBoxPointType::TopRight: return *_topRight;
        case AreaBoxPointType::BottomLeft: return *_bottomLeft;
        case AreaBoxPointType::BottomRight: return *_bottomRight;
        default: throw engine::Exception(engine::Format("Unsupported Box Area Point Type: {0}", corner));
    }
}

bool Area::ContainsInProjection_X(glm::vec3 position) const {
    const auto [min, max] = Box();
    return min.x < position.x && position.x < max.x;
}

bool Area::ContainsInProjection_Z(glm::vec3 position) const {
    const auto [min, max] = Box();
    return min.z < position.z && position.z < max.z;
}

Area::BoxClamp Area::ClampToBox(glm::vec3 position, float margin) const {
    const engine::Bounds box = Box();
    BoxClamp clamp{.Position = position};
    // Axes 0 and 2 are x and z. For a side from 0 to 8 and a margin of 0.5, 8.3 is left alone yet
    // reports 0.3 outside, and 9 is clamped to 8.5 and reports 1. With a margin of -0.5, 7.8 is
    // clamped to 7.5 and reports 0.
    for (const int axis : {0, 2}) {
        const float low = box.Min[axis] - margin;
        const float high = box.Max[axis] + margin;
        clamp.Position[axis] = engine::Clamp(position[axis], low, high);
        clamp.IsClamped |= position[axis] < low || position[axis] > high;
        clamp.OutOfBoxDistance[axis] = DistanceOutside(position[axis], box.Min[axis], box.Max[axis]);
    }
    return clamp;
}

glm::vec3 Area::ClampPositionToAreaBox(glm::vec3 position) const {
    // A point outside the polygon but inside the box around it is not moved either, since the
    // clamp has nothing to change.
    return Contains(position) ? position : ClampPositionToAreaBox(position, 0);
}

bool Area::ContainsInAreaBoxWithBallMargin(glm::vec3 position, glm::vec3* outOfBoxDistance) const {
    const BoxClamp clamp = ClampToBox(position, BallMotion::BallFootprintRadius());
    // Written for a ball that is in as well, and measured from the line itself, so it need not be
    // zero then.
    if (outOfBoxDistance) *outOfBoxDistance = clamp.OutOfBoxDistance;
    return !clamp.IsClamped;
}

glm::vec3 Area::ClampPoint(glm::vec3 target, float margin) const {
    return ClampPositionToAreaBox(target, -margin);
}

glm::vec3 Area::ClampPointWithCornerRadius(glm::vec3 target, float margin, float radius,
                                           AreaBoxPointType corners) const {
    for (const auto& [type, outward] : Corners) {
        // True when `type` is not among the flags in `corners`; such a corner stays square.
        if ((corners | type) != corners) continue;

        // With this centre the arc touches both sides of the enlarged box.
        const glm::vec3 center = GetAreaBoxPosition(type) - outward * (radius - margin);
        const glm::vec3 offset = target - center;
        // Only a target beyond the centre on both axes belongs to this corner. For a corner at (4,
        // 12), margin 1 and radius 3 the centre is (2, 10). A ground target at (6, 13) is 5 away
        // and is drawn in to (4.4, 11.8).
        if (offset.x * outward.x > 0 && offset.z * outward.z > 0) {
            return glm::length(offset) > radius ? center + engine::Normalize(offset) * radius : target;
        }
    }
    return ClampPositionToAreaBox(target, margin);
}

float Area::ClampMargin(float margin) const {
    const float width = glm::distance(BottomRightPos(), BottomLeftPos());
    const float depth = glm::distance(TopLeftPos(), BottomLeftPos());
    return engine::Min(std::abs(margin), engine::Max(width, depth) / 2);
}

void Area::ModifyArea(glm::vec3 anchorPosition, AreaBoxPointType anchor, glm::vec3 size) {
    // The corner of a box of this size centred on the origin; `shift` then carries the box to its
    // place. For TopLeft at (-4, 12) and a size of 8 by 2, the shift is (0, 11) and BottomRight
    // lands on (4, 10).
    const auto aroundOrigin = [&size](const Corner& corner) { return corner.Outward * size / 2.0f; };

    glm::vec3 shift = anchorPosition;
    if (anchor != AreaBoxPointType::Center) {
        GetAreaBoxPoint(anchor);  // refuses what is no corner, before anything has moved
        shift -= aroundOrigin(*std::ranges::find(Corners, anchor, &Corner::Type));
    }
    for (const Corner& corner : Corners) GetAreaBoxPoint(corner.Type).SetPosition(aroundOrigin(corner) + shift);
    // Without this, Contains and the edge queries would go on using the old shape.
    _polygon.clear();
}

void Area::ModifyAreaAsTopAreaFullCourtWidthPart(float height) {
    const Area& half = *Grid::ENV->CourtAreas().TopArea;
    // Anchored at the top left, the strip reaches from the baseline towards smaller z.
    ModifyArea(half.TopLeftPos(), AreaBoxPointType::TopLeft, {half.GetAreaBoxWidth(), 0, height});
}

Area::BorderCrossings Area::FindCircleCrossings(glm::vec3 circleCenter, float radius) const {
    _polygon.clear();  // must agree with the box, which is always read anew

    BorderCrossings found;
    for (std::size_t index = 0; index < EdgeCount(); ++index) {
        const Edge_2D edge = Edge(index);
        const auto [a, b] = FindLineCircleIntersections(circleCenter.x, circleCenter.z, radius, edge.AVector3(),
                                                        edge.BVector3(), /*lineAsSegment*/ true);
        // Slots 0 and 1 hold one chord, 2 and 3 another. An edge with a single crossing usually
        // has an end inside the circle, so the other end of that chord lies on another edge, and
        // each takes the next free slot. An edge without crossings writes none into a free slot,
        // which changes nothing.
        if (a && b) {
            // The two ends of one chord stay a pair.
            const std::size_t pair = found[0] ? 2 : 0;
            // There is room for two chords; a further pair is dropped.
            if (found[pair]) continue;
            found[pair] = a;
            found[pair + 1] = b;
        } else if (const auto free = std::ranges::find(found, false, [](auto& slot) { return slot.has_value(); });
                   free != found.end()) {
            *free = a ? a : b;
        }
    }
    return found;
}

float Area::CalcIntersectionArea(glm::vec3 circleCenter, float radius) const {
    const float whole = CircleArea(radius);
    const bool isCenterInside = IsContainsInAreaBox(circleCenter, 0);
    const auto [first, second, third, fourth] = FindCircleCrossings(circleCenter, radius);
    // Without a chord the border does not cut the circle, so the centre decides for the whole of
    // it.
    if (!first || !second) return isCenterInside ? 0 : whole;

    const float cap = CapArea(circleCenter, radius, *first, *second);
    for (const Corner& corner : Corners) {
        const glm::vec3 position = GetAreaBoxPosition(corner.Type);
        if (glm::distance(position, circleCenter) > radius) continue;
        // Subtracts the right triangle between the corner and the two crossings, and the cap
        // beyond its long side. For radius 2 centred on the corner that is 2 + 1.14, a quarter of
        // the circle, which leaves 9.42 outside.
        return whole - (cap + 0.5f * glm::distance(*first, position) * glm::distance(*second, position));
    }
    // Two chords with no corner in reach: the circle sticks out over two sides, by one cap each.
    if (third && fourth) return cap + CapArea(circleCenter, radius, *third, *fourth);
    // The cap lies on the side of the chord away from the centre. With radius 1 and the centre 0.5
    // from the side it measures 0.61: that much is outside if the centre is in, and 2.53 if it is
    // out.
    return isCenterInside ? cap : whole - cap;
}

std::optional<glm::vec2> Area::LineIntersectionPoint(glm::vec2 start1, glm::vec2 end1, glm::vec2 start2,
                                                     glm::vec2 end2) {
    // Each line is written as normal · point = offset, and the pair is solved by Cramer's rule.
    // The lines (0, 0)-(2, 2) and (0, 2)-(2, 0) have determinant -8 and meet at (1, 1).
    const glm::vec2 normal1(end1.y - start1.y, start1.x - end1.x);
    const glm::vec2 normal2(end2.y - start2.y, start2.x - end2.x);
    const float determinant = Geometry::cross(normal1, normal2);
    if (determinant == 0) return std::nullopt;

    const float offset1 = glm::dot(normal1, start1);
    const float offset2 = glm::dot(normal2, start2);
    return glm::vec2(normal2.y * offset1 - normal1.y * offset2, normal1.x * offset2 - normal2.x * offset1) /
           determinant;
}

std::optional<glm::vec2> Area::LineSegementsIntersect(glm::vec2 p, glm::vec2 p2, glm::vec2 q, glm::vec2 q2,
                                                      bool considerCollinearOverlapAsIntersect) {
    const glm::vec2 r = p2 - p;
    const glm::vec2 s = q2 - q;
    const float slant = Geometry::cross(r, s);
    const float offset = Geometry::cross(q - p, r);

    // Parallel segments, or one without length; dividing by `slant` below would fail. A zero
    // `offset` puts both on one line, and then the start of one has to lie within the other.
    if (engine::Approximately(slant, 0)) {
        const bool overlaps =
            considerCollinearOverlapAsIntersect && engine::Approximately(offset, 0) &&
            (IsWithin(glm::dot(q - p, r), 0, glm::dot(r, r)) || IsWithin(glm::dot(p - q, s), 0, glm::dot(s, s)));
        return overlaps ? std::optional(glm::vec2(0)) : std::nullopt;
    }

    const float alongFirst = Geometry::cross(q - p, s) / slant;
    // The bounds count, so segments that merely touch at an end do cross. For (0, 0)-(0, 10) and
    // (-4, 5)-(4, 5) both shares are 0.5, which gives (0, 5).
    if (!IsWithin(alongFirst, 0, 1) || !IsWithin(offset / slant, 0, 1)) return std::nullopt;
    return p + r * alongFirst;
}

Area::LineCrossings Area::FindLineCircleIntersections(float centerX, float centerZ, float radius, glm::vec3 point1,
                                                      glm::vec3 point2, bool lineAsSegment) {
    const glm::vec2 along = toVector2(point2 - point1);
    const glm::vec2 fromCenter = toVector2(point1) - glm::vec2(centerX, centerZ);
    const float a = engine::SqrLength(along);
    const float b = 2 * glm::dot(along, fromCenter);
    // From the quadratic equation for the share of the way from `point1` to `point2`. From x = 0
    // to 10, with a circle of radius 3 around x = 5, it is 3600, and the shares 0.8 and 0.2 give x
    // = 8 and x = 2.
    const float discriminant = Square(b) - 4 * a * (engine::SqrLength(fromCenter) - Square(radius));
    // Refuses a line without length before the division by `a`; the negated comparison also
    // catches a NaN.
    if (a <= 1e-7f || !(discriminant >= 0)) return {};

    const auto crossing = [&](float root) -> std::optional<glm::vec3> {
        const glm::vec3 point = toVector3(toVector2(point1) + along * ((-b + root) / (2 * a)));
        if (lineAsSegment && !InPointOnSegment(point, point1, point2)) return std::nullopt;
        return point;
    };
    if (discriminant == 0) return {crossing(0), std::nullopt};
    // On a segment each crossing is checked by itself, so the first may be missing while the
    // second exists. Callers have to look at both.
    return {crossing(std::sqrt(discriminant)), crossing(-std::sqrt(discriminant))};
}
