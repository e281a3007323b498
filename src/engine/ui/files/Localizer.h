#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace engine {

/// Writes the text of a key into the label beside it, when it is shown and when the language changes: key="ui.ok".
class Localizer : public Component {
public:
    /// The game's tables, for as long as this object lives. Without them a key stands for itself.
    class Source {
    public:
        using Lookup = std::string (*)(const std::string& key);

        Source(Lookup text, Event<>& languageChanged);
        Source(const Source&) = delete;
        ~Source();

    private:
        friend Localizer;

        Lookup _text;
        Event<>& _languageChanged;
        const Source* _before;
    };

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
