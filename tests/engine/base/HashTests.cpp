#include <gtest/gtest.h>

#include "engine/base/Hash.h"

namespace engine {
namespace {

TEST(Hash, TheStoredNumberOfAnAnimatorParameterStays) {
    EXPECT_EQ(Hash::Crc32("speed"), 254213878);
}

TEST(Hash, Md5IsRightAroundTheBordersOfABlock) {
    const struct {
        std::size_t Length;
        const char* Digest;
    } cases[] = {
        {0, "d41d8cd98f00b204e9800998ecf8427e"},   {55, "ef1772b6dff9a122358552954ad0df65"},
        {56, "3b0c8ac703f828b04c6c197006d17218"},  {64, "014842d480b571495a4a0363793f7367"},
        {200, "887f30b43b2867f4a9accceee7d16e6c"},
    };
    for (const auto& c : cases) EXPECT_EQ(Hash::Hex(Hash::Md5(Bytes(c.Length, 'a'))), c.Digest) << c.Length;
}

}  // namespace
}  // namespace engine
