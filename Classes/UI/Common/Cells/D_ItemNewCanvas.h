#pragma once
#include "Classes/DBC/ResInfo.h"
#include "uitoolkit/D_Custom.h"

class Hero;
struct T_EquipmentLvlInfo;
struct T_GiftItem;
struct T_HeroInfo;

// What an item cell can show. The id is the one in the kind's table, unless said otherwise.
enum ItemCellKind : i32 {
    ItemCell_None = -1,
    ItemCell_Item,
    ItemCell_Res,  // by player resource type
    ItemCell_Hero,
    ItemCell_HeroSkin,
    ItemCell_Posy,
    ItemCell_Rune,
    ItemCell_Pet,  // by the pet's id among the heroes
    ItemCell_Equip,
    ItemCell_PetEgg,
    ItemCell_Holy,
    ItemCell_HolyChip,
    ItemCell_HeroSoul,  // a hero's chips
    ItemCell_TDConsume,
    ItemCell_TDExp,
    ItemCell_TDTalent,
    ItemCell_ForgeDrawing,
    ItemCell_PandoraStore,
    ItemCell_PandoraDice,
    ItemCell_TDHero,  // 40000 + the hero's id
    ItemCell_Avatar,
    ItemCell_DreamLandPuzzle,
    ItemCell_DreamLandTreasure,
    ItemCell_Kinds
};

struct ItemAmounts {
    i32 count = -1;       // the amount, or the amount needed; -1: none is shown
    i32 topNum = 0;       // "+N" in the corner; 0: no number
    i32 ownedCount = -1;  // shown while it is below the amount; -1: not shown
};

// All that an item cell shows.
struct T_ItemCustomData {
    static constexpr i32 NoBound = INT32_MAX;
    u32 id = 0;
    i32 count = -1;
    i32 topNum = 0;
    i32 maxCount = NoBound;  // the highest amount that AddNum reaches
    i32 ownedCount = -1;
    i32 kind = ItemCell_Item;
    bool operator==(const T_ItemCustomData&) const = default;
};

// The cell for everything that the player can own, win or pay. A tap explains it.
class D_ItemNewCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    static T_ItemCustomData ConvertTypeResInfoBig2ItemCustomData(const TypeResInfoBig& reward);
    static T_ItemCustomData ConvertTypeResInfo2ItemCustomData(const TypeResInfo& reward);

    // ---- by record
    void SetMatchItem(const T_ItemCustomData& data);  // any kind
    void SetItem(const T_ItemCustomData& data);       // items, runes and resources
    void SetRes(const T_ItemCustomData& data);
    void SetHero(const T_ItemCustomData& data);
    void SetHeroSkin(const T_ItemCustomData& data);
    void SetRune(const T_ItemCustomData& data);
    void SetPet(const T_ItemCustomData& data);
    void SetEquip(const T_ItemCustomData& data);
    void SetPetEgg(const T_ItemCustomData& data);
    void SetHoly(const T_ItemCustomData& data);
    void SetHolyChip(const T_ItemCustomData& data);
    void SetHeroSoul(const T_ItemCustomData& data);
    void SetTDItem(const T_ItemCustomData& data);
    void SetForgeDrawings(const T_ItemCustomData& data);
    void SetPandoraStoreItem(const T_ItemCustomData& data);
    void SetPandoraDice(const T_ItemCustomData& data);
    void SetGCSHero(const T_ItemCustomData& data);
    void SetAvatar(const T_ItemCustomData& data);
    void SetDreamLandPuzzle(const T_ItemCustomData& data);
    void SetDreamLandTreasure(const T_ItemCustomData& data);

    // ---- by id
    void SetItem(u16 id, ItemAmounts amounts = {}) { _fill(ItemCell_Item, id, amounts); }
    void SetItemInfo(u16 id, ItemAmounts amounts = {});  // for runes only the count
    void SetRes(u16 type, ItemAmounts amounts = {}) { _fill(ItemCell_Res, type, amounts); }
    void SetHero(u16 id, ItemAmounts amounts = {}) { _fill(ItemCell_Hero, id, amounts); }
    void SetHeroSkin(u16 id, ItemAmounts amounts = {}) { _fill(ItemCell_HeroSkin, id, amounts); }
    void SetHeroSoul(u16 hero, ItemAmounts amounts = {}) { _fill(ItemCell_HeroSoul, hero, amounts); }
    void SetRune(u16 id, int runeType, ItemAmounts amounts = {}) { _fill(ItemCell_Posy + runeType, id, amounts); }
    void SetPet(u16 pet, ItemAmounts amounts = {});
    void SetPet(Hero* pet, bool showLevel, ItemAmounts amounts = {});
    void SetPetEgg(u16 kind, ItemAmounts amounts = {}) { _fill(ItemCell_PetEgg, kind, amounts); }
    void SetEquip(u16 id, ItemAmounts amounts = {}) { _fill(ItemCell_Equip, id, amounts); }
    void SetHoly(u16 id, ItemAmounts amounts = {}) { _fill(ItemCell_Holy, id, amounts); }
    void SetHolyChip(u16 id, ItemAmounts amounts = {}) { _fill(ItemCell_HolyChip, id, amounts); }
    void SetAvatar(u16 frame, ItemAmounts amounts = {}) { _fill(ItemCell_Avatar, frame, amounts); }
    void SetPandoraStoreItem(u16 id, ItemAmounts amounts = {}) { _fill(ItemCell_PandoraStore, id, amounts); }
    void SetPandoraDice(u16 id, ItemAmounts amounts = {}) { _fill(ItemCell_PandoraDice, id, amounts); }

    // ---- by an entry of rewards or costs
    void SetTypeResInfoBig(const TypeResInfoBig& reward, bool showCount = true, int topNum = 0, bool showOwned = false);
    void SetTypeResInfo(const TypeResInfo& reward, bool showCount = true, int topNum = 0, bool showOwned = false);
    void SetRewardResInfo(const RewardResInfo& reward, bool showCount = true, int topNum = 0, bool showOwned = false);
    void SetACRewardInfo(const AC_Reward_Info& reward, bool showCount = true, int topNum = 0, bool showOwned = false);
    void SetRewardInfo(const RewardInfo& reward);
    void SetGiftItem(const T_GiftItem& gift, bool showCount = true, int topNum = 0, bool showOwned = false);

    // ---- what is only partly known, or an empty cell
    void SetEmptyRune(int runeType);
    void SetUnknowRune(int runeType, int count);
    void SetUnknowPet();
    void SetUnknowEquip(int shape, int quality, int count);
    void SetNone(int count, int ownedCount);  // shows the amounts without a picture
    void Clear();

    const T_ItemCustomData& GetItemData() const { return m_itemData; }
    void CloneData(D_ItemNewCanvas* other) const;

    // ---- amounts and badges, after the cell was filled
    int AddNum(int delta);                                // returns the real change of the amount
    void Refresh(int count, int ownedCount, bool split);  // split: the owned amount in a label of its own
    void Refresh(bool split) { Refresh(m_itemData.count, m_itemData.ownedCount, split); }
    void SetLabelNum(int held, int needed);
    void SetBottomLabel(const char* text);
    void SetTopLabel(const char* text);
    void SetQualityEmpty();
    void SetQualityVisible(bool visible);
    void SetItemQualityFrame(int itemId);
    void ShowRuneLevel(bool show);
    void ShowRuneLevel(int level);
    void ShowPetLevel(int level);
    void ShowHolyStar(bool showStars, bool maxed);
    void ShowHolyAsChip(bool show);
    void ShowAsGetted(bool show);
    void ShowCountDown();  // until a time-limited item expires

    // ---- touches
    using Callback = std::function<bool(D_Control*)>;  // true: the cell doesn't explain itself
    void SetCallback(Callback callback, bool always);  // always: false calls it only while the player owns too little
    void SetClickEnabled(bool on);
    void SetPlusVisible(bool show);
    void ShowInfo();  // explains the cell's content, like a tap without a callback
    bool IsPlusEnabled() const { return m_itemData.ownedCount >= 0 && m_itemData.ownedCount < m_itemData.count; }

    void SetGray(bool gray) override;
    void onExit() override;

  private:
    void _fill(i32 kind, u32 id, ItemAmounts amounts);
    void _take(const T_ItemCustomData& data, i32 kind);
    template <class T>
    const T* _showWith(const T* row);
    void _reset();
    void _draw(std::string_view quality, std::string_view icon);
    void _drawAlone(const T_ItemCustomData& data, const std::string& icon);
    void _finish();
    bool _drawHero(const T_HeroInfo* hero);
    void _drawRune(const T_EquipmentLvlInfo& rune);
    void _drawUnknownRune();
    void _drawShortage();
    void _showOrange(int grade);
    bool _drawHoly(const T_ItemCustomData& data, i32 kind);
    void _drawHolyStars(int stars, bool maxed);
    void _updateCountDown(float = 0);
    void _stopCountDown();

    void _refreshPlus();
    bool _isExistInShop(int itemId) const;
    void _onClick(D_Control*);

    T_ItemCustomData m_itemData;
    bool m_bClickEnabled = false, m_bPlusEnabled = true, m_bAlwaysCallback = false;
    Callback m_clickCallback;
};
