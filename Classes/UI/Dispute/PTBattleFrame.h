#pragma once
#include "Classes/UI/Battle/BattleCourseFrame.h"
#include "map/INode.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
struct CellTypeInfo;

enum E_PTBattleStatus { PTBattle_Preview = 0, PTBattle_Live = 1, PTBattle_Finished = 2, PTBattle_Replay = 3 };

// The rewards of a battle in the territorial dispute.
struct E_PTBattleFrame_Report {
    bool hasAttacked, hasWon, isReplay;
    u8 buff;  // the attacker's spell; 0: none
    int score;
};

// A battle of the territorial dispute: the player looks at a land's defenders and sends up to three heroes against
// them.
class PTBattleFrame : public BattleCourseFrame {
  public:
    static inline Single<PTBattleFrame> m_pThis;
    PTBattleFrame()
        : BattleCourseFrame("PTBattleFrame.xml", 0,
                            {.quietSpeed = 2,
                             .clock = "Time",
                             .endButton = "Btn_Exit",
                             .speedButton = "Btn_Speed",
                             .protector = "P_2"}) {}
    void Close(bool animated) override;
    bool KeyBackClick() override;
    void SetStatus(E_PTBattleStatus status);
    void Prepare(u8 cell);
    void Fight(const E_PTBattleFrame_Report& report, const std::vector<Hero*>& heroes);

  private:
    static constexpr size_t Most = 3;
    void _initUI() override;
    void _initData() override;
    void _timeOver() override { SetStatus(PTBattle_Finished); }
    void _end() override { SetStatus(PTBattle_Finished); }
    void _listHeroes();
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);
    void _touch(int x, int y, const CellTypeInfo* place);
    void _takeBack(int hero);
    void _reset();
    void _refresh();
    void _start();

    D_ListBox_Binder<Hero*> m_heroes;
    std::map<int, int> m_placed;  // places, by hero
    int m_picked = 0;             // id of the picked hero
    u8 m_cell = 0;
    E_PTBattleStatus m_status = PTBattle_Preview;
    E_PTBattleFrame_Report m_report{};
    std::vector<Hero*> m_fighters;  // the player's heroes in this battle
    engine::Ptr<INode> m_caster;
};
