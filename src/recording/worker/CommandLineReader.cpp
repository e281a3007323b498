/*
 * Reads the worker's options out of the program's arguments, and writes those arguments to the log
 * with the password hidden. The one argument that carries the marker is stripped of it and split
 * at the separator, and each item with exactly one equals sign becomes an entry of the map. The
 * lookups of a single value build that map anew on each call, so a warning about a malformed item
 * is repeated with each lookup. Items pass through a PasswordMask, in their order, before they are
 * logged.
 */
#include "recording/worker/CommandLineReader.h"

#include <algorithm>
#include <ranges>
#include <vector>

#include "engine/base/Log.h"
#include "engine/platform/App.h"

namespace {

using CommandLineReader::CUSTOM_ARGS_PREFIX;

constexpr std::string_view PasswordName = "Pass", Mask = "***";

bool HasMarker(const std::string& argument) {
    return argument.find(CUSTOM_ARGS_PREFIX) != std::string::npos;
}

std::string WithoutMarkers(std::string argument) {
    // The search starts over after each cut, so a marker that the cut itself joins together goes
    // too.
    for (std::size_t at; (at = argument.find(CUSTOM_ARGS_PREFIX)) != std::string::npos;) {
        argument.erase(at, CUSTOM_ARGS_PREFIX.size());
    }
    return argument;
}

/// Hides the password's value in every text that it is shown, in their order. A semicolon or a blank in a password
/// splits it, so the items after it are hidden too, up to the next one that has a name.
class PasswordMask {
public:
    std::string operator()(std::string_view item) {
        if (const std::size_t at = item.find(PasswordName); at != std::string_view::npos) {
            _isInPassword = true;
            return std::string(item.substr(0, at + PasswordName.size())) + "=" + std::string(Mask);
        }
        // After Pass=a;b;Label=north the item b has no equals sign and stays hidden, while
        // Label=north has one and ends the password.
        _isInPassword = _isInPassword && std::ranges::count(item, '=') != 1;
        return std::string(_isInPassword && !item.empty() ? Mask : item);
    }

private:
    bool _isInPassword = false;
};

std::vector<std::string> ItemsOf(std::string_view argument) {
    std::vector<std::string> items;
    for (const auto item : std::views::split(argument, CommandLineReader::CUSTOM_ARGS_SEPARATOR)) {
        items.emplace_back(item.begin(), item.end());
    }
    // Splitting an empty text gives no items, but GetCommandLine replaces the last character that
    // the items wrote, so it needs at least one.
    if (items.empty()) items.emplace_back();
    return items;
}

void Warn(std::string_view function, const std::string& text) {
    engine::Log::Warning("CommandLineReader - " + std::string(function) + "() - " + text);
}

}  // namespace

std::string CommandLineReader::GetCommandLine() {
    if (engine::App::Arguments().empty()) {
        engine::Log::Error("CommandLineReader - GetCommandLine() - Can't find any command line arguments!");
        return {};
    }

    std::string line;
    // One mask serves all arguments, because a blank in the password carries it over into the next
    // argument.
    PasswordMask mask;
    for (const std::string& argument : engine::App::Arguments()) {
        for (const std::string& item : ItemsOf(argument)) line += mask(item) + CUSTOM_ARGS_SEPARATOR;
        // Each item has brought a separator with it, and the last of them becomes the blank
        // between two arguments.
        line.back() = ' ';
    }
    line.pop_back();
    return line;
}

std::map<std::string, std::string> CommandLineReader::GetCustomArguments() {
    const std::vector<std::string>& arguments = engine::App::Arguments();
    if (const auto count = std::ranges::count_if(arguments, HasMarker); count != 1) {
        Warn("GetCustomArguments", "Can't retrieve any custom arguments in the command line [" +
                                       (arguments.empty() ? "" : GetCommandLine()) +
                                       "]. Exception: " + std::to_string(count) + " arguments carry the marker");
        return {};
    }

    std::map<std::string, std::string> options;
    PasswordMask mask;
    for (const std::string& item : ItemsOf(WithoutMarkers(*std::ranges::find_if(arguments, HasMarker)))) {
        const std::string shown = mask(item);
        const std::size_t equals = item.find('=');
        // A value cannot hold an equals sign: a=b=c is dropped like an item with none, and so is
        // the empty item after a closing semicolon.
        if (std::ranges::count(item, '=') != 1) {
            Warn("GetCustomArguments", "The custom argument [" + shown + "] seem to be malformed.");
        } else if (!options.insert_or_assign(item.substr(0, equals), item.substr(equals + 1)).second) {
            Warn("GetCustomArguments", "The custom argument [" + shown + "] replaces an earlier one.");
        }
    }
    return options;
}

std::optional<std::string> CommandLineReader::TryGetCustomArgument(const std::string& name) {
    const auto options = GetCustomArguments();
    const auto found = options.find(name);
    return found == options.end() ? std::nullopt : std::optional(found->second);
}

std::string CommandLineReader::GetCustomArgument(const std::string& name) {
    const std::optional<std::string> value = TryGetCustomArgument(name);
    // An option given as Name= has an empty value and brings no warning here; only a missing one
    // does.
    if (!value) {
        Warn("GetCustomArgument",
             "Can't retrieve any custom argument named [" + name + "] in the command line [" + GetCommandLine() + "].");
    }
    return value.value_or("");
}
