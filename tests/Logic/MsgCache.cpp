// Messages that wait for a map.
#include "Classes/Logic/Player/PlayerMsgCache.h"
#include "tests/support/Game.h"

namespace {
// The value fills the last four bytes of the 1024, so a message that was cut short in the cache
// would lose it.
union Told {
    RECORD(1024);
    AT(1020, u32 value);
};
}  // namespace

struct Map {
    Map() {
        cache.RegisterHandle(7, this, &Map::take);
        cache.RegisterHandle(8, this, &Map::clear);
    }
    void take(Told* message) {
        // Saving from within the handler puts the message at the end of the queue.
        if (isBusy) return cache.Save(&message->head);
        taken.push_back(message->value);
    }
    void clear(Told*) { cache.Clear(); }
    PlayerMsgCache cache;
    std::vector<u32> taken;
    bool isBusy = false;
};

TEST(PlayerMsgCache, HandsMessagesOnWholeAndInTheirOrder) {
    Map map;
    const auto save = [&](u16 id, u32 value) {
        Told message{};
        message.head = {Told::kLength, id};
        message.value = value;
        map.cache.Save(&message.head);
    };
    save(7, 1);
    save(9, 2);  // no handler takes this message
    save(7, 3);
    map.isBusy = true;
    // The busy map sends 1 to the back, so 1, 2, 3 becomes 2, 3, 1. Then 2 is dropped, and 3 and 1
    // are taken.
    map.cache.ProcessMsg();
    EXPECT_TRUE(map.taken.empty());
    map.isBusy = false;
    while (!map.cache.IsEmpty()) map.cache.ProcessMsg();
    EXPECT_EQ(map.taken, (std::vector<u32>{3, 1})) << "the first one had to queue again";

    // The handler of 8 clears the cache while it is being processed, and 4 goes with it.
    save(8, 0);
    save(7, 4);
    map.cache.ProcessMsg();
    EXPECT_TRUE(map.cache.IsEmpty());
}
