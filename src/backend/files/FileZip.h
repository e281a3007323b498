#pragma once

#include "engine/formats/Zip.h"

/// How the files on the server are compressed. What was stored or shipped without compression passes through
/// Decompress unchanged; for a damaged file it throws engine::BadData.
namespace FileZip {

using engine::Zip::Compress;
using engine::Zip::Decompress;

}  // namespace FileZip
