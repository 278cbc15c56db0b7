/*
 * Takes the server's messages for the three cards event, keeps the state they bring and passes it
 * on to the lottery window and to listeners. A draw reveals a card, and a gain sends its reward to
 * the mail and makes the cards ready again. In both cases m_info is updated before the window is
 * told to redraw.
 */
#include "Classes/UI/Event/Lottery/ActivityExFreeLotterySubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Lottery/FreeLotteryFrame.h"

// Result codes shared by the answers to a draw and to a gain.
enum { Done, Over, Changed, NoRoom, OverToo = 7 };

static const ActivityExBaseSubFrame::For s_page(80, ActivityExFreeLotterySubFrame::m_pThis);

void ActivityExFreeLotterySubFrame::_onClickButtonGo() {
    if (m_info.activity) FreeLotteryFrame::m_pThis->Show();
}

void ActivityExFreeLotterySubFrame::_setPause(u32 seconds) {
    m_info.pause = seconds;
    // The seconds count from now, so they are turned into a fixed moment: a pause of 60 received
    // at 1000 ends at 1060.
    m_pauseEnd = ServerNow() + seconds;
    NC::Notify(EventNextTold, u8(m_info.activity), seconds);
}

void ActivityExFreeLotterySubFrame::Server_RespAcFreeLotteryInfo(const MSG_RESP_AC_TAG_FREELOTTERY_INFO* message) {
    if (!_keep(m_info, *message)) return;
    m_end = ServerNow() + m_info.seconds;
    _setPause(m_info.pause);
    // If this event was to be opened directly, its window is shown now that the data is there;
    // otherwise only the window's content is refreshed.
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return _onClickButtonGo();
    FreeLotteryFrame::m_pThis->Refresh();
}

// After a refusal the cards are as before, so they are drawn anew.
void ActivityExFreeLotterySubFrame::Server_RespAcFreeLotteryGet(const MSG_RESP_AC_FREELOTTERY_GET* message) {
    if (message->result == Over || message->result == Changed || message->result == OverToo) {
        FrameManager::m_pThis->EndScreen(FreeLotteryFrame::m_pThis.Shown());
        return NC::Notify(EventChanged);
    }
    if (message->result) return FreeLotteryFrame::m_pThis->Refresh();
    m_info.reward = message->reward;
    m_info.isSeen = message->isSeen;
    m_info.draw = message->draw;
    _setPause(message->pause);
    NC::Notify(EventNewsTold, u8(m_info.activity), u8(m_info.isSeen));
    Refresh(true);
    FreeLotteryFrame::m_pThis->Reveal();
}

void ActivityExFreeLotterySubFrame::Server_RespAcFreeLotteryGain(const MSG_RESP_AC_FREELOTTERY_GAIN* message) {
    constexpr u8 Doubled = 6;
    if (message->result == Over || message->result == Changed) return NC::Notify(EventChanged);
    if (Refuse(message->result == NoRoom, Phrase::MailboxFull)) return;
    // Only these two results bring a reward to the mail. The state below is taken over for other
    // results that get this far as well.
    if (message->result == Done || message->result == Doubled)
        FreeLotteryFrame::m_pThis->SendToMail(message->reward.Reward());
    m_info.reward = message->reward;
    m_info.isSeen = message->isSeen;
    m_info.draw.used = message->used;
    m_info.draw.allowed = message->allowed;
    // No card is drawn any more, so the next draw starts afresh.
    m_info.draw.card = 0;
    _setPause(message->pause);
    NC::Notify(EventNewsTold, u8(m_info.activity), u8(m_info.isSeen));
    Refresh(true);
    FreeLotteryFrame::m_pThis->Refresh();
}
