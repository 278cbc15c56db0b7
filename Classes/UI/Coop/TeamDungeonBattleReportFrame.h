#pragma once
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/UI/Common/BaseFrame2.h"

class TeamStagesFrame;
union MSG_RESP_ROOM_DUNGEON_RESULT;

// The result of a Team Dungeon, with its rewards. The leader of the room may open it again.
class TeamDungeonBattleReportFrame : public BaseFrame2 {
  public:
    static inline Single<TeamDungeonBattleReportFrame> m_pThis;
    TeamDungeonBattleReportFrame() : BaseFrame2("TeamDungeonBattleReport.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame2::Show;
    void Show(const MSG_RESP_ROOM_DUNGEON_RESULT& result);
    void Close(bool animated) override;
    void LeaveBattle();  // back to where the battle was entered
    void OfferAgain();   // the server has refused another room

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillRewards(const MSG_RESP_ROOM_DUNGEON_RESULT& result);
    void _refreshEntries();
    void _again();
    void _exit();
    void _showDetails();

    E_CoopMode m_mode = Coop_Dungeon;
    int m_stage = 0;
    bool m_isElite = false, m_hasWon = false;
    float m_exitX = 0;  // of the button, as the layout has it
};
