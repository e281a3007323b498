#pragma once

#include <vector>

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiComponent.h"

namespace engine {

/// Arranges the active children of its object that are not pinned.
class LayoutGroup : public UiComponent {
public:
    std::vector<RectTransform*> Members() const;

    const Insets& Padding() const { return _padding; }
    void SetPadding(Insets padding) { Change(_padding, padding); }

    /// The room between two neighbours.
    float Gap() const { return _gap; }
    void SetGap(float gap) { Change(_gap, gap); }

    template <class V> static void Fields(V& v) {
        v("padding", &LayoutGroup::SetPadding);
        v("gap", &LayoutGroup::SetGap);
    }

protected:
    /// The padding at the left or the top.
    float Start(Axis axis) const { return axis == Axis::X ? _padding.Left : _padding.Top; }
    /// The size inside the padding.
    float Room(Axis axis) const { return Along(Rectangle().Size() - _padding.Sum(), axis); }
    float Gaps(std::size_t count) const { return count > 1 ? _gap * static_cast<float>(count - 1) : 0; }

    template <class T> void Change(T& setting, T value) {
        if (std::exchange(setting, value) != value) Rectangle().SetLayoutDirty();
    }

private:
    Insets _padding;
    float _gap = 0;
};

}  // namespace engine
