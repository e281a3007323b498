/*
 * A list row that writes the Text of its LanguageInfo into a label whenever it is given data.
 */
#pragma once

#include "core/text/LocalizationManager.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/lists/ListItem.h"

namespace UI {

/// A language, named in that language.
class LanguageListItem : public ListItem<LanguageInfo> {
public:
    template <class V> static void Fields(V& v) {
        // Without this call the layout could not set the base's fields.
        ListItem::Fields(v);
        v("_nameText", &LanguageListItem::_nameText);
    }

protected:
    void OnSetData() override { _nameText->Set(std::string(Data().Text)); }

private:
    engine::Ref<engine::Text> _nameText;
};

}  // namespace UI
