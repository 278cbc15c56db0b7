/*
 * Sets up the scenes for pictures of the boss event: its page, a battle, a jackpot and two reward
 * windows. The scenes build on one another, as strike and showJackpot begin with fight, and fight
 * begins with openPage, so any of them can be taken alone.
 */
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/ActivityBoss/ACBossFrame.h"
#include "Classes/UI/Event/ActivityBoss/ActivityExBossSubFrame.h"
#include "Classes/UI/Event/ActivityBoss/FloatLandInfoPopFrame.h"
#include "Classes/UI/Event/ActivityBoss/FloatLandInfoPopFrameTwo.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_Control.h"

static void openPage() {
    constexpr int Boss = 90;
    ActivityExNewFrame::m_pThis->Show(3, Boss, false);
    // fight taps this button next, so the page counts as open only when the button is there and
    // enabled.
    shots::waitFor([] {
        const D_Control* go = ActivityExBossSubFrame::m_pThis->GetControl("CanvasMain.ButtonGo");
        return ActivityExBossSubFrame::m_pThis->IsShow() && go && go->IsEnabled();
    });
    shots::play(0.5f);
}

static void fight() {
    openPage();
    // Taps again at each check until the battle is shown, since a single tap could be lost.
    shots::waitFor([] {  // the page takes no touches while the server sends it again
        if (ACBossFrame::m_pThis->IsShow()) return true;
        shots::tap(ActivityExBossSubFrame::m_pThis->GetControl("CanvasMain.ButtonGo"));
        return false;
    });
    shots::play(1);
}

static void strike() {
    fight();
    for (int i = 0; i < 3; ++i) {
        shots::tap(ACBossFrame::m_pThis->GetControl("CanvasUse"));
        shots::play(1);
    }
}

static void showJackpot() {
    fight();
    // A made-up answer goes straight to the window's handler, so the jackpot doesn't depend on the
    // server. Fields that aren't set stay zero.
    MSG_RESP_AC_BOSS_CONSUME won{};
    won.activity = 90;
    won.potions = 30;
    won.reward = {5, 111, 0, 5, 0};
    won.diamonds = 1240;
    ACBossFrame::m_pThis->Server_RespAcBossConsume(&won);
    shots::play(1);
}

static const std::vector<TypeResInfoBig> Rewards{{5, 111, 5}, {5, 112, 2}, {5, 17, 1}, {1, 0, 800}, {10, 0, 10}};

static const Shot s_shots[] = {
    {"ActivityExBossSubFrame", openPage},
    {"ACBossFrame", strike},
    {"ACBossFrame.jackpot", showJackpot},
    {"FloatLandInfoPopFrame", [] { FloatLandInfoPopFrame::m_pThis->Show(1240, Rewards); }},
    {"FloatLandInfoPopFrameTwo", [] { FloatLandInfoPopFrameTwo::m_pThis->Show(0, Rewards); }},
};
