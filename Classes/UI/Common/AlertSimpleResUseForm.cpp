/*
 * Shows how much of a resource the player holds and how many uses are left, and passes a click on
 * the button to the caller. Show stores its arguments, opens the form and lets Refresh write the
 * controls from them; Refresh can be called again while the form is open.
 */
#include "Classes/UI/Common/AlertSimpleResUseForm.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

void AlertSimpleResUseForm::_initUI() {
    Click("#BtnUse", &AlertSimpleResUseForm::_use);
    if (auto* text = Get<D_Label>("#LabelDes")) text->CreateScrollLabel("LabelTipScroll", text->GetCanvas());
}

void AlertSimpleResUseForm::Show(int resource, int used, int limit, Use use, bool mode) {
    m_resource = resource;
    m_used = used;
    m_limit = limit;
    m_use = std::move(use);
    m_mode = mode;
    // The controls exist only once the form has been shown, so Refresh comes after it.
    Show(true);
    Refresh();
}

void AlertSimpleResUseForm::Refresh() {
    const PlayerResInfo* row = StaticDB::GetPlayerResInfo(u16(m_resource));
    // A resource without a row leaves the earlier contents in place.
    if (!row) return;
    const i64 held = GetResNumByResType(u16(m_resource), false);
    SetTitleId(42028);
    if (auto* icon = Get<D_ResImage>("#ImgIcon")) icon->SetResID(m_resource);
    TextId("#LabelName", row->NameID);
    TextId("#LabelDes", row->Tip);
    Text("#CountCanvas.Label2", "%d", held);
    PlaceRow(Get<D_Canvas>("#CountCanvas"), 10);

    // With a limit of 3 and 3 uses made, the tip shows 0/3 and the button is disabled. In m_mode,
    // or with limit 0, there is no tip and the button stays enabled.
    const bool isLimited = !m_mode && m_limit > 0, isLeft = m_used < m_limit;
    Visible("#UseTip", isLimited);
    if (isLimited) {
        Text("#UseTip.L2", "%d/%d", m_limit - m_used, m_limit);
        ShowLacking(*this, "#UseTip.L2", !isLeft, {{255, 38, 38}, {118, 235, 47}});
        CentreRow(Get<D_Canvas>("#UseTip"), 10);
    }
    Enable("#BtnUse", !isLimited || (isLeft && held > 0));
    Image("#BtnUse.Image", m_mode ? "ui/res/btn/btn_nor.png" : "ui/res/btn/btn_blue.png");
    TextId("#BtnUse.L1", m_mode ? Phrase::Free : 215);
}

void AlertSimpleResUseForm::_use() {
    // The form closes first, so the callback may show it again without having it closed
    // afterwards.
    Close(false);
    if (m_use) m_use(m_resource, m_mode);
}
