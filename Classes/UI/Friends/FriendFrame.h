/*
 * Declares one shared window whose four tabs each have their own list binder. The binders hold
 * user ids and no records, so a fill method looks the person up whenever a row is drawn.
 * ShowFriend and ShowBlack open a fixed tab, while Refresh redraws the current one.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct FriendApplyUserInfo;
struct FriendChatUserInfo;
struct MSG_RESP_RECENTCONTACT_TEMP;
// A union must be forward-declared as a union; with struct, this would clash with its definition.
union MSG_RESP_FRIEND_LOVE_OPERATE;

// The values name the tab controls and index the panel paths, and loops run from the first to the
// last. A new tab has to fit all three.
enum E_FriendFrameTab : int { FriendTab_Friends = 1, FriendTab_Recommended, FriendTab_Applicants, FriendTab_Blocked };

// The player's friends and the gifts that they exchange, players whom he may know, applicants for his friendship, and
// players whom he has blocked.
class FriendFrame : public FormBase {
  public:
    static inline Single<FriendFrame> m_pThis;
    FriendFrame();
    using FormBase::Show;
    void ShowFrame() override;
    void ShowFriend() { _showTab(FriendTab_Friends); }
    void ShowBlack() { _showTab(FriendTab_Blocked); }
    int GetApplicationCount();
    void Refresh();  // something about the listed players has changed
    void Server_RespFriendLoveOperate(const MSG_RESP_FRIEND_LOVE_OPERATE& answer);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    void _showTab(E_FriendFrameTab tab);
    void _changeTab(E_FriendFrameTab tab);
    void _fillTab();
    void _refreshTabNum();
    void _refreshTip();

    // ---- friends
    void _fillFriend(D_Canvas& cell, i64 user);
    void _sendHeart(i64 user, D_Canvas& cell);
    void _receiveHeart(i64 user, D_Canvas& cell);
    void _optAll();
    void _enableOptAll();
    void _updateFriendBottomUI();
    void _playReceiveHeartAni(int count);
    void _heartFlyEnd();
    void _write(i64 user);

    // ---- other players
    void _fillRecommended(D_Canvas& cell, i64 user);
    void _fillApplicant(D_Canvas& cell, i64 user);
    void _fillBlocked(D_Canvas& cell, i64 user);
    void _applyAll();
    void _answer(bool refuses, i64 user);
    void _answerAll(bool refuses);

    // ---- battles for fun
    void _chooseBattle(i64 user);
    void _closeBattle();
    void _attack(bool revived);
    void _race();
    void _fightBest3();
    void _jumpToDial();

    E_FriendFrameTab m_tab = FriendTab_Friends;
    // Set by _chooseBattle and read by the three battle methods; closing the chooser does not
    // clear it.
    i64 m_opponent = 0;
    // Where the flying heart starts, in its parent's coordinates.
    engine::Point m_heartHome;
    D_ListBox_Binder<i64> m_friends, m_recommended, m_applicants, m_blocked;
};
