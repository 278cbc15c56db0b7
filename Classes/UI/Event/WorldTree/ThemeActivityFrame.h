#pragma once
#include "Classes/UI/Event/WorldTree/ThemeBattleFrame.h"

// The relics' guardians: each strike at one of the three fills his gauge, and a full gauge brings more.
class ThemeActivityFrame : public ThemeBattleFrame {
  public:
    static inline Single<ThemeActivityFrame> m_pThis;
    ThemeActivityFrame() : ThemeBattleFrame("ThemeActivity.xml", Theme_Bosses, State_HolyThemeBattle) {}
    void Close(bool animated) override;
    void ReflashWorldTreeInfo() override;
    void Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _openBattle() override;
    u8 _boss() const override { return m_boss; }
    void _selBoss(u8 boss);
    void _setSpecNum(int value, bool animated);

    u8 m_boss = 0;
};
