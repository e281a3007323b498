#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/base/Format.h"

namespace Networking {
enum class ErrorCode;
}

enum class Language { EnglishUS, German, SpanishES, Russian, Japanese, French, EnglishGB, Portuguese, Italian };
ENUM_NAMES(Language, EnglishUS, German, SpanishES, Russian, Japanese, French, EnglishGB, Portuguese, Italian)

struct LanguageInfo {
    ::Language Language;
    std::string_view Text;  // its own name for itself
    std::string_view Code;  // of its files and in the preferences
};

/// Every text that the player reads, by its key. LocalizationTable tells how the files look. Main thread only.
class LocalizationManager {
public:
    static constexpr std::string_view LanguagePrefsKey = "options.language";

    static inline engine::Event<> LanguageChanged;

    /// A key that the language lacks is reported as a bug, once, and gives the English text, or else "<key> null".
    static std::string Text(std::string_view key) { return TextEx(key, /*checkExistance*/ true); }
    static std::string TextEx(std::string_view key, bool checkExistance);

    template <class... Arguments> static std::string Format(std::string_view key, const Arguments&... arguments) {
        return engine::Format(Text(key), arguments...);
    }

    /// The wording for the device in the player's hands. An empty key means that it has none of its own.
    static std::string Text(std::string_view touchScreenKey, std::string_view keyboardKey, std::string_view gamepadKey);
    static std::string TextTouchKeyboard(std::string_view touchKey, std::string_view keyboardKey);

    static std::string TextWithAlertStyle(std::string_view key) { return WithAlertStyle(Text(key)); }
    template <class... Arguments>
    static std::string FormatWithAlertStyle(std::string_view key, const Arguments&... arguments) {
        return WithAlertStyle(Format(key, arguments...));
    }

    /// The singular or plural that goes with the count, without the count.
    static std::string Count(std::string_view prefix, std::int64_t count);
    /// The same with the count in front: "3 weeks".
    static std::string Counted(std::string_view prefix, std::int64_t count);
    static std::string GetKeyForCount(Language language, std::string_view prefix, std::int64_t count);
    /// Two words of a phrase, or two sentences: Japanese writes no blank between them.
    static std::string Join(std::string_view first, std::string_view second);
    /// The "nd" of "2nd".
    static std::string GetOrdinalSuffix(std::int32_t number);
    /// Whole weeks; empty for less than one.
    static std::string TimeSpan(std::int64_t milliseconds);

    // Title, explanation and button of the error window; general ones for a code that has none of its own.
    static std::string Text(Networking::ErrorCode code);
    static std::string GetErrorDescription(Networking::ErrorCode code);
    static std::string GetErrorAction(Networking::ErrorCode code);

    /// In the order in which the player sees them.
    static std::span<const LanguageInfo> Languages();
    /// The player's choice, or else that of the device's region.
    static Language CurrentLanguage();
    /// Also stores the choice.
    static void SetCurrentLanguage(Language language);
    static std::string_view CurrentLanguageSuffix() { return LanguageToString(CurrentLanguage()); }
    /// Takes the stored choice, if there is one.
    static void LoadSettings();

    /// Both give English (US) for what they do not know.
    static Language StringToLanguage(std::string_view code);
    static std::string_view LanguageToString(Language language);

private:
    static std::string WithAlertStyle(const std::string& text) { return "<style=alert>" + text + "</style>"; }
};
