/*
 * Adds the letters of each server message behind those still waiting and shows the letter screen,
 * unless a popup is already up. The queue is emptied at each login.
 */
#include "Classes/Logic/Mail/Player_NoticeEmail.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/NoticeEmailFrame.h"

static const AtLogin s_clear([] { Player_NoticeEmail::m_pThis->GetNoticeEmails().clear(); });

void Player_NoticeEmail::Server_RespNoticeEmail(const MSG_RESP_NOTICEEMAIL* message) {
    for (const NoticeEmail& letter : message->letters()) m_letters.push_back({letter.id, TextOf(letter.text)});
    if (!FrameManager::m_pThis->IsShowPop()) NoticeEmailFrame::m_pThis->Show();
}
