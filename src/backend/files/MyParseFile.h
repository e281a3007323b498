#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "backend/messages/FileReference.h"
#include "engine/base/Bytes.h"
#include "engine/base/DateTime.h"

/// A file for the server, compressed and named: "UTC_2019-03-07_14-05-09_ac_primary_20_kb".
class MyParseFile {
public:
    /// Without a `creationTime` it is now. Any thread may call it.
    static std::shared_ptr<MyParseFile> Create(std::string_view name, engine::ByteView bytes,
                                               std::optional<engine::DateTime> creationTime = {});

    std::string hashCode;  // its key in the FileManager
    engine::DateTime CreationTime;
    std::string OriginalFileName;
    std::int32_t UncompressedSize = 0;
    std::int32_t CompressedSize = 0;

    engine::Bytes Content;  // compressed; released once it is uploaded

    /// The server's name and address for it; none until it is uploaded.
    std::optional<Networking::FileReference> Stored;

    const std::string& Name() const { return Stored ? Stored->Name : OriginalFileName; }
    std::string Url() const { return Stored ? Stored->Url : std::string(); }
};
