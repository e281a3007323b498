#include "ui/menus/services/Links.h"

#include "core/text/LocalizationManager.h"
#include "engine/platform/App.h"
#include "ui/menus/services/ServiceSheet.h"

bool UI::Links::Open(std::string_view url) {
    constexpr std::string_view scheme = "https://";
    if (!url.starts_with(scheme)) return false;

    const std::string_view address = url.substr(scheme.size());
    const std::string_view host = address.substr(0, address.find_first_of(":/?#"));
    if (!host.ends_with(".example")) return engine::App::OpenLink(url);

    ServiceSheet::Tell(LocalizationManager::Text("link.example.title"),
                       LocalizationManager::Format("link.example.text", engine::Text::Foreign(address)))
        .Then([](const engine::Task<bool>&) { Returned_E.Raise(); });
    return true;
}
