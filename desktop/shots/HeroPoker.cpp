/*
 * Stages pictures of the hero card game, partly through real requests to the server and partly
 * with invented messages. The helpers build on each other: open brings up the main window, choose
 * starts or resumes a game, and fight goes on to the table and picks cards. Where a picture needs
 * a state that play would reach only later, reward and result open the main window and then supply
 * that state themselves. Waiting matters throughout, because answers arrive some time after a
 * request.
 */
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Event/HeroPoker/HeroCardGetFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardGuideFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardInfoFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardKindFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardMainFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardResultFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardSelectLevelFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_Canvas.h"

static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }

static void open() {
    // The end time is known only once the answer is in, so the main window is shown after this
    // wait. The second wait, for the event's own data, comes after Show.
    RequestFunctionState();
    shots::waitFor([] { return player().GetActivityEndTime(Activity_HeroCards) > 0; });
    HeroCardMainFrame::m_pThis->Show();
    shots::waitFor([] { return player().GetBPData(Activity_HeroCards); });
    shots::play(3);
    // Shown yields null when no such window is up. Closing it keeps the card news from covering
    // the main window in the pictures that follow.
    if (auto* news = HeroCardGetFrame::m_pThis.Shown()) news->Close(false);
    shots::play(1);
}

static void choose() {
    open();
    // A nonzero state means a game is already under way, and that one is resumed. Either answer is
    // accepted below, since a resumed game can lead straight to the table instead of the choice of
    // level.
    RequestMiniGameHeroCardGameStart(player().GetHeroCardInfo().state ? Start_Resume : Start_New);
    shots::waitFor([] { return HeroCardSelectLevelFrame::m_pThis->IsShow() || HeroCardPlayFrame::m_pThis->IsShow(); });
    shots::play(1);
}

static void fight() {
    choose();
    // Skipped when choose has already landed on the table, as there is then no start button to
    // tap.
    if (HeroCardSelectLevelFrame::m_pThis->IsShow())
        shots::tap(HeroCardSelectLevelFrame::m_pThis->GetControl("CanvasMain.CanvasBtns.BtnStart"));
    shots::waitFor([] { return HeroCardPlayFrame::m_pThis->IsShow(); });
    if (!HeroCardPlayFrame::m_pThis->IsShow()) return;  // the event rests on this day
    shots::play(1);
    const auto& cards =
        shots::need(HeroCardPlayFrame::m_pThis->Get<D_Canvas>("CanvasBottom.Canvas1.CanvasCard"))->GetControls();
    // Picks at most five cards, and fewer if the hand is smaller; an empty hand taps nothing.
    for (size_t i = 0; i < std::min<size_t>(cards.size(), 5); ++i) shots::tap(cards[i].get());
    shots::play(0.5f);
}

// A game as the server sends it.
static MsgHeroPokerGame game(E_HeroPokerState state) {
    MsgHeroPokerGame game{};
    game.state = state;
    game.cash = 14;
    game.heroCount = 3;
    // Gives the three heroes the ids 8, 12 and 16, none with values of its own. The loop's bound
    // has to agree with heroCount.
    for (u8 i = 0; i < 3; ++i) game.heroes[i] = {.values = {}, .number = 200, .id = u8(8 + 4 * i), .valueCount = 0};
    game.offers[0] = {.value = 15, .kind = 0, .rest = 0};
    game.offers[1] = {.value = 51, .kind = 1, .rest = 0};
    game.offers[2] = {.value = 6, .kind = 2, .rest = 0};
    return game;
}

static void reward() {
    open();
    // The answer is made here and given to the handler directly, so the picture needs no game that
    // was really played up to its rewards.
    MSG_RESP_HEROPOKER_GAME_START start{};
    start.way = Start_Resume;
    start.game = game(Poker_Rewards);
    player().Server_RespMiniGameHeroCardStart(&start);
    shots::play(1);
}

template <E_HeroPokerEnd End>
static void result() {
    // The end is a template argument, so that each instance is a plain function without parameters
    // and fits into the table of shots.
    open();
    MsgHeroPokerSettlement settlement{};
    settlement.beaten = 4;
    settlement.coins = 26;
    settlement.pattern = 11;
    settlement.rewards[0] = 5;
    settlement.rewards[1] = 2;
    HeroCardResultFrame::m_pThis->Show(End, settlement, {});
    shots::play(1);
}

template <HeroCardKindFrame::E_Tab Tab>
static void kinds() {
    choose();
    HeroCardKindFrame::m_pThis->Show(Tab);
    shots::play(1);
}

static const Shot s_shots[] = {
    {"HeroCardMainFrame", open},
    {"HeroCardSelectLevelFrame",
     [] {
         choose();
         // A resumed game skips the choice of level, so the window is then shown by hand.
         if (!HeroCardSelectLevelFrame::m_pThis->IsShow()) HeroCardSelectLevelFrame::m_pThis->Show(false);
     }},
    {"HeroCardPlayFrame", fight},
    {"HeroCardPlayFrame.played",
     [] {
         fight();
         // fight returns early when the table never appeared, so there may be no play button to
         // tap.
         if (!HeroCardPlayFrame::m_pThis->IsShow()) return;
         shots::tap(HeroCardPlayFrame::m_pThis->GetControl("#ButtonPlay"));
     },
     {16, 0.3f}},
    {"HeroCardPlayFrame.reward", reward},
    {"HeroCardResultFrame", result<Poker_BlindWon>},
    {"HeroCardResultFrame.over", result<Poker_GameOver>},
    {"HeroCardKindFrame", kinds<HeroCardKindFrame::Tab_Deck>},
    {"HeroCardKindFrame.hands", kinds<HeroCardKindFrame::Tab_Hands>},
    {"HeroCardKindFrame.heroes", kinds<HeroCardKindFrame::Tab_Heroes>},
    {"HeroCardInfoFrame",
     [] {
         // The owned heroes come from the invented game, so index 1 is the one with id 12.
         reward();
         HeroCardInfoFrame::m_pThis->ShowOwned(1);
         shots::play(1);
     }},
    {"HeroCardGuideFrame",
     [] {
         open();
         HeroCardGuideFrame::m_pThis->Show(true);
         shots::play(1);
     }},
    {"HeroCardGetFrame",
     [] {
         open();
         HeroCardGetFrame::m_pThis->Show({{80, 5, 0}, {80, 12, 0}, {80, 3, 10}});
         shots::play(3);
     }},
};
