// Line-ups that the server keeps for its modes, and line-ups that can only be looked at.
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

// Tests the line-up screen with messages whose fields are written at fixed offsets, as the server
// would send them. A message first brings a team, then the test opens the screen, taps heroes and
// cells and reads the request that BtnSave sends. Cells are counted from 0 in the names of the
// controls but from 1 in the messages, so Cell4 on the screen is cell 5 on the line.
struct ModeTeams : testing::Test {
    void SetUp() override { game.enterCity(); }
    void receive(const Message& message) {
        game.receive(message);
        game.run(0.1f);
    }
    void tap(std::string_view path) { game.tap("HeroTeamFrame", path); }
    bool isVisible(std::string_view path) { return game.control("HeroTeamFrame", path)->isVisible(); }
    // The last request with this id.
    std::optional<Message> request(u16 id) {
        game.run(0.3f);
        std::optional<Message> found;
        for (const Message& message : game.requests())
            if (message.id() == id) found = message;
        return found;
    }
    // Sends a team with the lent hero and one of the player's own, then opens the board game's
    // line-up. The message has to come first, because the screen takes its guest from it.
    void borrow() {
        Message team(6556, 688);
        team.set<u8>(30, 2).set<u8>(31, 1);
        team.set<u16>(136, 1).set<u16>(140, Lent).set<u16>(142, 41).set<u8>(156, 30).set<u8>(157, 99);
        team.set<u16>(228, 5).set<u16>(232, 1).set<u16>(234, 11).set<u8>(248, 1);
        receive(team);
        HeroTeamFrame::m_pThis->ShowMonopolyAttackTeam();
        game.run(1);
    }
    static constexpr int Lent = 1111;
    Game game;
};

}  // namespace

TEST_F(ModeTeams, TheBoardGameLendsAHeroWhoStays) {
    borrow();
    const Hero* guest = HeroTeamFrame::m_pThis->GetGuest();
    ASSERT_TRUE(guest);
    EXPECT_EQ(guest->level, 30);
    // The message carries a 99 beside the level of 30; the guest's skill must be held to 10 at
    // most.
    EXPECT_LE(guest->skillLevel, 10);
    EXPECT_EQ(game.text("HeroTeamFrame", "LabelBattleHeroNum"), "Heroes: 2/6");

    tap("ListBoxHero[0].CanvasCell1");  // the guest hero
    tap("BtnCanvas.BtnRest");
    EXPECT_EQ(game.text("HeroTeamFrame", "LabelBattleHeroNum"), "Heroes: 1/6");
    tap("ListBoxHero[0].CanvasCell2");
    tap("#CellCanvas.Cell0");  // taps the cell on which the hero stands
    tap("#CellCanvas.Cell8");
    tap("BtnSave");
    const std::optional<Message> saved = request(6553);
    ASSERT_TRUE(saved);
    // The attack is saved for the player himself, so his own id goes along.
    EXPECT_EQ(saved->get<u64>(8), u64(GetUserId()));
    EXPECT_EQ(saved->get<u8>(40), 1);
    ASSERT_EQ(saved->get<u8>(41), 2);
    // Each hero takes four bytes: the id at 16 and the cell at 18, then 20 and 22 for the next.
    // The guest stands on Cell0, sent as 1, and the own hero on Cell8, sent as 9.
    EXPECT_EQ(saved->get<u16>(16), Lent);
    EXPECT_EQ(saved->get<u8>(18), 1);
    EXPECT_TRUE(GetMainPlayer()->GetHeroById(saved->get<u16>(20)));
    EXPECT_EQ(saved->get<u8>(22), 9);
}

TEST_F(ModeTeams, AChosenCellLiesLowerUntilItsHeroHasMoved) {
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(1);
    const auto height = [this](int cell) {
        return game.control("HeroTeamFrame", FormatText("#CellCanvas.Cell%d", {cell}))->getPositionY();
    };
    // Measured before anything is chosen, so that the cells can be compared with their places at
    // rest.
    const float first = height(1), second = height(5);
    tap("ListBoxHero[0].CanvasCell1");
    tap("#CellCanvas.Cell1");
    game.run(0.5f);
    EXPECT_LT(height(1), first);
    EXPECT_TRUE(isVisible("#CellCanvas.Cell1.SelectImg"));
    tap("#CellCanvas.Cell5");
    game.run(0.5f);
    // Compared exactly: the cell has to return to its very place, or it would sink a little with
    // each choice.
    EXPECT_EQ(height(1), first);
    EXPECT_EQ(height(5), second);
    EXPECT_FALSE(isVisible("#CellCanvas.Cell5.SelectImg"));
    EXPECT_TRUE(isVisible("#CellCanvas.Cell5.ImgHero"));
}

TEST_F(ModeTeams, APickedHeroIsTakenAlongToAnotherLineUp) {
    HeroTeamFrame::m_pThis->Show(0, nullptr);
    game.run(1);
    tap("ListBoxHero[0].CanvasCell1");
    // Turns to the next line-up while the hero is still picked, so the tap on a cell there places
    // him.
    tap("TopCanvas.NextImg");
    tap("#CellCanvas.Cell1");
    EXPECT_EQ(game.text("HeroTeamFrame", "LabelBattleHeroNum"), "Heroes: 1/5");
    tap("BtnSave");
    tap("TopCanvas.PreImg");
    tap("ListBoxHero[0].CanvasCell1");
    tap("TopCanvas.NextImg");  // he stands there already
    // He is moved from Cell1 to Cell5 and not added a second time, so the number stays 1.
    tap("#CellCanvas.Cell5");
    EXPECT_EQ(game.text("HeroTeamFrame", "LabelBattleHeroNum"), "Heroes: 1/5");
}

TEST_F(ModeTeams, TheLentHeroStaysWhileHisScreenIsOpen) {
    borrow();
    // Goes through another state of the game and back, and then reports a changed hero list.
    // Neither may remove the guest, who isn't one of the player's own heroes.
    for (E_Game_State state : {State_TerritorialDispute, State_HomeCity}) GameLogic::m_pThis->SetGameState(state);
    NC::Notify(HeroListChanged);
    game.run(0.3f);
    EXPECT_EQ(HeroTeamFrame::m_pThis->GetGuest()->level, 30);
}

TEST_F(ModeTeams, TheRealmsTeamIsSentUnlessItIsOnItsWay) {
    Message season(4240, 1000);
    // Hero 4 stands on cell 10, which doesn't exist.
    season.set<u16>(688, 3).set<u8>(690, 2).set<u16>(692, 4).set<u8>(694, 10);
    receive(season);
    EXPECT_TRUE(Player_InfinityRealm::m_pThis->IsInTeam(3));
    EXPECT_FALSE(Player_InfinityRealm::m_pThis->IsInTeam(1));
    HeroTeamFrame::m_pThis->ShowTeam(TabIRFormation);
    game.run(1);
    // Hero 3 on cell 2 is taken over, while hero 4 is dropped because cells end at 9.
    EXPECT_EQ(game.text("HeroTeamFrame", "LabelBattleHeroNum"), "Heroes: 1/6");
    // Cell1 is where hero 3 stands, cell 2 in the message. He goes to Cell5 and is therefore saved
    // as standing on 6.
    tap("#CellCanvas.Cell1");
    tap("#CellCanvas.Cell5");
    tap("BtnSave");
    const std::optional<Message> saved = request(4241);
    ASSERT_TRUE(saved);
    EXPECT_EQ(saved->get<u8>(32), 1);
    EXPECT_EQ(saved->get<u16>(8), 3);
    EXPECT_EQ(saved->get<u8>(10), 6);

    // The same season again, now with the team on its way. From then on the button that takes
    // heroes off must change nothing.
    receive(season.set<u8>(104, 1));
    HeroTeamFrame::m_pThis->ChangeTab(TabIRFormation);
    tap("BtnCanvas.BtnRest");
    EXPECT_EQ(game.text("HeroTeamFrame", "LabelBattleHeroNum"), "Heroes: 1/6");
}

TEST_F(ModeTeams, AFriendsTeamIsOnlyLookedAt) {
    constexpr i64 Friend = 77;
    HeroTeamFrame::m_pThis->ShowFriendTeam(Friend, nullptr);
    game.run(1);
    EXPECT_FALSE(HeroTeamFrame::m_pThis->IsShow()) << "nothing is known of him";
    Message team(2152, 716);
    // Hero 21 stands on cell 5, the middle of the nine, which the screen calls Cell4.
    team.set<i64>(16, Friend).set<i32>(24, 1).set<u16>(40, 21).set<u8>(42, 5).set<u8>(47, 5);
    receive(team);
    HeroTeamFrame::m_pThis->ShowFriendTeam(Friend, nullptr);
    game.run(1);
    ASSERT_TRUE(HeroTeamFrame::m_pThis->IsShow());
    for (int cell = 0; cell < 9; ++cell)
        EXPECT_EQ(isVisible(FormatText("#CellCanvas.Cell%d.ImgHero", {cell})), cell == 4) << cell;
    // Everything that could change or save the team has to be hidden, because it belongs to
    // somebody else.
    for (const char* control : {"ListBoxHero", "BtnSave", "BtnCanvas", "IsDefaultCanvas", "TopCanvas", "ButtonSetup"})
        EXPECT_FALSE(isVisible(control)) << control;
    // The power has to come from the message, as the player has no such line-up himself.
    EXPECT_NE(game.text("HeroTeamFrame", "CanvasTop.LabelHeroTeamPower"), "0");
    tap("#CellCanvas.Cell4");
    EXPECT_FALSE(isVisible("#CellCanvas.Cell4.SelectImg"));
}
