#include "tutorial/TutorialPointer.h"

#include "core/session/Grid.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/BaseCharacter.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"

namespace {

// The animations of the hand.
constexpr std::string_view Point = "Point", PointFast = "PointFast", DoubleTap = "DoubleTap",
                           PointFastLeft = "PointFastLeft", Swipe = "Swipe", SwipeAndPointInTurns = "SwipeAndPoint",
                           SwipeFree = "SwipeFree";

// In canvas units.
constexpr float SideMargin = 20, BottomMargin = 50, BubbleMargin = 16;
constexpr float HandRoom = 84, LeftOfHand = -16;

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
    _worldTarget = _swipeStartPosition = _swipeEndPosition = std::nullopt;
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

/// Turns the hand so that it lies on the side of the point where there is room for it: it comes from above at the
/// bottom of the screen, and where the words hang below the point.
void TutorialPointer::TurnHand() {
    const bool isSwipe = _lastAnimationTrigger.starts_with(Swipe);
    const bool areWordsBelow = !isSwipe && _hintObject->Object().IsActive() && _hintObject->Pivot().y == 1;
    const bool isFromAbove = areWordsBelow || HandPosition().y < HandRoom;
    const bool leansRight = _lastAnimationTrigger == PointFastLeft || (isFromAbove && HandPosition().x < HandRoom);
    _hintPointer->SetAngle((isFromAbove ? 180.0f : 0.0f) + (leansRight ? -Lean : Lean));
}

void TutorialPointer::PointTo(engine::RectTransform& target, glm::vec2 offset, Surroundings surroundings) {
    ForgetTargets();
    _surroundings = surroundings;
    _pointTarget = &target;
    _pointOffset = offset;
    PointToEx(CenterOf(target) + offset, PointFast);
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
                                          glm::vec2 textOffset, Tutorial::LessonText gamepadText) {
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

    MoveHand(CenterOf(*_pointTarget) + _pointOffset);
    TurnHand();
}

void TutorialPointer::MoveToSwipeTarget() {
    if (_swipeTarget) MoveHand(CenterOf(*_swipeTarget));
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

    ShowWords();
    if (_pointTarget && !_lastAnimationTrigger.starts_with(Swipe)) MoveToPointTarget();
    if (_lastAnimationTrigger == Swipe) MoveToSwipeTarget();
    if (_targetCharacter) {
        MoveHand(WorldTo2D(_targetCharacter->RootTransform().ShownPosition() + CharacterOffset,
                           /*isRestricted*/ false));
    }
    if (_swipeStartPosition && _swipeEndPosition) {
        const glm::vec2 start = WorldTo2D(*_swipeStartPosition, /*isRestricted*/ false);
        const glm::vec2 end = WorldTo2D(*_swipeEndPosition, /*isRestricted*/ false);
        _hintPointer->MoveBy(glm::mix(start, end, _hintPointer->SwipeNormalizedPosition()) - HandPosition());
    }
    if (_worldTarget) MoveHand(WorldTo2D(*_worldTarget, /*isRestricted*/ true));
    PlaceBubble();
}

// The bubble

void TutorialPointer::HideBubble() {
    _hintObject->Object().SetActive(false);
    _words = {};
    _handText->Set("");
}

void TutorialPointer::SetHintText(Tutorial::LessonText text, glm::vec2 offset, glm::vec2 pivot, bool displayPointer) {
    _bubbleTail->Object().SetActive(displayPointer);
    _words = std::move(text);
    ShowWords();
    HangBubble(offset, pivot);
    PlaceBubble();
    TurnHand();
}

void TutorialPointer::ShowWords() {
    const std::string words = _words;
    _handText->Set(words);
    if (_hintObject->Object().IsActive() != words.empty()) return;

    _hintObject->Object().SetActive(!words.empty());
    TurnHand();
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
    if (pivot.x == 0 && place.x + size.x > width) {  // no room on the right of the hand
        HangBubble({LeftOfHand, _hintOffset.y}, {1, pivot.y});
        return PlaceBubble();
    }
    place.x =
        std::max(std::min(place.x, width - BubbleMargin - (1 - pivot.x) * size.x), BubbleMargin + pivot.x * size.x);
    place.y = std::max(place.y, BubbleMargin + pivot.y * size.y);
    _hintObject->Shift = place;  // Shift places the bubble's pivot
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
        const bool goesLeft = _swipeStartPosition && _swipeStartPosition->x > _swipeEndPosition->x;
        pivot = {!_swipeStartPosition ? 0.5f : goesLeft ? 1 : 0, 1};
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
