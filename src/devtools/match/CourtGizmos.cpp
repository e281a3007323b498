#include "devtools/match/CourtGizmos.h"

#include "engine/math/Math.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/SceneObject.h"
#include "match/physics/court/Area.h"
#include "match/physics/court/HitPoint.h"
#include "match/physics/court/Line.h"

using engine::Color;

void CourtGizmos::OnEnable() {
    WhileEnabled += engine::Gizmos::Draw_E.Connect(this, &CourtGizmos::Draw);
}

void CourtGizmos::Draw(engine::Gizmos& gizmos) const {
    constexpr glm::vec3 AboveGround{0, 0.01f, 0};

    for (const Area* area : Object().GetAllInChildren<Area>()) {
        for (std::size_t i = 0; i < area->EdgeCount(); ++i) {
            const Edge_2D edge = area->Edge(i);
            gizmos.Line(edge.AVector3() + AboveGround, edge.BVector3() + AboveGround, Color::Red);
            gizmos.Sphere(edge.AVector3(), 0.1f, Color::Gray);
        }
    }
    for (const Line* line : Object().GetAllInChildren<Line>()) {
        gizmos.Line(line->PositionA() + AboveGround, line->PositionB() + AboveGround, Color::Cyan);
        gizmos.Sphere(line->PositionA(), 0.15f, Color::Cyan);
        gizmos.Sphere(line->PositionB(), 0.15f, Color::Cyan);
    }
    for (const HitPoint* point : Object().GetAllInChildren<HitPoint>()) {
        const bool isServe = point->PointType == HitPoint::HitPoints::ServePoint;
        gizmos.Sphere(point->Position(), 0.2f, isServe ? Color::Blue : Color::Yellow);
    }
}

void DrawShotCorridor(engine::Gizmos& gizmos, glm::vec3 start, glm::vec3 target) {
    constexpr float HalfWidth = 1, Length = 30, Height = 0.01f;  // metres

    const glm::vec3 way = Length * engine::Flat(engine::Normalize(target - start));
    for (const float side : {HalfWidth, -HalfWidth}) {
        const glm::vec3 from(start.x + side, Height, start.z);
        gizmos.Line(from, from + way, Color::Magenta);
    }
}

void LineUtil::Init(glm::vec3 startPoint, glm::vec3 endPoint) {
    _startPoint = startPoint;
    _endPoint = endPoint;
}

void LineUtil::OnEnable() {
    WhileEnabled += engine::Gizmos::Draw_E.Connect(
        [this](engine::Gizmos& gizmos) { gizmos.Line(_startPoint, _endPoint, Color::Cyan); });
}
