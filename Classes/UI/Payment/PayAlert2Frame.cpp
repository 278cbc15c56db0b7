/*
 * Asks whether to buy one more builder: DoPay keeps the price, _initData shows it beside the
 * number of builders owned, and _confirm checks the credit and sends the request.
 */
#include "Classes/UI/Payment/PayAlert2Frame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

void PayAlert2Frame::DoPay(int credit) {
    // A call while the dialog is open is dropped, so the price shown and the price checked stay
    // the same.
    if (IsShow()) return;
    m_credit = credit;
    Show(true);
}

void PayAlert2Frame::_initUI() {
    Click("#SubMitCanvas", &PayAlert2Frame::_confirm);
    HideLeftovers({"#SubMitCanvas.Label"});
}

void PayAlert2Frame::_initData() {
    constexpr int Title = 38065, Tip = 38066, Builders = 38099;
    const PlayerBase* player = GetMainPlayer();
    SetTitle(GetTextInfo(Title));
    TextId("CanvasMain.TipLabel", Tip);
    Image("CanvasMain.TipImage", "icon/bag/item0018.png");
    const int own = my<Player_BuildingRules>()->GetOwnBuilders(), most = Player_BuildingRules::MostBuilders;
    Text("CanvasMain.ExtraLabel", "%s: %d/%d", GetTextInfo(Builders), own, most);
    // With all builders owned, the dialog still opens but has no button to buy.
    Visible({{"CanvasMain.TipImage", true}, {"CanvasMain.ExtraLabel", true}, {"#SubMitCanvas", own < most}});
    Text("#SubMitCanvas.Canvas.NumLabel", "%d", m_credit);
    ShowLacking(*this, "#SubMitCanvas.Canvas.NumLabel", player->GetCredit() < m_credit);
    Image("#SubMitCanvas.Canvas.ProduceImage", "ui/res/cash_cangray.png");
    CentreRow(Get<D_Canvas>("#SubMitCanvas.Canvas"), 0);
}

void PayAlert2Frame::_confirm() {
    Close(true);
    // The credit is read again, as it may have changed since the dialog was drawn; the dialog is
    // closed either way.
    if (GetMainPlayer()->GetCredit() < m_credit) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    RequestAddBuildingQueue();
    NC::Notify(Track::TouchedBuilders);
}
