// The verbs of scripts that call a member of ScriptedPlayer.

#include <iostream>

#include "devtools/player/Script.h"
#include "devtools/player/ScriptedPlayer.h"

namespace {

glm::vec2 ReadPair(ScriptLine& line) {
    return glm::vec2{line.Number("a number"), line.Number("a number")};
}

PlayerHand ReadHand(ScriptLine& line) {
    if (line.Take("click")) return PlayerHand::Click;
    if (line.Take("keys")) return PlayerHand::Keys;
    if (line.Take("pad")) return PlayerHand::Pad;
    line.Take("swipe");
    return PlayerHand::Swipe;
}

void RunStart(ScriptedPlayer& player, ScriptLine& line) {
    player.Start(line.Rest());
}

void RunRestart(ScriptedPlayer& player, ScriptLine& line) {
    player.Restart(line.NumberIfAny().value_or(0));
}

void RunClick(ScriptedPlayer& player, ScriptLine& line) {
    const std::string node = line.Word("a node");
    if (line.Take("double")) {
        player.DoubleClick(node);
    } else {
        player.Click(node, line.Take("hold") ? line.Number("seconds") : ScriptedPlayer::ClickSeconds);
    }
}

void RunDrag(ScriptedPlayer& player, ScriptLine& line) {
    const std::string node = line.Word("a node");
    player.Drag(node, ReadPair(line));
}

void RunTap(ScriptedPlayer& player, ScriptLine& line) {
    const glm::vec2 place = ReadPair(line);
    player.Tap(place, line.Take("double"));
}

void RunSwipe(ScriptedPlayer& player, ScriptLine& line) {
    const glm::vec2 from = ReadPair(line), to = ReadPair(line);
    const float seconds = line.NumberIfAny().value_or(ScriptedPlayer::SwipeSeconds);
    player.Swipe(from, to, seconds, line.Take("lob"));
}

template <auto Press> void RunPress(ScriptedPlayer& player, ScriptLine& line) {
    const std::string names = line.Word("what to press");
    (player.*Press)(names, line.NumberIfAny().value_or(ScriptedPlayer::KeySeconds));
}

void RunType(ScriptedPlayer& player, ScriptLine& line) {
    std::string text = line.Word("a text");
    while (!line.IsAtEnd()) text += ' ' + line.Word("a text");
    player.Type(std::move(text));
}

void RunWait(ScriptedPlayer& player, ScriptLine& line) {
    if (const std::optional<float> seconds = line.NumberIfAny()) {
        player.Wait(*seconds);
    } else {
        const Condition condition(line);
        player.Wait(condition, line.Take("within") ? line.Number("seconds") : ScriptedPlayer::Patience);
    }
}

void RunPlay(ScriptedPlayer& player, ScriptLine& line) {
    PlayerModel model = PlayerModel::Named(line.Word("a model"));
    const PlayerHand hand = ReadHand(line);
    if (line.Take("wide")) model.Wide = line.Number("metres");

    PlayFigures figures;
    if (line.Take("matches")) {
        figures = player.PlayMatches(model, hand, static_cast<int>(line.Number("a count")));
    } else {
        line.Require("until");
        figures = player.Play(model, hand, Condition(line));
    }
    std::cout << figures.ToString() << std::endl;
}

void RunFollow(ScriptedPlayer& player, ScriptLine& line) {
    std::string model = "expert";
    for (const char* other : {"beginner", "average", "expert"}) {
        if (line.Take(other)) model = other;
    }
    const PlayerHand hand = ReadHand(line);
    line.Require("until");
    const PlayFigures figures = player.Follow(hand, Condition(line), PlayerModel::Named(model));
    if (figures.Matches > 0) std::cout << figures.ToString() << std::endl;
}

template <auto Take> void RunPictures(ScriptedPlayer& player, ScriptLine& line) {
    const std::string name = line.Word("a name");
    const std::optional<float> count = line.NumberIfAny();
    (player.*Take)(name, static_cast<int>(count.value_or(1)), count ? line.Number("seconds") : 0);
}

const ScriptVerb commonVerbs[] = {
    {"start", RunStart},
    {"restart", RunRestart},
    {"click", RunClick},
    {"drag", RunDrag},
    {"choose", [](ScriptedPlayer& player, ScriptLine& line) { player.Choose(line.Word("a node")); }},
    {"tap", RunTap},
    {"swipe", RunSwipe},
    {"key", RunPress<&ScriptedPlayer::Key>},
    {"pad", RunPress<&ScriptedPlayer::Pad>},
    {"type", RunType},
    {"wait", RunWait},
    {"expect", [](ScriptedPlayer& player, ScriptLine& line) { player.Expect(Condition(line)); }},
    {"play", RunPlay},
    {"follow", RunFollow},
    {"allow", [](ScriptedPlayer& player, ScriptLine& line) { player.Allow(line.Word("the words")); }},
    {"home", [](ScriptedPlayer& player, ScriptLine&) { player.Home(); }},
    {"picture", RunPictures<&ScriptedPlayer::Picture>},
    {"film", RunPictures<&ScriptedPlayer::Film>},
    {"monkey", [](ScriptedPlayer& player, ScriptLine& line) { player.Monkey(line.Number("minutes")); }},
};

}  // namespace
