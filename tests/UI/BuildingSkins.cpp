// City looks: a building's new look costs what the screen says, once, and shows in the city.
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "tests/support/Game.h"

// Buys a look for the city hall, wears it, improves it and takes it off again, and checks the bag
// and the hall against the static skin data. Each step sends its request and then runs the game
// for a second, so that the answer has arrived before anything is compared.
TEST(BuildingSkins, ALookIsMadeWornImprovedAndTakenOff) {
    constexpr int Hall = 1, Frost = 201, Plan = 59, Gilding = 58;
    Game game;
    game.player()["items"][std::to_string(Plan)] = 9;
    game.player()["items"][std::to_string(Gilding)] = 20;
    game.enterCity();
    const auto held = [](int item) { return int(CItemMgr::m_pThis->GetItemNumByID(u16(item))); };
    const T_BuildSkinInfo& skin = *StaticDB::GetBuildSkinInfo(Frost);
    const Building* hall = GetMainPlayer()->GetCityCenter();
    const int plans = held(Plan), gilding = held(Gilding);
    ASSERT_GE(plans, skin.ChangeRes.amount);

    // Both requests leave before the game runs, so the second can't wait for the first one's
    // answer. Still only one price may be gone.
    for (int i = 0; i < 2; ++i) RequestBuildSkinExchange(Frost);
    game.run(1);
    EXPECT_EQ(held(Plan), plans - skin.ChangeRes.amount) << "a look that one has isn't paid for again";
    EXPECT_EQ(hall->GetSkinId(), Frost);
    EXPECT_GT(hall->GetNodeLvl(), 100);

    RequestBuildSkinIntensify(Frost);
    game.run(1);
    EXPECT_EQ(held(Gilding), gilding - skin.GetLvlInfo(1)->Resources.amount);
    EXPECT_EQ(GetMainPlayer()->GetBuildSkinInfoBySkinID(Frost)->Lv, 2);

    // The hall's own id in place of a look restores the plain building, whose node level equals
    // its real level again.
    RequestBuildSkinSwitch(Hall, Hall);
    game.run(1);
    EXPECT_EQ(hall->GetNodeLvl(), hall->level);
}
