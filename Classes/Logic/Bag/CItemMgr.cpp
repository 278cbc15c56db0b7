/*
 * Holds the player's items in separate maps by item id and answers questions about them. Server
 * messages fill the maps, and UpdateOneItem then changes single entries, marks new ones and passes
 * the change on to screens and listeners. Lookups go to the bag first and let the item table
 * choose another map. Update runs the countdowns after which the purchases in two shops are
 * forgotten.
 */
#include "Classes/Logic/Bag/CItemMgr.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Bag/BagSparFrame.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/Shop/ItemShopMeritSub.h"
#include "Classes/UI/Shop/ItemShopVictorBadgeSub.h"
#include "Classes/UI/Shop/SupplyResFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "Classes/UI/Towers/TowerDefenseBagFrame.h"

void CItemMgr::Clear() {
    for (Items* items : {&m_bag, &m_newItems, &m_runes, &m_skins, &m_towerItems, &m_allianceItems}) items->clear();
    m_expiryTimes.clear();
    m_reputationPurchases.clear();
    m_emblemPurchases.clear();
    m_emblemGoods.clear();
    m_shopItems.clear();
    m_refreshes.clear();
    m_bAutoOpenGift = m_bAutoOpenWaiting = m_buysAvatarFrame = false;
    m_alertItem = m_extraSlots = 0;
    // A countdown of 0 is idle, so Update leaves these shops' purchases alone until the server
    // sets a time again.
    m_reputationTime = m_emblemTime = 0;
}

// ---- from the server

template <class List>
static void merge(CItemMgr::Items& items, const List& entries) {
    // Entries in the message overwrite those with the same id and all others stay, so a collection
    // may arrive in several messages.
    for (const ItemInfo& entry : entries) items[entry.id] = entry;
}

// The guide shows once how a hero's card is used.
static void explainCard(u16 item) {
    if (CItemMgr::GetItemLogicType(item) == ItemLogic_HeroCard)
        StepManager::m_pThis->PushGuideDelayCheck(Guide_UseHeroCard);
}

void CItemMgr::InitAllItem(const MSG_RESP_ITEMINFO* message) {
    if (!message) return;
    // Kinds other than 1 and 3 go to the bag. These numbers differ from those in UpdateOneItem,
    // where 1 stands for runes and 2 for skins.
    merge(message->kind == 1 ? m_skins : message->kind == 3 ? m_towerItems : m_bag, message->items());
    for (const ItemInfo& item : message->items()) explainCard(item.id);
}

void CItemMgr::InitRunes(const MSG_RESP_RUNES_INFO* message) { merge(m_runes, message->runes()); }
void CItemMgr::InitTDItem(const MSG_RESP_GCS_ITEM_DATA* message) { merge(m_towerItems, message->items()); }

void CItemMgr::RespSyncExpireItem(const MSG_SYNC_EXPIRE_ITEM_CFG* message) {
    for (ItemExpiry entry : message->items()) m_expiryTimes[entry.id] = entry.time;
}

static void checkLimitedRecruit(u16 id, int count) {
    // The mark is set once, when the count first reaches the need: with a need of 10, a count of 9
    // does nothing and 10 sets it. A count that falls again doesn't take it back here.
    Player_HeroPools* recruit = my<Player_HeroPools>();
    if (id == ItemId_HeroPenny && !recruit->IsHeroRecruitLimitBuild() && count >= recruit->GetHeroRecruitLimitNeed())
        recruit->SetIsHeroRecruitLimitBuild(1);
}

void CItemMgr::_markNew(const ItemInfo& item) {
    // This compares with the old entry, so it must run before the bag is changed. An item is new
    // if the bag had none of it; going from 3 to 5 doesn't make it new. One that is already marked
    // has its count brought up to date.
    const auto held = m_bag.find(item.id);
    if (held == m_bag.end()) explainCard(item.id);
    const bool isNew = held == m_bag.end() || held->second.count == 0;
    if (isNew || m_newItems.contains(item.id)) m_newItems[item.id] = item;
}

void CItemMgr::UpdateOneItem(const MSG_RESP_UPDATE_ITEM* message, bool refresh) {
    if (!message) return;
    enum { Bag, Runes, Skins, TowerItems };
    const T_ItemInfo* row = GetItemDBInfo(message->item);
    // Counts are cut to the stack size: 1200 of an item that stacks to 999 are kept as 999. An
    // item without a table row is limited only by the 16 bits.
    const u16 most = row ? row->StackNum : UINT16_MAX;
    const ItemInfo item{message->item, std::min(message->count, most)};
    checkLimitedRecruit(item.id, item.count);

    // The order must match the enum above, because the message's kind is the index.
    Items* const collections[] = {&m_bag, &m_runes, &m_skins, &m_towerItems};
    // An unknown kind also lands in the bag, but isn't marked as new, since the next line asks for
    // the exact kind.
    Items& items = *collections[message->kind <= TowerItems ? int(message->kind) : Bag];
    if (message->kind == Bag) _markNew(item);
    items[item.id] = item;
    // Used-up items leave the map, so lookups give null instead of an entry with count 0. The mark
    // goes too, or the item would still be listed among the new ones.
    if (item.count == 0) {
        items.erase(item.id);
        m_newItems.erase(item.id);
    }
    // Without `refresh` the listeners hear nothing either, since the notifications are sent from
    // there as well.
    if (refresh) _refreshScreens(item);
}

void CItemMgr::_refreshScreens(const ItemInfo& item) const {
    const T_ItemInfo* row = GetItemDBInfo(item.id);
    // A rune never refreshes the ordinary bag screen, even if the rune screen is hidden. An item
    // without a table row is treated as an ordinary one.
    if (row && row->kind == ItemKind_Rune) {
        if (auto* frame = BagSparFrame::m_pThis.Shown()) frame->RefreshView();
    } else if (auto* frame = BagFrameNew::m_pThis.Shown()) {
        frame->Refresh(true);
    }
    if (auto* frame = TaskCollectionFrame::m_pThis.Shown();
        frame && item.id == ItemId_TaskPotion && frame->GetTab() == 0)
        frame->RefreshCollection(0);
    DefensiveBattleNewFrame::m_pThis->RefreshTimes();
    ChatFrame::m_pThis->RespUpdateItem(item.id, item.count);
    if (row && row->ItemType == ItemType_SpeedUp) BuildUpgradeAddTimeFrame::m_pThis->ReflashItem();
    SupplyResFrame::m_pThis->Refresh();
    TowerDefenseBagFrame::m_pThis->Refresh();
    NC::Notify(ItemChanged, item.id);
    NC::Notify(BagNewsChanged);
}

// ---- what the player has

static int countOf(const ItemInfo* item) { return item ? item->count : 0; }

const ItemInfo* CItemMgr::GetItemByID(u16 id) const {
    // The bag wins if an id is in several maps, and it needs no table row. Otherwise the row's
    // section names the one map to search. Alliance items aren't searched here;
    // GetConsortiaItemByID finds them.
    if (const ItemInfo* item = Find(m_bag, id)) return item;
    const T_ItemInfo* row = GetItemDBInfo(id);
    if (!row) return nullptr;
    if (IsSkin(*row)) return Find(m_skins, id);
    if (row->kind == ItemKind_Rune) return Find(m_runes, id);
    return row->kind == ItemKind_TowerDefence ? Find(m_towerItems, id) : nullptr;
}

bool CItemMgr::IsSkin(const T_ItemInfo& row) {
    // The type numbers count only within the ordinary section; a row of another section with type
    // 17 is no skin.
    return row.kind == ItemKind_Ordinary && (row.ItemType == ItemType_Skin || row.ItemType == ItemType_Skin2);
}

const ItemInfo* CItemMgr::GetRunesByID(u16 id) const { return Find(m_runes, id); }
const ItemInfo* CItemMgr::GetSkinByID(u16 id) const { return Find(m_skins, id); }
const ItemInfo* CItemMgr::GetTDItemByID(u16 id) const { return Find(m_towerItems, id); }
const ItemInfo* CItemMgr::GetConsortiaItemByID(u16 id) const { return Find(m_allianceItems, id); }
// Items the player doesn't have count as 0, here and in the three methods below.
int CItemMgr::GetItemNumByID(u16 id) const { return countOf(GetItemByID(id)); }
int CItemMgr::GetRunesNumByID(u16 id) const { return countOf(GetRunesByID(id)); }
int CItemMgr::GetSkinNumByID(u16 id) const { return countOf(GetSkinByID(id)); }
int CItemMgr::GetTDItemNumByID(u16 id) const { return countOf(GetTDItemByID(id)); }

void CItemMgr::RemoveNewItemFlag(u16 id) {
    // Listeners are told only if there was a mark to remove.
    if (m_newItems.erase(id)) NC::Notify(BagNewsChanged);
}

u32 CItemMgr::GetExpiryDate(u16 id) const {
    // A date from the server takes precedence over the table's, whatever the item's type. The
    // table's date counts only for expiring items, and 0 means that neither source gives one.
    if (const auto found = m_expiryTimes.find(id); found != m_expiryTimes.end()) return found->second;
    const T_ItemInfo* row = GetItemDBInfo(id);
    return row && row->ItemType == ItemType_Expiring ? row->ExpiryDate : 0;
}

void CItemMgr::GetItems(const ItemFilter& filter, std::vector<ItemInfo>& items) const {
    // The caller's list is replaced, not extended. The map is sorted, so the items come out by
    // rising id.
    items.clear();
    for (const auto& [id, item] : m_bag)
        if (filter(GetItemDBInfo(id))) items.push_back(item);
}

void CItemMgr::GetItemByTypeID(enumITEM_TYPEID kind, std::vector<ItemInfo>& items) const {
    GetItems([&](const T_ItemInfo* row) { return row && row->kind == kind; }, items);
}

void CItemMgr::GetItemByItemType(enumITEM_TYPE type, std::vector<ItemInfo>& items) const {
    GetItems([&](const T_ItemInfo* row) { return row && row->ItemType == type; }, items);
}

void CItemMgr::GetRunesFilter(const RuneFilter& filter, std::vector<ItemInfo>& runes) const {
    runes.clear();
    for (const auto& [id, rune] : m_runes)
        if (filter(StaticDB::GetRunesLvlInfoById(id))) runes.push_back(rune);
}

void CItemMgr::GetRunes(std::vector<ItemInfo>& runes, u8 type, u8 level) const {
    // Type 2 with level 0 gives the runes of type 2 at every level; with level 3 only those of
    // level 3. Runes without an equipment row or an owner are left out.
    const auto wanted = [&](const T_EquipmentLvlInfo* row) {
        return row && row->owner && row->owner->RunesType == type && (!level || row->level == level);
    };
    GetRunesFilter(wanted, runes);
}

// ---- the item table

const T_Reputation_Good_Info* CItemMgr::GetShopGoodsDBInfoByID(u16 item) {
    const auto& goods = StaticDB::GetReputationGoods();
    // The first good that sells the item is taken if several do. The pointer leads into the
    // table's own list, so the caller must not free it.
    const auto found =
        std::ranges::find(goods, item, [](const T_Reputation_Good_Info& sold) { return sold.ItemID.id; });
    return found == goods.end() ? nullptr : &*found;
}

const T_ItemInfo* CItemMgr::GetItemDBInfo(u16 id) { return StaticDB::GetItemDBInfo(id); }

enumITEM_LOGICTYPE CItemMgr::GetItemLogicType(u16 id) {
    const T_ItemInfo* row = GetItemDBInfo(id);
    // This check also guards the array below, which has entries only up to the rune section.
    if (!row || row->kind > ItemKind_Rune) return ItemLogic_Other;
    if (row->kind == ItemKind_Pet)
        return row->SType == 4 ? ItemLogic_Ordinary : row->SType == 8 ? ItemLogic_Gift : ItemLogic_Other;
    // Indexed by section: 0 gives 10, an ordinary item, 2 gives 11, a gift, and 5 gives 14, a
    // rune. The 0 at index 1 is never read, because pets are handled above.
    constexpr int byKind[] = {10, 0, 11, 12, 13, 14};
    return enumITEM_LOGICTYPE(byKind[row->kind]);
}

void CItemMgr::GetDBItemsByType(enumITEM_LOGICTYPE type, std::vector<const T_ItemInfo*>& items) {
    items.clear();
    for (const auto& [id, row] : StaticDB::GetItemDBInfos()) {
        // Only types 0 and 1 select rows; any other value leaves the list empty.
        const bool wanted = type == 0 ? row.ItemType == 0 : type == 1 && (row.ItemType == 1 || row.kind == 4);
        if (wanted) items.push_back(&row);
    }
}

std::string CItemMgr::GetItemDesc(u16 id, int count) {
    // The number shown is the row's value times the count: 500 with a count of 3 gives 1500. The
    // product is taken in 64 bits, so large stacks don't overflow. An unknown item has an empty
    // text.
    const T_ItemInfo* row = GetItemDBInfo(id);
    const std::string text = row ? GetTextInfo(row->TextId) : "";
    // other percent signs belong to the text, as in German "15%ige"
    return text.find("%d") == text.npos ? text : FormatText(text, {i64{row->Data} * count});
}

// ---- two shops whose purchases are forgotten after a time

static bool isOver(float& countdown, float seconds, float period) {
    // An idle countdown never reports an end. A running one reports it once and then starts a full
    // new period, without carrying over the excess: 0.5 left minus 1 second gives true and sets
    // 604800 for seven days.
    if (countdown <= 0) return false;
    countdown -= seconds;
    if (countdown > 0) return false;
    countdown = period;
    return true;
}

void CItemMgr::Update(float seconds) {
    constexpr float Day = 86400;
    if (isOver(m_reputationTime, seconds, 7 * Day)) {
        // The purchases are cleared before the shop's screen is refreshed, so that it reads the
        // empty list. The shop of Player_Pandora is reset on the same weekly beat.
        m_reputationPurchases.clear();
        ItemShopMeritSub::m_pThis->UpdatePlayReputation();
        Player_Pandora::m_pThis->ResetShop();
    }
    if (isOver(m_emblemTime, seconds, 30 * Day)) {
        m_emblemPurchases.clear();
        ItemShopVictorBadgeSub::m_pThis->UpdatePlayReputation();
    }
    // Both shop screens get the elapsed time on every call, whether or not a period has ended.
    ItemShopMeritSub::m_pThis->Update(seconds);
    ItemShopVictorBadgeSub::m_pThis->Update(seconds);
}
