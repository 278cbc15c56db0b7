/*
 * Sells one portrait frame: DoPay() picks it, _initData() fills the dialog and _buy() sends the
 * request. The display, the check and the purchase all take the price from _price(), so a change
 * to how frames are paid for belongs there.
 */
#include "Classes/UI/Payment/PayAvatarAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

enum E_Access : u8 { Access_Item = 1, Access_Money };

// Does nothing while the dialog is open or if the frame is unknown. Both fields are set before
// Show(), since the other methods read m_frame without a null check.
void PayAvatarAlertFrame::DoPay(u16 frame, bool onlyForATime) {
    const T_AvatarFrameInfo* info = StaticDB::GetAvatarFrameInfo(frame);
    if (IsShow() || !info) return;
    m_frame = info;
    m_onlyForATime = onlyForATime;
    Show();
}

// PARM2 changes its meaning with Access: for Access_Item it is the id of the item, of which one
// piece is due, otherwise it is the amount of the resource kind in PARM1.
TypeResInfoBig PayAvatarAlertFrame::_price() const {
    if (m_frame->Access == Access_Item) return {GoodsKind::Item, u16(m_frame->PARM2), 1};
    return {u16(m_frame->PARM1), 0, m_frame->PARM2};
}

bool PayAvatarAlertFrame::_isEnough() const {
    const TypeResInfoBig price = _price();
    return IsPlayerTypeResEnough(&price);
}

void PayAvatarAlertFrame::_initUI() {
    Click("CanvasInfo.ButtonClose", [this] { Close(false); });
    if (GetControl("ButtonShadeBG")) Click("ButtonShadeBG", [this] { Close(false); });
    Click("#ButtonPay", &PayAvatarAlertFrame::_buy);
}

void PayAvatarAlertFrame::_initData() {
    constexpr int ForGood = 34792, Hour = 3600;
    constexpr float Gap = 5;
    // EffectiveTime is in hours, and 0 means for good. A value of 24 is passed on as 24 * 3600 =
    // 86400.
    const bool isForGood = !m_frame->EffectiveTime;
    const bool isSold = m_frame->Access == Access_Item || m_frame->Access == Access_Money;
    const TypeResInfoBig price = _price();
    const T_ItemInfo* item = price.kind == GoodsKind::Item ? StaticDB::GetItemDBInfo(price.id) : nullptr;
    TextId("#LabelTitle", m_frame->Name);
    TextId("#LabelContent", m_frame->AccessTextID);
    Text("#LabelTime",
         isForGood ? GetTextInfo(ForGood) : FormateTime(u32(m_frame->EffectiveTime * Hour), Time_Hours, true));
    ShowLacking(*this, "#LabelTime", !isForGood,
                {.enough = IsArial() ? engine::Color(2, 123, 0) : engine::Color(7, 213, 31)});
    // m_onlyForATime hides the button just for frames that last for good; a timed frame can still
    // be bought.
    Visible("#ButtonPay", isSold && !(isForGood && m_onlyForATime));
    Image("#ButtonPay.ImageRes",
          item ? std::string(item->icon.data()) : GetResIco(RewardTypeChangeResType(price.kind)));
    // The amount held is replaced by the price itself or 0, because _isEnough() has already
    // compared them: a price of 300 gives 300 or 0.
    Price("#ButtonPay.Label", price.amount, _isEnough() ? price.amount : 0);
    CentreRow(Get<D_Canvas>("#ButtonPay"), Gap);
}

void PayAvatarAlertFrame::_buy() {
    constexpr int NoItem = 2219;
    // Checked again on the click, as the holdings may have changed since the dialog was filled.
    // With too little, the dialog stays open and nothing is requested.
    if (!_isEnough()) {
        if (_price().kind == GoodsKind::Credit) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
        return ShowMsg(m_frame->Access == Access_Item ? NoItem : Phrase::MoreThanHeld);
    }
    Close(false);
    RequestBuyAvatarFrame(m_frame->Id);
}
