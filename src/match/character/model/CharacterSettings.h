#pragma once

#include "ai/knowledge/KnowledgeData.h"
#include "match/input/CommanderTypes.h"

/// The switches of a character that outlast it when the club is changed.
struct CharacterSettings {
    CommanderTypes CommanderType;
    bool IsLearning;
    bool IsAILogging;
    bool IsCoordGeneralization;
    bool UseShotCircle;
    AI::KnowledgeData Knowledge;
};
