/*
 * Stages the guide screens, where a shot that begins a GuideFrame step waits for IsReady before it
 * goes on.
 */
#include "Classes/UI/Guide/GuideFrame.h"
#include "Classes/UI/Guide/GuideFrameCartoon.h"
#include "Classes/UI/Guide/GuideFrameMagicUnLock.h"
#include "Classes/UI/Guide/GuideFrameStaticHelp.h"
#include "desktop/studio/Shots.h"
#include "engine/Node.h"
#include "uitoolkit/D_Control.h"

static const Shot s_spell("GuideFrameMagicUnLock", [] { GuideFrameMagicUnLock::m_pThis->Show(3); }),
    s_help("GuideFrameStaticHelp", [] { GuideFrameStaticHelp::m_pThis->Show(Help_RewardTask); });

static const Shot s_story("GuideFrame",
                          [] {
                              GuideFrame::m_pThis->Begin(Guide_Best3Start);
                              shots::waitFor([] { return GuideFrame::m_pThis->IsReady(); });
                          }),
    s_framed("GuideFrame.framed",
             [] {
                 // The guide step is begun over this screen, so it has to be open first.
                 shots::open("TopCompetFrame");
                 GuideFrame* guide = GuideFrame::m_pThis;
                 guide->Begin(Guide_BattlePassRank);
                 shots::waitFor([guide] { return guide->IsReady(); });
                 // Tapping comes after IsReady, so that the tap meets a guide that is fully set
                 // up; the play that follows gives it time to react.
                 shots::tap(guide->Get("CanvasBkg"));
                 shots::play(2);
             }),
    s_opening("GuideFrameCartoon", [] {
        GuideFrameCartoon::m_pThis->Begin(Guide_Cartoon);
        shots::play(2);
    });
