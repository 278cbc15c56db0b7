/*
 * Shows an attribute's icon and, if it has a text id, a tip for as long as the icon is pressed.
 * The setters choose the image and pass the id to _setTextId, which attaches the touch handlers
 * that open and close the tip.
 */
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/UI/Common/PropertyTip.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

static CRegist<D_PropertyCanvas> s_regist("PropertyIconCanvas.xml");

void D_PropertyCanvas::SetPropertyIcon(Hero_Attr attribute) {
    constexpr int FirstDivinity = 77, LastDivinity = 88;
    // Attributes 77 to 88 have numbered images: 77 takes att_1.png and 88 takes att_12.png.
    if (attribute >= FirstDivinity && attribute <= LastDivinity)
        return Image("ImgIcon", "ui/res/Divinity/att_%d.png", attribute - FirstDivinity + 1);
    const char* folder = attribute == Attr_Star ? "common" : "soldier";
    Image("ImgIcon", "ui/res/%s/%s.png", folder, Hero::GetAttrIcon(attribute));
}

void D_PropertyCanvas::SetPropertyTip(Hero_Attr attribute) {
    SetPropertyIcon(attribute);
    _setTextId(Hero::GetAttrNameId(attribute, false));
}

void D_PropertyCanvas::SetPropertyPassiveId(int index) { SetPropertyTip(Hero::ConvertToHeroAttr(u8(index))); }

void D_PropertyCanvas::SetPropertyIconTip(const std::string& icon, int tipTextId) {
    Image("ImgIcon", icon);
    _setTextId(tipTextId);
}

void D_PropertyCanvas::_setTextId(int id) {
    m_tipTextId = id;
    // Handlers from an earlier id stay attached, which is why _onClickBeginItem checks the id
    // again.
    if (!id) return;
    SetTouchEnable(true);
    SetZoomEnable(false);
    AppendEvent(Evt_Down, {this, &D_PropertyCanvas::_onClickBeginItem});
    // A press can end in each of these ways, and the tip would stay open after one that was left
    // out.
    for (D_UI_EvtType end : {Evt_Click, Evt_MoveOut, Evt_Cancel})
        AppendEvent(end, {this, &D_PropertyCanvas::_onClickUpItem});
}

void D_PropertyCanvas::_onClickBeginItem(D_Control*) {
    if (!m_tipTextId) return;
    constexpr float IconWidth = 69, HalfTip = 135;  // in the layout's points
    const float scale = D_UI::m_pThis->GetFixedScale(), width = getContentSize().width;
    const Point corner = getParent()->toWorld(getPosition());
    // Centres the tip over the icon. At scale 1, with both widths 69, x is the corner plus 34.5
    // minus 135.
    const float x = corner.x + _width() / (IconWidth * scale) * width * 0.5f - HalfTip * scale;
    PropertyTip::m_pThis->ShowByStr({x, corner.y + getContentSize().height}, GetTextInfo(m_tipTextId));
}

void D_PropertyCanvas::_onClickUpItem(D_Control*) { PropertyTip::m_pThis->EndShowFrame(); }
