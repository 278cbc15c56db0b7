/*
 * Requests the errands of the smithy, their renewal, the sending of heroes and the claiming of
 * rewards. The full list comes back as 6303; the other three requests wait for 6315, whose kind
 * tells which of them it answers.
 */
#include "Classes/Net/NetCenter/SmithyHandler.h"

#include "Classes/Net/Message.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"

void RequSmithyTaskInfo() { sendQuestion<6327, 8>(answeredBy<6303>); }
void RequuSmithyTaskRefresh() { send<6326, 8>(answeredBy<6315>); }
void RequestSmithyTaskImplement(const std::vector<BlacksmithshopTaskImplementInfo>& tasks) {
    MSG_REQUEST_SMITHYTASKIMPLEMENT request{};
    request.tasks(tasks);
    send(request, answeredBy<6315>);
}
void RequestSmithyAllTaskRewards(const std::vector<int>& slots) {
    MSG_REQUEST_SMITHYALLTASKREWARDS request{};
    request.slots(slots);
    send(request, answeredBy<6315>);
}

RESP(6303, SmithyTaskInfo, EquipStorageFrame);
RESP(6315, UpdateSmithyTaskInfo, EquipStorageFrame);
