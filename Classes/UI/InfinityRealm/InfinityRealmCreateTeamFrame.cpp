/*
 * Asks for a team's name and a check box, then sends the request to found it. Open shows the
 * dialog with _found as its callback and resets both inputs; _found reads them back.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmCreateTeamFrame.h"

#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"

constexpr int NameTip = 195015;
constexpr const char *Name = "#CanvasMain.Canvas.EditBox", *Check = "#CanvasMain.CanvasCheck.CheckBox";

void InfinityRealmCreateTeamFrame::_initUI() {
    Get<D_EditBox>(Name)->setInputMaxLength(18);
    // The handler is empty because the box is read only in _found.
    _bindCheckBoxClick(
        Check, [](D_Control*, bool) {}, false);
}

void InfinityRealmCreateTeamFrame::Open() {
    constexpr int Title = 195012;
    Show(Title, "", [this] { _found(); });
    // The dialog is a single object used again and again, so the last entries must be wiped.
    _setCheckBoxSelected(Check, false);
    CentreRow(Get<D_Canvas>("#CanvasMain.CanvasCheck"), 10);
    auto* box = Get<D_EditBox>(Name);
    box->SetTip(GetTextInfo(NameTip));
    box->SetTipColor({251, 235, 211});
    box->SetText("");
}

void InfinityRealmCreateTeamFrame::_found() {
    const std::string name = Get<D_EditBox>(Name)->GetText();
    // Without a name no request is sent, and the hint of the box is the message.
    if (Refuse(name.empty(), NameTip)) return;
    RequestInfinityRealmOperate({.operation = Realm_Found, .name = name, .flag = _isCheckBoxSelected(Check)});
}
