/*
 * Converts versions from and to text with points. Absent marks a part that was not given, and both
 * directions respect it, so "1.2" does not turn into "1.2.0".
 */
#include "core/util/Version.h"

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

std::optional<Version> Version::TryParse(std::string_view text) {
    Version version;
    // In the order of the text; parts without a piece keep their defaults.
    std::int32_t* const numbers[] = {&version.Major, &version.Minor, &version.Build, &version.Revision};

    const std::vector<std::string_view> pieces = engine::Split(text, '.');
    if (pieces.size() < 2 || pieces.size() > std::size(numbers)) return std::nullopt;

    for (std::size_t i = 0; i < pieces.size(); ++i) {
        *numbers[i] = engine::ParseNumber<std::int32_t>(pieces[i]).value_or(Absent);
        // Refuses pieces that are no numbers as well as negative ones, so a parsed Absent can only
        // mean a missing part.
        if (*numbers[i] < 0) return std::nullopt;
    }
    return version;
}

// Without a Build the Revision is not written either, even if it is set.
std::string Version::ToString() const {
    const char* format = Build == Absent ? "{0}.{1}" : Revision == Absent ? "{0}.{1}.{2}" : "{0}.{1}.{2}.{3}";
    return engine::Format(format, Major, Minor, Build, Revision);
}
