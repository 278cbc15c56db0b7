/*
 * Shows how far the background download has come, with a button that switches the roles' download
 * on or off. _refresh writes all values that change; it runs on opening, after a press of the
 * button, and from Update as long as the button is visible. At 100 percent it hides the button,
 * which also ends the work in Update.
 */
#include "Classes/UI/System/DownloadAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "localdata/DownloadResources.h"
#include "localdata/DownloadRoleResources.h"
#include "uitoolkit/D_ProgressEx.h"

static DownloadRoleResources* roles() { return DownloadRoleResources::m_pThis; }

void DownloadAlertFrame::Show(E_DownloadAlertType kind) {
    m_kind = kind;
    Show(true);
    if (!GetRoot()) return;
    // An earlier download may have hidden the button at its end. It has to be visible before
    // _refresh, which hides it again if there is nothing left to do.
    Visible("Win.ChangeBtn");
    _refresh();
}

void DownloadAlertFrame::Update() {
    if (IsShow() && Get("Win.ChangeBtn")->isVisible()) _refresh();
}

void DownloadAlertFrame::_initUI() {
    Click("Win.ChangeBtn", [this] {
        roles()->onDownSwitch();
        _refresh();
    });
    Click(
        "Win.CloseBtn", [this] { _closeClickEvt(nullptr); }, Audio_None);
}

void DownloadAlertFrame::_setText() {
    // The sum of both downloads, cut to a whole number below: 12.9 is shown as 12.
    const float megabytes = roles()->GetSumByteSize() + DownloadResources::m_pThis->GetSumByteSize();
    TextId("Win.Title", 584);
    TextId("Win.Comment", 585, int(megabytes));
}

void DownloadAlertFrame::_refresh() {
    constexpr int TurnOff = 589, TurnOn = 588, Running = 587, Paused = 586, ToUnpack = 611;
    constexpr float Whole = 100;
    const bool isOn = roles()->IsDownSwitch();
    // Any other kind counts as complete, so its button disappears at once.
    const float percent = m_kind == Download_Background ? DownloadResources::m_pThis->GetSumSizePlan() : Whole;
    TextId("Win.ChangeBtn.Lbl", isOn ? TurnOff : TurnOn);
    TextId("Win.PlanLabel", isOn ? Running : Paused, double(percent));
    // The bar takes a fraction: 45 percent becomes 0.45.
    Get<D_ProgressEx>("Win.Progress")->SetPlanValue(percent / Whole);
    const int waiting = roles()->GetUnzipNum();
    Visible("#LabelPlan", waiting > 0);
    Text("#LabelPlan", "%s %d", GetTextInfo(ToUnpack), waiting);
    if (percent >= Whole) Visible("Win.ChangeBtn", false);
}
