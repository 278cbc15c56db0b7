/*
 * Keeps the cornucopia's state from the server, opens its window and passes answers on to it.
 * CornucopiaFrame draws through a pointer to m_info, so each handler changes m_info before it
 * calls the window.
 */
#include "Classes/UI/Event/Cornucopia/ActivityExCornucopiaSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Cornucopia/CornucopiaFrame.h"

static const ActivityExBaseSubFrame::For s_page(176, ActivityExCornucopiaSubFrame::m_pThis);

void ActivityExCornucopiaSubFrame::_initData() {
    Listen(DayBegun, [this] { RequestAcTag(m_type, m_info.activity, 0); });  // a new day
}

void ActivityExCornucopiaSubFrame::_onClickButtonGo() { CornucopiaFrame::m_pThis->Show(&m_info); }

void ActivityExCornucopiaSubFrame::Server_RespCornucopiaInfo(const MSG_RESP_AC_TAG_CORNUCOPIA_INFO* message) {
    if (!_keep(m_info, *message)) return;
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return _onClickButtonGo();
    CornucopiaFrame::m_pThis->Refresh();
}

void ActivityExCornucopiaSubFrame::Server_RespCornucopiaBuy(const MSG_RESP_CORNUCOPIA_BUY* message) {
    if (message->result == 1 || message->result == 2) {
        FrameManager::m_pThis->EndScreen(CornucopiaFrame::m_pThis.Shown());
        return NC::Notify(EventChanged);
    }
    // An action of 0 is a purchase and any other an opening, here as well as in the loop below.
    ToastFor(message->result, {{0, message->action ? Phrase::IsYours : Phrase::Exchanged}, {11, Phrase::MailboxFull}});
    if (message->result) return;
    // The count comes from the server, so it is capped at the 3 boxes that the window has tabs
    // for.
    for (int i = 0; i < std::min<int>(m_info.count, 3); ++i) {
        CornucopiaBox& box = m_info.boxes[size_t(i)];
        if (box.id != message->box) continue;
        box.state = message->action ? Box_Opened : Box_Filling;
        // A purchase also sets the level at which the box starts; an opening leaves the level
        // alone.
        if (!message->action) box.level = message->level;
        break;
    }
    CornucopiaFrame::m_pThis->Server_RespCornucopiaBuy(message);
}
