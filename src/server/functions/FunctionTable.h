#pragma once

#include "server/functions/Call.h"

namespace Server {

/// The functions that clients can call, by name. The file for each subject adds its own:
///
/// Messages::PurchaseResponse HireCoach(Call& call, const Messages::HireCoachRequest& request);
/// table.Add(HireCoach);
///
/// The message determines the function's name, the arguments and the signature. The function's result becomes the
/// reply's "Data".
class FunctionTable {
public:
    enum Options : unsigned {
        Usual = 0,
        /// Request and reply have none of the usual fields around them.
        Bare = 1,
        /// The reply has no inbox: the client would read the messages before it has a profile, or twice.
        WithoutInbox = 2,
        /// The call with which a client starts: it plays no match then, and the signature may still have the id of the
        /// last player.
        StartsClient = 4,
    };

    struct Function {
        std::function<engine::Json(Call&)> Run;
        /// Returns none if the arguments that are signed cannot be read.
        std::function<std::optional<Networking::SignedText>(const engine::Json&)> SignedText;
        unsigned Options = Usual;
    };

    static const Function* Find(std::string_view name);
    static std::vector<std::string_view> Names();

    template <class Reply, Networking::Message M>
    void Add(Reply (*function)(Call&, const M&), unsigned options = Usual) {
        Add(M::Type, {[function](Call& call) { return Answer(function, call); }, SignedTextOf<M>, options});
    }
    /// For a function that reads its arguments itself.
    void Add(std::string_view name, engine::Json (*function)(Call&), unsigned options = Usual);

private:
    FunctionTable();
    static const FunctionTable& All();

    void Add(std::string_view name, Function function) { _functions.emplace(name, std::move(function)); }

    template <class Reply, class M> static engine::Json Answer(Reply (*function)(Call&, const M&), Call& call) {
        if constexpr (std::is_void_v<Reply>) {
            function(call, call.Read<M>());
            return nullptr;
        } else {
            return engine::ToJson(function(call, call.Read<M>()));
        }
    }

    template <class M>
    static std::optional<Networking::SignedText> SignedTextOf([[maybe_unused]] const engine::Json& arguments) {
        if constexpr (requires(M message) { message.Signed(); }) {
            const std::optional<M> message = Arguments::Read<M>(arguments);
            return message ? std::optional(message->Signed()) : std::nullopt;
        } else {
            return Networking::SignedText();
        }
    }

    std::map<std::string_view, Function> _functions;
};

void AddProfileFunctions(FunctionTable& table);
void AddShopFunctions(FunctionTable& table);
void AddRewardFunctions(FunctionTable& table);
void AddMatchFunctions(FunctionTable& table);
void AddCompetitionFunctions(FunctionTable& table);
void AddFileFunctions(FunctionTable& table);
void AddClanFunctions(FunctionTable& table);
void AddFriendFunctions(FunctionTable& table);

}  // namespace Server
