/*
 * Sends the player's actions in the hatching and passes the event's state to Player_Evolution.
 * Every request here names the same answer, 6564, which brings the board, the score, the
 * achievements and the gifts together.
 */
#include "Classes/Net/NetCenter/EvolutionHandler.h"

#include "Classes/Logic/Event/Dragons/Player_Evolution.h"
#include "Classes/Net/Message.h"

void RequestEvolutionGameOperate(int operation, int row1, int column1, int row2, int column2, int count) {
    send(MSG_REQUEST_EVOLUTIONGAMEOPERATE{.operation = u8(operation),
                                          .row1 = u8(row1),
                                          .column1 = u8(column1),
                                          .row2 = u8(row2),
                                          .column2 = u8(column2),
                                          .count = u16(count)},
         answeredBy<6564>);
}
// Uses the record of RequestEvolutionGameOperate but sets only the operation, so cells and count
// stay 0. It alone passes freely instead of answeredBy.
void RequestEvolutionMove(int way) { send(MSG_REQUEST_EVOLUTIONGAMEOPERATE{.operation = u8(way)}, freely<6564>); }
void RequestEvolutionBPGetReward() { send<6568, 8>(answeredBy<6564>); }
void RequestEvolutionBPBuyVip() { send<6569, 8>(answeredBy<6564>); }
void RequestEvolutionAchieve(int achievement) {
    send(MSG_REQUEST_EVOLUTIONACHIEVE{.achievement = u8(achievement)}, answeredBy<6564>);
}
void RequestEvolutionBuyGift(int gift) { send(MSG_REQUEST_EVOLUTIONBUYGIFT{.gift = u8(gift)}, answeredBy<6564>); }

RESP(6564, EvolutionInfo, Player_Evolution);
