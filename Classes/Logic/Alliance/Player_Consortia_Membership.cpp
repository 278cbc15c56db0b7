// What the server answers to founding, joining, leading and leaving an alliance.
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewRecruitFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewViewFrame.h"
#include "Classes/UI/Alliance/MyConsortiaCheckInAlertFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "platform/Track.h"

constexpr int Asked = 34410, Welcome = 36036;

// ---- founding and joining

HANDLER(2205, RespCreateConsortia, MSG_RESP_CREATECONSORTIA) {
    ToastFor(int(m->result), {{0, 36029}, {1, 36030}, {2, 36031}, {3, 36032}, {4, 36033}, {5, 36034}, {6, 36035}});
    // The table has a text for 0 too, so success is also announced; only the building of the new
    // record is left to success alone.
    if (m->result) return;
    Player* player = my<Player>();
    MSG_RESP_CONSORTIAMYSELF& own = *player->GetConsortiaMySelf();
    // Empties the record first, so nothing of an earlier alliance stays in fields that the answer
    // doesn't bring. The lines below then describe an alliance whose only member is its leader.
    own = {};
    own.consortiaId = i32(m->consortiaId);
    own.leaderUserId = GetUserId();
    own.post = Post_Leader;
    own.power = player->GetBattlePower();
    own.joinPower = m->joinPower;
    own.bannerId = m->bannerId;
    own.needAudit = m->needAudit;
    own.unnamed352 = m->unnamed316;
    own.rank = m->rank;
    own.memberCount = 1;
    own.domain.defenceLevel = 1;
    own.SetName(m->name());
    own.SetNotice(m->notice());
    // If the table has no row for level 1, memberMax keeps the value that emptying the record gave
    // it.
    if (const T_ConsortiaLevelInfo* level = StaticDB::GetConsortiaLvlInfo(1)) own.memberMax = i16(level->LeaguerNum);
    player->UpdateConsortiaBuilding();
    if (GameLogic::m_pThis->GetState() == State_HomeCity) ConsortiaNewMainFrame::m_pThis->Show();
    StepManager::m_pThis->PushGuideDelayCheck(Guide_ConsortiaActivity);
}

// Does nothing if the card isn't open, so neither text appears then. If the card asks for an audit
// and the player is still without an alliance, the application waits: Asked is shown and the card
// stays. If the player is already in, Welcome is shown even for an audit card, the card closes and
// its invitation is removed.
static void closeView() {
    ConsortiaNewViewFrame* view = ConsortiaNewViewFrame::m_pThis;
    if (!view->IsShow()) return;
    const bool waits = view->IsAudit() && !GetMainPlayer()->GetConsortiaMySelf()->IsIn();  // the card may be old
    ShowMsg(waits ? Asked : Welcome);
    if (waits) return;
    FrameManager::m_pThis->PopFrame(view, false, true);
    my<Player_Invitations>()->RemoveAnsweredConsortiaInvitation();
}

HANDLER(2229, RespJoinConsortia, MSG_RESP_JOINCONSORTIA2) {
    enum { Joined = 0, MustWait = 3 };
    ToastFor(int(m->result), {{1, 36037}, {2, 36038}, {3, 36039}, {4, Asked}, {5, 115138}});
    // Result 3 has no text in the table; it only starts the wait, which also holds back the
    // recommendation in _consortiaRecommondUpdate.
    if (m->result == MustWait) my<Player_Timers>()->GetTimers().consortiaJoin = float(m->cooldown);
    if (m->result != Joined) return;
    // Runs for result 0 only, yet the application may still be waiting for an audit; closeView
    // tells the two apart.
    closeView();
    if (BaseFrame* list = FrameManager::m_pThis->GetShown("ConsortiaNewRecommendFrame"))
        FrameManager::m_pThis->PopFrame(list, true, true);
    RequestFunctionState();
    NC::Notify(Track::FbAlliance);
    if (GameLogic::m_pThis->GetState() == State_HomeCity) ConsortiaNewMainFrame::m_pThis->Show();
}

HANDLER(2376, RespConsortiaJoinFromRecruitment, MSG_RESP_CONSORTIA_JOIN_FROM_RECRUITMENT) {
    // The codes are numbered differently from RespJoinConsortia: the wait is 4 here and 3 there,
    // and text 36037 belongs to 5 here and 1 there. The two tables can't be shared.
    enum { Joined = 0, MustWait = 4 };
    ToastFor(m->result, {{3, 36038}, {4, 36039}, {5, 36037}});
    if (m->result == MustWait) my<Player_Timers>()->GetTimers().consortiaJoin = float(m->cooldown);
    if (m->result == Joined) NC::Notify(Track::FbAlliance);
}

HANDLER(2382, RespConsortiaGuildRecommend, MSG_RESP_GUILD_RECOMMEND) {
    ToastFor(m->result, {{1, 36032}});
    if (!m->result) NC::Notify(AllianceRecommended, m->alliance, m->lastBattle, m->leader);
}

HANDLER(2255, RespConsortiaInvitePlayer, MSG_RESP_CONSORTIAINVITEPLAYER) {
    ToastFor(m->result, {{0, 34650}, {1, 34397}, {2, 36177}, {3, 34655}, {4, 34651}, {5, 34652}, {6, 34654}});
}

// ---- leading and leaving

// Closes guides about the alliance, and ends battles that the player fights for it: they could no longer be completed.
static const OnConsortiaNews s_out({News_Out}, [](const auto&) {
    constexpr std::array Stories{Guide_MyConsortia,   Guide_ConsortiaActivity, Guide_ConsortiaBuff,
                                 Guide_AllianceShop,  Guide_AllianceRecruit,   Guide_AllianceHero,
                                 Guide_AllianceDefend};
    StepManager* guide = StepManager::m_pThis;
    // A guide outside this list runs on, since it doesn't need the alliance.
    if (guide->IsGuide() && std::ranges::count(Stories, guide->GetCurrent())) guide->Pause();
    constexpr int Left = 922406;
    ShowMsg(Left);
    const auto state = GameLogic::m_pThis->GetState();
    if (state == State_TorchBattle || state == State_NgbBuildingBattle)
        AlertFrame::m_pThis->Show(Alert_AllianceBroadcast, true);
});

HANDLER(2211, RespEditConsortia, MSG_RESP_EDITCONSORTIA) {
    ToastFor(int(m->result), {{0, 36040}, {1, 36041}, {2, 36035}});
}
HANDLER(2308, RespEditConsortiaName, MSG_RESP_EDITCONSORTIANAME) {
    ToastFor(int(m->result), {{0, 36040}, {1, 36030}, {3, 34782}, {4, 36031}});
}
HANDLER(2215, RespConsortiaDelMember, MSG_RESP_CONSORTIADELMEMBER) {
    ToastFor(int(m->result), {{1, 36170}, {2, 36169}, {3, 44045}, {4, 34603}, {5, 36240}});
}
HANDLER(2220, RespConsortiaSetJob, MSG_RESP_CONSORTIASETJOB) { ToastFor(int(m->result), {{1, 36181}}); }
HANDLER(2294, RespConsortiaError, MSG_RESP_CONSORTISERVERERROR) { ToastFor(int(m->result), {{1, 34245}}); }

HANDLER(2213, RespConsortiaPresent, MSG_RESP_CONSORTIAPRESENT) {
    constexpr int Items = 2, NoRoom = 34785;
    // Result 1 means a lack of room only for this kind, so it is handled before the table, which
    // has no entry for 1.
    if (m->kind == Items && m->result == 1) return ShowMsg(NoRoom);
    ToastFor(m->result, {{0, 110077}, {2, 115152}});
}

HANDLER(2310, RespConsortiaCheckIn, MSG_RESP_CONSORTIACHECKIN) {
    ToastFor(int(m->result), {{3, 115152}});
    if (m->result) return;
    // The flag and the wealth are set before the screens are refreshed, so the new values are in
    // place when they are read.
    my<Player_Consortia>()->SetCheckedIn(true);
    my<Player_Wealth>()->SetConsortiaWealth(m->wealth);
    ConsortiaNewMainFrame::m_pThis->Refresh();
    MyConsortiaCheckInAlertFrame::m_pThis->Show(true);
}

HANDLER(2371, RespConsortiaRecruiMentPublish, MSG_RESP_CONSORTIA_RECRUITMENT_PUBLISH) {
    ToastFor(m->result, {{0, 115087}, {2, 115088}, {5, 115089}});
    if (m->result) return;
    ConsortiaNewRecruitFrame::m_pThis->OnPublished();
    RequestConsortiaRecruiMentInfo(0);
    ConsortiaNewMainFrame::m_pThis->Refresh();
}

// ---- a player without an alliance gets one recommended, once after a login

void Player_Consortia::_consortiaRecommondUpdate(float) {
    // Patience counts calls, not seconds; the parameter isn't used. From 0, the 120th call brings
    // the counter to 120 and returns, and the 121st is the first to go on to the checks below.
    constexpr int Patience = 120, Done = -1;
    constexpr size_t Busy = 3;
    Player* player = my<Player>();
    int& updates = player->GetTimers().consortiaRecommendation;
    if (updates == Done || updates < Patience) {
        // Adds 1 while counting and 0 once the counter is Done, so -1 never climbs back towards
        // Patience.
        updates += updates != Done;
        return;
    }
    FrameManager* screens = FrameManager::m_pThis;
    // A return from here on leaves the counter at 120, so the checks are repeated with each update
    // until the moment suits: no popup or guide, fewer than three frames, the home city in view
    // and the chat folded.
    if (screens->IsShowPop() || screens->GetShowFrames().size() >= Busy || StepManager::m_pThis->IsGuide()) return;
    if (GameLogic::m_pThis->GetState() != State_HomeCity || ChatFrame::m_pThis->IsExpanded()) return;
    if (IsInAlliance() || player->GetTimers().consortiaJoin > 0 || !player->GetConsoritiaBuildingLevel()) return;
    // Set before the request goes out, so the next update can't send a second one.
    updates = Done;
    RequestConsortiaGuildRecommend();
}
