#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct SoundClip;

/// None is silence, wherever a clip is asked for.
using Clip = std::shared_ptr<const SoundClip>;

/// A row of assets/sound/sounds.json: all that is known of a sound without decoding it. Only a device reads the file.
struct SoundClip {
    std::string Name;  // the file below assets/sound, without its type: "effects/hit-1"
    std::string Kind;  // clips of one kind stand for each other: "hit", "bounce-clay"
    float Volume = 1;  // its place in the mix
    std::int32_t Rate = 44100, Samples = 0;

    /// Empty, or two samples: on reaching the second, playing goes on at the first.
    std::vector<std::int32_t> Loop;

    /// None, and one line in the log, for a name that is not listed.
    static Clip Find(std::string_view name);
    static std::vector<Clip> OfKind(std::string_view kind);
    static std::vector<Clip> All();

    /// One of the clips by cosmetic chance; none from an empty list.
    static Clip AnyOf(std::span<const Clip> clips);

    bool IsLoop() const { return Loop.size() == 2 && Loop[0] < Loop[1]; }

    /// In seconds; a loop's is up to its seam.
    double Length() const { return static_cast<double>(IsLoop() ? Loop[1] : Samples) / Rate; }

    /// Where playing has got to, this many seconds after the beginning.
    double PositionAfter(double seconds) const;

    template <class V> static void Fields(V& v) {
        v("name", &SoundClip::Name);
        v("kind", &SoundClip::Kind);
        v("volume", &SoundClip::Volume);
        v("rate", &SoundClip::Rate);
        v("samples", &SoundClip::Samples);
        v("loop", &SoundClip::Loop);
    }
};

}  // namespace engine
