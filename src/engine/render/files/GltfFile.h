#pragma once

#include <cstdint>
#include <cstring>
#include <span>
#include <vector>

#include "engine/formats/Json.h"

namespace engine {

/// The container of a binary glTF file: its description and the arrays that it points to, checked against the file's
/// size. Gltf makes sense of it.
class GltfFile {
public:
    /// Borrows the bytes.
    explicit GltfFile(std::span<const std::uint8_t> file);

    const Json& Description() const { return _description; }

    /// The place in a list of the description that `index` names; -1 for null. Throws when the list is too short.
    int PlaceIn(std::string_view list, const Json& index) const;

    /// Like PlaceIn, but null throws too.
    const Json& Entry(std::string_view list, const Json& index) const;

    std::span<const std::uint8_t> View(const Json& index) const;

    /// An accessor as floats or glm vectors and matrices of floats. Components that it lacks are 1.
    template <class T> std::vector<T> Read(const Json& accessor) const {
        const std::vector<float> numbers = Numbers(accessor, sizeof(T) / sizeof(float));
        std::vector<T> values(numbers.size() * sizeof(float) / sizeof(T));
        if (!values.empty()) std::memcpy(static_cast<void*>(values.data()), numbers.data(), values.size() * sizeof(T));
        return values;
    }

private:
    std::vector<float> Numbers(const Json& accessor, std::size_t width) const;

    /// `count` elements of `width` numbers from where `source` points, stored as `format` says.
    std::vector<float> Elements(const Json& source, const Json& format, std::size_t count, std::size_t width) const;

    Json _description;
    std::span<const std::uint8_t> _binary;
};

}  // namespace engine
