// What the operators tell everyone, and what a store gives to its customers.
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

namespace {

union MSG_CHARGESERVER_GMBULLETIN {
    RECORD(516);
    TEXT(4, 511, text);
};

union RewardMoment {
    RECORD(1024);
    TEXT(17, 1007, page);
};

}  // namespace

HANDLER(600, RespGmBulletin, MSG_CHARGESERVER_GMBULLETIN) { MsgInfoFrame::m_pThis->ShowBulletin(m->text(), 1, 0); }

HANDLER(6003, RespAmazonRewardMoment, RewardMoment) {
    AlertFrame::m_pThis->Show(Alert_StoreReward, {}, nullptr, m->page());
    if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->Pause();
}
