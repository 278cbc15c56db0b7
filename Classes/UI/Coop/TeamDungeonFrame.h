#pragma once
#include "Classes/UI/Coop/TeamStagesFrame.h"

union MSG_RESP_ROOM_CHANGE_LINEUP;
union MSG_RESP_ROOM_CHANGE_POSITION;
union MSG_RESP_ROOM_CREATE_ROOM;
union MSG_RESP_ROOM_ENTER_ROOM;
union MSG_RESP_ROOM_EXIT_ROOM;
union MSG_RESP_ROOM_JOIN_ROOM;
union MSG_RESP_ROOM_PLAYER_LINEUP;
union MSG_RESP_ROOM_READY;

// Team Dungeon: dungeons for a team of four. In the room each member stands on a cell around the dungeon, from which
// his heroes attack. A tap on a member shows his team.
class TeamDungeonFrame : public TeamStagesFrame {
  public:
    static inline Single<TeamDungeonFrame> m_pThis;
    TeamDungeonFrame();
    void ShowFrame() override;
    void ShowFrameEx();         // shows the screen after a battle
    void RefreshHeroTeamNum();  // the player has chosen another of his three teams
    bool CheckCreatJion(int dungeon) override;
    void CreatOldRoom(int dungeon) override;

    void Server_RespCreateRoom(const MSG_RESP_ROOM_CREATE_ROOM* room);
    void Server_RespJoinRoom(const MSG_RESP_ROOM_JOIN_ROOM* queue);
    void Server_RespEnterRoom(const MSG_RESP_ROOM_ENTER_ROOM* room);
    void Server_RespRoomPlayerLineup(const MSG_RESP_ROOM_PLAYER_LINEUP* team);
    void Server_RespRoomChangeLineup(const MSG_RESP_ROOM_CHANGE_LINEUP* change);
    void Server_RespTeamDungeonChangePos(const MSG_RESP_ROOM_CHANGE_POSITION* change);
    void Server_RespTeamExitRoom(const MSG_RESP_ROOM_EXIT_ROOM* exit);
    void Server_RespTeamDungeonRoomReady(const MSG_RESP_ROOM_READY* ready);
    void Server_RespRoomKickPlayer();
    void Server_RespTeamDungeonStart();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showTab(Tab tab) override;
    void _backFromThird() override { _changeTab(_roomStage() ? Tab_Room : Tab_Stages); }
    bool _hasTeam() override;
    std::set<u16> _marksOfTeam() override;
    void _requestCreate(int dungeon) override;
    void _requestJoin(int dungeon) override;
    void _membersChanged() override;
    void _chooseTeam(int number);
    void _clickCell(int cell);

    i64 m_looked = 0;       // the member whose team is shown
    float m_mapHeight = 0;  // around which the room's map floats
};
