#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
union MSG_RESP_MPVE_BATTLE_START_FAILED;
union MSG_RESP_MPVE_CREATE_ROOM;
union MSG_RESP_MPVE_INVITE_FRD;
union MSG_RESP_MPVE_JOIN;
union MSG_RESP_MPVE_OTHER_JOIN;
union MSG_RESP_MPVE_REWARD_TIMES;

struct MultiPveOtherPlayerInfo {
    i64 user = 0;
    int power = 0;
    std::string name{};
};

enum E_MultiBattleFrameTab : int {
    MultiBattle_None,
    MultiBattle_Main,
    MultiBattle_Heroes,
    MultiBattle_Magics,
    MultiBattle_MagicInfo
};

// Battle for two: the server finds a partner, or the player opens a room and invites one. Ten heroes and a spell come
// along, chosen on two further pages. News of the room also arrive while this window is closed.
class MultiBattleFrame : public FormBase {
  public:
    static inline Single<MultiBattleFrame> m_pThis;
    MultiBattleFrame();
    void Show(bool fromRoom) override;  // fromRoom: the player only changes his line-up, then returns to the room
    void ShowFrame() override;
    void Close(bool animated) override;
    void SetFrameTab(int page);

    // ---- the room
    int GetRoomId() const { return m_room; }
    void SetRoomId(int room) { m_room = room; }
    bool IsLeader() const { return m_isLeader; }
    void SetLeaderTag(bool isLeader) { m_isLeader = isLeader; }
    bool GetFromTag() const { return m_isFromRoom; }
    void SetFromInvitation(bool invited) { m_isInvited = invited; }
    const MultiPveOtherPlayerInfo& GetOtherPlayerInfo() const { return m_partner; }
    void ResetBtnSignalVar();  // the player can ask for a partner again
    void AddRewardUsed();

    // ---- the heroes and the spell that come along
    void InitLocalData();  // loads the saved line-up
    bool IsLoaded() const { return m_isLoaded; }
    void UpdateData();  // saves the line-up
    void BackFrame();   // drops changes of the line-up
    const std::set<int>& GetLineUp() const { return m_lineUp; }
    std::vector<Hero*> GetHeroes() const;
    bool HasLineUp() const { return m_lineUp.size() == Fighters; }
    i64 GetPower() const;
    int GetMagic() const { return m_magic; }
    void RemoveMultiBattleHero(int hero);  // the player doesn't have this hero any more; -1: removes all heroes

    void Server_RespJoinRoom(const MSG_RESP_MPVE_JOIN* answer);
    void Server_RespCreateRoom(const MSG_RESP_MPVE_CREATE_ROOM* answer);
    void Server_RespInviteFreind(const MSG_RESP_MPVE_INVITE_FRD* answer);
    void Server_RespOtherJoinRoom(const MSG_RESP_MPVE_OTHER_JOIN* joined);
    void Server_RespTeamExitRoom();
    void Server_RespRoomBattleStart();
    void Server_RespRoomBattleStartFailed(const MSG_RESP_MPVE_BATTLE_START_FAILED* failed);
    void Server_RespRewardTimes(const MSG_RESP_MPVE_REWARD_TIMES* times);

  private:
    static constexpr size_t Fighters = 10;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _back();
    void _toRoom();
    void _press(bool makesRoom);
    void _flashed(int);
    void _match(bool makesRoom);
    void _refreshChest();
    void _clickChest();

    // ---- the pages of heroes and spells
    void _initLineUp();
    void _refreshLineUp();
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _markHero(D_Canvas& cell, Hero* hero);
    void _clickHero(Hero* hero);
    void _fillMagic(D_Canvas& cell, int magic);
    void _chooseMagic(int magic);
    void _showHeroes();
    void _showMagics();
    void _showMagicInfo();
    void _saveMagic();
    bool _isChanged() const;

    int m_page = MultiBattle_None;
    bool m_isFromRoom = false, m_isInvited = false, m_isAsking = false;
    bool m_isPressed = false, m_makesRoom = false;  // a pressed button still flashes; m_makesRoom tells which
    int m_room = 0;
    bool m_isLeader = false;
    MultiPveOtherPlayerInfo m_partner;
    int m_rewardsUsed = -2;  // -2: not known yet
    std::set<int> m_lineUp;
    int m_magic = 12;
    bool m_isLoaded = false, m_isLineChanged = false;  // since the page was opened
    bool m_goesBack = false;                           // the question about changes came from the back button
    D_ListBox_Binder<Hero*> m_heroes;
    D_ListBox_Binder<int> m_magics;
};
