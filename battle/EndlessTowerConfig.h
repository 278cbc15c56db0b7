// The tables of Towers of the pass and of the endless journey, as their battles read them; screens read some of the
// same files through StaticDB. Each table is read when it is first asked for. Times in frames are those of the battle,
// 30 a second.
#pragma once
#include <deque>

#include "battle/Kq_Point_.h"
#include "xml/XmlRow.h"

// A list without its first 0 and what follows it, in a record's room.
template <class T, size_t N>
struct Leading : std::array<T, N> {
    Leading() : std::array<T, N>{} {}
    Leading(const XmlValue& list) : std::array<T, N>{} {
        for (size_t i = 0; i < N && list[i]; ++i) (*this)[i] = T(list[i]);
    }
    size_t count() const { return size_t(std::ranges::find(*this, T{}) - this->begin()); }
    std::span<const T> all() const { return {this->data(), count()}; }
};

// "5,101,3;5,102,1": an empty text, or an empty group at its end, gives none.
std::vector<_PrmValue_> GroupsOf(const XmlValue& list);

struct T_EndlessMonsterWave {
    i32 startFrame;
    u8 type;           // an E_Waves; in the journey the number of a challenge
    u8 copyCount;      // how many more monsters of this kind follow the first
    i16 copyInterval;  // frames
    u16 id;
    i16 waveNum;  // below 0: not an ordinary wave
    u8 roadId;
    std::array<u8, 3> startPos;
    u16 monsterId;  // or the id of a group of monsters
    i16 wave;       // in the journey: the wave that sets the monsters' strength; 0: the present wave
};

struct T_EndlessTowerInfo {
    enum E_Waves : u8 { Ordinary = 1, Called, SuperBoss };
    i16 time = xml("Time"), superTime = 0;  // seconds
    u8 region = xml("Region"), failNum = xml("FailNum"), site = xml("Site"), combination = xml("Combination");
    std::map<u16, T_EndlessMonsterWave> waves = {};
    std::vector<const T_EndlessMonsterWave*> wavesOf(u8 type) const {
        std::vector<const T_EndlessMonsterWave*> all;
        for (const auto& [id, wave] : waves)
            if (wave.type == type) all.push_back(&wave);
        return all;
    }
};

struct T_EndlessMonsterInfo {
    enum E_Flag : u8 { Flag_Box = 1, Flag_Rune = 2 };                       // what a fallen monster leaves
    u8 kind = int(xml("Type")) % 10 + (int(xml("DeadType")) > 0 ? 10 : 0);  // from 10 on: it leaves at its road's end
    u8 flags = (int(xml("AwardBox")) >= 1 ? Flag_Box : 0) | (int(xml("AwardRune")) == 1 ? Flag_Rune : 0);
    i16 lordExp = xml("LordExp");
    u8 moveType = xml("Move_Type", 1);
    u8 number = xml("Number");
    u8 race = xml("Race");
    u8 randNum = xml("RandNum");
    i16 moveSpeed = xml("Move_Speed");
    i16 mark = xml("Mark");
    i16 modelId = xml("ModelID");
    i16 scale = i16(xml("Scale").orWhenZero(100));  // percent
    i32 hp = xml("HP");
    Leading<u16, 4> natural = xml("Natural");    // skills
    Leading<u16, 8> randPool = xml("RandPool");  // `randNum` of these skills are drawn
    std::vector<_PrmValue_> award = GroupsOf(xml("Award"));
};

struct T_TowerHeroInfo {
    i16 mark = xml("Mark");
    i16 attackSpeed = xml("Attack_Speed");
    i16 levelGroup = xml("LevelGroup"), starGroup = xml("StarGroup");
    i16 awakeEffect = xml("AwakeEffect");
    i16 talentGroup = xml("TalentGroup");
    u8 attackFavorite = xml("Attack_Favorite");
    u8 attackTarget = xml("Attack_Target");
    u8 attackType = xml("Attack_Type");
    u8 defenseType = xml("Defense_Type");
    u8 moveType = xml("Move_Type", 1);
    u8 range = xml("Range");
    u8 mpGain = xml("MP_gain");
    u8 race = xml("Race");
    i16 scale = i16(xml("Scale").orWhenZero(100));  // percent
    i32 attack = xml("Attack");
    i16 modelId = xml("ModelID");
    i16 hitDmg = xml("Hit_DMG");
    i16 roquet = xml("Roquet");
    i16 crit = xml("Crit");
};

struct T_TowerStarInfo {
    u16 skillMarkId = xml("SkillMarkID");
    std::array<u16, 4> natural = xml("Natural");
};

struct T_TowerTalentInfo {
    i16 attack = xml("Attack");
    u16 skillMarkId = xml("SkillMarkID");
    u8 starType = xml("StarType");
};

// The experience that an effect adds to each kill: a plain number and percents.
struct TowerExpBonus {
    i16 flag = 0;
    u8 value = 0;
    TowerExpBonus() = default;
    TowerExpBonus(const XmlValue& groups);
};

struct T_TowerEffectInfo {
    enum E_Type : u8 { Type_Card = 1, Type_Overflow, Type_OverflowSkill };
    i32 ID = xml("ID"), EffectMarkID = xml("EffectMarkID");
    u8 type = xml("Type");
    u8 object = xml("Object");  // whom the effect is for. 1, 2: all heroes; 3: some heroes; 4: some races
    TowerExpBonus lordExp = xml("AddLordExp"), heroExp = xml("AddHeroExp");
    u16 skillMarkId = xml("SkillMarkID");
    bool isRemove = i32(xml("IsRemove"));  // when the skill is taken away, its buffs go, too
    std::vector<i32> params = xml("Param");
    std::vector<_PrmValue_> award = GroupsOf(xml("Award"));
    bool fits(auto&& isHero, auto&& isRace) const {
        if (object == 1 || object == 2) return true;
        return (object == 3 && std::ranges::any_of(params, isHero)) ||
               (object == 4 && std::ranges::any_of(params, isRace));
    }
};

struct T_EndlessPara {
    u8 code = 0, para = 0;
    std::array<u16, 4> values{};
};

struct T_EndlessAttributeInfo {
    u8 randNum = xml("RandNum");
    i16 lordExp = xml("LordExp"), integral = xml("Integral");
    i32 hp = xml("HP");
    Leading<u16, 4> natural = xml("Natural");
    std::vector<u16> randPool = {};
};

namespace EndlessTowerConfig {

// The functions below return null, 0 or -1 for what isn't there.

// ---- the field
const std::vector<Kq_Point_>* GetRoad(int road);  // cells
const Kq_Point_* GetSite(int site, u8 index);
const T_EndlessTowerInfo* GetEndlessTower(int group);
const std::vector<u8>& GetCardNumChances();  // percent, each with the sum of those before

// ---- who fights
const T_TowerHeroInfo* GetTowerHeroInfo(u16 id);
const T_EndlessMonsterInfo* GetTowerMonsterInfo(int id, i16 kind);  // kind 3: monsters of the journey
u16 GetAttackGrow(i16 group, i16 level);
const T_TowerStarInfo* GetTowerStarInfo(int group, u8 type, u8 star);
int GetTowerStarNum(int group, u8 type);
const T_TowerTalentInfo* GetTowerTalentInfo(int group, u8 order, u8 level);

// ---- what the player and the heroes gain
int GetLordExp(int level);                                                  // levels count from 0
using TowerEffects = std::map<i32, std::vector<const T_TowerEffectInfo*>>;  // by mark, in the file's order
const TowerEffects& GetTowerEffects();
const T_TowerEffectInfo* GetTowerEffectInfo(int mark, u8 index);
const T_EndlessPara* GetGodLegacy(u8 group, u8 level);

// ---- the journey
const std::deque<T_EndlessTowerInfo>* GetEndlessStrategy(int difficulty);
const T_EndlessTowerInfo* GetEndlessTollgate(int difficulty, int refresh);
const std::vector<u16>* GetEndlessGroup(int group);  // ids of monsters
const T_EndlessAttributeInfo* GetEndlessAttribute(u8 difficulty, u8 type, u16 wave);
const std::vector<T_EndlessMonsterWave>* GetJourneyChallenge(u8 difficulty, u8 type);
const T_EndlessPara* GetJourneyChallengePara(u8 difficulty, u8 type);
u16 GetJourneyChallengeCD(u8 difficulty, u8 type);
u16 GetJourneyChallengeNum(u8 difficulty, u8 type);
const std::vector<u8>& GetRuneIds();
const std::array<u16, 4>* GetEndlessRune(u8 rune, u8 level);  // skills
int GetEndlessRuneUp(int level);                              // what the levels of all runes together add to an attack
struct Magic {
    u16 skill = xml("SkillId");
    u16 cooldown = xml("RecoveryCD");  // seconds
};
const Magic* GetEndlessMagicInfo(int id);

}  // namespace EndlessTowerConfig
