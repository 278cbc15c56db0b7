/*
 * Picks an icon by resource, item or reward and remembers the id behind it, so that a tap can open
 * the matching tip. SetResInfo sorts a reward by its kind, and onTouchEnded leaves the tap to
 * _tell, which looks at the resource id before the item id. An id of -1 means that there is none.
 */
#include "uitoolkit/D_ResImage.h"

#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"

using namespace engine;

D_Control* D_ResImage::Clone() {
    auto* copy = autorelease(new D_ResImage(_width(), _height()));
    copy->AttributeClone(this);
    // Written directly, without looking up an icon, because the image is copied by its name below.
    copy->m_resId = m_resId;
    copy->m_itemId = m_itemId;
    copy->SetSizeMode(GetSizeMode());
    copy->SetImage(GetImageType(), GetImageName());
    return copy;
}

void D_ResImage::SetResID(int id) {
    m_resId = id;
    SetResImage();
}

void D_ResImage::SetResImage() {
    if (const PlayerResInfo* resource = StaticDB::GetPlayerResInfo(m_resId)) SetImage(resource->Icon);
}

void D_ResImage::SetItemID(int id) {
    // _tell prefers the resource, so an old resource id would hide this item.
    m_resId = -1;
    m_itemId = id;
    if (const T_ItemInfo* item = StaticDB::GetItemDBInfo(id)) SetImage(item->icon.data());
}

void D_ResImage::SetResInfo(const TypeResInfoBig* reward) {
    if (reward->kind == GoodsKind::Item) return SetItemID(reward->id);
    if (reward->kind == GoodsKind::FateDie) {
        const T_PandoraDice* die = StaticDB::GetPandoraDice(reward->id);
        if (die) SetImage(die->GetIcon());
        return;
    }
    SetResID(RewardTypeChangeResType(reward->kind));
}

void D_ResImage::onTouchEnded(Touch* touch) {
    _unscheduleKeep();
    if (m_zoomEnable) _setSizeMode();
    if (!m_pressed) return;
    if (_isCanTouchBegan(touch) && !checkAlphaTouch(touch->location)) {
        _touchUpEvt();
        if (!_has(Evt_Click) && _isContainerClicked()) _tell();
    }
    m_pressed = false;
}

void D_ResImage::_tell() {
    if (m_resId != -1)
        ResTipInfoPopFrame::m_pThis->Show(m_resId);
    else if (m_itemId != -1)
        ItemInfoPopFrame::m_pThis->Show(m_itemId);
}
