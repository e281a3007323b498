#pragma once

#include <memory>

#include "engine/render/Material.h"
#include "engine/ui/graphics/Graphic.h"
#include "ui/framework/buttons/ICustomSelectable.h"

namespace UI::Effects {

/// Changes how the graphic beside it is drawn for as long as it is enabled.
class MaterialEffect : public engine::Component, public engine::MaterialModifier {
public:
    engine::Graphic& Target() const { return *engine::Ref(Object().Get<engine::Graphic>()); }

protected:
    void OnEnable() override { Refresh(); }
    void OnDisable() override { Refresh(); }

    void Refresh() const;
};

/// Colours its graphic with the bottom colour up to the fill amount, and with the top colour above it, as a level in a
/// vessel.
class TwoColorEffect : public MaterialEffect, public engine::MeshModifier {
public:
    TwoColorEffect();

    /// The share of the graphic that has the bottom colour, from 0 to 1.
    float FillAmount() const { return _material->GetFloat("_FillAmount"); }
    void SetFillAmount(float amount) { _material->SetFloat("_FillAmount", amount); }
    void SetTopColor(engine::Color color) { _material->SetColor("_TopColor", color); }
    void SetBottomColor(engine::Color color) { _material->SetColor("_BottomColor", color); }

    void ModifyMesh(engine::UiMesh& mesh) override;
    std::shared_ptr<const engine::Material> ModifyMaterial(std::shared_ptr<const engine::Material>) override {
        return _material;
    }

    template <class V> static void Fields(V& v) {
        v("fill-amount", &TwoColorEffect::SetFillAmount);
        v("top-color", &TwoColorEffect::SetTopColor);
        v("bottom-color", &TwoColorEffect::SetBottomColor);
    }

private:
    std::shared_ptr<engine::Material> _material = std::make_shared<engine::Material>("Interface/TwoColor");
};

/// Changes the fill amount of the TwoColorEffect beside it evenly, on real time.
class TwoColorAnimation : public engine::Component {
public:
    /// Starts the animation on the object of `target`, which gets this component if it has none.
    static TwoColorAnimation& Begin(const engine::Component& target, float startValue, float endValue, float duration);

    void SetTargetValues(float startValue, float endValue, float duration);

private:
    engine::Tween _run;
};

/// Draws its graphic grey.
class GrayscaleEffect : public MaterialEffect {
public:
    static std::shared_ptr<const engine::Material> GrayscaleMaterial();

    std::shared_ptr<const engine::Material> ModifyMaterial(std::shared_ptr<const engine::Material>) override {
        return GrayscaleMaterial();
    }
};

/// The base of effects on the graphic beside them that depend on the state of the CustomButton or tab in which they
/// lie.
class CustomTransitionEffect : public MaterialEffect {
protected:
    Controls::ICustomSelectable* CustomSelectable() const {
        return Object().GetInParents<Controls::ICustomSelectable>();
    }

    void OnEnable() override;
    virtual void OnStateChanged() { Refresh(); }
};

/// Draws its graphic grey while that control cannot be used.
class GrayscaleTransitionEffect : public CustomTransitionEffect {
public:
    std::shared_ptr<const engine::Material> ModifyMaterial(std::shared_ptr<const engine::Material> material) override;
};

}  // namespace UI::Effects

/// Reads and sets the two colours of the graphic beside it one by one. A graphic can also be given both at once,
/// without this component.
class GradientEffect : public engine::Component {
public:
    engine::Color TopColor() const { return Target().Colors().Top; }
    engine::Color BottomColor() const { return Target().Colors().Bottom; }
    void SetTopColor(engine::Color color) { Target().SetColor({color, BottomColor()}); }
    void SetBottomColor(engine::Color color) { Target().SetColor({TopColor(), color}); }

    // These colour the graphic on an object, or beside a component. They do nothing when there is no target, or no
    // graphic there.
    static void TrySetGradientFor(const engine::SceneObject* target, engine::Color top, engine::Color bottom);
    static void SetGradientFor(const engine::Component* target, const engine::Gradient& colors);

    template <class V> static void Fields(V& v) {
        v("top-color", &GradientEffect::SetTopColor);
        v("bottom-color", &GradientEffect::SetBottomColor);
    }

private:
    engine::Graphic& Target() const { return *engine::Ref(Object().Get<engine::Graphic>()); }
};
