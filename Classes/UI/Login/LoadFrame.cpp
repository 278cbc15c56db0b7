#include "Classes/UI/Login/LoadFrame.h"

#include "Classes/UI/Login/LoginFrame.h"
#include "uitoolkit/D_Image.h"

void LoadFrame::Close(bool) {
    if (!IsShow()) return;
    BaseFrame::Close(false);
    LoginFrame::m_pThis->CloseEx();
}

void LoadFrame::_initData() {
    BaseFrame::_initData();
    _showProgress();
}

void LoadFrame::SetProgressCur(int current) {
    m_current = current;
    if (IsShow()) _showProgress();
}

void LoadFrame::_showProgress() {
    const float part = m_most > 0 ? std::clamp(float(m_current) / m_most, 0.f, 1.f) : 0;
    Text("LoadCanvs.LoadPreLabel", "%d%%", int(part * 100));
    auto* bar = Get<D_Image>("LoadCanvs.LoadProImg");
    if (bar) bar->SetImageRect({0, 0, std::floor(part * bar->_width()), float(bar->_height())});
}
