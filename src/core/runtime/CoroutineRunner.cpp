#include "core/runtime/CoroutineRunner.h"

#include "core/runtime/AutobugAssertation.h"
#include "engine/base/Statics.h"

namespace Utilities {
namespace {

bool wasUsed = false;
const engine::StaticReset forgetUse{[] { wasUsed = false; }};

}  // namespace

engine::Handle CoroutineRunner::StartCoroutine(engine::Routine routine) {
    wasUsed = true;
    return engine::Runner::Start(std::move(routine));
}

void CoroutineRunner::StopCoroutine(const engine::Handle& handle) {
    AutobugAssertation::IsTrue(wasUsed, "CoroutineRunner must be initialized");
    handle.Stop();
}

}  // namespace Utilities
