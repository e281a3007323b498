#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/events/Handlers.h"

namespace engine {
class ClickBody;
}

/// A piece of scenery that can be clicked while the club is shown.
class EnvironmentObject : public engine::Component, public engine::ClickHandler {
public:
    /// The child of a piece that a highlighter marks; no camera shows it, because the piece itself is baked.
    static constexpr const char* SilhouetteName = "Silhouette";

    /// Raised by a click, before OnClicked is called.
    engine::Event<> Clicked;

    void OnPointerClick(const engine::PointerEvent&) override;

    /// Gives the object such a piece, and the box round its origin that takes the pointer, in metres.
    template <class T> static void AddTo(engine::SceneObject& object, glm::vec3 size) {
        AddClickBody(object, size);
        object.Add<T>();
    }

protected:
    void OnEnable() override;

    virtual void OnClicked() {}

private:
    static void AddClickBody(engine::SceneObject& object, glm::vec3 size);
};

/// One that a location has at most once.
template <class Derived> class OnlyEnvironmentObject : public EnvironmentObject {
public:
    /// The enabled one, or none.
    static Derived* Instance() { return _instance; }

protected:
    void OnEnable() override {
        EnvironmentObject::OnEnable();
        _instance = static_cast<Derived*>(this);
    }

    void OnDisable() override {
        if (_instance == this) _instance = nullptr;
    }

private:
    static inline Derived* _instance = nullptr;
};
