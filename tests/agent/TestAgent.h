#pragma once

#include <cstring>
#include <ostream>
#include <string>
#include <vector>

#include "agent/ACAgent.h"

/// The library's tests see it as the game does: through its C interface, and with the records' bytes written out.
namespace AgentTest {

using Bytes = std::vector<std::uint8_t>;

template <class T> void Put(Bytes& bytes, std::size_t offset, T value) {
    std::memcpy(&bytes.at(offset), &value, sizeof value);
}

template <class T> T Get(const Bytes& bytes, std::size_t offset) {
    T value;
    std::memcpy(&value, &bytes.at(offset), sizeof value);
    return value;
}

struct Place {
    float X = 0, Z = 0;

    bool operator==(const Place&) const = default;
    friend std::ostream& operator<<(std::ostream& out, Place place) { return out << place.X << ", " << place.Z; }
};

inline void Put(Bytes& bytes, std::size_t offset, Place place) {
    Put(bytes, offset, place.X);
    Put(bytes, offset + 8, place.Z);
}

enum State { NotInGame = 0, Serving = 1, Recovering = 3, Returning = 4, Receiving = 6, ReturningServe = 7 };
enum Type { Move = 0, Hit = 1, NotFound = 4 };
enum Shot { Plain = 0, Slice = 2, Serve = 3, Lob = 4, Volley = 7 };
enum Timing { Untimed, Early, Good, Perfect, Late, PerfectSwipe };

/// A moment of a match, told for the bottom player; the top player's is the same, turned round.
struct Moment {
    AgentTest::State State = Returning;
    Place Own{0, -12}, Opponent{0, 12};
    Place Landing{0, -8};
    bool IsHalfWay = true;
    bool IsSecondServe = false;
    bool IsPowerReady = false;

    Bytes Frame(bool isBottom = true) const {
        const auto turned = [isBottom](Place place) { return isBottom ? place : Place{-place.X, -place.Z}; };
        const std::size_t own = isBottom ? 12 : 160, other = isBottom ? 160 : 12;
        Bytes frame(ACAgent::FrameSize);
        Put(frame, own, turned(Own));
        Put(frame, own + 20, State);
        Put<std::int32_t>(frame, own + 24, IsPowerReady);
        Put(frame, own + 58, turned(Landing));
        Put(frame, other, turned(Opponent));
        Put(frame, other + 28, turned(Landing));
        Put(frame, 308, turned(IsHalfWay ? Own : Opponent));
        Put(frame, 342, IsSecondServe);
        return frame;
    }
};

struct Deed {
    AgentTest::Type Type = Hit;
    Place Target;
    AgentTest::Shot Shot = Plain;
    AgentTest::Timing Timing = Untimed;
    float Power = 0, Precision = 0;
    Place ServePosition;
    bool IsFast = false, IsPowered = false, KeepsCircle = false;
    float Distance = 0, Delay = 0;

    Bytes Record() const {
        Bytes record(ACAgent::ActionSize);
        Put(record, 0, Type);
        Put(record, 4, Target);
        Put(record, 21, Shot);
        Put(record, 25, Power);
        Put(record, 29, Precision);
        Put(record, 33, IsFast);
        Put(record, 34, KeepsCircle);
        Put(record, 38, Timing);
        Put(record, 42, ServePosition);
        Put(record, 54, IsPowered);
        Put(record, 74, Distance);
        Put(record, 78, Delay);
        return record;
    }

    static Deed From(const Bytes& record) {
        const auto place = [&](std::size_t at) { return Place{Get<float>(record, at), Get<float>(record, at + 8)}; };
        return {Get<AgentTest::Type>(record, 0),
                place(4),
                Get<AgentTest::Shot>(record, 21),
                Get<AgentTest::Timing>(record, 38),
                Get<float>(record, 25),
                Get<float>(record, 29),
                place(42),
                record[33] != 0,
                record[54] != 0,
                record[34] != 0,
                Get<float>(record, 74),
                Get<float>(record, 78)};
    }

    bool operator==(const Deed&) const = default;
};

struct Knowledge {
    Bytes Primary, Secondary;
    std::uint32_t PrimaryCrc = 0, SecondaryCrc = 0;

    bool operator==(const Knowledge&) const = default;
};

class TestAgent {
public:
    const ACAgent::Id Id;

    explicit TestAgent(bool isBottom = true, const char* configuration = "")
        : Id(ACAgent::CreateAgent(isBottom ? "BottomPlayer" : "TopPlayer", configuration)), _isBottom(isBottom) {}
    TestAgent(const TestAgent&) = delete;
    ~TestAgent() { ACAgent::DestroyAgent(Id); }

    void WatchBytes(const Bytes& frame, const Bytes& action) {
        ACAgent::LearnAction(Id, frame.data(), frame.size(), action.data(), action.size(), "@", 7);
    }
    void Watch(const Moment& moment, const Deed& deed, int times = 1) {
        while (times-- > 0) WatchBytes(moment.Frame(_isBottom), deed.Record());
    }

    Bytes Answer(const Bytes& frame, int frameIndex = 0) {
        Bytes action(ACAgent::ActionSize, 0xAB);
        ACAgent::GetAction(Id, frame.data(), frame.size(), action.data(), frameIndex);
        return action;
    }
    Deed Ask(const Moment& moment) { return Deed::From(Answer(moment.Frame(_isBottom))); }

    /// How many of a thousand answers, each in a point of its own, have that target.
    int PerMille(const Moment& moment, Place target) {
        int count = 0;
        for (int i = 0; i < 1000; ++i) {
            ACAgent::Reset(Id);
            count += Ask(moment).Target == target;
        }
        return count;
    }

    std::string Source() const {
        char source[ACAgent::SourceSize] = "";
        ACAgent::GetLastActionSource(Id, source);
        return source;
    }

    std::uint32_t Cases() const { return ACAgent::GetKnowledgeActionsCount2(Id) >> 32; }
    std::uint32_t SpareCases() const { return static_cast<std::uint32_t>(ACAgent::GetKnowledgeActionsCount2(Id)); }

    Knowledge Save() const {
        const std::uint64_t sizes = ACAgent::GetKnowledgeSize2(Id);
        Knowledge saved{Bytes(sizes >> 32), Bytes(static_cast<std::uint32_t>(sizes))};
        const std::uint64_t crcs = ACAgent::SaveKnowledge2(Id, saved.Primary.data(), saved.Secondary.data());
        saved.PrimaryCrc = crcs >> 32;
        saved.SecondaryCrc = static_cast<std::uint32_t>(crcs);
        return saved;
    }

    bool Load(const Knowledge& saved) {
        return ACAgent::LoadKnowledge2(Id, saved.Primary.data(), saved.Primary.size(), saved.Secondary.data(),
                                       saved.Secondary.size(), saved.PrimaryCrc, saved.SecondaryCrc);
    }

    /// Makes all its cases inherited ones.
    void Inherit() {
        Bytes file = Save().Primary;
        for (std::size_t entry = 12; entry < file.size(); entry += 21) Put<std::uint16_t>(file, entry + 19, 0);
        Load({file});
    }

private:
    bool _isBottom;
};

}  // namespace AgentTest
