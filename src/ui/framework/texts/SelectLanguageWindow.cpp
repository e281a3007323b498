/*
 * Opens the language window, fills its list and marks the current language. Selecting a row then
 * switches the language through OnLanguageSelectionChanged, which the layout reaches by the name
 * given in Fields.
 */
#include "ui/framework/texts/SelectLanguageWindow.h"

#include <algorithm>

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/texts/LanguageListItem.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI {

const engine::LayoutClass<LanguageListItem> languageListItemClass{"LanguageListItem"};
const engine::LayoutClass<SelectLanguageWindow> selectLanguageWindowClass{"SelectLanguageWindow"};
const WindowSample selectLanguageSample{"SelectLanguageWindow", SelectLanguageWindow::Show};

SelectLanguageWindow& SelectLanguageWindow::Show() {
    auto* window =
        dynamic_cast<SelectLanguageWindow*>(UIManager::OpenWindow("SelectLanguageWindow", /*closeOthers*/ true));
    AutobugAssertation::IsNotNull(window, "selectLanguageWindow != null");
    window->Init();
    return *window;
}

void SelectLanguageWindow::Init() {
    const std::span<const LanguageInfo> languages = LocalizationManager::Languages();
    const auto current = std::ranges::find(languages, LocalizationManager::CurrentLanguage(), &LanguageInfo::Language);
    _languagesList->SetData(std::vector(languages.begin(), languages.end()));
    // Set after the data, since the index counts in the new list. If the third language is current
    // it is 2; if the current one is not listed, it equals the number of languages.
    _languagesList->SetSelectedIndex(static_cast<int>(current - languages.begin()));
}

void SelectLanguageWindow::OnLanguageSelectionChanged() {
    // With nothing selected the language stays as it is.
    if (const auto* chosen = _languagesList->SelectedValue<LanguageInfo>())
        LocalizationManager::SetCurrentLanguage(chosen->Language);
}

}  // namespace UI
