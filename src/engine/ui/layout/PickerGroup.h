#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

/// The content of a Picker, layout="picker": a row with so much room at its ends that the first and the last member
/// can stand in the middle of the parent.
class PickerGroup : public LayoutGroup {
public:
    float PreferredSize(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    float RoomBeside(const RectTransform& member) const;
};

}  // namespace engine
