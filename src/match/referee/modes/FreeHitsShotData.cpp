/*
 * Turns a saved practice shot back into a record and lets it through only when every test passes.
 * Load parses the text, compares its shape with that of a default record, converts it, and then
 * tests the converted values. The first test that fails throws, so a caller gets a whole record or
 * none.
 */
#include "match/referee/modes/FreeHitsShotData.h"

#include <algorithm>

#include "data/skills/UserParametrInfo.h"
#include "engine/formats/Json.h"
#include "engine/storage/Files.h"

using engine::Json;

namespace {

/// The generator is rebuilt draw by draw. A day of practice stays far below this.
constexpr std::int32_t MostDraws = 10'000'000;

void RefuseUnless(bool condition, const std::string& complaint) {
    if (!condition) throw engine::Exception(complaint);
}

/// Reading passes over what is absent or does not fit, and would leave a zero in its place.
bool HasAllOf(const Json& model, const Json& json) {
    // The model decides what has to be there: extra members in the file are never looked at, and a
    // null fails at whatever depth it stands.
    if (json.IsNull() || (model.IsNumber() && !json.IsNumber())) return false;
    return std::ranges::all_of(model.Members(),
                               [&](const auto& member) { return HasAllOf(member.second, json[member.first]); });
}

bool IsComplete(const Json& json) {
    return HasAllOf(engine::ToJson(FreeHitsShotData{}), json);
}

bool AreInRange(const Data::PlayerSkills& skills) {
    return skills.ServeHeight >= 0 &&
           std::ranges::all_of(Data::UserParametrInfo::UserVisualParams(), [&](const Data::UserParametrInfo& skill) {
               // Both ends are valid: with a MaxPoints of 50, the values 0 and 50 pass, while -1
               // and 51 do not.
               const std::int32_t points = skills.GetSkillPoints(skill.Type);
               return points >= 0 && points <= skill.MaxPoints;
           });
}

}  // namespace

FreeHitsShotData FreeHitsShotData::Load(const std::string& path) {
    const std::optional<std::string> text = engine::Files::ReadText(path);
    RefuseUnless(text.has_value(), "There is no such file.");

    const Json json = Json::Parse(*text);
    RefuseUnless(IsComplete(json), "Values are missing.");

    const auto shot = engine::FromJson<FreeHitsShotData>(json);
    // Writing the converted record back lets the check of completeness serve a second time, now on
    // the values themselves.
    RefuseUnless(IsComplete(engine::ToJson(shot)), "A number is not finite.");  // such numbers are written as null
    RefuseUnless(AreInRange(shot.BottomCharacterSkills) && AreInRange(shot.TopCharacterSkills),
                 "A skill is out of range.");
    RefuseUnless(shot.RandomGeneratorItteration >= 0 && shot.RandomGeneratorItteration <= MostDraws,
                 "The count of draws is out of range.");
    // An enum can hold a number that belongs to none of its enumerators; the empty name shows it.
    RefuseUnless(!engine::EnumName(shot.SurfaceType).empty(), "The surface is unknown.");
    RefuseUnless(!engine::EnumName(shot.BottomCharacterShotPoint.ShotType).empty(), "The shot type is unknown.");
    return shot;
}
