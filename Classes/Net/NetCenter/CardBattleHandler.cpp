/*
 * Sends upgrades and battles of the card game and passes its four answers to Player_Unearthly.
 */
#include "Classes/Net/NetCenter/CardBattleHandler.h"

#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"

void RequestUnearthlyUpgrade(u16 card) { sendOperation<3672>(3, card); }
void RequestUnearthlyBattle(u32 kind, const std::vector<i32>& cards) {
    MSG_REQUEST_UNEARTHLYBATTLE request{.kind = kind};
    // The record has room for eight cards.
    request.cards(cards);
    send(request);
}
void RequestUnearthlyBattleResult(bool isWon) {
    constexpr u32 Longest = 180000;
    send(MSG_REQUEST_UNEARTHLYBATTLERESULT{.isWon = isWon}, unanswered);
    // After the result, the common request closes the battle, with a constant instead of a
    // measured length.
    RequestFinishBattle(0, Longest);
}

RESP(3670, UnearthlyInfo, Player_Unearthly);
RESP(3671, UnearthlyOpenBox, Player_Unearthly);
RESP(3672, UnearthlyUpgrade, Player_Unearthly);
RESP(3674, UnearthlyBattle, Player_Unearthly);
