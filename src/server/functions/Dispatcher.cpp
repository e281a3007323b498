#include "server/functions/Dispatcher.h"

#include "backend/messages/ResponseMessage.h"
#include "core/types/Global.h"
#include "data/rules/Payment.h"
#include "engine/base/Strings.h"
#include "server/world/World.h"

namespace Server {

namespace {

/// Replaces the beginning of files' addresses in a stored reply. JSON text never contains a control character
/// otherwise.
constexpr std::string_view FileAddressMark = "\x01";

/// A copy of a request does not arrive later than this.
constexpr std::int64_t LongestDelay = TimeUtility::MinuteLength;

/// The game is started during a match. Mostly the program has ended, and then the match never happened: the player gets
/// back what it cost. But only once until they have played a match to its end, because a program seldom fails twice in
/// a row. The match may also go on, on another machine. So its ticket stays valid, and whoever uses it pays again.
void SetTicketAside(Player& player) {
    if (!player.Ticket) return;

    if (!player.Ticket->Paid.IsFree() && !std::exchange(player.WasRefunded, true)) {
        PlayerDataUtility::Refund(player.Profile, player.Ticket->Paid);
        player.Ticket->Refunded = player.Ticket->Paid;
    }
    player.KeepTicketElsewhere();
}

}  // namespace

engine::Json Dispatcher::Answer(const std::string& requestHash) {
    if (Has(FunctionTable::Bare)) return SettleAndRun();

    try {
        CheckEnvelope();

        auto first = _store.Replies.Find(_account.Id, requestHash);
        if (Has(FunctionTable::StartsClient)) {
            // A machine whose clock went back starts as it did before, and all that follows would look like a repeat.
            if (first && first->Time + LongestDelay < _store.Now()) {
                _store.Replies.Forget(_account.Id);
                first.reset();
            }
            // If this request has been answered already, a late copy must not end the match that has begun since.
            if (!first) {
                SetTicketAside(_store.Players.Edit(_account.Id));
                _store.Replies.Add(_account.Id, requestHash, {_store.Now()});
            }
            return Envelope(Status::Ok, _store.Now(), SettleAndRun());
        }

        // With the time of the first reply, because the client pays as of that time.
        if (first) {
            const std::string data = engine::ReplaceAll(first->Data, FileAddressMark, _views.FileAddress());
            return Envelope(Status::Duplicated, first->Time, engine::Json::Parse(data));
        }

        engine::Json data = SettleAndRun();
        if (_store.HasStepChanged()) {
            const std::string stored = engine::ReplaceAll(data.ToString(), _views.FileAddress(), FileAddressMark);
            _store.Replies.Add(_account.Id, requestHash, {_store.Now(), stored});
        }
        return Envelope(Status::Ok, _store.Now(), std::move(data));
    } catch (const Refusal& refusal) {
        // A refusal is never stored, because a client takes the answer to a repeated request for a success.
        return Envelope(refusal.Status, _store.Now(), nullptr);
    }
}

void Dispatcher::CheckEnvelope() const {
    const auto whole = [this](std::string_view key) {
        return Arguments::HaveShapeOf<std::int64_t>(_arguments[key]) ? _arguments[key].As<std::int64_t>() : 0;
    };
    Require(whole("Ver") == Global::VERSION, Status::ErrorUpdateRequired);
    Require(whole("TS") > 0, Status::BadTimeStamp);

    const std::optional<Networking::SignedText> text = _function.SignedText(_arguments);
    if (!text || Has(FunctionTable::StartsClient)) return;

    const auto isSignedBy = [&](std::string_view id) {
        return _arguments["Sgn"] == Networking::Sign(*text, id, whole("TS"));
    };
    Require(isSignedBy(_account.Id) || isSignedBy(""), Status::WrongSign);
}

engine::Json Dispatcher::SettleAndRun() {
    World::Settle(_store, _account.Id);

    _store.BeginStep();
    Player& player = _store.Players.Edit(_account.Id);
    Call call{_store, _account, player, player.Profile, _store.Now(), _views, _arguments};
    try {
        return _function.Run(call);
    } catch (const Refusal&) {
        _store.UndoStep();
        throw;
    }
}

engine::Json Dispatcher::Envelope(Status status, std::int64_t time, engine::Json data) const {
    Networking::ResponseMessage<> reply{.Status = status, .ServerTime = time};
    if (Arguments::HaveShapeOf<std::int32_t>(_arguments["ReqID"]))
        reply.RequestId = _arguments["ReqID"].As<std::int32_t>();
    if (status != Status::Ok && status != Status::Duplicated) reply.ErrorMessage = engine::EnumName(status);
    if (!Has(FunctionTable::WithoutInbox)) reply.RawMessages = _store.Inbox.Unconfirmed(_account.Id);

    // A prize is in the server's wallet at once, but in the client's only when its window has been shown. Until then
    // the wallets differ, and the client must not compare them.
    if (data.Has("Currency") && _store.Inbox.HoldsPrize(_account.Id)) data.Set("Currency", nullptr);

    engine::Json json = engine::ToJson(reply);
    json.Set("Data", std::move(data));
    return json;
}

}  // namespace Server
