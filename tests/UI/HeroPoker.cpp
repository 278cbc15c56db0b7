// Hero card poker, from the battle hall through whole games to what they earn.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/Logic/Event/HeroPoker/PokerInterface.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardGetFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardMainFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardResultFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardSelectLevelFrame.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"

namespace {

constexpr const char *Main = "HeroCardMainFrame", *Choice = "HeroCardSelectLevelFrame", *Table = "HeroCardPlayFrame",
                     *Result = "HeroCardResultFrame";

struct HeroPoker : testing::Test {
    void SetUp() override {
        game.server->now = [this] { return now; };
        game.enterCity();
        RequestFunctionState();
        ASSERT_TRUE(game.runUntil([] { return player().GetActivityEndTime(Activity_HeroCards) > 0; }));
        HeroCardMainFrame::m_pThis->Show();
        ASSERT_TRUE(game.runUntil([] { return HeroCardGetFrame::m_pThis->IsShow(); }));  // the first cards
        HeroCardGetFrame::m_pThis->Close(false);
        game.run(1);
    }
    void begin() {
        game.tap(Main, "#Btn_3");
        ASSERT_TRUE(game.runUntil([] { return HeroCardSelectLevelFrame::m_pThis->IsShow(); }));
        fight();
    }
    void fight() {
        game.run(1.5f);
        game.tap(Choice, "CanvasMain.CanvasBtns.BtnStart");
        ASSERT_TRUE(game.runUntil([] { return HeroCardPlayFrame::m_pThis->IsShow(); }));
        game.run(0.5f);
    }
    void choose(size_t count) {
        const auto hand = record().Hand();
        for (size_t i = 0; i < std::min(count, hand.size()); ++i)
            game.tap(Table, "CanvasBottom.Canvas1.CanvasCard.CardItem_" + std::to_string(hand[i].id));
        game.run(0.2f);
    }
    Json::Value& state() { return game.player()["miniGames"]["7"]["poker"]; }
    static std::vector<u8> rulesHand() {
        const auto& hand = PokerInterface::m_This->GetHand();
        return {hand.begin(), hand.end()};
    }
    static std::vector<u8> toldHand() {
        std::vector<u8> ids;
        for (const HeroPokerHandCard& card : record().Hand()) ids.push_back(card.id);
        std::ranges::sort(ids);
        return ids;
    }
    static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
    static const MsgHeroPokerGame& record() { return player().GetHeroPokerGame(); }


    i64 now = 3600 * 450'000;  // a season begins
    Game game;
};

}  // namespace

TEST_F(HeroPoker, AGameGoesOnUntilHisHandsRunOutAndBothSidesHoldTheSameCards) {
    EXPECT_EQ(game.text(Main, "CanvasTop.CanvasTimes.Label"), "5/5");
    begin();
    EXPECT_EQ(record().stock.power, 4);
    int moves = 0, beaten = 0;
    while (state()["game"].isObject() && moves < 200) {
        if (HeroCardSelectLevelFrame::m_pThis->IsShow()) fight();
        EXPECT_EQ(rulesHand(), toldHand()) << moves;
        choose(5);
        game.tap(Table, moves++ % 3 == 2 && record().discards ? "#ButtonDelete" : "#ButtonPlay");
        const u8 plays = record().plays, discards = record().discards;
        ASSERT_TRUE(game.runUntil([&] {
            return record().plays != plays || record().discards != discards || record().state != Poker_Playing;
        }));
        game.run(5);
        if (!HeroCardResultFrame::m_pThis->IsShow()) continue;
        if (record().state == Poker_None) break;
        ++beaten;
        game.tap(Result, "#BtnClose");
        game.run(1);
        game.tap(Table, "CanvasReward.Canvas.Canvas2.BtnSelect");
        ASSERT_TRUE(game.runUntil([] { return HeroCardSelectLevelFrame::m_pThis->IsShow(); }));
    }
    EXPECT_TRUE(state()["game"].isNull());
    EXPECT_EQ(state()["last"][0].asInt(), beaten);
    game.tap(Result, "#BtnClose");
    game.run(1);
    EXPECT_EQ(game.screens().back(), Main);
    EXPECT_TRUE(game.control(Main, "#Btn_3")->isVisible());
    EXPECT_EQ(game.text(Main, "CanvasTop.CanvasRevival.Label"), std::to_string(state()["coins"].asInt()));
}
