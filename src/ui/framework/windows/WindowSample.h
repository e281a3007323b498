#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace UI {

/// How a window or a screen is shown with sample data: for `./play --picture window --name NAME`, and for the test that
/// opens them all. It stands in the window's source file:
///
///     const UI::WindowSample shopSample{"ShopWindow", [] { ShopWindow::Show(ShopTab::Coins); }};
///
/// Further states of one window are "ShopWindow/rackets". A window without any sample is simply opened.
class WindowSample {
public:
    /// Shows the window. The scenes "Start" and "PUI" are loaded by then.
    using Shower = std::function<void()>;

    WindowSample(std::string name, Shower show);

    /// Every sample, and for each window and screen of the index without a sample one that simply opens it.
    static std::map<std::string, Shower> All();

    /// The name without the state behind the slash.
    static std::string_view WindowOf(std::string_view sampleName) { return sampleName.substr(0, sampleName.find('/')); }
};

}  // namespace UI
