#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_WISHING;
union MSG_RESP_WISHING_WELL_REWARDS;
union MSG_RESP_WISHING_WELL_THEME;

enum E_WishingWell : int { Well_Open, Well_OpensLater = 1, Well_Closed = 3, Well_Unknown = 4 };

// The wishing well: its theme, and the box in which wishes ripen.
class Player_WishingWell {
  public:
    E_WishingWell GetState() const;
    const MSG_RESP_WISHING_WELL_THEME& GetTheme() const;
    u32 GetThemeTime() const;  // seconds until the theme ends
    u32 GetRipeTime() const;   // seconds until the box can be emptied
    int GetCanWishingNum() const;
    bool IsWishingRewardsCanGet() const;
    bool IsNeedReqWishingWell() const;     // true: the server has to be asked again
    int GetWishingWellRewardText() const;  // text of what the theme brings; 0: no theme of its own

    bool MyRequestWishing(u16 item);
    bool MyRequestWishingWellRewards();

    void Server_RespWishingWellTheme(const MSG_RESP_WISHING_WELL_THEME* message);
    void Server_RespWishingWellWishing(const MSG_RESP_WISHING* message);
    void Server_RespWishingWellRewards(const MSG_RESP_WISHING_WELL_REWARDS* message);
};
