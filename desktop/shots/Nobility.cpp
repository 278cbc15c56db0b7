// Nobility: its ranks, packs and talents.
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/GuildWar/NobilityAlertFrame.h"
#include "Classes/UI/Profile/NobilityGiftFrame.h"
#include "Classes/UI/Profile/NobilityInfoPopFrame.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"
#include "Classes/UI/Profile/Nobility_TalentFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_Control.h"

// Shots that hand small fixed arguments to the Nobility screens through their m_pThis handles. The
// lambdas capture nothing, so what they show depends on those arguments and on the state of the
// main player and the frames when they run.
static const Shot s_ranks("NobilityNewFrame", [] { NobilityNewFrame::m_pThis->Show(true); }),
    s_opens("NobilityNewFrame.opens",
            [] {
                // This is the index the loop below has to reach, not a number of clicks.
                constexpr int Rank = 6;  // its modes have the longest names
                NobilityNewFrame::m_pThis->Show(true);
                // Clicks Next once for each step between the player's own rank and the wanted one:
                // from index 2 that makes four clicks, and from index 6 or above none.
                for (int rank = shots::need(GetMainPlayer()->GetNobilibyInfo())->index; rank < Rank; ++rank)
                    NobilityNewFrame::m_pThis->Get("CanvasMain.ButtonNext")->TriggerClick();
            }),
    s_talent("Nobility_TalentFrame",
             [] { Nobility_TalentFrame::m_pThis->ShowNobilityTalent(1, Nobility_Ordinary, false); }),
    s_buy("NobilityAlertFrame", [] { NobilityAlertFrame::m_pThis->ShowNobility(Nobility_Ordinary); }),
    s_pack("NobilityGiftFrame",
           [] {
               // The frame is shown first, so that the play after it runs with the pack already on
               // screen.
               NobilityGiftFrame::m_pThis->Show(2);
               shots::play(3);
           }),
    s_daily("NobilityInfoPopFrame.daily", [] { NobilityInfoPopFrame::m_pThis->ShowDailyRewrd(1); }),
    s_feature("NobilityInfoPopFrame.feature", [] { NobilityInfoPopFrame::m_pThis->ShowFeatureIntro(1, 0); }),
    s_gift("NobilityInfoPopFrame.gift", [] { NobilityInfoPopFrame::m_pThis->ShowGift(2); }),
    s_all("NobilityInfoPopFrame.all", [] { NobilityInfoPopFrame::m_pThis->ShowNobility(); });
