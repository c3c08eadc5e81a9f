/*
 * Checks what becomes of two components that claim the same Single under each Duplicate policy,
 * and how a Pool treats idle and twice released items. Manager claims Instance in onCreated, so
 * the policy has to be set before a manager is added. Each round destroys its managers, or the
 * next would begin with an Instance already claimed.
 */
#include "engine/scene/Single.h"

#include "engine/core/Pool.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

struct Manager : Component {
  static inline Single<Manager> Instance;
  static inline Duplicate policy;
  static inline int woken = 0;
  void onCreated() override {
    if (Instance.claim(this, policy)) ++woken;
  }
};

class SingleTest : public GameTest {};

TEST_F(SingleTest, EachPolicyLeavesOneInstance) {
  // With RemoveComponent the second object outlives its manager; with NewestWins both managers
  // live and only Instance changes.
  const struct {
    Duplicate policy;
    bool firstStays, oldLives, newLives, newObjectLives;
  } cases[] = {
      {Duplicate::DestroyObject, true, true, false, false},  {Duplicate::DestroyObjectNow, true, true, false, false},
      {Duplicate::RemoveComponent, true, true, false, true}, {Duplicate::NewestWins, false, true, true, true},
      {Duplicate::NewestReplaces, false, false, true, true},
  };
  for (auto& c : cases) {
    Manager::policy = c.policy;
    auto first = SceneObject::create("first")->add<Manager>();
    auto object = SceneObject::create("second");
    auto second = object->add<Manager>();
    frame();
    EXPECT_EQ(Ref<Manager>(Manager::Instance), c.firstStays ? first : second) << static_cast<int>(c.policy);
    EXPECT_EQ(static_cast<bool>(first), c.oldLives) << static_cast<int>(c.policy);
    EXPECT_EQ(static_cast<bool>(second), c.newLives) << static_cast<int>(c.policy);
    EXPECT_EQ(static_cast<bool>(object), c.newObjectLives) << static_cast<int>(c.policy);
    for (auto& manager : findAll<Manager>()) destroy(manager->object);
    frame();
    EXPECT_FALSE(Manager::Instance);
  }
}

TEST_F(SingleTest, PoolsReuseAndRefuseDoubleReleases) {
  int made = 0, destroyed = 0;
  Pool<int> pool([&] { return ++made; }, {}, {}, [&](int&) { ++destroyed; }, true, 1, 1);
  const int a = pool.take(), b = pool.take();
  // One idle item is kept: a takes the place, so b is destroyed on release, and the next take
  // returns a without making a third.
  pool.release(a);
  EXPECT_THROW(pool.release(a), std::logic_error);
  pool.release(b);
  EXPECT_EQ(destroyed, 1);
  EXPECT_EQ(pool.take(), a);
  EXPECT_EQ(made, 2);
}
