#pragma once

#include "backend/requests/IRequestTask.h"

namespace Networking::Local {

/// A request that has been answered without a server when it is created. `T` is the record of the reply.
template <class T = void> class FakeRequestTask : public IRequestTask<T> {
public:
    FakeRequestTask(RequestMessage request, const ResponseMessage<T>& response) : IRequestTask<T>(std::move(request)) {
        this->Receive(engine::ToJson(response));
        this->Complete(ErrorCode::NoError);
    }

    /// Creates a request that has failed, or was cancelled.
    FakeRequestTask(RequestMessage request, ErrorCode code, std::string_view message)
        : IRequestTask<T>(std::move(request)) {
        this->Complete(code, message);
    }
};

}  // namespace Networking::Local
