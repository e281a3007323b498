#include "core/util/ExtentionMethods.h"

#include "engine/Log.h"
#include "engine/Utf8.h"

namespace ExtentionMethods {

void FillWithRange(std::vector<std::int32_t>& list, std::int32_t from, std::int32_t to) {
    if (to < from) engine::Log::Error("Wrong Range!");
    for (std::int64_t number = from; number <= to; ++number) list.push_back(static_cast<std::int32_t>(number));
}

std::int32_t LinesCount(std::string_view text) {
    return static_cast<std::int32_t>(std::ranges::count(text, '\n')) + 1;
}

std::string GetSubstringWithMaxIndex(std::string_view text, std::size_t max) {
    return std::string(engine::Utf8::Left(text, max));
}

}  // namespace ExtentionMethods
