#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Tools/Single.h"
#include "battle/EndlessMonster.h"
#include "battle/EndlessTowerListener.h"

// The state with which a stage of the endless journey begins. The battle counts on from these numbers. Times are
// seconds.
struct KqEndlessInput {
    u32 seed = 0;
    u16 wavesStarted = 0;
    u8 runKind = 0;  // the journey's difficulty, 1 to 3; 0: Towers of the pass
    u8 lordLevel = 0;
    i32 lordExp = 0;
    u8 awardBoxes = 0, lordRefreshes = 0;
    u8 refreshLevel = 0;
    std::array<u8, 5> challengeUses{};
    std::array<u16, 5> challengeCDs{};
    std::array<u8, 4> spellCharges{};
    std::array<u16, 4> spellCDs{};
};
static_assert(sizeof(KqEndlessInput) == 44);

// Battles in Towers of the pass and in the endless journey. Heroes stand at their sites and only attack; monsters come
// in waves and circle on a road until they fall. Kills raise the lord's level, and with each level the player chooses a
// card. Other cards come in boxes that some monsters leave.
//
// Its files: EndlessTowerProcessor.cpp runs the frames, _Combat says how heroes strike and what a death brings, _Cards
// what cards, talents, runes and legacies do, _Lord how boxes are opened and spells cast. EndlessMonster sends the
// waves and decides the battle, EndlessEffect deals the cards.
class EndlessTowerProcessor : public IBaseProcessor {
  public:
    static inline Single<EndlessTowerProcessor> m_This;
    static EndlessTowerProcessor* Instance() { return m_This; }
    EndlessTowerProcessor();

    EndlessTowerListener* listener;
    void SetInterface(EndlessTowerListener* other);  // null: nobody watches

    KqEndlessInput journey;
    KqRandom journeyDice;  // for draws that depend on the journey's seed alone
    bool isLocal = false;  // true: the battle pauses while a screen is open
    u8 ownSlot = 0;        // the player's number among those who share the battle

    // ---- before the battle, in this order
    void SetJourneyInfo(const KqEndlessInput& input);
    void PushJourneyRune(u8 rune, u8 count);
    void PushJourneyCard(u8 type, u16 id, u16 hero);
    void PushJourneyHeroRune(u32 packed);  // three runes, and the hero in the highest byte
    void SetGatewayID(int gateway);
    void PushTowerHero(const Kq_TowerHero_Data& hero) { m_lineup.push_back(hero); }
    void SetRuneLevel(u8 rune, u8 level);
    void SetGodLegacyLevel(u8 legacy, u8 level);
    void SetLordItemRFH(u8 refreshes) { m_lordRefreshes = refreshes; }
    void SetLordItemNum(u8 more) { m_lordCards = more == 1 || more == 2 ? u8(LordCards + more) : u8(LordCards); }
    void StartBattle(E_Game_State state);

    // ---- the battle
    void Run() override;
    void Process() override;
    void EndBattle(bool) override;
    bool IsEnd() override { return !gameState; }
    void CheckBattleEnd(bool force);
    void ShowUI(bool isOpen);
    bool IsPaused() const { return m_pauses; }
    void SetMaxBattleTime(u16 seconds) { m_timeLimit = seconds ? seconds : m_timeLimit; }
    u16 GetMaxBattleTime() const { return m_timeLimit; }
    bool BattleOvertime() const { return m_timeLimit * 1000u < m_time; }
    u8 GetWinner() const { return monsters.GetWinner(); }
    EndlessMonster monsters{*this};

    // ---- what the player does; false: not possible now
    bool GetAwardBox() const { return m_awardBoxes && m_lordBox.empty(); }
    void UpdateAwardBox();
    bool GetLordItem(int index);
    bool RefreshLordItem();
    bool Challenge(u8 index);
    bool RequestWearRune(u8 hero, u8 rune, u8 slot);  // slot 3: the first free slot
    int GetPlayerMagic(u8 slot) const;                // casts left; slots count from 1
    void CastMagic(INode* node, u8 slot);
    void RequestBuyProp(u8 slot, u16 count);

    // ---- what the player sees
    const EffectCards& GetCardInfo() const { return m_cardInfo; }  // cards taken so far, and the heroes' stars
    int GetAwardBoxNum() const { return m_awardBoxes; }
    int GetLordItemRFH() const { return m_lordRefreshes; }
    int GetRefreshCount() const { return m_refreshCount; }                 // of the open box
    const std::array<u8, 40>& GetRunes() const { return m_carriedRunes; }  // runes that no hero wears, by rune
    std::array<u8, 3> GetHeroRunes(u16 hero) const;

    // ---- heroes and monsters
    CBaseSoldier* CreateTowerHero(const Kq_TowerHero_Data& data, const Kq_Hero_Position& at, GameObject* gameObject);
    CBaseSoldier* CreateTowerMonster(const Kq_TowerHero_Data& data, const Kq_Hero_Position& at, GameObject* gameObject);
    void DealAttackDamage(CBaseObject* attacker, CBaseObject* target, Kq_Point_ cell, bool atOnce, bool style) override;
    void FightLossTotal(CBaseObject* object) override;
    bool EnragesTheHurt() const override { return false; }

    // ---- asked by EndlessMonster
    bool IsJourney() const { return journey.runKind; }
    u8 GetEndlessMode() const { return IsJourney() ? 3 : 1; }  // the kind of monsters, for GetTowerMonsterInfo()
    u8 GetEndlessDiff() const { return journey.runKind; }
    u8 GetChallengeLimit(u8 index) const { return m_challengeLimits[index]; }  // 0: none
    u16 GetWavesStarted() const { return journey.wavesStarted; }
    void UpdateWave(int wave);
    void UpdateMonsterNumber(int number, u8 killedRace);

  private:
    enum E_Legacy : u8 {
        Legacy_Skill = 1,
        Legacy_Boxes,
        Legacy_Runes,
        Legacy_Time,
        Legacy_LordExp,
        Legacy_Challenges,
        Legacy_SecondRune,
        Legacy_FailNum
    };
    static constexpr u8 LordCards = 3;
    static constexpr u16 UsualTime = 600;
    struct ExpBonus {  // the sum over all effects taken
        int lordFlag = 0, lordValue = 0, heroFlag = 0, heroValue = 0;
        void add(const struct T_TowerEffectInfo& effect, int times);
    };

    void Reset();
    void BattleInit();
    void report();
    void tell(u8 kind, u16 id, u32 count, u8 parameter = 0) { listener->UpdateReport({kind, parameter, id, count}); }

    // ---- combat
    std::vector<CBaseSoldier*> heroes();
    CBaseSoldier* heroOf(u16 baseId);
    void HeroInit(CBaseSoldier* hero, const Kq_TowerHero_Data& data);
    void JourneyMonsterInit(CBaseSoldier* monster, u16 wave);
    void GameObjectRun(CBaseObject* hero);
    void RefreshHeroMP();
    void StopWalk();
    void rebound(CBaseObject* attacker, CBaseObject* target, struct T_Blow& blow);
    void fall(CBaseObject* object);
    void UpdateAward(const std::vector<_PrmValue_>& list, Kq_Point_ cell);
    void UpdateRuneAward(Kq_Point_ cell);
    Kq_Point_ GetBattlefieldCenter() const;

    // ---- cards, talents, runes and legacies
    void ApplyCard(const EffectCards& cards);
    void ApplyEffectCard(const KqEffectCard& card);
    void ApplyStarCard(const KqEffectCard& card);
    void UpdateHeroStar(CBaseSoldier* hero, eEffectCardType type, u8 star, bool casts);
    void TalentTree(CBaseSoldier* hero, const Kq_TowerHero_Data& data, int group);
    void ApplyCardInit();
    void ApplyRuneInit();
    void ApplyRune(CBaseSoldier* hero, u8 before, u8 rune);
    void DealGodLegacy(E_Legacy type);
    void applyLegacy(const T_EndlessPara& legacy);
    void giveSkill(CBaseSoldier* hero, u16 skill);
    void takeSkill(CBaseSoldier* hero, u16 skill, bool withBuffs);
    void carry(u8 rune, int count);

    // ---- the lord
    void UpdateLordExp(int gain);
    void raiseLord();
    void offerLordBox();

    EndlessEffect m_effects{region.stage};
    const T_EndlessTowerInfo* m_tower = nullptr;
    std::vector<Kq_TowerHero_Data> m_lineup;
    u16 m_timeLimit = UsualTime;  // seconds
    bool m_isFinished = false;
    int m_pauses = 0;

    EffectCards m_lordBox, m_cardInfo;
    int m_lordLevel = 0, m_lordExp = 0, m_lordExpNeeded = 0;  // m_lordExpNeeded below 0: the lord has the highest level
    u8 m_pendingLordBoxes = 0, m_awardBoxes = 0;
    u8 m_lordCards = LordCards, m_lordRefreshes = 0, m_refreshCount = 0;
    bool m_isBoxShown = false;

    ExpBonus m_bonus;
    int m_runeAttack = 0;
    u8 m_lordExpPercent = 0, m_secondRuneChance = 0;
    std::array<u8, 5> m_challengeLimits{};
    std::array<u8, 40> m_runeLevels{}, m_carriedRunes{};  // by rune
    std::map<u16, std::array<u8, 3>> m_heroRunes;
    EffectCards m_journeyCards;  // cards that the next stage begins with
    std::map<u8, u8> m_legacyLevels;
    std::map<u8, std::vector<T_EndlessPara>> m_legacies;  // by type
    std::array<u16, 6> m_kills{};                         // by race
    int m_score = 0;
};
