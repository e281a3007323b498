#include "engine/overlay/OverlayPanel.h"

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace engine {
namespace {

std::vector<OverlayPanel*> panels;

}  // namespace

void overlay::Field::Enter(const std::string& text) {
    Set(text);
    EditingEnded_E.Raise(Value());
}

OverlayPanel::OverlayPanel(std::string title, std::vector<overlay::Control> controls)
    : OverlayPanel("", std::move(title), std::move(controls)) {
    _isShown = true;
}

OverlayPanel::OverlayPanel(std::string group, std::string title, std::vector<overlay::Control> controls)
    : Group(std::move(group)), Title(std::move(title)), Controls(std::move(controls)), _isShown(false) {
    panels.push_back(this);
}

OverlayPanel::~OverlayPanel() {
    std::erase(panels, this);
}

std::span<OverlayPanel* const> OverlayPanel::All() {
    return panels;
}

void OverlayPanel::SetShown(bool isShown) {
    if (std::exchange(_isShown, isShown) == isShown) return;

    if (!isShown) return OnHidden();
    OnShown();
    Update();
}

void OverlayPanel::Update() {
    for (const auto& read : _reads) read();
    Refresh();
}

void OverlayPanel::BindNumber(overlay::Field& field, std::string format, std::function<float()> read,
                              std::function<void(float)> write) {
    _reads.push_back([&field, read, pattern = "{0:" + format + "}"] {
        if (!field.IsBeingEdited) field.Set(Format(pattern, read()), /*notify*/ false);
    });
    WhileAlive +=
        field.EditingEnded_E.Connect([write](const std::string& text) { write(ParseNumber<float>(text).value_or(0)); });
}

void OverlayPanel::BindNumber(overlay::Field& field, std::string format, float& variable) {
    BindNumber(
        field, std::move(format), [&variable] { return variable; }, [&variable](float value) { variable = value; });
}

}  // namespace engine
