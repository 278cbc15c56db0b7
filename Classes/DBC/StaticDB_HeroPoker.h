// Hero card poker: its cards, hands, levels and bosses.
#pragma once
#include "Classes/Logic/Event/HeroPoker/PokerCards.h"
#include "xml/XmlRow.h"

// One skill of a hero card, with two conditions and one effect, each paired with its own value.
// The pairs belong together when a field is added or moved.
struct T_MiniGame_HeroCardElementSkill {
    i16 SkillID = xml("SkillID");
    u8 Timing = xml("Timing"), Condition1 = xml("Condition1");
    i16 CondValue1 = xml("CondValue1");
    u8 Condition2 = xml("Condition2");
    i16 CondValue2 = xml("CondValue2"), Effect = xml("Effect"), EffectValue = xml("EffectValue");
};

struct T_MiniGame_HeroCardElement {
    u8 ID = xml("ID");
    i32 NameText = xml("NameText"), DescriptionText = xml("DescriptionText");
    i16 CardImg = xml("CardImg");
    i32 Cost = xml("Cost"), Rare = xml("Rare"), BaseValue = xml("BaseValue");
    // Built from the child elements of the card's row, not from an attribute.
    std::vector<T_MiniGame_HeroCardElementSkill> skills = kids();
    u8 ParamType = xml("ParamType");  // how the text shows the card's number
};

struct T_MiniGame_HeroCardCommon {
    u8 ID = xml("ID");
    i32 NameText = xml("NameText"), DescriptionText = xml("DescriptionText");
    u8 CardPoint = xml("CardPoint"), CardSuit = xml("CardSuit");
};

// The row carries no level number, so the position in T_MiniGame_HeroCardParttern::levels is what
// tells one level from another. Sorting or filtering that list would lose it.
struct T_MiniGame_HeroCardPartternLvl {
    i32 UpgradeCost = xml("UpgradeCost"), TypeChips = xml("TypeChips"), TypeMults = xml("TypeMults");
};

struct T_MiniGame_HeroCardParttern {
    u8 ID = xml("ID");
    i32 NameText = xml("NameText"), DescriptionText = xml("DescriptionText");
    i16 CardImg = xml("CardImg");
    std::vector<T_MiniGame_HeroCardPartternLvl> levels = kids();
};

struct T_MiniGame_HeroCardLevel {
    u8 ID = xml("ID");
    // LevelBasePoint is the full amount only while PointUnit is 0, so use Health() instead of
    // reading it directly.
    i32 LevelBasePoint = xml("LevelBasePoint"), PointUnit = xml("PointUnit"), BossMilt = xml("BossMilt");
    // The boss's own Factor() is not included.
    i64 Health() const;  // hit points of the level's boss
};

struct T_MiniGame_HeroCardBoss {
    u8 ID = xml("ID");
    i32 NameText = xml("NameText"), DescriptionText = xml("DescriptionText");
    std::string CardImg = xml("CardImg");
    u8 Effect = xml("Effect");
    i16 EffectValue = xml("EffectValue");
    // Effect 1 with EffectValue 3 gives 3; Effect 2 with the same value gives 1, which leaves a
    // product unchanged.
    int Factor() const { return Effect == 1 ? EffectValue : 1; }  // factor for the hit points of the level
};

struct T_MiniGame_HeroCard {
    std::array<u8, 3> CardNumLmt = xml("CardNumLmt");  // places for hero cards, unused, cards in hand
    u8 PlayLmt = xml("PlayLmt"), DropLmt = xml("DropLmt");
    i16 Power = xml("Power"), PowerBP = xml("PowerBP");
    u8 PowerItem = xml("PowerItem"), ItemRecover = xml("ItemRecover");
    i16 PowerRecoverTime = xml("PowerRecoverTime");
    std::string HeroImg = xml("HeroImg");
    u8 MinWin = xml("MinWin");

    // The maps start empty because they come from the groups below the root, while the fields
    // above are attributes of the root itself. Their key is the row's ID as a u8, so IDs have to
    // be unique within a group and below 256.
    std::map<u8, T_MiniGame_HeroCardElement> heroCards = {};
    std::map<u8, T_MiniGame_HeroCardCommon> commonCards = {};
    std::map<u8, T_MiniGame_HeroCardParttern> patterns = {};
    std::map<u8, T_MiniGame_HeroCardLevel> levels = {};
    std::map<u8, T_MiniGame_HeroCardBoss> bosses = {};
};

namespace StaticDB {

const T_MiniGame_HeroCard& GetMiniGameHeroCardInfo();
const PokerCardCondition& GetHeroCardConditions();

}  // namespace StaticDB

// Kinds of rewards in hero card poker.
enum E_HeroPokerReward : int { Reward_PokerPower = 77, Reward_PokerCoins, Reward_PokerRethrows };
