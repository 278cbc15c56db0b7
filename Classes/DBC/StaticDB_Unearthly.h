// The Battle of Cards, as its screens know it: chapters of stages, the cards, and what raises their levels. The battle
// reads the same files itself: see SceneArenaRoad_Modes.cpp.
#pragma once
#include "xml/XmlRow.h"

struct T_HeroInfo;
struct T_MagicInfo;
struct T_SoldierInfo;
struct T_UnearthlyChapterInfo;

struct T_UnearthlyCard {
    enum E_Type : i32 { Hero = 1, Soldier, Spell };
    u16 ID = xml("ID");
    i32 NameID = xml("NameID"), TextID = xml("TextID");
    i32 Cost = xml("Cost");  // whole points of energy
    i32 Num = xml("Num");
    i32 Dispose = xml("Dispose");  // id of the hero, soldier or spell for which the card stands
    i32 Type = xml("Type");
    u8 Quality = xml("Quality");
    i32 X = xml("X"), Y = xml("Y");  // the place of the card's figure on the battle's screen

    const T_HeroInfo* hero = nullptr;  // the record that fits the type; null: the tables lack it
    const T_SoldierInfo* soldier = nullptr;
    const T_MagicInfo* magic = nullptr;

    std::string GetIconSmall() const;
    std::string GetIconAll() const;  // "" for spells
};

struct T_UnearthlyKindInfo {
    struct Reward {
        u16 item, count;
    };
    i32 KindId = xml("KindId");
    u8 KindType = xml("KindType");  // 1: the stage has the flag of a strong enemy
    u16 KindNumber = xml.position();
    u16 LimitType1 = 0, LimitType2 = 0;  // the city centre's level, and the stage that must be won before
    const T_UnearthlyChapterInfo* Chapter = nullptr;
    std::vector<const T_UnearthlyCard*> Cards = {};  // the enemy's cards
    std::vector<Reward> NormalReward = xml("NormalReward").from(2);
};

struct T_UnearthlyChapterInfo {
    u16 ChapterID = xml("ChapterID"), MapID = xml("MapID");
    u32 MaxKindId = 0;
    std::vector<T_UnearthlyKindInfo> Kinds = kids();
};

struct T_UnearthlyRules {
    i32 RestoreSpeed = xml("RestoreSpeed");  // seconds until a point of energy comes back
    i32 time = xml("time");                  // seconds of a battle
    u8 CardLimit = xml("CardLimit");         // the fewest cards in a line-up
};

struct T_UnearthlyCardLvl {
    u16 Level = xml("Level"), Num = xml("Num");  // Num: number of copies that lead to the level
};
struct T_UnearthlyCardLvlInfo {
    u8 Quality = xml("Quality");
    std::vector<T_UnearthlyCardLvl> levels = kids();
    u16 GetMaxLevel() const;
};

namespace StaticDB {

const T_UnearthlyRules& GetUnearthlyRules();
const std::vector<T_UnearthlyChapterInfo>& GetUnearthlyChapters();
const T_UnearthlyChapterInfo* GetUnearthlyChapterInfo(u16 chapter);
const T_UnearthlyKindInfo* GetUnearthlyKindInfo(u16 kind);
const std::map<u16, T_UnearthlyCard>& GetUnearthlyCards();
const T_UnearthlyCard* GetUnearthlyCardInfo(u16 card);
const T_UnearthlyCardLvlInfo* GetUnearthlyCardLvlInfo(u8 quality);
const T_UnearthlyCardLvl* GetUnearthlyCardLvl(u8 quality, u8 level);

}  // namespace StaticDB
