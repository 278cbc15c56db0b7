// The dice of fate, as the server tells of them.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

struct FateDiceState : testing::Test {
    void SetUp() override { game.enterCity(); }
    // Puts dice into the well. True: the player is told that a suit is better now.
    bool put(const FateSlots& slots) {
        // The message has one i32 for each slot from offset 8 on; 0 leaves the slot empty.
        Message message(3372, 28);
        for (size_t i = 0; i < slots.size(); ++i) message.set<i32>(8 + 4 * i, slots[i]);
        // The label gets another text first, so that a notice from an earlier call isn't taken for
        // an answer to this one.
        MsgInfoFrame::m_pThis->ShowMsg("-");
        game.receive(message);
        game.run(0.1f);
        return game.text("MsgInfoFrame", "MsgInfoCanvas2.Label") == GetTextInfo(194559);
    }
    Game game;
    // Has to stand after the game: members are built in this order, so the pointer is read when
    // the game exists.
    Player_Pandora* dice = Player_Pandora::m_pThis;
};

}  // namespace

TEST_F(FateDiceState, SuitsGrowWithTheDiceInTheWell) {
    EXPECT_EQ(dice->GetEmpty(), 0);
    EXPECT_FALSE(put({2, 2, 0, 0, 0}));
    EXPECT_TRUE(dice->GetPandoraSuit().empty());
    // GetEmpty gives the first free slot, counted from 0, and -1 when the well is full.
    EXPECT_EQ(dice->GetEmpty(), 2);
    EXPECT_FALSE(put({2, 2, 1, 0, 0})) << "a pebble counts for none";
    // Two dice make no suit, but a third one does. Its id may differ, as 3 does from 2.
    EXPECT_TRUE(put({2, 2, 3, 0, 0}));
    ASSERT_EQ(dice->GetPandoraSuit().size(), 1u);
    EXPECT_TRUE(put({2, 2, 3, 22, 2}));
    ASSERT_EQ(dice->GetPandoraSuit().size(), 2u);
    EXPECT_EQ(dice->GetPandoraSuit()[1]->Pieces, 5);
    EXPECT_EQ(dice->GetEmpty(), -1);
    // The die 22 adds 2 and not 22, so a level isn't simply the die's id.
    EXPECT_EQ(dice->GetLevelSum(), 2 + 2 + 3 + 2 + 2);
    HeroBonus bonus{};
    EXPECT_TRUE(dice->GetAddAttrAll(bonus.data()));
    EXPECT_EQ(bonus, (HeroBonus{174, 21, 0, 0, 15, 6, 0}));
    EXPECT_FALSE(put({2, 2, 3, 0, 0})) << "one is lost";
    // The dice 13, 14 and 15 make suit 3 and, together with the two others, also count towards the
    // five of suit 1.
    EXPECT_TRUE(put({13, 14, 15, 2, 2})) << "a better one of three, and five of the first";
    ASSERT_EQ(dice->GetPandoraSuit().size(), 2u);
    EXPECT_EQ(dice->GetPandoraSuit()[0]->Suit, 3);
    EXPECT_EQ(dice->GetPandoraSuit()[1]->Suit, 1);
}

TEST_F(FateDiceState, CountsAreKeptUntilTheyAreToldAnew) {
    // Dice come as pairs of id and count. The pair with the id -1 is skipped, so its 9 is found
    // nowhere.
    game.receive(Message(3370, 444).set<u16>(4, 2).set<i32>(24, 1).set<i32>(28, 7).set<i32>(32, -1).set<i32>(36, 9));
    // This message changes die 2 alone; the 7 of die 1 stay.
    game.receive(Message(3371, 65).set<i32>(24, 2).set<i32>(28, 3));
    game.receive(Message(3377, 1024).set<u8>(4, 2).set<i32>(16, 1).set<i32>(20, 4).set<i32>(24, 2).set<i32>(28, 1));
    game.run(0.2f);
    EXPECT_EQ(dice->GetDicNum(1), 7);
    EXPECT_EQ(dice->GetDicNum(2), 3);
    EXPECT_EQ(dice->GetDicNum(-1), 0);
    EXPECT_EQ(dice->GetShopDiceNum(1), 4);
    // Adds to the count in spite of its name: 4 + 2 = 6.
    dice->SetShopNum(1, 2);
    EXPECT_EQ(dice->GetShopDiceNum(1), 6);
    // Here the list begins anew: die 1 is missing from it and reads 0, and die 2 has 5 instead of
    // 1.
    game.receive(Message(3377, 1024).set<u8>(4, 1).set<u8>(5, 1).set<i32>(16, 2).set<i32>(20, 5));
    game.run(0.2f);
    EXPECT_EQ(dice->GetShopDiceNum(1), 0);
    EXPECT_EQ(dice->GetShopDiceNum(2), 5);
}
