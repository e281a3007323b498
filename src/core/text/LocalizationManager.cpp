#include "core/text/LocalizationManager.h"

#include <set>

#include "core/runtime/IBugReportService.h"
#include "core/text/LocalizationTable.h"
#include "core/types/ErrorCode.h"
#include "core/util/TimeUtility.h"
#include "engine/base/Log.h"
#include "engine/base/Statics.h"
#include "engine/base/Strings.h"
#include "engine/input/Input.h"
#include "engine/platform/Device.h"
#include "engine/storage/Prefs.h"

using engine::Prefs;

namespace {

constexpr LanguageInfo AllLanguages[] = {
    {Language::EnglishUS, "English (US)", "EN"}, {Language::EnglishGB, "English (GB)", "GB"},
    {Language::German, "Deutsch", "DE"},         {Language::SpanishES, "Español", "ES"},
    {Language::Portuguese, "Português", "BR"},   {Language::Italian, "Italiano", "IT"},
    {Language::French, "Français", "FR"},        {Language::Russian, "Русский", "RU"},
    {Language::Japanese, "日本語", "JA"},
};

struct State {
    std::optional<::Language> Language;
    std::optional<LocalizationTable> Texts;
    std::optional<LocalizationTable> English;
    std::set<std::string> Reported;
} state;

const engine::StaticReset forgetLanguage{[] { state = {}; }};

const LocalizationTable& Texts() {
    if (!state.Texts) state.Texts = LocalizationTable::Load(LocalizationManager::CurrentLanguageSuffix());
    return *state.Texts;
}

const LocalizationTable& English() {
    if (!state.English) state.English = LocalizationTable::Load("EN");
    return *state.English;
}

void ReportMissing(std::string_view key) {
    const std::string message =
        engine::Format("Localization key '{0}' not found for {1}", key, LocalizationManager::CurrentLanguageSuffix());
    if (!state.Reported.insert(message).second) return;

    if (IBugReportService::Current) {
        IBugReportService::Current->SendAutoReport(message);
    } else {
        engine::Log::Once(engine::LogLevel::Warning, message);
    }
}

const std::string* FindErrorText(Networking::ErrorCode code, std::string_view suffix) {
    return Texts().Find(engine::Format("ErrorCode.{0}{1}", code, suffix));
}

std::string_view RussianPluralSuffix(std::int64_t count) {
    const std::int64_t lastTwoDigits = count % 100;
    const std::int64_t lastDigit = count % 10;
    if (lastTwoDigits >= 10 && lastTwoDigits <= 20) return ".pl1";
    if (lastDigit == 1) return ".sg";
    return lastDigit >= 2 && lastDigit <= 4 ? ".pl2" : ".pl1";
}

}  // namespace

std::string LocalizationManager::TextEx(std::string_view key, bool checkExistance) {
    if (key.empty() && !Texts().IsEmpty()) return {};
    if (const std::string* text = Texts().Find(key)) return *text;

    if (checkExistance) ReportMissing(key);
    const std::string* english = English().Find(key);
    return english ? *english : std::string(key) + " null";
}

std::string LocalizationManager::Text(std::string_view touchScreenKey, std::string_view keyboardKey,
                                      std::string_view gamepadKey) {
    if (!gamepadKey.empty() && engine::Input::IsGamepadActive()) return Text(gamepadKey);
    return keyboardKey.empty() ? Text(touchScreenKey) : TextTouchKeyboard(touchScreenKey, keyboardKey);
}

std::string LocalizationManager::TextTouchKeyboard(std::string_view touchKey, std::string_view keyboardKey) {
    const engine::Device& device = engine::Device::Current();
    return Text(device.Kind() != engine::DeviceKind::Desktop && device.HasTouch() ? touchKey : keyboardKey);
}

std::string LocalizationManager::Count(std::string_view prefix, std::int64_t count) {
    return Text(GetKeyForCount(CurrentLanguage(), prefix, count));
}

std::string LocalizationManager::Counted(std::string_view prefix, std::int64_t count) {
    return engine::Format("{0} {1}", count, Count(prefix, count));
}

std::string LocalizationManager::GetKeyForCount(Language language, std::string_view prefix, std::int64_t count) {
    std::string key(prefix);
    if (language == Language::Russian) return key.append(RussianPluralSuffix(count));
    return key.append(count == 1 ? ".sg" : ".pl");
}

std::string LocalizationManager::GetOrdinalSuffix(std::int32_t number) {
    const bool isTeen = number / 10 % 10 == 1;
    switch (isTeen ? 0 : number % 10) {
        case 1: return Text("ordsfx.1st");
        case 2: return Text("ordsfx.2nd");
        case 3: return Text("ordsfx.3rd");
        default: return Text("ordsfx.nth");
    }
}

std::string LocalizationManager::TimeSpan(std::int64_t milliseconds) {
    const std::int64_t weeks = milliseconds / TimeUtility::WeekLength;
    return weeks > 0 ? Counted("datetime.week", weeks) : std::string();
}

std::string LocalizationManager::Text(Networking::ErrorCode code) {
    const std::string* own = FindErrorText(code, "");
    return own ? *own : Text("ErrorMessage.Title");
}

std::string LocalizationManager::GetErrorDescription(Networking::ErrorCode code) {
    const std::string* own = FindErrorText(code, ".Description");
    return own ? *own : Text("ErrorMessage.Reload");
}

std::string LocalizationManager::GetErrorAction(Networking::ErrorCode code) {
    const std::string* own = FindErrorText(code, ".Action");
    return own ? *own : "Ok";
}

std::span<const LanguageInfo> LocalizationManager::Languages() {
    return AllLanguages;
}

Language LocalizationManager::CurrentLanguage() {
    if (!state.Language) {
        state.Language = StringToLanguage(Prefs::GetString(LanguagePrefsKey, engine::Device::Current().Region));
    }
    return *state.Language;
}

void LocalizationManager::SetCurrentLanguage(Language language) {
    if (state.Language == language) return;

    state.Language = language;
    state.Texts.reset();
    LanguageChanged.Raise();
    Prefs::SetString(LanguagePrefsKey, LanguageToString(language));
    Prefs::Save();
}

void LocalizationManager::LoadSettings() {
    if (Prefs::Has(LanguagePrefsKey)) SetCurrentLanguage(StringToLanguage(Prefs::GetString(LanguagePrefsKey)));
}

Language LocalizationManager::StringToLanguage(std::string_view code) {
    const auto* found = std::ranges::find(AllLanguages, code, &LanguageInfo::Code);
    return found == std::end(AllLanguages) ? Language::EnglishUS : found->Language;
}

std::string_view LocalizationManager::LanguageToString(Language language) {
    const auto* found = std::ranges::find(AllLanguages, language, &LanguageInfo::Language);
    return found == std::end(AllLanguages) ? "EN" : found->Code;
}
