/*
 * Shows a bank's filling level and takes it through purchase and withdrawal. The status in the
 * info record steers both the look of the button and what a click does. Buying and withdrawing are
 * separate steps: a status update follows the first, and the answer to the second brings the next
 * bank's content. Each answer is written into the stored record and then drawn.
 */
#include "Classes/UI/Event/Pages/ActivityExSavingBankSubFrame.h"

#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/AlertSavingBankFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"

static const ActivityExBaseSubFrame::For s_page(50, ActivityExSavingBankSubFrame::m_pThis);

void ActivityExSavingBankSubFrame::_initUI() {
    Click("CanvasMain.Button", &ActivityExSavingBankSubFrame::_onClickButton);
    Click("CanvasMain.ImageView", [] { AlertSavingBankFrame::m_pThis->Show(true); });
}

void ActivityExSavingBankSubFrame::_draw() {
    enum { SoFar = 1916, Withdraw = 1914 };
    constexpr int Fullest = 3;
    // With room for 1000, 200 saved gives 0, 700 gives 2 and 1000 gives 3. A room of 0 counts as
    // full and so never reaches the division.
    const int parts = m_info.saved < m_info.room ? int(m_info.saved * 3.f / m_info.room) : Fullest;
    _tint(*this, {"CanvasMain.ImageBg"}, _theme().Pic1);
    _tint(*this, {"CanvasMain.LabelNum", "CanvasMain.LabelTitle"}, _theme().T1);
    ScrollText("CanvasMain.LabelContent", m_info.text());
    Text("CanvasMain.LabelHint", m_info.hint());
    TextId("CanvasMain.LabelNum", SoFar, int(m_info.saved), int(m_info.room));
    Image("CanvasMain.ImageSite", "ui/res/ActivityEx/saving_%d.png", int(m_info.picture));
    Visible("CanvasMain.Image", m_info.saved);
    // An empty bank shows no picture. The smallest sum is raised to picture 1, so 200 of 1000 is
    // already visible.
    if (m_info.saved)
        Image("CanvasMain.Image", "ui/res/ActivityEx/saving_%d_%d.png", int(m_info.picture), std::max(parts, 1));
    Rewards("CanvasMain.CanvasItems.ItemNewCanvas%d", FirstRewards(m_info.rewards, m_info.rewardCount));

    const bool isReady = m_info.status == Bank_Ready;
    // A locked bank keeps its button, greyed, so that a click can explain why nothing can be
    // bought yet.
    Visible("CanvasMain.Button", m_info.status < Bank_Finished);
    Visible({{"CanvasMain.Button.Label", isReady}, {"CanvasMain.Button.Canvas", !isReady}});
    TextId("CanvasMain.Button.Label", Withdraw);
    Text("CanvasMain.Button.Canvas.LabelNum", "%d", int(m_info.diamonds));
    CentreRow(Get<D_Canvas>("CanvasMain.Button.Canvas"), 5);
    Tool_bindPcIdCash(Get<D_Canvas>("CanvasMain.Button"), -1);
    Grey("CanvasMain.Button.Image", m_info.status == Bank_Locked);
}

void ActivityExSavingBankSubFrame::_onClickButton() {
    enum { NotFull = 1917, IsOver = 1918 };
    constexpr int Bank = 51, None = -1;
    const int price = int(m_info.diamonds);
    ToastFor(m_info.status, {{Bank_Locked, NotFull}, {Bank_Finished, IsOver}});
    // This order has four values with the activity in third place, unlike the three of a shared
    // pack.
    if (m_info.status == Bank_ForSale)
        PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, Bank, m_activity, None});
    if (m_info.status == Bank_Ready && HasMailRoom()) RequestAcSavingBankGain(m_activity);
}

void ActivityExSavingBankSubFrame::Server_RespAcSavingBankGain(const MSG_RESP_AC_SAVINGBANK_GAIN* message) {
    enum { Over = 1, Changed, NoRoom = 4, GrantedToo = 6 };
    const int result = message->result;
    const bool isGranted = _isGranted(result) || result == GrantedToo;
    // These results leave the stored bank as it is, so the answer's other fields are not read.
    if (result == Over || result == Changed || result == NoRoom) return;
    // Any other refusal means that the player saw an old state, so the new one is shown.
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    // Must come before the record is overwritten below, or the next bank's rewards would fly
    // instead of those just granted.
    if (isGranted) _flyToMail(GetControl("CanvasMain.CanvasItems"), FirstRewards(m_info.rewards, m_info.rewardCount));
    m_info.status = message->status;
    // Callers of GetSavingBankRewardInfo hold a pointer to this record and see the new level at
    // once.
    m_levels.reached = message->level;
    // After the last bank there is no next one to show, so the old content stays in place.
    if (m_info.status != Bank_Finished) {
        m_info.picture = message->picture;
        m_info.saved = message->saved;
        m_info.room = message->room;
        m_info.diamonds = message->diamonds;
        m_info.rewardCount = message->rewardCount;
        m_info.rewards = message->rewards;
    }
    Refresh(true);
}

void ActivityExSavingBankSubFrame::Server_RespAcSavingBankUpdateStatus(
    const MSG_RESP_AC_SAVINGBANK_UPDATESTATUS* message) {
    constexpr int Refused = 5, NoDiamonds = 26;
    // Only this result is treated as a refusal; any other takes over the status sent.
    if (Refuse(message->result == Refused, NoDiamonds)) return;
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    m_info.status = message->status;
    Refresh(true);
}
