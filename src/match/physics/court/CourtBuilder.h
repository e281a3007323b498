#pragma once

class CourtAreas;
struct CourtSurroundings;
namespace engine {
class SceneObject;
}

/// Lays out a singles court of the real dimensions below `parent`, with all its named points, areas and lines.
///
/// The parent must stand at the world's origin, unturned: the ball's flight knows the net as the plane z = 0.
/// Move the scenery, never the court.
CourtAreas& BuildCourt(engine::SceneObject& parent, const CourtSurroundings& surroundings);
