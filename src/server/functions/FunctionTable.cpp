#include "server/functions/FunctionTable.h"

namespace Server {

FunctionTable::FunctionTable() {
    AddProfileFunctions(*this);
    AddShopFunctions(*this);
    AddRewardFunctions(*this);
    AddMatchFunctions(*this);
    AddCompetitionFunctions(*this);
    AddFileFunctions(*this);
    AddClanFunctions(*this);
    AddFriendFunctions(*this);
}

const FunctionTable& FunctionTable::All() {
    static const FunctionTable table;
    return table;
}

const FunctionTable::Function* FunctionTable::Find(std::string_view name) {
    const auto found = All()._functions.find(name);
    return found == All()._functions.end() ? nullptr : &found->second;
}

std::vector<std::string_view> FunctionTable::Names() {
    const auto names = All()._functions | std::views::keys;
    return {names.begin(), names.end()};
}

void FunctionTable::Add(std::string_view name, engine::Json (*function)(Call&), unsigned options) {
    Add(name, {function, [](const engine::Json&) { return Networking::SignedText(); }, options});
}

}  // namespace Server
