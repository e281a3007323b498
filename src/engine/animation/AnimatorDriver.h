#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"

namespace engine {

class Animator;

/// Updates all enabled animators in every physics step, and has their poses shown in every frame. A service of the
/// engine. The order is fixed, because what a clip event sets off may draw from the gameplay generator.
class AnimatorDriver {
public:
    AnimatorDriver();

    /// It stays enrolled until it is destroyed.
    static void Enrol(Animator& animator);

private:
    void Step();
    void Show();
    void SortByUpdateOrder();
    template <class Visit> void ForEachEnabled(Visit visit);

    struct Entry {
        Ref<Animator> Member;
        unsigned Number;  // in the order of creation
    };

    std::vector<Entry> _entries;
    unsigned _enrolled = 0;
    Connections _phases;
};

}  // namespace engine
