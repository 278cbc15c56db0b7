// What the server lets players do to alliances, and what each of two members hears of the other.
#include "sample/server/Alliance.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"

#include "sample/server/Table.h"
#include "tests/economy/Habits.h"
#include "tests/support/Game.h"

using sample::Client;
using sample::Filled;
using sample::Message;

namespace {

// Requests go straight to the server's answers and the tests then read the server's own data, so a
// refusal shows as a place or a member list that has not changed.
struct Alliances : testing::Test {
    void SetUp() override {
        game.enterCity();
        own().player()["money"] = 1'000'000;
    }
    Client& own() { return *game.server->player(); }
    // Calls the handler directly. An id without a handler makes at() throw.
    static void ask(Client& client, const Message& request) { sample::answers().at(request.id())(client, request); }
    static Message found(const std::string& name) {
        return Message(2204, 310).text(16, 31, name).text(48, 255, "Hello").set<u8>(308, 1);
    }
    static Message join(int alliance) { return Filled<MSG_REQUEST_JOINCONSORTIA>({.alliance = alliance}); }
    static Message remove(const std::string& user) {
        return Filled<MSG_REQUEST_CONSORTIADELMEMBER>({.member = i64(std::stoll(user))});
    }
    // The alliance must exist, because the result is dereferenced unchecked.
    Json::Value& alliance(int id) { return *sample::findAlliance(*game.server, id); }
    // 0 means that the player is in no alliance.
    int place(Client& client) { return client.player()["alliance"].asInt(); }

    Game game;
};

}  // namespace

TEST_F(Alliances, AreFoundedLedAndLeft) {
    const int before = own().player()["money"].asInt(), price = sample::table("Corps")->IntAttribute("CreateMoney");
    ask(own(), found("Open Door"));
    EXPECT_EQ(place(own()), 0) << "another has this name";
    ask(own(), found("Lamp Lighters"));
    ASSERT_NE(place(own()), 0);
    // The money was noted before both attempts, so this also shows that the refused name cost
    // nothing.
    EXPECT_EQ(before - own().player()["money"].asInt(), price);
    EXPECT_TRUE(sample::leads(own()));
    const int id = place(own());

    // Neighbours hear of a new alliance, and join by themselves.
    EXPECT_GT(alliance(id)["members"].size(), 1u);
    // Removing oneself is how a member leaves.
    ask(own(), remove(own().user));
    EXPECT_EQ(place(own()), id) << "a leader hands over first";
    const std::string heir = sample::folk(*game.server, alliance(id)).front().first;
    ask(own(), Filled<MSG_REQUEST_CONSORTIAGIVEN>({.member = i64(std::stoll(heir))}));
    EXPECT_EQ(sample::leaderOf(alliance(id)), heir);
    // The player has just handed over the lead, so he asks as a plain member.
    ask(own(), remove(heir));
    EXPECT_TRUE(alliance(id)["members"].isMember(heir)) << "members don't remove anybody";
    // The same request that was refused to the leader now succeeds.
    ask(own(), remove(own().user));
    EXPECT_EQ(place(own()), 0);
    ask(own(), join(1));
    EXPECT_EQ(place(own()), 0) << "whoever left one waits for a while";
    // Clearing the wait shows that it alone stood in the way of the same request.
    own().player()["allianceWait"] = 0;
    ask(own(), join(1));
    EXPECT_EQ(place(own()), 1);
}
