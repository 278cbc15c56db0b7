// The bag's buttons for the chosen item.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Hero/Player_HeroTalent.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/HeroRune/HeroRuneSmithingFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "Classes/UI/System/CreateRoleFrame.h"

void BagFrameNew::_view() {
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(ItemInfoPop_Gift, m_selected, 0, {});
}

void BagFrameNew::_popUp(E_ItemBatchUseTab tab) {
    SetPopFrame(ItemBatchUsePopFrame::m_pThis);
    ItemBatchUsePopFrame::m_pThis->Show(tab, m_selected);
}

void BagFrameNew::_sell() {
    // The dialog opens only for a positive result, so an item that can't be sold never gets as far
    // as a count.
    if (CItemMgr::m_pThis->CheckBatchSoldItem(m_selected, true) > 0) _popUp(BatchUse_Sell);
}

void BagFrameNew::DoGoUp() {
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(m_selected);
    // Later steps dereference the row and assume that the player still holds the item, so an
    // unknown id or a count of zero ends here.
    if (!row || !CItemMgr::m_pThis->GetItemNumByID(m_selected)) return;
    // The use mode is tested before the kind: a rune that can be used in the bag goes to _useHere
    // and not to the smithy.
    if (row->shop_unsing_limit == UseMode_InBag) return _useHere(*row);
    if (row->kind == ItemKind_Posy) return HeroRuneSmithingFrame::m_pThis->ShowDecompose(true);
    FollowItem(*row);
}

static void rename() {
    if (BagFrameNew::m_pThis->IsShow()) ItemEntranceFrame::m_pThis->Close(false);
    CreateRoleFrame::m_pThis->Show();
    CreateRoleFrame::m_pThis->UpadatePlayerName();
}

// True if a great talent was drawn, which another draw would replace.
static bool hasGreatTalent() {
    constexpr int Great = 4;
    const T_TalentInfo* talent = StaticDB::GetTalentInfo(my<Player_HeroTalent>()->GetRefreshedTalent());
    // Only the talent's first skill decides. If the talent or the skill is unknown the answer is
    // false, and the book is used without a question.
    const T_SkillInfo* skill = talent ? StaticDB::GetSkillInfo(talent->SkillID[0]) : nullptr;
    return skill && skill->Lvl >= Great;
}

void BagFrameNew::_useHere(const T_ItemInfo& row) {
    constexpr int Rename = 44, NoSoulArms = 117784;
    CItemMgr* items = CItemMgr::m_pThis;
    // Choice gifts leave before CheckUseItemValid, so the check for equipment room must stand in
    // this branch.
    if (row.ItemType == ItemType_ChoiceGift) {
        const T_GiftInfo* gift = StaticDB::GetGiftInfo(row.GiftId);
        // The first content stands for the whole gift; equipment further down the list doesn't
        // trigger the check for room.
        const bool givesEquipment = gift && !gift->items.empty() && gift->items.front().kind == GiftKind_Equip;
        if (givesEquipment && Refuse(my<Player_Equipment>()->GetEquipmentRoom() < 1, Phrase::NoEquipRoom)) return;
        return GetRewardFrame::m_pThis->GoShowOptionalGiftItem(m_selected);
    }
    // Any result but zero is an error code, which is handed on to be shown. The special cases
    // below can rely on a valid item.
    if (const int error = items->CheckUseItemValid(m_selected)) return items->AlertUseItemError(error, this);
    if (row.ItemType == Rename) return rename();
    if (row.ItemType == ItemType_TalentBook && hasGreatTalent())
        return AlertFrame::m_pThis->Show(Alert_GoToItem, {m_selected}, this);
    if (row.ItemType == ItemType_SoulArms) {
        if (Refuse(!my<Player_Building>()->IsBuilt(Base_Armoury), Phrase::NoArmoury)) return;
        if (Refuse(!Player_SoulArms::m_pThis->GetFirstPlusArms(), NoSoulArms)) return;
    }
    // From the widest use to the narrowest: a batch use, then opening several gifts, then a single
    // use. One gift that fails the first test goes straight to WantToDo, while two that may be
    // opened together get the dialog.
    if (items->CheckBatchUseItem(m_selected) >= 1) return _popUp(BatchUse_Use);
    if (items->GetItemNumByID(m_selected) >= 2 && items->IsBatchOpenGift(m_selected)) return _popUp(BatchUse_OpenGift);
    FunctionHelp::WantToDo(Help_Item, m_selected, this);
}
