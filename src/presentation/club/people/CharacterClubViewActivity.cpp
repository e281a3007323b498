#include "presentation/club/people/CharacterClubViewActivity.h"

#include <vector>

#include "core/session/Grid.h"
#include "core/util/CollectionExt.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/CharactersManager.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/people/ClubAnimator.h"

namespace {

using AnimationChoice = std::vector<ClubViewAnimations>;

/// One of each choice, and never the same twice.
std::pair<ClubViewAnimations, ClubViewAnimations> DrawTwo(const AnimationChoice& first, AnimationChoice second) {
    const ClubViewAnimations drawn = CollectionExt::GetRandomElement(first, engine::Random::Cosmetic);
    std::erase(second, drawn);
    return {drawn, CollectionExt::GetRandomElement(second, engine::Random::Cosmetic)};
}

ClubViewAnimations BlendTreeNamed(std::string_view name) {
    using enum ClubViewAnimations;
    for (const ClubViewAnimations tree : {BlendTreeAdjust, BlendTreeCrossSteps, BlendTreeCrossSteps2, BlendTreeFollow,
                                          BlendTreePush, BlendTreeShuffle, BlendTreeShuffleWide, BlendTreeSprint}) {
        if (engine::EnumName(tree) == name) return tree;
    }
    return empty;
}

CharacterClubViewActivity WithRacket(const engine::Transform* point, ClubViewAnimations animation) {
    return {.Point = point->World(), .IsTakeRacket = true, .ClubViewAnimation = animation};
}

CharacterClubViewActivity EmptyHanded(const engine::Transform* point, ClubViewAnimations animation) {
    return {.Point = point->World(), .IsTakeRacket = false, .ClubViewAnimation = animation};
}

std::optional<ClubViewCast> CastOf(ClubViewActivities activity, BodyTypes opponent) {
    using enum ClubViewAnimations;
    using Kind = ClubViewActivities;

    const CourtAreas& court = Grid::ENV->CourtAreas();
    const engine::Transform* left = court.ServeTrainingPoint_Bottom_Left;
    const engine::Transform* middle = court.ServeTrainingPoint_Bottom_Middle;
    const auto talks = [] { return DrawTwo({Talk_1, Talk_3}, {Talk_1, Talk_3}); };

    switch (activity) {
        case Kind::WarmUp:
            return {{opponent == BodyTypes::Coach_Woman ? WithRacket(left, Waiting)
                                                        : EmptyHanded(court.BottomSideBanchPoint, BenchResting),
                     EmptyHanded(court.ServeTrainingPoint_Bottom_Right, Stretch_1)}};
        case Kind::BaseLineTalk: {
            const auto [first, second] = talks();
            ClubViewCast cast{WithRacket(left, first), WithRacket(middle, second)};
            cast.Player.HasPartnerOnLeft = true;
            return cast;
        }
        case Kind::ServeTraining: {
            const auto [coach, pupil] = DrawTwo({ServeExplaining, Waiting}, {ServeTraining});
            return {{WithRacket(left, coach), WithRacket(middle, pupil)}};
        }
        case Kind::ShotTraining: {
            const auto [coach, pupil] = DrawTwo({ShotExplaining, Waiting}, {ShotTraining, Waiting});
            return {{WithRacket(left, coach), WithRacket(middle, pupil)}};
        }
        case Kind::LeagueBoardTalk: {
            const auto [first, second] = talks();
            return {
                {EmptyHanded(court.LeagueBoardPoint_Left, first), EmptyHanded(court.LeagueBoardPoint_Right, second)}};
        }
        case Kind::BothSitting:
            return {{EmptyHanded(court.TopSideBanchPoint, BenchResting),
                     EmptyHanded(court.BottomSideBanchPoint, BenchResting)}};
        case Kind::ServeSimulation:
            return {{EmptyHanded(left, talks().first),
                     WithRacket(court.ServeSimulationTrainingPoint_Bottom_Right, servePerfect)}};
        case Kind::BenchAndBoard:
            return {{EmptyHanded(court.BottomSideBanchPoint, BenchResting),
                     EmptyHanded(court.LeagueBoardPoint_LoockAtTheBoard, LeagueBoardWatching)}};
        case Kind::PreLeagueScenario: {
            const auto [first, second] = ClubViewCast::PreMatchAnimations(opponent == BodyTypes::Coach);
            return {
                {WithRacket(court.TopSideStartPointLeft, first), WithRacket(court.BottomSideStartPointRight, second)}};
        }
        case Kind::MergePlayAnimationsTest: {
            const ClubViewAnimations tree = BlendTreeNamed(Grid::CHM->StepTypeText);
            return {{WithRacket(court.TopHitPoints, tree), WithRacket(court.BottomSideCenterPoint, tree)}};
        }
        default: return std::nullopt;
    }
}

void KeepWomanStanding(CharacterClubViewActivity& part, const Character& character) {
    if (part.IsBenchSitting() && character.Body()->Gender() == Data::Gender::Female) {
        part = CharacterClubViewActivity::BesideBench(part.Point);
    }
}

}  // namespace

bool CharacterClubViewActivity::IsBenchSitting() const {
    return ClubViewAcivityUtils::IsBehchSittingAnimation(ClubViewAnimation);
}

CharacterClubViewActivity CharacterClubViewActivity::BesideBench(const engine::Placement& bench) {
    return {bench, /*IsTakeRacket*/ true, ClubViewAnimations::Waiting, /*Correction*/ {1, -bench.Position.y, 0}};
}

std::optional<ClubViewCast> ClubViewCast::Of(ClubViewActivities activity, const Character& player,
                                             const Character& opponent) {
    std::optional<ClubViewCast> cast = CastOf(activity, opponent.Body()->BodyType());
    if (cast) {
        KeepWomanStanding(cast->Player, player);
        KeepWomanStanding(cast->Opponent, opponent);
    }
    return cast;
}

std::pair<ClubViewAnimations, ClubViewAnimations> ClubViewCast::PreMatchAnimations(bool isFirstACoach) {
    using enum ClubViewAnimations;
    const AnimationChoice ofPlayers{Waiting, waiting2, Talk_1, MatchPreparation_1}, ofCoach{Waiting, waiting2, Talk_1};
    return DrawTwo(isFirstACoach ? ofCoach : ofPlayers, ofPlayers);
}
