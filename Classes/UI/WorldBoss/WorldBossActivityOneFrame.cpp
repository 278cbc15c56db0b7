/*
 * Shows the last and the current score, and starts the fight by a change of the game state.
 */
#include "Classes/UI/WorldBoss/WorldBossActivityOneFrame.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"

void WorldBossActivityOneFrame::_fill() {
    Text("InfoCanvas.LabelScore", WorldBossMgr::FormatThousandsSeparator(event()->GetSelf().oneLastScore));
    Text("InfoCanvas.CurScore", WorldBossMgr::FormatThousandsSeparator(event()->GetSelf().oneScore));
}

void WorldBossActivityOneFrame::_challenge() {
    // The hub may not be open, so it is closed only if shown.
    if (WorldBossFrame* hub = WorldBossFrame::m_pThis.Shown()) hub->Close(false);
    Close(false);
    GameLogic::m_pThis->SetGameState(State_WorldBossActivity);
}
