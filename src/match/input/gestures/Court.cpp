#include "match/input/gestures/Court.h"

#include <algorithm>

#include "core/diagnostics/Log.h"
#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/HintsData.h"
#include "engine/math/Math.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/storage/Prefs.h"
#include "engine/ui/events/ClickBody.h"
#include "match/input/gestures/ControlsSettings.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"

namespace {

constexpr std::string_view SwipeLengthKey = "SwipeMinDistance";

constexpr float DoubleClickMaxDeltaPosInches = 0.5f;

// Pixels, for a screen of unknown density.
constexpr float FallbackSwipePixels = 72;
constexpr float DoubleClickMaxDeltaPosPixels = 48;

constexpr float LeastDesktopDensity = 96;
constexpr float DesktopWindowInches = 11.25f;

/// A pointer in the sky means the far distance.
constexpr float FlattestDescent = -0.00001f;

/// A mouse moves in pixels, however fine they are: on a desktop the window's height stands for the density.
float PointerDensity() {
    if (engine::Device::Current().Kind() != engine::DeviceKind::Desktop) return engine::Screen::Density();
    return engine::Max(static_cast<float>(engine::Screen::Size().y) / DesktopWindowInches, LeastDesktopDensity);
}

bool TakesGestures() {
    const MatchInfo* match = Grid::SEC->CurrentMatch.get();
    return !(Court::IsBlocked && Court::IsBlocked()) && match && match->IsStarted && !match->IsComplete;
}

/// True when a replay has taken it.
bool OfferToReplay(const CourtTouchingEventArgs& gesture) {
    if (!Grid::SEC->CurrentMatch->IsReplay()) return false;

    Court::ReplayTouch_E.Raise(gesture);
    return true;
}

template <class Args> void RaiseInStep(const engine::Event<const Args&>& event, Args args) {
    FixedUpdateCoroutinesHandler::RunInStep(Grid::FixedUpdateCoroutinesHandler->CourtTouchEventToExecute,
                                            [&event, args] { event.Raise(args); });
}

float SecondsToPlannedHit() {
    const Ball* ball = Grid::BM->BallComponent();
    if (!ball) return 0;
    return ball->HitInfo && IsTop(ball->HitInfo->ShotFromCourtSide) ? ball->TimeToReturnHit : SwipeState::NoBallComing;
}

}  // namespace

const engine::StaticReset Court::_reset{[] {
    IsUseSwipe = true;
    SwipeMinDeltaPosInches = DefaultSwipeInches;
}};

Court& Court::Build(engine::SceneObject& court, const engine::Bounds& collider) {
    engine::SceneObject& object = court.CreateChild("CourtInput");
    object.Layer = engine::layer::ClickBodies;
    object.Add<engine::ClickBody>().Box = collider;
    return object.Add<Court>([](Court& surface) { surface.SetEnabled(false); });
}

void Court::OnCreate() {
    Instance = this;
    if (!engine::Prefs::Has(SwipeLengthKey)) engine::Prefs::SetFloat(SwipeLengthKey, SwipeMinDeltaPosInches);
    SwipeMinDeltaPosInches = engine::Prefs::GetFloat(SwipeLengthKey);

    WhileAlive += Judge::MatchStart_E.Connect([this] { SetListening(true); });
    WhileAlive += Judge::MatchEnd_E.Connect([this] { SetListening(false); });
    WhileAlive += Judge::NewServe_E.Connect(this, &Court::ReleaseSwipes);
}

void Court::OnDestroy() {
    if (Instance == this) Instance = nullptr;
}

void Court::SetListening(bool isListening) {
    SetEnabled(isListening);
    ReleaseSwipes();
}

/// A pointer that is still down gets an empty record of its own, or the next press could be handed the same one.
void Court::ReleaseSwipes() {
    SwipeState::Pool().ReleaseAll();
    for (const auto& [id, touch] : _touches) touch->SwipeState = SwipeState::Pool().Get();
}

// Settings

float Court::NormalizedSwipeLengthValue() {
    return (SwipeMinDeltaPosInches - MIN_SWIPE_DELTA_POS_INCHES) /
           (MAX_SWIPE_DELTA_POS_INCHES - MIN_SWIPE_DELTA_POS_INCHES);
}

void Court::SetNormalizedSwipeLengthValue(float value) {
    SwipeMinDeltaPosInches = engine::Lerp(MIN_SWIPE_DELTA_POS_INCHES, MAX_SWIPE_DELTA_POS_INCHES, value);
    engine::Prefs::SetFloat(SwipeLengthKey, SwipeMinDeltaPosInches);
    engine::Prefs::Save();
}

bool Court::IsSwipeFileringEnebled() {
    const Data::HintsData* hints = ControlsSettings::Hints();
    return hints && hints->Settings.IsSwipeFilteringEnebled;
}

void Court::SetSwipeFileringEnebled(bool isEnabled) {
    if (Data::HintsData* hints = ControlsSettings::Hints()) {
        hints->Settings.IsSwipeFilteringEnebled = isEnabled;
        hints->IsDirty = true;
    }
}

float Court::SwipeMinPositionTreshold() {
    const float density = PointerDensity();
    return density > 0 ? SwipeMinDeltaPosInches * density : FallbackSwipePixels;
}

float Court::DoubleClickPositionTreshold() {
    const float density = PointerDensity();
    return density > 0 ? DoubleClickMaxDeltaPosInches * density : DoubleClickMaxDeltaPosPixels;
}

// Following the pointers

SwipeState* Court::GetCurrentUnusedSwipe() const {
    for (const auto& [id, touch] : _touches) {
        if (touch->SwipeState->IsSwipeStarted && !touch->SwipeState->IsSwipedUsed) return touch->SwipeState;
    }
    return nullptr;
}

void Court::OnPointerDown(const engine::PointerEvent& pointer) {
    if (pointer.Button >= std::ssize(_lastTaps)) return;

    _isBusy = true;
    _touches.erase(pointer.Id);
    SwipeState& swipe = *SwipeState::Pool().Get();
    swipe.SwipeStartPos = pointer.Now.WorldPoint;
    swipe.SwipeStartTime = SecondsToPlannedHit();
    swipe.IsDoubleSwipe = !_touches.empty();
    if (swipe.IsDoubleSwipe) _touches.begin()->second->SwipeState->IsSwipedUsed = true;

    _touches[pointer.Id] = _lastTouch =
        std::make_shared<TouchInfo>(TouchInfo{.PointerDownScreenPosition = pointer.Screen,
                                              .PointerDownWorldPosition = pointer.Now.WorldPoint,
                                              .DownTime = static_cast<float>(engine::Time().Game()),
                                              .SwipeState = &swipe});
}

void Court::TakeOver(const engine::PointerEvent& pointer) {
    engine::PointerEvent press = pointer;
    press.Screen = pointer.PressScreen;
    press.Hovered.clear();
    press.Now.WorldPoint = GroundPointOf(press).value_or(pointer.Now.WorldPoint);
    OnPointerDown(press);
}

void Court::OnDrag(const engine::PointerEvent& pointer) {
    try {
        FollowDrag(pointer);
    } catch (const std::exception&) {
        Log::Write(LogCategory::Match, "OnDrag exception");
    }
}

void Court::FollowDrag(const engine::PointerEvent& pointer) {
    const auto found = _touches.find(pointer.Id);
    if (found == _touches.end()) return;

    const TouchInfo& touch = *found->second;
    SwipeState& swipe = *touch.SwipeState;
    if (const std::optional<glm::vec3> point = GroundPointOf(pointer)) swipe.UpdateSwipeEndPos(*point);

    if (swipe.IsSwipeStarted) return;
    if (glm::distance(pointer.Screen, touch.PointerDownScreenPosition) <= SwipeMinPositionTreshold()) return;

    swipe.IsSwipeStarted = true;
    RaiseInStep(CourtSwipeStart_E, {&swipe, pointer.Id});
}

bool Court::IsHovered(const engine::PointerEvent& pointer) const {
    return std::ranges::any_of(pointer.Hovered, [this](const auto& object) { return object.Get() == &Object(); });
}

std::optional<glm::vec3> Court::GroundPointOf(const engine::PointerEvent& pointer) const {
    const glm::vec3 hit = pointer.Now.WorldPoint;
    if (IsHovered(pointer) && Grid::ENV->CourtAreas().IsPositionInGameArea(hit)) return hit;

    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return std::nullopt;

    engine::Ray ray = camera->ScreenPointToRay(pointer.Screen);
    if (ray.Direction.y >= 0) ray.Direction = engine::Normalize(engine::WithY(ray.Direction, FlattestDescent));
    const float distance = -ray.Origin.y / ray.Direction.y;
    return distance > 0 ? std::optional(engine::Flat(ray.At(distance))) : std::nullopt;
}

void Court::OnPointerUp(const engine::PointerEvent& pointer) {
    _isBusy = false;
    const auto found = _touches.find(pointer.Id);
    if (found == _touches.end()) return;  // pressed in the match before

    const std::shared_ptr<TouchInfo> touch = found->second;  // a listener may end the match
    touch->UpTime = static_cast<float>(engine::Time().Game());
    touch->PointerUpScreenPosition = pointer.Screen;
    touch->PointerUpWorldPosition = pointer.Now.WorldPoint;

    if (touch->ScreenDistance() > SwipeMinPositionTreshold()) {
        if (IsUseSwipe) RaiseSwipe(pointer.Id, *touch);
    } else {
        const SwipeState& swipe = *touch->SwipeState;
        if (swipe.IsSwipeStarted && !swipe.IsSwipedUsed) CourtSwipeCancel_E.Raise({touch->SwipeState, pointer.Id});
        if (IsHovered(pointer)) RaiseTap(pointer, *touch);
    }
    _touches.erase(pointer.Id);
}

// Announcing gestures

void Court::RaiseTap(const engine::PointerEvent& pointer, TouchInfo& touch) {
    if (!TakesGestures()) return;

    CourtTouchingEventArgs tap{.ScreenPosition = pointer.Screen,
                               .ScreenPositionStart = pointer.Screen,
                               .WorldPosition = pointer.Now.WorldPoint,
                               .WorldPositionStart = pointer.Now.WorldPoint,
                               .Gesture = GestureType::Click};
    if (OfferToReplay(tap)) return;
    CourtTouching.Raise(tap);
    if (tap.Cancel) return;

    const Tap now{engine::Time().Real(), tap.ScreenPosition};
    const Tap before = std::exchange(_lastTaps[pointer.Button], now);
    const bool isSingle = now.RealTime - before.RealTime > DoubleClickTimeTreshhold ||
                          glm::distance(now.Screen, before.Screen) > DoubleClickPositionTreshold();
    touch.LastClickTime = static_cast<float>(now.RealTime);
    touch.LastPosition = now.Screen;
    if (touch.SwipeState->IsSwipedUsed) return;

    const bool isBottomHalf = tap.WorldPosition.z < Grid::ENV->CourtAreas().Transform().Position().z;
    const auto& primary = isBottomHalf ? BottomSideTouch_E : TopSideTouch_E;
    const auto& alternative = isBottomHalf ? BottomSideAlternativeTouch_E : TopSideAlternativeTouch_E;
    RaiseInStep(pointer.IsPrimary() ? primary : alternative, {tap.WorldPosition, isSingle, touch.SwipeState});
}

void Court::RaiseSwipe(int pointerId, const TouchInfo& touch) {
    if (!TakesGestures()) return;

    CourtTouchingEventArgs swipe{.ScreenPosition = touch.PointerUpScreenPosition,
                                 .ScreenPositionStart = touch.PointerDownScreenPosition,
                                 .WorldPosition = touch.PointerUpWorldPosition,
                                 .WorldPositionStart = touch.PointerDownWorldPosition,
                                 .Gesture = GestureType::Swipe,
                                 .IsMultitouchSwipe = touch.SwipeState->IsDoubleSwipe};
    if (OfferToReplay(swipe)) return;

    CourtTouching.Raise(swipe);
    if (swipe.Cancel) {
        CourtSwipeCancel_E.Raise({touch.SwipeState, pointerId});
    } else {
        RaiseInStep(CourtSwipeEnd_E, {touch.SwipeState, pointerId});
    }
}
