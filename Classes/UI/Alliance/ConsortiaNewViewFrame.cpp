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
    m_invitedBy = 0;
    BaseFrame2::Show();
    RequestConsortiaProclaim(m_alliance.consortiaId);
    _refreshInfo();
}

static void grow(D_Control& control, float x, float y) {
    const engine::Size size = control.getContentSize();
    control.setContentSize({size.width + x, size.height + y});
}

// The layout also has buttons for members. Those for others take the free column, and the window ends below the button
// to join.
void ConsortiaNewViewFrame::_closeGaps() {
    D_Control* ground = GetControl("CanvasBg.Ground");
    if (!ground) return;
    auto *row = Get<D_Canvas>("CanvasMain.CanvasButtons"), *members = row->Get<D_Canvas>("ButtonMember");
    const float free = Get("CanvasMain.ButtonRequest")->getPositionY() - row->getPositionY();
    grow(*ground, 0, -free);
    m_groundY = ground->getPositionY() + free;
    const float wider = Get("CanvasBg.ButtonHonor")->getContentSize().width - members->getContentSize().width;
    grow(*members, wider, 0);
    for (D_Control* part : members->GetControls()) grow(*part, wider, 0);
}

// Runs with the texts, because a change to or from the right-to-left language puts all controls back.
void ConsortiaNewViewFrame::_placeButtons() {
    D_Control* ground = GetControl("CanvasBg.Ground");
    if (!ground) return;
    D_Control *battles = Get("CanvasBg.ButtonHonor"), *rank = Get("CanvasBg.ButtonRank");
    auto *row = Get<D_Canvas>("CanvasMain.CanvasButtons"), *members = row->Get<D_Canvas>("ButtonMember");
    ground->setPositionY(m_groundY);
    const auto placeOf = [column = Get<D_Canvas>("CanvasMain.CanvasRighButtons")](const char* name, D_Control* button) {
        const D_Control* place = column->Get(name);
        const engine::Size room = place->getContentSize(), size = button->getContentSize();
        return engine::Point(column->getPositionX() + place->getPositionX() + (room.width - size.width) / 2,
                             column->getPositionY() + place->getPositionY() + (room.height - size.height) / 2);
    };
    battles->setPosition(placeOf("ButtonTask", battles));
    rank->setPosition(placeOf("ButtonTech", rank));
    const engine::Point place = placeOf("ButtonDiscount", members);
    row->setPosition(place.x - members->getPositionX(), place.y - members->getPositionY());
}

void ConsortiaNewViewFrame::_initUI() {
    auto* buttons = Get<D_Canvas>("CanvasMain.CanvasButtons");
    for (D_Control* button : buttons->GetControls()) button->setVisible(button->GetName() == "ButtonMember");
    Tool_forceDoLayout(buttons, 17);
    Visible({{"CanvasBg.ButtonSignIn", false},
             {"CanvasBg.ButtonDonate", false},
             {"CanvasBg.ButtonPet", false},
             {"CanvasMain.ButtonRequest", true},
             {"CanvasMain.ButtonTerritory", false},
             {"CanvasMain.CanvasRighButtons", false},
             {"CanvasMain.CanvasWealthSelf", false},
             {"CanvasMain.CanvasWealth.ImageAdd", false}});
    _closeGaps();
    Click("#ButtonClose", [this] { Close(false); });
    Click("CanvasMain.CanvasButtons.ButtonMember", [this] {
        ConsortiaNewMemberFrame::m_pThis->Show(m_alliance.consortiaId, true);
        ConsortiaNewMemberFrame::m_pThis->RefreshMemberCount(m_alliance.memberCount, m_alliance.memberMax);
    });
    Click("CanvasBg.ButtonHonor", [this] { ConsortiaNewHonorFrame::m_pThis->Show(m_lastBattle, true); });
    Click("CanvasBg.ButtonRank", [] { ConsortiaRankFrame::m_pThis->Show(true); });
    Click("CanvasMain.ButtonRequest", &ConsortiaNewViewFrame::_join);
}

void ConsortiaNewViewFrame::_initData() { Listen(AllianceChanged, &ConsortiaNewViewFrame::_refreshJoin); }

void ConsortiaNewViewFrame::_setText() {
    Text("#LabelNone", "(%s)", GetTextInfo(Phrase::NothingYet));
    _placeButtons();
}

void ConsortiaNewViewFrame::_refreshInfo() {
    constexpr int AsksFirst = 216, OpenToAll = 217, Rank = 1202;
    const MSG_RESP_RANKCONSORTIA_TEMP& alliance = m_alliance;
    ShowAlliance(*Get<D_Canvas>("CanvasMain.CanvasInfo"), alliance);
    Text("CanvasMain.CanvasInfo.LabelPower", "%d", alliance.power);
    ShowHead(*Get<D_Canvas>("CanvasMain.CanvasLeader"), alliance.leaderHead, 0);  // the notice brings the leader's id
    Text("CanvasMain.CanvasLeader.LabelName", PlainText(TextOf(alliance.leaderName)));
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
    if (!_isTop()) FrameManager::m_pThis->PopFrame(this, false, true);
    Show(message->alliance, message->lastBattle);
}

void ConsortiaNewViewFrame::Server_RespConsortiaProclaim(MSG_RESP_CONSORTIAPROCLAIM* message) {
    if (!IsShow() || message->consortiaId != m_alliance.consortiaId) return;
    ScrollText("CanvasMain.CanvasNotice.LabelContent", std::string(message->notice()));
    Visible("#LabelNone", message->notice().empty());
    ShowHead(*Get<D_Canvas>("CanvasMain.CanvasLeader"), m_alliance.leaderHead, message->leaderUserId);
}

void ConsortiaNewViewFrame::_join() {
    constexpr int NoHall = 36159, Asked = 34410;
    if (Refuse(!GetMainPlayer()->GetConsoritiaBuildingLevel(), NoHall) || IsBarredFromAlliances()) return;
    if (IsRefusedBy(m_alliance.memberCount, m_alliance.memberMax, m_alliance.joinPower)) return;
    if (!my<Player_Wealth>()->CheckName()) return;
    my<Player_Invitations>()->SetAnsweredConsortiaInvitation(m_invitedBy);
    RequestJoinConsortia(m_alliance.consortiaId, 0);
    if (IsAudit()) ShowMsg(Asked);
}
