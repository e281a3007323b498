#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/fields/TextFields.h"
#include "ui/framework/tabs/PageView.h"
#include "ui/framework/widgets/PriceView.h"

namespace Data {
struct ClanInfo;
}
namespace Networking {
enum class ErrorCode;
}

namespace UI::Club {

/// The form for a club's name, its description and the rating that it asks of new members. It says why the server has
/// refused one of them, and stays locked while the player is paying for a rude name.
class ClanForm : public UIPage {
public:
    template <class V> static void Fields(V& v) {
        v("_clanNameField", &ClanForm::_nameField);
        v("_descriptionField", &ClanForm::_descriptionField);
        v("_ratingField", &ClanForm::_ratingField);
        v("_nameTakenView", &ClanForm::_nameTakenView);
        v("_badDescriptionText", &ClanForm::_badDescriptionText);
        v("_penaltyTimerText", &ClanForm::_penaltyTimerText);
        v("_activityIndicator", &ClanForm::_activityIndicator);
        v("OnBackClicked", &ClanForm::OnBackClicked);
    }

protected:
    struct Entries {
        std::string Name, Description;
        std::int32_t MinRating = 0;
    };

    void OnFrame() override;

    Entries Entered() const;
    void Enter(const Data::ClanInfo& clan) const;
    void SetEditable(bool isEditable) const;

    void HideRefusals() const;
    /// Shows why the server has refused the club's name or description. Returns false for any other error, which the
    /// form has no place for.
    bool ShowRefusal(Networking::ErrorCode errorCode) const;
    engine::SceneObject& ActivityIndicator() const { return *_activityIndicator; }
    void OnBackClicked() { Host()->PopPage(); }

    /// The button that sends the form; `isAllowed` is false for whoever may only read it.
    virtual engine::Button& SendButton() const = 0;
    virtual bool IsAllowed() const { return true; }

private:
    engine::Ref<RTLInputField> _nameField, _descriptionField;
    engine::Ref<engine::InputField> _ratingField;
    engine::Ref<engine::SceneObject> _nameTakenView, _badDescriptionText, _activityIndicator;
    engine::Ref<engine::Text> _penaltyTimerText;
};

class CreateClanPage : public ClanForm {
public:
    void Show() { Host()->PushPage(*this); }

    template <class V> static void Fields(V& v) {
        ClanForm::Fields(v);
        v("_createButton", &CreateClanPage::_createButton);
        v("_priceView", &CreateClanPage::_priceView);
        v("_myClanPage", &CreateClanPage::_myClanPage);
        v("OnCreateClicked", &CreateClanPage::OnCreateClicked);
    }

private:
    void OnEnable() override;
    engine::Button& SendButton() const override { return *_createButton; }
    void OnCreateClicked() { Start(CreateClanRoutine()); }
    engine::Routine CreateClanRoutine();

    engine::Ref<engine::Button> _createButton;
    engine::Ref<PriceView> _priceView;
    engine::Ref<class MyClanPage> _myClanPage;
};

/// Anybody may read the settings of a club; its leader can change them.
class ClanSettingsPage : public ClanForm {
public:
    void Show(std::shared_ptr<Data::ClanInfo> clan);

    template <class V> static void Fields(V& v) {
        ClanForm::Fields(v);
        v("_applyButton", &ClanSettingsPage::_applyButton);
        v("OnApplyClicked", &ClanSettingsPage::OnApplyClicked);
    }

private:
    engine::Button& SendButton() const override { return *_applyButton; }
    bool IsAllowed() const override;
    void OnApplyClicked();
    /// A static routine, because it goes on after the page has closed: the offer to try again closes it.
    static engine::Routine ApplySettingsRoutine(engine::Ref<ClanSettingsPage> page,
                                                std::shared_ptr<Data::ClanInfo> clan, Entries entries);

    engine::Ref<engine::Button> _applyButton;
    std::shared_ptr<Data::ClanInfo> _clanInfo;
};

}  // namespace UI::Club
