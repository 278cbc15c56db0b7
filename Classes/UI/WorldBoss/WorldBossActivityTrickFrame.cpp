/*
 * Shows the last and the current score, and turns a challenge into a request through the manager,
 * without opening another screen itself.
 */
#include "Classes/UI/WorldBoss/WorldBossActivityTrickFrame.h"

void WorldBossActivityTrickFrame::_fill() {
    Text("InfoTrick.LastScore", WorldBossMgr::FormatThousandsSeparator(event()->GetSelf().trickLastScore));
    Text("InfoTrick.CurScore", WorldBossMgr::FormatThousandsSeparator(event()->GetSelf().trickScore));
}

void WorldBossActivityTrickFrame::_challenge() {
    Enable("#BtnChallenge", false);  // until the server answers
    event()->MyRequestChallengeTrick();
}
