/*
 * Pins down the helpers for plane and space geometry, the polygon test and the axis-wise vector
 * utilities, mostly against results worked out by hand. Comparisons allow a tolerance where
 * rounding may creep in and are exact where a result must be an input point or a fixed value. The
 * last two tests send a vector through the binary writer and reader and through JSON, and check
 * what comes back.
 */
#include <gtest/gtest.h>

#include "core/util/Geometry.h"
#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"
#include "core/util/Vector3Serializeble.h"
#include "core/util/Vector3Utils.h"
#include "engine/formats/Json.h"
#include "support/VectorMatchers.h"

namespace {

TEST(Geometry, ComparesWithinAMillionth) {
    EXPECT_TRUE(Geometry::floatEqual(1, 1.0000005f));
    EXPECT_FALSE(Geometry::floatEqual(1, 1.000002f));
    // The tolerance covers ordering too: 1 is below 1.0000005 but counts as equal to it.
    EXPECT_FALSE(Geometry::floatLess(1, 1.0000005f));
    EXPECT_TRUE(Geometry::floatGreaterOrEqual(1, 1.0000005f));
}

TEST(Geometry, ProjectsOntoASegmentOrItsNearerEnd) {
    const glm::vec2 a(-3.7f, -11.3f), b(4.1f, 9.9f);
    // A normal of length 2: shifting a point by it leaves its foot on the segment unchanged and
    // puts it 2 away from the line.
    const glm::vec2 aside = Geometry::rotate90(engine::Normalize(b - a)) * 2.0f;
    for (float share = 0.05f; share < 1; share += 0.05f) {
        const glm::vec2 foot = engine::Lerp(a, b, share);
        EXPECT_THAT(Geometry::project2segment(foot + aside, a, b), IsNear2(foot.x, foot.y));
        EXPECT_NEAR(Geometry::distPoint2Line(foot + aside, a, b), 2, 0.001);
    }
    // A whole segment length past b, the result must be b itself, not a recomputed neighbour.
    EXPECT_EQ(Geometry::project2segment(b + (b - a), a, b), b);
    EXPECT_EQ(Geometry::project2segment(a - (b - a) + aside, a, b), a);
}

TEST(Geometry, TheAngleOfParallelVectorsIsANumber) {
    for (float x = 0.1f; x < 5; x += 0.1f) {
        const glm::vec2 v(x, 0.7f);
        // Rounding can lift the cosine of parallel vectors above 1, where acos yields NaN, and
        // EXPECT_NEAR fails on NaN.
        EXPECT_NEAR(Geometry::angle(v, v * 3.0f), 0, 0.001);
    }
}

TEST(Geometry, TurnsVectorsAndFindsTheGround) {
    EXPECT_THAT(Geometry::rotate({2, 0}, engine::Pi / 6), IsNear2(1.732f, 1));
    EXPECT_THAT(Geometry::rotateByAxis({0, 1, 1}, {0, 3, 0}, engine::Pi / 2), IsNear(1, 1, 0));
    // The ray sinks 0.5 per step, so from height 2 it lands after 4 steps, at z = 3 + 4 = 7.
    EXPECT_THAT(Geometry::intersectionWithZeroY({{1, 2, 3}, {0, -0.5f, 1}}), IsNear2(1, 7));
    EXPECT_EQ(Geometry::intersectionWithZeroY({{1, 2, 3}, {0, 0, 1}}), glm::vec2(1e10f));
}

TEST(Vector3Utils, APolygonOwnsItsLeftAndLowerEdges) {
    // With half-open edges, a point on the border between two adjoining squares belongs to one of
    // them, not both.
    const glm::vec2 square[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    const struct {
        glm::vec2 point;
        bool inside;
    } cases[] = {{{0.5f, 0.5f}, true}, {{0, 0.5f}, true},  {{0.5f, 0}, true},
                 {{1, 0.5f}, false},   {{0.5f, 1}, false}, {{-1, 0.5f}, false}};
    for (const auto& c : cases) {
        EXPECT_EQ(Vector3Utils::IsInsidePolygon(square, c.point), c.inside) << engine::ToText(c.point);
    }
    EXPECT_FALSE(Vector3Utils::IsInsidePolygon({}, {0, 0}));
}

TEST(Vector3Utils, CutsTowardsZeroAndSignsItsAngles) {
    EXPECT_EQ(Vector3Utils::Round({1.2349f, -1.2349f, 0.0009f}), glm::vec3(1.234f, -1.234f, 0));
    EXPECT_EQ(Vector3Utils::CellToOne({0.3f, -2, 0}), glm::vec3(1, -1, 0));
    EXPECT_FLOAT_EQ(Vector3Utils::AngleY({1, 0, 0}, {0, 0, 1}), -90);
    EXPECT_FLOAT_EQ(Vector3Utils::AngleY({0, 0, 1}, {1, 0, 0}), 90);
    EXPECT_THAT(Vector3Utils::Angle({0, 0, 1}, {-1, 0, 0}), IsNear(0, 270, 0));
}

TEST(Vector3Serializeble, WritesOnlyTheChosenAxesOrHalfPrecision) {
    engine::Bytes bytes;
    RecordBinaryWriter writer(bytes);
    Vector3Serializeble({1, 2, 3}).Serialize(writer, Axis::X | Axis::Z);
    Vector3Serializeble({1.0005f, -2.5f, 33.5f}).SerializeHalfPrecision(writer);
    ASSERT_EQ(bytes.size(), 8u + 6u);

    RecordBinaryReader reader(bytes);
    // The nines reveal which axes were read: y is not in the data and must keep its 9.
    Vector3Serializeble read({9, 9, 9});
    read.Deserialize(reader, Axis::X | Axis::Z);
    EXPECT_EQ(read.ToString(), "( 1.0, 9.0, 3.0 )");
    read.DeserializeHalfPrecision(reader);
    // Half precision counts in steps of 1/1024: 1.0005 is cut to 1, and 33.5 saturates at
    // 32767/1024.
    EXPECT_EQ(read.GetVector(), glm::vec3(1, -2.5f, 31.9990234375f));
}

TEST(Vector3Serializeble, IsAJsonObjectWithAllThreeMembers) {
    const Vector3Serializeble vector({0.1f, -2.5f, 3.25f});
    EXPECT_EQ(engine::ToJson(vector).ToString(), R"({"x":0.1,"y":-2.5,"z":3.25})");
    EXPECT_EQ(engine::FromJson<Vector3Serializeble>(engine::ToJson(vector)), vector);
    EXPECT_THROW(engine::FromJson<Vector3Serializeble>(engine::Json::Parse(R"({"x":1,"z":2})")), engine::JsonError);
}

}  // namespace
