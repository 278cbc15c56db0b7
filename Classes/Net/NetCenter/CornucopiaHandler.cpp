#include "Classes/Net/NetCenter/CornucopiaHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Event/Cornucopia/ActivityExCornucopiaSubFrame.h"

void RequestCornucopiaBuy(int activity, E_BoxAction action, u8 box) {
    send<6574, 28>(put<16, u8>(activity), put<17, u8>(action), put<18, u8>(box));
}

RESP(6573, CornucopiaInfo, ActivityExCornucopiaSubFrame);
RESP(6575, CornucopiaBuy, ActivityExCornucopiaSubFrame);
