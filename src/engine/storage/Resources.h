#pragma once

#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/storage/Files.h"

namespace engine {

/// The read-only files that ship with the game, below `assets/`. A resource's name is its path there without the file
/// type: "Localization/Main.EN". Where two files differ only in their type, `type` (".vert") chooses.
/// What is missing is none, without a line in the log: the caller knows whether that is an error. Any thread may load.
class Resources {
public:
    using Text = std::string;

    /// $CHALKLINE_ASSETS, else the first folder "assets" on the way up from the program's file.
    static std::string Root();
    /// Empty goes back to the usual root. Forgets what was loaded.
    static void SetRoot(std::string folder);

    /// The path of the resource's file, for loaders that read it themselves.
    static std::optional<std::string> Find(std::string_view name, std::string_view type = {});

    /// The names of the resources directly in a folder, sorted.
    static std::vector<std::string> List(std::string_view folder, std::string_view type = {});

    /// Reads a resource once and shares it from then on. T is Text, Bytes, or has `static T Parse(std::string_view)`
    /// for the file's content, like Json and Xml.
    template <class T> static std::shared_ptr<const T> Load(std::string_view name, std::string_view type = {}) {
        return std::static_pointer_cast<const T>(LoadShared(name, type, typeid(T), &ReadFile<T>));
    }

    /// Forgets what nobody holds any more; whoever asks for it reads its file again.
    static void ReleaseUnused();

private:
    using Reader = std::shared_ptr<const void> (*)(const std::string& path);

    static std::shared_ptr<const void> LoadShared(std::string_view name, std::string_view type,
                                                  const std::type_info& kind, Reader read);

    template <class T> static std::shared_ptr<const void> ReadFile(const std::string& path) {
        if constexpr (std::same_as<T, Bytes>)
            return std::make_shared<T>(Files::Read(path));
        else if constexpr (std::same_as<T, Text>)
            return std::make_shared<T>(Files::ReadText(path).value());
        else
            return std::make_shared<T>(T::Parse(Files::ReadText(path).value()));
    }
};

}  // namespace engine
