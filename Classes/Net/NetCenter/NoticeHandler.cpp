// What the operators tell everyone, and what a store gives to its customers.
#include "Classes/Net/NetCenter/NoticeHandler.h"

#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

namespace {

union MSG_CHARGESERVER_GMBULLETIN {
    RECORD(516, 600);
    TEXT(4, 511, text);
};

union RewardMoment {
    RECORD(1024, 6003);
    TEXT(17, 1007, page);
};

}  // namespace

static std::string s_lastWords;
static float s_age = 0;  // in seconds

// With ticks of one second, a notice survives ages 1 and 2 and is cleared at 3. After that, a
// closed connection is no longer explained by it.
static const EachSecond s_forget([](float seconds) {
    if ((s_age += seconds) > 2) s_lastWords.clear();
});
// A notice from the last session must not pass for the reason when the new connection closes.
static const AtLogin s_forgetLastSession([] { s_lastWords.clear(); });

std::string GetLastWords() { return s_lastWords; }

HANDLER(600, RespGmBulletin, MSG_CHARGESERVER_GMBULLETIN) {
    s_lastWords = m->text();
    // Restarts the count, so a new notice gets its full time even if the one before was about to
    // lapse.
    s_age = 0;
    MsgInfoFrame::m_pThis->ShowBulletin(s_lastWords, 1, 0);
}

HANDLER(6003, RespAmazonRewardMoment, RewardMoment) {
    AlertFrame::m_pThis->Show(Alert_StoreReward, {}, nullptr, m->page());
    if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->Pause();
}
