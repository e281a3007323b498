#include "competition/players/UserDataTask.h"

#include "backend/messages/ProfileMessages.h"
#include "core/util/TimeUtility.h"
#include "data/rules/PostProcessing.h"

engine::Routine UserDataTask::Perform() {
    using namespace Networking::Messages;
    if (Reply known = _query.UseCache ? Recall() : nullptr) {
        SetCompleted(std::move(known));
        co_return;
    }

    const auto request = _query.IsBrief ? Send(GetBriefUserDataRequest{_query.PlayerId}, _query.Strategy)
                                        : Send(GetCustomUserDataRequest{_query.PlayerId}, _query.Strategy);
    _request = request;
    co_await request;
    if (FailedWith(*request)) co_return;

    const Reply reply = std::make_shared<GetUserDataResponse>(std::move(request->Data()));
    PlayerDataUtility::PostProcessUserData(*reply);
    _controller.PlayersCache.SetValue(TimeUtility::UnixTimeStampNow(), reply, _query.IsBrief);
    SetCompleted(reply);
}

bool UserDataTask::Cancel() {
    if (IsCompleted()) return false;

    _request->TryCancel();
    SetCanceled();
    return true;
}

UserDataTask::Reply UserDataTask::Recall() const {
    if (_query.PlayerId != Profile().ID)
        return _controller.PlayersCache.TryGetValue(_query.PlayerId, TimeUtility::UnixTimeStampNow(), _query.IsBrief);

    const Data::PlayerAgent agent = Profile().Agent.value_or(Data::PlayerAgent{});
    return std::make_shared<Reply::element_type>(
        Reply::element_type{.UserData = _controller.PlayerData,
                            .PrimaryACLSUrl = agent.PrimaryAclsUrl,
                            .SecondaryACLSUrl = agent.SecondaryAclsUrl,
                            .PrimaryRefUrl = agent.PrimaryRefUrl,
                            .SecondaryRefUrl = agent.SecondaryRefUrl,
                            .ACFlags = static_cast<std::uint64_t>(agent.AcFlags),
                            .IsDeveloper = _controller.IsDeveloper()});
}
