/*
 * Replays a made-up tap or swipe of the bottom player each frame and reads the resulting shot
 * circle's radius and chance of a miss. The controller takes its input from two marker objects and
 * its public fields, which the panel's controls are bound to. SetSimulationState(true) must come
 * first, since it creates the markers and stores the player's skills and stamina. Tabulating
 * pushes varied skills into that same player and runs the same simulation once per cell. Ending
 * the simulation restores what was stored, and OnFrame ends it by itself once free practice is
 * over.
 */
#include "devtools/simulation/ShotCircleSimulationController.h"

#include <numbers>

#include "core/session/Grid.h"
#include "core/session/SaveUtils.h"
#include "data/profile/PlayerData.h"
#include "devtools/menu/EnumOptions.h"
#include "engine/base/Format.h"
#include "engine/render/Shapes.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/events/ClickBody.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/input/gestures/DragController.h"
#include "match/physics/court/Area.h"
#include "match/referee/Judge.h"
#include "match/referee/modes/FreeHitsMatchModeController.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "match/referee/strike/ServeGame.h"
#include "presentation/indicators/GizmosController.h"
#include "presentation/indicators/SwipeTraceController.h"

using engine::Format;

namespace {

using Data100 = ShotCircleSimulationController::MissProbabilitySimulationData;

constexpr float MarkerSize = 0.3f, MarkerDistance = 6;  // metres; the distance is that from the net
// The ends of the scale onto which EvaluateParameterType maps 0 to 100 for skills.
constexpr float LowestSkill = 1, HighestSkill = 120;

// Dereferences BottomPlayer without a check, so callers must know that the player exists.
Character& Practiser() {
    return *Grid::JDG->BottomPlayer;
}

// The active scene holds the marker; callers keep only a reference and destroy it through
// SetSimulationState. DragController moves the marker's transform, whose position the simulation
// reads again each frame.
engine::SceneObject& CreateMarker(std::string name, float z) {
    engine::SceneObject& marker = engine::Scenes::Active().Create(std::move(name));
    marker.Transform().SetPosition({0, 0, z});
    marker.Transform().SetLocalScale(glm::vec3(MarkerSize));
    const auto material = std::make_shared<engine::Material>("Toon/Basic");
    material->SetColor("_Color", engine::Color::Yellow);
    engine::MeshRenderer::AddTo(marker, engine::Shapes::Sphere(), material);
    marker.Add<engine::ClickBody>();
    marker.Add<DragController>().IsUpdatePosition = true;
    return marker;
}

}  // namespace

// Widens the radius to double before squaring, so the product is not rounded to float. A radius of
// 2 gives about 12.566.
double Data100::Area() const {
    return double{Radius} * Radius * std::numbers::pi;
}

// Fields that are not named here take their defaults: the serve skills are 1, and the mini-game
// result and the three results are 0. A table therefore uses those serve values unless one of its
// axes varies them.
Data100 Data100::Clone() const {
    return {.StaminaNormalizedValue = StaminaNormalizedValue,
            .PrecisionValue = PrecisionValue,
            .PowerSkillValue = PowerSkillValue,
            .LobSkillValue = LobSkillValue,
            .VolleySkillValue = VolleySkillValue,
            .ShotType = ShotType,
            .FinalShotType = FinalShotType,
            .Timing = Timing};
}

// Stamina and the mini-game result take the share itself, while skills take a whole number between
// LowestSkill and HighestSkill, rounded down. A value of 50 gives a share of 0.5 and a skill of 60
// (from 60.5); 99 gives 118 (from 118.81), so a table that stops at 99 does not reach 120.
void Data100::EvaluateParameterType(float value, SimulationParameterType type) {
    const float share = glm::clamp(value, 0.0f, 100.0f) / 100;
    const auto skill = static_cast<std::int32_t>(glm::mix(LowestSkill, HighestSkill, share));
    switch (type) {
        using enum SimulationParameterType;
        case Stamina: StaminaNormalizedValue = share; return;
        case MinigameResult: MiniGameResult = share; return;
        case Precision: PrecisionValue = skill; return;
        case Power: PowerSkillValue = skill; return;
        case Lob: LobSkillValue = skill; return;
        case Volley: VolleySkillValue = skill; return;
        // The `using enum` above brings in an enumerator with the member's name, which hides the
        // member here, so `this->` is needed to reach it.
        case SimulationParameterType::ServePrecision: this->ServePrecision = skill; return;
        case SimulationParameterType::ServePower: this->ServePower = skill; return;
        case None: break;
    }
    // Reached for None through its break, and for a number that matches no case.
    throw engine::Exception(Format("Unsupported simulation parameter type: {0}", type));
}

std::string Data100::GetLog() const {
    std::string text = Format("\nMiss probability: {0:0.0000}\nRadius: {1:0.0000}\nRadius norm: {2:0.0000}",
                              MissProbability, Radius, RadiusNormalized);
    text += Format("\nArea: {0:0.0000}\nStamina: {1:0.000}\nPrecision: {2}\nPower: {3}\nLob: {4}\nVolley: {5}", Area(),
                   StaminaNormalizedValue, PrecisionValue, PowerSkillValue, LobSkillValue, VolleySkillValue);
    text += Format("\nServe precision: {0}\nServe power: {1}\nMini-game result: {2:0.0000}", ServePrecision, ServePower,
                   MiniGameResult);
    return text + Format("\nShot: {0}\nFinal shot: {1}\nTiming: {2}", ShotType, FinalShotType, Timing);
}

// Both directions begin by removing the markers and forgetting the shrinking, so starting twice in
// a row leaves one pair of markers and not two.
void ShotCircleSimulationController::SetSimulationState(bool state) {
    for (auto* marker : {&_swipeStartIndicator, &_swipeEndIndicator}) {
        if (*marker) engine::Destroy(**marker);
        *marker = nullptr;
    }
    _isSimulateShrinking = false;
    FreeHitsMatchModeController::IsShotSimulationActive = _isSimulationActive = state;
    if (state) {
        // A second start keeps the first snapshot. By then the player may already have simulated
        // skills, and storing those would lose the real ones.
        if (!_before) {
            _before =
                Before{Practiser().PlayerData()->Skills, Practiser().GameBehaviour()->StaminaController().Stamina()};
        }
        _swipeStartIndicator = &CreateMarker("Swipe_Start", -MarkerDistance);
        _swipeEndIndicator = &CreateMarker("Swipe_End", MarkerDistance);
        Practiser().Commander()->HitPointCommandSend = false;
    } else if (const auto before = std::exchange(_before, std::nullopt); before && Grid::JDG->BottomPlayer) {
        // The exchange above has already emptied the snapshot, so ending twice restores only once.
        // The player is checked too, because the simulation can end after BottomPlayer has gone,
        // and Practiser() would then dereference null. In that case the snapshot is dropped.
        Practiser().PlayerData()->Skills = before->Skills;
        // Must follow the assignment of Skills, so that the recalculation works from the restored
        // values.
        Practiser().PlayerData()->RecalculateSkills(/*clampOriginalSkills*/ false, /*useEquipment*/ false);
        Practiser().GameBehaviour()->StaminaController().SetCustomStaminaValue(before->Stamina);
        GizmosController::Instance->SwipeTraceController().ClearSwipeTrace();
    }
}

// Checks the match before simulating, so a change of mode or the end of play switches the
// simulation off and gives the player back the stored values.
void ShotCircleSimulationController::OnFrame() {
    if (!_isSimulationActive) return;

    const bool isPractising = Grid::JDG->IsMatchPlaying() && Grid::JDG->IsMatchOfType(MatchTypes::Free);
    isPractising ? Simulate() : SetSimulationState(false);
}

void ShotCircleSimulationController::Simulate() {
    UseTapPreview ? SimulateTap() : SimulateSwipe();
}

// A tap uses the end marker alone; the start marker has no effect here.
void ShotCircleSimulationController::SimulateTap() {
    const glm::vec3 target = _swipeEndIndicator->Transform().Position();
    // Compares with the position from the previous call, so this must run before
    // _previousTapPosition is overwritten. Moving the marker stops the shrinking, and the same
    // call then goes on to plan a shot at the new place.
    if (_isSimulateShrinking && target != _previousTapPosition) {
        _isSimulateShrinking = false;
        Practiser().GameBehaviour()->ShotCircle().StopShrinking();
    }
    _previousTapPosition = target;
    // While the circle shrinks over an unmoved marker, the planned hit point is left alone and not
    // set anew each frame.
    if (_isSimulateShrinking) return;

    Practiser().GameBehaviour()->SetNextHitPoint(std::make_shared<ShotPoint>(target, FinalShotType));
    GizmosController::Instance->SwipeTraceController().ClearSwipeTrace();
}

void ShotCircleSimulationController::SimulateSwipe() {
    _swipe.SwipeStartPos = _swipeStartIndicator->Transform().Position();
    _swipe.SwipeEndPos = _swipeEndIndicator->Transform().Position();
    _swipe.IsSwipeStarted = true;

    CharacterGameBehaviour& behaviour = *Practiser().GameBehaviour();
    // A serve gets its timing, power and precision from the normalized toss time and builds its
    // shot point here. Other shots leave the planning to the commander, which is given ShotTiming
    // directly.
    if (ShotType == ShotTypes::Serve) {
        ServeGame::Moment serve = ServeGame::CalculateServeGameParametrs(ServeTossTimeNormalized);
        const glm::vec3 target = Practiser().InputCommmander->SelectServeShotPos(_swipe, serve.Precision,
                                                                                 /*isShown*/ false, serve.Timing);
        ServeGame::UpdateTimingAndPowerForServe(serve.Timing, serve.Power);
        // Built after the update of timing and power, so the point takes both as that call leaves
        // them. The target was chosen before it, with the earlier timing.
        const auto point = std::make_shared<ShotPoint>(target, ShotType, serve.Power, serve.Precision);
        point->ShotPointTiming = serve.Timing;
        behaviour.SetNextHitPoint(point);
    } else {
        Practiser().InputCommmander->CalcAndApplyShotPoint(_swipe, ShotTiming, ShotType);
    }
    // Planning may give no shot point. There is then nothing to draw, and MissProbability reports
    // 0.
    if (!behaviour.NextShotPoint()) return;

    // ShotType decided how the input was turned into a point; from here on the point counts as
    // FinalShotType. The change must come before Activate, which receives this point.
    behaviour.NextShotPoint()->ShotType = FinalShotType;
    behaviour.ShotCircle().Activate(*behaviour.NextShotPoint(), IsSetPreviewColor, ShotCircle::ScaleTypes::None);
    // The circle's visual part can be absent, and the simulation goes on without it.
    if (ShotCircleUI* circle = behaviour.ShotCircle().ShotCircleUI()) {
        IsSetPreviewColor ? circle->SetStartTransperency() : circle->SetShrinkingTransparency();
    }
    if (ShotTiming != TimingState::None)
        GizmosController::Instance->SwipeTraceController().DisplayTrace(_swipe, ShotTiming);
}

// Sets the flag that SimulateTap checks, so that the next frames do not replace the hit point
// while the circle shrinks.
void ShotCircleSimulationController::ShrinkShotCircle() {
    _isSimulateShrinking = true;
    Practiser().GameBehaviour()->ShotCircle().StartShotCircleShrinkingCoroutine(ShotType, TimingState::None);
}

// The radius is cleared first, so the early return leaves 0 and not an old value. The active flag
// is tested before Practiser(), so the player is not touched while the simulation is off.
float ShotCircleSimulationController::MissProbability(float& radius) const {
    radius = 0;
    if (!_isSimulationActive || !Practiser().GameBehaviour()->NextShotPoint()) return 0;

    const CharacterGameBehaviour& behaviour = *Practiser().GameBehaviour();
    // The area to hit depends on the input type: ShotType, not FinalShotType, decides whether the
    // serve's area is used.
    const ::Area& target = Grid::JDG->GetTargetShotArea(PlayerCourtSides::BottomPlayer, ShotType == ShotTypes::Serve);
    const ShotCircle& circle = Practiser().GameBehaviour()->ShotCircle();
    radius = circle.ShotCircleRadius();
    return circle.CalcMissProbability(behaviour.NextShotPoint()->PlannedPosition, target);
}

// Needs an active simulation, because each cell runs Simulate, which reads the markers. Neither
// axis may be None, or EvaluateParameterType throws. Afterwards the player still has the skills
// and stamina of the last cell, [99][99], until the simulation ends and the snapshot is restored.
ShotCircleSimulationController::Grid100 ShotCircleSimulationController::CalcMissProbabilityWithVariableParametrs(
    const MissProbabilitySimulationData& source, SimulationParameterType xAxis, SimulationParameterType yAxis) {
    Grid100 grid(GridSize);
    for (int x = 0; x < GridSize; ++x) {
        for (int y = 0; y < GridSize; ++y) {
            // Starts each cell from the source, so no value carries over from the previous cell.
            // With the same parameter on both axes, y wins because it is set last.
            MissProbabilitySimulationData& cell = grid[x][y] = source.Clone();
            cell.EvaluateParameterType(static_cast<float>(x), xAxis);
            cell.EvaluateParameterType(static_cast<float>(y), yAxis);
            CalculateMissProbability(cell);
        }
    }
    return grid;
}

// Writes the inputs into the player and the controller's fields, simulates once, and reads the
// results back into the same data. The skills must be set and recalculated before Simulate, or the
// circle would be worked out from the previous values.
void ShotCircleSimulationController::CalculateMissProbability(MissProbabilitySimulationData& data) {
    PlayerData& player = *Practiser().PlayerData();
    Practiser().GameBehaviour()->StaminaController().SetCustomStaminaValueNormalized(data.StaminaNormalizedValue);
    for (const auto& [skill, value] : {std::pair(SkillPointType::Precision, data.PrecisionValue),
                                       std::pair(SkillPointType::Power, data.PowerSkillValue),
                                       std::pair(SkillPointType::LobShotSkill, data.LobSkillValue),
                                       std::pair(SkillPointType::VolleySkill, data.VolleySkillValue),
                                       std::pair(SkillPointType::ServePrecision, data.ServePrecision),
                                       std::pair(SkillPointType::ServePower, data.ServePower)}) {
        player.Skills.SetSkillValue(skill, value);
    }
    // These are the fields behind the panel's controls, so the values of the last calculation stay
    // there as the current settings.
    ServeTossTimeNormalized = data.MiniGameResult;
    ShotType = data.ShotType;
    FinalShotType = data.FinalShotType;
    ShotTiming = data.Timing;
    player.RecalculateSkills(/*clampOriginalSkills*/ false, /*useEquipment*/ false);
    Simulate();

    const ShotCircleParametrs& tuning = Practiser().GameBehaviour()->ShotCircle().Parametrs;
    // Fills data.Radius by reference, so it must run before the normalized radius is computed from
    // it.
    data.MissProbability = MissProbability(data.Radius);
    data.RadiusNormalized =
        Range::GetRangeRelativeValue(data.Radius, tuning.ShotCircleStartRadius.Min, tuning.MaxShotCircleRadius, 0, 1);
}

// The panel

ShotCircleSimulationPanel::ShotCircleSimulationPanel()
    : OverlayPanel("Match", "Shot circle simulation",
                   {&IsActive, &Tap, &PreviewColor, &Shot, &FinalShot, &Timing, &TossTime, &Shrink, &Result, &AxisX,
                    &AxisY, &Tabulate, &TableStatus}),
      Shot("Input", OptionsOf<ShotTypes>()),
      FinalShot("Shot", OptionsOf<ShotTypes>()),
      Timing("Timing", OptionsOf<TimingState>()),
      AxisX("Table's x", OptionsOf<ShotCircleSimulationController::SimulationParameterType>(), 1),
      AxisY("Table's y", OptionsOf<ShotCircleSimulationController::SimulationParameterType>(), 2) {
    // The controller sits on an object of its own that survives scene loads, so the fields bound
    // below outlast a change of match. The panel owns this object, and its destructor destroys it.
    engine::SceneObject& object = engine::Scenes::Active().Create("ShotCircleSimulation");
    engine::Scenes::KeepAcrossLoads(object);
    _controller = &object.Add<ShotCircleSimulationController>();

    // The toggle reads the controller's own state, so it also goes off when OnFrame ends the
    // simulation without a click.
    Bind(
        IsActive, [this] { return _controller->IsSimulationActive(); },
        [this](bool isActive) { _controller->SetSimulationState(isActive); });
    Bind(Tap, _controller->UseTapPreview);
    Bind(PreviewColor, _controller->IsSetPreviewColor);
    Bind(TossTime, _controller->ServeTossTimeNormalized);
    // Casts the dropdown's index straight to the enum, so the options must be listed in the order
    // of the enum's values, starting at 0. The lambdas hold a reference to the controller's field,
    // not a copy.
    const auto bind = [this]<class Enum>(engine::overlay::Dropdown& dropdown, Enum& value) {
        Bind(
            dropdown, [&value] { return static_cast<int>(value); },
            [&value](int index) { value = static_cast<Enum>(index); });
    };
    bind(Shot, _controller->ShotType);
    bind(FinalShot, _controller->FinalShotType);
    bind(Timing, _controller->ShotTiming);
    WhenClicked(Shrink, [this] { _controller->ShrinkShotCircle(); });
    WhenClicked(Tabulate, [this] { OnTabulate(); });
}

ShotCircleSimulationPanel::~ShotCircleSimulationPanel() {
    // The reference is checked first, since the controller's object may already be gone.
    if (_controller) engine::Destroy(_controller->Object());
}

void ShotCircleSimulationPanel::Refresh() {
    const bool isPractising = Grid::JDG->IsMatchPlaying() && Grid::JDG->IsMatchOfType(MatchTypes::Free);
    IsActive.IsInteractable = isPractising;
    // Both buttons need a running simulation, as their handlers work on the planned shot and the
    // markers.
    Shrink.IsInteractable = Tabulate.IsInteractable = isPractising && IsActive.Value();

    Result.Text = isPractising ? "" : "In free practice only";
    // Reuses the button's state as the test for a running simulation. In practice with the toggle
    // off, the result stays blank.
    if (!Shrink.IsInteractable) return;
    float radius = 0;
    const float probability = _controller->MissProbability(radius);
    // The probability is a share, so 0.25 is shown as 25.0 %.
    Result.Text = Format("{0:0.0} %, radius {1:0.00} m", probability * 100, radius);
}

void ShotCircleSimulationPanel::OnTabulate() {
    using Parameter = ShotCircleSimulationController::SimulationParameterType;
    const auto x = static_cast<Parameter>(AxisX.Value()), y = static_cast<Parameter>(AxisY.Value());
    // Stops here because EvaluateParameterType would throw for None in the first cell.
    if (x == Parameter::None || y == Parameter::None) {
        TableStatus.Text = "Choose what to vary";
        return;
    }

    const Data::PlayerSkills& skills = Practiser().PlayerData()->Skills;
    // Copies the values out of `skills` before the table is computed, because that reference
    // points at the very skills that each cell overwrites.
    const Data100 source{.StaminaNormalizedValue = Practiser().GameBehaviour()->StaminaController().StaminaPercents(),
                         .PrecisionValue = skills.GetSkillValue(SkillPointType::Precision),
                         .PowerSkillValue = skills.GetSkillValue(SkillPointType::Power),
                         .LobSkillValue = skills.GetSkillValue(SkillPointType::LobShotSkill),
                         .VolleySkillValue = skills.GetSkillValue(SkillPointType::VolleySkill),
                         .ShotType = _controller->ShotType,
                         .FinalShotType = _controller->FinalShotType,
                         .Timing = _controller->ShotTiming};
    // The corner names both axes, then come the y values 0 to 99. Each later line starts with its
    // x value, so the sixth number after the row label 2 is cell [2][5].
    std::string table = Format("{0}/{1}", x, y);
    for (int i = 0; i < ShotCircleSimulationController::GridSize; ++i) table += Format(",{0}", i);
    int row = 0;
    for (const auto& cells : _controller->CalcMissProbabilityWithVariableParametrs(source, x, y)) {
        table += Format("\n{0}", row++);
        for (const Data100& cell : cells) table += Format(",{0:0.0000}", cell.MissProbability);
    }
    SaveUtils::SaveBytes("/Logs/miss-probability.csv", engine::AsBytes(table));
    TableStatus.Text = "Stored as Logs/miss-probability.csv";
}
