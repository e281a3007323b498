#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/DetailsWindow.h"

namespace Data {
struct GameFeatureInfo;
struct GameplayActionInfo;
struct ProductInfo;
class UserParametrInfo;
enum class GameplayActionId;
}  // namespace Data

// The pop-ups that explain what a level unlocks. Toggle closes the window if it shows the same thing already; otherwise
// it opens the window in place of any other details.
namespace UI::Player {

bool AreDetailsOpen();
void CloseDetails();

/// Explains a record of the catalogue with its picture, name and description.
class RecordDetailsWindow : public DetailsWindow {
public:
    template <class V> static void Fields(V& v) {
        DetailsWindow::Fields(v);
        v("_icon", &RecordDetailsWindow::_icon);
        v("_nameLabel", &RecordDetailsWindow::_nameLabel);
        v("_descriptionLabel", &RecordDetailsWindow::_descriptionLabel);
    }

protected:
    template <class Record>
    static void ToggleRecord(std::string_view windowId, const Record& record, engine::UiSprite icon,
                             DetailsWindowMode mode);

private:
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _nameLabel, _descriptionLabel;
    const void* _record = nullptr;  // only compared with, to recognise the record
};

struct ActionDetailsWindow : RecordDetailsWindow {
    static void Toggle(const Data::GameplayActionInfo& action, DetailsWindowMode mode);
};

struct GameFeatureDetailsWindow : RecordDetailsWindow {
    static void Toggle(const Data::GameFeatureInfo& feature, DetailsWindowMode mode);
};

struct SkillDetailsWindow : RecordDetailsWindow {
    static void Toggle(const Data::UserParametrInfo& skill, DetailsWindowMode mode);
};

// These four have their texts in the layout.

struct AgentDetailsWindow : DetailsWindow {
    static void Toggle(DetailsWindowMode mode);
};

struct PowerShotDetailsWindow : DetailsWindow {
    static void Toggle(DetailsWindowMode mode);
};

struct JoinClanDetailsWindow : DetailsWindow {
    static void Toggle(DetailsWindowMode mode);
};

struct CreateClanDetailsWindow : DetailsWindow {
    static void Toggle(DetailsWindowMode mode);
};

// These explain what an offered product gives. The first two say the same for every product.

struct UnlimitedGameplayDetailsWindow : DetailsWindow {
    static void Toggle(const Data::ProductInfo& product, DetailsWindowMode mode);
};

struct CustomMatchDurationDetailsWindow : DetailsWindow {
    static void Toggle(const Data::ProductInfo& product, DetailsWindowMode mode);
};

class PremiumMembershipDetailsWindow : public DetailsWindow {
public:
    static void Toggle(const Data::ProductInfo& product, DetailsWindowMode mode);

    template <class V> static void Fields(V& v) {
        DetailsWindow::Fields(v);
        v("_headerText", &PremiumMembershipDetailsWindow::_headerText);
        v("_durationLabel", &PremiumMembershipDetailsWindow::_durationLabel);
    }

private:
    engine::Ref<engine::Text> _headerText, _durationLabel;
};

/// Shows what the player still lacks for a gameplay action; nothing once it is unlocked.
class ActionRequirementsView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("action", &ActionRequirementsView::_action);
        v("_label", &ActionRequirementsView::_label);
    }

private:
    void OnEnable() override;

    Data::GameplayActionId _action{};
    engine::Ref<engine::Text> _label;
};

}  // namespace UI::Player
