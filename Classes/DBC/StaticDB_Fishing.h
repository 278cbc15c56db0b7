// The long line, the fishing game: what swims in its sea, the gear that is lowered into it, and how a dive is laid out.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

enum E_FishType : u8 { Fish_Fish = 1, Fish_Sundries = 2 };
// hook: room for catches; line: depth; weight: where fishing begins.
enum E_FishingGear : u8 { Gear_Hook = 1, Gear_Line = 2, Gear_Weight = 3 };

struct T_MiniGame_FishingSeason {
    u8 Param = xml("Param"), NormalTP = xml("NormalTP"), PremiumTP = xml("PremiumTP"), GoldPB = xml("GoldPB");
    i16 GoldPD = xml("GoldPD"), SpinCost = xml("SpinCost");
};

// How often each star comes. Things that aren't fish come FixedQty times in a dive.
struct T_MiniGame_FishingRate {
    E_FishType LevelType = xml("LevelType");
    u8 FixedQty = xml("FixedQty");
    std::vector<i32> CompleteRate = xml("CompleteRate").pieces();  // for stars 1, 2 and 3
};

// A level of the sea. Depths are in centimetres, speeds in centimetres a second.
struct T_MiniGame_FishingLevel {
    u8 Param = xml("Param"), GunProtect = xml("GunProtect");
    u16 Interval = xml("Interval");  // from one row to the next
    u16 GunSpeed = xml("GunSpeed"), GunNSpeed = xml("GunNSpeed"), BGSpeed = xml("BGSpeed");
    u16 LvlRatio = xml("LvlRatio");                                  // the length that the screen's width shows
    i32 LightStart = xml("LightStart"), LightEnd = xml("LightEnd");  // between these depths it is dark
};

struct T_MiniGame_FishingElement {
    u8 Param = xml("Param"), ImgResMult = xml("ImgResMult"), EffectScale = xml("EffectScale");
    E_FishType FishType = xml("FishType");
    u8 Enum = mapsOf(xml("Enum").pieces());  // a bit for each map where the element lives
    u8 HookCount = xml("HookCount"), MoveType = xml("MoveType"), Star = xml("Star");
    u16 NormWeight = xml("NormWeight"), HighWeight = xml("HighWeight");
    u32 MinDepth = xml("MinDepth"), MaxDepth = xml("MaxDepth");
    u16 YSpeed = xml("YSpeed"), WarningRange = xml("WarningRange"), ChangeSpeed = xml("ChangeSpeed");
    u16 TraceDistance = xml("TraceDistance"), Integral = xml("Integral"), Currency = xml("Currency");
    u16 W = xml("W"), H = xml("H");
    i32 NameID = xml("NameID"), DescID = xml("DescID");
    std::string LvlResource = xml("LvlResource");
    std::vector<TypeResInfoBig> StarRewards = xml("StarRewards").from(3);

    bool LivesIn(int map) const { return !map || (map <= 8 && Enum >> (map - 1) & 1); }
    static u8 mapsOf(const std::vector<i32>& maps);
};

struct T_MiniGame_FishingGear {
    u8 RodLevel = xml("RodLevel"), PrevRod = xml("PrevRod"), UnlockLvl = xml("UnlockLvl"), RodImage = xml("RodImage");
    u16 Quantity = xml("Quantity");  // price of the next level
    i32 Params = xml("Params");      // the effect of this level
};

struct T_MiniGame_FishingStar {
    u8 Param = xml("Param");
    u16 FishStar = xml("FishStar");
    std::vector<TypeResInfoBig> ActiveAward = xml("ActiveAward").from(3);
};

struct T_MiniGame_FishingLottery {
    u8 FloorColor = xml("FloorColor", 1);
    TypeResInfoBig RewardList = xml("RewardList").from(3);
};

struct T_MiniGame_Fishing {
    u8 MaxCount = xml("MaxCount");
    std::array<i16, 2> BPBonus = xml("BPBonus");  // percent that the pass adds: to points, and to currency
    u16 CouponBonus = xml("CouponBonus"), WheelCond = xml("WheelCond");
    i32 WheelCost = xml("WheelCost");
    std::vector<TypeResInfoBig> FishReward = xml("FishReward").from(3), ItemReward = xml("ItemReward").from(3);

    std::map<u8, T_MiniGame_FishingSeason> seasons = {};
    std::map<u8, T_MiniGame_FishingRate> firstRates = {}, rates = {};  // for level 1, and for the other levels
    std::map<u8, T_MiniGame_FishingLevel> levels = {};
    std::deque<T_MiniGame_FishingElement> all = {};  // in the order of the file
    std::map<u8, const T_MiniGame_FishingElement*> elements = {};
    std::map<u8, std::map<u8, T_MiniGame_FishingGear>> gear = {};  // by kind and level
    std::map<u8, T_MiniGame_FishingStar> stars = {};
    std::vector<T_MiniGame_FishingLottery> lottery = {};

    const T_MiniGame_FishingGear* GearAt(u8 kind, u8 level) const;  // null: there is no such level
};

namespace StaticDB {

const T_MiniGame_Fishing& GetMiniGameFishingInfo();
bool ReloadMiniGameFishing();

// Lays out one dive, by rows. `forced`: elements that it must contain; map 0: elements that live on every map.
using FishingRows = std::map<int, const T_MiniGame_FishingElement*>;
void FillFishingElements(FishingRows& rows, const std::vector<u8>& forced, u8 level, u8 map, E_FishType type,
                         u32 deepest, u32 shallowest);

}  // namespace StaticDB
