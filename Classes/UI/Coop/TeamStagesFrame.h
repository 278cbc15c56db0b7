#pragma once
#include "Classes/DBC/TeamStages.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/System/UserOptAlertFrame.h"

class INode;

// The base of Team Dungeon and Night Watch, both for teams of four: the ring of stages and their rewards, the queue,
// and in a room the heads of its members, invitations, and the countdown.
class TeamStagesFrame : public BaseFrame2 {
  public:
    void ShowFrame() override;
    void Close(bool animated) override;
    void DoCloseClick();  // goes back one step
    void Update(float seconds);
    virtual void RespInitdailyData();  // a new day has begun, or the mode has closed
    void ReflashHeroMarkInfo();
    void SetBattleAuto(bool on, int count);
    void ExpectRoom() { m_isLeaving = false; }  // the player has accepted an invitation
    void WaitNoMore() {                         // he goes with another mode's team
        if (m_isJoining) _leaveQueue();
    }

    bool IsJion(i64 user) const { return std::ranges::count(m_seats, user) > 0; }
    bool IsRoomMaster() const;
    bool InviteEnable() const;
    i64 GetRoomMasterId() const { return m_master; }
    virtual bool CheckCreatJion(int stage) = 0;  // true if the player's team is ready; says what is missing
    virtual void CreatOldRoom(int stage) = 0;    // opens the same room again, from the report

  protected:
    enum Tab { Tab_None, Tab_Stages, Tab_Room, Tab_Third };
    struct Mode {
        E_CoopMode kind;
        const TeamStages& (*stages)();
        int title, doubleTitle;
        E_EventHelpType help;
        E_UserOptAlterFrame_Type create, join;
        struct {
            void (*cancel)();  // leaves the queue
            void (*exit)();    // leaves the room
            void (*ready)();
            void (*inviteAlliance)();
            void (*kick)(i64 user) = nullptr;  // by a button at a member's head; null: the mode has another way
        } request;
    };
    struct Member {
        i64 user = 0;
        std::string name{};
        int position = 0, hero = 0;  // hero: the leader of the member's team, in modes that have one
        u32 power = 0;
        bool isHere = true;  // false: the member is still on his way
        HeadInfo head{};
    };
    TeamStagesFrame(std::string layout, const Mode& mode);

    void _beginUI() override;
    void _beginText() override;
    void _beginData() override;
    // The buttons below the stages. The room may have some of the same name.
    static constexpr const char* Bottom = "DungeonSelectCanvas.BottomCanvs";
    const char* _background();  // the picture behind the stages
    void _changeTab(Tab tab);
    virtual void _showTab(Tab tab) = 0;  // shows what only this mode has on the tab
    virtual void _leave();               // leaves the screen for good
    virtual void _backFromThird() = 0;
    virtual bool _hasTeam() = 0;
    virtual std::set<u16> _marksOfTeam() = 0;  // marks of the heroes in the player's team
    virtual void _requestCreate(int stage) = 0;
    virtual void _requestJoin(int stage) = 0;
    virtual void _membersChanged() {}
    virtual void _select(i64) {}  // marks the member's part of the room, where he has one

    // ---- stages
    void _selectFirst() { m_selected = 0; }
    const T_TeamStage* _stage() const;  // the selected stage; null: there are none
    bool _isElite() const { return m_group && m_group->Elite; }
    void _showGroup(const T_TeamStageGroup* group);
    void _refreshButtons();
    void _queued(int waiting, int marked);  // waiting 0: the player has left the queue
    // The server tells of the queue whenever that grows, and its last news may come after the player has left. False:
    // the player has left the queue.
    bool _awaitsRoom(bool isRefused) { return isRefused ? std::exchange(m_isJoining, false) : m_isJoining; }

    // ---- the room
    void _enterRoom(int stage, i64 master, std::vector<Member> members);  // also called when the room has changed
    void _addMember(Member member);
    bool _isLeaving() const { return m_isLeaving; }
    Member* _member(i64 user);
    const std::map<i64, Member>& _members() const { return m_members; }
    bool _memberLeft(i64 user, int reason);  // true: it was the player who left
    void _forgetRoom();
    void _refreshHeads();
    void _countDown(int seconds);
    void _beat();  // a beat of the countdown
    // Closes the windows that members may have open over the room.
    static void _closeTalks();
    static void _closeForBattle();
    int _roomStage() const { return m_roomStage; }
    Tab _tab() const { return m_tab; }

  private:
    void _clickTab(D_Control* tab);
    void _lightTab();  // that of the shown group
    void _turnGroup(int step);
    void _showStages();
    void _drift();  // the light on the ground
    void _refreshStage();
    void _refreshRewards();
    void _placeRewards();
    void _refreshEntries();
    void _enter(bool creates);
    void _awaitRoom();
    void _leaveQueue();
    void _usePass();
    void _exitRoom();
    void _quit();

    // ---- the ring
    void _playRing();
    void _stopRing();
    void _playStage();
    void _clickPlace(int place);
    bool _turn(INode*);
    void _turned(int);

    // ---- the room
    void _refreshRoomButtons();
    void _fillHead(D_Canvas& head, const Member* member);
    void _openPower(bool opens);  // beside all heads
    void _placePower(D_Canvas& head, bool isTaken);
    void _offerSearch(D_Canvas& head, const Member& member);
    void _inviteAlliance();

    const Mode m_mode;
    Tab m_tab = Tab_None;
    const T_TeamStageGroup* m_group = nullptr;
    size_t m_selected = 0;
    bool m_isTurning = false;
    int m_place = 0;                               // of the stage that is to come to the front; 0: none
    bool m_isJoining = false, m_isQueued = false;  // the player has asked for a room; he waits in the queue
    bool m_isLeaving = false;  // until the server agrees, it still sends news of the room that the player has left
    int m_ring = -1;           // effects: the ring, and the light of each stage that has been in front
    std::array<int, 4> m_lights{-1, -1, -1, -1};
    int m_markedHeroes = 0;  // heroes of the day in the player's team
    // The row of rewards and the mark of double ones, as the layout has them
    float m_rewardsX = 0, m_rewardsWidth = 0, m_markX = 0;

    i64 m_master = 0;
    int m_roomStage = 0;
    std::map<i64, Member> m_members;
    std::array<i64, 4> m_seats{};
    bool m_showsPower = false;
    float m_countDown = 0;   // seconds until the battle; 0: nobody has started it
    i64 m_invitesAgain = 0;  // when the player may invite the alliance again; 0: now
};
