#pragma once

#include <cstdint>
#include <cstring>
#include <nlohmann/json.hpp>
#include <span>
#include <vector>

namespace engine {

/// The container of a binary glTF file: its description and the arrays that it points to, checked against the file's
/// size. Private to Gltf.cpp.
class GltfFile {
public:
    /// Borrows the bytes.
    explicit GltfFile(std::span<const std::uint8_t> file);

    const nlohmann::json& Description() const { return _description; }

    std::span<const std::uint8_t> View(std::size_t index) const;

    /// An accessor as floats or glm vectors and matrices of floats. Components that it lacks are 1.
    template <class T> std::vector<T> Read(std::size_t accessor) const {
        const std::vector<float> numbers = Numbers(accessor, sizeof(T) / sizeof(float));
        std::vector<T> values(numbers.size() * sizeof(float) / sizeof(T));
        if (!values.empty()) std::memcpy(static_cast<void*>(values.data()), numbers.data(), values.size() * sizeof(T));
        return values;
    }

private:
    std::vector<float> Numbers(std::size_t accessor, std::size_t width) const;

    /// `count` elements of `width` numbers from where `source` points, stored as `format` says.
    std::vector<float> Elements(const nlohmann::json& source, const nlohmann::json& format, std::size_t count,
                                std::size_t width) const;

    nlohmann::json _description;
    std::span<const std::uint8_t> _binary;
};

}  // namespace engine
