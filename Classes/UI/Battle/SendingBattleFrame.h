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

// A battle in which the user sends his heroes one by one, and soldiers where the mode has them. They stand in a row,
// with what is left of them.
class SendingBattleFrame : public BattleCourseFrame {
  public:
    void Close(bool animated) override;
    void SetStatus(E_SendingStatus status);
    void RequestFinishBattle();
    bool IsFighting() const { return IsShow() && m_hasFought; }

    bool SendSoldier(int* x, int* y);  // whoever is chosen, to a place on the map
    void HeroDead(int hero);

  protected:
    explicit SendingBattleFrame(const char* layout, int traits = 0) : BattleCourseFrame(layout, traits, {}) {}
    void _beginUI() override;
    void _beginData() override;
    void _timeOver() override;
    void _end() override;
    virtual void _leave() = 0;                              // there was no fight
    virtual void _onFight() {}                              // it begins
    virtual bool _hasSoldiers() const { return false; }     // beside the heroes
    virtual bool _hasEmptyPlaces() const { return false; }  // up to the list's end
    virtual bool _canSend() const { return m_selected; }
    virtual void _fillHero(D_Canvas&, const Hero&) {}  // what the mode adds to his row
    int GetLastFallen();                               // once all his heroes have; 0: one of them still lives

    E_SendingStatus m_status = Sending_None;
    bool m_hasFought = false;

  private:
    enum E_Unit : int { Unit_None, Unit_Soldier, Unit_Hero };
    void _begin();
    void _finish(E_SendingStatus before);
    void _initArmy();
    D_Canvas* _addRow(int id, E_Unit kind, bool canBeSent);
    void _addHero(Hero* hero, bool isDead);
    void _addSoldiers(int kind, int count);
    void _addEmptyPlaces();
    void _removeEmptyPlaces();
    bool _sendHero(D_Canvas& item, int* x, int* y);
    bool _sendSoldier(D_Canvas& item, int* x, int* y);
    void _spend(D_Canvas& item);
    D_Canvas* _heroRow(int hero, int* index = nullptr);
    void _select(D_Control* item);
    void _selectNext();
    void _initHeroHp(u32 hero, i32 most) { _modifyHeroHp(hero, most, most, 0); }
    void _modifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield);

    D_Control* m_selected = nullptr;
    std::map<int, Hero*> m_heroes;    // that can still be sent
    std::map<int, int> m_soldiers{};  // likewise, by kind
};
