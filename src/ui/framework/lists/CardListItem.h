#pragma once

#include "ui/framework/lists/ListItem.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace engine {
class UiAnimator;
}

namespace UI {

/// An item that turns over to show details on its back, while its list stands still: derive from CardListItem<T>. Its
/// layout is a <FlipCard> with the children "Front" and "Back". Another datum or being hidden turns it back.
class CardItem : public IListItem, public IInputProcessor {
public:
    /// From the moment it is asked to turn, which may be half a second before it does.
    bool IsFlipped() const { return _isFlipped; }
    engine::UiAnimator& CardAnimator() const;

    void OnInfoButtonClicked();
    void OnReturnButtonClicked();

    /// Y turns the selected card over; A, B, X, Y and Escape turn it back.
    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        IListItem::Fields(v);
        v("_blocker", &CardItem::_blocker, engine::MayBeAbsent);
        v("OnInfoButtonClicked", &CardItem::OnInfoButtonClicked);
        v("OnReturnButtonClicked", &CardItem::OnReturnButtonClicked);
    }

protected:
    /// Fills the back.
    virtual void OnFlipCard() {}

    void OnEnable() override;
    void OnDisable() override;
    void OnClearData() override;

private:
    engine::Routine Flip();

    engine::Ref<engine::SceneObject> _blocker;  // keeps the pointer from everything but the card's back
    bool _isFlipped = false;
    engine::Handle _flip;
};

template <class T> using CardListItem = ListItem<T, CardItem>;
template <class T> using AbstractCardListItem = CardListItem<T>;

}  // namespace UI
