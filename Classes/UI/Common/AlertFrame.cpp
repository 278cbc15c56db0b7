#include "Classes/UI/Common/AlertFrame.h"

#include "engine/Log.h"

void AlertFrame::Show(E_AlertType type, bool) {
    m_type = type;
    BaseFrame::Show();
}
void AlertFrame::Show(E_AlertType type, const std::vector<int>&) { Show(type, true); }
void AlertFrame::SetTip(const std::string&) { Unbuilt("AlertFrame::SetTip"); }
void AlertFrame::SetTipsInfo(int, int, int, bool) { Unbuilt("AlertFrame::SetTipsInfo"); }
void AlertFrame::SetBtnLabel(const std::string&) { Unbuilt("AlertFrame::SetBtnLabel"); }
void AlertFrame::SetGrayBtn(bool) { Unbuilt("AlertFrame::SetGrayBtn"); }
bool AlertFrame::CheckCloseByType() const { return Unbuilt("AlertFrame::CheckCloseByType"); }
