#include "ui/screens/match/controls/PaleOverPlayer.h"

#include "core/session/Grid.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"

namespace {

constexpr float PaleOpacity = 0.35f, PalingSeconds = 0.2f;
constexpr float HalfWidth = 0.5f, Height = 1.9f;  // of the player, in metres

const engine::LayoutClass<PaleOverPlayer> paleOverPlayerClass{"PaleOverPlayer"};

bool IsOverPlayer(const engine::Rect& area) {
    const engine::Camera* camera = engine::Camera::Main();
    const Character* player = Grid::CHM ? Grid::CHM->PlayerCharacter() : nullptr;
    if (!camera || !player) return false;

    const glm::vec3 feet = player->RootTransform().ShownPosition();
    const glm::vec2 low = camera->WorldToScreen(feet - glm::vec3(HalfWidth, 0, 0)),
                    high = camera->WorldToScreen(feet + glm::vec3(HalfWidth, Height, 0));
    return area.Overlaps(engine::Rect::FromMinMax(low, high));
}

}  // namespace

void PaleOverPlayer::OnLateFrame() {
    auto& group = Object().GetOrAdd<engine::CanvasGroup>();
    const float opacity = IsOverPlayer(Rectangle().ScreenRect()) ? PaleOpacity : 1;
    group.Opacity = engine::MoveTowards(group.Opacity, opacity, engine::Time().RealDelta() / PalingSeconds);
}
