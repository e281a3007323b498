#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/WheelSteps.h"

namespace engine {

/// A horizontal scroll view that comes to rest with one of its content's children in the centre.
class Picker : public ScrollView {
public:
    Picker();

    /// When it has come to rest, with the entry in the centre; none if it has no entries.
    Event<SceneObject*> ItemSelected_E;

    /// Whether the player can move it. When off, only code does.
    bool IsInteractable = true;

    /// The entry at which it rests or to which it glides.
    SceneObject* Chosen() const { return _chosen ? &_chosen->Object() : nullptr; }

    void ScrollTo(const SceneObject& entry, bool atOnce);
    bool NeedsToScroll(const SceneObject& entry) const;

    void Reveal(const RectTransform& target) override;
    float PreferredSize(Axis axis) override { return axis == Axis::Y ? ScrollView::PreferredSize(axis) : 0; }

    void OnDragBegin(const PointerEvent& pointer) override;
    void OnDragEnd(const PointerEvent& pointer) override;
    void OnWheel(const PointerEvent& pointer) override;

    template <class V> static void Fields(V& v) {
        ScrollView::Fields(v);
        v("interactable", &Picker::IsInteractable);
        v("select", &Picker::ItemSelected_E);
    }

protected:
    void OnEnable() override;
    void OnLateFrame() override;

private:
    float WayToCenter(const RectTransform& entry) const;
    /// The entry that would be nearest to the centre after the content has moved by `way`.
    RectTransform* Nearest(float way) const;
    void RestAt(RectTransform* entry, bool atOnce);

    Ref<RectTransform> _chosen;
    WheelSteps _wheel;
};

}  // namespace engine
