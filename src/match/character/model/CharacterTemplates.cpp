#include "match/character/model/CharacterTemplates.h"

#include "engine/formats/Json.h"

CharacterTemplates CharacterTemplates::Parse(std::string_view json) {
    return engine::Json::Parse(json).As<CharacterTemplates>();
}
