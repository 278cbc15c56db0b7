#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_PRESENTATIONNOTIFY;

// What is shown when the player comes home to the city: one pop-up at a time, the first in order first. Each notice is
// a line beside its feature:
//   static const HomeNotice s_notice{HomeNotice::Battles, [] { ...; return isShown; }};
struct HomeNotice {
    enum E_Place : int {
        NobilityGift = 1,
        Version,
        Announcement,
        Battles,
        Emergency,
        HolidayGift,
        WebEvent,
        Return,
        Presentation,
        Charge,
        AppPromotion,
        SignIn,
        Pack,
        FestivalGuide,
        CampGuide,
        DiceGuide,
        Rating,
    };
    HomeNotice(E_Place place, bool (*show)());  // show returns true if it has opened something
};

class Player_Notify {
  public:
    void CheckNotify();
    void Server_RespPresentationNotify(MSG_RESP_PRESENTATIONNOTIFY* present);  // shown when the player is free
    void ClearPresents();
};
