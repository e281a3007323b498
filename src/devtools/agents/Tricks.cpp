#include "devtools/agents/Tricks.h"

#include <algorithm>

#include "devtools/agents/Teacher.h"

namespace Tricks {
namespace {

/// Changes an order of the honest player. Orders are given as for the bottom player.
using Twist = std::function<void(TennisAction& order, const AgentView& view)>;

Contestant Playing(const TeacherManner& manner, Twist twist) {
    return {.MakeScript = [manner, twist](std::int32_t seed) {
        return [twist, teacher = Teacher(manner, seed)](const AgentView& view, bool mayChangeServe) mutable {
            TennisActionExt answer = teacher(view, mayChangeServe);
            const float turn = view.IsBottom ? 1 : -1;
            answer.Action.Position *= turn;
            twist(answer.Action, view);
            answer.Action.Position *= turn;
            return answer;
        };
    }};
}

/// The side away from that place, as 1 or -1.
float Across(glm::vec3 place, const AgentView& view) {
    return (place.x < 0) == view.IsBottom ? 1 : -1;
}

/// Sends every stroke away from where the opponent is or will be.
Twist Strokes(ShotTypes type, float width, float depth) {
    return [=](TennisAction& order, const AgentView& view) {
        if (!order.IsNonServeHitPoint()) return;

        order.Position = {Across(view.OpponentGoal(), view) * width, 0, depth};
        order.ShotType = type;
    };
}

/// Sends every stroke away from the place where the ball comes down.
Twist CrossCourt(float width, float depth) {
    return [=](TennisAction& order, const AgentView& view) {
        if (!order.IsNonServeHitPoint()) return;

        order.Position = {Across(view.Opponent().ActionPoints.ExecutedActualHitPoint.Positon, view) * width, 0, depth};
        order.ShotType = ShotTypes::None;
    };
}

/// `width` is the distance from the centre line.
Twist Serves(float width, float depth) {
    return [=](TennisAction& order, const AgentView& view) {
        if (order.IsServeHitPoint()) order.Position = {Across(view.Own().Position, view) * width, 0, depth};
    };
}

Twist Both(Twist first, Twist second) {
    return [=](TennisAction& order, const AgentView& view) {
        first(order, view);
        second(order, view);
    };
}

}  // namespace

TeacherManner Honest() {
    TeacherManner honest = Teachers::Of(Teachers::Allround, 5);
    honest.Grade.Open = honest.Grade.Scramble = 0;
    honest.Grade.Nerve = 0.9f;
    honest.Grade.Receiving = 12.7f;
    honest.Grade.Eagerness = 0.9f;
    honest.Grade.Lean = 0.42f;
    honest.Grade.Patience = 0;
    return honest;
}

std::vector<std::pair<std::string, Contestant>> All(int perfect) {
    TeacherManner plain = Honest();
    plain.Grade.Perfect = plain.Grade.Toss = perfect;
    plain.Grade.Bad = std::min(plain.Grade.Bad, 100 - perfect);
    TeacherManner rusher = plain;
    rusher.Style.Approach = rusher.Style.ServeAndVolley = 100;

    const Twist sharpCrossCourt = CrossCourt(3.8f, 5);
    return {{"sharp cross-court drives", Playing(plain, sharpCrossCourt)},
            {"sharp cross-court drives from far back", Playing(Teachers::StandingDeep(plain), sharpCrossCourt)},
            {"serves on the centre line, then the open corner",
             Playing(plain, Both(Serves(0.3f, 6), Strokes(ShotTypes::None, 3.6f, 10.5f)))},
            {"serves into one corner", Playing(plain, Serves(3.7f, 6))},
            {"short serves on the centre line", Playing(plain, Serves(0.3f, 3.5f))},
            {"short wide serves", Playing(plain, Serves(3.5f, 3.5f))},
            {"drops", Playing(plain, Strokes(ShotTypes::Slice, 2.5f, 3))},
            {"lobs", Playing(plain, Strokes(ShotTypes::Lob, 2, 10))},
            {"slices", Playing(plain, Strokes(ShotTypes::Slice, 3, 10))},
            {"drives that are always wide", Playing(plain, Strokes(ShotTypes::None, 3.9f, 9))},
            {"rushing to the net", Contestant::Scripted(rusher)},
            {"standing deep", Contestant::Scripted(Teachers::StandingDeep(plain))}};
}

}  // namespace Tricks
