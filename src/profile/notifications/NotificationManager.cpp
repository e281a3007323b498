#include "profile/notifications/NotificationManager.h"

#include "backend/requests/IBackend.h"
#include "backend/tasks/AbstractNetworkTask.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Statics.h"
#include "engine/scene/Scene.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationQueue.h"
#include "profile/notifications/Notifications.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/UIScreen.h"
#include "ui/framework/windows/WindowWaits.h"

namespace {

constexpr std::string_view MainScreenId = "MainScreen";

NotificationQueue queue;
const engine::StaticReset forgetQueue{[] { queue = {}; }};

template <class Kind> NotificationPtr ReadRecord(const engine::Json& message) {
    const auto record = std::make_shared<Kind>();
    if constexpr (engine::Described<Kind>) engine::ReadJson(message, *record);
    engine::ReadJson(message["ID"], record->Id);
    return record;
}

/// The profile stores what these say, so they are confirmed without waiting for a window.
bool IsConfirmedOnArrival(const Notification& record) {
    return record.Type == NotificationType::IAPDiscount || record.Type == NotificationType::IAPPrice ||
           record.Type == NotificationType::OfferCompleted;
}

/// If these were read twice, they would pay a prize again or remove the player from the next club.
bool CountsOnce(const Notification& record) {
    return IsConfirmedOnArrival(record) || record.Type == NotificationType::LeagueEnd ||
           record.Type == NotificationType::TournamentEnded || record.Type == NotificationType::Kicked;
}

/// Tells the server that the player knows these; until then it repeats them with every reply. If that fails, the player
/// sees them again, except for those that count once, which are only confirmed again. Returns none if no notification
/// has a number.
Networking::RequestTaskPtr<> SendConfirmation(std::vector<NotificationPtr> records) {
    std::erase_if(records, [](const NotificationPtr& record) { return !record->Id; });
    if (records.empty()) return nullptr;

    Networking::Messages::ConfirmReadNotificationsRequest message;
    for (const NotificationPtr& record : records) {
        message.Ids.push_back(*record->Id);
        queue.MarkRead(record);
    }
    const auto request = Grid::Backend->SendRequest(message);
    request->ContinueWith([records](Networking::IRequestTask<>& answered) {
        const bool hasFailed = answered.Outcome() != Networking::ErrorCode::NoError;
        for (const NotificationPtr& record : records) queue.Forget(record, hasFailed && CountsOnce(*record));
    });
    return request;
}

/// If its window fails, this returns none, so that the next notifications are not held up.
UIWindow* TryShowWindow(Notification& record) {
    try {
        return record.ShowWindow();
    } catch (const std::exception& exception) {
        Grid::BugReporter->SendAutoReport(engine::Format("Cannot show notification '{0}'", record.Type),
                                          exception.what());
        UIManager::CloseAllWindows();
        return nullptr;
    }
}

}  // namespace

class NotificationManager::ConfirmReadMessagesTask : public Networking::AbstractNetworkTask<> {
public:
    explicit ConfirmReadMessagesTask(NotificationPtr record) : _record(std::move(record)) {}

private:
    void Start() override { Run(Confirm()); }

    engine::Routine Confirm() {
        std::vector<NotificationPtr> records(1, _record);
        if (const auto* merged = _record->As<ICompositeNotification>())
            std::ranges::copy(merged->OriginalMessages, std::back_inserter(records));
        for (const NotificationPtr& record : records) queue.Remove(record);

        const auto request = SendConfirmation(std::move(records));
        co_await request;
        SetCompleted();
    }

    const NotificationPtr _record;
};

void NotificationManager::Initialize() {
    engine::SceneObject& object = engine::Scenes::Active().Create("Notification Manager");
    engine::Scenes::KeepAcrossLoads(object);
    _instance = &object.Add<NotificationManager>();
}

void NotificationManager::OnEnable() {
    WhileEnabled += EnviromentController::ClubLoaded.Connect([](const EnviromentController::ClubLoadedEventArgs& club) {
        if (!club.IsFirstTime) ShowNotifications();
    });
}

void NotificationManager::ResetState() {
    queue = {};
    if (_instance) _instance->_showing.Stop();
}

NotificationPtr NotificationManager::ConvertRawMessageToNotification(const engine::Json& message) {
    using namespace Data::Notifications;
    static const std::map<std::string_view, NotificationPtr (*)(const engine::Json&)> readers{
        {NotificationType::IAPDiscount, ReadRecord<IAPDiscountNotification>},
        {NotificationType::Kicked, ReadRecord<KickedNotification>},
        {NotificationType::LeagueEnd, ReadRecord<LeagueEndedNotification>},
        {NotificationType::Text, ReadRecord<TextMessageNotification>},
        {NotificationType::OfferCompleted, ReadRecord<OfferCompletedNotification>},
        {NotificationType::SpecialOffer, ReadRecord<SpecialOfferNotification>},
        {NotificationType::Update, ReadRecord<UpdateNotification>},
        {NotificationType::IAPPrice, ReadRecord<IAPPriceNotification>},
        {NotificationType::LevelUp, ReadRecord<LevelUpNotification>},
        {NotificationType::Discount, ReadRecord<DiscountNotification>},
        {NotificationType::TournamentEnded, ReadRecord<TournamentEndedNotification>},
        {NotificationType::BetaTestGift, ReadRecord<BetaTestGiftNotification>},
    };

    const auto type = message["Type"].As<std::string>();
    const auto reader = readers.find(type);
    if (reader == readers.end()) {
        engine::Log::Warning(engine::Format("Unknown notification type '{0}'", type));
        return nullptr;
    }

    const NotificationPtr record = reader->second(message);
    const auto leagueEnd = std::dynamic_pointer_cast<LeagueEndedNotification>(record);
    if (leagueEnd && leagueEnd->Statistics.IsSprint()) leagueEnd->Statistics.Place = leagueEnd->Statistics.Loses + 1;
    return record;
}

void NotificationManager::ReadNotifications(std::span<const engine::Json> messages, bool onStart) {
    std::vector<NotificationPtr> batch, confirmedAtOnce;
    for (const engine::Json& message : messages) {
        const NotificationPtr record = ConvertRawMessageToNotification(message);
        if (!record) continue;
        if (queue.TakeUnconfirmed(*record)) {
            confirmedAtOnce.push_back(record);
            continue;
        }

        if (onStart && record->Type == NotificationType::LeagueEnd) {
            // If several leagues have ended while the player was away, only the last one is shown.
            const auto earlier = std::ranges::find(batch, record->Type, &Notification::Type);
            if (earlier != batch.end()) {
                confirmedAtOnce.push_back(*earlier);
                batch.erase(earlier);
            }
        } else if (IsConfirmedOnArrival(*record) && !queue.IsRegistered(*record)) {
            confirmedAtOnce.push_back(record);
        }
        batch.push_back(record);
    }

    for (const NotificationPtr& record : batch) {
        if (!queue.Add(record)) continue;
        NotificationReceived.Raise(record, onStart);

        const auto* leagueEnd = record->As<LeagueEndedNotification>();
        if (leagueEnd && leagueEnd->Reward.Level > Grid::PLC->LeagueLevel())
            Register(std::make_shared<Data::Notifications::PromotionNotification>(leagueEnd->Reward.Level), onStart);
    }
    SendConfirmation(std::move(confirmedAtOnce));
    TryShowNotificationsIfMainScreen();
}

void NotificationManager::Register(const NotificationPtr& record, bool onStart) {
    if (queue.Add(record)) NotificationReceived.Raise(record, onStart);
}

void NotificationManager::AddCustomNotificatons(const std::vector<NotificationPtr>& records, bool riseEvent) {
    for (const NotificationPtr& record : records) {
        queue.Add(record);
        if (riseEvent) NotificationReceived.Raise(record, /*onStart*/ false);
    }
    TryShowNotificationsIfMainScreen();
}

Networking::NetworkTaskPtr<> NotificationManager::RemoveNotification(NotificationPtr record) {
    AutobugAssertation::IsNotNull(record, "notification cannot be null");
    return Networking::StartTask<ConfirmReadMessagesTask>(std::move(record));
}

void NotificationManager::OnCompleteTutorial() {
    queue.RemoveType(NotificationType::Update);
}

bool NotificationManager::HasNotifications() {
    return (TutorialManager::IsTutorialComplete && queue.HasPending()) ||
           !Grid::PLC->PlayerData->CompletedOffers.empty();
}

bool NotificationManager::HasVisibleNotifications() {
    return std::ranges::any_of(queue.Active(), [](const NotificationPtr& record) {
        return record->Type != NotificationType::IAPDiscount && record->Type != NotificationType::Discount;
    });
}

const std::vector<NotificationPtr>& NotificationManager::ActiveNotifications() {
    return queue.Active();
}

void NotificationManager::TryShowNotificationsIfMainScreen() {
    if (!UIManager::IsInitialized() || TutorialManager::isOpenedStepsExist()) return;
    if (UIManager::GetLastOpenWindowType() != WindowType::None) return;

    if (UI::UIScreen::CurrentScreenId() == MainScreenId && !Grid::SEC->CurrentMatch) ShowNotifications();
}

void NotificationManager::ShowNotifications() {
    if (_disableScopeCounter > 0 || !_instance || _instance->_showing.IsRunning()) return;
    if (!TutorialManager::IsTutorialComplete || TutorialManager::IsAnyTutorialActive()) return;

    if (queue.HasPending()) {
        AutobugAssertation::IsTrue(_instance->IsActiveAndEnabled(), "Notification manager is not active");
        _instance->_showing = engine::Runner::Start(*_instance, ShowAll());
    } else if (TutorialManager::Instance) {
        TutorialManager::Instance->TryOpenNextHint();
    }
}

engine::Routine NotificationManager::ShowAll() {
    co_await engine::NextFrame{};  // whoever adds a notification may still be changing the profile

    while (_disableScopeCounter == 0 && queue.HasPending()) {
        co_await engine::Until([] {
            return Grid::SEC->CurrentMatch ||
                   (UIManager::IsInitialized() && !UIManager::IsAnyWindowOpened() &&
                    UI::UIScreen::CurrentScreenId() == MainScreenId && !TutorialManager::isOpenedStepsExist());
        });
        if (Grid::SEC->CurrentMatch) co_return;  // after the match, the main screen shows the rest

        queue.QueueDiscountsIfNeed();
        queue.Sort();
        if (queue.Active().empty()) break;

        const NotificationPtr record = queue.Active().front();
        if (UIWindow* window = TryShowWindow(*record)) {
            const WaitForClosing closing(*window);
            co_await closing;
        } else if (std::ranges::count(queue.Active(), record) > 0) {
            RemoveNotification(record);
        }
        if (UIManager::IsAnyWindowOpened()) co_return;
    }
    if (TutorialManager::Instance && _disableScopeCounter == 0) TutorialManager::Instance->TryOpenNextHint();
}
