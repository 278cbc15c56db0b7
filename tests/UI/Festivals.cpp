// Festivals: what is shown is what is paid and given, once.
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/PlayerFestival.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Event/FestivalFrame.h"
#include "sample/server/Items.h"
#include "tests/support/Game.h"

namespace {

struct Festivals : testing::Test {
    static constexpr const char *Screen = "FestivalFrame", *Count = "FestExchangePopFrame";
    static constexpr const char* Offer = "CanvasMain.CanvasMain_1.ListBox[0].CanvasCell1.ExchangeBtn";
    static constexpr u16 Lamp = 5400;
    void SetUp() override {
        game.server->now = [this] { return now; };
        game.enterCity();
        sample::giveItem(*game.server->player(), Lamp, 10);
        ASSERT_TRUE(game.runUntil([this] { return held() == 10; }));
        FestivalFrame::m_pThis->Show();
        game.run(1);
    }
    void tap(const char* screen, const std::string& path) { game.tap(screen, path, 1); }
    int held() { return CItemMgr::m_pThis->GetItemNumByID(Lamp); }
    int kept() { return game.player()["items"][std::to_string(Lamp)].asInt(); }
    i64 now = i64{3600} * 450'000;
    Game game;
};

}  // namespace

TEST_F(Festivals, LampsBuyWhatTheOfferShows) {
    const int money = game.player()["money"].asInt();
    tap(Screen, Offer);
    tap(Count, "CanvasMain.OptCanvas.plusBtn");
    EXPECT_EQ(game.text(Count, "CanvasMain.OptCanvas.NumLabel"), "2");
    tap(Count, "CanvasMain.ComfirmBtn");
    EXPECT_EQ(game.player()["money"].asInt(), money + 2 * 5000);
    EXPECT_EQ(kept(), 6);
    EXPECT_EQ(held(), 6);
}

TEST_F(Festivals, ARefusalGivesBackWhatWasTaken) {
    game.server->answer(1662, [](sample::Client& client, const sample::Message& request) {
        client.send(sample::Message(1663, 32).set<u8>(4, 4).set<u8>(5, request.get<u8>(32)));
    });
    tap(Screen, Offer);
    tap(Count, "CanvasMain.ComfirmBtn");
    EXPECT_EQ(held(), 10);

    game.server->answer(1662, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(2501, 10).set<u16>(4, Lamp).set<u16>(6, 3));
        client.send(sample::Message(1663, 32).set<u8>(4, 4));
    });
    tap(Screen, Offer);
    tap(Count, "CanvasMain.ComfirmBtn");
    EXPECT_EQ(held(), 3) << "what the server says meanwhile holds";
}

TEST_F(Festivals, AHeroGoesAlongOnceHeIsChosen) {
    constexpr const char* Row = "CanvasMain.CanvasMain_2.ListBox[0].CanvasCell1.";
    const size_t heroes = GetMainPlayer()->GetHeroList().size();
    tap(Screen, "CanvasMain.CanvasTabs.CanvasTab_2");
    tap(Screen, std::string(Row) + "ExchangeBtn");
    EXPECT_EQ(game.screens().back(), Screen) << "nobody is chosen";
    tap(Screen, std::string(Row) + "ItemCanvas1.HeroCanvs");
    tap("FestivalHeroSelectFrame", "PopFrame.HeroListBox[0].CanvasCell1.SelCanvas");
    tap("FestivalHeroSelectFrame", "PopFrame.SubMitCanvas");
    tap(Screen, std::string(Row) + "ExchangeBtn");
    tap("AlertFrame", "CanvasMain.SubMitCanvas");
    EXPECT_EQ(GetMainPlayer()->GetHeroList().size(), heroes - 1);
    EXPECT_EQ(game.player()["heroes"].size(), heroes - 1);
    EXPECT_EQ(kept(), 13);
}

TEST_F(Festivals, OneFollowsTheOther) {
    const i32 first = PlayerFestival::m_pThis->GetOpen().at(0)->version;
    now += 3600;
    game.receive(sample::Message(1661, 796).set<u32>(12, 1).set<u8>(16, 9).set<u8>(17, 3).set<u8>(21, 1).set<u8>(22, 1));
    ASSERT_TRUE(game.runUntil([] { return !FestivalFrame::m_pThis->IsShow(); }));
    ASSERT_TRUE(game.runUntil([] { return PlayerFestival::m_pThis->GetOpen().size() == 3; }));
    EXPECT_NE(PlayerFestival::m_pThis->GetOpen()[0]->version, first);
}
