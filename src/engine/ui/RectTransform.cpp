#include "engine/ui/RectTransform.h"

#include <cmath>

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/layout/LayoutPass.h"

namespace engine {

RectTransform* RectTransform::Parent() const {
    const SceneObject* parent = Object().Parent();
    return parent && !IsRootCanvas() ? parent->Get<RectTransform>() : nullptr;
}

std::span<RectTransform* const> RectTransform::Children() const {
    if (_knowsChildren) return _children;

    _children.clear();
    for (SceneObject& object : Object().Children()) {
        RectTransform* child = object.IsActive() ? object.Get<RectTransform>() : nullptr;
        if (child && !child->IsRootCanvas()) _children.push_back(child);
    }
    _knowsChildren = IsActiveAndEnabled();  // only then are we told of changes
    return _children;
}

const RectTransform::Roles& RectTransform::KnownRoles() const {
    if (_knowsRoles) return _roles;

    _roles = {};
    for (Component& component : Object().Components()) {
        auto* member = dynamic_cast<UiComponent*>(&component);
        if (!member) continue;
        if (auto* canvas = dynamic_cast<Canvas*>(member)) _roles.Canvas = canvas;
        if (!member->IsEnabled()) continue;
        _roles.All.push_back(member);
        if (auto* graphic = dynamic_cast<Graphic*>(member)) _roles.Graphics.push_back(graphic);
        if (auto* group = dynamic_cast<LayoutGroup*>(member)) _roles.Group = group;
        if (auto* fader = dynamic_cast<CanvasGroup*>(member)) _roles.Fader = fader;
        if (auto* mask = dynamic_cast<Mask*>(member)) _roles.Mask = mask;
    }
    // A disabled canvas could be destroyed without a word to us.
    _knowsRoles = IsActiveAndEnabled() && (!_roles.Canvas || _roles.Canvas->IsEnabled());
    return _roles;
}

bool RectTransform::IsRootCanvas() const {
    const Canvas* canvas = _knowsRoles ? _roles.Canvas : Object().Get<Canvas>();
    return canvas && canvas->IsRoot();
}

Canvas* RectTransform::RootCanvas() const {
    const RectTransform* parent = Parent();
    return parent ? parent->RootCanvas() : KnownRoles().Canvas;
}

void RectTransform::SetParent(RectTransform& parent, Reparent how) {
    const Affine place = ToCanvas();
    const glm::vec2 size = Size();
    Object().SetParent(&parent.Object(), Attach::KeepLocal);

    if (how == Reparent::Fill) {
        SetInset({});
        Scale = glm::vec2(1);
    } else if (how == Reparent::KeepPlace) {
        SetSizeDelta(size - (_anchorMax - _anchorMin) * parent.Size());
        SetScreenPosition(place.Offset);
        const float scale = ToCanvas().LargestScale();
        if (scale > 0) Scale *= place.LargestScale() / scale;
    }
}

glm::vec2 RectTransform::SizeDelta() const {
    LayOutIfDue();
    return _sizeDelta;
}

glm::vec2 RectTransform::AnchoredPosition() const {
    LayOutIfDue();
    return _position;
}

void RectTransform::SetAnchors(glm::vec2 min, glm::vec2 max) {
    const bool keepsSize = max - min == _anchorMax - _anchorMin;
    _anchorMin = min;
    _anchorMax = max;
    if (!keepsSize) MarkDirty(BothAxes);
}

void RectTransform::SetSizeDelta(glm::vec2 delta) {
    _fitsContent = 0;
    if (std::exchange(_sizeDelta, delta) != delta) MarkDirty(BothAxes);
}

glm::vec2 RectTransform::ParentSize() const {
    if (const RectTransform* parent = Parent()) return parent->Size();
    const Canvas* canvas = KnownRoles().Canvas;
    return canvas ? canvas->Size() : glm::vec2(0);
}

glm::vec2 RectTransform::Size() const {
    LayOutIfDue();
    return _anchorMin == _anchorMax ? _sizeDelta : SizeIn(ParentSize());
}

void RectTransform::SetSize(Axis axis, float size) {
    _fitsContent &= ~Bit(axis);
    const float delta = size - Along((_anchorMax - _anchorMin) * ParentSize(), axis);
    if (std::exchange(Along(_sizeDelta, axis), delta) != delta) MarkDirty(Bit(axis));
}

glm::vec2 RectTransform::LocalPosition() const {
    const RectTransform* parent = Parent();
    const glm::vec2 origin = parent ? parent->_pivot : glm::vec2(0);
    return AnchoredPosition() + (glm::mix(_anchorMin, _anchorMax, _pivot) - origin) * ParentSize();
}

Rect RectTransform::LocalRect() const {
    const glm::vec2 size = Size();
    return {-_pivot.x * size.x, -_pivot.y * size.y, size.x, size.y};
}

Affine RectTransform::ToParent(const Rect& parentRect) const {
    glm::mat2 linear(Scale.x, 0, 0, Scale.y);
    if (Rotation != glm::vec3(0)) {
        // Seen from straight ahead, a card that turns round x or y only gets narrower.
        const glm::vec3 cosine = glm::cos(Rotation * Deg2Rad);
        const float sine = std::sin(Rotation.z * Deg2Rad);
        linear = glm::mat2(cosine.y, 0, 0, cosine.x) * glm::mat2(cosine.z, sine, -sine, cosine.z) * linear;
    }
    return {linear,
            parentRect.Min() + glm::mix(_anchorMin, _anchorMax, _pivot) * parentRect.Size() + _position + Shift};
}

Affine RectTransform::ToCanvas() const {
    LayOutIfDue();
    if (const RectTransform* parent = Parent()) return parent->ToCanvas() * ToParent(parent->LocalRect());
    const Canvas* canvas = KnownRoles().Canvas;
    return Affine{glm::mat2(canvas ? canvas->PixelsPerUnit() : 1)} * ToParent(Rect::FromMinMax({0, 0}, ParentSize()));
}

std::array<glm::vec3, 4> RectTransform::WorldCorners() const {
    const Affine toCanvas = ToCanvas();
    const Canvas* canvas = RootCanvas();
    const glm::mat4 toWorld = canvas ? canvas->ToWorld() : glm::mat4(1);
    const auto corner = [&](float x, float y) { return glm::vec3(toWorld * glm::vec4(toCanvas({x, y}), 0, 1)); };
    const glm::vec2 min = LocalRect().Min(), max = LocalRect().Max();
    return {corner(min.x, min.y), corner(min.x, max.y), corner(max.x, max.y), corner(max.x, min.y)};
}

Rect RectTransform::BoundsIn(const RectTransform& other) const {
    return (other.ToCanvas().Inverse() * ToCanvas()).Around(LocalRect());
}

glm::vec2 RectTransform::ScreenToLocal(glm::vec2 screen) const {
    const Canvas* canvas = RootCanvas();
    const std::optional<Canvas::Spot> spot = canvas ? canvas->SpotUnder(screen) : std::nullopt;
    return ToCanvas().Inverse()(spot ? spot->Pixel : screen);
}

void RectTransform::SetScreenPosition(glm::vec2 screen) {
    if (const RectTransform* parent = Parent()) SetLocalPosition(parent->ScreenToLocal(screen));
}

void RectTransform::SetWish(Axis axis, const LayoutWish& wish) {
    _wishes[static_cast<int>(axis)] = wish;

    const bool stretches = (wish.Low && wish.High) || (!wish.IsPinned() && !wish.Size);
    const float low = wish.Low.value_or(0), high = wish.High.value_or(0);
    const float held = stretches ? 0.5f : wish.Low ? 0 : wish.High ? 1 : 0.5f;
    Along(_pivot, axis) = wish.Pivot.value_or(held);
    Along(_anchorMin, axis) = stretches ? 0 : held;
    Along(_anchorMax, axis) = stretches ? 1 : held;
    Along(_sizeDelta, axis) = stretches ? -low - high : wish.Size.value_or(0);
    Along(_position, axis) = stretches ? (low - high) / 2 : wish.Center.value_or(low - high);
    Along(_position, axis) += (Along(_pivot, axis) - held) * Along(_sizeDelta, axis);
    _fitsContent = stretches || wish.Size ? _fitsContent & ~Bit(axis) : _fitsContent | Bit(axis);
    MarkPlaceChanged();
}

void RectTransform::SetInset(Insets gaps) {
    SetWish(Axis::X, {gaps.Left, gaps.Right});
    SetWish(Axis::Y, {gaps.Bottom, gaps.Top});
}

void RectTransform::SetWishedSize(glm::vec2 size) {
    SetWidth(size.x);
    SetHeight(size.y);
}

void RectTransform::SetWishedPivot(glm::vec2 pivot) {
    for (const Axis axis : {Axis::X, Axis::Y}) Change(axis, &LayoutWish::Pivot, std::optional(Along(pivot, axis)));
}

void RectTransform::FitContent(Axis axis) {
    const float size = PreferredSize(axis), growth = size - std::exchange(Along(_sizeDelta, axis), size);
    if (Wish(axis).Pivot) Along(_position, axis) += Along(_pivot - _anchorMin, axis) * growth;
}

void RectTransform::SetGrow(float share) {
    _grow = share;
    MarkPlaceChanged();
}

void RectTransform::SetOwnAlign(std::optional<Align> align) {
    _ownAlign = align;
    MarkPlaceChanged();
}

float RectTransform::PreferredSize(Axis axis) const {
    const LayoutWish& wish = Wish(axis);
    if (wish.Size) return *wish.Size;

    LayOutIfDue();
    if (!(_knownContentSize & Bit(axis))) {
        float size = 0;
        for (UiComponent* component : KnownRoles().All) size = Max(size, component->PreferredSize(axis));
        Along(_contentSize, axis) = size;
        if (IsActiveAndEnabled()) _knownContentSize |= Bit(axis);
    }
    return Clamp(Along(_contentSize, axis), wish.Min, wish.Max);
}

void RectTransform::Place(Axis axis, float start, float size) {
    const bool isHorizontal = axis == Axis::X;
    Along(_anchorMin, axis) = Along(_anchorMax, axis) = isHorizontal ? 0 : 1;
    Along(_sizeDelta, axis) = size;
    Along(_position, axis) = (isHorizontal ? start : -start - size) + Along(_pivot, axis) * size;
    _fitsContent &= ~Bit(axis);
}

void RectTransform::LayOutIfDue() const {
    if (Object().IsActiveInHierarchy()) LayoutPass::Current().Run();
}

bool RectTransform::IsArranged() const {
    const RectTransform* parent = IsPinned() ? nullptr : Parent();
    return parent && parent->KnownRoles().Group;
}

void RectTransform::OnEnable() {
    WhileEnabled += Object().ChildrenChanged_E.Connect(this, &RectTransform::OnChildrenChanged);
    WhileEnabled += Object().AncestorsChanged_E.Connect(this, &RectTransform::MarkPlaceChanged);
    if (RectTransform* parent = Parent()) parent->_knowsChildren = false;
    IsPinned() ? MarkDirty(BothAxes) : MarkPlaceChanged();
}

void RectTransform::OnDisable() {
    _knowsRoles = _knowsChildren = false;
    _knownContentSize = 0;
    _dirty = BothAxes;
    if (RectTransform* parent = Parent()) parent->_knowsChildren = false;
}

void RectTransform::OnComponentsChanged() {
    _knowsRoles = false;
    SetLayoutDirty();
}

void RectTransform::OnChildrenChanged() {
    _knowsChildren = false;
    const LayoutGroup* group = KnownRoles().Group;
    // A ring or a badge that comes and goes is no reason to arrange the others.
    if (group && (_dirty != 0 || group->Members() != _arrangedMembers)) SetLayoutDirty();
}

void RectTransform::MarkPlaceChanged() {
    if (!Object().IsActiveInHierarchy()) return;
    MarkDirty(BothAxes);
    RectTransform* parent = Parent();
    if (parent && parent->KnownRoles().Group) parent->SetLayoutDirty();
}

void RectTransform::MarkContentChanged(Axes axes) {
    if (!Object().IsActiveInHierarchy()) return;
    _knownContentSize &= ~axes;
    MarkDirty(axes);

    // A wished size hides the content from the group above.
    if (Wish(Axis::X).Size) axes &= ~Bit(Axis::X);
    if (Wish(Axis::Y).Size) axes &= ~Bit(Axis::Y);
    if (axes && IsArranged()) Parent()->MarkContentChanged(axes);
}

void RectTransform::MarkDirty(Axes axes) {
    if (!Object().IsActiveInHierarchy()) return;
    _dirty |= axes;
    RectTransform* top = this;
    for (RectTransform* above = Parent(); above; above = above->Parent()) {
        above->_dirtyBelow |= axes;
        top = above;
    }
    if (!std::exchange(top->_isQueued, true)) LayoutPass::Current().Queue(*top);
}

}  // namespace engine
