#pragma once

#include <string>

#include "engine/Component.h"

namespace engine {

/// Writes the text of a key into the label beside it, when it is shown and when the language changes: key="ui.ok".
class Localizer : public Component {
public:
    /// The game's tables. Without them a key stands for itself.
    struct Source {
        std::string (*Text)(const std::string& key) = nullptr;
        Event<>* LanguageChanged = nullptr;
    };
    static void SetSource(Source source);

    const std::string& Key() const { return _key; }
    void SetKey(std::string key);

    template <class V> static void Fields(V& v) { v("key", &Localizer::SetKey); }

protected:
    void OnEnable() override;

private:
    void Refresh();

    std::string _key;
};

}  // namespace engine
