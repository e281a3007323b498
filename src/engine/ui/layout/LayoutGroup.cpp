#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

std::vector<RectTransform*> LayoutGroup::Members() const {
    std::vector<RectTransform*> members;
    for (RectTransform* child : Rectangle().Children()) {
        if (!child->IsPinned()) members.push_back(child);
    }
    return members;
}

}  // namespace engine
