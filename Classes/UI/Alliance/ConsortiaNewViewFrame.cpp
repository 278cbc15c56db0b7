/*
 * Presents one alliance and lets the player apply to it. Opening by id merely sends a request; the
 * answer calls the other Show, which stores the data, opens the form, fills it and asks for the
 * proclamation. The notice and the leader's id arrive with that second answer. Joining passes a
 * chain of local checks before its request goes out, and the join button follows AllianceChanged.
 */
#include "Classes/UI/Alliance/ConsortiaNewViewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewHonorFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMemberFrame.h"
#include "Classes/UI/Alliance/ConsortiaRankFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/FrameManager.h"

RESP(2375, ConsortiaInfo, ConsortiaNewViewFrame);
RESP(2203, ConsortiaProclaim, ConsortiaNewViewFrame);

void ConsortiaNewViewFrame::Show(int alliance) { RequestConsortiaInfo(alliance); }

void ConsortiaNewViewFrame::Show(const MSG_RESP_RANKCONSORTIA_TEMP& alliance,
                                 const ConsortiaLastBattleInfo& lastBattle) {
    m_alliance = alliance;
    m_lastBattle = lastBattle;
    // Drops the inviter of the alliance shown before. An inviter set while the answer to a request
    // by id is still on its way is lost here, so it has to be set after this overload has run.
    m_invitedBy = 0;
    // The form opens before the proclamation is requested, since the handler of the answer ignores
    // it while the form is hidden.
    BaseFrame2::Show();
    RequestConsortiaProclaim(m_alliance.consortiaId);
    _refreshInfo();
}

void ConsortiaNewViewFrame::_initUI() {
    auto* buttons = Get<D_Canvas>("CanvasMain.CanvasButtons");
    // The layout holds controls for more than this form offers, so what does not suit a visitor is
    // hidden. The row is laid out again afterwards because just the member button remains in it.
    for (D_Control* button : buttons->GetControls()) button->setVisible(button->GetName() == "ButtonMember");
    Tool_forceDoLayout(buttons, 17);
    Visible({{"CanvasBg.ButtonSignIn", false},
             {"CanvasBg.ButtonDonate", false},
             {"CanvasMain.ButtonRequest", true},
             {"CanvasMain.ButtonTerritory", false},
             {"CanvasMain.CanvasRighButtons", false},
             {"CanvasMain.CanvasWealthSelf", false},
             {"CanvasMain.CanvasWealth.ImageAdd", false}});
    Click("#ButtonClose", [this] { Close(false); });
    Click("CanvasMain.CanvasButtons.ButtonMember", [this] {
        ConsortiaNewMemberFrame::m_pThis->Show(m_alliance.consortiaId, true);
        ConsortiaNewMemberFrame::m_pThis->RefreshMemberCount(m_alliance.memberCount, m_alliance.memberMax);
    });
    Click("CanvasBg.ButtonHonor", [this] { ConsortiaNewHonorFrame::m_pThis->Show(m_lastBattle, true); });
    Click("CanvasBg.ButtonRank", [] { ConsortiaRankFrame::m_pThis->Show(true); });
    Click("CanvasMain.ButtonRequest", &ConsortiaNewViewFrame::_join);
}

// The event concerns the player's own membership, so just the join button is brought up to date,
// not the alliance on view.
void ConsortiaNewViewFrame::_initData() { Listen(AllianceChanged, &ConsortiaNewViewFrame::_refreshJoin); }

void ConsortiaNewViewFrame::_setText() { Text("#LabelNone", "(%s)", GetTextInfo(Phrase::NothingYet)); }

void ConsortiaNewViewFrame::_refreshInfo() {
    constexpr int AsksFirst = 216, OpenToAll = 217, Rank = 1202;
    const MSG_RESP_RANKCONSORTIA_TEMP& alliance = m_alliance;
    ShowAlliance(*Get<D_Canvas>("CanvasMain.CanvasInfo"), alliance);
    Text("CanvasMain.CanvasInfo.LabelPower", "%d", alliance.power);
    ShowHead(*Get<D_Canvas>("CanvasMain.CanvasLeader"), alliance.leaderHead, 0);  // the notice brings the leader's id
    Text("CanvasMain.CanvasLeader.LabelName", PlainText(TextOf(alliance.leaderName)));
    // Clears the text of the alliance viewed before, which would otherwise stand until the
    // proclamation arrives. LabelNone is hidden as well, because it is not yet known whether the
    // notice is empty.
    ScrollText("CanvasMain.CanvasNotice.LabelContent", "");
    Visible("#LabelNone", false);
    Text("CanvasMain.CanvasCondition.LabelPower", "%d", alliance.joinPower);
    TextId("CanvasMain.CanvasCondition.LabelCheck", alliance.needAudit ? AsksFirst : OpenToAll);
    Text("CanvasBg.ButtonRank.Label", "%s %d", GetTextInfo(Rank), alliance.rank);
    Text("CanvasMain.CanvasWealth.Label", "%d", alliance.wealth);
    _refreshJoin();
}

void ConsortiaNewViewFrame::_refreshJoin() {
    Enable("CanvasMain.ButtonRequest", !my<Player_Consortia>()->IsInAlliance());
}

void ConsortiaNewViewFrame::Server_RespConsortiaInfo(MSG_RESP_CONSORTIA_INFO* message) {
    // Unless the form is on top already, it is popped before Show opens it again.
    if (!_isTop()) FrameManager::m_pThis->PopFrame(this, false, true);
    Show(message->alliance, message->lastBattle);
}

void ConsortiaNewViewFrame::Server_RespConsortiaProclaim(MSG_RESP_CONSORTIAPROCLAIM* message) {
    // If the player has opened another alliance in the meantime, a late answer for the former one
    // is recognised by its id and dropped.
    if (!IsShow() || message->consortiaId != m_alliance.consortiaId) return;
    ScrollText("CanvasMain.CanvasNotice.LabelContent", std::string(message->notice()));
    Visible("#LabelNone", message->notice().empty());
    ShowHead(*Get<D_Canvas>("CanvasMain.CanvasLeader"), m_alliance.leaderHead, message->leaderUserId);
}

void ConsortiaNewViewFrame::_join() {
    constexpr int NoHall = 36159, Asked = 34410;
    // The checks run in order and the first that fails ends the method, so neither the invitation
    // nor the server is touched by a refused attempt.
    if (Refuse(!GetMainPlayer()->GetConsoritiaBuildingLevel(), NoHall) || IsBarredFromAlliances()) return;
    if (IsRefusedBy(m_alliance.memberCount, m_alliance.memberMax, m_alliance.joinPower)) return;
    if (!my<Player_Wealth>()->CheckName()) return;
    // The inviter is recorded as answered before the request is sent; the value is 0 if the player
    // came without an invitation.
    my<Player_Invitations>()->SetAnsweredConsortiaInvitation(m_invitedBy);
    RequestJoinConsortia(m_alliance.consortiaId, 0);
    if (IsAudit()) ShowMsg(Asked);
}
