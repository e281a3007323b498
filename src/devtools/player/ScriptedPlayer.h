#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "devtools/player/Condition.h"
#include "devtools/player/FaultWatch.h"
#include "devtools/player/Hands.h"
#include "devtools/player/PlayFigures.h"
#include "devtools/player/PlayerModel.h"
#include "devtools/player/ScriptFailure.h"
#include "devtools/player/ScriptedProgram.h"
#include "engine/math/Random.h"

class ModelPlay;
namespace engine {
class SceneObject;
}

struct ScriptSettings {
    /// Determines all chance: the player's, the game's, and the date from which matches take their seeds.
    std::int32_t Seed = 1;
    glm::ivec2 Size{1280, 720};
    int FramesPerSecond = 60;
    /// The folder for pictures, if the program draws any.
    std::string PictureFolder;
};

/// Plays the real program from its real start, as a person would: it acts only through injected input and by letting
/// frames pass. The usual verbs of a script are members here; docs/scripts.md explains them. Times are real seconds on
/// a manual clock. A verb that cannot be done, and any fault that the program reports, throws a ScriptFailure.
class ScriptedPlayer {
public:
    static constexpr float ClickSeconds = 0.08f, KeySeconds = 0.1f, SwipeSeconds = 0.18f;
    static constexpr float Patience = 10, LongestPlay = 20 * 60;

    /// Set by the files on the tutorial, and used by Follow: does what the open lesson shows. Returns false if no
    /// lesson asks for anything.
    static inline std::function<bool(ScriptedPlayer&, PlayerHand, ModelPlay&)> FollowLesson;

    explicit ScriptedPlayer(ScriptedProgram& program, ScriptSettings settings = {});

    // The program

    void Start(std::vector<std::string> arguments = {});
    /// Starts the program again with the same arguments and data, `hours` later.
    void Restart(double hours = 0);
    /// Called at the end of a script: fails if there was an unexpected fault, or if an expected one has not occurred.
    void Finish();

    // The interface. `node` is a path: see Nodes.h.

    void Click(std::string_view node, float holdSeconds = ClickSeconds);
    void DoubleClick(std::string_view node);
    /// `way` is in canvas units.
    void Drag(std::string_view node, glm::vec2 way);
    /// Goes to the node with the gamepad, and presses it.
    void Choose(std::string_view node);
    void Type(std::string text);
    /// Takes the names that Hands knows. "Space+Up" presses one key after the other, and holds both.
    void Key(std::string_view names, float seconds = KeySeconds);
    void Pad(std::string_view names, float seconds = KeySeconds);
    /// Goes back to the main screen, without a window or the menu. If a lesson on the court is open, it is done first.
    void Home();
    static bool IsLessonOpen();

    // The court. Places are x and z in metres.

    void Tap(glm::vec2 place, bool isDouble = false);
    void Swipe(glm::vec2 from, glm::vec2 to, float seconds = SwipeSeconds, bool isLob = false);
    PlayFigures Play(const PlayerModel& model, PlayerHand hand, const Condition& until, float within = LongestPlay);
    /// Plays so many matches to their ends, in a scene that begins them one after the other.
    PlayFigures PlayMatches(const PlayerModel& model, PlayerHand hand, int matches);
    /// Follows the lessons. `model` plays the matches in which no lesson shows what to do.
    PlayFigures Follow(PlayerHand hand, const Condition& until, const PlayerModel& model = PlayerModel::Expert);
    void Monkey(float minutes);

    // Looking

    void Wait(float seconds);
    void Wait(const Condition& condition, float within = Patience);
    void Expect(const Condition& condition) const;
    void Allow(std::string words) { _faults.Allow(std::move(words)); }
    void Picture(std::string name, int count = 1, float interval = 0);
    /// A strip of pictures that are taken while the next verbs run.
    void Film(std::string name, int count, float interval);

    /// The seed, the facts, the blockers and the last inputs, for the report of a failure.
    std::string Describe() const;

    // What verbs are made of

    void Frame();
    double Seconds() const { return static_cast<double>(_frames) / _settings.FramesPerSecond; }
    ::Hands& Hands() { return _hands; }
    engine::Random& Chance() { return _chance; }

    /// These take points in pixels.
    void ClickAt(glm::vec2 screen, float holdSeconds = ClickSeconds,
                 engine::MouseButton button = engine::MouseButton::Left);
    void DragFromTo(glm::vec2 from, glm::vec2 to, float seconds,
                    engine::MouseButton button = engine::MouseButton::Left);

    /// Waits until the node can be clicked, scrolls to it if necessary, and returns the point.
    glm::vec2 Reach(std::string_view node);
    /// The pixel of that place on the court. Fails if something covers it.
    glm::vec2 CourtPixel(glm::vec2 place) const;

private:
    struct Strip {
        std::string Name;
        int Count;
        float Interval;
        double Begin;
        std::vector<engine::Bitmap> Pictures;
        int Taken = 0;
    };

    /// Lets the time pass in which a press would be the second half of a double one.
    void LookFirst();

    void CountStart();
    void SetDate() const;
    void AddToStrip(std::optional<engine::Bitmap> picture);
    void ScrollTowards(engine::SceneObject& node);
    void ActUntil(const Condition& until, float within, const std::function<void()>& act);
    void Hold(std::string_view names, float seconds, const std::function<void(std::string_view, bool)>& set);

    ScriptedProgram& _program;
    ScriptSettings _settings;
    std::optional<std::vector<std::string>> _arguments;  // none before the start

    ::Hands _hands;
    FaultWatch _faults;
    engine::Random _chance;
    std::int64_t _frames = 0;
    double _pressedAt = -1;  // when the last click, key or button was let go
    double _secondsAway = 0;
    int _starts = 0;
    std::optional<Strip> _strip;
    std::function<void()> _afterFrame;
};
