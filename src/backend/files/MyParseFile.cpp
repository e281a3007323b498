#include "backend/files/MyParseFile.h"

#include <cctype>

#include "backend/files/FileZip.h"
#include "core/util/ConvertUtility.h"
#include "engine/base/Format.h"
#include "engine/platform/Device.h"

std::shared_ptr<MyParseFile> MyParseFile::Create(std::string_view name, engine::ByteView bytes,
                                                 std::optional<engine::DateTime> creationTime) {
    const auto file = std::make_shared<MyParseFile>();
    file->hashCode = engine::Device::NewRandomId();
    file->CreationTime = creationTime.value_or(engine::DateTime::UtcNow());
    file->Content = FileZip::Compress(bytes);
    file->UncompressedSize = static_cast<std::int32_t>(bytes.size());
    file->CompressedSize = static_cast<std::int32_t>(file->Content.size());

    std::string kept(name);
    std::erase_if(kept, [](unsigned char c) {
        return c > 127 ||
               (!std::isalnum(c) && std::string_view("+-!$_").find(static_cast<char>(c)) == std::string::npos);
    });
    file->OriginalFileName =
        ConvertUtility::XmlEscape(engine::Format("UTC_{0:yyyy-MM-dd_HH-mm-ss}_{1}_{2}_kb", file->CreationTime, kept,
                                                 file->CompressedSize / ConvertUtility::SizeKB));
    return file;
}
