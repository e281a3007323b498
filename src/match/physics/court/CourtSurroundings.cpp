#include "match/physics/court/CourtSurroundings.h"

#include "engine/base/Format.h"
#include "engine/formats/Json.h"
#include "engine/storage/Resources.h"

CourtSurroundings CourtSurroundings::Of(ClubTypes club) {
    const auto file = engine::Resources::Load<engine::Json>(engine::Format("clubs/{0}", club));
    return file ? file->As<CourtSurroundings>() : CourtSurroundings();
}
