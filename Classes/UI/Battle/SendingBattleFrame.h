#pragma once
#include "Classes/UI/Battle/BattleCourseFrame.h"

class Hero;

enum E_SendingStatus : int {
    Sending_None,
    Sending_Prepare,  // the first hero begins the fight
    Sending_Fight,
    Sending_Finishing,  // the result is awaited
    Sending_Ended,
};

// A battle in which the user sends his heroes one by one. They stand in a row, with what is left of them.
class SendingBattleFrame : public BattleCourseFrame {
  public:
    void Close(bool animated) override;
    void SetStatus(E_SendingStatus status);
    void RequestFinishBattle();
    bool IsFighting() const { return IsShow() && m_hasFought; }

    bool SendSoldier(int* x, int* y);  // the chosen hero, to a place on the map
    void HeroDead(int hero);

  protected:
    explicit SendingBattleFrame(const char* layout, int traits = 0) : BattleCourseFrame(layout, traits, {}) {}
    void _initUI() override;
    void _initData() override;
    void _timeOver() override;
    void _end() override;
    virtual void _leave() = 0;  // there was no fight
    virtual void _onFight() {}  // it begins
    bool HasOnlyFallen();

    E_SendingStatus m_status = Sending_None;
    bool m_hasFought = false;

  private:
    void _begin();
    void _finish(E_SendingStatus before);
    void _initHeroes();
    void _addHero(Hero* hero, bool isDead);
    D_Canvas* _heroRow(int hero, int* index = nullptr);
    void _select(D_Control* item);
    void _selectNext();
    void _initHeroHp(u32 hero, i32 most) { _modifyHeroHp(hero, most, most, 0); }
    void _modifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield);

    D_Control* m_selected = nullptr;
    std::map<int, Hero*> m_heroes;  // that can still be sent
};
