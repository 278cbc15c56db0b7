#pragma once
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

union MSG_RESP_CONSORTIAMEMBER;
union MSG_RESP_MPVE_CHANGE_LINE;
union MSG_RESP_MPVE_READY;

// The room for a Battle for two: friends to invite on the left, both players on the right. The leader begins once his
// guest is ready.
class InviteMultiPveFrame : public FormBase {
  public:
    static inline Single<InviteMultiPveFrame> m_pThis;
    InviteMultiPveFrame();
    using FormBase::Show;
    void Show(FormBase* opener);  // `opener` shows again after the player has left the room
    void ShowFrame() override;
    void ReinviteShow(bool partnerGone);  // opens the same room after a battle
    void AccepteInvite(i64 room);         // the player enters as a guest
    bool HasPartnerLeft() const { return m_partnerLeft; }
    void SetPartnerLeft(bool hasLeft) { m_partnerLeft = hasLeft; }

    void SetUserInvite(i64 user, bool invited);
    void RespFriendJoinRoom(bool isSelf, i64 user, const std::string& name, i64 power);
    void RespFriendExitRoom(i64 user);
    void RespExitInviteFriend();
    void RespPleaseReady();
    void RespRoomBattleReady(const MSG_RESP_MPVE_READY* answer);
    void RespChangeLine(const MSG_RESP_MPVE_CHANGE_LINE* change);
    void RespAllyMembers(const MSG_RESP_CONSORTIAMEMBER* message);

  private:
    enum State { Leads, NotReady, Ready };  // of the player: leader, guest who isn't ready, guest who is
    enum Tab { Tab_None, Tab_Friends, Tab_Alliance };
    struct Person {
        i64 user = 0;
        std::string name{};
        i64 power = 0;
        bool isHere = false, isAlly = false;
        bool operator==(const Person& other) const { return user == other.user; }
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _doClose() override;
    bool _counts() const;  // true while the player is in the room, even if he changes his line-up

    // ---- players who can be invited
    void _setFrameTab(Tab tab);
    void _getOnline();
    void _getAllies();
    void _refreshPeople();
    void _fillPerson(D_Canvas& cell, const Person& person);
    void _invite(const Person& person);
    void _turnPage(int page);

    // ---- players in the room
    void _refreshPlaces();
    void _fillPlace(const char* path, const Person& person, bool isLeader);
    void _clickPartner();
    void _remind();
    void _clickStart();
    void _hideMenu();
    void _leave();

    FormBase* m_opener = nullptr;
    Tab m_tab = Tab_None;
    State m_state = Leads;
    Person m_partner;                                            // user 0: there is no partner
    bool m_isPartnerReady = false, m_isPartnerFighting = false;  // fighting: not back from the battle yet
    PendingAnswer m_isAsking, m_hasLeft;
    bool m_partnerLeft = false, m_hasReminded = false;
    bool m_isUrged = false;  // he was reminded while he changed his line-up
    std::set<i64> m_invited;
    std::vector<Person> m_allies;
    int m_page = 0, m_pages = 1;
    std::array<float, 2> m_menuHeights{};  // the guest's menu, the leader's
    D_ListBox_Binder<Person> m_friends, m_alliance;
};
