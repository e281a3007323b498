#pragma once

#include "match/character/model/TComponentInitable.h"

class Character;

/// A part of a match character: its movement, its planner, its behaviour in the match, a commander. It sits on the
/// character's object and reaches the others through `_character`.
class CharacterComponent : public TComponentInitable {
public:
    /// Called by Character::Init, in the order in which the components are attached.
    virtual void Init(Character& character) {
        _character = &character;
        _isInited = true;
    }

protected:
    Character* _character = nullptr;  // on the same object, so it lives as long
};
