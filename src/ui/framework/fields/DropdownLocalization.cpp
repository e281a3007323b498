/*
 * Builds the option list from _keys, in their order, when the fields are bound, on enabling, and
 * at each language change while enabled.
 */
#include "ui/framework/fields/DropdownLocalization.h"

#include "core/text/LocalizationManager.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI {

const engine::LayoutClass<DropdownLocalization> dropdownLocalizationClass{"DropdownLocalization"};

void DropdownLocalization::OnEnable() {
    Fill();
    WhileEnabled += LocalizationManager::LanguageChanged.Connect(this, &DropdownLocalization::Fill);
}

void DropdownLocalization::Fill() const {
    auto* dropdown = Object().Get<engine::Dropdown>();
    if (!dropdown) return;

    std::vector<engine::Dropdown::Option> options;
    for (std::size_t i = 0; i < _keys.size(); ++i) {
        // There may be fewer pictures than keys: with three keys and one picture, the second and
        // third options get an empty sprite.
        options.push_back({LocalizationManager::Text(_keys[i]),
                           i < _pictures.size() ? engine::UiSprite::Named(_pictures[i]) : engine::UiSprite()});
    }
    dropdown->SetOptions(std::move(options));
}

}  // namespace UI
