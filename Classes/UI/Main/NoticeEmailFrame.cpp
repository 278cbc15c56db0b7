/*
 * Shows the waiting letters one at a time. Show does nothing when there are none, during the guide
 * or outside the home city. _showContent takes the front letter, displays it, requests its
 * deletion and removes it from the queue; the button repeats this until the queue is empty and
 * then closes the window.
 */
#include "Classes/UI/Main/NoticeEmailFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Mail/Player_NoticeEmail.h"
#include "Classes/Net/NetCenter/EmailHandler.h"

void NoticeEmailFrame::_initUI() {
    HideLeftovers({"CloseImg", "FormBaseMain.ButtonClose"});  // the letters must be read
    SetTitle(GetTextInfo(31657));
    Click("CanvasMain.OkBtn",
          [this] { Player_NoticeEmail::m_pThis->GetNoticeEmails().empty() ? Close(true) : _showContent(); });
}

void NoticeEmailFrame::Show() {
    const bool hasLetters = !Player_NoticeEmail::m_pThis->GetNoticeEmails().empty();
    if (!hasLetters || StepManager::m_pThis->IsGuide() || GameLogic::m_pThis->GetState() != State_HomeCity) return;
    FormBase::Show(true);
}

void NoticeEmailFrame::_initData() { _showContent(); }

void NoticeEmailFrame::_showContent() {
    constexpr int Next = 31658;
    auto& letters = Player_NoticeEmail::m_pThis->GetNoticeEmails();
    if (letters.empty()) return;
    Text("CanvasMain.CanvsTop.InfoCanvs.ContentLabel", letters.front().text);
    RequestDeleteEmailInfo(Email_Goods, letters.front().id);
    // Text and id are read before this, as the letter is gone afterwards. With two letters, the
    // first leaves one behind and the button says Next; the second leaves none and it says Ok.
    letters.pop_front();
    TextId("CanvasMain.OkBtn.Label", letters.empty() ? Phrase::Ok : Next);
}
