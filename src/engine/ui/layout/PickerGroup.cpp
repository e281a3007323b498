#include "engine/ui/layout/PickerGroup.h"

namespace engine {

float PickerGroup::RoomBeside(const RectTransform& member) const {
    const RectTransform* viewport = Rectangle().Parent();
    return viewport ? Max(0.0f, (viewport->Size().x - member.PreferredSize(Axis::X)) / 2) : 0;
}

float PickerGroup::PreferredSize(Axis axis) {
    const std::vector<RectTransform*> members = Members();
    if (members.empty()) return 0;

    float size =
        axis == Axis::X ? RoomBeside(*members.front()) + Gaps(members.size()) + RoomBeside(*members.back()) : 0;
    for (const RectTransform* member : members) {
        size = axis == Axis::X ? size + member->PreferredSize(axis) : Max(size, member->PreferredSize(axis));
    }
    return size;
}

void PickerGroup::Arrange(Axis axis) {
    const std::vector<RectTransform*> members = Members();
    float left = members.empty() ? 0 : RoomBeside(*members.front());
    for (RectTransform* member : members) {
        const float size = member->PreferredSize(axis);
        member->Place(axis, axis == Axis::X ? left : Start(axis) + (Room(axis) - size) / 2, size);
        left += size + Gap();
    }
}

}  // namespace engine
