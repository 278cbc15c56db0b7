#include "Classes/Net/NetCenter/EvolutionHandler.h"

#include "Classes/Logic/Event/Dragons/Player_Evolution.h"
#include "Classes/Net/Message.h"

void RequestEvolutionGameOperate(int operation, int row1, int column1, int row2, int column2, int count) {
    send<6567, 24>(put<16, u8>(operation), put<17, u8>(row1), put<18, u8>(column1), put<19, u8>(row2),
                   put<20, u8>(column2), put<22, u16>(count), answeredBy<6564>);
}
void RequestEvolutionMove(int way) { send<6567, 24>(put<16, u8>(way), freely<6564>); }
void RequestEvolutionBPGetReward() { send<6568, 8>(answeredBy<6564>); }
void RequestEvolutionBPBuyVip() { send<6569, 8>(answeredBy<6564>); }
void RequestEvolutionAchieve(int achievement) { send<6570, 9>(put<8, u8>(achievement), answeredBy<6564>); }
void RequestEvolutionBuyGift(int gift) { send<6571, 9>(put<8, u8>(gift), answeredBy<6564>); }

RESP(6564, EvolutionInfo, Player_Evolution);
