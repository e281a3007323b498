#pragma once

#include <optional>

#include "ai/learning/AgentView.h"
#include "ai/learning/TennisActionExt.h"
#include "devtools/agents/TeacherManner.h"
#include "engine/math/Random.h"

/// A scripted player with a style and a grade, which answers in place of an agent: PluginAgent::StandIn. Empty agents
/// have learned the built-in knowledge from watching these.
class Teacher {
public:
    Teacher(const TeacherManner& manner, std::int32_t seed)
        : _style(manner.Style), _grade(manner.Grade), _random(seed) {
        _style.Width += _grade.Nerve;
        _style.Depth += _grade.Nerve;
    }

    TennisActionExt operator()(const AgentView& view, bool mayChangeServe);

private:
    /// The match as the teacher sees it: always as the bottom player. Places are (x, z), and its own half has negative
    /// z.
    struct Scene {
        glm::vec2 Own, Opponent, OpponentGoal;

        /// Where the ball in the air will land.
        glm::vec2 Ball;

        /// `easyReach` is the grade's.
        bool IsBallHardToReach(float easyReach) const;
        bool IsBallDeep() const;
    };

    TennisActionExt Serve(const Scene& scene, bool isSecond);
    TennisActionExt Receive(const Scene& scene) const;
    TennisActionExt Recover(const Scene& scene, bool isAfterServe);
    TennisActionExt Strike(const Scene& scene, bool isLate, bool isPowerReady);

    struct Aim {
        glm::vec2 Target;
        ShotTypes Type = ShotTypes::None;
    };
    Aim ChooseAim(const Scene& scene, bool isScramble, bool isPerfect);
    Aim ChooseRallyAim(const Scene& scene, float open, bool isPerfect);
    TimingState BadTiming();

    int Percent() { return _random.Range(0, 100); }
    bool With(int percent) { return Percent() < percent; }
    glm::vec2 Scattered(glm::vec2 place, float reach);

    TeacherStyle _style;
    TeacherGrade _grade;
    engine::Random _random;
    std::optional<TennisActionExt> _lastServe;
};
