#pragma once

#include <optional>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

struct PlayerData;
namespace PortraitStudio {
enum class Mood;
}

namespace UI::Controls {

/// A person's head on a sky-blue ground, with a level and a cup at its corners if wanted: <Portrait size="48"/>.
class PortraitView : public engine::Component {
public:
    /// `portraitPath` is what UISpriteManager::GetHeroIcons takes.
    void SetPerson(const std::string& portraitPath);
    /// Shows the player's head with the clothes that they wear.
    void SetPlayer(const PlayerData& player);
    void SetPlayer(const PlayerData& player, PortraitStudio::Mood mood);
    void SetLevel(std::optional<int> level);
    /// Shows the cup for one of the first three places, and none for any other place.
    void SetCup(int place);
    /// The picture that the person has in the social network; an empty one hides it.
    void SetSocialPicture(const engine::UiSprite& picture);

    template <class V> static void Fields(V& v) {
        v("face", &PortraitView::_face);
        v("level-label", &PortraitView::_levelLabel);
        v("cup-icon", &PortraitView::_cup);
        v("social-picture", &PortraitView::_socialPicture);
        v("person", &PortraitView::SetPerson);
        v("level", &PortraitView::SetLevel);
        v("cup", &PortraitView::SetCup);
    }

private:
    engine::Ref<engine::Image> _face, _cup, _socialPicture;
    engine::Ref<engine::Text> _levelLabel;
};

}  // namespace UI::Controls
