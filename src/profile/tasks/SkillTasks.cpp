/*
 * Spends skill points on upgrades, or resets the skills to get points back. Both tasks change the
 * profile and tell the controller before they send the request, so the player sees the result
 * without waiting. The reply then serves to compare the wallets. A failed request ends the
 * routine, but nothing here takes the local change back.
 */
#include "profile/tasks/SkillTasks.h"

#include "backend/messages/ProfileMessages.h"
#include "core/runtime/IBugReportService.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/SkillPoints.h"
#include "data/skills/UserParametrInfo.h"
#include "services/analytics/AnalyticsHelper.h"

engine::Routine UpgradeSkillsTask::Perform() {
    // Read before the upgrades, because the points spent are found by subtraction: with 10 before
    // and 7 after, analytics gets 3.
    const std::int32_t hadSkillPoints = _controller.AvailableSkillPoints();
    const std::int32_t oldLevel = _controller.PlayerLevel();
    Networking::Messages::AugmentSkillsRequest message;
    // The message holds the skill points spent on each skill, not the levels added.
    for (const auto& [skill, levels] : _deltas)
        message.Deltas[Data::UserParametrInfo::Of(skill).FieldName] = Upgrade(skill, levels);

    Profile().RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
    Profile().RecalculateLevel();
    // Upgrading is not expected to change the level. If it does, a report goes out and the upgrade
    // still continues.
    if (_controller.PlayerLevel() != oldLevel) {
        Grid::BugReporter->SendAutoReport(
            engine::Format("Level unexpectedly changed from {0} to {1}", oldLevel, _controller.PlayerLevel()),
            engine::ToJson(message.Deltas).ToString());
    }
    _controller.OnAvailableSkillPointsChanged(_controller.AvailableSkillPoints());
    const auto request = Send(message);
    Utilities::AnalyticsHelper::SpentSkillPoints("Upgrade", hadSkillPoints - _controller.AvailableSkillPoints());
    co_await request;
    if (FailedWith(*request)) co_return;

    if (const auto server = CurrencyOf(*request); server && Profile().Currency != *server) {
        // Must come before ReplaceCurrency, which overwrites the client's wallet that this report
        // shows. A reply without a wallet skips both.
        Grid::BugReporter->SendAutoReport(
            "AugmentSkills out of sync",
            engine::Format("\nClient:\n{0}\nServer:\n{1}\nDelta:\n{2}\nRaw:\n{3}\nHad skill points:{4}",
                           engine::ToJson(Profile().Currency), engine::ToJson(*server), engine::ToJson(_deltas),
                           engine::ToJson(message.Deltas), hadSkillPoints));
        _controller.ReplaceCurrency(*server);
    }
    _controller.OnSkillsUpgraded();
    SetCompleted();
}

// Checks its own result: a skill at 12 that is raised by 3 must then be 15. Any other value is
// reported, but the price is returned all the same.
std::int32_t UpgradeSkillsTask::Upgrade(SkillPointType skill, std::int32_t levels) {
    const Data::PlayerSkills before = Profile().Skills;
    const std::int32_t price = PlayerDataUtility::UpgradeSkill(Profile(), skill, levels);

    const std::int32_t startValue = before.GetSkillValue(skill), newValue = _controller.GetSkillValue(skill);
    if (newValue != startValue + levels) {
        Grid::BugReporter->SendAutoReport(
            engine::Format("{0} upgrade from {1} + {2} failed", skill, startValue, levels),
            engine::Format("\nOld points: {0}\nNew value: {1}", before.GetSkillPoints(skill), newValue));
    }
    return price;
}

engine::Routine ResetSkillsTask::Perform() {
    const std::int32_t hadSkillPoints = _controller.AvailableSkillPoints();
    const auto reset = [&] {
        PlayerDataUtility::ResetSkills(Profile(), _controller.ServerTime());
        _controller.OnGoldCoinsCountChanged();
        _controller.OnAvailableSkillPointsChanged(_controller.AvailableSkillPoints());
    };
    const auto report = [](const std::exception& exception) {
        Grid::BugReporter->SendExceptionAutoReport("ResetSkillsTask", exception, {});
    };
    // If the reset throws, the exception is reported and the task ends before a request is sent.
    if (!TryApply(reset, report)) co_return;

    const auto request = Send(Networking::Messages::ResetSkillsRequest());
    // The gain is the difference: 4 points before and 30 after are logged as 26.
    Utilities::AnalyticsHelper::AcquireSkillPoints("Reset", _controller.AvailableSkillPoints() - hadSkillPoints);
    co_await request;
    if (FailedWith(*request)) co_return;

    _controller.CheckCurrency(CurrencyOf(*request), "ResetSkills out of sync", "Price",
                              GameConfig::ResetSkillsPrice.ToString());
    SetCompleted();
    Utilities::AnalyticsHelper::ResetSkills();
}
