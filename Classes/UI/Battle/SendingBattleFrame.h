#pragma once
#include "Classes/UI/Battle/BattleCourseFrame.h"

class Hero;

enum E_SendingStatus : int {
    Sending_None,
    Sending_Prepare,  // the first hero begins the fight
    Sending_Fight,
    Sending_Finishing,  // the screen awaits the result
    Sending_Ended,
};

// The screen of a battle in which the player sends his heroes one by one, and soldiers in some modes. Heroes and
// soldiers stand in a row, with their hit points or number.
class SendingBattleFrame : public BattleCourseFrame {
  public:
    void Close(bool animated) override;
    void SetStatus(E_SendingStatus status);
    void RequestFinishBattle();
    bool IsFighting() const { return IsShow() && m_hasFought; }

    bool SendSoldier(int* x, int* y);  // sends the chosen unit to a place on the map
    void HeroDead(int hero);

  protected:
    SendingBattleFrame(const char* layout, int traits, const BattleScreen::ClockStyle& style)
        : BattleCourseFrame(layout, traits, {.style = style}) {}
    void _beginUI() override;
    void _beginData() override;
    void _timeOver() override;
    void _end() override;
    virtual void _leave() = 0;                              // the player leaves before the fight
    virtual void _onFight() {}                              // the fight begins
    virtual bool _hasSoldiers() const { return false; }     // soldiers stand beside the heroes
    virtual bool _hasEmptyPlaces() const { return false; }  // the row has empty places up to its end
    virtual bool _canSend() const { return m_selected; }
    virtual void _fillHero(D_Canvas&, const Hero&) {}  // adds what the mode shows in a hero's cell
    int GetLastFallen();  // the last hero to fall, once all have fallen; 0: a hero still lives

    E_SendingStatus m_status = Sending_None;
    bool m_hasFought = false;

  private:
    enum E_Unit : int { Unit_None, Unit_Soldier, Unit_Hero };
    void _startPhase(float seconds, int text);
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
    std::map<int, Hero*> m_heroes;    // heroes that can still be sent
    std::map<int, int> m_soldiers{};  // soldiers that can still be sent, by kind
};
