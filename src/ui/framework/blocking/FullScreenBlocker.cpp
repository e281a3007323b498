#include "ui/framework/blocking/FullScreenBlocker.h"

#include <algorithm>

#include "core/diagnostics/Log.h"
#include "engine/base/Format.h"
#include "engine/base/Statics.h"
#include "engine/scene/Clock.h"
#include "engine/ui/events/EventSystem.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI {
namespace {

struct Block {
    std::int64_t Id;
    std::string Reason;
    bool BlocksGamepad;
    double Begin;  // real time
};

std::vector<Block>& Blocks() {
    static auto& blocks = *new std::vector<Block>;  // never destroyed: a static blocker may end after main
    return blocks;
}

std::int64_t lastBlockId = 0;

const engine::StaticReset forgetBlocks{[] { Blocks().clear(); }};

void Release(std::int64_t id) {
    const auto block = std::ranges::find(Blocks(), id, &Block::Id);
    if (block == Blocks().end()) return;

    const std::string reason = std::move(block->Reason);
    Blocks().erase(block);
    Log::Write(LogCategory::UI, "Remove blocker: {0}", reason);
}

}  // namespace

FullScreenBlocker::FullScreenBlocker(std::string reason, bool blockGamepad)
    : _reason(std::move(reason)), _id(++lastBlockId) {
    Log::Write(LogCategory::UI, "Create blocker: {0}", _reason);
    InputProcessors::Current();  // creates the processors, which are what asks for blockers
    engine::EventSystem::Current().ForgetPressedControl();
    Blocks().push_back({_id, _reason, blockGamepad, engine::Time().Real()});
}

FullScreenBlocker::FullScreenBlocker(FullScreenBlocker&& other) noexcept
    : _reason(std::move(other._reason)), _id(std::exchange(other._id, 0)) {}

FullScreenBlocker& FullScreenBlocker::operator=(FullScreenBlocker&& other) noexcept {
    if (this == &other) return *this;

    Dispose();
    _reason = std::move(other._reason);
    _id = std::exchange(other._id, 0);
    return *this;
}

void FullScreenBlocker::Dispose() {
    Release(std::exchange(_id, 0));
}

bool FullScreenBlocker::IsActive() {
    return !Blocks().empty();
}

bool FullScreenBlocker::IsGamepadBlocked() {
    return std::ranges::any_of(Blocks(), &Block::BlocksGamepad);
}

std::vector<std::string> FullScreenBlocker::GetActiveBlockers() {
    std::vector<std::string> reasons;
    for (const Block& block : Blocks()) reasons.push_back(block.Reason);
    return reasons;
}

std::vector<std::string> FullScreenBlocker::DescribeActiveBlockers() {
    std::vector<std::string> lines;
    for (const Block& block : Blocks()) {
        lines.push_back(engine::Format("{0}, for {1:0.0} s", block.Reason, engine::Time().Real() - block.Begin));
    }
    return lines;
}

void FullScreenBlocker::DisposeAll() {
    while (IsActive()) Release(Blocks().front().Id);
}

}  // namespace UI
