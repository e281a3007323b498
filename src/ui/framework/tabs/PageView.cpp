/*
 * Pages lie on a stack, and their scene objects are switched on and off so that the last one is
 * active. Each change hides the current page before touching the stack, since ShowCurrent only
 * ever reaches the top.
 */
#include "ui/framework/tabs/PageView.h"

#include "engine/ui/files/LayoutClass.h"

namespace UI {

const engine::LayoutClass<PageView> pageViewClass{"PageView"};
const engine::LayoutClass<UIPage> uiPageClass{"UIPage"};

UIPage* PageView::CurrentPage() const {
    return _stack.empty() ? nullptr : _stack.back().Get();
}

void PageView::PushPage(UIPage& page) {
    ShowCurrent(false);
    _stack.push_back(&page);
    ShowCurrent(true);
}

void PageView::PopPage() {
    ShowCurrent(false);
    if (!_stack.empty()) _stack.pop_back();
    ShowCurrent(true);
}

void PageView::Replace(UIPage& page) {
    CloseAll();
    PushPage(page);
}

void PageView::CloseAll() {
    ShowCurrent(false);
    _stack.clear();
}

void PageView::OnEnable() {
    // A page that is still on the stack is kept when the view is enabled again.
    if (!CurrentPage() && _defaultPage) Replace(*_defaultPage);
}

void PageView::ShowCurrent(bool isShown) const {
    if (const UIPage* page = CurrentPage()) page->Object().SetActive(isShown);
}

void UIPage::OnCreate() {
    // PushPage puts the page on the stack before activating it, so a page created by that
    // activation stays on.
    if (!Host() || Host()->CurrentPage() != this) Object().SetActive(false);
}

}  // namespace UI
