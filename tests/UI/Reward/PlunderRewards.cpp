/*
 * Checks that the gift for robberies is paid once a day. The server's data is set to just enough
 * robberies today, the first box is taken on the screen, and then asked for again past the screen;
 * a new day finally resets it.
 */
#include "Classes/DBC/StaticDB_Plunder.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_Plunder.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

TEST(PlunderRewards, AreTakenOnceEachDayByWhoHasRobbedEnough) {
    constexpr const char* Screen = "PlunderNewFrame";
    const std::string boxes = "CanvasBg.CanvasRewards.CanvasBox";
    Game game;
    // The count belongs to a day, numbered as seconds divided by 86400. With another day's number
    // the robberies wouldn't count.
    game.player()["plunders"]["day"] = Json::Int64(game.server->now() / 86400);
    game.player()["plunders"]["times"] = StaticDB::GetPlunderAcicityGift()[0].ActivityNum;
    game.enterCity();
    PlunderNewFrame::m_pThis->Show();
    game.run(0.5f);
    // Reads the bag anew at each call, in the order of the gift's items, so the lists can be
    // compared directly.
    const auto held = [] {
        std::vector<int> counts;
        for (const ItemInfo& item : StaticDB::GetPlunderAcicityGift()[0].ActivityReward)
            counts.push_back(CItemMgr::m_pThis->GetItemNumByID(item.id));
        return counts;
    };
    std::vector<int> expected = held();
    for (size_t i = 0; i < expected.size(); ++i)
        expected[i] += StaticDB::GetPlunderAcicityGift()[0].ActivityReward[i].count;

    game.tap(Screen, boxes + "1.Image");
    game.run(0.5f);
    EXPECT_EQ(game.screens().back(), "RewardViewFrame") << "what it would hold";
    game.tap("RewardViewFrame", "#Close");
    game.tap(Screen, boxes + "0.Image");
    game.run(0.5f);
    EXPECT_EQ(held(), expected);
    EXPECT_TRUE(game.control(Screen, boxes + "0.ImageOK")->isVisible());
    // Box 0 is already taken, the others aren't earned, and 9 lies outside the list.
    for (int gift : {0, 1, 2, 3, 9}) Player_Plunder::m_pThis->Server_RequestGetPlunderReward(gift);
    game.run(0.5f);
    EXPECT_EQ(held(), expected);

    game.receive(sample::Message(1047, 24).set<i64>(8, game.server->now()));
    game.run(0.5f);
    EXPECT_EQ(game.text(Screen, "CanvasBg.CanvasRewards.LabelTimes"), "0");
    EXPECT_FALSE(game.control(Screen, boxes + "0.ImageOK")->isVisible());
}
