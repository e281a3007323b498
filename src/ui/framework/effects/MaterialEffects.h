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

/// Tints its graphic with the bottom colour up to the fill amount, and with the top colour above: a charge.
class TwoColorEffect : public MaterialEffect, public engine::MeshModifier {
public:
    TwoColorEffect();

    /// 0 to 1.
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

/// Runs the fill of the TwoColorEffect beside it, on real time.
class TwoColorAnimation : public engine::Component {
public:
    /// Adds one to the component's object if need be.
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

/// For effects on the graphic beside them that depend on the state of the CustomButton or tab in which they lie.
class CustomTransitionEffect : public MaterialEffect {
protected:
    Controls::ICustomSelectable* CustomSelectable() const {
        return Object().GetInParents<Controls::ICustomSelectable>();
    }

    void OnEnable() override;
    virtual void OnStateChanged() { Refresh(); }
};

/// Draws its graphic grey while the control cannot be used.
class GrayscaleTransitionEffect : public CustomTransitionEffect {
public:
    std::shared_ptr<const engine::Material> ModifyMaterial(std::shared_ptr<const engine::Material> material) override;
};

}  // namespace UI::Effects

/// The two colours of the graphic beside it, one by one. Every graphic takes both by itself too.
class GradientEffect : public engine::Component {
public:
    engine::Color TopColor() const { return Target().Colors().Top; }
    engine::Color BottomColor() const { return Target().Colors().Bottom; }
    void SetTopColor(engine::Color color) { Target().SetColor({color, BottomColor()}); }
    void SetBottomColor(engine::Color color) { Target().SetColor({TopColor(), color}); }

    // For callers that hold the graphic's object or a component beside it. Without a target, or without a graphic
    // there, nothing happens.
    static void TrySetGradientFor(const engine::SceneObject* target, engine::Color top, engine::Color bottom);
    static void SetGradientFor(const engine::Component* target, const engine::Gradient& colors);

    template <class V> static void Fields(V& v) {
        v("top-color", &GradientEffect::SetTopColor);
        v("bottom-color", &GradientEffect::SetBottomColor);
    }

private:
    engine::Graphic& Target() const { return *engine::Ref(Object().Get<engine::Graphic>()); }
};
