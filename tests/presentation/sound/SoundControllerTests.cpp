#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StartScene.h"
#include "engine/math/Random.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Prefs.h"
#include "match/character/model/Character.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/sound/SoundController.h"
#include "support/Sides.h"
#include "support/SoundRig.h"
#include "support/TestMatch.h"

namespace {

using enum SoundController::MatchSoundType;
using engine::EventLog;
using engine::Mixer;

TEST(SoundController, VolumesComeFromThePreferencesAndAMissingOneIsWritten) {
    GameRig rig;
    engine::Prefs::SetFloat("OptionsMusicValue", 0.25f);
    LoadStartScene();
    rig.Frames(1);
    EXPECT_EQ(engine::Prefs::GetFloat("OptionsSoundValue"), 1);

    EventLog played{Mixer::Played_E};
    Grid::SND->SetSoundVolume(0.5f);
    Grid::SND->ActivateMusic(true);
    Grid::SND->PlayMatchSound(BallHit | Applause);
    Grid::SND->PlayButtonClick();
    ASSERT_EQ(played.Count(), 5);
    for (int i = 0; i < played.Count(); ++i) {
        EXPECT_EQ(played[i].Volume, played[i].Clip->Kind == "menu-theme" ? 0.25f : 0.5f) << played[i].Clip->Name;
    }
}

TEST(SoundController, OnlyTheFirstClubStartsTheMusicAndAMatchFadesItOutEvenInAPause) {
    TestMatch match;
    const engine::SoundSource& music = *Grid::SND->Music;
    SessionController::ClubLoadedEvent.Raise(3);
    EXPECT_TRUE(music.IsPlaying() && Grid::SND->Ambience->IsPlaying());

    Grid::SEC->SetGamePaused(true);
    match.Frames(1);
    Grid::SND->ActivateMusic(false);
    EXPECT_FALSE(Grid::SND->Ambience->IsPlaying());
    match.Frames(24);
    EXPECT_NEAR(music.Volume, 0.5f, 0.03f);
    match.Frames(30);
    EXPECT_FALSE(music.IsPlaying());
    EXPECT_EQ(music.Volume, 1);

    SessionController::ClubLoadedEvent.Raise(3);
    EXPECT_FALSE(music.IsPlaying());
}

TEST(SoundController, StartingTheMusicEndsEveryFade) {
    GameRig rig;
    LoadStartScene();
    rig.Frames(1);
    Grid::SND->SetMusicVolume(0.8f);
    Grid::SND->ActivateMusic(true);
    for (int time = 0; time < 2; ++time) {
        Grid::SND->ActivateMusic(false);
        rig.Frames(5);
    }

    Grid::SND->ActivateMusicAtTime(true, 30);
    rig.Frames(100);
    EXPECT_NEAR(Grid::SND->Music->Position(), 32, 1e-6);
    EXPECT_EQ(Grid::SND->Music->Volume, 0.8f);
}

TEST(SoundController, TheLaterFlagHasTheSourceAndEveryCallIsTold) {
    GameRig rig;
    LoadStartScene();
    EventLog told{SoundController::MatchSound_E};

    Grid::SND->PlayMatchSound(BallBounce | BallHit, glm::vec3(1, 2, 3));
    Grid::SND->PlayMatchSound(None);
    EXPECT_EQ(Grid::SND->HitAndBounce->Clip()->Kind, "hit");
    ASSERT_EQ(told.Count(), 2);
    EXPECT_EQ(told[0].SoundType, BallBounce | BallHit);
}

TEST(SoundController, TheCrowdClapsByTheRallysScore) {
    const struct {
        int Score;
        bool IsAce, IsReturnWinner;
        SoundController::MatchSoundType Expected;
    } cases[] = {{130, false, false, StrongApplause}, {129, false, false, Applause},
                 {70, true, false, Applause},         {69, false, false, None},
                 {69, false, true, Applause},         {69, true, false, StrongApplause}};
    for (const auto& c : cases) {
        const ServeStatisticsData serve{.IsAce = c.IsAce, .IsServeReturnWinner = c.IsReturnWinner};
        EXPECT_EQ(SoundController::ApplauseFor(c.Score, serve), c.Expected) << c.Score;
    }
}

TEST(SoundController, APerfectStrokeThatWinsAShortRallyIsApplauded) {
    TestMatch match;
    const ServeStatisticsData serve{
        .BallHitStatistics = {
            {.HitNumber = 1}, {.HitNumber = 2}, {.IsPowerShot = true, .HitNumber = 3, .IsMatchWinnerHit = true}}};
    EXPECT_EQ(SoundController::ApplauseFor(serve.CalcServeScore(), serve), Applause);
}

TEST(SoundController, TheMatchPointEarnsLongApplauseButNotInTraining) {
    for (const MatchTypes type : {MatchTypes::Server, MatchTypes::Training}) {
        TestMatch match({.Type = type});
        EventLog goals{Judge::Goal_E};
        EventLog told{SoundController::MatchSound_E};
        for (match.WinPoint(Bottom); !goals.Last().IsMatchBall && goals.Count() < 7; match.WinPoint(Bottom)) {
            match.SkipToNextServe();
        }
        ASSERT_EQ(goals.Last().BallStatusType, LastBallStatusType::MatchWon);
        EXPECT_EQ(told.Count() > 0 && told.Last().SoundType == LongApplause, type == MatchTypes::Server);
    }
}

TEST(SoundController, AStrokeSoundsAsHardAsItIs) {
    GameRig rig;
    LoadStartScene();
    Grid::JDG->SetEnabled(false);
    const auto kindOf = [](ShotTypes shot, bool isPowerShot = false, TimingState timing = TimingState::Good) {
        CharacterGameBehaviour::HitBall_E.Raise(
            HitBallEventArgs(HitInfo{.ShotType = shot, .IsPowerShot = isPowerShot, .ShotTiming = timing}));
        return Grid::SND->HitAndBounce->Clip()->Kind;
    };
    EXPECT_EQ(kindOf(ShotTypes::Serve), "hit-hard");
    EXPECT_EQ(kindOf(ShotTypes::Drop), "hit-soft");
    EXPECT_EQ(kindOf(ShotTypes::TopSpin), "hit");
    EXPECT_EQ(kindOf(ShotTypes::TopSpin, /*isPowerShot*/ true), "hit-power");
    EXPECT_EQ(kindOf(ShotTypes::TopSpin, /*isPowerShot*/ false, TimingState::Late), "hit-soft");
}

TEST(SoundController, AWholeMatchHasEveryHitAtMostTwoBouncesAfterItAndMusicOnlyAtTheEnd) {
    TestMatch match({.IsPlayedByWalls = true});
    EventLog ends{Judge::MatchEnd_E};
    std::map<std::string, int> heard;
    int bounces = 0, mostBounces = 0;
    const engine::Connection ear = Mixer::Played_E.Connect([&](const Mixer::Played& played) {
        const bool isHit = played.Clip->Kind.starts_with("hit");
        ++heard[isHit ? "hit" : played.Clip->Kind];
        if (isHit) bounces = 0;
        if (played.Clip->Kind == "bounce-clay") mostBounces = std::max(mostBounces, ++bounces);
        EXPECT_EQ(played.Clip->Name.starts_with("effects/"), played.Position.has_value()) << played.Clip->Name;
    });
    match.StepsUntil([&] { return ends.Count() > 0; }, 100'000);

    EXPECT_EQ(heard["hit"], ends.Last().Statistics->TotalBallHitsCount);
    EXPECT_EQ(mostBounces, 2);
    EXPECT_EQ(heard["menu-theme"], 1);
    EXPECT_TRUE(Grid::SND->Music->IsPlaying());
}

TEST(SoundController, TheBallIsHeardFromThePlayersPlaceUnlessPositioningIsOff) {
    TestMatch match;
    SoundRig ears(match);
    const auto hearHit = [&](float away) {
        match.Steps(1);
        const glm::vec3 player = match.Player(Bottom).Transform().Position();
        EXPECT_EQ(Grid::SND->Listner->Transform().Position(), player);
        engine::Random::Cosmetic.Init(0);  // the same clip each time
        Grid::SND->PlayMatchSound(BallHit, player + glm::vec3(0, 1, away));
        return ears.Listen(0.2).x;
    };

    const float near = hearHit(0);
    EXPECT_LT(hearHit(24), 0.6f * near);
    Grid::SND->SetUseSoundPositioning(false);
    EXPECT_NEAR(hearHit(24), near, 0.01f * near);
}

}  // namespace
