// The places around the city that lead to modes, and other looks of the whole valley.
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "engine/Director.h"
#include "sample/server/Items.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Label.h"

using sample::Message;

namespace {

// Touches places on the valley's map and checks the mode buttons that appear there, the messages
// shown on refusals, and the change of the valley's look. SetUp enters the city, so each test of
// this fixture starts with a loaded map. Touches go through the scene and then let the game run
// briefly; buttons are looked up among the map's nodes every time, since they come and go. Answers
// are either brought about by real requests or put in by hand with game.receive.
struct Surroundings : testing::Test {
    void SetUp() override { game.enterCity(); }
    ModifyableMap* map() { return GetSelfScene()->GetMap(); }

    // The button of a mode; null: it doesn't show.
    INode* button(int node) {
        // ForeachNode takes an object with one of its methods, so the result is gathered in this
        // small struct. If several nodes had the same id, the last one visited would win.
        struct Search {
            int node;
            INode* found = nullptr;
            void visit(INode* each) {
                // Not every node has node info, so that is checked before the id is read.
                if (each->GetNodeInfo() && each->GetNodeInfo()->nodeId == node) found = each;
            }
        } search{node};
        map()->ForeachNode({&search, &Search::visit});
        return search.found;
    }
    void touchMap(int area, engine::Point at) {
        // An area of -1 stands for a touch that hits none of the places.
        GetSelfScene()->MapTouched(area, int(at.x), int(at.y), nullptr);
        game.run(0.3f);
    }
    // Cell 3, 3 of the area gives a point on the place itself, wherever the map has it.
    void touchPlace(int area) { touchMap(area, map()->GetMapPositionByCell(area, 3, 3, false)); }
    bool isShown(const char* screen) { return std::ranges::count(game.screens(), screen); }
    Game game;
};

// Values of nodeId, as button() compares them.
enum { GuardButton = 1641, CavesButton = 1642, TowersButton = 30141, WarButton = 30142 };

}  // namespace

TEST_F(Surroundings, APlaceShowsItsModesUntilTheNextTouch) {
    touchPlace(Place_Teams);
    ASSERT_TRUE(button(GuardButton) && button(CavesButton));
    // Closes the open buttons first. Otherwise the touch on the next place would only close them
    // and open nothing.
    touchMap(-1, {1400, 800});
    EXPECT_FALSE(button(GuardButton) || button(CavesButton));
    touchPlace(Place_Campaigns);
    EXPECT_TRUE(button(TowersButton));
    touchPlace(Place_Teams);  // the touch that closes the first place's buttons opens no others
    EXPECT_FALSE(button(TowersButton) || button(GuardButton));
}

// The buttons of a place stand between the rows of the main screen's buttons, even at the map's edge.
TEST_F(Surroundings, ButtonsOfAPlaceCanBeSeen) {
    const float height = engine::Director::instance()->getWinSize().height;
    // The casts to int give all pairs one type; the unnamed enum would not accept a plain number
    // such as 30132.
    for (const auto& [place, mode] : {std::pair{Place_Teams, int(CavesButton)},
                                      {Place_Battles, 30132},
                                      {Place_Campaigns, int(TowersButton)},
                                      {Place_Campaigns, int(WarButton)}}) {
        const engine::Point at = map()->GetMapPositionByCell(place, 3, 3, false);
        // Brings the place as near to the middle as the map's edge allows, so the places at the
        // edge are the hard cases.
        map()->CameraMoveTo(int(at.x), int(at.y), 0);
        touchPlace(place);
        ASSERT_TRUE(button(mode));
        // Within a fifth of the height from the middle: in a window 1000 high, between 300 and
        // 700.
        EXPECT_NEAR(button(mode)->toWorld({}).y, height / 2, height / 5) << place;
        touchMap(-1, {1400, 800});
    }
}

TEST_F(Surroundings, AClosedModeSaysSoAndItsButtonStays) {
    constexpr u8 Guard = 21;
    // Reports mode 21 as closed: the 0 at offset 17 goes with the id at offset 16.
    game.receive(Message(6167, 1024).set<u32>(4, 1).set<u8>(16, Guard).set<u8>(17, 0).set<u32>(20, 600));
    game.run(0.1f);
    touchPlace(Place_Teams);
    ASSERT_TRUE(button(GuardButton));
    // Touches the button where it stands. For a closed mode this must bring a message and leave
    // the buttons open.
    touchMap(-1, button(GuardButton)->getPosition());
    EXPECT_TRUE(button(GuardButton));
    const D_Control* toast = game.control("MsgInfoFrame", "MsgInfoCanvas2");
    // The control may not exist at all, so the pointer is checked before its visibility.
    EXPECT_TRUE(toast && toast->IsVisibleEx());
}

TEST_F(Surroundings, AClosedModeCountsDownToMidnightAndStaysAtZeroUntilTheNewDay) {
    constexpr u8 Guard = 21;
    constexpr double Day = 86400;
    game.receive(Message(6167, 1024).set<u32>(4, 1).set<u8>(16, Guard).set<u8>(17, 0).set<u32>(20, 600));
    // Sets the clock and updates the scene by 0 seconds, so the text is made anew without time
    // passing. It is read from the button's last child, which has to be a label.
    const auto timeAt = [this](double clock) {
        my<Player>()->SetServerClock(clock);
        GetSelfScene()->UpDate(0);
        return dynamic_cast<D_Label*>(button(GuardButton)->getChildren().back())->GetText();
    };
    touchPlace(Place_Teams);
    // The time shown follows the clock, not the 600 in the message: five seconds before midnight
    // it is "5s".
    EXPECT_EQ(timeAt(Day - 5), "5s");
    EXPECT_EQ(timeAt(Day), "00s");
    // Past midnight the count must not start over with almost a whole day; it waits at zero.
    EXPECT_EQ(timeAt(Day + 5), "00s");
}

TEST_F(Surroundings, AnotherLookOfTheValleyCostsWhatTheShopSays) {
    constexpr int Glass = 37, Autumn = 52;
    const T_SceneSkinData* autumn = ShopFrame::m_pThis->GetSceneSkinData(Autumn);
    ASSERT_TRUE(autumn);
    sample::Client* client = game.server->player();
    // One more than the price, so that exactly 1 is left if the right sum is taken.
    giveItem(*client, Glass, autumn->SkinPrice[2] + 1);
    game.run(0.5f);
    ShopFrame::m_pThis->Show(Shop_SceneSkins);
    game.run(0.5f);
    EXPECT_EQ(game.text("ShopFrame", "right_list[1].item.item_canvas.txt_cost"), std::to_string(autumn->SkinPrice[2]));
    EXPECT_EQ(game.text("ShopFrame", "num5"), std::to_string(autumn->SkinPrice[2] + 1));
    game.tap("ShopFrame", "right_list[1].item");
    game.run(0.5f);
    game.tap("SceneSkinAlertFrame", "CanvasMain.BuyCanvas");
    game.run(0.8f);
    game.tap("BuySkinFrame", "OKCanvs");
    game.run(1);
    // The look has to change in two places: with the player and on the map that is shown.
    EXPECT_EQ(GetMainPlayer()->GetSceneSkinId(), Autumn);
    EXPECT_EQ(map()->GetMapId(), Autumn);
    EXPECT_EQ(countOfItem(*client, Glass), 1);
}

TEST_F(Surroundings, ThePlayerHearsThatHeCantHaveALook) {
    constexpr int Autumn = 52;
    MsgInfoFrame::m_pThis->ShowMsg("");
    // The player was given no Glass, so the request can't be paid and the look must stay as it
    // was.
    RequestExchangeSceneSkin(Autumn, true, 1);  // without the price
    game.run(0.5f);
    EXPECT_NE(GetMainPlayer()->GetSceneSkinId(), Autumn);
    EXPECT_TRUE(game.control("MsgInfoFrame", "MsgInfoCanvas2")->IsVisibleEx());
}

TEST_F(Surroundings, ThePlayerHearsThatTheServerRefused) {
    constexpr u16 Protection = 1332, NobilityPack = 1066, Horn = 2524, SoldEquipment = 6312;
    // Each answer carries its refusal in a field of its own, as a value other than 0: at offset 4,
    // 12 or 995.
    const std::pair<u16, Message> refusals[] = {{Protection, Message(Protection, 16).set<u32>(4, 1)},
                                                {NobilityPack, Message(NobilityPack, 184).set<u8>(4, 1)},
                                                {Horn, Message(Horn, 16).set<u8>(12, 1)},
                                                {SoldEquipment, Message(SoldEquipment, 1004).set<u8>(995, 1)}};
    for (const auto& [answer, refusal] : refusals) {
        // Names the answer in a failure, since all four share the same check.
        SCOPED_TRACE(answer);
        MsgInfoFrame::m_pThis->ShowMsg("");
        game.receive(refusal);
        // Nothing runs between receiving and checking, so the message has to be shown while the
        // answer is handled.
        EXPECT_TRUE(game.control("MsgInfoFrame", "MsgInfoCanvas2")->IsVisibleEx());
    }
}

TEST_F(Surroundings, TheShopCountsTheTimeOfARentedLook) {
    constexpr int Glass = 37, Autumn = 52;
    const auto left = [&] { return game.text("ShopFrame", "right_list[0].item.item_canvas.txt_time"); };
    // Despite its name, SkinTimes[1] is used here as the amount of Glass that the rent costs.
    giveItem(*game.server->player(), Glass, ShopFrame::m_pThis->GetSceneSkinData(Autumn)->SkinTimes[1]);
    RequestExchangeSceneSkin(Autumn, false, 1);
    // Waits for the answer itself, because the shop must be opened with the look already in use;
    // it then stands in row 0.
    ASSERT_TRUE(game.runUntil([] { return GetMainPlayer()->GetSceneSkinId() == Autumn; }));
    ShopFrame::m_pThis->Show(Shop_SceneSkins);
    game.run(0.5f);
    const std::string before = left();
    game.run(2.5f);
    // Compared with the earlier text rather than a fixed one, as what is left depends on the
    // moment of reading.
    EXPECT_NE(left(), before);
}

// Uses no fixture, because Surroundings enters the city in SetUp and the look has to be in the
// record before that.
TEST(CitySeasons, AreStillThereAtTheNextLogin) {
    constexpr int Autumn = 52;
    Game game;
    Json::Value& scenes = game.player()["scenes"];
    scenes["active"] = Autumn;
    scenes["until"]["7"] = scenes["until"]["8"] = 0;
    game.enterCity();
    EXPECT_EQ(GetSelfScene()->GetMap()->GetMapId(), Autumn);
    // Makes sure the loop below has something to check. Each building must have its node on the
    // map of the other look too, or it would be missing from view.
    ASSERT_GT(GetMainPlayer()->GetBuildingCount(), 5);
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        EXPECT_TRUE(building->node) << building->baseId;
}
