#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Battles that bring reputation. UserOptAlertFrame itself begins those from UserOpt_Championship on; there the caller's
// function only closes its screen.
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

// Asks before a battle that brings no more reputation, because the player has reached the day's limit:
//   UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(UserOpt_TeamDungeon, [this] { _attack(); });
class UserOptAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<UserOptAlertFrame> m_pThis;
    void SecondCheckByUserOpt(E_UserOptAlterFrame_Type battle, const std::function<void()>& begin);
    void Close(bool animated) override;

  private:
    void _onClickButtonOK() override;
    bool m_isConfirmed = false;
};
