#include "Classes/Net/NetCenter/DomainHandler.h"

#include "Classes/Logic/Player.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"

static i32 myAlliance() {
    const auto* alliance = GetMainPlayer()->GetConsortiaMySelf();
    return alliance ? alliance->consortiaId : MSG_RESP_CONSORTIAMYSELF::None;
}

void RequestDomainBuffUpgrade(int buff) { send<3508, 24>(me(), put<16, i32>(myAlliance()), put<20, i32>(buff)); }
void RequestDomainBuyBuffer(int buff, int operation) {
    send<3512, 24>(me(), put<16, i32>(myAlliance()), put<20, u16>(buff), put<22, u8>(operation));
}
