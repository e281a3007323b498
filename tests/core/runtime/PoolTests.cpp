/*
 * Checks the order in which three pools hand out returned items, what a repeated release does, and
 * that a preallocated pool does not touch the heap. ObjectPool works as a queue and
 * GenericObjectPool as a stack, so the same releases give opposite orders.
 */
#include <gtest/gtest.h>

#include "core/runtime/ListPool.h"
#include "core/runtime/ObjectPool.h"
#include "support/AllocationCounter.h"
#include "support/TestRig.h"

namespace {

struct Plan : IPoolObject {
    int Steps = 0;
    bool IsInited() const override { return Steps != 0; }
    void Reset() override { Steps = 0; }
};

TEST(ObjectPool, TheRecordThatWasFreeLongestGoesOutFirstAndEmpty) {
    ObjectPool<Plan> pool(1);
    Plan *a = pool.Get(), *b = pool.Get();
    a->Steps = b->Steps = 3;

    // Neither call releases anything: the first passes the same record twice, the second passes
    // null.
    pool.ReleaseNotEquelNullCheck(a, a);
    pool.ReleaseNotEquelNullCheck(nullptr, a);
    EXPECT_EQ(pool.InUseCount(), 2u);

    pool.Release(b);
    // The repeated release is ignored; otherwise three records would be available below. b was
    // freed before a and so comes out first.
    pool.Release(b);
    pool.ReleaseAll();
    EXPECT_EQ(pool.AvailableCount(), 2u);
    EXPECT_FALSE(a->IsInited() || b->IsInited());
    EXPECT_EQ(pool.Get(), b);
    EXPECT_EQ(pool.Get(), a);
}

TEST(ObjectPool, AllocatesNothingWithinItsCapacity) {
    ObjectPool<Plan> pool(150);
    const AllocationCounter allocations;
    for (int point = 0; point < 10; ++point) {
        for (int i = 0; i < 149; ++i) pool.Get();
        // 149 records and this one reach the capacity of 150 exactly.
        pool.Release(pool.Get());
        pool.ReleaseAll();
    }
    EXPECT_EQ(allocations.Count(), 0);
}

TEST(GenericObjectPool, ASecondReleaseIsReportedAndIgnored) {
    engine::TestRig rig;
    Utilities::GenericObjectPool<int> pool;
    int *a = pool.Get(), *b = pool.Get();
    pool.Release(a);
    pool.Release(b);
    pool.Release(a);

    EXPECT_EQ(rig.CountLogged("already released"), 1);
    // The record released last comes out first, and the rejected release of a has not changed
    // that.
    EXPECT_EQ(pool.Get(), b);
    EXPECT_EQ(pool.Get(), a);
    EXPECT_EQ(pool.countInactive(), 0u);
}

TEST(ListPool, AListComesBackEmptyAndItsLastUserLosesIt) {
    using Pool = Utilities::ListPool<int>;
    // first keeps the address for the comparison, because list is no longer usable after Release.
    std::vector<int>*list = Pool::Get(), *const first = list;
    list->push_back(1);
    Pool::Release(list);

    EXPECT_THROW(Pool::Release(list), engine::Exception);
    EXPECT_EQ(Pool::Get(), first);
    EXPECT_TRUE(first->empty());
}

}  // namespace
