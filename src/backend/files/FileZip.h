#pragma once

#include "engine/formats/Zip.h"

/// Compression for the files on the server. Decompress returns data that was never compressed unchanged, and throws
/// engine::BadData for a damaged file.
namespace FileZip {

using engine::Zip::Compress;
using engine::Zip::Decompress;

}  // namespace FileZip
