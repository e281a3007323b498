/*
 * Opens the page as an ordinary link, which needs no Facebook login.
 */
#include "services/facebook/DummyFacebookService.h"

#include "data/catalogue/GameConfig.h"
#include "ui/menus/services/Links.h"

namespace Facebook {

void DummyFacebookService::OpenPage() {
    UI::Links::Open(GameConfig::FacebookHttpUrl());
}

}  // namespace Facebook
