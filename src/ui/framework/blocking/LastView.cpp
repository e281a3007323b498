#include "ui/framework/blocking/LastView.h"

#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/device/Graphics.h"
#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/screens/start/LoadingScreen.h"

namespace UI {
namespace {

const engine::LayoutClass<LastView> lastViewClass{"LastView"};

}  // namespace

LastView::Hold::Hold() : _view(_instance) {
    if (_view && _view->_holds++ == 0) _view->Take();
}

LastView::Hold::~Hold() {
    if (_view && --_view->_holds == 0) _view->_melting = _view->Start(_view->Melt());
}

void LastView::OnCreate() {
    _instance = this;
    _canvas = Object().Get<engine::Canvas>();
    Clear();
}

void LastView::Take() {
    _melting.Stop();
    Clear();
    engine::Camera* camera = engine::Camera::Main();
    if (!camera || engine::Graphics::Current().IsNull() || LoadingScreen::IsOpened()) return;

    const auto film = std::make_shared<engine::RenderTarget>(
        engine::RenderTargetFormat{.Size = engine::Screen::Size(), .DepthBits = 24});
    camera->Target = film;
    engine::Guarded([&] { camera->Render(); });
    camera->Target = nullptr;
    _image->SetTexture(film->Texture());
    _image->SetColor(engine::Color::White);
    _canvas->SetEnabled(true);
}

engine::Routine LastView::Melt() {
    for (float share = 1; share > 0; share -= engine::Time().RealDelta() / MeltSeconds) {
        _image->SetColor(engine::Color::White.WithAlpha(share));
        co_await engine::NextFrame{};
    }
    Clear();
}

void LastView::Clear() {
    _canvas->SetEnabled(false);
    _image->SetSprite({});
}

}  // namespace UI
