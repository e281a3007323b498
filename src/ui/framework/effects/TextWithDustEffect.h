#pragma once

#include <string>

#include "ui/framework/effects/DustEffect.h"

/// A figure of the score, beside its label: the old figure fades away, and a second later the new one pops in.
class TextWithDustEffect : public DustEffect {
public:
    void SetText(std::string text, bool immediately);

private:
    engine::Routine ChangeText();
    void ShowNewText(bool immediately);

    std::string _newText;
    engine::Handle _change;
};
