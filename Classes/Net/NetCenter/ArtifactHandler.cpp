/*
 * Sends the requests that upgrade and redraw artifacts, and handles their answers. Messages that
 * carry artifact data go to the player object, and some handlers then refresh the artifact frames
 * and announce HeroChanged.
 */
#include "Classes/Net/NetCenter/ArtifactHandler.h"

#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Net/NetCenter/ByOwner.h"
#include "Classes/UI/HeroArtifact/HeroArtifactRefreshFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactUpgradeFrame.h"

void RequestArtifactUpGrade(int artifact, int cards, int heroesForChips) {
    send(MSG_REQUEST_ARTIFACTUPGRADE{.artifact = artifact, .cards = cards, .heroesForChips = heroesForChips});
}
void RequestArtifactStarUp(int artifact) { send(MSG_REQUEST_ARTIFACTSTARUP{.artifact = artifact}); }
void RequestArtifactRefresh(int artifact) { send(MSG_REQUEST_ARTIFACTREFRESH{.artifact = artifact}); }
void RequestArtifactPrefresh(int type) { send(MSG_REQUEST_ARTIFACTPREFRESH{.type = u8(type)}); }
void RequestArtifactFormal(int artifact) { send(MSG_REQUEST_ARTIFACTFORMAL{.artifact = artifact}); }

RESP_BY_OWNER(4220, ArtifactInfo, MSG_RESP_ARTIFACT_INFO);
HANDLER(4232, RespArtifactPreInfo, MSG_RESP_ARTIFACT_PRE_INFO) {
    // Data of another owner is dropped, or it would overwrite the player's own.
    if (m->owner == GetUserId()) GetMainPlayer()->Server_RespArtifactPreInfo(m);
}
// RESP would look for Server_RespArtifactUpdateInfo; the method's name has another order of words,
// so it is spelled out.
RESP_TO(4225, RespArtifactUpdateInfo, Player, Server_RespUpdateArtifactInfo);

// These results only refresh screens: the artifact itself comes as an update.
HANDLER(4222, RespArtifactUpGrade) {
    HeroArtifactUpgradeFrame::m_pThis->RefreshHeroUpgrade();
    NC::Notify(HeroChanged, true);
}
HANDLER(4227, RespArtifactStarUp) {
    HeroArtifactUpgradeFrame::m_pThis->RefreshHeroUpStar();
    NC::Notify(HeroChanged, true);
}
// The empty handler still enters 4224 into the table, so findRoute returns a handler for it.
HANDLER(4224, RespArtifactRefresh) {}  // nothing asks for this draw

HANDLER(4229, RespArtifactPrefresh, MSG_RESP_ARTIFACT_PREFRESH) {
    // The player takes in the draw first, so that the canvas refreshed next can show it.
    GetMainPlayer()->Server_RespArtifactPrefresh(m);
    HeroArtifactRefreshFrame::m_pThis->RefreshArtifactCanvas(true);
}
HANDLER(4231, RespArtifactPreFormal, MSG_RESP_ARTIFACT_FORMAL_TURN) {
    // The artifact is updated before the canvas and the listeners to HeroChanged, which could
    // otherwise still show the old one.
    GetMainPlayer()->UpdateArtifact(m);
    HeroArtifactRefreshFrame::m_pThis->RefreshArtifactCanvas(false);
    NC::Notify(HeroChanged, true);
}
