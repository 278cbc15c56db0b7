#pragma once
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "battle/SweepBattleProcessor.h"

struct T_UnearthlyCard;

// Between the game and the battles of cards: plays the user's cards, brings whatever the battle calls onto the map, and
// keeps the screen over it up to date.
class SweepBattleInterface : public SceneBattleInterface, public SweepBattleListener {
  public:
    static constexpr auto Operation_Card = E_BattleOperation(1);  // with the card's level in place of a site
    static inline Single<SweepBattleInterface> m_This;
    static SweepBattleInterface* Instance() { return s_other ? s_other : m_This.get(); }
    static inline SweepBattleInterface* s_other = nullptr;  // in place of the usual one
    SweepBattleInterface();

    void SweepBattle(int map, int stage);  // prepares it
    void StartBattle(E_Game_State state);
    using SceneBattleInterface::EndBattle;
    void EndBattle(bool);  // before it has ended by itself

    // ---- the user's cards. What spells cost is taken when they are cast: until then it is put by.
    bool CheckEnergyPoint(int cost) const;
    bool CastPlayerCard(int card, u8 level, const Kq_Point_* point);
    bool CastMagicFromPlayer(INode* node, u16 skill);  // once its node has come
    void CastPlayerSoldier(INode* node, Soldier* soldier, u8 level);
    void CastPlayerHero(INode* node, Hero* hero);
    void ResetCardInfo() { m_spells.clear(); }

    // ---- by the battle
    bool FinishAttack() override;
    void CreateBuilding(SweepBattleProcessor& battle, const EctypeBuilding& data) override;
    void CreateSoldier(SweepBattleProcessor& battle, u16 soldier, u8 level, const Kq_Hero_Position& position) override;
    void CreateMagic(u16 spell, u8 level, const Kq_Hero_Position& position) override;
    void SetEnergyPoint(int tenths) override;
    void SetProgressHP(u8 bar, int hp) override;
    void InitProgressMaxHP(u8 bar, int hp) override;
    void SetWave(int left) override;
    void SetRangeNumber(int x, bool slowly) override;

  protected:
    SceneBattleProcessor* battle() const override { return cards(); }

  private:
    static SweepBattleProcessor* cards() { return SweepBattleProcessor::Instance(); }
    struct Spell {
        u16 card;
        u8 level, cost;
        i32 skill;
    };
    std::vector<Spell> m_spells;  // that were played and aren't cast yet
};
