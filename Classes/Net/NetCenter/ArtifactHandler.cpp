#include "Classes/Net/NetCenter/ArtifactHandler.h"

#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Net/NetCenter/ByOwner.h"
#include "Classes/UI/HeroArtifact/HeroArtifactRefreshFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactUpgradeFrame.h"

void RequestArtifactUpGrade(int artifact, int cards, int heroesForChips) {
    send<4221, 20>(put<8, u32>(artifact), put<12, u32>(cards), put<16, u32>(heroesForChips));
}
void RequestArtifactStarUp(int artifact) { send<4226, 12>(put<8, u32>(artifact)); }
void RequestArtifactRefresh(int artifact) { send<4223, 12>(put<8, u32>(artifact)); }
void RequestArtifactPrefresh(int type) { send<4228, 9>(put<8, u8>(type)); }
void RequestArtifactFormal(int artifact) { send<4230, 12>(put<8, u32>(artifact)); }

RESP_BY_OWNER(4220, ArtifactInfo, MSG_RESP_ARTIFACT_INFO);
HANDLER(4232, RespArtifactPreInfo, MSG_RESP_ARTIFACT_PRE_INFO) {
    if (m->owner == GetUserId()) GetMainPlayer()->Server_RespArtifactPreInfo(m);
}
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
HANDLER(4224, RespArtifactRefresh) {}  // this way of drawing no longer exists

HANDLER(4229, RespArtifactPrefresh, MSG_RESP_ARTIFACT_PREFRESH) {
    GetMainPlayer()->Server_RespArtifactPrefresh(m);
    HeroArtifactRefreshFrame::m_pThis->RefreshArtifactCanvas(true);
}
HANDLER(4231, RespArtifactPreFormal, MSG_RESP_ARTIFACT_FORMAL_TURN) {
    GetMainPlayer()->UpdateArtifact(m);
    HeroArtifactRefreshFrame::m_pThis->RefreshArtifactCanvas(false);
    NC::Notify(HeroChanged, true);
}
