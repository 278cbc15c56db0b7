/*
 * Checks the screens that hand out rewards: the pop-up list, the chest and the warning about a
 * full store. The tests feed them through server messages or direct calls, let the game run, and
 * look at which slots are visible. Most of them are about time: rewards that arrive together must
 * wait for each other, and a screen that is closing or covered must neither lose its rewards nor
 * show them again.
 */
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/GiftTaskHandler.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "Classes/UI/Reward/StackOverrunTipsFrame.h"
#include "sample/server/Diary.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

namespace {

// A path without a control counts as hidden, so a layout with fewer slots passes as well.
bool isShown(Game& game, const char* screen, const std::string& path) {
    const D_Control* control = game.control(screen, path);
    return control && control->IsVisibleEx();
}

std::vector<TypeResInfoBig> coins(int count) { return std::vector<TypeResInfoBig>(count, {1, 0, 5}); }

TEST(Rewards, AreListedInRowsOfFive) {
    Game game;
    game.enterCity();
    sample::Message message(6208, 808);
    // Entries are 8 bytes long from offset 4, with the id first and the amount four bytes later.
    // The byte at 804 tells how many of them count.
    for (int i = 0; i < 4; ++i) message.set<u16>(4 + 8 * i, 1).set<u32>(8 + 8 * i, 10 + i);
    message.set<u8>(804, 4);
    game.receive(message);
    EXPECT_FALSE(GainRewardPopFrame::m_pThis->IsShow()) << "the rest is still to come";
    // The same message is used again with its first three entries, and 2 at 805 marks the last
    // part. 4 + 3 = 7 rewards fill a row of five and two places of the next.
    game.receive(message.set<u8>(804, 3).set<u8>(805, 2));
    game.run(0.2f);
    EXPECT_TRUE(isShown(game, "GainRewardPopFrame", "CanvasMain.RewardList[0].Item_5"));
    EXPECT_TRUE(isShown(game, "GainRewardPopFrame", "CanvasMain.RewardList[1].Item_2"));
    EXPECT_FALSE(isShown(game, "GainRewardPopFrame", "CanvasMain.RewardList[1].Item_3"));
    game.tap("GainRewardPopFrame", "CanvasMain.CloseImg");
    EXPECT_FALSE(GainRewardPopFrame::m_pThis->IsShow());
}

TEST(Rewards, AreListedOneAfterAnother) {
    Game game;
    game.enterCity();
    // Both lists are complete and arrive before the first is shown. They must neither merge nor
    // replace each other: the second opens once the first is closed.
    for (int count : {1, 3}) {
        sample::Message message(6208, 808);
        for (int i = 0; i < count; ++i) message.set<u16>(4 + 8 * i, 1).set<u32>(8 + 8 * i, 10);
        game.receive(message.set<u8>(804, u8(count)).set<u8>(805, 2));
    }
    game.run(0.5f);
    for (int count : {1, 3}) {
        const std::string last = "CanvasMain.RewardList[0].Item_";
        EXPECT_TRUE(isShown(game, "GainRewardPopFrame", last + std::to_string(count)));
        EXPECT_FALSE(isShown(game, "GainRewardPopFrame", last + std::to_string(count + 1)));
        game.tap("GainRewardPopFrame", "CanvasMain.CloseImg");
        game.run(0.5f);
    }
    EXPECT_FALSE(GainRewardPopFrame::m_pThis->IsShow());
}

TEST(Rewards, SoulStonesAmongThemAreTheHeros) {
    constexpr int NewFaces = 73, Pell = 31;
    Game game;
    game.enterCity();
    // The task has to be fulfilled in the server's diary before its reward is asked for.
    sample::did(*game.server->player(), "hero.drawn", 10);
    const int before = my<Player_HeroChips>()->GetHeroManualChip(Pell);
    for (int i = 0; i < 2; ++i) {
        RequestGainGiftTaskReward(NewFaces);
        game.run(0.5f);
    }
    // Counted over both requests: together they bring 5 chips of this hero.
    EXPECT_EQ(my<Player_HeroChips>()->GetHeroManualChip(Pell), before + 5);
    EXPECT_TRUE(isShown(game, "GainRewardPopFrame", "CanvasMain.RewardList[0].Item_2"));
}

TEST(Rewards, BatchesOfTheChestWaitForEachOther) {
    Game game;
    game.enterCity();
    GetRewardFrame* chest = GetRewardFrame::m_pThis;
    int closed = 0;
    chest->ShowRewards(coins(3));
    chest->ShowRewards(coins(12));
    chest->ShowRewardItems({.items = {{.id = 1, .count = 2}}, .closed = [&] { ++closed; }});
    // Counts the visible slots among the ten that the chest has.
    const auto slots = [&] {
        int shown = 0;
        for (int i = 1; i <= 10; ++i)
            shown += isShown(game, "GetRewardFrame", "CanvasFrame.AllItemNew.CanvasItem_" + std::to_string(i));
        return shown;
    };
    // Of the 12 coins ten are shown, and no batch of the other two follows. The way out is hidden
    // while a batch flies in, and each touch on it starts the next batch.
    for (int expected : {3, 10, 1}) {
        EXPECT_FALSE(isShown(game, "GetRewardFrame", "CanvasFrame.ExitBtn"));
        game.run(4);
        EXPECT_EQ(slots(), expected);
        game.tap("GetRewardFrame", "CanvasFrame.ExitBtn");
    }
    // The callback belongs to the last batch and waits until the screen has really closed, half a
    // second later at most.
    EXPECT_EQ(closed, 0) << "it still shrinks";
    game.run(0.5f);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(chest->IsShow());
}

TEST(Rewards, NoneIsLostWhileTheScreenCloses) {
    Game game;
    game.enterCity();
    GetRewardFrame* chest = GetRewardFrame::m_pThis;
    chest->ShowRewards(coins(10));
    game.run(4);
    EXPECT_TRUE(isShown(game, "GetRewardFrame", "CanvasFrame.AllItemNew.CanvasItem_10"));
    game.tap("GetRewardFrame", "CanvasFrame.ExitBtn");
    // Arrives while the ten before it are still closing. It must open the chest again with one
    // slot, without leftovers of the ten.
    chest->ShowRewards(coins(1));
    game.run(4);
    EXPECT_TRUE(isShown(game, "GetRewardFrame", "CanvasFrame.AllItemNew.CanvasItem_1"));
    EXPECT_FALSE(isShown(game, "GetRewardFrame", "CanvasFrame.AllItemNew.CanvasItem_2"));
    game.tap("GetRewardFrame", "CanvasFrame.ExitBtn");
    DungenMainNewFrame::m_pThis->Show();  // covers the screen before it has closed
    game.run(1);
    DungenMainNewFrame::m_pThis->Close(false);
    game.run(1);
    // The chest may have closed under the other screen or may have come back. Either is fine as
    // long as its button still closes it.
    if (chest->IsShow()) game.tap("GetRewardFrame", "CanvasFrame.ExitBtn");
    game.run(1);
    EXPECT_FALSE(chest->IsShow()) << "there is a way out";
}

// The player reads who the hero among the rewards is. Then the screen's button closes it at once.
TEST(Rewards, AreStillThereAfterALookAtTheHeroAmongThem) {
    constexpr u16 Gift = 2506, Candle = 111, OtherCandle = 112;
    constexpr const char *Chest = "GetRewardFrame", *Hero = "CanvasFrame.AllItemNew.CanvasItem_2.ItemNewCanvas";
    Game game;
    game.enterCity();
    const auto gift = [](u16 item) {
        return sample::Message(Gift, 606).set<u16>(8, 1).set<u16>(14, item).set<u16>(16, 3);
    };
    // Takes a hero that the player has, so that the game surely knows the id.
    const u16 hero = GetMainPlayer()->GetHeroList().begin()->second->baseId;
    // The first gift holds the candle and, from offset 70, the hero. The second waits behind it
    // with a candle alone, which is how the end of the test tells them apart.
    game.receive(gift(Candle).set<u16>(10, 1).set<u16>(70, hero).set<u8>(78, 240));
    game.receive(gift(OtherCandle));
    game.run(4);
    // The first touch opens the explanation and the second closes it. The hero's slot must stay
    // through both.
    for (const bool isOpen : {true, false}) {
        game.tap(Chest, Hero);
        game.run(1);
        EXPECT_EQ(isShown(game, Chest, "CanvasItemInfo.ItemInfoAlertNew.CanvasFrame"), isOpen);
        EXPECT_TRUE(isShown(game, Chest, Hero));
    }
    game.tap(Chest, "CanvasFrame.ExitBtn");
    game.run(4);
    EXPECT_TRUE(isShown(game, Chest, "CanvasFrame.AllItemNew.CanvasItem_1")) << "the next gift";
    EXPECT_FALSE(isShown(game, Chest, Hero));
}

TEST(Rewards, DontComeBackAfterALookAtOneWhileTheScreenCloses) {
    Game game;
    game.enterCity();
    GetRewardFrame::m_pThis->ShowRewardItems({.items = {{.id = 1001, .count = 1, .kind = ItemCell_Equip}}});
    game.run(4);
    game.tap("GetRewardFrame", "CanvasFrame.ExitBtn");
    // Comes right after the exit was touched, while the item can still be reached. When its
    // explanation closes, the chest must not be opened again as the screen below.
    game.tap("GetRewardFrame", "CanvasFrame.AllItemNew.CanvasItem_1.ItemNewCanvas");
    game.run(1);
    game.tap("EquipInfoFrame", "CanvasBaseMain.ButtonClose");
    game.run(1);
    EXPECT_FALSE(GetRewardFrame::m_pThis->IsShow());
}

TEST(Rewards, FlyOutAnewWhenAScreenCoveredThemInTheAir) {
    Game game;
    game.enterCity();
    GetRewardFrame* chest = GetRewardFrame::m_pThis;
    chest->ShowRewards(coins(10));
    // After 1.7 seconds the items are still in the air, where their size isn't final.
    game.run(1.7f);
    DungenMainNewFrame::m_pThis->Show();
    game.run(2);
    EXPECT_FALSE(chest->IsShow());
    DungenMainNewFrame::m_pThis->Close(false);
    game.run(5);
    EXPECT_TRUE(isShown(game, "GetRewardFrame", "CanvasFrame.ExitBtn"));
    for (int i = 1; i <= 10; ++i) {
        const std::string slot = "CanvasFrame.AllItemNew.CanvasItem_" + std::to_string(i);
        // An item stopped halfway would keep a smaller or larger size; each must have reached its
        // full one.
        EXPECT_NEAR(game.control("GetRewardFrame", slot)->getScale(), 1, 0.01) << i;
    }
}

static void receiveChosenGift(Game& game) {
    constexpr u16 Parcels = 203, Candle = 111;
    game.enterCity();
    sample::Message gift(2522, 606);
    // The item and its amount lie at 14 and 16, as in the gifts of 2506 above; the parcels that it
    // was chosen from stand at 4.
    game.receive(gift.set<u16>(4, Parcels).set<u16>(6, 1).set<u16>(8, 1).set<u16>(14, Candle).set<u16>(16, 3));
}

// The player leaves the choice before its answer has come.
TEST(Rewards, AChosenGiftIsntOpenedOnceMoreWithoutAChoice) {
    Game game;
    receiveChosenGift(game);
    game.run(4);
    EXPECT_FALSE(isShown(game, "GetRewardFrame", "CanvasFrame.UseExitCa"));
    // No time passes between this touch and the check, so the button has to close the screen at
    // once.
    game.tap("GetRewardFrame", "CanvasFrame.OptionalExitCas.BackBtn");
    EXPECT_FALSE(GetRewardFrame::m_pThis->IsShow());
}

TEST(Rewards, AChosenGiftCanBeLeftInALayoutWithoutItsOwnButton) {
    Game game;
    receiveChosenGift(game);
    // Removed before the screen gets to show its buttons. The common exit has to step in, or the
    // player couldn't leave.
    GetRewardFrame::m_pThis->Get<D_Canvas>("CanvasFrame.OptionalExitCas")->RemoveControl("BackBtn");
    game.run(4);
    game.tap("GetRewardFrame", "CanvasFrame.ExitBtn");
    game.run(1);
    EXPECT_FALSE(GetRewardFrame::m_pThis->IsShow());
}

TEST(Rewards, AreTakenOverAFullStoreAlsoWhenNoScreenWaitsBelow) {
    Game game;
    game.enterCity();
    int taken = 0;
    const std::vector<T_ItemCustomData> full{{.id = ResourceType::BlueEssence, .kind = ItemCell_Res}};
    // The first callback adds 1 and the second 10, so the sum tells which of them ran and how
    // often: 1, then 11.
    StackOverrunTipsFrame::m_pThis->ShowTips(full, nullptr, [&] { ++taken; });
    game.run(0.5f);
    game.tap("StackOverrunTipsFrame", "DetermineCanvas");
    StackOverrunTipsFrame::m_pThis->ShowTips(full, nullptr, [&] { taken += 10; });  // while the first still closes
    game.run(0.5f);
    // The second warning was asked for while the first was closing. It must neither swallow the
    // first callback nor run its own before it is confirmed.
    EXPECT_EQ(taken, 1);
    game.tap("StackOverrunTipsFrame", "DetermineCanvas");
    game.run(0.5f);
    EXPECT_EQ(taken, 11);
    EXPECT_FALSE(StackOverrunTipsFrame::m_pThis->IsShow());
}

}  // namespace
