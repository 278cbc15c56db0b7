// Infinity realm: its layers, by the battle power of the explorers, and what they can meet there.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/Table.h"

struct T_InfinityRealmConfig {
    i32 PowerMax = xml("PowerMax"), PowerBP = xml("PowerBP");        // the most stamina: without the pass, and with it
    i32 PowerTime = xml("PowerTime");                                // seconds until a point of stamina comes back
    i32 PowerID = xml("PowerID"), PowerAmount = xml("PowerAmount");  // the item that brings stamina, and how much
    i32 ProtectTime = xml("ProtectTime"), HelpTime = xml("HelpTime"), HelpNum = xml("HelpNum");
    i32 FailTime = xml("FailTime"), PrioritTime = xml("PrioritTime");
    i32 HelpPoints = xml("HelpPoints"), MinBox = xml("MinBox");
    std::vector<TypeResInfoBig> HelpReward = xml("HelpReward").from(3);
};

enum E_RealmEventType : int { RealmEvent_Fight = 1, RealmEvent_Survey = 2 };
enum E_RealmEventKind : int {
    RealmEvent_Monster = 1,
    RealmEvent_Elite,
    RealmEvent_Boss,
    RealmEvent_Find,
    RealmEvent_Shop,
    RealmEvent_Statue,
    RealmEvent_Player,
    RealmEvent_Cards,
};

struct RealmSize {
    i32 width, height;
};

struct T_InfinityEvent {
    i32 EventID = xml("EventID");
    E_RealmEventType EventType = xml("EventType");
    E_RealmEventKind LittleType = xml("LittleType");
    i32 Name = xml("Name");
    std::string Picture = xml("Picture"), TapPicture = xml("TapPicture");
    RealmSize PictureSize = sizeOf(xml("PictureSize"));
    i32 PictureHigh = xml("PictureHigh");                        // from the top of the place where the event stands
    i32 BuffPool = xml("BuffPool"), SkillNum = xml("SkillNum");  // SkillNum: number of items that kill the monster
    i32 PersonalPoints = xml("PersonalPoints"), TeamPoints = xml("TeamPoints");
    std::vector<TypeResInfoBig> Reward1 = xml("Reward1").from(3);
    i32 Reward2 = xml("Reward2"), Reward3 = xml("Reward3"), Reward4 = xml("Reward4"),
        GoodsID = xml("GoodsID");  // numbers of libraries

    static RealmSize sizeOf(XmlValue text);
};

struct T_InfinityRealmInfo {
    i32 Layer = xml("Layer");
    i32 Stamina = xml("Stamina");          // stamina for a search
    i32 Requirement = xml("Requirement");  // number of bosses to beat on the layer before
    i32 Transmit = xml("Transmit");        // or the number of items that open the layer at once
    TypeResInfoBig drop = dropOf(xml);
    i32 Description = xml("Description");
    Table<& T_InfinityEvent::EventID> events = {};

    static TypeResInfoBig dropOf(XmlRow row);
};

struct T_InfinityRealmBuff {
    i32 ID = xml("ID"), BuffRound = xml("BuffRound"), BuffPicture = xml("BuffPicture"), ResID = xml("ResID");
};

struct RealmPrice {
    i32 kind, amount;
};

struct T_InfinityRealmShop {
    i32 ID = xml("ID");
    RealmPrice Value = valueOf(xml("Value"));
    TypeResInfoBig ItemID = itemOf(xml("ItemID"));

    static RealmPrice valueOf(XmlValue text);
    static TypeResInfoBig itemOf(XmlValue text);
};

struct T_InfinityRealmCrystal {
    i32 ID = xml("ID"), Quality = xml("Quality"), Add = xml("Add"), Name = xml("Name"), Picture = xml("Picture");
};

namespace StaticDB {

const T_InfinityRealmConfig& GetInfinityRealmConfig();
// fighting: a battle power. Null: no bracket up to that power has the layer.
const T_InfinityRealmInfo* GetInfinityRealmInfo(int fighting, int layer);
void PrepareLayerEvents(int fighting, int layer, std::vector<const T_InfinityEvent*>& out);
void PrepareEventRewards(int fighting, int layer, int event, std::vector<TypeResInfoBig>& out);
const T_InfinityEvent* GetInfinityRealmEventInfo(int event);

const T_InfinityRealmBuff* GetInfinityRealBuff(int id);
void PrepareEventBuff(std::vector<const T_InfinityRealmBuff*>& out);
void PushEventReward2(int library, std::vector<TypeResInfoBig>& out);
void PrepareEventShopInfo(int library, std::vector<TypeResInfoBig>& out);
const T_InfinityRealmShop* GetInfinityRealShop(int library, int entry);
const T_InfinityRealmShop* GetInfinityRealShopItem(int entry);

const T_InfinityRealmCrystal* GetInfinityRealmCrystal(int id);

}  // namespace StaticDB
