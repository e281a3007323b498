#include "ui/screens/results/PlayingStyle.h"

#include "data/skills/PlayerSkills.h"

namespace Screens {

std::string_view PlayingStyle::TextKeyOf(const Data::PlayerSkills& skills) {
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

}  // namespace Screens
