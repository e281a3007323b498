#include "engine/platform/App.h"

#include <SDL_misc.h>
#include <malloc.h>

#include <algorithm>

#include "BuildId.h"
#include "engine/base/Log.h"
#include "engine/base/Statics.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Scene.h"

namespace engine {
namespace {

std::vector<std::string> givenArguments;
std::function<void(std::string_view)> linkSink;
int targetFrameRate = 0;

const StaticReset forgetSettings{[] {
    linkSink = nullptr;
    targetFrameRate = 0;
}};

bool IsWebLink(std::string_view url) {
    return (url.starts_with("http://") || url.starts_with("https://")) &&
           std::ranges::none_of(url, [](unsigned char c) { return c < ' '; });
}

}  // namespace

std::string_view App::Version() {
    return CHALKLINE_VERSION;
}

std::string_view App::BuildId() {
    return CHALKLINE_BUILD_ID;
}

const std::vector<std::string>& App::Arguments() {
    return givenArguments;
}

void App::SetArguments(std::vector<std::string> arguments) {
    givenArguments = std::move(arguments);
}

void App::Quit() {
    Engine::Quit();
}

bool App::OpenLink(std::string_view url) {
    if (!IsWebLink(url)) {
        Log::Warning("Only http and https links are opened");
        return false;
    }
    if (linkSink) {
        linkSink(url);
        return true;
    }
    return SDL_OpenURL(std::string(url).c_str()) == 0;  // passes it as one argument, without a shell
}

void App::SetLinkSink(std::function<void(std::string_view)> sink) {
    linkSink = std::move(sink);
}

int App::TargetFrameRate() {
    return targetFrameRate;
}

void App::SetTargetFrameRate(int rate) {
    targetFrameRate = std::max(rate, 0);
}

void App::CollectNow() {
    malloc_trim(0);
}

std::size_t App::HeapBytesInUse() {
    const struct mallinfo2 heap = mallinfo2();
    return heap.uordblks + heap.hblkhd;
}

std::size_t App::ObjectCount() {
    return Scenes::ObjectCount();
}

}  // namespace engine
