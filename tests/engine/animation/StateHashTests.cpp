#include <gtest/gtest.h>

#include <set>

#include "engine/animation/Puppet.h"
#include "engine/math/Random.h"

using namespace engine;

namespace {

using Change = void (*)(TestRig&, Puppet&);

std::uint64_t HashOfARunWith(Change change) {
    TestRig rig;
    Puppet puppet(rig, Puppet::Controller({Puppet::State("wave")}));
    rig.Steps(10);
    change(rig, puppet);
    return rig.StateHash();
}

}  // namespace

TEST(StateHash, IsTheSameForTheSameRunAndTellsEveryOtherApart) {
    const Change changes[] = {
        [](TestRig&, Puppet&) {},
        [](TestRig& rig, Puppet& puppet) { puppet->SetEnabled(false), rig.Steps(1); },
        [](TestRig&, Puppet& puppet) {
            puppet.Root().SetPosition({0, 0, 1e-6f});
        },
        [](TestRig&, Puppet& puppet) { puppet.FadeTo("wave", 0.5f); },
        [](TestRig&, Puppet&) { Random::Shared.Value(); },
        [](TestRig&, Puppet&) { Random::Shared.Init(7); },
    };
    std::set<std::uint64_t> hashes;
    for (const Change change : changes) {
        hashes.insert(HashOfARunWith(change));
        hashes.insert(HashOfARunWith(change));
    }
    EXPECT_EQ(hashes.size(), std::size(changes));

    EXPECT_EQ(HashOfARunWith([](TestRig&, Puppet&) { Random::Cosmetic.Value(); }), HashOfARunWith(changes[0]));
}
