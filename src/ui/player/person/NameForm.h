#pragma once

#include "core/types/ErrorCode.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/fields/TextFields.h"

namespace Networking {
template <class T> class INetworkTask;
}

namespace UI::Player {

/// The field for the player's own name, and why the server would not take it: the name was refused, or the last refusal
/// still locks the field's window.
class NameForm : public engine::Component {
public:
    RTLInputField& Field() const { return *_nameField; }
    std::string Name() const { return _nameField->OriginalText(); }
    bool HasValidName() const;
    /// A valid one that is not the player's already.
    bool HasNewName() const;
    /// After a bad name, for a time: no name is taken then, not even a club's.
    static bool IsLocked() { return PenaltyLeft() > 0; }
    /// Counts that time down, and hides the row of the label when it is over.
    static void ShowPenalty(engine::Text& timer);

    /// Whether the error says that the name itself is at fault.
    static bool IsRefusal(Networking::ErrorCode error);

    /// Puts the profile's name back.
    void Reset() const;
    /// At the field for a name that was refused, else in the error window.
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
