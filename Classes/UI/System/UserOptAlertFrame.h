#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Battles that bring reputation. Those from the championship on begin by themselves, once who asks has made room.
enum E_UserOptAlterFrame_Type : int {
    UserOpt_TeamDungeon = 2,
    UserOpt_TeamDungeonAgain,
    UserOpt_TeamDefence,
    UserOpt_TeamDefenceAgain,
    UserOpt_BestOfThree,
    UserOpt_Multiplayer,
    UserOpt_MultiplayerAgain,
    UserOpt_Championship,
    UserOpt_LeagueSweep,
    UserOpt_League,
};

// Once the day's reputation is reached, a battle for more of it is asked about:
//   UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(UserOpt_TeamDungeon, [this] { _attack(); });
class UserOptAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<UserOptAlertFrame> m_pThis;
    void SecondCheckByUserOpt(E_UserOptAlterFrame_Type battle, const std::function<void()>& begin);
};
