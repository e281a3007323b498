#include "engine/ui/layout/LinearGroup.h"

#include <numeric>

namespace engine {
namespace {

float Indent(Align align, float spare) {
    return align == Align::Center ? spare / 2 : align == Align::End ? spare : 0;
}

/// Like a gamepad's key while no gamepad leads.
bool IsEmptyGroup(const RectTransform* member, Axis axis) {
    const auto* group = member->Object().Get<LayoutGroup>();
    const LayoutWish& wish = member->Wish(axis);
    return group && member->Grow() == 0 && !wish.Size && wish.Min == 0 && member->PreferredSize(axis) == 0 &&
           group->Members().empty();
}

}  // namespace

std::vector<RectTransform*> LinearGroup::ShownMembers() const {
    std::vector<RectTransform*> members = Members();
    std::erase_if(members, [this](const RectTransform* member) { return IsEmptyGroup(member, _direction); });
    return members;
}

float LinearGroup::PreferredSize(Axis axis) {
    const std::vector<RectTransform*> members = ShownMembers();
    float size = axis == _direction ? Gaps(members.size()) : 0;
    for (const RectTransform* member : members) {
        size = axis == _direction ? size + member->PreferredSize(axis) : Max(size, member->PreferredSize(axis));
    }
    return size + Along(Padding().Sum(), axis);
}

void LinearGroup::Arrange(Axis axis) {
    axis == _direction ? ArrangeAlong() : ArrangeAcross();
}

std::vector<float> LinearGroup::ShareOut(const std::vector<RectTransform*>& members, float room) const {
    float spare = room, shares = 0, yielding = 0;
    for (const RectTransform* member : members) {
        shares += member->Grow();
        if (member->Grow() > 0) continue;
        spare -= member->PreferredSize(_direction);
        if (!member->Wish(_direction).Size) yielding += member->PreferredSize(_direction);
    }
    const float kept = spare < 0 && yielding > 0 ? Max(0.0f, 1 + spare / yielding) : 1;

    std::vector<float> sizes;
    for (const RectTransform* member : members) {
        const LayoutWish& wish = member->Wish(_direction);
        const float size = member->Grow() > 0 ? spare * member->Grow() / shares
                                              : wish.Size.value_or(member->PreferredSize(_direction) * kept);
        sizes.push_back(wish.Size && member->Grow() == 0 ? size : Clamp(size, wish.Min, wish.Max));
    }
    return sizes;
}

void LinearGroup::ArrangeAlong() {
    const std::vector<RectTransform*> members = ShownMembers();
    const float room = Room(_direction) - Gaps(members.size());
    const std::vector<float> sizes = ShareOut(members, room);
    const float spare = room - std::accumulate(sizes.begin(), sizes.end(), 0.0f);
    const bool spreads = _justify == Align::Stretch && spare > 0 && members.size() > 1;
    const float gap = Gap() + (spreads ? spare / static_cast<float>(members.size() - 1) : 0);

    float start = Start(_direction) + Indent(_justify, spare);
    for (std::size_t i = 0; i < members.size(); ++i) {
        members[i]->Place(_direction, start, sizes[i]);
        start += sizes[i] + gap;
    }
}

void LinearGroup::ArrangeAcross() {
    const Axis axis = Across(_direction);
    const float room = Room(axis);
    for (RectTransform* member : Members()) {
        const LayoutWish& wish = member->Wish(axis);
        const Align align = member->OwnAlign().value_or(_align);
        const float natural = align == Align::Stretch ? room : Min(member->PreferredSize(axis), room);
        const float size = wish.Size.value_or(Clamp(natural, wish.Min, wish.Max));
        member->Place(axis, Start(axis) + Indent(align, room - size), size);
    }
}

}  // namespace engine
