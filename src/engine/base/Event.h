#pragma once

#include <atomic>
#include <cassert>
#include <exception>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Exception.h"
#include "engine/base/Ref.h"
#include "engine/tasks/MainQueue.h"

namespace engine {
namespace detail {

struct Listener {
    Listener();
    virtual ~Listener() = default;

    bool IsListening() const { return IsConnected && Epoch == CurrentEpoch && (!OwnerLife || *OwnerLife); }

    /// ResetStatics starts a new epoch, and with that no static event has a listener left.
    static inline std::atomic<unsigned> CurrentEpoch = 0;

    std::atomic<bool> IsConnected = true;
    const unsigned Epoch;
    int Order = 0;
    Mortal::Life OwnerLife;
    std::string Identity;  // object and member function; only listeners of Subscribe have one
};

/// A list that is replaced, never changed: a raise walks the one it found, without a lock and without a copy.
class ListenerList {
public:
    using List = std::vector<std::shared_ptr<Listener>>;

    /// The list that a raise walks. It stays as long as the raise, whatever becomes of the event. Only the main thread
    /// has snapshots, so it counts them without the locked operations of a shared_ptr, which take longer than a call.
    class Snapshot {
    public:
        Snapshot() = default;
        explicit Snapshot(std::shared_ptr<const List> list) : _shared(new Shared{std::move(list)}) {}
        Snapshot(const Snapshot& other) : _shared(other._shared) {
            if (_shared) ++_shared->Snapshots;
        }
        Snapshot& operator=(Snapshot other) {
            std::swap(_shared, other._shared);
            return *this;
        }
        ~Snapshot() {
            if (_shared && --_shared->Snapshots == 0) delete _shared;
        }

        std::span<const std::shared_ptr<Listener>> Listeners() const {
            if (!_shared) return {};
            return *_shared->Listeners;
        }

    private:
        struct Shared {
            std::shared_ptr<const List> Listeners;
            int Snapshots = 1;
        };
        Shared* _shared = nullptr;
    };

    void Add(std::shared_ptr<Listener> listener);
    std::shared_ptr<Listener> Find(const std::string& identity) const;
    bool IsAnybodyListening() const;

    /// For the main thread, which needs the lock only after somebody has been added.
    Snapshot Take() const {
        assert(MainQueue::IsMainThread());
        if (_hasChanged) TakeAnew();
        return _taken;
    }

private:
    void TakeAnew() const;

    std::shared_ptr<const List> _listeners;
    mutable Snapshot _taken;
    mutable std::atomic<bool> _hasChanged = false;
};

}  // namespace detail

/// One subscription; it ends with this object. It may outlive its event.
class [[nodiscard]] Connection {
public:
    Connection() = default;
    explicit Connection(std::shared_ptr<detail::Listener> listener) : _listener(std::move(listener)) {}
    Connection(Connection&&) noexcept = default;
    Connection& operator=(Connection&& other) noexcept {
        if (this != &other) Disconnect();
        _listener = std::move(other._listener);
        return *this;
    }
    ~Connection() { Disconnect(); }

    bool IsConnected() const { return _listener && _listener->IsListening(); }
    void Disconnect() {
        if (const auto listener = std::move(_listener)) listener->IsConnected = false;
    }

private:
    std::shared_ptr<detail::Listener> _listener;
};

/// Subscriptions that end together.
class Connections {
public:
    void operator+=(Connection connection) { _connections.push_back(std::move(connection)); }
    void Clear() { _connections.clear(); }

private:
    std::vector<Connection> _connections;
};

/// Calls its listeners at once, by order number and then in the order of subscription.
///
/// Who is added during a raise is not called in it; who is removed or destroyed is not called any more. A listener's
/// exception is logged and the next one runs. Any thread may connect and disconnect; only the main thread raises.
template <class... Args> class Event {
public:
    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    /// The listener takes all of the event's arguments, or none.
    template <class F> Connection Connect(F listener, int order = 0) {
        return Connection(Add(Adapt(std::move(listener)), order));
    }

    template <class T, class Method>
    requires std::is_member_function_pointer_v<Method> Connection Connect(T* owner, Method method, int order = 0) {
        return Connection(Add(Bind(owner, method), order, LifeOf(owner)));
    }

    void Raise(Args... args) const {
        ForEachListener([&](const Function& call) { Guarded([&] { call(args...); }); });
    }

    /// Calls everybody, and then throws the first failure instead of logging it.
    void RaiseStrict(Args... args) const {
        std::exception_ptr firstFailure;
        ForEachListener([&](const Function& call) {
            try {
                call(args...);
            } catch (...) {
                if (firstFailure) return LogCurrentException();
                firstFailure = std::current_exception();
            }
        });
        if (firstFailure) std::rethrow_exception(firstFailure);
    }

    /// For the raiser who would have to work for the arguments.
    bool HasListeners() const { return _listeners.IsAnybodyListening(); }

    /// Switches one member function on or off as a listener; the same value again does nothing. It is off for good
    /// when a component is destroyed; other owners switch it off before they go.
    template <class T, class Method>
    friend void Subscribe(Event& event, T* owner, Method method, bool on, int order = 0) {
        event.Switch(owner, method, on, order);
    }

private:
    using Function = std::function<void(Args&...)>;
    struct Listener : detail::Listener {
        Function Call;
    };

    template <class F> static Function Adapt(F listener) {
        if constexpr (std::is_invocable_v<F&, Args&...>) {
            return listener;
        } else {
            return [listener = std::move(listener)](Args&...) mutable { listener(); };
        }
    }

    template <class T, class Method> static Function Bind(T* owner, Method method) {
        if constexpr (std::is_invocable_v<Method, T*, Args&...>) {
            return [=](Args&... args) { (owner->*method)(args...); };
        } else {
            return [=](Args&...) { (owner->*method)(); };
        }
    }

    template <class T> static Mortal::Life LifeOf([[maybe_unused]] T* owner) {
        if constexpr (std::is_base_of_v<Mortal, T>) return owner->WatchLife();
        return nullptr;
    }

    std::shared_ptr<Listener> Add(Function call, int order, Mortal::Life life = {}, std::string identity = {}) {
        auto listener = std::make_shared<Listener>();
        listener->Call = std::move(call);
        listener->Order = order;
        listener->OwnerLife = std::move(life);
        listener->Identity = std::move(identity);
        _listeners.Add(listener);
        return listener;
    }

    template <class T, class Method> void Switch(T* owner, Method method, bool on, int order) {
        std::string identity(reinterpret_cast<const char*>(&owner), sizeof owner);
        identity.append(reinterpret_cast<const char*>(&method), sizeof method);
        if (const auto listener = _listeners.Find(identity)) {
            listener->IsConnected = on;
        } else if (on) {
            Add(Bind(owner, method), order, LifeOf(owner), std::move(identity));
        }
    }

    template <class F> void ForEachListener(F visit) const {
        const detail::ListenerList::Snapshot listeners = _listeners.Take();
        for (const auto& listener : listeners.Listeners()) {
            if (listener->IsListening()) visit(static_cast<const Listener&>(*listener).Call);
        }
    }

    detail::ListenerList _listeners;
};

}  // namespace engine
