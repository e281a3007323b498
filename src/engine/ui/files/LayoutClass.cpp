#include "engine/ui/files/LayoutClass.h"

#include <map>

namespace engine {
namespace {

std::map<std::string, LayoutClassInfo, std::less<>>& Classes() {
    static std::map<std::string, LayoutClassInfo, std::less<>> classes;
    return classes;
}

}  // namespace

const LayoutClassInfo* LayoutClassInfo::Find(std::string_view name) {
    const auto found = Classes().find(name);
    return found == Classes().end() ? nullptr : &found->second;
}

void LayoutClassInfo::Register(LayoutClassInfo info) {
    const std::string name = info.Name;
    if (!Classes().emplace(name, std::move(info)).second)
        throw Exception("Two layout classes are called " + name + ".");
}

}  // namespace engine
