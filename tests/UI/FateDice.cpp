// The Well of Fates, by touches: dice are prayed with, put in, burnt and spent, and strengthen the heroes of their
// side.
#include "sample/server/FateDice.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/FateDiceHandler.h"
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/FateDice/PandoraAutoPrayFrame.h"
#include "Classes/UI/Event/FateDice/PandoraChangeFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayTipFrame.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame_Tab2.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame_Tab3.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "sample/server/Purse.h"
#include "sample/server/Relics.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace {

constexpr const char *Well = "PandoraPrayFrame", *Answer = "PandoraPrayTipFrame", *Row = "PandoraAutoPrayFrame",
                     *Fire = "PandoraChangeFrame", *Week = "PandoraStoreFrame_Tab3",
                     *Exchange = "PandoraStoreFrame_Tab2";
// RequestPrayer sends 1072, and 3373 is the reply to it. Tests count the first in what was sent
// and hang their own handlers on it. The battle test does so too, although it brings no prayer
// about.
constexpr u16 Operation = 1072, Prayed = 3373;

// Two sides are compared here: held, count and ash read the server's record of the player, while
// dice is what the game itself believes. A test that looks at one side alone would miss a game
// that shows something else than the server keeps.
struct FateDiceScreens : testing::Test {
    // Enters the city with these dice and this ash. No dice lie in the well.
    void enter(const std::map<int, int>& dice, int ash) {
        // Everything is written into the record before enterCity, so the game learns it as it
        // enters. Kinds that aren't listed keep the count they had, and the slots of the well
        // aren't touched, so a test can fill them beforehand.
        for (const auto& [kind, count] : dice) held()[std::to_string(kind)] = count;
        game.player()["greedAsh"] = ash;
        game.enterCity();
        PandoraPrayFrame::m_pThis->Show();
        game.run(0.5f);
        game.sent();
    }
    Json::Value& held() { return game.player()["fateDice"]["held"]; }
    // A kind without an entry counts as 0, and get doesn't add one to the record, as the [] of
    // Json::Value would.
    int count(int kind) { return held().get(std::to_string(kind), 0).asInt(); }
    int ash() { return game.player()["greedAsh"].asInt(); }
    void tap(const char* screen, const char* path, float wait = 0.5f) { game.tap(screen, path, wait); }
    std::string toast() { return game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"); }
    // The game counts the same dice as the server.
    void expectSame() {
        for (int kind = 1; kind <= 40; ++kind) EXPECT_EQ(dice.GetDicNum(kind), count(kind)) << kind;
        EXPECT_EQ(dice.GetGreedAsh(), ash());
    }

    Game game;
    // Stays below game: members are initialised in the order of their declaration, so m_pThis is
    // read once the game has been built.
    Player_Pandora& dice = *Player_Pandora::m_pThis;
};

}  // namespace

TEST_F(FateDiceScreens, APrayerTakesADieAndAshAndBringsWhatItShows) {
    enter({{3, 9}}, 1000);
    // The answer takes a second, and the three taps last 0.3 seconds together. The second and
    // third therefore fall into the wait for the first answer.
    sample::SlowLine::seconds = 1;
    for (int i = 0; i < 3; ++i) tap(Well, "#Btns.Btn_1", 0.1f);
    ASSERT_TRUE(game.runUntil([] { return PandoraPrayTipFrame::m_pThis->IsShow(); }));
    EXPECT_EQ(std::ranges::count(game.sent(), Operation), 1) << "the other taps say no prayer";
    EXPECT_EQ(ash(), 1000 - StaticDB::GetPandoraDice(3)->GetPrice().amount);
    expectSame();
    game.run(1.5f);
    EXPECT_TRUE(game.control(Answer, "#Btn_2")->isVisible());
    tap(Answer, "#Btn_2");
    EXPECT_EQ(game.screens().back(), Well);
    EXPECT_TRUE(game.control(Well, "#ListBoxItems[0].CanvasCell1.S")->isVisible()) << "the first one is chosen again";
}

TEST_F(FateDiceScreens, WithoutAshHeIsLedToTheFire) {
    enter({{3, 1}}, 5);
    tap(Well, "#Btns.Btn_1");
    EXPECT_TRUE(PandoraChangeFrame::m_pThis->IsShow());
    // The tap above ended at the fire, so the request is made directly here, past the button. It
    // has to end in a message, with the ash still at 5 and the die still there.
    RequestPrayer(3);
    game.run(0.5f);
    EXPECT_EQ(toast(), GetTextInfo(194591));
    EXPECT_EQ(ash(), 5);
    EXPECT_EQ(count(3), 1);
}

TEST_F(FateDiceScreens, FiveFindRoomAndNoneIsLost) {
    // Six dice for five slots. In the well the three of kind 3 come before those of kind 2, so one
    // of kind 2 is left over. The sum is 3 + 3 + 3 + 2 + 2 = 13.
    enter({{2, 3}, {3, 3}}, 0);
    for (int i = 0; i < 5; ++i) tap(Well, "#Btns.Btn_2");
    EXPECT_EQ(dice.GetSlots(), (FateSlots{3, 3, 3, 2, 2}));
    EXPECT_EQ(toast(), GetTextInfo(194559)) << "a suit of five";
    EXPECT_EQ(game.text(Well, "#Sum"), "13");
    expectSame();
    // The slots count from 0. The last die of kind 2 replaces the 3 in the first slot, so one of
    // kind 3 is in hand again and none of kind 2.
    RequestFateSlot(0, 2);  // a die that lies in the well already comes back
    game.run(0.5f);
    EXPECT_EQ(count(3), 1);
    EXPECT_EQ(count(2), 0);
    // Chooses the second slot, which the next button empties. An empty slot reads 0, and the
    // others don't move up.
    tap(Well, "#A.A_2");
    tap(Well, "#Btns.Btn_3");
    EXPECT_EQ(dice.GetSlots(), (FateSlots{2, 0, 3, 2, 2}));
    expectSame();
}

TEST_F(FateDiceScreens, ARowOfPrayersEndsAndTellsWhatItWon) {
    enter({{1, 6}}, 4000);
    std::map<int, int> before;
    for (int kind = 1; kind <= 40; ++kind) before[kind] = count(kind);
    PandoraAutoPrayFrame::m_pThis->Show(1, false);
    game.run(0.3f);
    tap(Row, "#ListBox[0].CanvasCell2");
    tap(Row, "#Button");
    EXPECT_FALSE(PandoraAutoPrayFrame::m_pThis->IsShow());
    // The row goes on after its own screen has closed, so the test waits for the list of winnings
    // and compares the two sides only then.
    ASSERT_TRUE(game.runUntil([] { return GainRewardPopFrame::m_pThis->IsShow(); }));
    expectSame();
    GainRewardPopFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_EQ(game.screens().back(), Well);
}

// The server refuses a prayer in the middle of a row, or never answers it. The screen shows what was won until then,
// and can be left.
TEST_F(FateDiceScreens, ARowThatIsBrokenOffEndsToo) {
    enter({{1, 50}}, 4000);
    for (const bool isRefused : {true, false}) {
        // Lives for one pass, and the handler holds a reference to it. Each pass therefore counts
        // from 0 and installs a handler of its own.
        int prayers = 0;
        game.server->answer(Operation, [&](sample::Client& client, const sample::Message&) {
            // The first request finds 0 here and goes on to the winning answer below. The second
            // is refused in the first pass and left without a reply in the other, where the game
            // has to stop waiting by itself.
            if (prayers++) {
                if (isRefused) client.send(sample::Message(Prayed, 652).set<u8>(4, 1).set<u16>(6, 2));
                return;
            }
            sample::Message answer(Prayed, 652);
            answer.set<u16>(6, 1).set<u8>(9, 2).set<i32>(332, 2).set<i32>(336, 1);
            client.send(answer.set<i32>(340, 21).set<i32>(344, 1));
        });
        PandoraPrayTipFrame::m_pThis->SetAuto(true, 1, 9);
        RequestPrayer(1);
        ASSERT_TRUE(game.runUntil([] { return GainRewardPopFrame::m_pThis->IsShow(); })) << isRefused;
        // One prayer that was answered and one that broke the row off. A third would mean that the
        // row had gone on regardless.
        EXPECT_EQ(prayers, 2);
        GainRewardPopFrame::m_pThis->Close(false);
        game.run(0.5f);
        EXPECT_EQ(game.screens().back(), Well);
    }
}

TEST_F(FateDiceScreens, AWholeRowAtOnceShowsOneList) {
    enter({{1, 30}}, 9000);
    PandoraAutoPrayFrame::m_pThis->Show(1, false);
    game.run(0.3f);
    tap(Row, "#ListBox[0].CanvasCell5");
    tap(Row, "#CheckBox");
    sample::SlowLine::seconds = 1;
    tap(Row, "#Button");
    // The tap waits half a second and the answer takes one, so the screen of the row is closed
    // while the answer is still on its way. The list has to come all the same, without the screen
    // of a single prayer.
    PandoraAutoPrayFrame::m_pThis->Close(false);
    ASSERT_TRUE(game.runUntil([] { return GainRewardPopFrame::m_pThis->IsShow(); }));
    EXPECT_FALSE(PandoraPrayTipFrame::m_pThis->IsShow());
    expectSame();
}

TEST_F(FateDiceScreens, HollowDiceBurnToAsh) {
    enter({{21, 90}, {25, 2}}, 100);
    tap(Well, "#Plus");
    tap(Fire, "#ListBoxItems[0].CanvasCell1");
    // A finger that stays down puts in die after die, where the tap before put in one. The first
    // cell holds kind 25, the second kind 21.
    game.press(game.middle(game.control(Fire, "#ListBoxItems[0].CanvasCell2")));
    game.run(0.4f);
    game.lift();
    game.run(0.2f);
    // The label begins with a plus sign, as in "+0", which std::stoi accepts.
    const int worth = std::stoi(game.text(Fire, "#LabelAdd"));
    // A lower bound, since the number of dice that 0.4 seconds bring isn't fixed: one of kind 25
    // and at least thirty of kind 21.
    EXPECT_GE(worth, StaticDB::GetPandoraDice(25)->DiceeXchange + 30 * StaticDB::GetPandoraDice(21)->DiceeXchange);
    game.server->answer(3375, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(3376, 6).set<u16>(4, 1));
    });
    tap(Fire, "#Btn_1");
    EXPECT_EQ(std::stoi(game.text(Fire, "#LabelAdd")), worth) << "refused: they lie there still";
    // Puts the sample server's usual handler back, so that the same dice, still lying there, can
    // be burnt by a second tap without being chosen again.
    game.server->answer(3375, sample::answers().at(3375));
    tap(Fire, "#Btn_1");
    EXPECT_EQ(ash(), 100 + worth);
    EXPECT_EQ(count(25), 1);
    EXPECT_EQ(game.text(Fire, "#LabelAdd"), "+0");
    expectSame();
    // Sent past the screen. There were 90 of kind 21 to begin with, so the whole request has to
    // fail instead of burning what is left.
    RequestFateDice2Ash({{21, 60'000}});
    game.run(0.5f);
    EXPECT_EQ(ash(), 100 + worth) << "he hasn't so many";
}

TEST_F(FateDiceScreens, TheStoreTakesWhatItShows) {
    enter({{1, 7}}, 200);
    // From 0, the chips at the end are exactly one bundle.
    game.player()["greedChips"] = 0;
    for (const auto& [tab, screen] : {std::pair{PandoraStore_Week, Week}, {PandoraStore_Exchange, Exchange}}) {
        PandoraStoreFrame::m_pThis->Show(tab);
        game.run(0.5f);
        tap(screen, "#Btn");
        tap("ItemBatchSecondFrame", "BasePanelCanvs.BuyBtnCanvs");
    }
    // The two first offers are paid for differently: the one of the week with ash, the one of the
    // exchange with dice of kind 1. Prices and amounts come from the tables, so new table values
    // don't break the test.
    const T_PandoraStoreItem &wicks = StaticDB::GetPandoraStoreSub(3)->items[0],
                             &chips = StaticDB::GetPandoraStoreSub(2)->items[0];
    EXPECT_EQ(ash(), 200 - wicks.GetPrice().amount);
    EXPECT_EQ(dice.GetShopDiceNum(wicks.ID), 1);
    EXPECT_EQ(count(1), 7 - chips.GetPrice().amount);
    EXPECT_EQ(dice.GetGreedChip(), chips.Bundlenumber);
    expectSame();
}

// The player fetches the missing ash on another screen. The chosen number is still there afterwards.
TEST_F(FateDiceScreens, ThePageSeesWhatComesMeanwhile) {
    enter({{1, 1}}, 10);
    PandoraStoreFrame::m_pThis->Show(PandoraStore_Week);
    game.run(0.5f);
    tap(Week, "#Btn");
    EXPECT_EQ(toast(), GetTextInfo(2204));
    // The ash comes from the server while the page is open. The page has to take note of it
    // without being shown anew.
    sample::change(*game.server->player(), sample::GreedAsh, 300);
    game.run(0.5f);
    tap(Week, "#NP.CanvasAdd");
    // Comes after the number was raised from 1 to 2. A page that starts over with each change of
    // ash would fall back to 1 here.
    sample::change(*game.server->player(), sample::GreedAsh, 300);
    game.run(0.5f);
    EXPECT_EQ(dynamic_cast<D_NumPickerCanvas*>(game.control(Week, "#NP"))->GetValue(), 2u);
    tap(Week, "#Btn");
    EXPECT_TRUE(ItemBatchSecondFrame::m_pThis->IsShow());
}

// The dice of the player, and the dice of the attacked player.
TEST_F(FateDiceScreens, ABattleBeginsWithTheDiceOfASide) {
    // Byte offsets in the message. The totals are four bytes each, so seven of them fit between
    // 984 and the count at 1012. An effect is a pair of four-byte numbers: the second has its key
    // at 32 and its value at 36.
    constexpr size_t Totals = 984, Effects = 24, EffectCount = 1012;
    // Has to come before enter, which hands the record to the game. Kinds 7 to 11 lie in the five
    // slots.
    for (int slot = 0; slot < 5; ++slot) game.player()["fateDice"]["slots"][slot] = 7 + slot;
    enter({{1, 1}}, 0);
    HeroBonus bonus{};
    ASSERT_TRUE(dice.GetAddAttrAll(bonus.data()));
    std::string told;
    // The prayer is just a way to get hold of the connected client. Instead of an answer the
    // handler sends what opponents get to see, and onAnswered keeps the bytes for the comparison
    // below.
    game.server->answer(Operation, [&](sample::Client& client, const sample::Message&) {
        client.onAnswered = [&](const std::string& messages) { told = messages; };
        sample::sendRelics(client, client.user, sample::HisOpponents);
    });
    RequestPrayer(1);
    ASSERT_TRUE(game.runUntil([&] { return !told.empty(); }));
    const sample::Message message(told);
    for (size_t i = 0; i < bonus.size(); ++i) EXPECT_EQ(message.get<u32>(Totals + 4 * i), bonus[i]) << i;
    std::map<i32, i32> effects, suits;
    for (size_t i = 0; i < message.get<u8>(EffectCount); ++i)
        effects[message.get<i32>(Effects + 8 * i)] = message.get<i32>(Effects + 4 + 8 * i);
    for (const T_PandoraSuit* suit : dice.GetPandoraSuit())
        suits.insert(suit->BufferType.begin(), suit->BufferType.end());
    EXPECT_EQ(effects, suits);
    // Without this, two empty maps would pass as equal.
    EXPECT_EQ(suits.size(), 2u);
}
