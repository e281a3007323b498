#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

/// Puts its members one after the other. Those that grow share the room that is left; when there is too little, those
/// without a wished size give way.
class LinearGroup : public LayoutGroup {
public:
    Axis Direction() const { return _direction; }

    /// How the members stand along the group when none of them grows. `Stretch` widens the gaps.
    void SetJustify(Align justify) { Change(_justify, justify); }
    /// How the members stand across the group.
    void SetAlign(Align align) { Change(_align, align); }

    float PreferredSize(Axis axis) override;
    void Arrange(Axis axis) override;

    template <class V> static void Fields(V& v) {
        LayoutGroup::Fields(v);
        v("justify", &LinearGroup::SetJustify);
        v("align", &LinearGroup::SetAlign);
    }

protected:
    explicit LinearGroup(Axis direction) : _direction(direction) {}

private:
    /// Without empty groups, which would leave a gap.
    std::vector<RectTransform*> ShownMembers() const;
    std::vector<float> ShareOut(const std::vector<RectTransform*>& members, float room) const;
    void ArrangeAlong();
    void ArrangeAcross();

    Axis _direction;
    Align _justify = Align::Start, _align = Align::Stretch;
};

/// From left to right: layout="row".
class HorizontalGroup : public LinearGroup {
public:
    HorizontalGroup() : LinearGroup(Axis::X) {}
};

/// From top to bottom: layout="column".
class VerticalGroup : public LinearGroup {
public:
    VerticalGroup() : LinearGroup(Axis::Y) {}
};

}  // namespace engine
