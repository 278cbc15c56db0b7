/*
 * Shows the event's page with the rolls left and leads to its main screen. The server's message is
 * kept first, because both the page and the opening of the main screen read the kept copy; the
 * screen opens at once if a quick opening is due.
 */
#include "Classes/UI/Event/Monopoly/ActivityExMonopolySubFrame.h"

#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"

static const ActivityExBaseSubFrame::For s_page(175, ActivityExMonopolySubFrame::m_pThis);

void ActivityExMonopolySubFrame::Server_RespAcMonopolyInfo(const MSG_RESP_AC_MONOPOLY_INFO* message) {
    if (_keep(m_info, *message) && my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity))
        _onClickButtonGo();
}

void ActivityExMonopolySubFrame::Refresh(bool isLoaded) {
    constexpr int RollsLeft = 192547;
    ActivityExIllustrationSubFrame::Refresh(isLoaded);
    if (!IsShow()) return;
    Visible("CanvasMain.Image", m_info.owner);
    // All kinds of rolls count together: 3 dice, 1 lucky die and 2 free rolls show as 6.
    TextId("CanvasMain.Label", RollsLeft, m_info.dice + m_info.luckyDice + m_info.freeRolls);
    Visible("CanvasMain.Label");
}

void ActivityExMonopolySubFrame::_onClickButtonGo() { MonopolyMainFrame::m_pThis->Show(m_type, m_info.activity); }
