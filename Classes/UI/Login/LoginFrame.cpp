/*
 * Starts the guest login whenever the screen opens and shows its progress as a tip. Close does
 * nothing here, so the loading screen ends this one through CloseEx.
 */
#include "Classes/UI/Login/LoginFrame.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Login/SupportButton.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

void LoginFrame::_initUI() {
    SupportButton::Bind(*this);
    auto* tip = Get<D_Label>("LoadCanvs.TipLabel");
    if (tip && IsArial()) {
        tip->SetHorizontalAlignment(Text_Right);
        tip->setPositionX(GetFixedSize(270));
    }
    if (tip) tip->SetColor({0, 0, 0});
    GetRoot()->ZOrder(-1);
    HideLeftovers({"CanvasLogin.AccountEdit", "CanvasLogin.PlayBtn"});
}

void LoginFrame::_setText() { SupportButton::SetText(*this); }

void LoginFrame::_initData() {
    SetTips("");
    GameLogic::m_pThis->RequestKvoIDByGuest();
}

void LoginFrame::SetTips(const std::string& text) {
    // Tips may arrive before the layout is loaded, and are then dropped.
    if (!GetRoot()) return;
    Text("LoadCanvs.TipLabel", text);
    // The ground behind the tip disappears with an empty text, and some layouts have none.
    if (GetControl("LoadCanvs.TipGround")) Visible("LoadCanvs.TipGround", !text.empty());
}
