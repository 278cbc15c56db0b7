#pragma once
#include "battle/SceneBattleProcessor.h"

// Arena battles: the heroes of both sides walk along roads to the other side's hall, and fight whom they meet. The side
// whose hall falls has lost. A hall is as strong as all heroes of its side together.
class SceneArenaProcessor : public SceneBattleProcessor {
  public:
    static inline Single<SceneArenaProcessor> m_This;
    static SceneArenaProcessor* Instance() { return m_This; }

    static u8 GetArenaPlayer(u8 camp) { return !camp; }  // attackers stand on side 0 of the map
    // Heroes are recorded by the caller, once they have their places.
    CBaseSoldier* PushDefenderHero(const Kq_Hero_Data& data, GameObject* gameObject) override;
    CBaseSoldier* PushKqHero(const Kq_Hero_Data& data, GameObject* gameObject) override;
    CBaseSoldier* CreatePet(const Kq_Hero_Data& data, GameObject* gameObject, CBaseSoldier* master, u8 camp) override;
    CBaseBuilding* PushBuilding(EctypeBuilding data, u8 camp, GameObject* gameObject);
    CBaseSoldier* CreateHero(const Kq_Hero_Data& data, const Kq_Hero_Position& position, GameObject* gameObject,
                             CBaseSoldier* owner, CBaseSoldier* captive) override;
    void StartBattle(E_Game_State state);
    void Run() override;
    void Process() override;
    void FightLossTotal(CBaseObject* object) override;
    bool GetWinner() const {
        return m_frame && !policy.GetBuildingNum(Camp_Defender, true);
    }  // true if the attackers have won
    const CBaseBuilding* GetHall(u8 camp) const { return gameState ? m_halls[camp] : nullptr; }

  protected:
    void rest(CBaseObject*) override {}  // he has stopped when his enemy came into reach, and keeps his road
    u8 stance() const override { return 0; }
    void faceFoe(CBaseObject* attacker, Kq_Point_ place, bool strikes) override {
        if (strikes) attacker->Attack(place.x, place.y);
    }
    i64 recorded(i64, i64 life) const override { return life; }
    void letGo(CBaseObject*, const CBaseObject*) override {}  // he lets go of him, and of his taunt, at his next turn
    bool hasStreets() const override { return false; }
    void follow(CBaseSoldier* pet, CBaseSoldier* master) override;

  private:
    u8 setOnRoad(CBaseSoldier* hero, const CBaseSoldier* master, bool walks = true);
    MSG_BATTLE_INIT_SINGLE* enter(CBaseSoldier* hero, bool counts, bool joins = true);  // the hero's entry in the video
    void enter(CBaseBuilding* hall);
    void act(CBaseObject* hero);
    bool attack(CBaseObject* hero);
    void pause(CBaseObject* hero);
    void stopAll();

    std::array<CBaseBuilding*, 2> m_halls{};
    std::array<i64, 2> m_hitPoints{};  // of all heroes, by camp
    srt_BattleFunction m_balance{};    // how much stronger the attackers are
};
