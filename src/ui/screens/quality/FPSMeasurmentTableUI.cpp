#include "ui/screens/quality/FPSMeasurmentTableUI.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/quality/GraphicsController.h"

namespace {

const engine::LayoutClass<FPSMeasurmentTableUI> fpsTableClass{"FPSMeasurmentTableUI"};

}  // namespace

void FPSMeasurmentTableUI::OnEnable() {
    if (!Grid::GraphicsController) return;

    _text->Set(GraphicsController::Describe(Grid::GraphicsController->FPSMeasurmentsTable()));
}
