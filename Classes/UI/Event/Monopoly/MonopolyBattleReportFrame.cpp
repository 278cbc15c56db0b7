/*
 * Shows how a duel ended, with score, dumplings, an effect and music, and leads back to the board.
 * SetOpponent supplies what the result message isn't asked for, and Show fills the frame from that
 * message. The close button runs _leave, which takes down the whole battle, while Close alone only
 * ends the report and clears the battle's statistics.
 */
#include "Classes/UI/Event/Monopoly/MonopolyBattleReportFrame.h"

#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/ResultMusic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* Curtain = "#CanvasBg.WinEffectCanvas";

void MonopolyBattleReportFrame::_initUI() {
    Click("#BtnClose", &MonopolyBattleReportFrame::_leave, Audio_None);
    Click("#BtnReportDetail", &MonopolyBattleReportFrame::_showDetails, Audio_None);
}

// Must come before the details are opened. The values stay until the next call, so each duel has
// to set its own opponent.
void MonopolyBattleReportFrame::SetOpponent(std::string name, HeadInfo head) {
    m_opponent = std::move(name);
    m_opponentHead = head;
}

void MonopolyBattleReportFrame::Show(const MSG_RESP_MONOPOLY_BATTLE_RESULT& result) {
    constexpr float Gap = 30;
    // Set first, as _playEnding and the music choose by it. A value other than 1 counts as a
    // defeat.
    m_hasWon = result.won == 1;
    FormBase::Show();
    Visible("#BtnClose");
    Text("#CanvasBg.CanvasLabel1.labelNum1", "%d", int(result.score));
    Text("#CanvasBg.CanvasLabel1.labelAddNum1", "+%d", int(result.scoreWon));
    Text("#CanvasBg.CanvasLabel2.labelNum2", "%d", int(result.dumplings));
    Text("#CanvasBg.CanvasLabel2.labelAddNum2", "+%d", int(result.dumplingsWon));
    for (const char* row : {"#CanvasBg.CanvasLabel1", "#CanvasBg.CanvasLabel2"}) PlaceRow(Get<D_Canvas>(row), Gap);
    _playEnding();
    PlayResultMusic(m_hasWon);
}

void MonopolyBattleReportFrame::_playEnding() {
    enum { Defeat = 57, Victory = 71 };
    // The old effect is stopped first, since this can run again on a frame that has already played
    // one.
    Get(Curtain)->StopUIEffect();
    Get(Curtain)->PlayUIEffect(m_hasWon ? Victory : Defeat);
}

void MonopolyBattleReportFrame::ShowFrame() {
    // Read before the base call, which may change it. The effect starts again only when the frame
    // comes back from being hidden.
    const bool wasShown = IsShow();
    FormBase::ShowFrame();
    if (!wasShown) _playEnding();
}

// Closes without animation, whatever the caller asks for.
void MonopolyBattleReportFrame::Close(bool) {
    FormBase::Close(false);
    Player_BattleStatic::m_pThis->Clear();
}

void MonopolyBattleReportFrame::_doClose() {
    Get(Curtain)->StopUIEffect();
    FormBase::_doClose();
}

// Takes things down from the top: the report, the battle screen if it is still shown, the battle,
// then its game state. The board is refreshed last, when the player's home is current again.
void MonopolyBattleReportFrame::_leave() {
    Close(false);
    if (auto* battle = SandTableMonsterBattleFrame::m_pThis.Shown()) battle->Close(true);
    SceneBattleInterface::Instance()->EndBattle();
    GameStateMgr::m_pThis->PopGameState(State_BoardGameBattle);
    GameAIManager::Instance()->setCurrHome(GetMainPlayer());
    MonopolyMainFrame::m_pThis->Refresh();
}

void MonopolyBattleReportFrame::_showDetails() {
    BattleReportDetailFrame::m_pThis->Show(
        {m_hasWon, GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo(), m_opponent, m_opponentHead}, false,
        false);
}
