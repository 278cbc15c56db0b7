#pragma once
#include "Classes/Logic/Battle/MonsterRush.h"
#include "Classes/Logic/Battle/TeamPlayer.h"
#include "Classes/UI/Common/ButtonRow.h"
#include "Classes/UI/Common/ReadingSide.h"
#include "Classes/UI/Coop/TeamStagesFrame.h"
#include "localdata/LocalRecords.h"

class Building;
class BuildingBindHeroExpLevel;
class GameObject;
class Hero;
union MSG_RESP_TEAM_DEFEND_AGREE_INVITE;
union MSG_RESP_TEAM_DEFEND_BATTLE;
union MSG_RESP_TEAM_DEFEND_BATTLE_HERO;
union MSG_RESP_TEAM_DEFEND_BATTLE_PLAYER_POS;
union MSG_RESP_TEAM_DEFEND_BATTLE_SOLDIER;
union MSG_RESP_TEAM_DEFEND_CHANGE;
union MSG_RESP_TEAM_DEFEND_CHANGE_BUILDING;
union MSG_RESP_TEAM_DEFEND_ENTER_ROOM;
union MSG_RESP_TEAM_DEFEND_EXIT_ROOM;
union MSG_RESP_TEAM_DEFEND_JOIN_ROOM;
union MSG_RESP_TEAM_DEFEND_KICK_PLAYER;
union MSG_RESP_TEAM_DEFEND_READY;

// Night Watch: a team of four defends a common base against waves of monsters. Each player builds his part of it
// beforehand, on one of three plans, and chooses in the room where it stands.
class TeamDefendFrame : public TeamStagesFrame {
  public:
    static inline Single<TeamDefendFrame> m_pThis;
    TeamDefendFrame();
    using TeamStagesFrame::Show;
    void Show(BaseFrame* caller);  // `caller` shows again once the plan is made; may be null
    void ShowFrameEx();            // shows the screen after a battle
    void ChangeTab(int tab) { _changeTab(Tab(tab)); }
    bool CheckCreatJion(int stage) override;
    void CreatOldRoom(int stage) override;
    void RespInitdailyData() override;
    const BuildingLayout* GetPlan();  // the chosen plan, or else another; null: all plans are empty
    u32 GetPower();                   // power of the player's part

    // ---- the battle
    std::vector<TeamPlayer>& GetTeam() { return m_team; }
    const TeamLayout* GetBuildingPlus(i64 user) { return &m_places[user]; }
    u8 GetNobilityLevel() const { return m_nobility; }  // highest rank in the team
    int GetInstanceId() const { return _roomStage(); }
    const std::vector<MonsterRush>& GetMonsterRushes() const { return m_rushes; }
    void SetMonsterRushes(std::vector<MonsterRush> rushes) { m_rushes = std::move(rushes); }

    // ---- the plan in the editor
    void RefreshEditor();
    void ShowBuildList(bool open);  // shows the list of buildings; closed, it is a button
    void SetTeamDefendLevel(u8 building, u8 level);
    void SetTeamDefendLevelUp(int building, int seconds);
    Building* GetUpgradeBuilding();  // null: no building is being improved
    void ShowUpgrade();              // shows the progress of the upgrade
    std::vector<Hero*> GetHeroes();
    std::vector<Building*> GetBuildings();
    bool IsCanFightHero(Hero* hero, int kind, int mark);
    std::vector<int> GetBuildingBindHero(int tower);
    const std::vector<BuildingBindHeroExpLevel>* GetBuildingBindHeroLevelInfo(int tower);
    void BuildingBindHero(int tower, const std::vector<u32>& heroes);
    void SetHeroBase(int post, int hero);  // hero 0: none
    void ChangeSaveBtnState(bool);
    void SaveFormation();
    void BackFrame();  // leaves the editor without saving

    void Server_RespTeamDefendJoinRoom(const MSG_RESP_TEAM_DEFEND_JOIN_ROOM* queue);
    void Server_RespTeamDefendEnterRoom(const MSG_RESP_TEAM_DEFEND_ENTER_ROOM* room);
    void Server_RespTeamDefendCreateRoom(const MSG_RESP_TEAM_DEFEND_ENTER_ROOM* room);
    void Server_RespTeamDefendAgreeInvitePlayer(const MSG_RESP_TEAM_DEFEND_AGREE_INVITE* room);
    void Server_RespTeamDefendOtherPlayer(const TeamPlayer* member);
    void Server_RespTeamDefendChangeBuilding(const MSG_RESP_TEAM_DEFEND_CHANGE_BUILDING* change);
    void Server_RespTeamDefendChangePosition(const MSG_RESP_TEAM_DEFEND_CHANGE* change);
    void Server_RespTeamDefendChangeRatate(const MSG_RESP_TEAM_DEFEND_CHANGE* change);
    void Server_RespTeamDefendExitRoom(const MSG_RESP_TEAM_DEFEND_EXIT_ROOM* exit);
    void Server_RespTeamDefendKickPlayer(const MSG_RESP_TEAM_DEFEND_KICK_PLAYER* kick);
    void Server_RespTeamDefendRoomReady(const MSG_RESP_TEAM_DEFEND_READY* ready);
    void Server_RespTeamDefendStart();
    void Server_RespTeamDefendBattlePlayer(const TeamPlayer* member) { m_team.push_back(*member); }
    void Server_RespTeamDefendBattlePlayerPos(const MSG_RESP_TEAM_DEFEND_BATTLE_PLAYER_POS* places);
    void Server_RespTeamDefendBattleHero(const MSG_RESP_TEAM_DEFEND_BATTLE_HERO* message);
    void Server_RespTeamDefendBattleSoldier(const MSG_RESP_TEAM_DEFEND_BATTLE_SOLDIER* message);
    void Server_RespTeamDefendBattle(const MSG_RESP_TEAM_DEFEND_BATTLE* message);

  private:
    void _initUI() override;
    void _setText() override;
    void _beginData() override;
    void _showTab(Tab tab) override;
    void _leave() override;
    void _backFromThird() override;
    bool _hasTeam() override { return GetPlan(); }
    std::set<u16> _marksOfTeam() override;
    void _requestCreate(int stage) override;
    void _requestJoin(int stage) override;

    // ---- the ground of the room
    template <class Room>
    TeamPlayer _ownBase(const Room& room) const;
    void _refuse(int result, int stage, std::initializer_list<std::pair<int, int>> texts);
    void _enter(int stage, i64 master, const TeamPlayer& own);
    void _drawRoom();
    void _draw(const TeamPlayer& base);
    void _clear(i64 user);
    void _clickArea(int area);
    void _select(i64 user) override;
    void _left(i64 user, int reason);
    void _nextPlan();

    // ---- the plan
    void _initEditor();
    void _openPlan(int number);
    void _turnPlan(int step);  // opens the next plan; 0: leaves the editor
    void _chooseDefault();
    void _showProtector();

    BaseFrame* m_caller = nullptr;
    std::map<i64, TeamPlayer> m_bases;
    std::map<i64, std::vector<GameObject*>> m_shown;
    i64 m_selectedUser = 0;
    int m_plan = 0, m_roomPlan = 0, m_nextStep = 0;
    BuildingLayout m_saved;
    std::map<u16, int> m_pictures;  // pictures in the list, by building
    ReadingSide m_readingSide;
    std::vector<float> m_kindPlaces;  // of the cells in the list
    bool m_isListOpen = false;
    ButtonRow m_buttons;
    const Building* m_picked = nullptr;  // whose buttons show

    std::vector<TeamPlayer> m_team;
    std::map<i64, TeamLayout> m_places;
    u8 m_nobility = 0;
    std::vector<MonsterRush> m_rushes;  // the monsters of the battle, in the order in which they come
};
