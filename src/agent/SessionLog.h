#pragma once

#include <string>

namespace ACAgent {

/// Lines of text. When a megabyte is full, further lines are dropped.
class SessionLog {
public:
    static constexpr std::size_t MaxSize = 1 << 20;

    void Add(const std::string& line) {
        _isFull = _isFull || _text.size() + line.size() >= MaxSize;
        if (!_isFull) _text += line + '\n';
    }

    const std::string& Text() const { return _text; }

private:
    std::string _text;
    bool _isFull = false;
};

}  // namespace ACAgent
