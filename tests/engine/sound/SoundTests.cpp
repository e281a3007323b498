#include <gtest/gtest.h>

#include "engine/render/Camera.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/UiSoundPlayer.h"
#include "support/SoundRig.h"
#include "support/UiRig.h"

namespace engine {
namespace {

SoundSource& AddSource(TestRig& rig, std::string_view clip) {
    SoundSource& source = rig.Create("Source").Add<SoundSource>();
    source.SetClip(SoundClip::Find(clip));
    return source;
}

/// The loudness of one stroke in both ears, seen from 24 m before the listener or from as far behind him.
glm::vec2 HearHit(glm::vec3 place, float spatialBlend = 1, bool isSeenFromBehind = false) {
    TestRig rig;
    SoundRig ears(rig);
    Transform& camera = rig.Create("Camera").Add<Camera>().Transform();
    camera.SetPosition({0, 7, isSeenFromBehind ? 24 : -24});
    camera.SetRotation(glm::angleAxis(isSeenFromBehind ? glm::pi<float>() : 0, glm::vec3(0, 1, 0)));
    SoundSource& source = AddSource(rig, "effects/hit-1");
    source.SpatialBlend = spatialBlend;
    source.Transform().SetPosition(place);
    source.Play();
    return ears.Listen(0.2);
}

TEST(Sound, AHitIsHeardOnTheSideWhereThePictureShowsIt) {
    const auto decibelsToTheRight = [](glm::vec2 heard) { return 20 * std::log10(heard.y / heard.x); };
    for (const float z : {-12.0f, 0.0f, 12.0f}) {
        SCOPED_TRACE(z);
        const glm::vec3 onTheSideLine(4.1f, 1, z);
        EXPECT_NEAR(decibelsToTheRight(HearHit(onTheSideLine)), 7, 1);
        EXPECT_NEAR(decibelsToTheRight(HearHit(onTheSideLine, 1, /*isSeenFromBehind*/ true)), -7, 1);
    }
    EXPECT_NEAR(decibelsToTheRight(HearHit({0, 1, 6})), 0, 0.1f);
    EXPECT_LT(decibelsToTheRight(HearHit({40, 1, 0})), 11) << "never in one ear alone";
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
    club.SetPosition(club.Clip()->Length() - 1.2);
    club.Play();
    ears.Listen(1);

    const float before = ears.Listen(0.2).x;
    EXPECT_GT(before, 0.002f);
    EXPECT_GT(ears.Listen(0.1).x, 0.5f * before) << "the file's beginning fades in";
    EXPECT_NEAR(club.Position(), 0.6, 0.03);
}

TEST(Sound, WhatStartsInItsMiddleFadesInWithinASecond) {
    TestRig rig;
    SoundRig ears(rig);
    SoundSource& music = AddSource(rig, "music/menu-theme");
    music.SetPosition(20);
    music.Play();

    const float first = ears.Listen(0.1).x;
    ears.Listen(0.9);
    EXPECT_LT(first, 0.2f * ears.Listen(1).x);
    EXPECT_EQ(music.Volume, 1);
}

TEST(Sound, OnANewDeviceEverythingGoesOnFromWhereItWouldBe) {
    TestRig rig;
    SoundRig ears(rig);
    SoundSource& source = AddSource(rig, "music/menu-theme");
    source.Play();
    source.PlayOneShot(SoundClip::Find("interface/press"));
    ears.Listen(2);

    Mixer::Current().Install(SoundDevice::OpenLoopback());
    EXPECT_NEAR(source.Position(), 2, 0.03);
    EXPECT_TRUE(ears.Hears(1));
    source.Stop();
    ears.Listen(0.1);
    EXPECT_FALSE(ears.Hears(0.5)) << "the press has long ended";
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

TEST(Sound, EveryListedClipIsHeardAndLeavesADecibelOfRoom) {
    TestRig rig;
    const auto device = SoundDevice::OpenLoopback();
    ASSERT_FALSE(SoundClip::All().empty());
    for (const Clip& clip : SoundClip::All()) {
        device->Prepare(clip);
        rig.Settle();
        device->Update();
        for (const float side : {0.0f, 0.6f}) {
            const SoundDevice::Channel channel = device->Start(clip, 0, {.Gain = clip->Volume, .Side = side});
            float peak = 0;
            for (const glm::vec2& sample : device->Render(clip->Length())) {
                peak = std::max({peak, std::abs(sample.x), std::abs(sample.y)});
            }
            device->Stop(channel);
            EXPECT_GT(peak, 0.05f) << clip->Name;
            EXPECT_LT(peak, 0.89f) << clip->Name << " from " << side;
        }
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
