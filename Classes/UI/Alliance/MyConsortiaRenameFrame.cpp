/*
 * Asks for a new alliance name if the stock of erasers covers the price, and otherwise shows a
 * notice with the stock. _confirm checks the length and hands the name to the shared alert; the
 * News_Name event later leads to RespOK. The caller comes back through _showCaller, either then or
 * when the player closes the window.
 */
#include "Classes/UI/Alliance/MyConsortiaRenameFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "uitoolkit/D_EditBox.h"

constexpr int LongestName = 16;

// The news is ignored unless the window is shown at that moment.
static const OnConsortiaNews s_name({News_Name}, [](const auto&) {
    if (auto* screen = MyConsortiaRenameFrame::m_pThis.Shown()) screen->RespOK();
});

void MyConsortiaRenameFrame::Show(FormBase* caller) {
    m_caller = caller;
    FormBase::Show(true);
}

void MyConsortiaRenameFrame::_initUI() {
    Click("Canvs_1.OKCanvs", &MyConsortiaRenameFrame::_confirm);
    Visible("Canvs_2.OKCanvs", false);
    Get<D_EditBox>("Canvs_1.NameEdit")->setInputMaxLength(LongestName);
}

void MyConsortiaRenameFrame::_setText() {
    constexpr int TypeAName = 34779, AtOnce = 34781, TooFewErasers = 34782;
    TextId("Canvs_1.TxtLabel", TypeAName);
    TextId("Canvs_1.TipsLabel", AtOnce);
    TextId("Canvs_2.TxtLabel", TooFewErasers);
    Text("Canvs_1.OKCanvs.Canvas.Txt", "%d", Rules::ErasersForName);
    CentreRow(Get<D_Canvas>("Canvs_1.OKCanvs.Canvas"), 5);
    ShowRoom(*this, "Canvs_1.NameEdit");
}

void MyConsortiaRenameFrame::_initData() {
    constexpr int NewName = 34298, InStore = 34775;
    Text("Canvs_1.NameEdit", "");
    const int erasers = int(GetMainPlayer()->GetConsortiaMySelf()->eraseStock);
    // A stock equal to the price is enough; one eraser less brings up Canvs_2, whose OK button is
    // hidden.
    const bool isEnough = erasers >= Rules::ErasersForName;
    SetTitle(GetTextInfo(isEnough ? NewName : Phrase::Notice));
    Visible({{"Canvs_1", isEnough}, {"Canvs_2", !isEnough}});
    TextId(isEnough ? "Canvs_1.NumLabel" : "Canvs_2.NumLabel", InStore, erasers);
}

void MyConsortiaRenameFrame::_confirm() {
    constexpr int TooLong = 553;
    const std::string name = Get<D_EditBox>("Canvs_1.NameEdit")->GetText();
    // size() counts bytes: a name of 16 bytes passes and one of 17 is refused.
    if (Refuse(name.size() > LongestName, TooLong)) return;
    // The alert is shared, so a close callback set by an earlier user is removed first.
    AlertFrame::m_pThis->setCloseCallBack({});
    AlertFrame::m_pThis->Show(Alert_AllianceName, {}, this, name);
    // m_caller is left set here, for RespOK or the close button.
    Close(true);
}

void MyConsortiaRenameFrame::_showCaller() {
    if (FormBase* caller = std::exchange(m_caller, nullptr)) caller->ShowFrame();
}

void MyConsortiaRenameFrame::RespOK() {
    _showCaller();
    Close(true);
}

void MyConsortiaRenameFrame::_closeClickEvt(D_Control* control) {
    _showCaller();
    FormBase::_closeClickEvt(control);
}
