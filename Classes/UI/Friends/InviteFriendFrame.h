#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Invites friends into a room. A room with an invitation of its own passes it on:
//   InviteFriendFrame::m_pThis->ShowWithCallback([](i64 user) { ... }, Room_GroupConsumption, true);
class InviteFriendFrame : public FormBase {
  public:
    static inline Single<InviteFriendFrame> m_pThis;
    using Pick = std::function<void(i64 user)>;
    InviteFriendFrame();
    void Show(bool animated) override;
    void ShowWithCallback(Pick pick, int mode, bool animated);
    void SetUserInvite(i64 user, bool invited);  // `user` was invited, or is in the room already
    void ReSetAll();                             // after the player has left the room

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _fill(D_Canvas& cell, i64 user);
    void _invite(i64 user);
    void _reflashOnline();
    void _reflashFriends();
    void _getOnline();
    Pick m_pick;
    int m_mode = 0;
    std::set<i64> m_invited;
    D_ListBox_Binder<i64> m_friends;
};
