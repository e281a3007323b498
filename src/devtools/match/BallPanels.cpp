#include "devtools/match/BallPanels.h"

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/physics/BallMotion.h"

namespace {

const engine::LayoutClass<BallHitParamsUI> hitParamsClass{"BallHitParamsUI"};
const engine::LayoutClass<MockShotSimulationUI> mockShotClass{"MockShotSimulationUI"};
const engine::LayoutClass<BallShotSimulationUI> shotSimulationClass{"BallShotSimulationUI"};

}  // namespace

void BallHitParamsUI::OnEnable() {
    WhileEnabled += BallMotion::PhysicsBallHitInfo_E.Connect(this, &BallHitParamsUI::OnReport);
}

void BallHitParamsUI::OnReport(const std::string& text, bool replacesEarlier) {
    _textArea->Set(replacesEarlier ? text : text + _textArea->Get());
}

void MockShotSimulationUI::OnEnable() {
    ShowCount();
}

void MockShotSimulationUI::OnCountEntered(const std::string& text) {
    if (const auto count = engine::ParseNumber<int>(text)) CharacterAutoAjustment::MockAdjustmentCount = *count;
    ShowCount();
}

void MockShotSimulationUI::ShowCount() {
    _countField->Set(engine::ToText(CharacterAutoAjustment::MockAdjustmentCount), /*notify*/ false);
}

void BallShotSimulationUI::OnOpenClicked() {
    _panel->SetActive(true);
}

void BallShotSimulationUI::OnExitClicked() {
    _panel->SetActive(false);
}
