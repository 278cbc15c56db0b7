#pragma once
#include "Classes/UI/Common/FormBase.h"

// Monsters in the hero's way on the Sand Table, and the price of an attack.
class SandTableMonsterFrame : public FormBase {
  public:
    static inline Single<SandTableMonsterFrame> m_pThis;
    SandTableMonsterFrame() : FormBase("SandTableMonster.xml", Frame_Centred) {}
    void ShowTeam(int team);
    void TeamGone(int team);  // closes the window if this team was its target

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _attack();
    int m_team = 0;
};
