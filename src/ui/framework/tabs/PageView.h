#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/SceneObject.h"

namespace UI {

class UIPage;

/// A stack of pages, of which only the top one is shown.
class PageView : public engine::Component {
public:
    UIPage* CurrentPage() const;

    void PushPage(UIPage& page);
    /// Closes the page on top, and shows the one below it if there is one.
    void PopPage();
    /// Shows the page alone: the stack is forgotten.
    void Replace(UIPage& page);
    void CloseAll();

    template <class V> static void Fields(V& v) { v("_defaultPage", &PageView::_defaultPage, engine::MayBeAbsent); }

protected:
    void OnEnable() override;

private:
    void ShowCurrent(bool isShown) const;

    engine::Ref<UIPage> _defaultPage;
    std::vector<engine::Ref<UIPage>> _stack;
};

/// A page below a PageView. It hides itself when it is created, unless the PageView already shows it.
class UIPage : public engine::Component {
public:
    PageView* Host() const { return Object().GetInParents<PageView>(); }

protected:
    void OnCreate() override;
};

}  // namespace UI
