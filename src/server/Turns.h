#pragma once

#include <ctime>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Server {

/// Decides whose question is answered next, so that nobody waits for another's many questions, or for expensive ones:
/// while several ask, each gets the same share of the server's time. Whoever asks now and then comes next.
template <class Question> class Turns {
public:
    void Wait(const std::string& asker, Question question) {
        Queue& queue = _queues[asker];
        if (queue.Questions.empty()) queue.TimeTaken = std::max(queue.TimeTaken, _leastTaken);
        queue.Questions.push_back(question);
    }

    /// Takes the questions for which `isOver` holds out of the queues, and returns them.
    std::vector<Question> Remove(auto isOver) {
        std::vector<Question> removed;
        for (auto& [asker, queue] : _queues) {
            std::ranges::copy_if(queue.Questions, std::back_inserter(removed), isOver);
            std::erase_if(queue.Questions, isOver);
        }
        return removed;
    }

    /// Takes the next question out of its queue; none if nobody waits.
    std::optional<Question> Next() {
        std::erase_if(_queues, [this](const auto& entry) {
            return entry.second.Questions.empty() && entry.second.TimeTaken <= _leastTaken;
        });
        Queue* next = nullptr;
        for (auto& [asker, queue] : _queues) {
            if (!queue.Questions.empty() && (!next || queue.TimeTaken < next->TimeTaken)) next = &queue;
        }
        if (!next) {
            _queues.clear();
            _leastTaken = 0;
            return std::nullopt;
        }

        _leastTaken = next->TimeTaken;
        const Question question = next->Questions.front();
        next->Questions.pop_front();
        return question;
    }

    /// Must be told how much of the processor's time each question has taken. Waiting for the disk does not count: that
    /// is nobody's fault.
    void Count(const std::string& asker, std::clock_t time) { _queues[asker].TimeTaken += time; }

private:
    struct Queue {
        std::deque<Question> Questions;
        std::clock_t TimeTaken = 0;  // since somebody has begun to wait; newcomers begin with the least of all
    };

    std::map<std::string, Queue> _queues;
    std::clock_t _leastTaken = 0;
};

}  // namespace Server
