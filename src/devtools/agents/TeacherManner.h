#pragma once

#include <array>
#include <string_view>

/// What a scripted teacher likes to play. Whole numbers are chances in percent, the others metres.
struct TeacherStyle {
    std::string_view Name;

    /// Where a rally stroke goes: cross-court, down the line or to the open court; the rest goes down the middle.
    int Cross, Line, Open;
    float Width, Depth;

    /// Chances to slice, to lob over a player at the net, and to lob when the ball is hard to reach.
    int Slice, Lob, HighBall;

    /// Chances to come to the net after a stroke from inside the court, and after the serve.
    int Approach, ServeAndVolley;
    int Power;

    /// Its distance from the net when it waits, and from the centre line when it serves.
    float Home, ServeFrom;
    int ServeWide, ServeCentre;
};

/// How well a scripted teacher plays. Whole numbers are chances in percent.
struct TeacherGrade {
    int Aimless;

    /// Chances that a stroke is timed perfectly, and badly; the rest has no timing.
    int Perfect, Bad;

    /// The chance that a rally stroke goes to the open court, whatever the style.
    int Open;

    /// How many metres nearer to the lines it aims than its style says; below 0 it keeps farther away.
    float Nerve;

    /// The chance that it still returns a deep ball which it barely reaches, without any timing. Many of these returns
    /// miss.
    int Scramble;

    /// How far beside the middle it waits, on the side from which it has struck. So a ball to the other side beats it.
    float Aside;

    /// Seconds before it runs back, and the chance that it sprints.
    float Delay;
    int Sprint;

    /// The chance of a well-timed serve.
    int Toss;

    /// Where it waits: so many metres nearer to the net than its style says, and shifted to the side to which a
    /// cross-court answer would come, by this part of its own ball's width.
    float Eagerness, Lean = 0.2f;

    /// How deep its first serves land, in metres from the net, and how far they keep from the sides of the box. Nobody
    /// reaches the fastest serves into the corners.
    float ServeDepth = 5.3f, ServeMargin = 0.9f;

    /// Its distance from the net when it receives, in metres. From far back it cannot reach a short serve.
    float Receiving = 13.4f;

    /// It may come to the net after a stroke from nearer than this. Good players also come in behind a drive from the
    /// baseline.
    float ApproachCourt = 12;

    /// How often it lobs and plays drops, as a part of the usual chances. Against the best, these are the worst
    /// answers.
    float Lobs = 1;

    /// A deep ball to which it must run more metres to the side than this is hard to reach (see Scramble). A few
    /// centimetres change its errors a lot.
    float EasyReach = 2.5f;

    /// How many metres farther from the sidelines it keeps a drive at a deep ball: it attacks only short ones.
    float Patience = 0;
};

struct TeacherManner {
    TeacherStyle Style;
    TeacherGrade Grade;
};

/// The teachers of the built-in knowledge. After any change here, run `./play --teach` and `./play --check-agents`.
namespace Teachers {

// clang-format off
//                                 Cross Line Open Width Depth  Slice Lob High Appr S&V Power Home  From Wide Centre
constexpr TeacherStyle
    Allround      {"Allround",     30,   10,  50,  3.6f, 10.0f, 15,   30, 0,   20,  10, 40,   12.5f, 1.3f, 40, 40},
    Baseliner     {"Baseliner",    70,   5,   20,  3.5f, 10.2f, 0,    20, 40,  0,   0,  40,   12.8f, 1.5f, 60, 20},
    Rusher        {"Rusher",       30,   15,  45,  3.7f, 10.3f, 0,    30, 0,   55,  35, 45,   12.5f, 1.1f, 40, 40},
    Slicer        {"Slicer",       25,   20,  45,  3.7f, 10.0f, 35,   50, 0,   5,   0,  50,   12.6f, 1.4f, 40, 40},
    Hitter        {"Hitter",       15,   10,  75,  3.7f, 10.3f, 0,    10, 0,   10,  0,  80,   12.3f, 1.1f, 25, 65},
    CoachStyle    {"Coach",        20,   20,  0,   2.0f, 9.0f,  0,    0,  0,   0,   0,  0,    12.5f, 0.9f, 0,  0},
    AssistantStyle{"Assistant",    30,   0,   70,  3.0f, 9.5f,  0,    70, 0,   30,  0,  0,    12.5f, 0.9f, 40, 40};

constexpr std::array<TeacherGrade, 7> Grades{{
//   Aimless Perfect Bad Open Nerve   Scramb Aside Delay  Sprint Toss Eager  Lean   Serve Margin Receive Appr   Lobs  Reach  Patience
    {60,     0,      0,  0,   -1.25f, 60,    2.2f, 0.6f,  0,     10,  0.2f},
    {52,     10,     0,  0,   -1.2f,  60,    1.9f, 0.5f,  0,     10,  -0.2f},
    {35,     32,     0,  0,   -1.3f,  35,    0.8f, 0.3f,  0,     45,  -0.7f},
    {13,     55,     0,  15,  -1.0f,  40,    0.7f, 0.1f,  15,    45,  -1.1f},
    {4,      76,     0,  15,  0.1f,   42,    0.0f, 0.0f,  10,    40,  -1.2f, 0.1f,  6.0f, 2.15f, 13.2f,  13.2f, 1.0f, 2.6f,  1.0f},
    {0,      97,     0,  100, 1.0f,   75,    0.0f, 0.0f,  10,    90,  0.2f,  0.1f,  6.0f, 1.55f, 13.2f,  12.0f, 0.2f, 2.42f, 1.8f},
    {0,      99,     0,  100, 1.0f,   97,    0.0f, 0.0f,  10,    99,  0.1f,  0.1f,  6.0f, 1.52f, 13.2f,  10.5f, 0.2f, 2.50f, 1.7f},
}};
constexpr TeacherGrade
    CoachGrade    {25, 0, 70, 0, 0.0f,  0, 1.0f, 0.8f, 0, 10, 0.0f},
    AssistantGrade{0,  0, 0,  0, -0.4f, 0, 0.0f, 0.0f, 0, 50, 0.0f};
// clang-format on

constexpr std::array<TeacherStyle, 5> Styles{Allround, Baseliner, Rusher, Slicer, Hitter};
constexpr TeacherManner Coach{CoachStyle, CoachGrade}, Assistant{AssistantStyle, AssistantGrade};

constexpr TeacherManner Of(const TeacherStyle& style, int grade) {
    return {style, Grades.at(grade)};
}

/// The same player, but waiting far behind the baseline. No agent learns to play so, but every agent must know how to
/// answer it.
constexpr TeacherManner StandingDeep(TeacherManner manner) {
    manner.Style.Home = manner.Grade.Receiving = 15.5f;
    return manner;
}

/// The same player, but with short balls to the sides. No agent learns that either.
constexpr TeacherManner PlayingShort(TeacherManner manner) {
    manner.Style.Depth = 5;
    manner.Style.Slice = 40;
    manner.Grade.Open = 0;
    manner.Grade.Nerve = 0;
    return manner;
}

}  // namespace Teachers
