/*
 * Takes the server's answers about the castle cake and keeps the state that CastleCakeFrame draws
 * from. An info answer replaces that state as a whole, while a claim or an update overwrites
 * single fields of it. The state is changed first and the window refreshed after, because the
 * window reads it back from here.
 */
#include "Classes/UI/Event/CastleCake/ActivityExCastleCakeSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/CastleCake/CastleCakeFrame.h"

static const ActivityExBaseSubFrame::For s_page(130, ActivityExCastleCakeSubFrame::m_pThis);

void ActivityExCastleCakeSubFrame::_initData() {
    Listen(DayBegun, [this] { RequestAcTag(m_type, m_info.activity, 0); });
}

void ActivityExCastleCakeSubFrame::_onClickButtonGo() { CastleCakeFrame::m_pThis->Show(); }

void ActivityExCastleCakeSubFrame::Server_RespCastleCakeInfo(const MSG_RESP_AC_TAG_CASTLECAKE_INFO* message) {
    if (!_keep(m_info, *message)) return;
    // A quick opening needs no Refresh, since the window draws itself from m_info in its own
    // _initData.
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return _onClickButtonGo();
    CastleCakeFrame::m_pThis->Refresh();
}

void ActivityExCastleCakeSubFrame::Server_RespCastleCakeGain(const MSG_RESP_CASTLECAKE_GAIN* message) {
    enum { Over = 1, Changed, Refused };
    // Both results mean that the kept state no longer holds, so the window goes and the listeners
    // of EventChanged are told.
    if (message->result == Over || message->result == Changed) {
        FrameManager::m_pThis->EndScreen(CastleCakeFrame::m_pThis.Shown());
        return NC::Notify(EventChanged);
    }
    // Just result 0 gets past this line; any other leaves the claims as they were.
    if (Refuse(message->result == Refused, Phrase::MailboxFull) || message->result) return;
    m_info.freeClaimed = message->freeClaimed;
    m_info.paidClaimed = message->paidClaimed;
    m_info.isSeen = message->isSeen;
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    CastleCakeFrame::m_pThis->Refresh();
}

void ActivityExCastleCakeSubFrame::Server_RespCastleCakeUpdate(const MSG_RESP_CASTLECAKE_UPDATE* message) {
    // The window's countdown asks the hub for the time and not m_info.seconds, so the new time has
    // to be announced as well.
    NC::Notify(EventEndTold, message->activity, message->seconds);
    m_info.seconds = message->seconds;
    m_info.hint = message->hint;
    m_info.points = message->points;
    m_info.isBought = message->isBought;
    m_info.freeClaimed = message->freeClaimed;
    m_info.paidClaimed = message->paidClaimed;
    m_info.reached = message->reached;
    CastleCakeFrame::m_pThis->Refresh();
}
