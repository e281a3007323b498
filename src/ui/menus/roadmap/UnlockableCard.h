#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/DetailsWindow.h"
#include "ui/menus/roadmap/LevelInfo.h"

namespace UI::Roadmap {

/// The card of one thing that a level unlocks, in the roadmap and in the level-up window: <UnlockableCard/>. A click
/// opens or closes the thing's details.
class UnlockableCard : public engine::Button {
public:
    /// Shows the thing as news, in the level-up window.
    void ShowUnlocked(const Unlockable& unlockable);
    /// Shows the thing in the roadmap: grey while the player has not reached its level, unless they own it.
    void ShowInRoadmap(const Unlockable& unlockable, bool isLevelAhead);

    const Unlockable& Data() const { return _data; }
    bool IsGrey() const { return _lock->IsActive(); }
    /// Marks the card as chosen; the mark is visible only while keys or a gamepad lead.
    void SetChosen(bool isChosen) const;

    /// While details are open, selecting another card shows that card's details.
    void OnSelect() override;

    template <class V> static void Fields(V& v) {
        Button::Fields(v);
        v("_backgroundImage", &UnlockableCard::_backgroundImage);
        v("_itemImage", &UnlockableCard::_itemImage);
        v("_signImage", &UnlockableCard::_signImage);
        v("_levelBackgroundImage", &UnlockableCard::_levelBackgroundImage);
        v("_levelLabel", &UnlockableCard::_levelLabel);
        v("_nameLabel", &UnlockableCard::_nameLabel);
        v("_headerLabel", &UnlockableCard::_headerLabel);
        v("_requirementLabel", &UnlockableCard::_requirementLabel);
        v("_lock", &UnlockableCard::_lock);
        v("_selection", &UnlockableCard::_selection);
    }

protected:
    void OnClick() override;

private:
    void Show(const Unlockable& unlockable, Player::DetailsWindowMode mode, bool isLevelAhead);
    void Fill(FixedUnlock unlock);
    void Fill(const ::Data::UserParametrInfo* skill);
    void Fill(const ::Data::GameplayActionInfo* action);
    void Fill(const ::Data::RacketInfo* racket);
    void Fill(const ::Data::EquipmentItemData* shoes);
    void Fill(const ::Data::GameFeatureInfo* feature);
    void FillItem(const ::Data::Equipment& item, engine::UiSprite picture, bool isOwned, std::string_view kindKey);
    void FillSign(engine::UiSprite sign, std::string name, std::string_view headerKey);
    void Grayout(bool isGrey) const;
    bool IsInRoadmap() const { return _mode == Player::DetailsWindowMode::Roadmap; }

    engine::Ref<engine::Image> _backgroundImage, _itemImage, _signImage, _levelBackgroundImage;
    engine::Ref<engine::Text> _levelLabel, _nameLabel, _headerLabel, _requirementLabel;
    engine::Ref<engine::SceneObject> _lock, _selection;
    Unlockable _data;
    Player::DetailsWindowMode _mode = Player::DetailsWindowMode::FullScreen;
    bool _isLevelAhead = false;
};

}  // namespace UI::Roadmap
