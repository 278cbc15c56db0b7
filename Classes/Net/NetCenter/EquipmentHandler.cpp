#include "Classes/Net/NetCenter/EquipmentHandler.h"

#include "Classes/Net/Message.h"

void RequestCreateEquipMent(int kind, bool single) { send<6332, 12>(put<8, u8>(kind), put<9, u8>(single ? 1 : 10)); }
