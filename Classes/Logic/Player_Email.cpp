/*
 * Collects the user's battle mail page by page and opens the report of a single battle.
 * RequestEmail() asks for page m_page, and each reply that leaves mails outstanding moves m_page
 * on and asks again. The mails gather in m_battles by id, while m_new feeds the count on the main
 * screen.
 */
#include "Classes/Logic/Player_Email.h"

#include "Classes/Logic/CmdMgr.h"
#include "Classes/Logic/GameLogic.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"

void Player_Email::RequestEmail() { RequestEmailInfo(m_page); }
void Player_Email::RequestReadEmail(int mail) { ::RequestReadEmail(mail); }

void Player_Email::ClearEmail() {
    m_battles.clear();
    m_page = 0;
}

void Player_Email::_setNew(int count) {
    m_new = std::max(count, 0);
    NC::Notify(4253, Tip_Mail, -1);
}

void Player_Email::Server_RespNewEmailNotice(const MSG_RESP_NEWEMAILNOTICE* message) { _setNew(message->count); }

void Player_Email::Server_RespEmailInfo(const MSG_RESP_EMAILINFO* message) {
    // Only the page that was asked for counts; a late or repeated reply for an earlier page would
    // otherwise move m_page on twice.
    if (message->page != m_page) return;
    // Must run before the mails are stored, since it adds the held ones to the new ones: 8 held
    // and 8 received of 20 make 16, so page 1 follows page 0.
    if (int(m_battles.size()) + message->count < message->total) {
        ++m_page;
        RequestEmail();
    }
    int seen = 0;
    for (const BattleMail& mail : message->mails()) {
        m_battles.insert_or_assign(mail.id, mail);
        seen += !mail.isRead;
    }
    EmailFrame::m_pThis->RefreshCanvas();
    _setNew(m_new - seen);
}

void Player_Email::Server_RespReadEmail(const MSG_RESP_READEMAIL* message) {
    if (const auto mail = m_battles.find(message->mail); mail != m_battles.end()) mail->second.isRead = true;
    // A report that ends a battle video closes the battle screen first. In other states it opens
    // only if the mail screen is still showing.
    if (GameLogic::m_pThis->GetState() == State_BattleVideo)
        BattleFrame::m_pThis->Close(true);
    else if (!EmailFrame::m_pThis->IsShow())
        return;
    BattleReportFrame::m_pThis->Show(message);
}
