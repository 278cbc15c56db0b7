/*
 * Holds the event's state for its screens and works the server's answers into it. An answer to a
 * dig, a purchase or a goal's reward first goes through _isDone; after a refusal nothing more is
 * copied. On success the new numbers go into m_info before MineCaveFrame is called, because that
 * screen reads them back from here. The end of the event is worked out once from the info message
 * and compared with server time in IsOpen.
 */
#include "Classes/UI/Event/MineCave/ActivityExMineCaveSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Event/MineCave/MineCaveFrame.h"
#include "Classes/UI/Event/MineCave/MineCavePayFrame.h"
#include "Classes/UI/Shop/TellLack.h"

constexpr u16 Tool = 143;

static const ActivityExBaseSubFrame::For s_page(172, ActivityExMineCaveSubFrame::m_pThis);
// Asks m_info at the time of the question, so the count follows the answers to digs.
static const PlayerResources s_tools({{.type = Tool, .held = [] {
                                           return i64(ActivityExMineCaveSubFrame::m_pThis->GetMineCaveInfo().tools);
                                       }}});

void ActivityExMineCaveSubFrame::_onClickButtonGo() { MineCaveFrame::m_pThis->Show(); }

bool ActivityExMineCaveSubFrame::IsOpen() const {
    return m_info.activity && m_info.state != MineCave_Over && m_info.state != MineCave_Changed && TimeLeft(m_end);
}

void ActivityExMineCaveSubFrame::_tellNews() {
    // A free dig or a reached goal keeps the news unseen; when neither is waiting, it counts as
    // seen.
    m_info.isSeen = !m_info.isFree && m_info.goalState != MineCaveGoal_Reached;
    NC::Notify(EventNewsTold, m_info.activity, m_info.isSeen);
}

void ActivityExMineCaveSubFrame::Server_RespMineCaveInfo(const MSG_RESP_AC_TAG_MINECAVE_INFO* message) {
    if (!_keep(m_info, *message)) return;
    // m_end must be set before the next line, because MineCaveFrame::Show asks IsOpen, which looks
    // at the time left.
    m_end = ServerNow() + m_info.seconds;
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return _onClickButtonGo();
    MineCaveFrame::m_pThis->Refresh();
}

// Only the end of the event is kept as a reason: the other refusals, no tools or no room for letters, may not hold the
// next time.
bool ActivityExMineCaveSubFrame::_isDone(u8 result) {
    enum { NoLetters = 3 };
    // Must precede CheckShow: that asks IsOpen, which reads this state, and so closes the screen.
    if (result == MineCave_Over || result == MineCave_Changed) m_info.state = result;
    MineCaveFrame::m_pThis->CheckShow();
    ToastFor(result, {{NoLetters, Phrase::MailboxFull}});
    return !result;
}

void ActivityExMineCaveSubFrame::Server_RespMineCaveDig(const MSG_RESP_AC_MINECAVE_DIG* message) {
    constexpr u8 TooFewTools = 4;
    // Handled before _isDone, which turns away each result but 0.
    if (message->result == TooFewTools) TellLack(Tool);
    if (!_isDone(message->result)) return;
    m_info.tools = message->tools;
    m_info.progress = message->progress;
    m_info.goal = message->goal;
    m_info.goalState = message->goalState;
    m_info.isFree = message->isFree;
    _tellNews();
    MineCaveFrame::m_pThis->Server_RespMineCaveDig(message);
}

void ActivityExMineCaveSubFrame::Server_RespMineCaveBoxBuy(const MSG_RESP_AC_MINECAVE_BOX_BUY* message) {
    enum { TooFewDiamonds = 5 };
    if (message->result == TooFewDiamonds) AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    if (!_isDone(message->result)) return;
    m_info.boxesLeft = message->boxesLeft;
    ShowMsg(Phrase::Bought);
    MineCaveFrame::m_pThis->Server_RespMineCaveBoxBuy();
    if (!m_info.boxesLeft) MineCavePayFrame::m_pThis->Close(false);
}

void ActivityExMineCaveSubFrame::Server_RespMineCaveReward(const MSG_RESP_AC_MINECAVE_CUM_REWARD* message) {
    if (!_isDone(message->result)) return;
    m_info.goalState = message->goalState;
    m_info.goal = message->goal;
    _tellNews();
    MineCaveFrame::m_pThis->Server_RespMineCaveReward(message);
}
