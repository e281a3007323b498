#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/animation/Tween.h"
#include "engine/ui/events/Handlers.h"

namespace engine {

enum class ScrollEdges { Clamped, Elastic, Free };
ENUM_NAMES(ScrollEdges, Clamped, Elastic, Free)

/// Moves its content behind its viewport: by dragging, the wheel, gliding or code, and to where the gamepad goes.
class ScrollView : public UiComponent, public DragHandler, public WheelHandler {
public:
    bool IsHorizontal = false, IsVertical = true;
    ScrollEdges Edges = ScrollEdges::Clamped;

    /// Units a second; positive x moves the content right. It falls to an eighth in a second, unless it is driven.
    glm::vec2 Velocity;
    bool IsVelocityDriven = false;

    /// Raised with the position whenever the content has moved, for whatever reason.
    Event<glm::vec2> ValueChanged_E;

    /// For the layouts of recycling lists.
    Event<const PointerEvent&> DragBegan_E, Dragged_E, DragEnded_E;
    bool IsDragging() const { return _dragPointer.has_value(); }

    /// In a layout it is the viewport's first child, unless one is named "content".
    RectTransform* Content() const { return _content.Get(); }
    void SetContent(RectTransform& content);
    RectTransform& Viewport() const { return _viewport ? *_viewport : Rectangle(); }
    /// So far from an edge behind which there is more, the content is pale.
    float Fade() const { return _fade; }

    /// 0 is left or bottom, 1 right or top. Writing has no effect while the content is no larger than the viewport.
    glm::vec2 Position() const { return {Position(Axis::X), Position(Axis::Y)}; }
    float Position(Axis axis) const;
    void SetPosition(Axis axis, float position);

    /// Moves the content by so many units, whatever the edges say, and comes to rest there.
    void Jump(glm::vec2 way);

    /// Glides just so far that something inside the content can be seen whole.
    virtual void Reveal(const RectTransform& target);

    float PreferredSize(Axis axis) override;
    int Order() const override { return order::Scrolling; }

    void OnDragPossible(const PointerEvent& pointer) override;
    void OnDragBegin(const PointerEvent& pointer) override;
    void OnDrag(const PointerEvent& pointer) override;
    void OnDragEnd(const PointerEvent& pointer) override;
    void OnWheel(const PointerEvent& pointer) override;

    void OnBound();

    template <class V> static void Fields(V& v) {
        v("viewport", &ScrollView::_viewport, MayBeAbsent);
        v("content", &ScrollView::_content, MayBeAbsent);
        v("thumb", &ScrollView::_thumb, MayBeAbsent);
        v("horizontal", &ScrollView::IsHorizontal);
        v("vertical", &ScrollView::IsVertical);
        v("edges", &ScrollView::Edges);
        v("fade", &ScrollView::_fade);
        v("change", &ScrollView::ValueChanged_E);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;

    /// Moves the content by so many units, in so many seconds, and then calls `arrived`.
    void Glide(glm::vec2 way, float seconds, std::function<void()> arrived = {});
    bool IsGliding() const { return _glide.IsPlaying(); }
    /// How far the content would still go by its velocity.
    glm::vec2 CoastingWay() const;

private:
    glm::vec2 MovingAxes() const { return {IsHorizontal, IsVertical}; }
    Rect ContentBounds() const;
    /// The way back between the edges, after the content has moved by `way`.
    glm::vec2 WayBack(glm::vec2 way = {}) const;
    void Move(glm::vec2 way);
    void Coast(float seconds);
    void TellIfMoved();
    void ShowWhereItIs();
    void OnSelectionChanged(SceneObject* selected);

    Ref<RectTransform> _viewport, _content, _thumb;
    float _fade = 34;  // at an edge behind which there is more

    std::optional<int> _dragPointer;
    glm::vec2 _draggedInFrame;
    glm::vec2 _toldAt;
    Tween _glide;
};

}  // namespace engine
