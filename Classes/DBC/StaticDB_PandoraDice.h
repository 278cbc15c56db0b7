// The fate dice, and what their shops sell.
#pragma once
#include "Classes/DBC/Passives.h"
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_PandoraDice : T_Passives {
    i32 Id = xml("ID");
    i32 NameId = xml("NameId");
    i32 ExplainId = xml("ExplainId");
    i32 SuitId = xml("SuitId");
    std::array<i32, 2> Consume = xml("Consume");  // an item, and how many of it
    u8 Level = xml("Level");
    u8 Quality = xml("Quality");
    i32 DiceeXchange = xml("DiceeXchange");
};

// What several dice give together that are of this suit or a better one.
struct T_PandoraSuit {
    i32 Id = xml("ID");
    i32 NameId = xml("NameId");
    i32 ExplainId = xml("ExplainId");
    i32 Suit = xml("Suit")[0];
    i32 Pieces = xml("Suit")[1];  // 3 or 5
    std::map<i32, i32> BufferType = xml("BufferType").of(2);
    std::string Icon = xml("Icon");
};

struct T_PandoraStoreItem {
    u16 ID = xml("ID");
    i32 Itemtype = xml("Itemtype");  // as rewards have it
    u8 Storetype = xml.parent()("Storetype");
    i32 ItemID = xml("ItemID");
    i32 NameId = xml("NameId");
    i32 TextID = xml("TextID");
    i32 Bundlenumber = xml("Bundlenumber");    // how many a purchase brings
    i32 CeilingNumber = xml("CeilingNumber");  // how many may be bought
    i32 Sort = xml("Sort");
    std::vector<TypeResInfoBig> Currency = xml("Currency").from(3);  // the last one is the price
    bool KnapsackNumber = int(xml("KnapsackNumber")) == 1;
    std::string Icon = xml("Icon");
};

namespace StaticDB {

const T_PandoraDice* GetPandoraDice(int id);
int GetPandoraGuideDice();  // the one that the guide's prayer brings
const std::vector<T_PandoraSuit>& GetPandoraSuits();
const T_PandoraStoreItem* GetPandoraStoreItem(int id);

}  // namespace StaticDB
