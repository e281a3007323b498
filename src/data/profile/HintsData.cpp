#include "data/profile/HintsData.h"

void Data::HintsData::BeginSave() {
    DisabledStepsRaw.assign(DisabledSteps.begin(), DisabledSteps.end());
    IsDirty = false;
}
