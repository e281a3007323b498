#include "data/competition/LeagueFixtures.h"

#include "engine/base/Format.h"

std::string LeagueFixtures::ScoreString() const {
    return engine::Format("{0} : {1}", Stats.FullGame ? Stats.SetBottomPlayerScore() : score_0,
                          Stats.FullGame ? Stats.SetTopPlayerScore() : score_1);
}
