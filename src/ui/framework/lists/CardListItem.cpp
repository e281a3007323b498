/*
 * Turns a card over in a routine that may first scroll the list to it, and back again at once.
 * From the start of the routine _isFlipped is true, also while the card is still on its way.
 * OnReturnButtonClicked undoes all that the routine did to list, blocker and animator, so hiding
 * the card or clearing its data goes through it too.
 */
#include "ui/framework/lists/CardListItem.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/lists/AbstractListView.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI {
namespace {

constexpr double SecondsToReachCard = 0.5;

const engine::LayoutClass<CardItem> cardItemClass{"CardItem"};

}  // namespace

engine::UiAnimator& CardItem::CardAnimator() const {
    return *engine::Ref(Object().Get<engine::UiAnimator>());
}

void CardItem::OnEnable() {
    IListItem::OnEnable();
    InputProcessors::Current().Add(*this, InputLayer::Cards);
}

void CardItem::OnDisable() {
    // Without this, a card hidden while turned would leave its list held still.
    if (_isFlipped && IsAlive()) OnReturnButtonClicked();
    IListItem::OnDisable();
}

void CardItem::OnClearData() {
    if (_isFlipped) OnReturnButtonClicked();
}

void CardItem::OnInfoButtonClicked() {
    if (!_isFlipped) _flip = Start(Flip());
}

engine::Routine CardItem::Flip() {
    // Lives as long as the routine, and so covers the waits as well.
    const FullScreenBlocker blocker("Scroll to shop card");
    // Set before the waits, so that another press in the meantime starts no second routine.
    _isFlipped = true;
    OnFlipCard();

    const engine::Ref<AbstractListView> list = List();
    if (list && !list->IsRestingAt(*this)) {
        co_await engine::NextFrame{};
        list->GoTo(*this);
        co_await engine::RealSeconds{SecondsToReachCard};
    }
    // Only now, because holding the list still disables the scroll view that has to bring the card
    // into place.
    if (list) list->SetHeldStill(true);
    if (_blocker) _blocker->SetActive(true);
    CardAnimator().ResetTrigger("FlipFace");
    CardAnimator().SetTrigger("FlipBack");
}

void CardItem::OnReturnButtonClicked() {
    // Comes first: a routine still waiting would otherwise go on later, hold the list and turn the
    // card after all.
    _flip.Stop();
    _isFlipped = false;
    if (AbstractListView* list = List()) list->SetHeldStill(false);
    if (_blocker) _blocker->SetActive(false);
    CardAnimator().ResetTrigger("FlipBack");
    CardAnimator().SetTrigger("FlipFace");
}

bool CardItem::ProcessInput() {
    if (!IsSelected()) return false;

    const auto isDown = [](GamepadKey key) { return JoystickInputController::IsKeyDown(key); };
    if (!_isFlipped) {
        if (isDown(GamepadKey::ButtonY)) OnInfoButtonClicked();
        return _isFlipped;
    }

    constexpr GamepadKey returnKeys[] = {GamepadKey::ButtonY, GamepadKey::ButtonX, GamepadKey::ButtonA,
                                         GamepadKey::ButtonB};
    if (std::ranges::any_of(returnKeys, isDown) || engine::Input::KeyDown(engine::Key::Escape)) OnReturnButtonClicked();
    // While the card is turned, the answer is true whatever was pressed.
    return true;
}

}  // namespace UI
