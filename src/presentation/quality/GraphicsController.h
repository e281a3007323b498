#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/scene/Component.h"
#include "presentation/quality/QualityFPSMeasurment.h"

class FPSCounter;

/// Chooses the quality level from measured frame rates, unless the player has chosen one, and keeps his choice of
/// antialiasing. In a match the level changes only between points. `Grid::GraphicsController`.
class GraphicsController : public engine::Component {
public:
    using QualityLevel = Performance::QualityLevel;
    using QualitySwitchType = Performance::QualitySwitchType;
    using QualityFPSMeasurment = Performance::QualityFPSMeasurment;

    enum class QualitySwitchMode { Manual, Auto };
    enum class PerformanceCheckType { None, Initial, Start, Match };

    /// Set by a program whose frames are timed by a real display. Tests, scripts and pictures make no checks.
    static inline bool AreChecksAllowed = false;

    /// The device is slower than it has been. The main screen tells the player, and clears it.
    bool IsDisplayLowBatteryNotification = false;

    ~GraphicsController() override;

    ::FPSCounter& FPSCounter() const { return *_FPSCounter; }

    /// Drops a check that is under way. In manual mode only the initial one is made.
    void StartPerformanceCheck(PerformanceCheckType type);
    const std::optional<QualityFPSMeasurment>& CurrnetFPSMeasurment() const { return _currentFPSMeasurment; }

    // The level

    static QualityLevel GetQualityLevel();
    static void SetQualityLevel(QualityLevel level, bool isPlayersChoice);

    /// Automatic until the player chooses a level.
    static QualitySwitchMode GraphicsQualitySwitchMode();
    static void SetGraphicsQualitySwitchMode(QualitySwitchMode mode);

    static std::string_view GetQualitySettingsName(int index);
    static std::string GetGraphicsQualitySettingsLog();

    // What earlier checks found, the oldest first

    const std::vector<QualityFPSMeasurment>& FPSMeasurmentsTable() const { return _table; }
    void ClearFPSMeasurmentTable();

    /// A stored table that cannot be read is empty.
    static std::vector<QualityFPSMeasurment> GetFPSMeasurments();
    static void SaveFPSMeasurments(const std::vector<QualityFPSMeasurment>& table);
    /// The table as text, with a line for each row.
    static std::string Describe(std::span<const QualityFPSMeasurment> table);

    // Antialiasing, in samples a pixel

    static int GetAntialiasingValue();
    static bool IsCustomAntialiasingValue();
    /// The player's stored choice, or else the value in force.
    static int GetCustomAntialiasingValue();
    static void SetAntialiasing(int value, bool isSave);
    /// Puts the player's stored choice in force. On a phone this does nothing.
    static void TryApplyCustomAntialiasingSettings();

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnApplicationQuit() override { SaveFPSMeasurments(_table); }
    void OnApplicationPause(bool isPaused) override;

private:
    void OnMatchStart();
    void OnNewServe();
    void OnMatchEnd();

    void Measure(float seconds, PerformanceCheckType type);
    void OnMatchFPSMeasurmentEnd(float fps);
    void EvaluateDeferred();
    void OnFPSMeasurmentEnd(float fps, PerformanceCheckType type);
    QualitySwitchType AdjustQualitySettingsIfPossible(const QualityFPSMeasurment& check, PerformanceCheckType type);
    const QualityFPSMeasurment* FindSimilarTransition(const QualityFPSMeasurment& check) const;
    void WarnIfTooSlow(const QualityFPSMeasurment& check, PerformanceCheckType type);
    engine::Routine WarnOfWeakDevice();

    ::FPSCounter* _FPSCounter = nullptr;  // on the same object
    std::optional<QualityFPSMeasurment> _currentFPSMeasurment;
    std::vector<QualityFPSMeasurment> _table;
    std::optional<float> _deferredFps;  // measured during a point
};
