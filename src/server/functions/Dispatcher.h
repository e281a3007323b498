#pragma once

#include "server/functions/FunctionTable.h"

namespace Server {

/// Takes one call through what all functions have in common: envelope, repeats, settling, refusal and inbox.
class Dispatcher {
public:
    Dispatcher(Store& store, const Account& account, const Views& views, const FunctionTable::Function& function,
               const engine::Json& arguments)
        : _store(store), _account(account), _views(views), _function(function), _arguments(arguments) {}

    /// What stands under "result". `requestHash` is the same only for a request that is sent again.
    /// A bare function has no envelope to tell of a refusal, and throws it.
    engine::Json Answer(const std::string& requestHash);

private:
    bool Has(FunctionTable::Options option) const { return (_function.Options & option) != 0; }

    void CheckEnvelope() const;
    /// Undoes the function before a refusal passes on.
    engine::Json SettleAndRun();
    engine::Json Envelope(Status status, std::int64_t time, engine::Json data) const;

    Store& _store;
    const Account& _account;
    const Views& _views;
    const FunctionTable::Function& _function;
    const engine::Json& _arguments;
};

}  // namespace Server
