// Offsets that client and stand-in server once had wrong alike. So these tests write and read messages byte by byte.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/Net/NetCenter/TerritoryHandler.h"
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

// The player's id is read once the city is entered. The requests that carry it are expected to
// have it at offset 8.
struct Wire : testing::Test {
    void SetUp() override {
        game.enterCity();
        me = GetUserId();
    }
    Game game;
    i64 me = 0;
};

}  // namespace

TEST_F(Wire, RequestsAreWrittenAsServersReadThem) {
    g_GameID = 77;
    // A pair holds a call and the message it should send: number, length in bytes, then fields by
    // offset. The first two differ in byte 8 alone, 1 for gaining and unset for completing.
    const std::pair<void (*)(), Message> requests[] = {
        {[] { my<Player_CashReward>()->GainCashReward(4); }, Message(1905, 10).set<u8>(8, 1).set<u8>(9, 4)},
        {[] { my<Player_CashReward>()->CompletedCashReward(4); }, Message(1905, 10).set<u8>(9, 4)},
        {RequestBattlePassInfo, Message(3900, 56).set<i64>(8, me).set<i32>(16, 77)},
        {[] { RequestMiniGameCommonGiftBuy(4, 2); }, Message(6582, 28).set<i64>(8, me).set<u8>(16, 4).set<u8>(17, 2)},
        {[] { RequestTerritoryBuyRespawn(4); }, Message(3245, 20).set<i64>(8, me).set<u8>(16, 4)},
    };
    for (const auto& [ask, expected] : requests) {
        // Called for its effect: it takes out what was sent before, so that the search below can't
        // meet an older message of the same number.
        game.requests();
        ask();
        game.run(0.2f);
        const std::vector<Message> sent = game.requests();
        const auto found = std::ranges::find(sent, expected.id(), &Message::id);
        ASSERT_NE(found, sent.end()) << expected.id();
        // The first 8 bytes are left out. The rest must agree in length too: of the 10 bytes of
        // 1905, bytes 8 and 9 are compared.
        EXPECT_EQ(found->bytes().substr(8), expected.bytes().substr(8)) << expected.id();
    }
}

TEST_F(Wire, TimeLeftIsAFloatOrWholeSeconds) {
    Player_HeroPools* pools = my<Player_HeroPools>();
    for (u32 seconds : {3600u, std::bit_cast<u32>(3600.f)}) {
        // The 60 goes first. Without it, the 3600 left from the first round would satisfy the
        // check in the second.
        for (u32 told : {60u, seconds}) {
            game.receive(Message(6095, 680).set<u32>(4, told));
            game.run(0.2f);
        }
        EXPECT_NEAR(pools->GetHeroLimitTime(), 3600, 2);
    }
}

// The record inside the answer may lack the piece's number.
TEST_F(Wire, AnAnswerNamesThePieceThatWasForged) {
    constexpr u16 Piece = 5;
    game.receive(Message(6304, 64).set<u16>(16, Piece).set<u16>(18, 1001));
    ASSERT_TRUE(my<Player_Equipment>()->GetEquipmentData(Piece));
    // In 6304 the 1001 stands two bytes after the piece's number. Here it stands at 22, so the
    // record's number would be at 20, which stays unset. The 5 at offset 8 has to do.
    game.receive(Message(6308, 68).set<u16>(8, Piece).set<u8>(11, 1).set<u16>(22, 1001).set<u8>(26, 3));
    game.run(0.2f);
    EXPECT_EQ(my<Player_Equipment>()->GetEquipmentData(Piece)->stars, 3);
}

TEST_F(Wire, ARankingOfTheTowersTellsFloorAndTime) {
    CampRankNewFrame::m_pThis->Show(CampTower_Plain, false);
    // The server keeps silent on 1010, so that its own ranking can't replace the one written by
    // hand below.
    game.server->answer(1010, [](sample::Client&, const Message&) {});
    game.run(0.3f);
    game.receive(Message(1011, 1008)
                     .set<u32>(4, 7)
                     .set<i32>(20, 1)
                     .text(24, 31, "Ada")
                     .set<i32>(24 + 72, 83'456)
                     .set<i32>(24 + 80, 12)
                     .set<i32>(984, 1)
                     .set<u8>(1002, 1));
    const std::string own = "CanvasMain.CanvasListBox.CanvasSelfCell.";
    EXPECT_EQ(game.text("CampRankNewFrame", own + "LabelValue1"), "12");
    // 83,456 ms are 1 min 23.456 s. The tenths are cut off, as rounding would give 23.5.
    EXPECT_EQ(game.text("CampRankNewFrame", own + "LabelValue2"), "01:23.4");
}
