#pragma once

#include <functional>
#include <string>

#include "engine/ui/graphics/Text.h"

/// A button in a list of servers. It calls the callback with the id of its server.
class SelectServerBtn : public engine::Component {
public:
    void Init(const std::string& serverName, std::int32_t serverID, std::function<void(std::int32_t)> callback);
    /// Does nothing until Init has been called.
    void OnClick();

    template <class V> static void Fields(V& v) {
        v("_label", &SelectServerBtn::_label);
        v("OnClick", &SelectServerBtn::OnClick);
    }

private:
    engine::Ref<engine::Text> _label;
    std::int32_t _serverID = 0;
    std::function<void(std::int32_t)> _callback;
};
