#include "Classes/UI/Common/AlertFrame.h"

#include "engine/Log.h"

void AlertFrame::Show(E_AlertType type, bool) {
    m_type = type;
    Unbuilt("AlertFrame::Show");
}
void AlertFrame::SetTip(const std::string&) { Unbuilt("AlertFrame::SetTip"); }
