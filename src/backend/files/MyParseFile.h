#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "backend/messages/FileReference.h"
#include "engine/base/Bytes.h"
#include "engine/base/DateTime.h"

/// A file for the server, with compressed content and a name such as "UTC_2019-03-07_14-05-09_ac_primary_20_kb".
class MyParseFile {
public:
    /// Without `creationTime`, the present time is used. May be called on any thread.
    static std::shared_ptr<MyParseFile> Create(std::string_view name, engine::ByteView bytes,
                                               std::optional<engine::DateTime> creationTime = {});

    std::string hashCode;  // its key in the FileManager
    engine::DateTime CreationTime;
    std::string OriginalFileName;
    std::int32_t UncompressedSize = 0;
    std::int32_t CompressedSize = 0;

    engine::Bytes Content;  // compressed; empty again after the upload

    /// The file's name and address on the server; none until it is uploaded.
    std::optional<Networking::FileReference> Stored;

    const std::string& Name() const { return Stored ? Stored->Name : OriginalFileName; }
    std::string Url() const { return Stored ? Stored->Url : std::string(); }
};
