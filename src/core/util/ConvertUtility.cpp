#include "core/util/ConvertUtility.h"

#include "engine/base/Format.h"

namespace ConvertUtility {

std::int32_t Color2Int(engine::Color color) {
    const auto byte = [](float channel) {
        return static_cast<std::uint32_t>(engine::ToInt(engine::Clamp01(channel) * 255));
    };
    return static_cast<std::int32_t>(byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24);
}

engine::Color int2Color(std::int32_t value) {
    const auto channel = [value](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255; };
    return {channel(0), channel(8), channel(16), channel(24)};
}

std::string BytesToString(std::int64_t size) {
    if (size > SizeMB) return engine::Format("{0:F1}MB", static_cast<float>(size) / SizeMB);
    if (size > SizeKB) return engine::Format("{0:F1}KB", static_cast<float>(size) / SizeKB);
    return engine::Format("{0}B", size);
}

Networking::ErrorCode ResponseStatusToErrorCode(Networking::ResponseStatus status) {
    using Networking::ErrorCode;
    using enum Networking::ResponseStatus;
    constexpr std::int32_t ServerCodesStart = 9000;

    if (status == Ok) return ErrorCode::NoError;
    if (status == SpecificError) return ErrorCode::InternalServerError;
    if ((status >= UserDataNotFound && status <= UnknownDiscount) || status == BadPlayerName)
        return static_cast<ErrorCode>(ServerCodesStart + static_cast<std::int32_t>(status));
    return ErrorCode::UnknownError;
}

std::string ToRomanNumber(std::int32_t number) {
    constexpr struct {
        std::int32_t Value;
        const char* Text;
    } Numerals[] = {{1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"}, {90, "XC"}, {50, "L"},
                    {40, "XL"},  {10, "X"},   {9, "IX"},  {5, "V"},    {4, "IV"},  {1, "I"}};

    std::string text;
    for (const auto& numeral : Numerals)
        for (; number >= numeral.Value; number -= numeral.Value) text += numeral.Text;
    return text;
}

std::string XmlEscape(std::string_view text) {
    std::string escaped;
    escaped.reserve(text.size());
    for (const char c : text) {
        switch (c) {
            case '&': escaped += "&amp;"; break;
            case '<': escaped += "&lt;"; break;
            case '>': escaped += "&gt;"; break;
            case '"': escaped += "&quot;"; break;
            case '\'': escaped += "&apos;"; break;
            case '[':
            case ']':
            case '+':
            case '^': escaped += ' '; break;
            default: escaped += c;
        }
    }
    return escaped;
}

}  // namespace ConvertUtility
