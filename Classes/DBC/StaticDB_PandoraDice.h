// Well of Fates: its dice, and what its shops sell.
#pragma once
#include "Classes/DBC/Passives.h"
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Event/FateDice/FateRules.h"
#include "xml/XmlRow.h"

struct PlayerResInfo;

enum E_PandoraDice : u8 {
    Dice_Prayer = 1,  // a prayer may turn these dice into better ones
    Dice_Hollow = 2,  // these dice can only be burnt to ash
};

struct T_PandoraDice : T_Passives {
    i32 Id = xml("ID");
    i32 NameId = xml("NameId");
    i32 ExplainId = xml("ExplainId");
    i32 SuitId = xml("SuitId");
    std::array<i32, 2> Consume = xml("Consume");  // the price of a prayer: a kind of reward, and the amount
    u8 Level = xml("Level");
    u8 Type = int(xml.parent()("Type")) == Dice_Prayer ? Dice_Prayer : Dice_Hollow;
    u8 Quality = xml("Quality");
    i32 DiceeXchange = xml("DiceeXchange");  // the ash from burning the die

    TypeResInfoBig GetPrice() const { return {u16(Consume[0]), 0, Consume[1]}; }
    bool CanPray() const { return Type == Dice_Prayer && Id < LastPrayerDie; }
    std::string GetIcon() const;
};

// The bonus for several dice that are all of this suit or a better one.
struct T_PandoraSuit {
    i32 Id = xml("ID");
    i32 NameId = xml("NameId");
    i32 ExplainId = xml("ExplainId");
    i32 Suit = xml("Suit")[0];
    i32 Pieces = xml("Suit")[1];  // number of dice: 3 or 5
    std::map<i32, i32> BufferType = xml("BufferType").of(2);
    std::string Icon = xml("Icon");
};

struct T_PandoraStoreItem {
    u16 ID = xml("ID");
    i32 Itemtype = xml("Itemtype");  // a kind of reward
    u8 Storetype = xml.parent()("Storetype");
    i32 ItemID = xml("ItemID");
    i32 NameId = xml("NameId");
    i32 TextID = xml("TextID");
    i32 Bundlenumber = xml("Bundlenumber");    // amount in one purchase
    i32 CeilingNumber = xml("CeilingNumber");  // the most purchases
    i32 Sort = xml("Sort");
    std::vector<TypeResInfoBig> Currency = xml("Currency").from(3);  // the last entry is the price
    bool KnapsackNumber = int(xml("KnapsackNumber")) == 1;
    std::string Icon = xml("Icon");

    TypeResInfoBig GetPrice() const { return Currency.empty() ? TypeResInfoBig{} : Currency.back(); }
    TypeResInfoBig GetGoods(i32 purchases = 1) const { return {u16(Itemtype), u16(ItemID), Bundlenumber * purchases}; }
};

struct T_PandoraStoreSub {
    u8 Storetype = xml("Storetype");
    const PlayerResInfo* currency;  // null: the currency is unknown
    std::vector<T_PandoraStoreItem> items = kids();
};

namespace StaticDB {

const T_PandoraDice* GetPandoraDice(int id);
struct PandoraGuideDice {
    i32 prayed, won;
};
PandoraGuideDice GetPandoraGuideDice();
const std::vector<T_PandoraSuit>& GetPandoraSuits();
const T_PandoraSuit* GetPandoraSuitByNum(int suit, int pieces);
const T_PandoraStoreItem* GetPandoraStoreItem(int id);
const T_PandoraStoreSub* GetPandoraStoreSub(int type);
int GetPandoraBuyPrice();  // ash for one diamond

}  // namespace StaticDB
