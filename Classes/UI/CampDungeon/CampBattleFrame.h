#pragma once
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/BaseFrame.h"

class Hero;
union MSG_RESP_FINISHBATTLE;

enum E_CampBattleStatus : int {
    CampBattle_None,
    CampBattle_Prepare,  // the first hero begins the fight
    CampBattle_Fight,
    CampBattle_Finishing,  // the result is awaited
    CampBattle_Ended,
};

// What stands over battles in which only heroes are sent: those of the camp's towers, and of bosses.
class CampBattleFrame : public BaseFrame {
  public:
    static inline Single<CampBattleFrame> m_pThis;
    CampBattleFrame() : BaseFrame("CampBattleNew.xml") {}
    void Close(bool animated) override;

    void SetStatus(E_CampBattleStatus status);
    void Update(float seconds);
    void RequestFinishBattle();
    void ShowResult(MSG_RESP_FINISHBATTLE* message);  // and closes
    bool IsFighting() const { return IsShow() && m_hasFought; }

    bool SendSoldier(int* x, int* y);  // the chosen hero, to a place on the map
    void HeroDead(int hero);
    void ClearBossId() { m_bosses.clear(); }
    void AddBossId(int object, int hero) { m_bosses.push_back({object, hero}); }

    static void Leave();  // to where the mode is entered

  private:
    void _initUI() override;
    void _initData() override;
    void _begin();
    void _finish(E_CampBattleStatus before);
    void _end();
    void _changeSpeed();
    void _initHeroes();
    void _initFloor();
    void _initBosses();
    void _addHero(Hero* hero, bool isDead);
    D_Canvas* _heroRow(int hero, int* index = nullptr);
    void _select(D_Control* item);
    void _selectNext();
    void _initHeroHp(u32 hero, i32 most) { _modifyHeroHp(hero, most, most, 0); }
    void _modifyProtector(i32 energy);
    void _playProtectorSkill();
    void _modifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield);

    E_CampBattleStatus m_status = CampBattle_None;
    float m_left = 0;  // seconds
    int m_speed = 1;
    bool m_hasFought = false;
    D_Control* m_selected = nullptr;
    std::map<int, Hero*> m_heroes;  // that can still be sent
    std::vector<BattleScreen::Boss> m_bosses;
};
