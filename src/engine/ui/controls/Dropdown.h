#pragma once

#include <string>
#include <vector>

#include "engine/ui/controls/Button.h"
#include "engine/ui/files/Template.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

class DropdownList;

/// Shows one of its options and opens a list of all. The list closes on a choice, a press beside it or a cancel.
class Dropdown : public Button {
public:
    struct Option {
        std::string Text;
        UiSprite Picture;
    };

    /// Once for every real change, also one by code.
    Event<int> ValueChanged_E;

    const std::vector<Option>& Options() const { return _options; }
    /// An index that no longer fits becomes -1, without an event.
    void SetOptions(std::vector<Option> options);

    /// The chosen option; -1 for none.
    int Index() const { return _index; }
    void Set(int index, bool notify = true);

    bool IsOpen() const { return static_cast<bool>(_open); }
    void Open();
    /// The list fades for so many seconds of real time; for the controls it is gone at once.
    void Close(float afterSeconds = 0);

    template <class V> static void Fields(V& v) {
        Button::Fields(v);
        v("caption", &Dropdown::_caption);
        v("picture", &Dropdown::_picture, MayBeAbsent);
        v("list", &Dropdown::_list);
        v("options", &Dropdown::SetTexts);
        v("index", &Dropdown::SetSilently);
        v("change", &Dropdown::ValueChanged_E);
    }

protected:
    void OnDisable() override;
    void OnClick() override;
    void OnStateTransition(ControlState state, bool atOnce) override;
    bool LooksOn() const override { return IsOpen(); }

private:
    void SetTexts(std::vector<std::string> texts);
    void SetSilently(int index) { Set(index, false); }
    void ShowChoice();

    std::vector<Option> _options;
    int _index = -1;
    Ref<Text> _caption;
    Ref<Image> _picture;
    Template _list;
    Ref<DropdownList> _open;
};

}  // namespace engine
