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
    /// Shows the page below again, if there is one.
    void PopPage();
    /// Forgets the stack.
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

/// A page below a PageView. It hides itself at its creation, unless it is the current one by then.
class UIPage : public engine::Component {
public:
    PageView* Host() const { return Object().GetInParents<PageView>(); }

protected:
    void OnCreate() override;
};

}  // namespace UI
