// Taps on an item cell.
#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "Classes/UI/Relics/HolyInfoPopFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "Classes/UI/Reward/TipPopFrame.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"

// Without always, _onClick asks the callback only if the cell has an id and IsPlusEnabled() holds.
// With it, even a cell with id 0 reports its taps.
void D_ItemNewCanvas::SetCallback(Callback callback, bool always) {
    m_clickCallback = std::move(callback);
    m_bAlwaysCallback = always;
}

// Returning early on an unchanged state keeps a repeated call from appending _onClick again.
void D_ItemNewCanvas::SetClickEnabled(bool on) {
    if (on == m_bClickEnabled) return;
    m_bClickEnabled = on;
    SetTouchEnable(on);
    if (on)
        AppendEvent(Evt_Click, {this, &D_ItemNewCanvas::_onClick});
    else
        RemoveAllEvent();
}

// Does nothing while clicks are off, so SetClickEnabled(true) must come first. The image changes
// at once, without the check for a callback or a shop entry that _refreshPlus makes.
void D_ItemNewCanvas::SetPlusVisible(bool show) {
    if (!m_bClickEnabled) return;
    m_bPlusEnabled = show;
    Visible("ImageAdd", show);
}

bool D_ItemNewCanvas::_isExistInShop(int itemId) const {
    return CItemMgr::m_pThis->GetShopGoodsDBInfoByID(u16(itemId));
}

// Shows a plus sign if the player has too little and can get more.
void D_ItemNewCanvas::_refreshPlus() {
    if (!m_bClickEnabled || m_itemData.kind == ItemCell_Res) return;
    // The shop is asked only about ItemCell_Item, because the id of another kind would be looked
    // up as if it were an item's.
    const bool isForSale = m_itemData.kind == ItemCell_Item && _isExistInShop(i32(m_itemData.id));
    Visible("ImageAdd", m_bPlusEnabled && (m_clickCallback || isForSale));
}

void D_ItemNewCanvas::_onClick(D_Control*) {
    if (!m_bClickEnabled) return;
    PlayClickSound();
    // A cell with id 0 and no always flag passes both tests by: the tap makes its sound and
    // nothing opens.
    const bool asks = m_clickCallback && (m_bAlwaysCallback || (m_itemData.id >= 1 && IsPlusEnabled()));
    // The callback returns true if it has dealt with the tap. On false the normal info still
    // opens.
    if (asks && Callback(m_clickCallback)(this)) return;  // a copy: it may set another
    if (m_itemData.id >= 1) ShowInfo();
}

void D_ItemNewCanvas::ShowInfo() {
    const u16 id = u16(m_itemData.id);
    const int count = m_itemData.count;
    switch (m_itemData.kind) {
        case ItemCell_Item:
            // An item that can be bought leads to the shop while its plus is on. Otherwise it
            // falls through to the plain item info.
            if (m_bPlusEnabled && IsPlusEnabled() && _isExistInShop(id))
                return ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, true);
            [[fallthrough]];
        case ItemCell_Posy:
        case ItemCell_Rune:
            return ItemInfoPopFrame::m_pThis->Show(id, count);
        case ItemCell_Res:
            return ResTipInfoPopFrame::m_pThis->Show(id);
        case ItemCell_Hero:
            // A callback replaces the hero screen here even if _onClick had no reason to ask it,
            // and its result is dropped.
            if (m_clickCallback) return void(Callback(m_clickCallback)(this));
            if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(id))
                HeroMainFrame::m_pThis->ShowFromManualHero(hero, {});
            return;
        case ItemCell_Pet:
            return TipPopFrame::m_pThis->Show(TipPop_Pet, id, count);
        case ItemCell_Equip:
            return EquipInfoFrame::m_pThis->Show(id);
        case ItemCell_Holy:
            // Relic and chip share one frame and differ in the first number: 23 here, 22 for the
            // chip.
            return HolyInfoPopFrame::m_pThis->Show({23, id, count}, true);
        case ItemCell_HolyChip:
            return HolyInfoPopFrame::m_pThis->Show({22, id, count}, true);
        case ItemCell_HeroSoul:
            return TipPopFrame::m_pThis->Show(TipPop_HeroSoul, id, count);
        case ItemCell_TDExp:
            return MainUIResTipInfoPopFrame::m_pThis->ShowNewTDEXPTip();
        case ItemCell_PandoraDice:
            return TipPopFrame::m_pThis->Show(TipPop_Dice, id, count);
        case ItemCell_Avatar:
            // The tip belongs to the frame's ResTip, not to the cell's id. An id without a row
            // opens nothing.
            if (const T_AvatarFrameInfo* frame = StaticDB::GetAvatarFrameInfo(id))
                ResTipInfoPopFrame::m_pThis->Show(frame->ResTip);
            return;
        case ItemCell_DreamLandTreasure:
            return ResTipInfoPopFrame::m_pThis->Show(227);
    }
}
