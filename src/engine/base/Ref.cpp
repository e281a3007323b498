#include "engine/base/Ref.h"

namespace engine {

void DeadReference::Throw() {
    throw DeadReference();
}

}  // namespace engine
