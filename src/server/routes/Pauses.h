#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace Server {

/// Makes whoever does something far too often pause, longer after each time. After an hour without it, all is
/// forgotten.
class Pauses {
public:
    struct Rule {
        int FreeTimes;
        std::int64_t LongestPause;  // milliseconds
    };

    bool MustWait(const std::string& who, Rule rule);
    void Count(const std::string& who);

private:
    struct Record {
        int Times = 0;
        std::int64_t LastTime = 0;  // Unix milliseconds
    };

    std::map<std::string, Record> _records;
};

}  // namespace Server
