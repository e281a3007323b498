/*
 * Checks who wins a rally and why, and where server and receiver may stand. Rallies are written as
 * short stories of words, which Play turns into calls on one RallyRules object, so faults and the
 * last hitter carry over from word to word. The positions are checked for both serving sides and
 * both serving corners with a single set of mirrored assertions.
 */
#include <gtest/gtest.h>

#include "core/types/GameplayExtentions.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/RallyRules.h"
#include "match/referee/ServePositions.h"
#include "support/Sides.h"
#include "support/TestCourt.h"
#include "support/VectorMatchers.h"

namespace {

using enum GoalReasonTypes;
using Verdict = RallyRules::Verdict;
// The side needs its own name because the using enum above makes a bare None mean the goal reason.
constexpr PlayerCourtSides Nobody = PlayerCourtSides::None;
constexpr float ServiceLine = 6.4f;

/// Plays a point that the bottom side serves from the right, and returns the last verdict. The words are what happens:
/// "serve", "hit" by the other side, "net", "gone" from the game area, "noshot", and where the ball bounces.
std::optional<Verdict> Play(const CourtAreas& court, const std::string& story) {
    // A ball is in while its footprint still touches the line, so "line" lands 0.9 radii past it
    // and is good, while "pastline" at 1.1 radii is a fault.
    const float lineReach = BallMotion::BallFootprintRadius();
    // The server stands at positive x and negative z, so the box lies at negative x and positive
    // z. "top" is inside the court but outside that box, which makes it a fault for a serve and
    // good for a later bounce.
    const std::map<std::string, glm::vec3> bounces = {{"box", {-2, 0, 4}},
                                                      {"line", {-2, 0, ServiceLine + 0.9f * lineReach}},
                                                      {"pastline", {-2, 0, ServiceLine + 1.1f * lineReach}},
                                                      {"top", {2, 0, 9}},
                                                      {"toplong", {0, 0, 13}},
                                                      {"bottom", {2, 0, -9}},
                                                      {"bottomwide", {5, 0, -9}}};
    const ServePositions positions(court, Bottom, /*isFromRight*/ true);
    RallyRules rules;
    std::optional<Verdict> verdict;
    std::istringstream words(story);
    // Serves, hits and "noshot" leave the verdict alone, while each net, gone or bounce overwrites
    // it, even with nullopt. A story is therefore judged by its last ball event.
    for (std::string word; words >> word;) {
        if (word == "serve") {
            rules.OnNewServe(/*isServing*/ true, /*mustLandInBox*/ true);
            rules.OnHit(Bottom, /*isServe*/ true);
        } else if (word == "hit") {
            // The hitter is the opposite of the last one, so a story needs a "serve" before its
            // first "hit".
            rules.OnHit(Invert(rules.LastShotFromSide), /*isServe*/ false);
        } else if (word == "noshot") {
            rules.SetMissingShootPoint(true);
        } else if (word == "net") {
            verdict = rules.OnNet(Bottom);
        } else if (word == "gone") {
            verdict = rules.OnOutOfGame(rules.LastShotFromSide, Bottom);
        } else {
            // A misspelled word ends up here, and at() throws instead of passing as some bounce.
            verdict = rules.OnBounce(bounces.at(word), rules.LastShotFromSide, positions).Verdict;
        }
    }
    return verdict;
}

TEST(RallyRules, EveryRallyEndsForTheRightSideAndReason) {
    const TestCourt rig;
    // A verdict for Nobody is a first fault: the point stays open and the next fault gives it to
    // Top. The count starts afresh after a double fault, so the third "serve net" in a row is a
    // first fault again, and a good serve clears it too. "noshot" changes the reason but not who
    // wins "serve box hit gone".
    const std::pair<std::string, std::optional<Verdict>> cases[] = {
        {"serve box", std::nullopt},
        {"serve line", std::nullopt},
        {"serve pastline", Verdict{Nobody, None}},
        {"serve net", Verdict{Nobody, NetShot}},
        {"serve gone", Verdict{Nobody, BallOutOfGameArea}},
        {"serve net serve toplong", Verdict{Top, BounceOutOfCourt}},
        {"serve net serve top", Verdict{Top, BounceOutOfServeArea}},
        {"serve top serve net", Verdict{Top, NetShot}},
        {"serve top serve gone", Verdict{Top, BallOutOfGameArea}},
        {"serve net serve net serve net", Verdict{Nobody, NetShot}},
        {"serve net serve box top serve net", Verdict{Nobody, NetShot}},
        {"serve box top", Verdict{Bottom, SecondBounceOnCourt}},
        {"serve box toplong", Verdict{Bottom, SecondBounceOutOfCourt}},
        {"serve box gone", Verdict{Bottom, Common}},
        {"serve box hit bottom", std::nullopt},
        {"serve box hit bottomwide", Verdict{Bottom, BounceOutOfCourt}},
        {"serve box hit top", Verdict{Bottom, BounceOnOwnCourtSide}},
        {"serve box hit net", Verdict{Bottom, NetShot}},
        {"serve box hit gone", Verdict{Bottom, BallOutOfGameArea}},
        {"serve box hit bottom noshot bottom", Verdict{Top, MissingShootPoint}},
        {"serve box hit bottom noshot gone", Verdict{Top, MissingShootPoint}},
        {"serve box hit noshot gone", Verdict{Bottom, MissingShootPoint}},
        // A serve that is taken out of the air was good.
        {"serve hit bottom", std::nullopt},
        {"serve hit net", Verdict{Bottom, NetShot}},
        {"serve net serve hit net serve net", Verdict{Nobody, NetShot}},
    };
    for (const auto& [story, expected] : cases) EXPECT_EQ(Play(rig.Court(), story), expected) << story;
}

TEST(ServePositions, ServerReceiverAndBoxLieOnOneDiagonal) {
    const TestCourt rig;
    for (const PlayerCourtSides server : {Bottom, Top}) {
        for (const bool isFromRight : {true, false}) {
            SCOPED_TRACE(testing::Message() << GetLog(server) << (isFromRight ? " right" : " left"));
            const ServePositions positions(rig.Court(), server, isFromRight);
            // These two signs mirror the court so that the checks below hold in all four cases.
            // For Top serving from the right both are -1: its start has negative x and z beyond
            // 11, and the products come out positive and below -11.
            const float forward = IsBottom(server) ? 1 : -1;
            const float outward = isFromRight ? forward : -forward;
            const glm::vec3 start = positions.StartPoint(server).Position();
            const glm::vec3 receiver = positions.StartPoint(Invert(server)).Position();
            const glm::vec3 aim = positions.ServeShotPosition(server);

            EXPECT_GT(start.x * outward, 0);
            EXPECT_LT(start.z * forward, -11);
            for (const glm::vec3& across : {receiver, aim}) {
                EXPECT_LT(across.x * outward, 0);
                EXPECT_GT(across.z * forward, 0);
            }
            EXPECT_TRUE(positions.ServeTargetArea(server).Contains(aim));

            // The server may move 2.5 outward but only 0.5 towards the centre from the start
            // point, and z is pulled back to the serve line from wherever it was.
            EXPECT_THAT(positions.ClampToServeLine({9 * outward, 0, 0}, server),
                        IsNear(start.x + 2.5f * outward, 0, start.z));
            EXPECT_THAT(positions.ClampToServeLine({-9 * outward, 0, 0}, server),
                        IsNear(start.x - 0.5f * outward, 0, start.z));
            // The receiver is pushed far over to the server's half of the width and must be
            // stopped at the centre line at the latest.
            EXPECT_LE(positions.ClampToServeMoveArea({9 * outward, 0, receiver.z}, Invert(server)).x * outward, 0);
        }
    }
}

}  // namespace
