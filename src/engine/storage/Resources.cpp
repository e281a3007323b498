#include "engine/storage/Resources.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <mutex>
#include <typeindex>

namespace engine {
namespace {

namespace fs = std::filesystem;

struct Library {
    std::mutex Mutex;
    std::string Root;
    std::map<std::tuple<std::string, std::string, std::type_index>, std::shared_ptr<const void>> Loaded;
};

/// Resources never change, so what was loaded may outlast a reset of the statics.
Library& TheLibrary() {
    static Library library;
    return library;
}

std::string DefaultRoot() {
    if (const char* folder = std::getenv("CHALKLINE_ASSETS"); folder && *folder) return folder;

    std::error_code ignored;
    for (fs::path place = fs::read_symlink("/proc/self/exe", ignored); place.has_relative_path();) {
        place = place.parent_path();
        if (fs::is_directory(place / "assets", ignored)) return place / "assets";
    }
    return "assets";
}

/// Names may come from a server or a recording; none of them leads out of the root.
bool StaysInside(const fs::path& name) {
    return name.is_relative() && name.native().find('\0') == std::string::npos &&
           std::ranges::find(name, "..") == name.end();
}

}  // namespace

std::string Resources::Root() {
    Library& library = TheLibrary();
    const std::lock_guard lock(library.Mutex);
    if (library.Root.empty()) library.Root = DefaultRoot();
    return library.Root;
}

void Resources::SetRoot(std::string folder) {
    Library& library = TheLibrary();
    const std::lock_guard lock(library.Mutex);
    library.Root = std::move(folder);
    library.Loaded.clear();
}

std::optional<std::string> Resources::Find(std::string_view name, std::string_view type) {
    if (!StaysInside(name)) return std::nullopt;

    const fs::path wanted = fs::path(Root()) / name;
    if (!type.empty()) {
        std::string path = wanted.string().append(type);
        return Files::Exists(path) ? std::optional(std::move(path)) : std::nullopt;
    }
    for (const std::string& path : Files::List(wanted.parent_path()))
        if (fs::path(path).stem() == wanted.filename()) return path;
    return std::nullopt;
}

std::vector<std::string> Resources::List(std::string_view folder, std::string_view type) {
    std::vector<std::string> names;
    if (!StaysInside(folder)) return names;

    for (const std::string& path : Files::List(fs::path(Root()) / folder, type))
        names.push_back(fs::path(folder) / fs::path(path).stem());
    std::ranges::sort(names);
    names.erase(std::unique(names.begin(), names.end()), names.end());
    return names;
}

void Resources::ReleaseUnused() {
    Library& library = TheLibrary();
    const std::lock_guard lock(library.Mutex);
    std::erase_if(library.Loaded, [](const auto& entry) { return entry.second.use_count() == 1; });
}

std::shared_ptr<const void> Resources::LoadShared(std::string_view name, std::string_view type,
                                                  const std::type_info& kind, Reader read) {
    Library& library = TheLibrary();
    const std::tuple key{std::string(name), std::string(type), std::type_index(kind)};
    {
        const std::lock_guard lock(library.Mutex);
        if (const auto found = library.Loaded.find(key); found != library.Loaded.end()) return found->second;
    }

    // Unlocked, because one resource may load another.
    const std::optional<std::string> path = Find(name, type);
    std::shared_ptr<const void> resource = path ? read(*path) : nullptr;

    const std::lock_guard lock(library.Mutex);
    return library.Loaded.try_emplace(key, std::move(resource)).first->second;
}

}  // namespace engine
