/*
 * Presents the player's alliance and opens the windows for its log, members, votes, donations,
 * tasks and more. Its data is read afresh from the player's MSG_RESP_CONSORTIAMYSELF through
 * own(), so nothing is cached here. _initData subscribes to events and requests new data, and
 * later events and alliance news lead to Refresh or to one of its smaller parts. News that the
 * player is out of the alliance removes the screen.
 */
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GuildTask.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaLogFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewCreateFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewDiscountFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewDonateFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewHonorFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMemberFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewRecommendFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewRecruitFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewSearchFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewTechFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewVoteFrame.h"
#include "Classes/UI/Alliance/ConsortiaPetListFrame.h"
#include "Classes/UI/Alliance/ConsortiaRankFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/FrameManager.h"
#include "platform/Track.h"

// Both pointers are dereferenced unchecked, so the main player and its alliance message must exist
// before this is called.
static MSG_RESP_CONSORTIAMYSELF& own() { return *GetMainPlayer()->GetConsortiaMySelf(); }

// Tells whether a task box is waiting to be taken. The search finds the first box that needs more
// points than the alliance has, and its index is the number of boxes reached; this relies on
// ascending counts. With boxes at 100, 200 and 300 and 250 points, 2 are reached, so the result
// can be true while boxTaken is 0 or 1. If no box lies beyond the points, the index is the table's
// size.
static bool hasTaskBox() {
    const ConsortiaTechInfo tech = own().tech;
    const auto isBeyond = [&](const T_ConsortiaTaskReward& box) { return u32(box.count) > tech.taskPoints; };
    const auto& boxes = StaticDB::GetConsortiaTaskBoxRewards();
    const auto reached = std::ranges::find_if(boxes, isBeyond) - boxes.begin();
    return own().IsIn() && tech.boxReady && (tech.state == 0 || tech.state == 2) && tech.boxTaken < reached;
}

// True until the player has bought today's gift; a new day's begins some minutes late.
static bool hasBargain() {
    constexpr u8 Bought = 2;
    constexpr int Opens = 300;
    // State is a set of bits: 2 and 3 count as bought, 1 does not. At exactly 300 the gift is not
    // open yet.
    return !(own().bargain.state & Bought) && ServerTimeOfDay() > Opens;
}

// Tells a member who sees the screen when the posts change; other news only refresh it.
static const OnConsortiaNews s_news({News_Any}, [](const auto& news) {
    ConsortiaNewMainFrame* screen = ConsortiaNewMainFrame::m_pThis.Shown();
    if (!screen) return;
    screen->Refresh();
    // A new leader concerns the whole alliance, but another post is announced just to the player
    // who got it.
    if (news.kind == News_Leader || (news.kind == News_Post && news.user == GetUserId()))
        AlertFrame::m_pThis->Show(Alert_AllianceBroadcast2, true);
});
static const OnConsortiaNews s_out({News_Out}, [](const auto&) {
    // Other screens may cover this one: at home its own windows, elsewhere a battle, which has to come to its end.
    const bool isAtHome = GameLogic::m_pThis->GetState() == State_HomeCity;
    if (ConsortiaNewMainFrame* screen = ConsortiaNewMainFrame::m_pThis.existing())
        FrameManager::m_pThis->PopFrame(screen, isAtHome, true);
});

void ConsortiaNewMainFrame::Show() {
    // Returning here leaves this screen unshown, as BaseFrame2::Show is not reached.
    if (own().consortiaId == MSG_RESP_CONSORTIAMYSELF::None) return ConsortiaNewRecommendFrame::m_pThis->Show(1, true);
    BaseFrame2::Show();
    SetShadeVisible(true, true);
}

void ConsortiaNewMainFrame::Close(bool animated) {
    BaseFrame2::Close(animated);
    DoCheckNotify(true);
}

void ConsortiaNewMainFrame::_initUI() {
    const auto donate = [] { ConsortiaNewDonateFrame::m_pThis->Show(1, true); };
    Click("#ButtonClose", [this] { Close(false); });
    Click("CanvasMain.CanvasButtons.ButtonSearch", [] { ConsortiaNewSearchFrame::m_pThis->Show(true); });
    Click("CanvasMain.CanvasButtons.ButtonLog", &ConsortiaNewMainFrame::_openLog);
    Click("CanvasMain.CanvasButtons.ButtonMember", [] { ConsortiaNewMemberFrame::m_pThis->Show(-1, true); });
    Click("CanvasMain.CanvasButtons.ButtonVote", [] { ConsortiaNewVoteFrame::m_pThis->Show(true); });
    Click("CanvasMain.CanvasButtons.ButtonRecruit", [] { ConsortiaNewRecruitFrame::m_pThis->Show(true); });
    Click("CanvasMain.CanvasButtons.ButtonSetup", [] { ConsortiaNewCreateFrame::m_pThis->Show(true); });
    // The results are read at the click, so the window gets those of the latest alliance message.
    Click("CanvasBg.ButtonHonor", [] { ConsortiaNewHonorFrame::m_pThis->Show(own().lastBattle, true); });
    Click("CanvasBg.ButtonPet", [] { ConsortiaPetListFrame::m_pThis->Show(true); });
    Click("CanvasBg.ButtonRank", [] { ConsortiaRankFrame::m_pThis->Show(true); });
    Click("CanvasBg.ButtonSignIn", [] {
        // Keeps a second click from sending another request once the check-in is recorded.
        if (!my<Player_Consortia>()->IsCheckedIn()) RequestConsortiaCheckIn();
    });
    Click("CanvasBg.ButtonDonate", donate);
    Click("CanvasMain.CanvasWealth.ImageAdd", donate);
    Click("CanvasMain.CanvasRighButtons.ButtonTask", &ConsortiaNewMainFrame::_openTasks);
    Click("CanvasMain.CanvasRighButtons.ButtonTech", [] { ConsortiaNewTechFrame::m_pThis->Show(true); });
    Click("CanvasMain.CanvasRighButtons.ButtonDiscount", [] { ConsortiaNewDiscountFrame::m_pThis->Show(); });
    Click("CanvasMain.ButtonTerritory", &ConsortiaNewMainFrame::_goToCity);
    Visible({{"CanvasBg.ButtonPet", true}, {"CanvasMain.ButtonRequest", false}});
}

void ConsortiaNewMainFrame::_setText() { Text("#LabelNone", "(%s)", GetTextInfo(Phrase::NothingYet)); }

void ConsortiaNewMainFrame::_initData() {
    StepManager::m_pThis->CheckGuideByFormShow(Guide_MyConsortia);
    Listen(DayBegun, &ConsortiaNewMainFrame::Refresh);
    Listen(AllianceWealthChanged, [this] { _refreshWealth(); });
    // Checked per frame because hasBargain also depends on the time of day, which can make it true
    // without any alliance news.
    Listen(FramePassed, [this] { _refreshButtonDiscount(); });
    Listen(AllianceChanged, &ConsortiaNewMainFrame::Refresh);
    RequestConsortiaMySelf();
    RequestConsortiaAuthUser(0);
    // The tip starts hidden and waits for Server_RespConsortiaAuthUser, so that applicants from an
    // earlier visit don't show. The right-hand buttons start hidden too, until Refresh has looked
    // at the tech state.
    _refreshRedTip("CanvasMain.CanvasButtons.ButtonLog", false);
    Visible("CanvasMain.CanvasRighButtons", false);
    Refresh();
}

bool ConsortiaNewMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    if (_isTop()) Refresh();  // news may have come while a full screen covered this one
    return rises;
}

// Events can arrive while the screen is hidden, so the call then does nothing. The next time the
// screen is on top, RiseToTop catches up.
void ConsortiaNewMainFrame::Refresh() {
    constexpr u32 NoServices = 5;
    if (!IsShow()) return;
    _refreshInfo();
    _refreshWealth();
    _refreshButtonSignIn();
    _refreshButtonTask();
    _refreshButtonDiscount();
    // State 5 hides the whole column, and with it the task button, which is why _openTasks has no
    // case for 5.
    Visible("CanvasMain.CanvasRighButtons", own().tech.state != NoServices);
}

void ConsortiaNewMainFrame::_refreshInfo() {
    constexpr int AsksFirst = 216, OpenToAll = 217, Rank = 1202;
    const MSG_RESP_CONSORTIAMYSELF& alliance = own();
    ShowBanner(*this, "CanvasMain.CanvasInfo.ImageFlag", alliance.bannerId);
    Text("CanvasMain.CanvasInfo.LabelName", PlainText(alliance.name()));
    Text("CanvasMain.CanvasInfo.LabelCount", "%d/%d", alliance.memberCount, alliance.memberMax);
    Text("CanvasMain.CanvasInfo.LabelPower", "%d", alliance.power);
    ShowHead(*Get<D_Canvas>("CanvasMain.CanvasLeader"), alliance.leaderHead, alliance.leaderUserId);
    Text("CanvasMain.CanvasLeader.LabelName", PlainText(alliance.leaderName()));
    ScrollText("CanvasMain.CanvasNotice.LabelContent", std::string(alliance.notice()));
    Visible("#LabelNone", alliance.notice().empty());
    Text("CanvasMain.CanvasCondition.LabelPower", "%d", alliance.joinPower);
    TextId("CanvasMain.CanvasCondition.LabelCheck", alliance.needAudit ? AsksFirst : OpenToAll);
    Text("CanvasBg.ButtonRank.Label", "%s %d", GetTextInfo(Rank), alliance.rank);
    Visible({{"CanvasMain.CanvasButtons.ButtonVote", alliance.voteOpen == 1},
             {"CanvasMain.CanvasButtons.ButtonSetup", alliance.Manages()}});
    // Comes after the vote and setup buttons got their visibility, so the row is placed with that
    // settled.
    PlaceRow(Get<D_Canvas>("CanvasMain.CanvasButtons"), 17);
}

// Kept apart from _refreshInfo so that AllianceWealthChanged can update these two numbers alone.
void ConsortiaNewMainFrame::_refreshWealth() {
    Text("CanvasMain.CanvasWealthSelf.Label", "%d", my<Player_Wealth>()->GetConsortiaWealth());
    Text("CanvasMain.CanvasWealth.Label", "%d", own().wealth);
}

void ConsortiaNewMainFrame::_refreshButtonSignIn() {
    constexpr int CheckedIn = 1826, CheckIn = 1840;
    const bool isDone = my<Player_Consortia>()->IsCheckedIn();
    TextId("CanvasBg.ButtonSignIn.Label", isDone ? CheckedIn : CheckIn);
    // An empty list removes the effects after the check-in. The button also stops taking touches,
    // in addition to the test in its click handler.
    Get("CanvasBg.ButtonSignIn.Image")->ResetEffectTags(isDone ? std::vector<u16>{} : std::vector<u16>{547, 548});
    Get("CanvasBg.ButtonSignIn")->SetTouchEnable(!isDone);
}

void ConsortiaNewMainFrame::_refreshButtonTask() {
    constexpr u16 Glow = 376;
    Get("CanvasMain.CanvasRighButtons.ButtonTask.Image")
        ->ResetEffectTags(hasTaskBox() ? std::vector{Glow} : std::vector<u16>{});
}

void ConsortiaNewMainFrame::_refreshButtonDiscount() {
    if (IsShow()) _refreshRedTip("CanvasMain.CanvasRighButtons.ButtonDiscount", hasBargain());
}

void ConsortiaNewMainFrame::Server_RespConsortiaAuthUser(MSG_RESP_CONSORTIAAUTHUSER* applicants) {
    // The tip needs at least one applicant and a player who manages the alliance; ordinary members
    // don't see it.
    if (IsShow()) _refreshRedTip("CanvasMain.CanvasButtons.ButtonLog", applicants->totalCount >= 1 && own().Manages());
}

void ConsortiaNewMainFrame::_openLog() {
    // The red tip doubles as the stored answer about applicants, so a change in when it shows also
    // changes which tab opens: 2 with the tip, otherwise 1.
    const bool hasApplicants = Get("CanvasMain.CanvasButtons.ButtonLog.CanvasRedTip")->isVisible();
    ConsortiaLogFrame::m_pThis->Show(hasApplicants ? 2 : 1);
}

void ConsortiaNewMainFrame::_openTasks() {
    constexpr int Resting = 116760, Over = 116812;
    const u32 state = own().tech.state;
    // The second test is skipped once the first has refused, so one message appears at most. State
    // 1 is refused as resting, 3 and 4 as over; 0 and 2 open the tasks, the same two states in
    // which hasTaskBox can be true.
    if (!Refuse(state == 1, Resting) && !Refuse(state == 3 || state == 4, Over))
        ConsortiaNewTaskFrame::m_pThis->Show(true);
}

void ConsortiaNewMainFrame::_goToCity() {
    if (!my<Player_Consortia>()->GoToConsortiaDomain()) return Close(false);  // the player came from the Domain
    // Reached just when GoToConsortiaDomain succeeded, so a mere closing of the screen is not
    // tracked.
    NC::Notify(Track::AllianceCityEntered);
}
