#pragma once
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_ItemShop.h"
#include "Classes/Logic/Tools/Single.h"

class BaseFrame;
struct T_BagGridInfo;
struct T_EquipmentLvlInfo;
struct T_GiftInfo;
struct T_HeroInfo;
union MSG_RESP_ADDITEMGRID;
union MSG_RESP_BUY_SHOPITEMEX;
union MSG_RESP_BUY_SHOP_ITEM_PUBLIC;
union MSG_RESP_GCS_ITEM_DATA;
union MSG_RESP_GETITEM_GIFT;
union MSG_RESP_ITEMINFO;
union MSG_RESP_ITEM_EXCHANGE;
union MSG_RESP_RUNES_INFO;
union MSG_RESP_SHOPITEMINFO;
union MSG_RESP_SHOP_REPUTATION_INFO;
union MSG_RESP_UPDATE_ITEM;
union MSG_RESP_USE_ITEM_INFO;
union MSG_SYNC_EXPIRE_ITEM_CFG;

// A section of the item table.
enum enumITEM_TYPEID : u8 {
    ItemKind_Ordinary = 0,
    ItemKind_Pet = 1,
    ItemKind_Gift = 2,
    ItemKind_Posy = 3,  // items for a hero's inscription
    ItemKind_Rune = 5,
    ItemKind_TowerDefence = 6,
};

// What an item does. Only kinds that the code tells apart have names here.
enum enumITEM_TYPE : i32 {
    ItemType_HeroClip = 2,
    ItemType_SpeedUp = 16,
    ItemType_HeroPlace = 55,
    ItemType_TalentBook = 71,
    ItemType_SoulArms = 73,
    ItemType_ChoiceGift = 115,
    ItemType_AvatarFrame = 135,
    ItemType_Skin = 17,
    ItemType_Skin2 = 19,
    ItemType_Expiring = 142,
};

// Where an item is used: shop_unsing_limit of its row.
enum E_UseMode : u8 { UseMode_Nowhere = 0, UseMode_InBag = 1, UseMode_Elsewhere = 2 };

enum enumITEM_LOGICTYPE : int {
    ItemLogic_Ordinary = 10,
    ItemLogic_Gift = 11,
    ItemLogic_HeroCard = 13,
    ItemLogic_Rune = 14,
    ItemLogic_Other = 15,
};

// Whether items fit into the bag.
enum ADDITEM_ERROR : int {
    AddItem_Fits,
    AddItem_Unknown,
    AddItem_NoSlot,
    AddItem_OverCapacity,
    AddItem_StackFull,
    AddItem_RunesFull,
};

// The player's items: the bag, runes, skins and items of the tower defence, and how much the bag holds.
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
    void SetReputationTime(i32 seconds) { m_reputationTime = static_cast<float>(seconds); }
    void SetEmblemTime(u32 seconds) { m_emblemTime = static_cast<float>(seconds); }
    void SetExtraGrids(u16 slots) { m_extraSlots = slots; }

    using Purchases = std::map<u32, int>;  // units by goods

    // ---- what the player has
    const Items& GetBag() const { return m_bag; }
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
    using RuneFilter = std::function<bool(const T_EquipmentLvlInfo*)>;  // null: not in the equipment table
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
    static void GetDBItemsByType(enumITEM_LOGICTYPE type, std::vector<const T_ItemInfo*>& items);
    static std::string GetItemDesc(u16 id, int count);

    // ---- room in the bag. The checks tell the player what is missing.
    void AddItemGridInfo(const T_BagGridInfo* step);
    int GetUnlockedItemGridCost() const;
    int GetUnlockedItemGridByNeedGrid(int slots) const;
    int GetOpenBoxByCredit() const;
    int GetEmptyItemGridNum() const;  // not below 0
    int GetCapacity() const { return m_baseSlots + m_extraSlots; }
    int GetLargestCapacity() const { return m_largestSlots; }
    bool IsBagItemOverFlow() const;
    bool IsPropsHouseBuilt() const;
    bool CheckBagGridIsFull(int slots, BaseFrame* frame = nullptr) const;
    bool CheckItemIsFull(u16 id, int count, BaseFrame* frame = nullptr) const;
    bool CheckBagLatticeIsSatisfy(u16 id, int count, BaseFrame* frame = nullptr) const;
    bool CheckBagLatticeIsSatisfy(const std::vector<ItemInfo>& items, BaseFrame* frame = nullptr) const;
    bool CheckBunchItemsIsFull(const std::vector<ItemInfo>& items, BaseFrame* frame = nullptr) const;
    ADDITEM_ERROR CheckAddItemToBagValid(u16 id, int count, bool show = true) const;
    ADDITEM_ERROR CheckAddRuneToRuneBagValid(u16 id, int count) const;
    ADDITEM_ERROR CheckAddBunchItemToBagValid(const std::vector<ItemInfo>& items) const;
    ADDITEM_ERROR CheckAddBunchRuneToRuneBagValid(const std::vector<ItemInfo>& items) const;
    ADDITEM_ERROR CheckAddItemToBagIsSatisfy(const std::vector<ItemInfo>& items) const;
    bool CheckAddRewardValidTip(const std::vector<TypeResInfoBig>& rewards) const;
    void ShowAddItemErrorTip(ADDITEM_ERROR error, BaseFrame* frame, bool offerBoxes) const;
    bool CheckHeroPropsIsFull(int hero, int count, BaseFrame* frame = nullptr);
    bool CheckLimitHeroPropsIsFull(int count, const std::vector<std::pair<int, int>>& heroes,
                                   BaseFrame* frame = nullptr);
    void ReqUnLockItemGrid(BaseFrame* frame) const;

    // ---- using items. A check gives an E_UseItemError, and AlertUseItemError shows its text.
    static bool CheckItemHaveHero(u16 id);  // true if the item calls a hero
    int CheckUseItemValid(u16 id) const;
    void AlertUseItemError(int error, BaseFrame* frame);
    void AlertUseItem(const std::vector<int>& values, BaseFrame* frame);  // {target, id, 1: without a question}
    bool ConfirmUseFromAlert(const std::vector<int>& values);             // false: the opener doesn't come back
    void ResponseBuyAvatarFrame(u16 frame, u8 result);  // for a frame that was bought with an item from the bag
    void SetAlertItem(u16 id) { m_alertItem = id; }     // the item that an alert asks about
    bool CloseUseItemAlertFrame(u16 id);
    void UseOneItem(int target, u16 id);
    void BatchUseItem(u16 id, int count);
    void SellItem(u16 id, int count);
    int CanUseItem(u16 id) const;                        // how many of the item may be used now
    int CheckBatchUseItem(u16 id) const;                 // how many can be used at once; -1: none
    int CheckBatchSoldItem(u16 id, bool show) const;     // how many can be sold at once; -1: none. `show`: says why
    bool judgeHeroIsFull(int heroes, BaseFrame* frame);  // if so, offers to buy more places
    void RespItemUseLimit(u8 state) { m_uses[ItemId_TaskCard].made = state & 1; }
    void SetItemUseLimit(u16 id, bool add) {  // false: none were used today
        if (const auto use = m_uses.find(id); use != m_uses.end()) use->second.made = add ? use->second.made + 1 : 0;
    }
    void RespItemUseTimes(u8 times) { m_uses[ItemId_TaskPotion].made = times; }
    void RespUseItemInfo(const MSG_RESP_USE_ITEM_INFO* message);
    void RespItemExchange(const MSG_RESP_ITEM_EXCHANGE* message);
    void RespDailyRefresh();

    // ---- gifts
    static const T_GiftInfo* GetGiftInfo(u16 gift);  // by the gift's own number
    static const T_GiftInfo* GetGiftOf(u16 item);
    bool IsBatchOpenGift(u16 id) const;
    int CheckBatchOpenGift(u16 id) const;  // how many can be opened at once; -1: none
    int BatchOpenGift(u16 id, int count);  // an ERROR_MULT_OPENGIFT
    bool AutoOpenGift(u16 id, int count);
    void SetGiftsLeft(u16 gift, u16 count);  // what is left of an opened stack
    void OpenOptionalGift(u16 id, int choice, int count);
    void ShowMultOpenErrorTip(int error) const;
    bool IsAutoOpening() const { return m_bAutoOpenGift; }
    bool IsAutoOpenWaiting() const { return m_bAutoOpenWaiting; }  // true until the server has answered
    void StopAutoOpening() { m_bAutoOpenGift = false; }
    void RespGetGiftItem(const MSG_RESP_GETITEM_GIFT* message);
    void RespGetGiftItemEx(const MSG_RESP_GETITEM_GIFT* message);
    static const std::map<u16, u16>& GetHeroItems();  // the item that calls a hero, by hero
    static u16 GetHeroPropMatchItemID(u16 hero);      // 0: none
    static const T_HeroInfo* GetItemMatchHeroDBInfo(u16 item);

    // ---- the currency shops
    void ReqRefreshShopItem(PROPS_SHOP_TYPE shop);
    void ReqBuyShopItem(PROPS_SHOP_TYPE shop, int goods, int count);
    int GetRefreshCreditNum(PROPS_SHOP_TYPE shop) const;
    void SetItemShopRefreshCreditNum(int shop, u16 refreshes) { m_refreshes[PROPS_SHOP_TYPE(shop)] = refreshes; }
    std::vector<ShopItem> GetShopItems(PROPS_SHOP_TYPE shop) const;
    std::optional<ShopItem> GetShopItemByIndex(PROPS_SHOP_TYPE shop, int slot) const;
    int GetShopItemIndexByID(PROPS_SHOP_TYPE shop, u16 item) const;  // -1: none
    void SetShopItemBought(PROPS_SHOP_TYPE shop, int slot);
    static std::optional<T_Goods_Info> GetGoodsDBInfo(PROPS_SHOP_TYPE shop, u16 item);
    static bool IsShopPropsNumLimit(PROPS_SHOP_TYPE shop);
    const std::vector<const T_Reputation_Good_Info*>& GetEmblemShopInfo();  // goods that are sold out come last
    static const T_Reputation_Good_Info* GetEmblemGoodInfoByItemId(u16 item);
    static const T_Reputation_Good_Info* GetReputationGoodsDBInfoByItem(u16 item);
    static const T_Consortia_Good_Info* GetConsortiaGoodInfo(u16 id);
    int GetReputationItemByID(u32 goods) const;  // units bought
    int GetEmblemItemByID(u32 goods) const;
    // Seconds until the shop's purchases are forgotten.
    int GetReputationTime() const { return int(std::max(m_reputationTime, 0.f)); }
    int GetEmblemTime() const { return int(std::max(m_emblemTime, 0.f)); }
    void SetCashGoodInfo(u16 id, u16 bought) { m_cashPurchases[id] = bought; }
    int GetCashGoodBought(u16 id) const;
    void RespShopItemInfo(const MSG_RESP_SHOPITEMINFO* message);
    void RespBuyShopItemEx(const MSG_RESP_BUY_SHOPITEMEX* message);
    void RespBuyShopItemPublic(const MSG_RESP_BUY_SHOP_ITEM_PUBLIC* message);
    void RespShopReputationInfo(const MSG_RESP_SHOP_REPUTATION_INFO* message);
    void RespShopEmblemInfo(const MSG_RESP_SHOP_REPUTATION_INFO* message);

  private:
    void _markNew(const ItemInfo& item);
    void _refreshScreens(const ItemInfo& item) const;
    int _countNotHeld(const std::vector<ItemInfo>& items) const;
    ADDITEM_ERROR _checkBunch(const std::vector<ItemInfo>& items, bool strict) const;
    int _checkMultiOpen(const T_GiftInfo* gift, int count) const;
    int _checkBagRoom() const;
    void _use(u16 id, int count, int target, int use);
    void _sortDBEmblemByResp();

    Items m_bag, m_newItems, m_runes, m_skins, m_towerItems, m_allianceItems;
    std::map<u32, u32> m_expiryTimes;
    Purchases m_reputationPurchases, m_emblemPurchases;
    std::map<u16, const T_BagGridInfo*> m_steps;  // steps of the bag's size, by number of slots
    struct T_ItemLimitInfo {
        int made, allowed;
    };
    std::map<u16, T_ItemLimitInfo> m_uses{{ItemId_TaskCard, {0, 1}}, {ItemId_TaskPotion, {0, 3}}};  // uses a day
    std::map<PROPS_SHOP_TYPE, std::vector<ShopItem>> m_shopItems;
    std::map<PROPS_SHOP_TYPE, u16> m_refreshes;  // how often each shop's goods were changed today
    std::vector<const T_Reputation_Good_Info*> m_emblemGoods;
    std::map<u16, u16> m_cashPurchases;  // units bought today, by goods
    bool m_bAutoOpenGift = false, m_bAutoOpenWaiting = false;
    u16 m_alertItem = 0;
    bool m_buysAvatarFrame = false;  // an avatar frame was bought with an item, and the answer is awaited
    u16 m_extraSlots = 0, m_baseSlots = 0, m_largestSlots = 0;
    float m_reputationTime = 0, m_emblemTime = 0;  // seconds until these shops' purchases are forgotten; 0: idle
};
