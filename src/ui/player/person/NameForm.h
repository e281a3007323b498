#pragma once

#include "core/types/ErrorCode.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/fields/TextFields.h"

namespace Networking {
template <class T> class INetworkTask;
}

namespace UI::Player {

/// The field for the player's own name, with a text that tells why the server refused one. After a bad name it also
/// shows for how long no name is accepted.
class NameForm : public engine::Component {
public:
    RTLInputField& Field() const { return *_nameField; }
    std::string Name() const { return _nameField->OriginalText(); }
    bool HasValidName() const;
    /// Whether the field holds a valid name that is not the player's present one.
    bool HasNewName() const;
    /// Whether the server accepts no name at present, not even a club's. That lasts for a time after a bad name.
    static bool IsLocked() { return PenaltyLeft() > 0; }
    /// Shows how much of that time is left, and hides the label's row when it is over.
    static void ShowPenalty(engine::Text& timer);

    /// Whether the error says that the name itself was refused.
    static bool IsRefusal(Networking::ErrorCode error);

    /// Puts the present name back into the field.
    void Reset() const;
    /// Shows a refused name at the field, and any other error in the error window.
    void ShowError(const Networking::INetworkTask<void>& task) const;
    void HideError() const { _nameTakenGo->Object().SetActive(false); }

    template <class V> static void Fields(V& v) {
        v("_nameField", &NameForm::_nameField);
        v("_nameTakenGo", &NameForm::_nameTakenGo);
        v("_penaltyTimerText", &NameForm::_penaltyTimerText);
    }

private:
    void OnEnable() override { OnFrame(); }
    void OnFrame() override;
    void ShowWhatIsMissing();
    static std::int64_t PenaltyLeft();

    engine::Ref<RTLInputField> _nameField;
    engine::Ref<engine::Text> _nameTakenGo, _penaltyTimerText;
    bool _isTooShort = false;
};

}  // namespace UI::Player
