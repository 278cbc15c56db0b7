#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Tools/Single.h"

class Hero;
union MSG_RESP_HEROFATE_INFO;
union MSG_RESP_HEROFATE_MAP_REWARD;
union MSG_RESP_HEROFATE_UPDATE;
union MSG_RESP_HEROFATE_UPGRADE;

// A hero's fate, shared by all forms of the hero. Its points count for a map.
struct SingleHeroFateInfo {
    u8 map, level;  // level 0: the fate can be activated
    u16 hero;       // the form that the server names
    u16 fate;       // points
};
static_assert(sizeof(SingleHeroFateInfo) == 6);

// What earns points for a hero.
enum HFCalcType : int {
    HFCalc_Base,
    HFCalc_Level,
    HFCalc_Skill,
    HFCalc_Talent,
    HFCalc_Inscription,
    HFCalc_SoulArms,
    HFCalc_SoulRefinement,
    HFCalc_SoulSkill,
    HFCalc_Types
};

// Fates: those of the player's heroes, and the story of each map that they open.
class Player_HeroFate {
  public:
    static inline Single<Player_HeroFate> m_pThis;
    void Clear();

    void Server_RespHeroFateInfo(MSG_RESP_HEROFATE_INFO* message);
    void Server_RespHeroFateUpgrade(MSG_RESP_HEROFATE_UPGRADE* message);
    void Server_RespHeroFateUpdate(MSG_RESP_HEROFATE_UPDATE* message);
    void Server_RespHeroFateMapReward(MSG_RESP_HEROFATE_MAP_REWARD* message);

    // ---- fates, by the heroes' mark
    const std::map<u16, SingleHeroFateInfo>& GetFates() const { return m_fates; }
    const SingleHeroFateInfo* GetSingleHeroFateInfo(u16 mark) const;
    u8 GetHeroFateLv(u16 mark) const;
    u16 GetCanActiveHeroFate() const;   // a hero's mark; 0: none
    u16 GetCanUpgradeHeroFate() const;  // a hero's mark; 1: none
    bool IsHeroFateCanUpgrade(u16 mark) const;
    static bool IsHeroFateOpen(u16 mark);
    bool IsGuideFinish() const;  // true if at least one fate is active

    // ---- maps
    int GetMapTotleHeroFate(u8 map) const;  // the map's points
    int GetMapHeroNum(u8 map) const;
    int GetFateMapReward(u8 map) const;  // the last chapter whose reward was claimed, from 0; -1: none
    int GetReachedChapters(u8 map) const;
    bool HasFateMapReward(u8 map) const;  // true: a reward can be claimed
    u8 GetNeedActiveMap() const;          // the map that can be activated; 0: none
    void MyRequestHeroFateMapReward(u8 map);

    // ---- what levels give
    // values: eight, a hero's bonus and then levels of the hero's skill.
    static bool GetHeroFateAttr(u32* values, u16 mark, u8 level);
    static int GetMaxLv(u16 mark);
    static int GetHeroFateBattlePower(u16 mark, u8 level);
    static int GetAttTextID(int kind);
    static i64 GetHeld(const TypeResInfoBig& cost);

    // ---- points that heroes earn
    static int CalcHeroFate(Hero* hero);
    static int CalcHeroFateByType(Hero* hero, HFCalcType type);
    static int GetHeroAttrMaxFate(const Hero* hero, HFCalcType type);
    static int GetHeroAttrTotleMaxFate(const Hero* hero);
    static Hero* GetBestHero(u16 mark);  // the form of the hero who earns the most points; null: the player has none

    void GotoHeroFate(u16 mark) const;
    void GotoHeroFateUpgrade(u16 mark) const;
    const std::vector<u16>& GetHeroAvatarIDs() const { return m_avatars; }  // avatars that came with the fates

  private:
    bool _keep(const SingleHeroFateInfo& fate);  // false: the fate's hero is unknown
    void _apply(u16 mark) const;
    void _openMap(int map) const;  // 0: the map of the first fate, or the list of all maps

    std::map<u16, SingleHeroFateInfo> m_fates;
    std::map<u8, int> m_rewards;
    i64 m_rewardAwaited = 0;  // server time until which an answer is awaited; it may be lost
    std::vector<u16> m_avatars;
};
