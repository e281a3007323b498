#pragma once

#include "match/character/model/TComponentInitable.h"

class BaseCharacter;

/// A part that any character can have, on the court or in the club. It sits on the character's object.
class BaseCharacterComponent : public TComponentInitable {
public:
    /// Called by BaseCharacter::Init once the body is dressed, in the order in which the components are attached.
    virtual void Init(BaseCharacter& character) {
        _character = &character;
        _isInited = true;
    }

protected:
    BaseCharacter* _character = nullptr;  // on the same object, so it lives as long
};
