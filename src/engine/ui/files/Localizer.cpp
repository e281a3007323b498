#include "engine/ui/files/Localizer.h"

#include "engine/ui/graphics/Text.h"

namespace engine {
namespace {

constinit Localizer::Source tables{nullptr, nullptr};

}  // namespace

void Localizer::SetSource(Source source) {
    tables = source;
}

void Localizer::SetKey(std::string key) {
    _key = std::move(key);
    if (IsActiveAndEnabled()) Refresh();
}

void Localizer::OnEnable() {
    if (tables.LanguageChanged) WhileEnabled += tables.LanguageChanged->Connect(this, &Localizer::Refresh);
    Refresh();
}

void Localizer::Refresh() {
    Text* label = Object().Get<Text>();
    if (label && !_key.empty()) label->Set(tables.Text ? tables.Text(_key) : _key);
}

}  // namespace engine
