/*
 * Activating the page's object registers it for input and announces it, first to the subclass,
 * then to listeners.
 */
#include "ui/framework/tabs/TabPage.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI {

const engine::LayoutClass<TabPage> tabPageClass{"TabPage"};

// On true the continuation has not been called here, so the caller must carry on itself.
bool TabPage::InternalOnClosing(std::function<void()> continuation) {
    TabClosingEventArgs args{std::move(continuation)};
    OnClosing(args);
    if (!args.Cancel) Closing.Raise(args);
    return !args.Cancel;
}

void TabPage::OnEnable() {
    InputProcessors::Current().Add(*this, InputLayer::Screens);
    OnShow();
    Shown.Raise({*this});
    TabOpened.Raise({*this});
}

void TabPage::OnDisable() {
    OnHide();
    Closed.Raise({*this});
}

}  // namespace UI
