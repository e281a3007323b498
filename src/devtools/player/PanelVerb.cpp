// Lets scripts use the overlay's panels.

#include <algorithm>

#include "devtools/player/Script.h"
#include "devtools/player/ScriptFailure.h"
#include "devtools/player/ScriptedPlayer.h"
#include "engine/base/Strings.h"
#include "engine/overlay/OverlayPanel.h"

namespace {

using namespace engine::overlay;

/// Sets a control to the next word of the line, or presses a button.
class Work {
public:
    explicit Work(ScriptLine& line) : _line(line) {}

    void operator()(Label* label) const { throw ScriptFailure("'{0}' only shows something.", label->Caption); }
    void operator()(Button* button) const {
        Require(button->IsInteractable, button->Caption);
        button->Click();
    }
    void operator()(Toggle* toggle) const {
        Require(toggle->IsInteractable, toggle->Caption);
        toggle->Set(!toggle->Value());
    }
    void operator()(Field* field) const {
        Require(field->IsInteractable, field->Caption);
        field->Enter(_line.Word("a text"));
    }
    void operator()(Slider* slider) const {
        Require(slider->IsInteractable, slider->Caption);
        slider->Set(std::clamp(_line.Number("a value"), slider->Min, slider->Max));
    }
    void operator()(Dropdown* dropdown) const {
        Require(dropdown->IsInteractable, dropdown->Caption);
        dropdown->Set(IndexOf(dropdown->Options));
    }
    void operator()(List* list) const { list->Click(IndexOf(list->Options)); }

private:
    static void Require(bool isInteractable, const std::string& caption) {
        if (!isInteractable) throw ScriptFailure("'{0}' is disabled.", caption);
    }

    /// Reads an option, or its place in the list, from 1, for options that are not known beforehand.
    int IndexOf(const std::vector<std::string>& options) const {
        const std::string option = _line.Word("an option");
        const auto found = std::ranges::find(options, option);
        if (found != options.end()) return static_cast<int>(found - options.begin());

        const int place = engine::ParseNumber<int>(option).value_or(0);
        if (place < 1 || place > std::ssize(options)) throw ScriptFailure("'{0}' is not among the options.", option);
        return place - 1;
    }

    ScriptLine& _line;
};

const std::string& CaptionOf(const Control& control) {
    return std::visit([](const auto* it) -> const std::string& { return it->Caption; }, control);
}

engine::OverlayPanel& PanelNamed(const std::string& title) {
    for (engine::OverlayPanel* panel : engine::OverlayPanel::All()) {
        if (panel->Title == title) return *panel;
    }
    throw ScriptFailure("The overlay has no panel '{0}'.", title);
}

void RunPanel(ScriptedPlayer& player, ScriptLine& line) {
    engine::OverlayPanel& panel = PanelNamed(line.Word("a panel"));
    if (line.IsAtEnd()) {
        panel.SetShown(!panel.IsShown());
    } else {
        const std::string caption = line.Word("a control");
        const auto control = std::ranges::find(panel.Controls, caption, CaptionOf);
        if (control == panel.Controls.end()) throw ScriptFailure("'{0}' has no '{1}'.", panel.Title, caption);
        std::visit(Work(line), *control);
    }
    player.Wait(0.1f);
}

/// Uses all panels in one menu of the overlay's bar.
void RunPanels(ScriptedPlayer& player, ScriptLine& line) {
    const std::string group = line.Word("a group");
    const std::vector<engine::OverlayPanel*> panels(engine::OverlayPanel::All().begin(),
                                                    engine::OverlayPanel::All().end());
    int count = 0;
    for (engine::OverlayPanel* panel : panels) {
        if (panel->Group != group) continue;
        panel->SetShown(!panel->IsShown());
        ++count;
    }
    if (count == 0) throw ScriptFailure("The overlay has no group '{0}'.", group);
    player.Wait(0.3f);
}

const ScriptVerb panelsVerb{"panels", RunPanels};
const ScriptVerb panelVerb{"panel", RunPanel};

}  // namespace
