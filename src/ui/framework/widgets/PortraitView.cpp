#include "ui/framework/widgets/PortraitView.h"

#include "engine/ui/files/LayoutClass.h"
#include "presentation/portraits/PortraitStudio.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace UI::Controls {

const engine::LayoutClass<PortraitView> portraitViewClass{"PortraitView"};

void PortraitView::SetPerson(const std::string& portraitPath) {
    _face->SetSprite(UISpriteManager::GetHeroIcons(portraitPath));
}

void PortraitView::SetPlayer(const PlayerData& player) {
    SetPlayer(player, PortraitStudio::Mood::Calm);
}

void PortraitView::SetPlayer(const PlayerData& player, PortraitStudio::Mood mood) {
    _face->SetSprite(PortraitStudio::PictureOf(player, mood));
}

void PortraitView::SetLevel(std::optional<int> level) {
    _levelLabel->Object().Parent()->SetActive(level.has_value());
    if (level) _levelLabel->Set(std::to_string(*level));
}

void PortraitView::SetCup(int place) {
    _cup->SetSprite(UISpriteManager::LoadCupIcon(place));
}

void PortraitView::SetSocialPicture(const engine::UiSprite& picture) {
    _socialPicture->Object().Parent()->SetActive(static_cast<bool>(picture));
    _socialPicture->SetSprite(picture);
}

}  // namespace UI::Controls
