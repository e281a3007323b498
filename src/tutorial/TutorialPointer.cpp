#include "tutorial/TutorialPointer.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/controls/SwipeTimingView.h"

namespace {

// The animations of the hand.
constexpr std::string_view Point = "Point", PointFast = "PointFast", DoubleTap = "DoubleTap",
                           PointFastLeft = "PointFastLeft", Swipe = "Swipe", SwipeAndPointInTurns = "SwipeAndPoint",
                           SwipeFree = "SwipeFree";

// In canvas units.
constexpr float SideMargin = 20, BottomMargin = 50, BubbleMargin = 16;
/// In the lower left corner of a match, up to here, the player reads their stamina.
constexpr glm::vec2 StaminaCorner{222, 64};
/// In the lower right one, so far from the edges, are the two round buttons.
constexpr glm::vec2 ButtonsCorner{196, 104};
constexpr float HandRoom = 84, HandLength = 56, LeftOfHand = -16;
constexpr glm::vec2 BesidePlace{52, 22};  // from the middle of a marked place on the court
constexpr float TouchDepth = 6;           // by so much the finger reaches into a control
constexpr float LargestControl = 80;      // on anything higher than this, the finger stays on the very spot

/// From a character's feet, in metres.
constexpr glm::vec3 RaisedRacket{0, 2.2f, 0};

/// By how many degrees the icon's upright hand is turned.
constexpr float Lean = 16;

std::string_view GetAnimatonTrigger(TutorialPointerAnimation animation) {
    constexpr std::string_view triggers[] = {Point, PointFast, DoubleTap};
    return triggers[static_cast<int>(animation)];
}

const engine::LayoutClass<Tutorial::HintPointerBehaviour> hintPointerBehaviourClass{"HintPointerBehaviour"};
const engine::LayoutClass<TutorialPointer> tutorialPointerClass{"TutorialPointer"};

/// States of the hand's animation: one begins when the hand is to point, the other when it is to swipe.
struct TutorialPointing : engine::UiStateBehaviour {
    void OnEnter(engine::UiAnimator&) override { TutorialPointer::Instance->MoveToPointTarget(); }
};
struct TutorialSwiping : engine::UiStateBehaviour {
    void OnEnter(engine::UiAnimator&) override { TutorialPointer::Instance->MoveToSwipeTarget(); }
};
const engine::UiBehaviourClass<TutorialPointing> tutorialPointing{"TutorialPointing"};
const engine::UiBehaviourClass<TutorialSwiping> tutorialSwiping{"TutorialSwiping"};

}  // namespace

void TutorialPointer::OnCreate() {
    Instance = this;
    Hide();
}

void TutorialPointer::OnEnable() {
    WhileEnabled += CameraController::CameraChangedEvent.Connect(this, &TutorialPointer::OnCameraChanged);
}

// Pointing

void TutorialPointer::ForgetTargets() {
    _pointTarget = _swipeTarget = nullptr;
    _pointOffset = {};
    _worldTarget = _swipeStartPosition = _swipeEndPosition = _swipeTurn = std::nullopt;
    _targetCharacter = nullptr;
}

void TutorialPointer::PointToEx(glm::vec2 canvasPosition, std::string_view trigger) {
    _showAgain = nullptr;
    Object().Get<engine::Canvas>()->SetEnabled(true);
    _hand->Object().SetActive(true);
    _hintPointer->Play(trigger);
    _lastAnimationTrigger = trigger;
    MoveHand(canvasPosition);
    _hintPointer->MoveBy({});
    _hintPointer->SetPointerType(/*isOnePointer*/ true);
    HideBubble();
    TurnHand();
}

/// Also where there is just room below, if it points to the upper part of a control: then the lower one is to be seen.
bool TutorialPointer::ComesFromAbove() const {
    const float aboveMiddle = _pointTarget ? std::max(_pointOffset.y, 0.0f) : 0;
    return HandPosition().y < HandRoom + aboveMiddle;
}

/// Turns the hand so that it lies on the side of the point where the screen has room for it.
void TutorialPointer::TurnHand() {
    const bool isAtBottom = ComesFromAbove();
    const bool leansRight = _lastAnimationTrigger == PointFastLeft || (isAtBottom && HandPosition().x < HandRoom);
    _hintPointer->SetAngle((isAtBottom ? 180.0f : 0.0f) + (leansRight ? -Lean : Lean));
}

void TutorialPointer::PointTo(engine::RectTransform& target, glm::vec2 offset, Surroundings surroundings) {
    ForgetTargets();
    _surroundings = surroundings;
    _pointTarget = &target;
    _pointOffset = offset;
    PointToEx(PointOn(target, offset), PointFast);
    TouchEdge();
}

/// Moves the finger to the edge of the control, so that the word on it can be read.
void TutorialPointer::TouchEdge() {
    const float height = _pointTarget->BoundsIn(*Object().Get<engine::RectTransform>()).Size().y;
    if (height > LargestControl) return _hintPointer->MoveBy({});

    const float way = height / 2 - TouchDepth, above = HandPosition().y - CenterOf(*_pointTarget).y;
    _hintPointer->MoveBy({0, (ComesFromAbove() ? way : -way) - above});
}

void TutorialPointer::PointTo(const engine::Component& target, glm::vec2 offset, Surroundings surroundings) {
    PointTo(*engine::Ref(target.Object().Get<engine::RectTransform>()), offset, surroundings);
}

void TutorialPointer::PointTo(glm::vec2 canvasPosition) {
    ForgetTargets();
    _pointOffset = canvasPosition;
    PointToEx(canvasPosition, PointFast);
}

void TutorialPointer::PointToWorldPosition(glm::vec3 position, TutorialPointerAnimation animation) {
    ForgetTargets();
    _worldTarget = position;
    _pointOffset = WorldTo2D(position, /*isRestricted*/ false);
    PointToEx(_pointOffset, GetAnimatonTrigger(animation));
}

void TutorialPointer::PointLeftToWorldPosition(glm::vec3 position) {
    ForgetTargets();
    _worldTarget = position;
    _pointOffset = WorldTo2D(position, /*isRestricted*/ false);
    PointToEx(_pointOffset, PointFastLeft);
}

void TutorialPointer::PointToCharacter(BaseCharacter& character) {
    ForgetTargets();
    _targetCharacter = &character;
    PointToEx(WorldTo2D(character.RootTransform().ShownPosition() + CharacterOffset, /*isRestricted*/ false),
              PointFast);
}

void TutorialPointer::TapOrGamepadPointTo(const engine::Component& target, glm::vec2 pointerOffset,
                                          glm::vec2 textOffset, const std::string& gamepadText) {
    ShowForDevice([=, this, control = engine::Ref(&target)] {
        if (!control) return;

        PointTo(*control, pointerOffset);
        if (JoystickInputController::IsGamepadActive())
            SetHintText(gamepadText, textOffset, /*pivot*/ {0, 0}, /*displayPointer*/ true);
    });
}

// Swiping

void TutorialPointer::SwipeOn(engine::RectTransform& target) {
    SwipeOn(CenterOf(target));
    _swipeTarget = &target;
}

void TutorialPointer::SwipeOn(glm::vec2 canvasPosition) {
    _swipeTarget = nullptr;
    PointToEx(canvasPosition, Swipe);
}

void TutorialPointer::SwipeAndPoint(engine::RectTransform& swipeTarget, engine::RectTransform& pointTarget,
                                    glm::vec2 offset) {
    ForgetTargets();
    _pointTarget = &pointTarget;
    _pointOffset = offset;
    _swipeTarget = &swipeTarget;
    PointToEx(CenterOf(swipeTarget), SwipeAndPointInTurns);
}

void TutorialPointer::SwipeToShot(glm::vec3 ballPosition, glm::vec3 targetPosition, bool isOnePointer,
                                  BaseCharacter* targetCharacter) {
    ForgetTargets();
    PointToEx(Object().Get<engine::RectTransform>()->Size() / 2.0f, SwipeFree);
    _swipeStartPosition = ballPosition;
    _swipeEndPosition = targetPosition;
    _targetCharacter = targetCharacter;
    _pointOffset = HandPosition();
    _hintPointer->SetPointerType(isOnePointer);
}

void TutorialPointer::MoveToPointTarget() {
    if (!_pointTarget) return;

    MoveHand(PointOn(*_pointTarget, _pointOffset));
    TurnHand();
    TouchEdge();
}

void TutorialPointer::MoveToSwipeTarget() {
    if (!_swipeTarget) return;

    MoveHand(CenterOf(*_swipeTarget));
    _hintPointer->MoveBy({});
}

// The device

void TutorialPointer::ShowForDevice(std::function<void()> show) {
    show();
    _showAgain = std::move(show);
    _isShownForGamepad = JoystickInputController::IsStickInHand();
}

/// Does nothing while the hand is hidden, because showing something makes it appear.
void TutorialPointer::FollowDevice() {
    const bool isInView = IsVisible() && Object().Get<engine::Canvas>()->IsEnabled();
    if (_showAgain && isInView && JoystickInputController::IsStickInHand() != _isShownForGamepad)
        ShowForDevice(std::exchange(_showAgain, nullptr));
}

// Where things are

glm::vec2 TutorialPointer::CenterOf(const engine::RectTransform& target) const {
    const engine::RectTransform& screen = *Object().Get<engine::RectTransform>();
    const engine::Rect bounds = target.ScreenRect();
    return screen.ScreenToLocal(bounds.Center()) + screen.Size() * screen.Pivot();
}

/// A point of the target. The offset is limited, so that it never leads out of a small target.
glm::vec2 TutorialPointer::PointOn(const engine::RectTransform& target, glm::vec2 offset) const {
    const glm::vec2 reach = target.BoundsIn(*Object().Get<engine::RectTransform>()).Size() / 2.0f;
    return CenterOf(target) + glm::clamp(offset, -reach, reach);
}

glm::vec2 TutorialPointer::RestrictToScreen(glm::vec2 canvasPosition, glm::vec2 screenSize) {
    return glm::clamp(canvasPosition, {SideMargin, BottomMargin}, screenSize - glm::vec2(SideMargin, 0));
}

glm::vec2 TutorialPointer::WorldTo2D(glm::vec3 position, bool isRestricted) const {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return {};

    const glm::vec2 size = Object().Get<engine::RectTransform>()->Size();
    const glm::vec2 point = glm::vec2(camera->WorldToViewport(position)) * size;
    return isRestricted ? RestrictToScreen(point, size) : point;
}

void TutorialPointer::OnCameraChanged() {
    if (IsVisible() && _worldTarget) MoveHand(WorldTo2D(*_worldTarget, /*isRestricted*/ false));
}

void TutorialPointer::FrameTarget() {
    const bool isFramed = Object().Get<engine::Canvas>()->IsEnabled() && IsVisible() && _pointTarget &&
                          !_lastAnimationTrigger.starts_with(Swipe) && _pointTarget->Object().IsActiveInHierarchy();
    _veil->SetActive(isFramed && _surroundings == Surroundings::Veiled);
    _targetFrame->Object().SetActive(isFramed);
    if (!isFramed) return;

    const engine::RectTransform& screen = *Object().Get<engine::RectTransform>();
    const engine::Rect bounds = _pointTarget->BoundsIn(screen);
    const glm::vec2 corner = bounds.Min() + screen.Size() * screen.Pivot();
    _targetFrame->SetLeft(corner.x);
    _targetFrame->SetBottom(corner.y);
    _targetFrame->SetWidth(bounds.Size().x);
    _targetFrame->SetHeight(bounds.Size().y);
    _veilMask->UpdateRect(*_pointTarget);
}

void TutorialPointer::OnLateFrame() {
    FollowDevice();
    FrameTarget();
    if (!IsVisible()) return;

    if (_pointTarget && !_lastAnimationTrigger.starts_with(Swipe)) MoveToPointTarget();
    if (_lastAnimationTrigger == Swipe) MoveToSwipeTarget();
    if (_targetCharacter) {
        MoveHand(WorldTo2D(_targetCharacter->RootTransform().ShownPosition() + CharacterOffset,
                           /*isRestricted*/ false));
    }
    if (_swipeStartPosition && _swipeEndPosition) {
        const glm::vec2 start = WorldTo2D(*_swipeStartPosition, /*isRestricted*/ false);
        const glm::vec2 end = WorldTo2D(_swipeTurn.value_or(*_swipeEndPosition), /*isRestricted*/ false);
        _hintPointer->MoveBy(glm::mix(start, end, _hintPointer->SwipeNormalizedPosition()) - HandPosition());
    }
    if (_worldTarget) MoveHand(WorldTo2D(*_worldTarget, /*isRestricted*/ true));
    PlaceBubble();
    GiveWayToWords();
}

/// A lesson may stand still with such a word, and wait for what the hand shows.
void TutorialPointer::GiveWayToWords() const {
    const engine::Rect hand = _hintPointer->Picture().BoundsIn(*Object().Get<engine::RectTransform>());
    const bool isInWay = !Grid::JDG->IsMatchOfType(MatchTypes::Tutorial) && hand.Overlaps(WordsOnStroke());
    Object().GetOrAdd<engine::CanvasGroup>().Opacity = isInWay ? 0 : 1;
}

/// What is said beside the player of the last stroke, in this object's own space. Empty while there is nothing.
engine::Rect TutorialPointer::WordsOnStroke() const {
    const Screens::MatchScreen* match = Screens::MatchScreen::Current();
    engine::Rect all;
    if (!match) return all;

    for (engine::Text* word : match->SwipeTimingDisplayer().Object().GetAllInChildren<engine::Text>()) {
        if (!word->IsEnabled()) continue;

        const engine::RectTransform& line = word->Rectangle();
        engine::Rect bounds = line.BoundsIn(*Object().Get<engine::RectTransform>());
        const float width = bounds.Width * engine::Min(word->PreferredSize(engine::Axis::X) / line.Size().x, 1);
        bounds.X += line.Pivot().x * (bounds.Width - width);
        bounds.Width = width;
        all = all.IsEmpty() ? bounds : all.Union(bounds);
    }
    return all;
}

// The bubble

void TutorialPointer::HideBubble() {
    _hintObject->Object().SetActive(false);
    _handText->Set("");
}

void TutorialPointer::SetHintText(const std::string& text, glm::vec2 offset, glm::vec2 pivot, bool displayPointer) {
    _bubbleTail->Object().SetActive(displayPointer);
    _handText->Set(text);
    _hintObject->Object().SetActive(true);
    if (pivot.y == 1 && _worldTarget && ComesFromAbove()) {  // below the hand lies the very place
        const float side = IsPlayerLeftOfHand() ? 1.0f : -1.0f;
        HangBubble({side * BesidePlace.x, BesidePlace.y}, {side > 0 ? 0 : 1, 0.5f});
    } else {
        const bool isUnderHand = pivot.y == 1 && !ComesFromAbove() && !_lastAnimationTrigger.starts_with(Swipe);
        HangBubble(offset - glm::vec2(0, isUnderHand ? HandLength - _hintPointer->Way().y : 0), pivot);
    }
    PlaceBubble();
}

void TutorialPointer::HangBubble(glm::vec2 offset, glm::vec2 pivot) {
    _hintObject->SetPivot(pivot);
    const bool isBeside = pivot.x == 0 || pivot.x == 1;
    const glm::vec2 edge(pivot.x, isBeside ? 0.5f : pivot.y);
    _bubbleTail->SetAnchors(edge, edge);
    _bubbleTail->SetPivot({0.5f, 0.5f});
    _bubbleTail->SetAnchoredPosition({0, 0});
    _hintOffset = offset;
}

void TutorialPointer::PlaceBubble() {
    if (!_hintObject->Object().IsActive()) return;

    const glm::vec2 size = _hintObject->Size(), pivot = _hintObject->Pivot();
    const float width = Object().Get<engine::RectTransform>()->Size().x;
    glm::vec2 place = HandPosition() + _hintOffset;
    const float right = place.x + size.x, left = HandPosition().x + LeftOfHand - size.x;
    const bool hidesButtons = Grid::SEC->CurrentMatch && right > width - ButtonsCorner.x &&
                              place.y - pivot.y * size.y < ButtonsCorner.y && left >= StaminaCorner.x;
    if (pivot.x == 0 && (right > width || hidesButtons)) {  // no room on the right of the hand
        HangBubble({LeftOfHand, _hintOffset.y}, {1, pivot.y});
        return PlaceBubble();
    }
    const bool hidesStamina =
        Grid::SEC->CurrentMatch && glm::all(glm::lessThan(place - pivot * size, StaminaCorner)) && pivot.x == 1;
    if (hidesStamina) {
        HangBubble({-LeftOfHand, _hintOffset.y}, {0, pivot.y});
        return PlaceBubble();
    }
    place.x =
        std::max(std::min(place.x, width - BubbleMargin - (1 - pivot.x) * size.x), BubbleMargin + pivot.x * size.x);
    place.y = std::max(place.y, BubbleMargin + pivot.y * size.y);
    place += WayOffPlayer(engine::Rect::FromMinMax(place - pivot * size, place + (1.0f - pivot) * size));
    _hintObject->Shift = place;  // Shift places the bubble's pivot
}

bool TutorialPointer::IsPlayerLeftOfHand() const {
    const Character* player = Grid::JDG->BottomPlayer.Get();
    return player && WorldTo2D(player->RootTransform().ShownPosition(), /*isRestricted*/ false).x < HandPosition().x;
}

/// How far the bubble must go so that in a match it does not lie over the player's character and the words beside it:
/// to one side, or, where it hangs above the hand or the screen ends, higher than the character.
glm::vec2 TutorialPointer::WayOffPlayer(const engine::Rect& bubble) const {
    const Character* player = Grid::SEC->CurrentMatch ? Grid::JDG->BottomPlayer.Get() : nullptr;
    if (!player) return {};

    const glm::vec3 place = player->RootTransform().ShownPosition();
    const glm::vec2 feet = WorldTo2D(place, /*isRestricted*/ false);
    const float height = WorldTo2D(place + RaisedRacket, /*isRestricted*/ false).y - feet.y;
    engine::Rect body{feet.x - height / 2, feet.y, height, height};
    if (engine::Rect words = WordsOnStroke(); !words.IsEmpty()) {
        const engine::RectTransform& screen = *Object().Get<engine::RectTransform>();
        const glm::vec2 corner = screen.Size() * screen.Pivot();
        words.X += corner.x;
        words.Y += corner.y;
        body = body.Union(words);
    }
    if (!bubble.Overlaps(body)) return {};

    const float toLeft = body.Min().x - bubble.Max().x, toRight = body.Max().x - bubble.Min().x;
    const float aside = -toLeft < toRight ? toLeft : toRight;
    const float width = Object().Get<engine::RectTransform>()->Size().x;
    const bool hasRoom = bubble.Min().x + aside >= BubbleMargin && bubble.Max().x + aside <= width - BubbleMargin;
    if (hasRoom && _hintObject->Pivot().y > 0) return {aside, 0};

    return {0, body.Max().y - bubble.Min().y};
}

void TutorialPointer::SetAssistantHintText(const std::string& text, bool displayPointer, bool reversePosition,
                                           bool forceUsePointerPosition) {
    glm::vec3 reference{0};
    if (_swipeStartPosition && _swipeEndPosition) {
        const glm::vec3 middle = (*_swipeStartPosition + *_swipeEndPosition) / 2.0f;
        reference = forceUsePointerPosition ? *_swipeStartPosition : middle;
        MoveHand(WorldTo2D(middle, /*isRestricted*/ true));
    } else if (_worldTarget) {
        reference = *_worldTarget;
    } else if (_targetCharacter) {
        reference = _targetCharacter->RootTransform().Position();
    }
    const float courtX = Grid::ENV->CourtAreas().WorldToCourtPosition(reference).x;
    const bool isRight = reversePosition ? courtX < 0 : courtX > 0;
    const bool isSwipe = _lastAnimationTrigger == SwipeFree;

    glm::vec2 offset{0, -64}, pivot{isRight ? 0 : 1, 0.5f};
    if (!isSwipe) offset = {isRight ? 52 : _lastAnimationTrigger == PointFastLeft ? -52 : LeftOfHand, -30};
    if (isSwipe && !forceUsePointerPosition) {
        const float way = _swipeStartPosition ? _swipeEndPosition->x - _swipeStartPosition->x : 0;
        pivot = {!_swipeStartPosition ? 0.5f : way < 0 ? 1 : 0, 1};
        if (_swipeStartPosition && way >= 0) {  // the hand begins where the text would be
            const float start = WorldTo2D(*_swipeStartPosition, /*isRestricted*/ true).x;
            offset.x = std::max(start + HandRoom - HandPosition().x, 0.0f);
        }
    }
    SetHintText(text, offset, pivot, displayPointer);
}

// Visibility

void TutorialPointer::Hide() {
    _showAgain = nullptr;
    _hand->Object().SetActive(false);
    HideBubble();
    Pause();
}

void TutorialPointer::Pause() {
    Object().Get<engine::Canvas>()->SetEnabled(false);
}

void TutorialPointer::Resume() {
    Object().Get<engine::Canvas>()->SetEnabled(IsVisible());
}
