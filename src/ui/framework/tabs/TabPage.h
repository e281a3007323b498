#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace UI {

class TabPage;

struct TabPageEventArgs {
    TabPage& Page;
};

/// A listener that sets Cancel must keep the continuation, and call it when the page may be left after all.
struct TabClosingEventArgs {
    std::function<void()> Continuation;
    bool Cancel = false;
};

/// One page of a window with tabs; its TabToggle shows and hides it. A subclass that overrides OnEnable or OnDisable
/// must also call those of this class.
class TabPage : public engine::Component, public IInputProcessor {
public:
    /// Raised for every page, after its own Shown.
    static inline engine::Event<const TabPageEventArgs&> TabOpened;

    engine::Event<const TabPageEventArgs&> Shown, Closed;
    /// Asks listeners whether the page may be closed; they may refuse. They are not asked when the page itself has
    /// refused.
    engine::Event<TabClosingEventArgs&> Closing;

    void SetActive(bool active) { Object().SetActive(active); }

    /// Whether the page may be left now. If not, `continuation` is called once it may.
    bool InternalOnClosing(std::function<void()> continuation);

    bool ProcessInput() override { return false; }

    template <class V> static void Fields(V& v) { v("closing", &TabPage::Closing); }

protected:
    void OnEnable() override;
    void OnDisable() override;

    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void OnClosing(TabClosingEventArgs&) {}
};

}  // namespace UI
