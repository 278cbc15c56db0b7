/*
 * Shows how a fight or a game of hero card poker ended, with the rewards after a win and the
 * figures of the game after a loss. Show() fills both halves and makes only the fitting one
 * visible, and the button closes the window and then runs the caller's callback.
 */
#include "Classes/UI/Event/HeroPoker/HeroCardResultFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Battle/Outcome.h"
#include "uitoolkit/D_Canvas.h"

void HeroCardResultFrame::_initUI() {
    Click("#BtnClose", [this] {
        Close(false);
        // The callback is moved out before it runs, so it can show this window again with a new
        // callback without that one being lost.
        if (const auto onClose = std::exchange(m_onClose, {})) onClose();
    });
}

void HeroCardResultFrame::Show(E_HeroPokerEnd end, const MsgHeroPokerSettlement& settlement,
                               std::function<void()> onClose) {
    constexpr int Continue = 165015, NoHand = 119017;
    BaseFrame2::Show();
    // If the window didn't open, the callback is dropped without being called.
    if (!IsShow()) return;
    m_onClose = std::move(onClose);
    const T_MiniGame_HeroCard& table = StaticDB::GetMiniGameHeroCardInfo();
    const bool hasWon = end != Poker_GameOver;
    // A lost game still gets the bright look if it went beyond blind MinWin: with MinWin 6, blind
    // 7 is good and blind 6 is not.
    const bool isGood = hasWon || Player_MiniGame::m_pThis->GetHeroPokerCurBlindId() > table.MinWin;
    for (const char* ornament : {"ImgLamp", "ImgSword", "imgBg", "ImgInfoBg"})
        Grey(FormatText("#CanvasBg.%s", {ornament}), !isGood);
    ShowOutcome(*this, "#CanvasBg.%sResult", isGood);
    // The total belongs to Poker_BlindWon alone; any other win shows just the three single
    // rewards.
    Visible({{"#CanvasReward", hasWon},
             {"#CanvasLose", !hasWon},
             {"#CanvasReward.LabelTotal", end == Poker_BlindWon},
             {"#CanvasReward.Image", end == Poker_BlindWon}});
    int total = 0;
    for (int i = 0; i < 3; ++i) {
        Text(FormatText("#CanvasReward.Canvas%d.LabelNum", {i + 1}), "%d", settlement.rewards[i]);
        total += settlement.rewards[i];
    }
    Text("#CanvasReward.LabelTotal", "+%d", total);
    // The pattern may have no entry in the table, in which case the text NoHand takes the place of
    // its name.
    const auto* hand = Find(table.patterns, settlement.pattern);
    Text("#CanvasLose.Canvas1.LabelNum", "%d", settlement.beaten);
    TextId("#CanvasLose.Canvas2.LabelNum", hand ? hand->NameText : NoHand);
    Text("#CanvasLose.Canvas3.LabelNum", "%d", settlement.coins);
    auto& coins = *Get<D_Canvas>("#CanvasLose.Canvas3");
    const std::vector<D_Control*> fromEnd = {coins.Get("LabelNum"), coins.Get("Image")};
    Tool_forceDoLayout(&coins, 10, {.fromFarEnd = !IsArial(), .controls = &fromEnd});
    TextId("#BtnClose.Label", hasWon ? Continue : Phrase::Leave);
}
