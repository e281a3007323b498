#include "ui/screens/match/controls/PaleOverPlayer.h"

#include "core/session/Grid.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/CharactersManager.h"

namespace {

constexpr float PaleOpacity = 0.35f, PalingSeconds = 0.2f;
constexpr float MarginShare = 0.15f;              // of the width: what is so near counts as behind it
constexpr float HalfWidth = 0.5f, Height = 1.9f;  // of the player, in metres

const engine::LayoutClass<PaleOverPlayer> paleOverPlayerClass{"PaleOverPlayer"};

bool IsOverPlayer(const engine::Camera& camera, const engine::Rect& area) {
    const Character* player = Grid::CHM ? Grid::CHM->PlayerCharacter() : nullptr;
    if (!player) return false;

    const glm::vec3 feet = player->RootTransform().ShownPosition();
    const glm::vec2 low = camera.WorldToScreen(feet - glm::vec3(HalfWidth, 0, 0)),
                    high = camera.WorldToScreen(feet + glm::vec3(HalfWidth, Height, 0));
    return area.Overlaps(engine::Rect::FromMinMax(low, high));
}

bool IsOverBall(const engine::Camera& camera, const engine::Rect& area) {
    const Ball* ball = Grid::BM ? Grid::BM->BallComponent() : nullptr;
    return ball && area.Contains(camera.WorldToScreen(ball->Transform().ShownPosition()));
}

}  // namespace

void PaleOverPlayer::OnLateFrame() {
    auto& group = Object().GetOrAdd<engine::CanvasGroup>();
    const engine::Camera* camera = engine::Camera::Main();
    const engine::Rect place = Rectangle().ScreenRect(), area = place.Expanded(MarginShare * place.Width);
    _isPale = camera && (IsOverPlayer(*camera, area) || IsOverBall(*camera, area));
    group.Opacity =
        engine::MoveTowards(group.Opacity, _isPale ? PaleOpacity : 1, engine::Time().RealDelta() / PalingSeconds);
}
