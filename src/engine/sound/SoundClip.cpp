#include "engine/sound/SoundClip.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/formats/Json.h"
#include "engine/math/Random.h"
#include "engine/storage/Resources.h"

namespace engine {
namespace {

struct SoundList {
    std::vector<Clip> Clips;

    static SoundList Parse(std::string_view text) { return {FromJson<std::vector<Clip>>(Json::Parse(text))}; }
};

}  // namespace

std::vector<Clip> SoundClip::All() {
    const auto list = Resources::Load<SoundList>("sound/sounds");
    return list ? list->Clips : std::vector<Clip>();
}

Clip SoundClip::Find(std::string_view name) {
    const std::vector<Clip> clips = All();
    if (const auto found = std::ranges::find(clips, name, &SoundClip::Name); found != clips.end()) return *found;

    Log::Once(LogLevel::Warning, "There is no sound " + std::string(name) + ".");
    return nullptr;
}

std::vector<Clip> SoundClip::OfKind(std::string_view kind) {
    std::vector<Clip> clips = All();
    std::erase_if(clips, [kind](const Clip& clip) { return clip->Kind != kind; });
    return clips;
}

Clip SoundClip::AnyOf(std::span<const Clip> clips) {
    return clips.empty() ? nullptr : clips[Random::Cosmetic.Range(0, static_cast<std::int32_t>(clips.size()))];
}

double SoundClip::PositionAfter(double seconds) const {
    if (!IsLoop() || seconds < Length()) return std::clamp(seconds, 0.0, Length());

    const double loopStart = static_cast<double>(Loop[0]) / Rate;
    return loopStart + std::fmod(seconds - loopStart, Length() - loopStart);
}

}  // namespace engine
