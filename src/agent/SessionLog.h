#pragma once

#include <string>

namespace ACAgent {

/// Lines of text that stop when they have filled a megabyte.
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
