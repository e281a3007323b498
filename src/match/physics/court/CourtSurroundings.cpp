#include "match/physics/court/CourtSurroundings.h"

#include "engine/Format.h"
#include "engine/Json.h"
#include "engine/Resources.h"

CourtSurroundings CourtSurroundings::Of(ClubTypes club) {
    const auto file = engine::Resources::Load<engine::Json>(engine::Format("clubs/{0}", club));
    return file ? file->As<CourtSurroundings>() : CourtSurroundings();
}
