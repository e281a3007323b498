#include "match/character/model/RacketView.h"

#include <utility>

#include "engine/math/Math.h"
#include "engine/render/renderers/TrailRenderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "match/character/model/Racket.h"
#include "match/character/model/SeenFromAfar.h"

namespace {

constexpr float MostGrowth = 0.15f;  // the body grows too

constexpr float SecondsOfArc = 0.12f;
// Metres per second, of the strings. Slower ones run, and faster ones were placed.
constexpr float SlowestSwing = 9, FullSwing = 15, FastestSwing = 60;
constexpr float WidthOfArc = 0.2f, NearWidthOfArc = 0.06f;
constexpr float StrengthOfArc = 0.5f, NearStrengthOfArc = 0.2f;

}  // namespace

void RacketView::OnCreate() {
    engine::SceneObject& head = Object().CreateChild("Arc");
    head.Transform().SetLocalPosition(Racket::LocalCenter);
    _arc = &head.Add<engine::TrailRenderer>([](engine::TrailRenderer& arc) { arc.Seconds = SecondsOfArc; });
}

void RacketView::OnLateFrame() {
    engine::Transform& racket = Transform();
    racket.SetShownLocal(std::nullopt);
    engine::Placement shown = racket.ShownLocal();
    const float farness = ShareOfDistance(racket.ShownPosition());
    shown.Scale *= 1 + MostGrowth * farness;
    racket.SetShownLocal(shown);

    const float swing = ShareOfSwing();
    _arc->SetEnabled(swing > 0);
    _arc->Width = engine::Lerp(NearWidthOfArc, WidthOfArc, farness);
    _arc->Properties.SetFloat("_Alpha", swing * engine::Lerp(NearStrengthOfArc, StrengthOfArc, farness));
}

float RacketView::ShareOfSwing() {
    const glm::vec3 head = _arc->Transform().ShownPosition();
    const float way = glm::distance(head, std::exchange(_lastHead, head));
    const float seconds = engine::Time().GameDelta();
    if (seconds <= 0 || way > FastestSwing * seconds) return 0;
    return engine::SmoothStep(0, 1, engine::InverseLerp(SlowestSwing, FullSwing, way / seconds));
}
