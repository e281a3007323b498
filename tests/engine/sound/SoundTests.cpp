#include <gtest/gtest.h>

#include "engine/sound/Mixer.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/UiSoundPlayer.h"
#include "engine/storage/Resources.h"
#include "support/SoundRig.h"
#include "support/UiRig.h"

namespace engine {
namespace {

SoundSource& AddSource(TestRig& rig, std::string_view clip) {
    SoundSource& source = rig.Create("Source").Add<SoundSource>();
    source.SetClip(SoundClip::Find(clip));
    return source;
}

/// The loudness of one stroke in both ears.
glm::vec2 HearHit(glm::vec3 place, float spatialBlend = 1, glm::vec3 listener = {}) {
    TestRig rig;
    SoundRig ears(rig);
    Mixer::Current().Listener = &rig.Create("Listener");
    Mixer::Current().Listener->Transform().SetPosition(listener);
    SoundSource& source = AddSource(rig, "effects/hit-1");
    source.SpatialBlend = spatialBlend;
    source.Transform().SetPosition(place);
    source.Play();
    return ears.Listen(0.2);
}

TEST(Sound, AHitIsLouderOnTheSideWhereItHappens) {
    for (const float z : {-3.0f, 0.0f, 12.0f}) {
        SCOPED_TRACE(z);
        const glm::vec2 right = HearHit({4, 1, z}), left = HearHit({-4, 1, z});
        EXPECT_GT(right.y, 1.2f * right.x);
        EXPECT_GT(left.x, 1.2f * left.y);
        EXPECT_GT(right.x, 0.3f * right.y) << "never in one ear alone";
    }
    const glm::vec2 fromFurtherRight = HearHit({4, 1, 0}, 1, /*listener*/ {8, 0, 0});
    EXPECT_GT(fromFurtherRight.x, 1.2f * fromFurtherRight.y);
}

TEST(Sound, AFarHitIsSofterUnlessTheSourceIsFlat) {
    const glm::vec2 near = HearHit({0, 0, 1}), flat = HearHit({20, 0, 24}, /*spatialBlend*/ 0);
    EXPECT_GT(near.x, 0.01f);
    EXPECT_NEAR(HearHit({0, 0, 24}).x / near.x, 0.55f, 0.05f);
    EXPECT_NEAR(flat.x / near.x, 1, 0.01f);
    EXPECT_NEAR(flat.y / near.y, 1, 0.01f);
}

TEST(Sound, ThePauseIsAFlagAndHoldsWhatStartsDuringIt) {
    TestRig rig;
    SoundRig ears(rig);
    SoundSource& source = AddSource(rig, "crowd/applause-strong-1");
    source.Play();
    EXPECT_TRUE(ears.Hears(0.5));

    Mixer::Current().SetPaused(true);
    Mixer::Current().SetPaused(true);
    const double position = source.Position();
    source.PlayOneShot(SoundClip::Find("crowd/applause-long-1"));
    ears.Listen(0.1);
    EXPECT_FALSE(ears.Hears(0.5));
    EXPECT_EQ(source.Position(), position);

    Mixer::Current().SetPaused(false);
    EXPECT_TRUE(ears.Hears(0.5));
    EXPECT_NEAR(source.Position(), position + 0.5, 0.03);
    source.Stop();
    ears.Listen(0.1);
    EXPECT_TRUE(ears.Hears(0.5)) << "the longer applause";
}

TEST(Sound, AMinimisedGameIsSilent) {
    TestRig rig;
    SoundRig ears(rig);
    AddSource(rig, "crowd/applause-strong-1").Play();
    EXPECT_TRUE(ears.Hears(0.2));

    Engine::SetPaused(true);
    ears.Listen(0.1);
    EXPECT_FALSE(ears.Hears(0.2));
    Engine::SetPaused(false);
    EXPECT_TRUE(ears.Hears(0.2));
}

TEST(Sound, VolumeANewClipAndDisablingActOnWhatIsPlaying) {
    const std::function<void(SoundSource&)> silencers[] = {
        [](SoundSource& source) { source.Volume = 0; },
        [](SoundSource& source) { source.SetClip(nullptr); },
        [](SoundSource& source) { Destroy(source.Object()); },
        [](SoundSource& source) { source.SetPosition(1000); },
    };
    for (const auto& silence : silencers) {
        TestRig rig;
        SoundRig ears(rig);
        SoundSource& source = AddSource(rig, "crowd/applause-strong-1");
        source.Play();
        EXPECT_TRUE(ears.Hears(0.3));
        silence(source);
        ears.Listen(0.1);
        EXPECT_FALSE(ears.Hears(0.3)) << &silence - silencers;
    }
}

TEST(Sound, ALoopGoesOnBehindItsLeadIn) {
    TestRig rig;
    SoundRig ears(rig);
    SoundSource& club = AddSource(rig, "ambience/club-afternoon");
    club.SetPosition(club.Clip()->Length() - 0.2);
    club.Play();

    const float before = ears.Listen(0.2).x;
    EXPECT_GT(before, 0.002f);
    EXPECT_GT(ears.Listen(0.1).x, 0.5f * before) << "the file's beginning fades in";
    EXPECT_NEAR(club.Position(), 0.6, 0.03);
}

TEST(Sound, WithoutADevicePositionsFollowRealTime) {
    TestRig rig;
    EventLog played{Mixer::Played_E};
    const Clock::Hold hold = Time().Pause("test");
    SoundSource& source = AddSource(rig, "crowd/applause-strong-1");
    source.SetPosition(1);
    source.Play();
    source.PlayOneShot(SoundClip::Find("interface/coin"));

    rig.Frames(100);
    EXPECT_NEAR(source.Position(), 3, 1e-6);
    rig.Frames(100);
    EXPECT_FALSE(source.IsPlaying());
    source.Play();
    EXPECT_EQ(source.Position(), 0);

    ASSERT_EQ(played.Count(), 3);
    EXPECT_EQ(played[1].Clip->Name, "interface/coin");
    EXPECT_EQ(played[2].Clip->Name, "crowd/applause-strong-1");
}

TEST(Sound, WhatIsMissingIsSilentAndToldOnce) {
    TestRig rig;
    SoundRig ears(rig);
    SoundSource& source = AddSource(rig, "effects/nothing");
    source.Play();
    source.PlayOneShot(SoundClip::Find("effects/nothing"));
    source.PlayOneShot(SoundClip::AnyOf({}));
    EXPECT_FALSE(source.IsPlaying());

    source.SetClip(std::make_shared<SoundClip>(SoundClip{.Name = "effects/lost", .Samples = 44100}));
    for (int time = 0; time < 2; ++time) {
        source.Play();
        EXPECT_FALSE(ears.Hears(0.1));
    }
    EXPECT_EQ(rig.CountLogged("effects/nothing"), 1);
    EXPECT_EQ(rig.CountLogged("effects/lost"), 1);
}

TEST(Sound, EveryListedClipHasItsFile) {
    TestRig rig;
    ASSERT_FALSE(SoundClip::All().empty());
    for (const Clip& clip : SoundClip::All()) {
        EXPECT_TRUE(Resources::Find("sound/" + clip->Name, ".ogg")) << clip->Name;
        EXPECT_GT(clip->Length(), 0) << clip->Name;
    }
}

TEST(Sound, AButtonSoundsAsItsStyleSays) {
    UiRig rig;
    AddSource(rig, "crowd/applause-strong-1").Object().Add<UiSoundPlayer>();
    EventLog played{Mixer::Played_E};
    rig.Show(R"(<Screen><Button name="ok" size="80 40"/></Screen>)");

    rig.Tap("ok");
    ASSERT_EQ(played.Count(), 2);
    EXPECT_EQ(played[0].Clip->Name, "interface/press");
    EXPECT_EQ(played[1].Clip->Name, "interface/release");
}

}  // namespace
}  // namespace engine
