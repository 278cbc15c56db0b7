/*
 * Asks after a lost game whether to begin anew or to pay for going on. Show stores the answer
 * callback and the price, then fills the texts; a click closes the frame and hands the choice to
 * the callback, together with whether the player can pay. The amount is only compared here, not
 * deducted.
 */
#include "Classes/UI/Event/MiniGame/MiniGameOverFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

void MiniGameOverFrame::Show(int textId, u16 resource, Answer answer, bool isFree, int cost) {
    m_answer = std::move(answer);
    m_resource = resource;
    m_cost = isFree ? 0 : cost;
    Show(true);
    SetTitle(Phrase::Notice);
    SetContent(textId);
    auto& price = *Get<D_Canvas>("CanvasMain.CanvasRevival");
    price.Get<D_ResImage>("Image")->SetResID(resource);
    price.Text("Label", "%d/%d", GetResNumByResType(resource, false), m_cost);
    // Replaces the amounts written just before, for a free revival as well as for a cost of 0.
    if (!m_cost) price.TextId("Label", Phrase::Free);
    ShowLacking(price, "Label", !_canPay(), {{255, 38, 38}});
    CentreRow(&price, 5);
}

void MiniGameOverFrame::_initUI() {
    Click("CanvasMain.ButtonRestart", [this] { _choose(Over_Restart); });
    Click("CanvasMain.ButtonRevival", [this] { _choose(Over_Revive); });
}

bool MiniGameOverFrame::_canPay() const { return GetResNumByResType(m_resource, false) >= m_cost; }

void MiniGameOverFrame::_choose(E_GameOver choice) {
    Close(true);
    // A restart needs no payment and so reports true. For a revival the amount is read anew, so a
    // change since Show counts.
    if (m_answer) m_answer(choice, choice == Over_Restart || _canPay());
}
