// The parts that all mini-games share, with the data of the bats' perch.
#include "Classes/Logic/Event/MiniGame/BatBoard.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceRankFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameBatMainFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameBatStroyForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPBuyFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPGetFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankRewardFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonRewardRankForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonTabTasksFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonTasksForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameItemBatchUseForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameOverFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_Canvas.h"

static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }

// Sends the server's record with more points.
static void hearOfBats() {
    constexpr int Points = 900, Hub = 183;
    RequestAcTag(2, Hub, 1);
    // The record comes with the answer to the request, so there is nothing to change before this
    // wait ends.
    shots::waitFor([] { return player().GetBPData(Activity_Bat); });
    // GetBPData gives the player's record as const. The cast writes the points straight into it,
    // without a message, so windows opened after this read 900.
    const_cast<ActivityBattlePass*>(shots::need(player().GetBPData(Activity_Bat)))->points = Points;
}

// For windows that are shown with the activity alone. The record has to be there before Show,
// which is why hearOfBats comes first.
template <class Screen>
static void open() {
    hearOfBats();
    Screen::m_pThis->Show(Activity_Bat);
    shots::play(2);
}

static void playBats() {
    hearOfBats();
    MiniGameBatMainFrame::m_pThis->Show();
    shots::play(2);
}

// Taps three equal cards that are free.
static void clearThree() {
    playBats();
    // A board of its own, dealt from the player's cards, tells which cards are free without
    // touching the one in the window.
    BatBoard board;
    board.Deal(player().GetBatCards());
    // Groups the keys of the free cards by their kind. Covered cards are left out, as they can't
    // be picked yet.
    std::map<u8, std::vector<int>> free;
    for (const auto& [key, card] : board.GetCards())
        if (card.IsFree()) free[card.info.kind].push_back(key);
    // Takes the lowest kind with at least three free cards. If there is none, the shot stays at
    // the game as playBats left it.
    const auto three = std::ranges::find_if(free, [](const auto& kind) { return kind.second.size() >= 3; });
    if (three == free.end()) return;
    // Read before the picks, since the wait below compares against it.
    const size_t left = player().GetBatInfo().score;
    // Sends just three picks even if more cards of the kind are free: with the keys 5, 9, 12 and
    // 20 it picks 5, 9 and 12.
    for (int i = 0; i < 3; ++i) RequestMiniGameBatOperate(Bat_Pick, three->second[size_t(i)]);
    // The score rises once the three have been cleared, so this waits for the answers to the picks
    // and not for a fixed time.
    shots::waitFor([=] { return player().GetBatInfo().score > left; });
}

// Shows the pass just after the player has bought it.
static void openLock() {
    playBats();
    MiniGameCommonBPFrame::m_pThis->Show(Activity_Bat);
    // The order makes the effect: the pass opens while it isn't bought, the flag changes
    // underneath it, and closing it brings back the game with the pass now bought.
    const_cast<ActivityBattlePass*>(shots::need(player().GetBPData(Activity_Bat)))->isVip = 1;
    MiniGameCommonBPFrame::m_pThis->Close(false);
    shots::play(0.3f);
}

static const Shot s_shots[] = {
    {"MiniGameBatMainFrame", playBats},
    {"MiniGameBatMainFrame.three", clearThree, {4, 0.1f}},
    {"MiniGameBatMainFrame.lock", openLock, {2, 0.2f}},
    {"MiniGameBatStroyForm",
     [] {
         playBats();
         MiniGameBatStroyForm::m_pThis->Show(true, true);
         shots::play(2);
     }},
    {"MiniGameCommonBPFrame", open<MiniGameCommonBPFrame>},
    {"MiniGameCommonBPFrame.end",
     [] {
         open<MiniGameCommonBPFrame>();
         // open has just set the points to 900 and shown the window with them. The new number is
         // written into the record, and the window is closed and shown again so that it starts
         // from 12,000.
         const_cast<ActivityBattlePass*>(shots::need(player().GetBPData(Activity_Bat)))->points = 12'000;
         MiniGameCommonBPFrame::m_pThis->Close(false);
         MiniGameCommonBPFrame::m_pThis->Show(Activity_Bat);
         shots::play(1);
     }},
    {"MiniGameCommonBPBuyFrame", open<MiniGameCommonBPBuyFrame>},
    {"MiniGameCommonBPGetFrame",
     [] {
         hearOfBats();
         MiniGameCommonBPGetFrame::m_pThis->Show(Activity_Bat);
         // Two separate lists, given after Show: three items in the first and four in the second.
         MiniGameCommonBPGetFrame::m_pThis->SetItems({{5, 112, 6}, {5, 111, 4}, {10, 0, 15}},
                                                     {{5, 113, 3}, {5, 17, 2}, {10, 0, 30}, {5, 121, 3}});
     }},
    {"MiniGameCommonGiftFrame", open<MiniGameCommonGiftFrame>},
    {"MiniGameCommonTasksForm",
     [] {
         hearOfBats();
         MiniGameCommonTasksForm::m_pThis->Show(Activity_Bat, 0, true);
         shots::play(2);
     }},
    {"MiniGameCommonTabTasksFrame",
     [] {
         hearOfBats();
         MiniGameCommonTabTasksFrame::m_pThis->Show(Activity_Bat, true);
         shots::play(2);
     }},
    {"MiniGameCommonRankRewardFrame", [] { MiniGameCommonRankRewardFrame::m_pThis->Show(Activity_Bat, Rank_Players); }},
    {"MiniGameCommonRewardRankForm",
     [] {
         hearOfBats();
         MiniGameCommonRewardRankForm::m_pThis->Show(Activity_Bat, 47, true);
         shots::play(2);
     }},
    {"MiniGameArmsRaceRankFrame",
     [] {
         // This window is about another activity, so it doesn't need the bats' record and skips
         // hearOfBats.
         MiniGameArmsRaceRankFrame::m_pThis->Show(Activity_ArmsRace, true);
         shots::play(2);
     }},
    {"MiniGameOverFrame",
     [] {
         hearOfBats();
         MiniGameOverFrame::m_pThis->Show(919811, RewardTypeChangeResType(64), nullptr, false, 1);
     }},
    {"MiniGameItemBatchUseForm", [] { MiniGameItemBatchUseForm::m_pThis->ShowItem(112, true); }},
};
