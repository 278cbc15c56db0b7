/*
 * Drives a whole game and checks which screens stand on the stack after a change of state, a new
 * login and a quick chat, and how long the main screen keeps a server's function open. The stack
 * is compared as a list of names from bottom to top, so its order counts too. Functions arrive in
 * a message that functionStates() builds, and they run out either by GameFrame::Update() or by the
 * server's clock.
 */
#include "Classes/UI/Common/GameFrame.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/InfoHelpFrame.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Frame.h"

using Names = std::vector<std::string>;

TEST(StateScreens, TheCityHasItsMainScreenAgainAfterEachState) {
    Game game;
    game.enterCity();
    EXPECT_EQ(game.screens(), (Names{"GameFrame", "ChatFrame"}));
    InfoHelpFrame::m_pThis->Show(nullptr, Help_SpellRoom);
    EXPECT_EQ(game.screens(), (Names{"GameFrame", "ChatFrame", "InfoHelpFrame"}));
    EXPECT_FALSE(GameFrame::m_pThis->IsEnabled());
    game.tap("InfoHelpFrame", "FormBaseMain.ButtonClose");
    game.run(0.5f);
    EXPECT_TRUE(GameFrame::m_pThis->IsEnabled());

    // No frame runs between the states, so the old screens have to go and the new ones come within
    // SetGameState() itself.
    FrameManager::m_pThis->SetGameState(State_GuildWarWorld);
    EXPECT_EQ(game.screens(), Names{});
    FrameManager::m_pThis->SetGameState(State_HomeCity);
    EXPECT_EQ(game.screens(), (Names{"GameFrame", "ChatFrame"}));
}

TEST(StateScreens, ANewLoginStartsWithoutTheOldScreens) {
    Game game;
    game.enterCity();
    InfoHelpFrame::m_pThis->Show(nullptr, Help_SpellRoom);
    // The help window is still open here, so finding LoginFrame alone shows that windows go as
    // well as main screens.
    GameLogic::m_pThis->ReloadGame();
    EXPECT_EQ(game.screens(), Names{"LoginFrame"});
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_EQ(game.screens(), (Names{"GameFrame", "ChatFrame"}));
}

TEST(StateScreens, WhoWritesToAFriendStillSeesTheCity) {
    constexpr i64 Moth = 9004;
    Game game;
    game.enterCity();
    InfoHelpFrame::m_pThis->Show(nullptr, Help_SpellRoom);
    ChatFrame::m_pThis->ShowQuick(ChatTab_Private, Moth);
    game.run(1);
    EXPECT_TRUE(GameFrame::m_pThis->GetRoot()->IsVisible()) << "the chat over a window covers no more than the window";
}

// Writes the count at byte 4 and the states one after another from byte 16, so the length grows
// with the list: three states need 16 + 3 * sizeof(MsgFunctionState).
static sample::Message functionStates(std::initializer_list<MsgFunctionState> states) {
    sample::Message message(6167, int(16 + states.size() * sizeof(MsgFunctionState)));
    message.set<u32>(4, u32(states.size()));
    int offset = 16;
    for (const MsgFunctionState& state : states) {
        message.set(offset, state);
        offset += sizeof state;
    }
    return message;
}

TEST(GameFrame, ClosesTheServersFunctionsInTime) {
    Game game;
    game.server->answer(6166, nullptr);  // otherwise each login tells which functions are open
    game.enterCity();
    GameFrame* main = GameFrame::m_pThis;
    const u32 now = u32(my<Player>()->GetServerTime());
    game.receive(
        functionStates({{Function_TeamDefend, 1, {}, 3}, {0, 1, {}, 9}, {Function_Emergency, 1, {}, now + 4}}));
    EXPECT_TRUE(main->IsOpenTeamActivity(Function_TeamDefend));
    EXPECT_FALSE(main->GetFunctionByIndex(Function_TeamDungeon));
    // Called by hand, this moves the countdown without running the game: 3 - 2.5 leaves 0.5, which
    // still reads as 1 and keeps the function open. The next half second ends it.
    main->Update(2.5f);
    EXPECT_EQ(main->GetFunctionState(Function_TeamDefend)->seconds, 1u);
    main->Update(0.5f);
    EXPECT_FALSE(main->IsOpenTeamActivity(Function_TeamDefend));
    EXPECT_TRUE(main->IsOpenTeamActivity(Function_Emergency)) << "it closes by the server's clock";
    game.run(6);
    EXPECT_FALSE(main->IsOpenTeamActivity(Function_Emergency));
}
