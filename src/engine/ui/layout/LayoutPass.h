#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/ui/Axis.h"

namespace engine {

class RectTransform;

/// Lays out the rectangles that are marked, and no others: a whole tree horizontally, then vertically. It runs in
/// Phase::Layout and whenever somebody asks a rectangle for a measure.
class LayoutPass {
public:
    LayoutPass();

    static LayoutPass& Current();

    /// Lays out all canvases now. Does nothing inside a pass: what is changed there comes in a further round.
    void Run();

    /// How often a rectangle has been arranged along an axis since the engine started.
    int ArrangeCount() const { return _arrangeCount; }

private:
    friend class RectTransform;

    void Queue(RectTransform& top) { _queue.push_back(&top); }
    void Rebuild(RectTransform& rect);
    void Visit(RectTransform& rect, Axis axis, glm::vec2 parentSize);
    void TellNewSizes();

    std::vector<Ref<RectTransform>> _queue, _resized;
    bool _isRunning = false;
    int _arrangeCount = 0;
    Connection _everyFrame;
};

}  // namespace engine
