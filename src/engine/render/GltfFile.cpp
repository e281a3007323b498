#include "engine/render/GltfFile.h"

#include <limits>
#include <map>

#include "engine/Exception.h"

namespace engine {
namespace {

using Bytes = std::span<const std::uint8_t>;

constexpr std::uint32_t Magic = 0x46546C67;  // "glTF"
constexpr std::size_t HeaderSize = 12;
constexpr std::size_t ChunkHeaderSize = 8;
constexpr std::size_t MaxElements = 1 << 24;  // indices pass through floats, which count exactly up to here

enum ComponentType { Int8 = 5120, Uint8 = 5121, Int16 = 5122, Uint16 = 5123, Uint32 = 5125, Float = 5126 };

Bytes Cut(Bytes bytes, std::size_t offset, std::size_t size) {
    if (offset > bytes.size() || size > bytes.size() - offset) throw Exception("glTF: data past the end");
    return bytes.subspan(offset, size);
}

template <class T> T ValueAt(Bytes bytes, std::size_t offset) {
    T value;
    std::memcpy(&value, Cut(bytes, offset, sizeof(T)).data(), sizeof(T));
    return value;
}

Bytes ChunkAt(Bytes file, std::size_t offset) {
    return Cut(file, offset + ChunkHeaderSize, ValueAt<std::uint32_t>(file, offset));
}

template <class T>
std::vector<float> Unpack(Bytes bytes, std::size_t stride, std::size_t count, std::size_t width, bool normalized) {
    if (stride == 0) stride = width * sizeof(T);
    const float unit = normalized ? static_cast<float>(std::numeric_limits<T>::max()) : 1.0f;

    std::vector<float> numbers;
    numbers.reserve(count * width);
    for (std::size_t element = 0; element < count; ++element) {
        for (std::size_t i = 0; i < width; ++i) {
            numbers.push_back(static_cast<float>(ValueAt<T>(bytes, element * stride + i * sizeof(T))) / unit);
        }
    }
    return numbers;
}

std::size_t WidthOf(const nlohmann::json& accessor) {
    static const std::map<std::string, std::size_t> widths{
        {"SCALAR", 1}, {"VEC2", 2}, {"VEC3", 3}, {"VEC4", 4}, {"MAT4", 16}};
    return widths.at(accessor.at("type"));
}

}  // namespace

GltfFile::GltfFile(Bytes file) {
    if (ValueAt<std::uint32_t>(file, 0) != Magic) throw Exception("glTF: not a binary glTF file");

    const Bytes text = ChunkAt(file, HeaderSize);
    _description = nlohmann::json::parse(text.begin(), text.end());

    const std::size_t secondChunk = HeaderSize + ChunkHeaderSize + text.size();
    if (secondChunk < file.size()) _binary = ChunkAt(file, secondChunk);
}

Bytes GltfFile::View(std::size_t index) const {
    const auto& view = _description.at("bufferViews").at(index);
    return Cut(_binary, view.value("byteOffset", 0u), view.at("byteLength"));
}

std::vector<float> GltfFile::Numbers(std::size_t index, std::size_t width) const {
    const auto& accessor = _description.at("accessors").at(index);
    const std::size_t count = accessor.at("count");
    const std::size_t stored = WidthOf(accessor);
    if (count > MaxElements || stored > width) throw Exception("glTF: an accessor does not fit its use");

    std::vector<float> numbers = accessor.contains("bufferView") ? Elements(accessor, accessor, count, stored)
                                                                 : std::vector<float>(count * stored);
    if (const auto sparse = accessor.find("sparse"); sparse != accessor.end()) {
        const std::size_t changes = std::min(sparse->at("count").get<std::size_t>(), count);
        const std::vector<float> places = Elements(sparse->at("indices"), sparse->at("indices"), changes, 1);
        const std::vector<float> values = Elements(sparse->at("values"), accessor, changes, stored);
        for (std::size_t i = 0; i < values.size(); ++i) {
            numbers.at(static_cast<std::size_t>(places[i / stored]) * stored + i % stored) = values[i];
        }
    }
    if (stored == width) return numbers;

    std::vector<float> widened(count * width, 1.0f);
    for (std::size_t i = 0; i < count; ++i) std::copy_n(&numbers[i * stored], stored, &widened[i * width]);
    return widened;
}

std::vector<float> GltfFile::Elements(const nlohmann::json& source, const nlohmann::json& format, std::size_t count,
                                      std::size_t width) const {
    const std::size_t viewIndex = source.at("bufferView");
    const Bytes view = View(viewIndex);
    const std::size_t offset = source.value("byteOffset", 0u);
    const Bytes bytes = Cut(view, offset, view.size() - offset);
    const std::size_t stride = _description.at("bufferViews").at(viewIndex).value("byteStride", 0u);
    const bool normalized = format.value("normalized", false);

    switch (format.at("componentType").get<int>()) {
        case Int8: return Unpack<std::int8_t>(bytes, stride, count, width, normalized);
        case Uint8: return Unpack<std::uint8_t>(bytes, stride, count, width, normalized);
        case Int16: return Unpack<std::int16_t>(bytes, stride, count, width, normalized);
        case Uint16: return Unpack<std::uint16_t>(bytes, stride, count, width, normalized);
        case Uint32: return Unpack<std::uint32_t>(bytes, stride, count, width, false);
        case Float: return Unpack<float>(bytes, stride, count, width, false);
        default: throw Exception("glTF: unknown component type");
    }
}

}  // namespace engine
