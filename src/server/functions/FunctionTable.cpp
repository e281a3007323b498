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

const FunctionTable::Function* FunctionTable::Find(std::string_view name) {
    static const FunctionTable table;
    const auto found = table._functions.find(name);
    return found == table._functions.end() ? nullptr : &found->second;
}

void FunctionTable::Add(std::string_view name, engine::Json (*function)(Call&), unsigned options) {
    Add(name, {function, [](const engine::Json&) { return Networking::SignedText(); }, options});
}

}  // namespace Server
