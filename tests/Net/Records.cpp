// The stand-in server writes records by their fields' names. The client has to read them at the same offsets.
#include <gtest/gtest.h>

#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/GroupConsumptionHandler.h"
#include "Classes/Net/NetCenter/HeroSkinHandler.h"
#include "sample/server/Message.h"

using sample::Filled;
using sample::Message;

TEST(Records, AreFilledByTheirNames) {
    Filled<MSG_RESP_GETAPPLYFRDLIST> told;
    for (i64 user = 0; user < 25; ++user) {
        FriendApplyUserInfo entry{};
        entry.name = sample::Text{std::string(40, 'a')};
        entry.user = user;
        told->applicants(entry);
    }
    const Message list = told;
    EXPECT_EQ(list.id(), 1226);
    EXPECT_EQ(list.bytes().size(), 1024u);
    EXPECT_EQ(list.get<i32>(16), 20);  // as many entries as there is room for
    EXPECT_EQ(list.text(24, 48), std::string(31, 'a'));
    EXPECT_EQ(list.get<i64>(24 + 48 * 19 + 32), 19);

    Filled<MSG_RESP_ADDBLACKLIST> blocked;
    blocked->user = 7;
    blocked->name("Ann");
    EXPECT_EQ(Message(blocked).bytes(), Message(1230, 64).set<i64>(24, 7).text(32, 31, "Ann").bytes());
}

// Another server may fill a message to its last byte.
TEST(Records, HoldAllEntriesOfAFullMessage) {
    MSG_RESP_HEROSKIN_INFO looks{};
    looks.count = 125;
    EXPECT_EQ(looks.skins().size(), 125u);
    MSG_RESP_NEW_HEROSKINUP_INFO levels{};
    levels.count = 250;
    EXPECT_EQ(levels.skins().size(), 250u);
    MSG_RESP_AC_TAG_TEAM_BUY_RIGHT_REWARD rewards{};
    rewards.count = 12;
    EXPECT_EQ(rewards.rewards().size(), 12u);
}
