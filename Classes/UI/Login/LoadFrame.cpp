/*
 * Shows loading progress and a tip that changes with each opening. Progress may be set while the
 * screen is closed: the numbers are kept, and _initData draws them when it opens.
 */
#include "Classes/UI/Login/LoadFrame.h"

#include "Classes/DBC/StaticDB_Tips.h"
#include "Classes/UI/Login/LoadBar.h"
#include "Classes/UI/Login/LoginFrame.h"
#include "Classes/UI/Login/SupportButton.h"
#include "uitoolkit/D_Frame.h"

void LoadFrame::_initUI() {
    SupportButton::Bind(*this);
    BlackenLoadLabels(*this);
    GetRoot()->ZOrder(-1);
}

void LoadFrame::_setText() { SupportButton::SetText(*this); }

void LoadFrame::_initData() {
    _showProgress();
    _showNextTip();
}

// Each time the screen opens it shows another tip: the first at random, the others in their order.
void LoadFrame::_showNextTip() {
    const std::vector<i32>& tips = StaticDB::GetTips();
    if (tips.empty()) return;
    // With 10 tips, tip 9 is followed by (9 + 1) % 10 = 0.
    m_tip = (m_tip < 0 ? rand() : m_tip + 1) % int(tips.size());
    TextId("LoadCanvs.TipLabel", tips[m_tip]);
}

void LoadFrame::SetProgressCur(int current) {
    m_current = current;
    if (IsShow()) _showProgress();
}

void LoadFrame::_showProgress() {
    // 30 of 120 gives 0.25. A maximum of 0 counts as 1, and the clamp keeps the bar within its
    // picture.
    ShowLoadProgress(*this, std::clamp(float(m_current) / std::max(m_maximum, 1), 0.f, 1.f));
}

void LoadFrame::Close(bool) {
    if (!IsShow()) return;
    BaseFrame::Close(false);
    LoginFrame::m_pThis->CloseEx();
}
