#include "devtools/player/PlayerModel.h"

#include "devtools/player/ScriptFailure.h"

// clang-format off
const PlayerModel PlayerModel::Beginner{
    .Reaction = 0.45f, .ClickScatter = 16, .SwipeScatter = 8, .SwipeSeconds = 0.25f,
    .Lead = 0.55f, .LeadScatter = 0.22f, .ServeScatter = 0.16f,
    .AimsAway = 0, .Wide = 1.5f, .ClickAside = 1.1f, .ClickDepth = 7.5f,
    .ForgetsToRunBack = 0.5f, .RunBackDelay = 1, .UsesPowerShot = 0.3f, .Reaching = 0.16f};

const PlayerModel PlayerModel::Average{
    .Reaction = 0.33f, .ClickScatter = 10, .SwipeScatter = 5, .SwipeSeconds = 0.18f,
    .Lead = 0.48f, .LeadScatter = 0.13f, .ServeScatter = 0.10f,
    .AimsAway = 0.6f, .Wide = 2.8f, .ClickAside = 2.1f, .ClickDepth = 8.5f,
    .ForgetsToRunBack = 0.15f, .RunBackDelay = 0.5f, .UsesPowerShot = 0.7f, .Reaching = 0.12f};

const PlayerModel PlayerModel::Expert{
    .Reaction = 0.25f, .ClickScatter = 6, .SwipeScatter = 2.5f, .SwipeSeconds = 0.12f,
    .Lead = 0.45f, .LeadScatter = 0.07f, .ServeScatter = 0.05f,
    .AimsAway = 1, .Wide = 3.6f, .ClickAside = 2.2f, .ClickDepth = 8.5f,
    .ForgetsToRunBack = 0.02f, .RunBackDelay = 0, .UsesPowerShot = 1, .Reaching = 0.09f};
// clang-format on

const PlayerModel& PlayerModel::Named(std::string_view name) {
    if (name == "beginner") return Beginner;
    if (name == "average") return Average;
    if (name == "expert") return Expert;
    throw ScriptFailure("'{0}' is none of beginner, average and expert.", name);
}
