/*
 * Declares the one manager of the user's items and of the room for them. Messages from the server
 * fill separate maps for the bag, runes, skins and other sections, and the lookups and filters
 * read what is held. The item table's queries are static and stand apart from what the user owns.
 * The room checks answer in two ways, as a bool or as an ADDITEM_ERROR that can be passed on to
 * ShowAddItemErrorTip.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

// Declarations are enough for these, as they appear only by pointer or reference. ItemInfo is
// different: the maps hold it by value, so its full type has to be included.
class BaseFrame;
struct T_BagGridInfo;
struct T_EquipmentLvlInfo;
struct T_ItemInfo;
struct T_Reputation_Good_Info;
union MSG_RESP_ADDITEMGRID;
union MSG_RESP_GCS_ITEM_DATA;
union MSG_RESP_ITEMINFO;
union MSG_RESP_RUNES_INFO;
union MSG_RESP_UPDATE_ITEM;
union MSG_SYNC_EXPIRE_ITEM_CFG;

// A section of the item table.
enum enumITEM_TYPEID : u8 {
    // The values are written out because they skip 4; a new name must not shift the ones after it.
    ItemKind_Ordinary = 0,
    ItemKind_Pet = 1,
    ItemKind_Gift = 2,
    ItemKind_Posy = 3,  // an inscription
    ItemKind_Rune = 5,
    ItemKind_TowerDefence = 6,
};

// What an item does. Only those that the code tells apart have names here.
enum enumITEM_TYPE : i32 {
    ItemType_HeroClip = 2,
    ItemType_SpeedUp = 16,
    ItemType_Skin = 17,
    ItemType_Skin2 = 19,
    ItemType_Expiring = 142,
};

// A coarser division than the item types: GetItemLogicType gives it for an id, and
// GetDBItemsByType lists table rows by it.
enum enumITEM_LOGICTYPE : int {
    ItemLogic_Ordinary = 10,
    ItemLogic_Gift = 11,
    ItemLogic_HeroCard = 13,
    ItemLogic_Rune = 14,
    ItemLogic_Other = 15,
};

// Whether items fit into the bag.
enum ADDITEM_ERROR : int {
    // Being first it is 0, so a plain test of the result is true for each kind of failure.
    AddItem_Fits,
    AddItem_Unknown,
    AddItem_NoSlot,
    AddItem_OverCapacity,
    AddItem_StackFull,
    // Runes have an error and checks of their own, apart from the slots of the bag.
    AddItem_RunesFull,
};

// What the user owns in the way of items: the bag, runes, skins and tower-defence items, and how much the bag holds.
class CItemMgr {
  public:
    static inline Single<CItemMgr> m_pThis;
    using Items = std::map<u16, ItemInfo>;

    void Clear();
    void Update(float seconds);

    // ---- from the server
    void InitAllItem(const MSG_RESP_ITEMINFO* message);
    void UpdateOneItem(const MSG_RESP_UPDATE_ITEM* message, bool refresh);
    void InitRunes(const MSG_RESP_RUNES_INFO* message);
    void InitTDItem(const MSG_RESP_GCS_ITEM_DATA* message);
    void RespSyncExpireItem(const MSG_SYNC_EXPIRE_ITEM_CFG* message);
    void RespAddItemGrid(const MSG_RESP_ADDITEMGRID* message);
    // The time is kept as a float, like the seconds that Update takes. Whole seconds are exact up
    // to 16,777,216, which is about 194 days.
    void SetReputationTime(i32 seconds) { m_reputationTime = static_cast<float>(seconds); }
    void SetEmblemTime(u32 seconds) { m_emblemTime = static_cast<float>(seconds); }
    void RespItemUseLimit(u8) { Unbuilt("CItemMgr::RespItemUseLimit"); }
    void RespItemUseTimes(u8) { Unbuilt("CItemMgr::RespItemUseTimes"); }
    void SetItemShopRefreshCreditNum(int, u8) { Unbuilt("CItemMgr::SetItemShopRefreshCreditNum"); }
    void SetCashGoodInfo(u16, u16) { Unbuilt("CItemMgr::SetCashGoodInfo"); }
    // Replaces the former number and doesn't add to it. _capacity sums on each call, so the new
    // size counts at once.
    void SetExtraGrids(u16 slots) { m_extraSlots = slots; }

    using Purchases = std::map<u32, int>;  // units by goods
    // Hands out the map itself, so callers can change the counts in place. Using [] for goods that
    // aren't there inserts them with 0 units; use find to look without adding.
    Purchases& GetReputationPurchases() { return m_reputationPurchases; }
    Purchases& GetEmblemPurchases() { return m_emblemPurchases; }

    // ---- what is held
    const Items& GetBag() const { return m_bag; }
    // Like GetBag, this is a view of the live map and not a copy. Don't update items while looping
    // over it: erasing the current entry would invalidate the loop's iterator.
    const Items& GetNewItems() const { return m_newItems; }
    int GetItemNumByID(u16 id) const;
    const ItemInfo* GetItemByID(u16 id) const;
    int GetRunesNumByID(u16 id) const;
    int GetSkinNumByID(u16 id) const;
    int GetTDItemNumByID(u16 id) const;
    const ItemInfo* GetRunesByID(u16 id) const;
    const ItemInfo* GetSkinByID(u16 id) const;
    const ItemInfo* GetTDItemByID(u16 id) const;
    const ItemInfo* GetConsortiaItemByID(u16 id) const;
    void RemoveNewItemFlag(u16 id);
    u32 GetExpiryDate(u16 id) const;

    using ItemFilter = std::function<bool(const T_ItemInfo*)>;          // null: not in the item table
    using RuneFilter = std::function<bool(const T_EquipmentLvlInfo*)>;  // likewise
    // A filter has to test its argument for null before it reads the row, because held items
    // without a row are passed to it as well.
    void GetItems(const ItemFilter& filter, std::vector<ItemInfo>& items) const;
    void GetItemByTypeID(enumITEM_TYPEID kind, std::vector<ItemInfo>& items) const;
    void GetItemByItemType(enumITEM_TYPE type, std::vector<ItemInfo>& items) const;
    void GetRunesFilter(const RuneFilter& filter, std::vector<ItemInfo>& runes) const;
    void GetRunes(std::vector<ItemInfo>& runes, u8 type, u8 level) const;  // level 0: any

    static const T_Reputation_Good_Info* GetShopGoodsDBInfoByID(u16 item);  // null: not for sale

    // ---- the item table
    static const T_ItemInfo* GetItemDBInfo(u16 id);
    static enumITEM_LOGICTYPE GetItemLogicType(u16 id);
    static bool IsSkin(const T_ItemInfo& row);
    // The vector receives pointers to constant rows; the caller neither owns nor changes them.
    static void GetDBItemsByType(enumITEM_LOGICTYPE type, std::vector<const T_ItemInfo*>& items);
    static std::string GetItemDesc(u16 id, int count);

    // ---- room in the bag. The checks tell the user what is missing.
    void AddItemGridInfo(const T_BagGridInfo* step);
    int GetUnlockedItemGridCost() const;
    int GetUnlockedItemGridByNeedGrid(int slots) const;
    int GetOpenBoxByCredit() const;
    int GetEmptyItemGridNum() const;  // not below 0
    bool IsBagItemOverFlow() const;
    bool IsPropsHouseBuilt() const;
    bool CheckBagGridIsFull(int slots, BaseFrame* frame = nullptr) const;
    bool CheckItemIsFull(u16 id, int count, BaseFrame* frame = nullptr) const;
    bool CheckBagLatticeIsSatisfy(u16 id, int count, BaseFrame* frame = nullptr) const;
    bool CheckBagLatticeIsSatisfy(const std::vector<ItemInfo>& items, BaseFrame* frame = nullptr) const;
    bool CheckBunchItemsIsFull(const std::vector<ItemInfo>& items, BaseFrame* frame = nullptr) const;
    // Alone among the checks that return ADDITEM_ERROR it takes `show`, which is on unless the
    // caller passes false.
    ADDITEM_ERROR CheckAddItemToBagValid(u16 id, int count, bool show = true) const;
    ADDITEM_ERROR CheckAddRuneToRuneBagValid(u16 id, int count) const;
    // Items that arrive together should be checked together: with one slot left, either of two new
    // kinds would fit alone, but not both.
    ADDITEM_ERROR CheckAddBunchItemToBagValid(const std::vector<ItemInfo>& items) const;
    ADDITEM_ERROR CheckAddBunchRuneToRuneBagValid(const std::vector<ItemInfo>& items) const;
    ADDITEM_ERROR CheckAddItemToBagIsSatisfy(const std::vector<ItemInfo>& items) const;
    bool CheckAddRewardValidTip(const std::vector<TypeResInfoBig>& rewards) const;
    void ShowAddItemErrorTip(ADDITEM_ERROR error, BaseFrame* frame, bool offerBoxes) const;
    bool CheckHeroPropsIsFull(int hero, int count, BaseFrame* frame = nullptr);
    bool CheckLimitHeroPropsIsFull(int count, const std::vector<std::pair<int, int>>& heroes,
                                   BaseFrame* frame = nullptr);
    void ReqUnLockItemGrid(BaseFrame* frame) const;

    // ---- use of items, gifts and shops
    int CanUseItem(u16) { return Unbuilt("CItemMgr::CanUseItem"); }  // how many may be used now
    void BatchOpenGift(u16, int) { Unbuilt("CItemMgr::BatchOpenGift"); }
    bool CheckUseItemValid(u16) { return Unbuilt("CItemMgr::CheckUseItemValid"); }
    bool ConfirmUseFromAlert(const std::vector<int>&) { return Unbuilt("CItemMgr::ConfirmUseFromAlert"); }
    void BatchUseItem(u16, int) { Unbuilt("CItemMgr::BatchUseItem"); }
    void SetAlertItem(u16 id) { m_alertItem = id; }  // the one that an alert asks about
    void RespGetGiftItem(const char*) { Unbuilt("CItemMgr::RespGetGiftItem"); }
    void RespGetGiftItemEx(const char*) { Unbuilt("CItemMgr::RespGetGiftItemEx"); }
    void RespUseItemInfo(const char*) { Unbuilt("CItemMgr::RespUseItemInfo"); }
    void RespShopItemInfo(const char*) { Unbuilt("CItemMgr::RespShopItemInfo"); }
    void RespBuyShopItemEx(const char*) { Unbuilt("CItemMgr::RespBuyShopItemEx"); }
    void RespBuyShopItemPublic(const char*) { Unbuilt("CItemMgr::RespBuyShopItemPublic"); }
    void RespShopReputationInfo(const char*) { Unbuilt("CItemMgr::RespShopReputationInfo"); }
    void RespItemExchange(const char*) { Unbuilt("CItemMgr::RespItemExchange"); }
    void RespShopEmblemInfo(const char*) { Unbuilt("CItemMgr::RespShopEmblemInfo"); }
    std::map<u16, u16> GetHeroItems() { return Unbuilt("CItemMgr::_lazyInitHeroProps"); }  // by hero

  private:
    void _markNew(const ItemInfo& item);
    void _refreshScreens(const ItemInfo& item) const;
    // The two u16 numbers are added as int, so the sum can't wrap at 65535. With 100 basic and 20
    // extra slots the bag holds 120.
    int _capacity() const { return m_baseSlots + m_extraSlots; }
    int _countNotHeld(const std::vector<ItemInfo>& items) const;
    ADDITEM_ERROR _checkBunch(const std::vector<ItemInfo>& items, bool strict) const;

    // Each map has one entry per id and is walked in ascending order of ids.
    Items m_bag, m_newItems, m_runes, m_skins, m_towerItems, m_allianceItems;
    std::map<u32, u32> m_expiryTimes;
    Purchases m_reputationPurchases, m_emblemPurchases;
    // The order by slots lets a search find the smallest step that is large enough: with steps at
    // 20, 40 and 60, a need of 45 leads to 60. The map doesn't own the rows, so they must outlive
    // their entries.
    std::map<u16, const T_BagGridInfo*> m_steps;  // by slots
    u16 m_alertItem = 0;
    u16 m_extraSlots = 0, m_baseSlots = 0, m_largestSlots = 0;
    float m_reputationTime = 0, m_emblemTime = 0;  // seconds until these shops' purchases are forgotten; 0: idle
};
