/*
 * Turns each event into one line of JSON, appends it to the file at Path() and then raises
 * Recorded_E with the same object. Record builds the line; Append finds room for it and writes it.
 */
#include "services/analytics/AnalyticsJournal.h"

#include <filesystem>
#include <fstream>

#include "core/util/TimeUtility.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"

std::string AnalyticsJournal::Path() {
    return engine::Files::SavesPath("/analytics.jsonl");
}

void AnalyticsJournal::Record(std::string_view channel, std::string_view event, std::optional<float> value,
                              const EventParameters& parameters) {
    engine::Json line =
        engine::Json::Object{{"time", TimeUtility::UnixTimeStampNow()}, {"channel", channel}, {"event", event}};
    if (value) line.Set("value", *value);
    line.Set("parameters", parameters.Table());

    if (!Append(engine::Log::WithoutSecrets(line.ToString()) + "\n"))
        engine::Log::Once(engine::LogLevel::Warning, "The analytics cannot be written");
    Recorded_E.Raise(line);
}

bool AnalyticsJournal::Append(const std::string& line) {
    const std::string path = Path();
    std::error_code error;
    const std::uintmax_t size = std::filesystem::file_size(path, error);
    if (error) {
        // The size cannot be read before the file exists. Creating the folder sets error anew, so
        // a first write is not taken for a failure.
        std::filesystem::create_directories(engine::Files::Root(), error);
    } else if (size + line.size() > MaxFileBytes) {
        // With 2,499,900 bytes in the file a line of 100 still fits, and one of 101 starts a new
        // file. If the rename fails, error stays set and the line is not written.
        std::filesystem::rename(path, path + ".old", error);
    }
    return !error && (std::ofstream(path, std::ios::app) << line << std::flush);
}
