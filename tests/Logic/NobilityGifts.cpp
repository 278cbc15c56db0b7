// Gifts and talents of nobility are given and paid for once, however the line behaves.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Profile/NobilityGiftFrame.h"
#include "Classes/UI/Profile/NobilityInfoPopFrame.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"
#include "sample/server/Items.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"
#include "tests/support/Heroes.h"
#include "uitoolkit/D_Control.h"

namespace {

// Heroes and credit are given to the server's player before the city is entered, so the game loads
// them from the start. The nobility window is already open when a test begins.
struct NobilityGifts : testing::Test {
    void SetUp() override {
        arm(game.player(), {1, 4, 6, 7}, 8'000);
        game.player()["credit"] = 500;
        game.enterCity();
        NobilityNewFrame::m_pThis->Show(true);
        game.run(1);
    }
    int credit() { return game.player()["credit"].asInt(); }
    static constexpr int Pack = 2;  // the first rank that has one
    Game game;
};

}  // namespace

TEST_F(NobilityGifts, TheDailyRewardComesOnce) {
    const int before = credit(), expected = GetMainPlayer()->GetNobilibyInfo()->Cash;
    ASSERT_GT(expected, 0);
    // With a second's delay on the line the second tap falls before the first answer, when the
    // game can't know yet that the reward was taken. Two seconds of waiting then cover it.
    sample::SlowLine::seconds = 1;
    for (int tap = 0; tap < 2; ++tap) game.tap("NobilityNewFrame", "CanvasMain.CanvasDailyGift.Image");
    game.run(2);
    EXPECT_EQ(credit(), before + expected);
}

TEST_F(NobilityGifts, APackIsPaidOnce) {
    ASSERT_GT(GetMainPlayer()->GetNobilibyInfo()->index, 0);
    const int before = credit(), price = Player_Power::m_pThis->GetNobilityGift(Pack)->Price;
    // Three requests go out before any answer. A request counts the packs from 1, while Pack and
    // the game's own calls count from 0, hence the + 1.
    for (int tap = 0; tap < 3; ++tap) RequestBuyNobilityGift(Pack + 1);
    game.run(1);
    EXPECT_EQ(credit(), before - price);
    EXPECT_TRUE(Player_Power::m_pThis->IsNobilityGiftPurchased(Pack));
    EXPECT_TRUE(Player_Power::m_pThis->IsNobilityGiftPurchased(0)) << "there is none, so nothing marks it";
    // A pack that is bought already must be turned down by the window too, before anything is
    // sent.
    EXPECT_FALSE(NobilityInfoPopFrame::m_pThis->GiftPay(Pack, nullptr));
}

TEST_F(NobilityGifts, APackWithoutRoomNamesTheFullStack) {
    const RewardInfo first = Player_Power::m_pThis->GetNobilityGift(Pack)->GiftPackage.at(0);
    sample::Client& client = *game.server->player();
    // Gives exactly as many of the pack's first item as still fit, so that not a single one more
    // has room.
    sample::giveItem(client, first.id, sample::roomForItem(client, first.id));
    game.run(0.5f);
    EXPECT_FALSE(NobilityInfoPopFrame::m_pThis->GiftPay(Pack, nullptr));
    game.run(0.1f);
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"),
              std::string("There's no room for more ") + GetTextInfo(StaticDB::GetItemDBInfo(first.id)->NameId));
}

TEST_F(NobilityGifts, AnOfferThatWasTakenDoesNotComeBack) {
    NobilityGiftFrame* offer = NobilityGiftFrame::m_pThis.get();
    offer->Show(Pack);
    // The button can't be touched at once. A tap before that would be lost, and the wait for the
    // payment window would fail.
    ASSERT_TRUE(game.runUntil([=] { return offer->GetControl("RootCanvs.GetBtn")->IsTouchEnable(); }));
    game.tap("NobilityGiftFrame", "RootCanvs.GetBtn");
    ASSERT_TRUE(game.runUntil([] { return PayAlertFrame::m_pThis->IsShow(); }));
    // Closing the payment window must not bring the offer back, as its button has been used.
    PayAlertFrame::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_FALSE(offer->IsShow());
}

TEST_F(NobilityGifts, TalentsMakeHeroesStronger) {
    const int before = credit();
    RequestNobilityUpgrade(40, 0, 0);  // a talent of a rank that the player hasn't reached
    game.run(1);
    EXPECT_EQ(GetMainPlayer()->GetNobilityLvId(), 0);
    EXPECT_EQ(credit(), before);
    // The button may raise several levels at once, so the test asks afterwards how far it went
    // instead of expecting a certain level.
    game.tap("NobilityNewFrame", "CanvasMain.ButtonOneKey");
    game.run(0.7f);
    game.tap("NobilityAlertFrame", "MainCanvas.OkBtn");
    ASSERT_TRUE(game.runUntil([] { return GetMainPlayer()->GetNobilityLvId() > 0; }));
    // Adds up all levels from the first to the one reached: at level 3 the player must have paid
    // for 1, 2 and 3. A level may have more than one price, and all of them count as credit.
    int cost = 0;
    for (int level = 1; level <= GetMainPlayer()->GetNobilityLvId(); ++level)
        for (const TypeResInfoBig& price : StaticDB::GetNobilityTalentAdd(level, Nobility_Ordinary)->cost)
            cost += price.amount;
    EXPECT_EQ(credit(), before - cost) << "what the screen shows is what it costs";
}
