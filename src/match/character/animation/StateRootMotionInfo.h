#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "core/util/KeyValuePairOfSingleSingle.h"

// The rows of the measured tables in assets/AnimXml. Types and fields give the elements of the files their names.

/// What a look-up answers with; the caller asks which kind of row it is. The game finds rows by `NameHash` alone.
struct StateRootMotionInfo {
    virtual ~StateRootMotionInfo() = default;
};

/// A one-shot state from its start to its end.
struct StateInfo_DistanceAndTime : StateRootMotionInfo {
    std::string Name;
    std::int32_t NameHash = 0;
    glm::vec3 Distance;  // in the character's frame
    float Duration = 0;

    StateInfo_DistanceAndTime() = default;
    StateInfo_DistanceAndTime(std::string name, std::int32_t hash, glm::vec3 distance, float duration)
        : Name(std::move(name)), NameHash(hash), Distance(distance), Duration(duration) {}

    template <class V> static void Fields(V& v) {
        v("Name", &StateInfo_DistanceAndTime::Name);
        v("NameHash", &StateInfo_DistanceAndTime::NameHash);
        v("Distance", &StateInfo_DistanceAndTime::Distance);
        v("Duration", &StateInfo_DistanceAndTime::Duration);
    }
};

/// A way of running: how fast it carries the root in every direction, at playback speed 1.
struct StateInfo_DirectionalSpeed : StateRootMotionInfo {
    static constexpr float UsualMaxAcceleration = 2;

    std::string Name;
    std::int32_t NameHash = 0;
    float MaxAcceleration = 0;      // the highest playback speed at which the state may be played
    std::int32_t Quantazation = 0;  // the number of directions

    /// Direction and metres per second. The place in the list counts, not the key.
    std::vector<KeyValuePairOfSingleSingle> DirectionToSpeed;

    StateInfo_DirectionalSpeed() = default;
    StateInfo_DirectionalSpeed(std::string name, std::int32_t hash, std::int32_t quantazation,
                               std::vector<KeyValuePairOfSingleSingle> directionToSpeed);

    float DirectionQuant() const { return 1 / static_cast<float>(Quantazation); }

    /// Wraps around the full turn; a direction below 0 reads as 0.
    float GetSpeedInDirectionInterpolated(float direction) const;

    std::string ToString() const;

    /// By `NameHash`. Throws if two rows have the same.
    static std::map<std::int32_t, StateInfo_DirectionalSpeed> ListToDictionary(
        std::span<const StateInfo_DirectionalSpeed> list);

    template <class V> static void Fields(V& v) {
        v("Name", &StateInfo_DirectionalSpeed::Name);
        v("NameHash", &StateInfo_DirectionalSpeed::NameHash);
        v("MaxAcceleration", &StateInfo_DirectionalSpeed::MaxAcceleration);
        v("Quantazation", &StateInfo_DirectionalSpeed::Quantazation);
        v("DirectionToSpeed", &StateInfo_DirectionalSpeed::DirectionToSpeed);
    }
};

/// A row of the developers' reports on one-shots and swings; the game never reads it.
struct StateInfo_DistanceSpeedAndTime_ForUsualAnimations : StateRootMotionInfo {
    std::string Name;
    std::int32_t NameHash = 0;
    glm::vec3 Distance;             // of the body at the end, or of the racket's centre at the hit
    glm::vec3 DistanceRacetCenter;  // never measured
    float Duration = 0;
    float Speed = 0;

    StateInfo_DistanceSpeedAndTime_ForUsualAnimations() = default;
    StateInfo_DistanceSpeedAndTime_ForUsualAnimations(std::string name, std::int32_t hash, glm::vec3 distance,
                                                      float duration, float speed)
        : Name(std::move(name)), NameHash(hash), Distance(distance), Duration(duration), Speed(speed) {}

    template <class V> static void Fields(V& v) {
        using Row = StateInfo_DistanceSpeedAndTime_ForUsualAnimations;
        v("Name", &Row::Name);
        v("NameHash", &Row::NameHash);
        v("Distance", &Row::Distance);
        v("DistanceRacetCenter", &Row::DistanceRacetCenter);
        v("Duration", &Row::Duration);
        v("Speed", &Row::Speed);
    }
};

/// A row of the developers' report on steered states: one round in one direction. The game never reads it.
struct StateInfo_DirectionalSpeed_Duration_ForBlendTrees : StateRootMotionInfo {
    std::string Name;
    std::int32_t NameHash = 0;
    float MaxAcceleration = 0;
    std::int32_t Quantazation = 0;
    glm::vec3 Distance;
    float Duration = 0;
    float Key = 0;  // the direction
    float Speed = 0;

    StateInfo_DirectionalSpeed_Duration_ForBlendTrees() = default;
    StateInfo_DirectionalSpeed_Duration_ForBlendTrees(std::string name, std::int32_t hash, std::int32_t quantazation,
                                                      float key, float speed, glm::vec3 distance, float duration);

    float DirectionQuant() const { return 1 / static_cast<float>(Quantazation); }

    template <class V> static void Fields(V& v) {
        using Row = StateInfo_DirectionalSpeed_Duration_ForBlendTrees;
        v("Name", &Row::Name);
        v("NameHash", &Row::NameHash);
        v("MaxAcceleration", &Row::MaxAcceleration);
        v("Quantazation", &Row::Quantazation);
        v("Distance", &Row::Distance);
        v("Duration", &Row::Duration);
        v("Key", &Row::Key);
        v("Speed", &Row::Speed);
    }
};
