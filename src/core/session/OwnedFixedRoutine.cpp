#include "core/session/OwnedFixedRoutine.h"

#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/session/Grid.h"

void OwnedFixedRoutine::Restart(engine::FixedRoutine body, const engine::Mortal* owner) {
    Stop();
    _routine = Grid::FixedUpdateCoroutinesHandler->StartFixedCoroutine(std::move(body), owner);
}

void OwnedFixedRoutine::Stop() {
    FixedUpdateCoroutinesHandler::StopFixedCoroutineNullCheck(_routine);
}
