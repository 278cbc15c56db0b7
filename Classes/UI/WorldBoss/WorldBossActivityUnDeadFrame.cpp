/*
 * Shows the scores and leads a challenge to the choice of a hero if the boss has been called, or
 * else to the summoning.
 */
#include "Classes/UI/WorldBoss/WorldBossActivityUnDeadFrame.h"

#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/WorldBoss/UndeadBoss.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSelectHeroFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSummonFrame.h"

void WorldBossActivityUnDeadFrame::_initData() {
    constexpr const char* Challenge = "#BtnChallenge";
    Visible(Challenge, false);  // until the server tells whether the player has called the boss
    // Subscribed before ask() sends the request, so the answer finds a listener. The base's
    // _refreshChallenge does not change the visibility of the button itself.
    Listen(WorldBossSelfTold, [this] { Visible(Challenge); });
    const auto ask = [] { event()->MyRequestWorldBossInfo(1, 0); };
    Listen(DayBegun, ask);
    ask();
}

void WorldBossActivityUnDeadFrame::_fill() {
    Text("InfoTrick.LastScore", WorldBossMgr::FormatThousandsSeparator(event()->GetSelf().undeadLastScore));
    Text("InfoTrick.CurScore", WorldBossMgr::FormatThousandsSeparator(event()->GetSelf().undeadScore));
}

void WorldBossActivityUnDeadFrame::_challenge() {
    UndeadBoss::IsCalled() ? WorldBossUnDeadSelectHeroFrame::m_pThis->Show(true)
                           : WorldBossUnDeadSummonFrame::m_pThis->Show(true);
}
