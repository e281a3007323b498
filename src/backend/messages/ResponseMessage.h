#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/types/ResponseStatus.h"
#include "engine/formats/Json.h"

namespace Networking {

template <class T = void> struct ResponseMessage;

/// The values that every reply has.
template <> struct ResponseMessage<void> {
    std::vector<engine::Json> RawMessages;  // the player's inbox
    std::int32_t RequestId = 0;
    ResponseStatus Status = ResponseStatus::Ok;
    std::optional<std::int64_t> ExecutionTime;  // in milliseconds
    std::optional<std::string> Type;
    std::string ErrorMessage;
    std::int64_t ServerTime = 0;  // in Unix milliseconds; payments are computed for this time

    template <class V> static void Fields(V& v) {
        v("Messages", &ResponseMessage::RawMessages);
        v("ReqID", &ResponseMessage::RequestId);
        v("Status", &ResponseMessage::Status, engine::AsNumber);
        v("ET", &ResponseMessage::ExecutionTime, engine::OmitWhenAbsent);
        v("Type", &ResponseMessage::Type, engine::OmitWhenAbsent);
        v("Mess", &ResponseMessage::ErrorMessage);
        v("ST", &ResponseMessage::ServerTime);
    }
};

template <class T> struct ResponseMessage : ResponseMessage<> {
    std::optional<T> Data;  // none if the server has refused

    template <class V> static void Fields(V& v) {
        ResponseMessage<>::Fields(v);
        v("Data", &ResponseMessage::Data);
    }
};

}  // namespace Networking
