/*
 * Shows the event's page in the hub as soon as its state has come, and leads from there to the
 * board.
 */
#include "Classes/UI/Event/Dragons/ActivityVazeriVizuruvirSubFrame.h"

#include "Classes/Logic/Event/Dragons/Player_Evolution.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Net/NetCenter/EvolutionHandler.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"

constexpr int Dragons = 177;
static const ActivityExBaseSubFrame::For s_page(Dragons, ActivityVazeriVizuruvirSubFrame::m_pThis);

void ActivityVazeriVizuruvirSubFrame::RespActivityInfo() {
    const MSG_RESP_AC_EVOLUTION_INFO& info = my<Player_Evolution>()->GetEvolutionInfo();
    // An event that isn't running is neither redrawn nor opened.
    if (!_isRunning(info.state, Dragons, info.isSeen, info.seconds)) return;
    Refresh(true);
    // A pending quick opening takes the same way as the button, so the board opens and the hub
    // closes.
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(Dragons)) _onClickButtonGo();
}

void ActivityVazeriVizuruvirSubFrame::_onClickButtonGo() {
    VazeriVizuruvirFrame::m_pThis->Show();
    ActivityExNewFrame::m_pThis->Close(false);
}
