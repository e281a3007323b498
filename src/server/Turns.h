#pragma once

#include <ctime>
#include <deque>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Server {

/// Decides whose question is answered next, so that nobody waits for another's many questions, or for expensive ones:
/// while several ask, each gets the same share of the server's time. Whoever asks now and then comes next, because what
/// a question will take counts already: many large ones that come at once do not go first.
template <class Question> class Turns {
public:
    void Wait(const std::string& asker, Question question, std::clock_t expectedTime = 0) {
        Queue& queue = _queues[asker];
        if (queue.Questions.empty()) queue.TimeTaken = std::max(queue.TimeTaken, _leastTaken);
        queue.Questions.push_back({question, expectedTime});
    }

    /// Takes the questions for which `isOver` holds out of the queues, and returns them.
    std::vector<Question> Remove(auto isOver) {
        std::vector<Question> removed;
        for (auto& [asker, queue] : _queues) {
            std::erase_if(queue.Questions, [&](const Waiting& waiting) {
                if (!isOver(waiting.Asked)) return false;

                removed.push_back(waiting.Asked);
                return true;
            });
        }
        return removed;
    }

    /// Takes the next question out of its queue; none if nobody waits.
    std::optional<Question> Next() {
        std::erase_if(_queues, [this](const auto& entry) {
            return entry.second.Questions.empty() && entry.second.TimeTaken <= _leastTaken;
        });
        Queue* next = nullptr;
        _leastTaken = std::numeric_limits<std::clock_t>::max();
        for (auto& [asker, queue] : _queues) {
            if (queue.Questions.empty()) continue;

            _leastTaken = std::min(_leastTaken, queue.TimeTaken);
            if (!next || queue.TimeAfterNext() < next->TimeAfterNext()) next = &queue;
        }
        if (!next) {
            _queues.clear();
            _leastTaken = 0;
            return std::nullopt;
        }

        const Question question = next->Questions.front().Asked;
        next->Questions.pop_front();
        return question;
    }

    /// Must be told how much of the processor's time each question has taken. Waiting for the disk does not count: that
    /// is nobody's fault.
    void Count(const std::string& asker, std::clock_t time) { _queues[asker].TimeTaken += time; }

private:
    struct Waiting {
        Question Asked;
        std::clock_t ExpectedTime;
    };

    struct Queue {
        std::deque<Waiting> Questions;
        std::clock_t TimeTaken = 0;  // since somebody has begun to wait; newcomers begin with the least of all

        std::clock_t TimeAfterNext() const { return TimeTaken + Questions.front().ExpectedTime; }
    };

    std::map<std::string, Queue> _queues;
    std::clock_t _leastTaken = 0;
};

}  // namespace Server
