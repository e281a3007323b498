#pragma once

namespace engine {
class Transform;
}

/// The places around a court where people sit and stand in the club; read them through CourtAreas.
struct CourtEnviromentAreasAndPoints {
    engine::Transform *BottomSideBanchPoint = nullptr, *BottomSideBenchPoint_Standing = nullptr;
    engine::Transform *TopSideBanchPoint = nullptr, *TopSideBenchPoint_Standing = nullptr;

    engine::Transform *LeagueBoardPoint_Left = nullptr, *LeagueBoardPoint_Right = nullptr;
    engine::Transform* LeagueBoardPoint_LoockAtTheBoard = nullptr;

    engine::Transform *ClubMemberPoint_1 = nullptr, *ClubMemberPoint_2 = nullptr;
    engine::Transform *ClubMemberPoint_3 = nullptr, *ClubMemberPoint_4 = nullptr;
};
