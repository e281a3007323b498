#pragma once

#include "ui/framework/lists/ListView.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// Lists the languages, and switches to one as soon as it is selected.
class SelectLanguageWindow : public UIWindow {
public:
    static SelectLanguageWindow& Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_languagesList", &SelectLanguageWindow::_languagesList);
        v("OnLanguageSelectionChanged", &SelectLanguageWindow::OnLanguageSelectionChanged);
    }

private:
    void Init();
    void OnLanguageSelectionChanged();

    engine::Ref<ListView> _languagesList;
};

}  // namespace UI
