#include "engine/ui/layout/GridGroup.h"

namespace engine {

float GridGroup::LargestMember(Axis axis) const {
    float largest = 0;
    for (const RectTransform* member : Members()) largest = Max(largest, member->PreferredSize(axis));
    return largest;
}

float GridGroup::PreferredSize(Axis axis) {
    const int rows = (static_cast<int>(Members().size()) + _columns - 1) / _columns;
    const int cells = axis == Axis::X ? _columns : rows;
    return cells * LargestMember(axis) + Gaps(cells) + Along(Padding().Sum(), axis);
}

void GridGroup::Arrange(Axis axis) {
    const float cell = axis == Axis::X ? (Room(axis) - Gaps(_columns)) / _columns : LargestMember(axis);
    int index = 0;
    for (RectTransform* member : Members()) {
        const int cellsBefore = axis == Axis::X ? index % _columns : index / _columns;
        member->Place(axis, Start(axis) + cellsBefore * (cell + Gap()), cell);
        ++index;
    }
}

}  // namespace engine
