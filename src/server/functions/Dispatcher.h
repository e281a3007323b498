#pragma once

#include "server/functions/FunctionTable.h"

namespace Server {

/// Does for one call what all functions need: checks the request, recognises one that is repeated, brings the world up
/// to date, undoes the function if it refuses, and adds the inbox to the reply.
class Dispatcher {
public:
    Dispatcher(Store& store, const Account& account, const Views& views, const FunctionTable::Function& function,
               const engine::Json& arguments)
        : _store(store), _account(account), _views(views), _function(function), _arguments(arguments) {}

    /// The value for "result". `requestHash` is the same only for a request that is sent again. A function with the
    /// option `Bare` has no reply in which to tell a refusal, so the refusal is thrown.
    engine::Json Answer(const std::string& requestHash);

private:
    bool Has(FunctionTable::Options option) const { return (_function.Options & option) != 0; }

    void CheckEnvelope() const;
    /// Brings the world up to date and runs the function. If the function refuses, its changes are undone before the
    /// refusal is thrown on.
    engine::Json SettleAndRun();
    engine::Json Envelope(Status status, std::int64_t time, engine::Json data) const;

    Store& _store;
    const Account& _account;
    const Views& _views;
    const FunctionTable::Function& _function;
    const engine::Json& _arguments;
};

}  // namespace Server
