#include "devtools/match/CourtGizmos.h"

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

void LineUtil::Init(glm::vec3 startPoint, glm::vec3 endPoint) {
    _startPoint = startPoint;
    _endPoint = endPoint;
}

void LineUtil::OnEnable() {
    WhileEnabled += engine::Gizmos::Draw_E.Connect(
        [this](engine::Gizmos& gizmos) { gizmos.Line(_startPoint, _endPoint, Color::Cyan); });
}
