/*
 * Asks for the halls of fame, worships a celebrity or sets the heroes shown for a ranking, and
 * passes the answers to Player_Rank.
 */
#include "Classes/Net/NetCenter/CelebrityHandler.h"

#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Net/Message.h"

void RequestCelebrityInfo() { sendQuestion(Mine<1772, 16>{}); }
void RequestWorshipCelebrity(i64 user, TYPE_CELEBRITY type) {
    send(MSG_REQUEST_WORSHIPCELEBRITY{.user = user, .type = type});
}
void RequestSetCelebrityHero(TYPE_CELEBRITY type, const std::vector<u16>& heroes) {
    MSG_REQUEST_SETCELEBRITYHERO request{.type = type};
    // The record holds at most six heroes.
    request.heroes(heroes);
    send(request);
}

RESP(613, CelebrityGmBulletin, Player_Rank);
RESP(1773, CelebrityInfo, Player_Rank);
RESP(1775, WorshipCelebrity, Player_Rank);
RESP(1777, SetCelebrityHero, Player_Rank);
