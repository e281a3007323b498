#include "engine/ui/layout/LayoutPass.h"

#include "engine/base/Log.h"
#include "engine/scene/Engine.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/LayoutGroup.h"

namespace engine {
namespace {

constexpr int MaxRounds = 8;

}  // namespace

LayoutPass::LayoutPass() : _everyFrame(Engine::At(Phase::Layout).Connect(this, &LayoutPass::Run)) {}

LayoutPass& LayoutPass::Current() {
    return Engine::Service<LayoutPass>();
}

void LayoutPass::Run() {
    if (_isRunning || _queue.empty()) return;

    _isRunning = true;
    for (int round = 0; round < MaxRounds && !_queue.empty(); ++round) {
        for (const Ref<RectTransform>& top : std::exchange(_queue, {})) {
            if (!top) continue;
            Guarded([&] { Rebuild(*top); });
            top->_isQueued = top->Object().IsActiveInHierarchy() && (top->_dirty | top->_dirtyBelow);
            if (top->_isQueued) Queue(*top);
        }
        TellNewSizes();
    }
    if (!_queue.empty() && _queue.front()) {
        Log::Once(LogLevel::Error, "The layout of '" + _queue.front()->Object().Name + "' does not come to rest.");
    }
    _isRunning = false;
}

void LayoutPass::Rebuild(RectTransform& rect) {
    if (!rect.Object().IsActiveInHierarchy()) return;

    const bool wasRunning = std::exchange(_isRunning, true);
    for (const Axis axis : {Axis::X, Axis::Y}) Visit(rect, axis, rect.ParentSize());
    _isRunning = wasRunning;
}

void LayoutPass::Visit(RectTransform& rect, Axis axis, glm::vec2 parentSize) {
    const RectTransform::Axes bit = RectTransform::Bit(axis);
    if (rect._dirty & rect._fitsContent & bit) rect.FitContent(axis);

    const float size = Along(rect.SizeIn(parentSize), axis);
    if (std::exchange(Along(rect._laidOutSize, axis), size) != size) {
        rect._dirty |= bit;
        if (!std::exchange(rect._hasNewSize, true)) _resized.push_back(&rect);
        // At another width a text may need other lines.
        if (axis == Axis::X) rect.MarkContentChanged(RectTransform::Bit(Axis::Y));
    }

    const bool isDirty = rect._dirty & bit;
    if (!isDirty && !(rect._dirtyBelow & bit)) return;
    rect._dirty &= ~bit;
    rect._dirtyBelow &= ~bit;

    // By index: a controller may add components and children while it arranges.
    if (isDirty) {
        ++_arrangeCount;
        if (const LayoutGroup* group = rect.KnownRoles().Group) rect._arrangedMembers = group->Members();
        for (std::size_t i = 0; i < rect.KnownRoles().All.size(); ++i) {
            Guarded([&] { rect.KnownRoles().All[i]->Arrange(axis); });
        }
    }
    for (std::size_t i = 0; i < rect.Children().size(); ++i) Visit(*rect.Children()[i], axis, rect._laidOutSize);
}

void LayoutPass::TellNewSizes() {
    for (const Ref<RectTransform>& rect : std::exchange(_resized, {})) {
        if (!rect) continue;
        rect->_hasNewSize = false;
        rect->SizeChanged_E.Raise();
    }
}

}  // namespace engine
