#pragma once
#include "Classes/UI/Battle/BattleCourseFrame.h"

enum E_CD_DefendBattleStatus : int {
    DefendBattle_None = -1,
    DefendBattle_Prepare = 0,
    DefendBattle_Fight = 1,
    DefendBattle_Ending = 2,
    DefendBattle_Ended = 3,
};

// The screen over an attack on the alliance's Domain, or over its replay: the time, the defending heroes, the result.
class CD_GuildDefendBattleFrame : public BattleCourseFrame {
  public:
    static inline Single<CD_GuildDefendBattleFrame> m_pThis;
    CD_GuildDefendBattleFrame()
        : BattleCourseFrame("cd_guilddefendbattle.xml", Frame_Centred,
                            {.style = BattleScreen::FullSeconds, .remembersSpeed = false}) {}
    void Show() override;
    void Close(bool animated) override;
    void ChangeStatus(E_CD_DefendBattleStatus status);
    void RequestFinishBattle();
    void HeroDead(int hero);

  private:
    struct Defender {
        u16 id;
        int most = 100, hp = 100, shield = 0;
        bool isDead = false;
        bool isGrey = false;  // whoever falls in the last row keeps his colours
    };
    void _initUI() override;
    void _initData() override;
    void _timeOver() override;
    void _end() override { ChangeStatus(DefendBattle_Ending); }
    void InitHeroHp(u32 hero, i32 most) { ModifyHeroHp(hero, most, most, 0); }
    void ModifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield);
    void _initSoldier();
    void _showDefender(size_t place);
    void _showBattleResult();
    void _leave();

    E_CD_DefendBattleStatus m_status = DefendBattle_None;
    std::vector<Defender> m_defenders;  // fallen heroes stand last
};
