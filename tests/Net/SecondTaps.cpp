// What a second tap does while the answer to the first one is on its way.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Equip/EquipForgeFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroSkinUpgradeAlertFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Line.h"

using sample::Message;

namespace {

constexpr u16 Feed = 2504;

struct SecondTaps : testing::Test {
    SecondTaps() {
        constexpr u16 Book = 112;
        game.enterCity();
        sample::giveItem(*game.server->player(), Book, 200);
        game.run(1);
        HeroUpgradeFrame::m_pThis->Show(my<Player_Hero>()->GetFirstHero(), Upgrade_Level, true);
        game.run(1);
        game.requests();
        m_place = Finger::middle(game.control("HeroExpUpgradeSubFrame", "#ButtonAuto"));
    }
    // The button that chooses books gives its place to the one that feeds them.
    void tap(int times, float then) {
        while (times--) {
            game.tap(m_place);
            game.run(then);
        }
    }
    int fed() {
        const std::vector<u16> sent = game.sent();
        return int(std::ranges::count(sent, Feed));
    }
    Game game;

  private:
    engine::Point m_place;
};

}  // namespace

TEST_F(SecondTaps, AskOnceUntilASlowServerAnswers) {
    sample::SlowLine::seconds = 1.5;
    tap(6, 0.2f);
    EXPECT_EQ(fed(), 1);
    game.run(2);
    tap(3, 0.2f);
    EXPECT_EQ(fed(), 1) << "then it feeds again";
}

TEST_F(SecondTaps, AskAgainWhenTheServerRefusesWithoutAWord) {
    game.server->answer(Feed, nullptr);
    tap(5, 0.5f);
    EXPECT_EQ(fed(), 1);
    game.run(3);
    tap(3, 0.2f);
    EXPECT_EQ(fed(), 1);
}

TEST_F(SecondTaps, AskOnceWhileTheLineIsSilent) {
    game.server->isSilent = true;
    for (int taps = 0; g_GameSrvConnetState == GameSrv_Connected && taps < 12; ++taps) tap(1, 5);
    outlastSilence(game);
    game.run(5);
    std::set<u32> sequences;  // what was lost is sent again with its number
    for (const Message& request : game.requests())
        if (request.id() == Feed) sequences.insert(request.get<u32>(4));
    EXPECT_EQ(sequences.size(), 1);
}

// ---- whatever costs something

namespace {

struct Purchase {
    const char* name;
    u16 request;
    void (*prepare)(Json::Value& player);
    void (*open)(Game& game);
    const char *screen, *button;
};
void PrintTo(const Purchase& purchase, std::ostream* out) { *out << purchase.name; }

const Purchase Purchases[] = {
    {"OfALook", 2164,
     [](Json::Value& player) {
         player["skins"]["2"]["level"] = 1;
         player["skins"]["2"]["until"] = 0;
         player["items"]["171"] = 500;
     },
     [](Game&) { HeroSkinUpgradeAlertFrame::m_pThis->Show(2, true); }, "HeroSkinUpgradeAlertFrame", "#ButtonOK"},
    {"OfAFate", 3623,
     [](Json::Value& player) {
         for (const auto& [id, base] : {std::pair{1, 23}, {2, 21}, {3, 13}}) {
             Json::Value& hero = player["heroes"][id - 1];
             hero["id"] = id;
             hero["base"] = base;
             hero["exp"] = int(StaticDB::GetHeroUpgradeExp(u16(base), 59));
         }
         player["fates"]["2"] = 2;
         player["items"]["2601"] = 20;
     },
     [](Game& game) {
         HeroMainFrame::m_pThis->Show(GetMainPlayer()->GetHeroById(1), Refresh_Property, MainTab_Fate);
         game.run(0.5f);
         game.tap("HeroMainFateSubFrame", "#BtnUp");
     },
     "HeroFateUpgradeFrame", "#BtnUp"},
    {"OfAStar", 6307,
     [](Json::Value& player) {
         for (const auto& [id, base] : {std::pair{"1", 1002}, {"2", 2002}, {"3", 2002}})
             player["equipment"][id]["base"] = base;
         player["equipment"]["1"]["exp"] = 5000;
     },
     [](Game& game) {
         EquipForgeFrame::m_pThis->Show(1, nullptr, Forge_Stars);
         game.run(0.5f);
         game.tap("EquipForgeFrame", "#ListMaterials[0].CanvasCell1");
     },
     "ForgeStarPage", "CanvasOpt.BtnUp"},
};
struct TwoQuickTaps : testing::TestWithParam<Purchase> {};
INSTANTIATE_TEST_SUITE_P(All, TwoQuickTaps, testing::ValuesIn(Purchases),
                         [](const auto& info) { return info.param.name; });

}  // namespace

TEST_P(TwoQuickTaps, PayOnce) {
    const Purchase& purchase = GetParam();
    Game game;
    purchase.prepare(game.player());
    game.enterCity();
    for (sample::E_Kind kind : {sample::Money, sample::Crystal}) sample::change(*game.server->player(), kind, 100'000);
    game.run(1);
    purchase.open(game);
    game.run(0.5f);
    game.sent();
    sample::SlowLine::seconds = 1;
    for (int taps = 0; taps < 2; ++taps) {
        ASSERT_NO_FATAL_FAILURE(game.tap(purchase.screen, purchase.button));
        game.run(0.2f);
    }
    game.run(2);
    const std::vector<u16> sent = game.sent();
    EXPECT_EQ(std::ranges::count(sent, purchase.request), 1);
}
