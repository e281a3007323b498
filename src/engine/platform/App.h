#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The running program. Main thread only.
class App {
public:
    static std::string_view Version();
    /// The commit that was built, as 12 hexadecimal digits.
    static std::string_view BuildId();

    /// The program's arguments as they were given, without its name. They may hold a password: never log them.
    static const std::vector<std::string>& Arguments();
    static void SetArguments(std::vector<std::string> arguments);

    /// Ends the program at the end of the frame.
    static void Quit();

    /// Shows an http or https address in the user's browser, and tells whether that was begun. Any other is refused.
    static bool OpenLink(std::string_view url);
    /// For tests: links go here instead of to a browser.
    static void SetLinkSink(std::function<void(std::string_view)> sink);

    /// Frames a second at most; 0 follows the display, and so does a display that shows fewer than twice the limit.
    static int TargetFrameRate();
    static void SetTargetFrameRate(int rate);

    /// Gives free memory back to the system.
    static void CollectNow();
    static std::size_t HeapBytesInUse();
    /// The objects of all scenes, inactive ones included: a number that only grows shows a leak.
    static std::size_t ObjectCount();
};

}  // namespace engine
