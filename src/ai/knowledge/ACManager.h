#pragma once

#include <optional>
#include <string>

#include "ai/knowledge/KnowledgeData.h"

class Character;
struct PlayerData;

/// Knows where agents' knowledge comes from: the game's own files, and the server, where every player has theirs.
/// There is one: Grid::ACM.
class ACManager {
public:
    /// The player's knowledge as it was last downloaded or learned; none when it has to be downloaded.
    std::optional<AI::KnowledgeData> CurrentAcData;

    // The game's own files. `./play --teach` makes the knowledge. A missing file throws.

    /// The configuration of every agent.
    const std::string& IniFile();

    const engine::Bytes& GetCoachPrimaryKnowledge();
    const engine::Bytes& GetDefaultPlayerPrimaryKnowledge();
    const engine::Bytes& GetAssistantPrimeryKnowledge();

    AI::KnowledgeData CoachKnowledge() { return {GetCoachPrimaryKnowledge()}; }
    AI::KnowledgeData DefaultPlayerKnowledge() { return {GetDefaultPlayerPrimaryKnowledge()}; }
    AI::KnowledgeData AssistantKnowledge() { return {GetAssistantPrimeryKnowledge()}; }

    /// The computer's players: "Allround", "Baseliner", "Rusher", "Slicer" or "Hitter", in a grade from 1 to 6.
    static AI::KnowledgeData StyleKnowledge(std::string_view style, int grade);

    // The server's

    void InvalidateAcData();

    // For developers

    /// Makes the character that player, in skills and looks.
    static void SetPlayerParams(std::shared_ptr<PlayerData> userData, Character& target);

private:
    std::optional<engine::Bytes> _assistantPrimeryKnowledge;
};
