#include "ui/screens/results/PlayingStyle.h"

#include "data/profile/PlayerData.h"

namespace Screens {

namespace {

/// The server's own players have learned from teachers, whose names are those of their styles. Their knowledge begins
/// with that name.
constexpr struct {
    std::string_view Teacher, TextKey;
} Teachers[] = {{"Allround", ""},
                {"Baseliner", "match.style.runner"},
                {"Rusher", "match.style.net"},
                {"Slicer", "match.style.slicer"},
                {"Hitter", "match.style.hitter"}};

std::string_view TrainedFor(const Data::PlayerSkills& skills) {
    const auto power = static_cast<float>(skills.Power);
    const auto others =
        static_cast<float>(skills.Speed + skills.TurnSpeed + skills.Stamina + skills.Precision + skills.Spin +
                           skills.ServePower + skills.ServePrecision + skills.BackhandPower + skills.LobShotSkill +
                           skills.SmashShotSkill + skills.VolleySkill);

    // Everybody puts most points into power, until it is at its highest. So the rest is measured without it, and about
    // twice the usual share makes a style.
    if (static_cast<float>(skills.VolleySkill) > 0.1f * others) return "match.style.net";
    if (static_cast<float>(skills.Precision + skills.LobShotSkill) > 0.3f * others) return "match.style.slicer";
    if (static_cast<float>(skills.Speed + skills.Stamina) > 0.5f * others) return "match.style.runner";
    if (power > 1.5f * others) return "match.style.hitter";
    return {};
}

}  // namespace

std::string_view PlayingStyle::TextKeyOf(const PlayerData& opponent) {
    const std::string_view address = opponent.Agent ? std::string_view(opponent.Agent->PrimaryAcDataUrl) : "";
    const std::string_view knowledge = address.substr(address.rfind('/') + 1);
    for (const auto& [teacher, textKey] : Teachers) {
        if (knowledge.starts_with(teacher)) return textKey;
    }
    return TrainedFor(opponent.Skills);
}

}  // namespace Screens
