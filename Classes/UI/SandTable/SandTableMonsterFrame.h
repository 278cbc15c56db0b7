#pragma once
#include "Classes/UI/Common/FormBase.h"

// Monsters in the hero's way, and what an attack takes.
class SandTableMonsterFrame : public FormBase {
  public:
    static inline Single<SandTableMonsterFrame> m_pThis;
    SandTableMonsterFrame() : FormBase("SandTableMonster.xml", Frame_Centred) {}
    void ShowTeam(int team);
    void TeamGone(int team);  // then there is nobody to attack

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _attack();
    int m_team = 0;
};
