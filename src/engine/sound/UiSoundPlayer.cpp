#include "engine/sound/UiSoundPlayer.h"

#include "engine/scene/SceneObject.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/controls/UiSound.h"

namespace engine {
namespace {

const std::string Folder = "interface/";

}  // namespace

void UiSoundPlayer::OnEnable() {
    std::vector<Clip> clips = SoundClip::All();
    std::erase_if(clips, [](const Clip& clip) { return !clip->Name.starts_with(Folder); });
    Mixer::Current().Prepare(clips);

    WhileEnabled += UiSound::Wanted_E.Connect([source = Ref(Object().Get<SoundSource>())](const std::string& name) {
        source->PlayOneShot(SoundClip::Find(Folder + name));
    });
}

}  // namespace engine
