#pragma once

/// In the tutorial's match the next serve comes by itself, soon after the point. While one of these lives it does not:
/// the lesson that has it says when to go on.
class [[nodiscard]] NextServeHold {
public:
    NextServeHold() { ++_holds; }
    NextServeHold(const NextServeHold&) = delete;
    ~NextServeHold() { --_holds; }

    static bool IsHeld() { return _holds > 0; }

private:
    static inline int _holds = 0;
};
