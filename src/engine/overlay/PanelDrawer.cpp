#include "engine/overlay/PanelDrawer.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include <algorithm>

namespace engine {
namespace {

// In heights of the font.
constexpr float PanelWidth = 24, CaptionWidth = 6.5f, Margin = 0.6f, RowHeight = 1.8f;

bool IsAlive(const OverlayPanel* panel) {
    return std::ranges::count(OverlayPanel::All(), panel) > 0;
}

/// Puts the caption to the left, and leaves the rest of the row to the control that follows.
void BeginRow(const std::string& caption, bool isFramed = true) {
    if (!caption.empty()) {
        if (isFramed) ImGui::AlignTextToFramePadding();
        ImGui::TextDisabled("%s", caption.c_str());
        ImGui::SameLine(CaptionWidth * ImGui::GetFontSize(), 0);
    }
    ImGui::SetNextItemWidth(-1);
}

template <class T> bool IsLocked(const T& control) {
    if constexpr (requires { control.IsInteractable; }) return !control.IsInteractable;
    return false;
}

}  // namespace

void PanelDrawer::DrawAll() {
    const std::vector<OverlayPanel*> panels(OverlayPanel::All().begin(), OverlayPanel::All().end());
    for (OverlayPanel* panel : panels) {
        if (IsAlive(panel) && panel->IsShown) Guarded([panel] { panel->Refresh(); });
    }

    // They first appear one below the other, and then stay where the developer drags them.
    const float unit = ImGui::GetFontSize();
    float top = Margin * unit;
    for (const OverlayPanel* panel : OverlayPanel::All()) {
        if (!panel->IsShown) continue;

        ImGui::SetNextWindowPos({Margin * unit, top}, ImGuiCond_FirstUseEver);
        ImGui::SetNextWindowSize({PanelWidth * unit, 0});
        DrawWindow(*panel);
        top += (static_cast<float>(panel->Controls.size() + 1) * RowHeight + Margin) * unit;
    }
}

void PanelDrawer::Act() const {
    for (const Action& action : _actions) {
        if (IsAlive(action.Panel)) action.Run();
    }
}

void PanelDrawer::DrawWindow(const OverlayPanel& panel) {
    _panel = &panel;
    if (ImGui::Begin(panel.Title.c_str(), nullptr, ImGuiWindowFlags_NoResize)) {
        for (const overlay::Control& any : panel.Controls) {
            std::visit(
                [this](auto* control) {
                    ImGui::PushID(control);
                    ImGui::BeginDisabled(IsLocked(*control));
                    Draw(*control);
                    ImGui::EndDisabled();
                    ImGui::PopID();
                },
                any);
        }
    }
    ImGui::End();
}

void PanelDrawer::Draw(const overlay::Label& label) {
    if (label.Caption.empty() && label.Text.empty()) return;

    BeginRow(label.Caption, /*isFramed*/ false);
    ImGui::TextWrapped("%s", label.Text.c_str());
}

void PanelDrawer::Draw(overlay::Button& button) {
    if (ImGui::Button(button.Caption.c_str(), {-1, 0})) Later([&button] { button.Click(); });
}

void PanelDrawer::Draw(overlay::Toggle& toggle) {
    bool isOn = toggle.Value();
    if (ImGui::Checkbox(toggle.Caption.c_str(), &isOn)) Later([&toggle, isOn] { toggle.Set(isOn); });
}

void PanelDrawer::Draw(overlay::Field& field) {
    std::string text = field.Value();
    BeginRow(field.Caption);
    if (ImGui::InputText("##value", &text)) Later([&field, text] { field.Set(text); });
    if (ImGui::IsItemDeactivated()) Later([&field] { field.EditingEnded_E.Raise(field.Value()); });
}

void PanelDrawer::Draw(overlay::Slider& slider) {
    float value = slider.Value();
    BeginRow(slider.Caption);
    if (ImGui::SliderFloat("##value", &value, slider.Min, slider.Max, "%.2f", ImGuiSliderFlags_AlwaysClamp)) {
        Later([&slider, value] { slider.Set(value); });
    }
}

void PanelDrawer::Draw(overlay::Dropdown& dropdown) {
    std::vector<const char*> options;
    for (const std::string& option : dropdown.Options) options.push_back(option.c_str());

    int index = dropdown.Value();
    BeginRow(dropdown.Caption);
    if (ImGui::Combo("##value", &index, options.data(), static_cast<int>(options.size()))) {
        Later([&dropdown, index] { dropdown.Set(index); });
    }
}

}  // namespace engine
