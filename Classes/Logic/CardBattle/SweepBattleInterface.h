#pragma once
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "battle/SweepBattleProcessor.h"

struct T_UnearthlyCard;

// Links the game with the Battle of Cards: plays the player's cards, brings what the battle creates onto the map, and
// updates the screen over the battle.
class SweepBattleInterface : public SceneBattleInterface, public SweepBattleListener {
  public:
    static constexpr auto Operation_Card = E_BattleOperation(1);  // carries the card's level in place of a site
    static inline Single<SweepBattleInterface> m_This;
    static SweepBattleInterface* Instance() { return s_other ? s_other : m_This.get(); }
    static inline SweepBattleInterface* s_other = nullptr;  // replaces the usual instance
    SweepBattleInterface();

    void SweepBattle(int map, int stage);  // prepares the battle
    void StartBattle(E_Game_State state);
    using SceneBattleInterface::EndBattle;
    void EndBattle(bool);  // when the player leaves before the battle has ended by itself

    // ---- the player's cards. A spell's energy is reserved when the card is played, and spent when the spell is cast.
    bool CheckEnergyPoint(int cost) const;
    bool CastPlayerCard(int card, u8 level, const Kq_Point_* point);
    bool CastMagicFromPlayer(INode* node, u16 skill);  // once the spell's node has come
    void CastPlayerSoldier(INode* node, Soldier* soldier, u8 level);
    void CastPlayerHero(INode* node, Hero* hero);
    void ResetCardInfo() { m_spells.clear(); }

    // ---- by the battle
    void FinishAttack() override;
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
    std::vector<Spell> m_spells;  // spells that were played and aren't cast yet
};
