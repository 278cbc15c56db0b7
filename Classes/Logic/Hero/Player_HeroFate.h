#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Tools/Single.h"

class Hero;
union MSG_RESP_HEROFATE_INFO;
union MSG_RESP_HEROFATE_MAP_REWARD;
union MSG_RESP_HEROFATE_UPDATE;
union MSG_RESP_HEROFATE_UPGRADE;

// The fate of a hero, shared by all his forms. He brings the points to his map.
struct SingleHeroFateInfo {
    u8 map, level;  // level 0: it waits to be activated
    u16 hero;       // the form that it is told of
    u16 fate;       // points
};
static_assert(sizeof(SingleHeroFateInfo) == 6);

// By what a hero earns points.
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

// The fates of the user's heroes, and the story of each map that they open.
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
    u16 GetCanActiveHeroFate() const;   // 0: none
    u16 GetCanUpgradeHeroFate() const;  // 1: none
    bool IsHeroFateCanUpgrade(u16 mark) const;
    static bool IsHeroFateOpen(u16 mark);
    bool IsGuideFinish() const;  // some fate is active

    // ---- maps
    int GetMapTotleHeroFate(u8 map) const;  // its points
    int GetMapHeroNum(u8 map) const;
    int GetFateMapReward(u8 map) const;  // of the chapters the last one whose reward was taken, from 0; -1: none
    int GetReachedChapters(u8 map) const;
    bool HasFateMapReward(u8 map) const;  // to be taken
    u8 GetNeedActiveMap() const;          // 0: none
    void MyRequestHeroFateMapReward(u8 map);

    // ---- what levels give
    static bool GetHeroFateAttr(u32* values, u16 mark, u8 level);  // eight: a hero's bonus, and levels of his skill
    static int GetMaxLv(u16 mark);
    static int GetHeroFateBattlePower(u16 mark, u8 level);
    static int GetAttTextID(int kind);
    static constexpr u16 ItemCost = 9;  // a kind of cost; those before are resources
    static i64 GetHeld(const TypeResInfoBig& cost);

    // ---- points that heroes earn
    static int CalcHeroFate(Hero* hero);
    static int CalcHeroFateByType(Hero* hero, HFCalcType type);
    static int GetHeroAttrMaxFate(const Hero* hero, HFCalcType type);
    static int GetHeroAttrTotleMaxFate(const Hero* hero);
    static Hero* GetBestHero(u16 mark);  // who earns the most of all his forms; null: the user has none

    void GotoHeroFate(u16 mark) const;
    void GotoHeroFateUpgrade(u16 mark) const;
    const std::vector<u16>& GetHeroAvatarIDs() const { return m_avatars; }  // that came with the fates

  private:
    bool _keep(const SingleHeroFateInfo& fate);  // false: the hero is unknown
    void _apply(u16 mark) const;
    void _openMap(int map) const;  // 0: that of the first fate, or the list of all maps

    std::map<u16, SingleHeroFateInfo> m_fates;
    std::map<u8, int> m_rewards;
    i64 m_rewardAwaited = 0;  // until then: an answer may be lost
    std::vector<u16> m_avatars;
};
