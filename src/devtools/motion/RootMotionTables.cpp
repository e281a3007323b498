#include "devtools/motion/RootMotionTables.h"

#include "core/util/GameSerializer.h"
#include "devtools/motion/RootMotionMesuarment.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Scene.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterResourcesLoader.h"

RootMotionTables RootMotionTables::Measure() {
    auto& body = engine::Instantiate<CharacterBody>(CharacterResourcesLoader::GetCharacterPrefab(BodyTypes::Player));
    body.Animator().RootOnly = true;

    auto& measurement = body.Object().Add<RootMotionMesuarment>();
    measurement.Body = &body;
    measurement.AnimatorController = AnimatorControllers::Match();

    RootMotionTables tables{measurement.StartMesuarmentStateSpeed(), measurement.StartMeasureStateDurationAndDistance(
                                                                         RootMotionMesuarment::OneShotStateNames())};
    body.DestroyBody();
    return tables;
}

void RootMotionTables::Save() const {
    GameSerializer::SerializeToXML(RootMotionMesuarment::PathToRootMotionXML_Speed(), Speed);
    GameSerializer::SerializeToXML(RootMotionMesuarment::PathToRootMotionXML_DistanceAndDuration(), Distance);
}
