#pragma once
#include "battle/EndlessEffect.h"
#include "battle/IBaseProcessor.h"
#include "battle/Kq_TowerHero_Data.h"

class EndlessTowerProcessor;

// A prize of a battle, or one line of its report, depending on `kind`.
struct KqTowerAwardInfo {
    enum E_Report : u8 {
        Report_Spell = 247,
        Report_Card = 248,
        Report_Rune = 249,
        Report_Kills = 250,
        Report_HeroExpFlag = 251,
        Report_HeroExpValue = 252,
        Report_End = 255,  // the result, an EndlessMonster::E_Winner
    };
    u8 kind, parameter;
    u16 id;
    u32 count;
};

// The state that a stage of the endless journey hands on to the next stage.
struct EndlessOutput {
    u16 length = sizeof(EndlessOutput), id = 100;
    i32 score = 0;
    std::array<u32, 6> heroRunes{};
    std::array<u16, 6> kills{};
    std::array<u16, 4> spellCDs{};
    std::array<u16, 5> challengeCDs{};
    std::array<u8, 5> challengeUses{};
    u8 lordRefreshes = 0;
    i32 lordExp = 0;
    u8 lordLevel = 0, awardBoxes = 0;
    u16 wavesStarted = 0;
};
static_assert(sizeof(EndlessOutput) == 76);

// The listener of a battle in Towers of the pass. This class is for battles that nobody watches; the game listens as
// EndlessTowerInterface. Places are cells; (0, 0): nothing to show on the field.
class EndlessTowerListener {
  public:
    virtual ~EndlessTowerListener() = default;

    // ---- each frame
    virtual void AddFPS() {}
    virtual void SendFPS() {}
    virtual void SendRequestOperation(bool /*force*/) {}

    // ---- heroes and monsters who come and go
    virtual CBaseSoldier* CreateTowerHero(EndlessTowerProcessor& battle, const Kq_TowerHero_Data& data,
                                          const Kq_Hero_Position& at);
    virtual CBaseSoldier* CreateTowerMonster(EndlessTowerProcessor& battle, const Kq_TowerHero_Data& data,
                                             const Kq_Hero_Position& at);
    virtual void RemoveMonster(CBaseSoldier*) {}

    // ---- what changes
    virtual void UpdateLordExp(int /*exp*/) {}
    virtual void UpdateLordLevel(int /*level, from 0*/, int /*exp*/) {}
    virtual void UpdateLordItem(const EffectCards&) {}  // cards from which the player chooses
    virtual void UpdateAwardBox(const EffectCards&) {}
    virtual void UpdateAwardNum(int /*boxes*/, Kq_Point_) {}
    virtual void UpdateWave(int) {}
    virtual void UpdateMonsterNumber(int) {}
    virtual void UpdateMonsterIntegral(int /*score*/, Kq_Point_) {}
    virtual void UpdateBossWarn(int /*seconds*/) {}
    virtual void UpdateHeroStar(CBaseSoldier*, eEffectCardType, u8 /*star*/) {}
    virtual void UpdateAward(const std::vector<KqTowerAwardInfo>&, Kq_Point_) {}
    virtual void UpdateRuneAward(u8 /*rune*/, int /*count*/, Kq_Point_) {}
    virtual void UpdateHeroRune(CBaseSoldier*, const std::array<u8, 3>& /*runes*/) {}
    virtual void UpdateCombination(int) {}
    virtual void UpdateTowerCD(const std::array<u16, 5>& /*challenges*/, const std::array<u16, 4>& /*spells*/) {}

    // ---- the end
    virtual void UpdateReport(const KqTowerAwardInfo&) {}
    virtual void UpdateOutput(const EndlessOutput&) {}
};
