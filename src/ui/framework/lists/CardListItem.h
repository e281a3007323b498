#pragma once

#include "ui/framework/lists/ListItem.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace engine {
class UiAnimator;
}

namespace UI {

/// The base of an item that turns over to show details on its back, while its list stands still: derive from
/// CardListItem<T>. Its layout is a <FlipCard> with the children "Front" and "Back". The front is shown again when the
/// card gets another datum or is hidden.
class CardItem : public IListItem, public IInputProcessor {
public:
    /// True from the moment the card is asked to turn, which may be half a second before it does.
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
    /// Called when the card turns over, to fill its back.
    virtual void OnFlipCard() {}

    void OnEnable() override;
    void OnDisable() override;
    void OnClearData() override;

private:
    engine::Routine Flip();

    engine::Ref<engine::SceneObject> _blocker;  // covers all but the card's back, to take the clicks beside it
    bool _isFlipped = false;
    engine::Handle _flip;
};

template <class T> using CardListItem = ListItem<T, CardItem>;
template <class T> using AbstractCardListItem = CardListItem<T>;

}  // namespace UI
