#pragma once

#include <concepts>
#include <cstddef>
#include <memory>

#include "engine/base/Exception.h"

namespace engine {

/// The base of everything that a Ref can look at.
class Mortal {
public:
    /// Tells whether its owner lives, also after the owner's memory is gone.
    using Life = std::shared_ptr<const bool>;

    Mortal(const Mortal&) = delete;
    Mortal& operator=(const Mortal&) = delete;

    /// False from the moment of destruction, although the memory stays until the end of the frame.
    bool IsAlive() const { return *_alive; }
    Life WatchLife() const { return _alive; }

protected:
    Mortal() = default;
    ~Mortal() { Die(); }

    void Die() { *_alive = false; }

private:
    std::shared_ptr<bool> _alive = std::make_shared<bool>(true);
};

/// Thrown by -> and * of a Ref that reads none.
class DeadReference : public Exception {
public:
    DeadReference() : Exception("The object is missing or was destroyed.") {}

    /// Throws one. Not inline, so that the compiler may put every look through a Ref in its place.
    [[noreturn]] static void Throw();
};

/// Looks at an object or a component without owning it, and reads none from the moment of its destruction.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : _target(target), _life(target ? LifeOf(*target) : nullptr) {}

    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : _target(other.Get()), _life(other._life) {}

    T* Get() const { return _life && *_life ? _target : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }

    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* target = Get()) return *target;
        DeadReference::Throw();
    }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    template <class> friend class Ref;

    static Mortal::Life LifeOf(T& target) {
        if constexpr (std::is_base_of_v<Mortal, T>) {
            return target.WatchLife();
        } else {
            return dynamic_cast<const Mortal&>(target).WatchLife();  // an interface of a component
        }
    }

    T* _target = nullptr;
    Mortal::Life _life;
};

}  // namespace engine
