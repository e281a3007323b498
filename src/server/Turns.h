#pragma once

#include <chrono>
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
    using Clock = std::chrono::steady_clock;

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
            _leastTaken = {};
            return std::nullopt;
        }

        _leastTaken = next->TimeTaken;
        const Question question = next->Questions.front();
        next->Questions.pop_front();
        return question;
    }

    /// Must be told how long each question has taken.
    void Count(const std::string& asker, Clock::duration time) { _queues[asker].TimeTaken += time; }

private:
    struct Queue {
        std::deque<Question> Questions;
        Clock::duration TimeTaken{};  // since somebody has begun to wait; newcomers begin with the least of all
    };

    std::map<std::string, Queue> _queues;
    Clock::duration _leastTaken{};
};

}  // namespace Server
