// Filling an item cell from records, ids, and the many forms of rewards.
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_ItemNewCanvas> s_regist("ItemNewCanvas.xml",
                                         {"ImagePet", "ImgEquipOrange", "CanvasRune", "CanvasHolyParts", "ImagePart",
                                          "ImageAdd", "CanvasTop", "LabelNum2"});

// ---- by record

void D_ItemNewCanvas::SetMatchItem(const T_ItemCustomData& data) {
    using Fill = void (D_ItemNewCanvas::*)(const T_ItemCustomData&);
    // Indexed by the cell's kind, so the order must be that of the ItemCell_ constants. Kinds that
    // are drawn alike repeat their function: two use SetRune and three SetTDItem.
    static constexpr Fill fills[] = {
        &D_ItemNewCanvas::SetItem,
        &D_ItemNewCanvas::SetRes,
        &D_ItemNewCanvas::SetHero,
        &D_ItemNewCanvas::SetHeroSkin,
        &D_ItemNewCanvas::SetRune,
        &D_ItemNewCanvas::SetRune,
        &D_ItemNewCanvas::SetPet,
        &D_ItemNewCanvas::SetEquip,
        &D_ItemNewCanvas::SetPetEgg,
        &D_ItemNewCanvas::SetHoly,
        &D_ItemNewCanvas::SetHolyChip,
        &D_ItemNewCanvas::SetHeroSoul,
        &D_ItemNewCanvas::SetTDItem,
        &D_ItemNewCanvas::SetTDItem,
        &D_ItemNewCanvas::SetTDItem,
        &D_ItemNewCanvas::SetForgeDrawings,
        &D_ItemNewCanvas::SetPandoraStoreItem,
        &D_ItemNewCanvas::SetPandoraDice,
        &D_ItemNewCanvas::SetGCSHero,
        &D_ItemNewCanvas::SetAvatar,
        &D_ItemNewCanvas::SetDreamLandPuzzle,
        &D_ItemNewCanvas::SetDreamLandTreasure,
    };
    // Catches a kind added without a function, but not two entries in the wrong order.
    static_assert(std::size(fills) == ItemCell_Kinds);
    // A kind outside the table leaves the cell as it was.
    if (data.kind >= 0 && data.kind < ItemCell_Kinds) (this->*fills[data.kind])(data);
}

// Fills the other cell anew from the stored record, so it is drawn in the same way as this one;
// null is ignored.
void D_ItemNewCanvas::CloneData(D_ItemNewCanvas* other) const {
    if (other) other->SetMatchItem(m_itemData);
}

void D_ItemNewCanvas::Clear() {
    // The upper bound outlives the clearing, while the rest of the record starts afresh.
    m_itemData = {.topNum = -1, .maxCount = m_itemData.maxCount};
    setVisible(false);
}

int D_ItemNewCanvas::AddNum(int delta) {
    const int before = m_itemData.count;
    // Added in 64 bits, so a large delta can't overflow before it is clamped. With a count of 8
    // and a bound of 10, a delta of 5 gives 10 and returns 2, the change that really took place.
    // The bound must not be below 0.
    const i64 count = std::clamp<i64>(i64(before) + delta, 0, m_itemData.maxCount);
    Refresh(int(count), -1, true);
    return int(count) - before;
}

// ---- by id

void D_ItemNewCanvas::_fill(i32 kind, u32 id, ItemAmounts amounts) {
    // A given count is also the upper bound for AddNum: a cell filled with 5 can go down to 0 and
    // back up to 5, but not to 6. A negative count means that none is given, and then there is no
    // bound.
    SetMatchItem({.id = id,
                  .count = amounts.count,
                  .topNum = amounts.topNum,
                  .maxCount = amounts.count >= 0 ? amounts.count : T_ItemCustomData::NoBound,
                  .ownedCount = amounts.ownedCount,
                  .kind = kind});
}

void D_ItemNewCanvas::SetItemInfo(u16 id, ItemAmounts amounts) {
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(id);
    if (!item) return;
    // Runes take only the count; the corner number and the owned amount are dropped. An unknown id
    // changes nothing.
    item->kind == ItemKind_Rune ? SetRune(id, 0, {.count = amounts.count}) : SetItem(id, amounts);
}

void D_ItemNewCanvas::SetPet(u16 pet, ItemAmounts amounts) {
    const T_PetInfo* info = StaticDB::GetPetInfo(pet);
    // The cell stores the id of the pet's hero record, not the id in the pet table. A pet without
    // such a record leaves the cell unchanged.
    if (info && info->hero) _fill(ItemCell_Pet, info->hero->Id, amounts);
}

void D_ItemNewCanvas::SetPet(Hero* pet, bool showLevel, ItemAmounts amounts) {
    _fill(ItemCell_Pet, pet->info->Id, amounts);
    // Added after the fill, which draws the cell anew.
    if (showLevel) ShowPetLevel(pet->GetPetLvl());
}

// ---- by an entry of rewards or costs

// Kinds that always show the same resource. The cell doesn't tell how much the player has of it.
static constexpr std::pair<u16, u16> FixedResources[] = {{41, 182}, {43, 185}, {44, 186}, {46, 190}, {47, 191},
                                                         {48, 193}, {49, 192}, {59, 224}, {60, 225}};

static T_ItemCustomData resource(const TypeResInfoBig& reward, u16 type) {
    T_ItemCustomData data{.id = type, .count = reward.amount, .kind = ItemCell_Res};
    // Type 0 stands for no resource, so no amount is looked up for it.
    if (type) data.ownedCount = i32(GetResNumByResType(type, false));
    return data;
}

static T_ItemCustomData item(const TypeResInfoBig& reward) {
    T_ItemCustomData data{.id = reward.id, .count = reward.amount};
    const T_ItemInfo* info = StaticDB::GetItemDBInfo(reward.id);
    // Runes and inscriptions become a kind of their own and tell no owned amount. An unknown id
    // stays an ordinary item, also without one.
    if (info && (info->kind == ItemKind_Rune || info->kind == ItemKind_Posy))
        data.kind = ItemCell_Posy;
    else if (info)
        data.ownedCount = CItemMgr::m_pThis->GetItemNumByID(reward.id);
    return data;
}

// Only makes the record and draws nothing. Numbers are tried in turn: the kinds of the switch, the
// fixed resources, the general translation to a resource type, and at last the kind itself as a
// resource id.
T_ItemCustomData D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData(const TypeResInfoBig& reward) {
    // An owned amount of -1 means that the cell tells none.
    const auto as = [&](i32 kind, i32 ownedCount = -1) {
        return T_ItemCustomData{.id = reward.id, .count = reward.amount, .ownedCount = ownedCount, .kind = kind};
    };
    switch (reward.kind) {
        case 0:
            return resource(reward, reward.id);
        case 5:
            return item(reward);
        case 11:
            return as(ItemCell_HeroSoul, my<Player_HeroChips>()->GetHeroManualChip(reward.id));
        case 12:
            return as(ItemCell_Hero);
        case 13: {
            const auto* pet = GetMainPlayer()->GetPetInfoById(reward.id);
            // A pet that the player lacks counts as 0 cards, whereas a relic without data below
            // gives -1 and so no amount.
            return as(ItemCell_Pet, pet ? pet->cards : 0);
        }
        case 19:
            return as(ItemCell_Equip);
        case 20:
            return as(ItemCell_Avatar);
        case 22: {
            const auto* relic = Player_Holy::m_pThis->GetHeroHolyData(reward.id);
            return as(ItemCell_HolyChip, relic ? i32(relic->amount) : -1);
        }
        case 23:
            return as(ItemCell_Holy);
        case 29:
            return as(ItemCell_ForgeDrawing);
        case 36:
            return as(ItemCell_PandoraDice);
        case 39:
            // The id chooses among three resources: 1 gives 181, 2 gives 226, and any other id
            // 180.
            return resource(reward, reward.id == 1 ? 181 : reward.id == 2 ? 226 : 180);
        case 40: {
            T_ItemCustomData hero = as(ItemCell_TDHero);
            // These heroes are numbered from 40000 in the cell: id 12 becomes 40012.
            hero.id += 40000;
            return hero;
        }
        case 42:
            return as(ItemCell_TDExp);
        case 61:
            return as(ItemCell_DreamLandPuzzle);
        case 62:
            return as(ItemCell_DreamLandTreasure);
    }
    const auto* fixed = std::ranges::find(FixedResources, reward.kind, &std::pair<u16, u16>::first);
    // Kind 41, for example, becomes resource 182, and the reward's own id isn't used.
    if (fixed != std::end(FixedResources)) return {.id = fixed->second, .count = reward.amount, .kind = ItemCell_Res};
    if (const u16 type = RewardTypeChangeResType(reward.kind)) return resource(reward, type);
    return {.id = reward.kind, .count = reward.amount, .kind = ItemCell_Res};
}

T_ItemCustomData D_ItemNewCanvas::ConvertTypeResInfo2ItemCustomData(const TypeResInfo& reward) {
    return ConvertTypeResInfoBig2ItemCustomData({u16(reward.kind), u16(reward.id), u16(reward.amount)});
}

void D_ItemNewCanvas::SetTypeResInfoBig(const TypeResInfoBig& reward, bool showCount, int topNum, bool showOwned) {
    T_ItemCustomData data = ConvertTypeResInfoBig2ItemCustomData(reward);
    // The conversion always fills in the count and, where it can, the owned amount; -1 takes them
    // out again before the cell is drawn.
    if (!showCount) data.count = -1;
    if (!showOwned) data.ownedCount = -1;
    data.topNum = topNum;
    SetMatchItem(data);
}

void D_ItemNewCanvas::SetTypeResInfo(const TypeResInfo& reward, bool showCount, int topNum, bool showOwned) {
    SetTypeResInfoBig({u16(reward.kind), u16(reward.id), u16(reward.amount)}, showCount, topNum, showOwned);
}

void D_ItemNewCanvas::SetRewardResInfo(const RewardResInfo& reward, bool showCount, int topNum, bool showOwned) {
    // This form numbers its kinds differently, so they are translated first. The forms below hand
    // theirs on unchanged.
    SetTypeResInfoBig({GoodsKindOf(reward.kind), reward.id, reward.amount}, showCount, topNum, showOwned);
}

void D_ItemNewCanvas::SetACRewardInfo(const AC_Reward_Info& reward, bool showCount, int topNum, bool showOwned) {
    SetTypeResInfoBig({reward.kind, reward.id, reward.amount}, showCount, topNum, showOwned);
}

void D_ItemNewCanvas::SetRewardInfo(const RewardInfo& reward) {
    SetTypeResInfoBig({reward.kind, reward.id, reward.amount});
}

void D_ItemNewCanvas::SetGiftItem(const T_GiftItem& gift, bool showCount, int topNum, bool showOwned) {
    const int count = showCount ? gift.count : -1;
    // Gifts that are resources are settled here, and the switch sees only the rest.
    if (const u16 type = ItemGiftTypeChangeResType(gift.kind))
        return SetRes(type, {count, topNum, showOwned ? i32(GetResNumByResType(type, false)) : -1});
    // These are gift numbers, not those of the conversion above: 5 is a hero here but an item
    // there. A kind that isn't listed leaves the cell as it was.
    switch (gift.kind) {
        case 5:
            return SetHero(gift.id, {count, topNum});
        case 6:
            // Apart from resources, only items tell the owned amount; the other kinds ignore
            // showOwned.
            return SetItem(gift.id, {count, topNum, showOwned ? CItemMgr::m_pThis->GetItemNumByID(gift.id) : -1});
        case 12:
            return SetPetEgg(gift.id, {count, topNum});
        case 13:
            return SetHeroSoul(gift.id, {count, topNum});
        case 14:
            return SetPet(gift.id, {count, topNum});
        case 17:
            return SetEquip(gift.id, {count, topNum});
        case 18:
            return SetHolyChip(gift.id, {count, topNum});
        case 19:
            return SetHoly(gift.id, {count, topNum});
    }
}
