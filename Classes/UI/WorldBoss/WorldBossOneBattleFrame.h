#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/ButtonRow.h"

class Building;

// The screen over the city that the Besieger attacks: first the player rearranges the city, then waves of monsters
// come.
class WorldBossOneBattleFrame : public BaseFrame {
  public:
    static inline Single<WorldBossOneBattleFrame> m_pThis;
    WorldBossOneBattleFrame() : BaseFrame("WorldBossOneBattle.xml") {}
    using BaseFrame::Show;
    void Show(BaseFrame*) { BaseFrame::Show(); }
    void Close(bool animated) override;

    // ---- the city
    void Refresh();  // after every change of the city
    void RefreshTipBtn(bool animated);
    void setBtnAttrCanvasEnable(bool enabled);  // enabled: the player can still change the city
    void ResetBuildingSure();

    // ---- the battle
    void BeginBattle();
    bool IsFighting() const { return IsShow() && m_fights; }
    void SetMonsterTime(int frames);  // frames until the next monsters come
    void setLabelBattleId(int wave);
    void ClearData() { m_monsters.clear(); }
    int GetNextMonster() { return ++m_lastMonster; }
    void AddMonster(int id, int hp) { m_monsters[id] = hp; }
    const std::map<int, int>& GetMonsters() const { return m_monsters; }  // hit points of the monsters when they came

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _leave();
    void _attack();
    void _end();
    void _changeSpeed();
    void _setSpeed(int speed);
    void _update(float seconds);

    ButtonRow m_row;
    const Building* m_picked = nullptr;  // only compared: it may be gone
    bool m_fights = false;
    int m_speed = 1;
    float m_left = 0;  // seconds
    std::map<int, int> m_monsters;
    int m_lastMonster = 0;
};
