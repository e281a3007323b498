#include "ui/screens/start/SelectServerBtn.h"

#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<SelectServerBtn> selectServerBtnClass{"SelectServerBtn"};

void SelectServerBtn::Init(const std::string& serverName, std::int32_t serverID,
                           std::function<void(std::int32_t)> callback) {
    _label->Set(serverName);
    _serverID = serverID;
    _callback = std::move(callback);
}

void SelectServerBtn::OnClick() {
    if (_callback) _callback(_serverID);
}
