#include "Classes/Net/NetCenter/SmithyHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"

void RequSmithyTaskInfo() { sendQuestion<6327, 8>(answeredBy<6303>); }
void RequuSmithyTaskRefresh() { send<6326, 8>(answeredBy<6315>); }
void RequestSmithyTaskImplement(const std::vector<BlacksmithshopTaskImplementInfo>& tasks) {
    send<6316, 172>(list<12, BlacksmithshopTaskImplementInfo, 20>(tasks).counted<8, u8>(), answeredBy<6315>);
}
void RequestSmithyAllTaskRewards(const std::vector<int>& slots) {
    send<6317, 29>(list<9, u8, 20>(slots).counted<8, u8>(), answeredBy<6315>);
}

RESP(6303, SmithyTaskInfo, EquipStorageFrame);
RESP(6315, UpdateSmithyTaskInfo, EquipStorageFrame);
