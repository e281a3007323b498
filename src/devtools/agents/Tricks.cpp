#include "devtools/agents/Tricks.h"

#include "devtools/agents/Teacher.h"

namespace Tricks {
namespace {

/// Changes the honest player's target, which it gets and gives as the bottom player would.
using Trick = std::function<void(TennisAction& shot, const AgentView& view)>;

Contestant Playing(Trick trick) {
    return {.MakeScript = [trick](std::int32_t seed) {
        return [trick, teacher = Teacher(Honest(), seed)](const AgentView& view, bool mayChangeServe) mutable {
            TennisActionExt answer = teacher(view, mayChangeServe);
            const float turn = view.IsBottom ? 1 : -1;
            answer.Action.Position *= turn;
            trick(answer.Action, view);
            answer.Action.Position *= turn;
            return answer;
        };
    }};
}

/// The side away from that place.
float Across(glm::vec3 place, const AgentView& view) {
    return (place.x < 0) == view.IsBottom ? 1 : -1;
}

Contestant ShortClicks(float width) {
    return Playing([width](TennisAction& shot, const AgentView& view) {
        if (!shot.IsNonServeHitPoint()) return;

        shot.Position = {Across(view.OpponentGoal(), view) * width, 0, 3.5f};
        shot.ShotType = ShotTypes::None;
        shot.ShotTiming = TimingState::None;
    });
}

Contestant ShortWideDrives() {
    return Playing([](TennisAction& shot, const AgentView& view) {
        if (!shot.IsNonServeHitPoint()) return;

        shot.Position = {Across(view.Opponent().ActionPoints.ExecutedActualHitPoint.Positon, view) * 3.1f, 0, 6};
        shot.ShotType = ShotTypes::None;
    });
}

Contestant ShortServes(float width) {
    return Playing([width](TennisAction& shot, const AgentView& view) {
        if (shot.IsServeHitPoint()) shot.Position = {Across(view.Own().Position, view) * width, 0, 3.5f};
    });
}

}  // namespace

TeacherManner Novice() {
    TeacherManner novice = Teachers::Of(Teachers::Allround, 1);
    novice.Grade.Aimless = 40;
    novice.Grade.Perfect = 10;
    novice.Grade.Bad = 50;
    return novice;
}

TeacherManner Expert() {
    TeacherManner expert = Honest();
    expert.Style.Cross = 70;
    expert.Style.Line = 0;
    expert.Style.Open = 30;
    expert.Style.Width = 3.1f;
    expert.Style.Depth = 6;
    expert.Style.Approach = 0;
    expert.Style.Home = 12;
    expert.Grade.Perfect = 80;
    expert.Grade.Open = 0;
    expert.Grade.Nerve = 0;
    return expert;
}

TeacherManner Honest() {
    return Teachers::Of(Teachers::Allround, 5);
}

std::vector<std::pair<std::string, Contestant>> All() {
    return {{"short clicks into the middle", ShortClicks(0)},
            {"short clicks into the open court", ShortClicks(2.5f)},
            {"short wide cross-court drives", ShortWideDrives()},
            {"short serves at the centre line", ShortServes(1)},
            {"short wide serves", ShortServes(3)}};
}

}  // namespace Tricks
