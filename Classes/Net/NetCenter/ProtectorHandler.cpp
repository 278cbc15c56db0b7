/*
 * Sends the requests about camp protectors, stars and battle line-ups, and routes the answers to
 * Player_HeroCamps. A line-up is sent as unanswered.
 */
#include "Classes/Net/NetCenter/ProtectorHandler.h"

#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Net/Message.h"

void RequestProtectorActivate() { send<4202, 9>(); }
void RequestProtectorUpgrade(u16 camp, u8 paid) { send(MSG_REQUEST_PROTECTORUPGRADE{.camp = camp, .paid = paid}); }
void RequestCampStarActivate(u16 camp, u8 star, u8 paid) {
    // This record keeps camp in one byte, where the upgrade's has two, hence the cast.
    send(MSG_REQUEST_CAMPSTARACTIVATE{.camp = u8(camp), .star = star, .paid = paid});
}
void RequestProtectorLineup(E_Game_State battle, const std::vector<int>& heroes, int most) {
    MSG_REQUEST_PROTECTORLINEUP request{.battle = battle};
    // first() must not ask for more than the span holds, hence the min: 20 heroes with most 16
    // send 16, and 4 heroes send 4. The request has 16 places, so most should not exceed that.
    request.heroes(std::span(heroes).first(std::min<size_t>(heroes.size(), most)));
    send(request, unanswered);
}

RESP(4201, ProtectorsInfo, Player_HeroCamps);
RESP(4203, ProtectorActivate, Player_HeroCamps);
RESP(4205, ProtectorUpgrade, Player_HeroCamps);
RESP(4213, CampStarActivate, Player_HeroCamps);
