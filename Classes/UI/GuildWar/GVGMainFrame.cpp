/*
 * Runs the controls that lie over the war map: goods, rank, timers, tasks, reports and the buttons
 * for a picked plot. _initUI() ties buttons to screens and operations, _initData() resets the
 * display and asks for fresh news, and Update() then drives the clocks and polls. The figures come
 * from GVGPlayer and Player_GVG, and the refresh methods here repaint one part each. Report ids
 * are remembered even while the frame is hidden, so that later answers can be compared with them.
 */
#include "Classes/UI/GuildWar/GVGMainFrame.h"

#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/GuildWar/GVGMapDots.h"
#include "Classes/UI/GuildWar/GVGRankFrame.h"
#include "Classes/UI/GuildWar/GVGThumbnailFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

constexpr const char* NewReports = "LeftBottomCanvas.BattleReportCanvas.BattleReportTipImg";

static GVGPlayer* world() { return GetGVGPlayer(); }

void GVGMainFrame::_initUI() {
    Click("RightBottomCanvas.HomeBtn", [this] { CloseUI(); });
    constexpr std::pair<const char*, const char*> Screens[] = {
        {"AttrCanvs.ForceCanvs", "GVGNobilityFrame"},
        {"AttrCanvs.CityProcessCanvs", "GVGCityProcessFrame"},
        {"RightBottomCanvas.InfoCanvs", "GVGConsortiaFrame"},
        {"LeftBottomCanvas.TaskCanvas", "GVGTaskFrame"},
    };
    for (const auto& [button, screen] : Screens) Click(button, [screen] { OpenScreen(screen); });
    Click("LeftBottomCanvas.RankCanvas",
          [] { GVGRankFrame::m_pThis->Show(E_GVGWorld(Player_GVG::m_pThis->GetGVGType())); });
    Click("LeftBottomCanvas.BattleReportCanvas.BattleReportImg", [this] {
        Visible(NewReports, false);
        RequestGVGBattleReportTip();  // so that what is read now isn't news any more
        GVGBattleReportFrame::m_pThis->Show(true);
    });
    Click("#CanvasDefense", [this] { Visible("#CanvasDefenseInfo", !Get("#CanvasDefenseInfo")->isVisible()); });
    _initSide();
    constexpr std::pair<const char*, E_GVG_OPERATE_TYPE> Buttons[] = {
        {"Favorite", Operate_Favorite}, {"Share", Operate_Share}, {"Sign", Operate_Sign},
        {"Fight", Operate_Fight},       {"Info", Operate_Info},   {"GiveUp", Operate_GiveUp},
        {"LevelUp", Operate_LevelUp},   {"Look", Operate_Look},   {"Entrust", Operate_Entrust},
        {"MakeOver", Operate_MakeOver}};
    for (const auto& [name, operation] : Buttons) {
        const std::string path = std::string("CanvasOperate.CanvasButton.") + name;
        Get(path)->setTag(operation);
        TouchOutside(path);
        Click(path, [this, operation] { _operate(operation); });
    }
}

void GVGMainFrame::_setText() {
    constexpr int Safe = 133070;
    TextId("CanvasOperate.CanvasInfo.CanvasProtect.Title", Safe);
    Get("RightCanvas.TeamSetCanvas.TeamMove.arrow")->setRotationY(IsArial() ? 180 : 0);
    // Button positions are recorded again only when the reading side is new. Clearing first keeps
    // one position per name, in the order of the list below.
    if (!m_readingSide.IsNew()) return;
    m_places.clear();
    for (const char* name : {"Fight", "Info", "GiveUp", "LevelUp", "Look", "Entrust", "MakeOver"})
        m_places.push_back(Get(std::string("CanvasOperate.CanvasButton.") + name)->getPosition());
}

void GVGMainFrame::_initData() {
    constexpr float Chat = 5, Reports = 15;
    // Known reports and seen marks belong to one user, so they are dropped when another has logged
    // in.
    if (m_lastUser != GetUserId()) {
        m_reports.clear();
        m_seenMarks.clear();
    }
    m_newReports = m_unfolded = 0;
    if (m_thumb) HideMapDots(*m_thumb);  // the dots may belong to the other war
    // The timers cover later polls; the first chat and report requests are sent directly below.
    m_chatPoll.Startup(Chat);
    m_reportPoll.Startup(Reports);
    _hidePanel();
    _showPage(false);
    UpdatePlayerResInfo();
    UpdateTeamCanvas();
    RefreshNobility();
    RefreshCityProcessTime();
    ReflashTaskRed();
    Visible(NewReports, false);
    RequestGVGBattleReportTip();
    RefreshMapTip(false);
    GVGChatFrame::m_pThis->Show();
    RequestGVGChatData(GVGChat_News);
}

// The team canvas is refreshed after the base class has settled the order of the frames, and the
// base's answer is passed on.
bool GVGMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame::RiseToTop(above, popped);
    UpdateTeamCanvas();
    return rises;
}

// Closing means leaving the war's world, not just hiding this frame.
void GVGMainFrame::CloseUI() {
    if (IsShow()) Player_GVG::m_pThis->ExitWorld();
}

void GVGMainFrame::Update(float seconds) {
    if (!IsShow()) return;
    if (auto* scene = world()->GetWorldScene()) scene->UpdateTime();
    UpdateTeamCanvas();
    _updateAvoidWarTime();
    _showDots();
    if (auto* map = GVGThumbnailFrame::m_pThis.Shown()) map->ReflashThumbnail();
    GVGChatFrame::m_pThis->Update(seconds);
    _poll(seconds);
    const bool isOver = !Player_GVG::m_pThis->IsActive(GVG_Present);
    if (isOver) GVGAlertFrame::m_pThis->Show(GVGAlert_Over);  // replaces any question that is open
}

void GVGMainFrame::_poll(float seconds) {
    // Without a picked plot and its buttons on show, lot is null and the plot timer isn't advanced
    // at all.
    const GVGLot* lot = IsShowOperatorBtn() ? world()->GetPickedLot() : nullptr;
    if (lot && m_poll.ToNextTime(seconds))
        RequestGVGLotInfo(lot->GetId(), lot->GetStamp(), Player_GVG::m_pThis->GetGVGType());
    if (m_chatPoll.ToNextTime(seconds)) RequestGVGChatData(GVGChat_News);
    // While the mark for new reports is visible there is nothing more to announce, so this timer
    // rests.
    if (!Get(NewReports)->isVisible() && m_reportPoll.ToNextTime(seconds)) RequestGVGBattleReportTip();
}

// ---- the alliance's goods

void GVGMainFrame::UpdatePlayerRes(GVG_RES_TYPE type) {
    // Area uses the fourth canvas, "AttrCanvs.Res4Canvs."; other types use their own number.
    // Numbers outside 1 to 4 have no canvas and are ignored.
    const int place = type == GVGRes_Area ? 4 : int(type);
    if (!IsShow() || place < 1 || place > 4) return;
    const std::string canvas = "AttrCanvs.Res" + std::to_string(place) + "Canvs.";
    const i32 amount = world()->GetResNum(type), most = world()->GetResMaxNum(type);
    // Area is a limit, not a stock: it is marked when more is held than allowed, and it shows no
    // hourly gain.
    if (type == GVGRes_Area) {
        Text(canvas + "Label", "%d/%d", amount, most);
        ShowLacking(*this, canvas + "Label", amount > most);
        return Text(canvas + "AddLabel", "");
    }
    // A negative amount is raised to 0 first, because -5 as a u32 would read 4294967291.
    Text(canvas + "Label", SimplifyNumber(u32(std::max(amount, 0))) + "/" + SimplifyNumber(u32(most)));
    Text(canvas + "AddLabel", SimplifyNumber(u32(world()->GetResAddNum(type)), "+") + "/h");
}

void GVGMainFrame::UpdatePlayerResInfo() {
    for (GVG_RES_TYPE type : {GVGRes_Food, GVGRes_Water, GVGRes_Stone, GVGRes_Area}) UpdatePlayerRes(type);
}

void GVGMainFrame::RefreshNobility() {
    const T_NobilityInfo* rank = IsShow() ? GetMainPlayer()->GetNobilibyInfo() : nullptr;
    if (!rank) return;
    Image("AttrCanvs.ForceCanvs.Image", rank->Icon);
    Image("AttrCanvs.ForceCanvs.ImgNobilityNum", rank->Icon1);
    // The dot tells that the last entry of WarAdd lies above the level the player has now. The
    // test for empty must come first, as back() needs an element.
    Visible("AttrCanvs.ForceCanvs.RedIocn",
            !rank->WarAdd.empty() && rank->WarAdd.back().level > GetMainPlayer()->GetGVGNobilityLvId());
}

void GVGMainFrame::RefreshCityProcessTime() {
    if (!IsShow()) return;
    int seconds = 0;
    // Takes the first time that isn't 0, rounded up: 0, 12.3, 40 gives 13. Rounding up keeps the
    // label visible during the last fraction of a second.
    for (float left : world()->GetProtection())
        if (!seconds) seconds = int(std::ceil(left));
    // In this mode the gate time replaces the protection time, even if it is 0 and so hides the
    // label.
    if (Player_GVG::m_pThis->IsGVGThorns()) seconds = int(world()->GetSurplusGateTime());
    Visible("AttrCanvs.CityProcessCanvs.SurpluseLabel", seconds > 0);
    if (seconds > 0) Text("AttrCanvs.CityProcessCanvs.SurpluseLabel", FormateTimeTrim(seconds, 2));
}

void GVGMainFrame::ReflashTaskRed() {
    if (!IsShow()) return;
    const auto waits = [](const GVGGuildTask& task) { return task.isComplete && !task.isTaken; };
    Visible("LeftBottomCanvas.TaskCanvas.RedIocn", std::ranges::any_of(world()->GetTasks(), waits));
}

void GVGMainFrame::ReflashBattleReportID(const MSG_RESP_GVG_REPORTID& news) {
    int isNew = 0;
    for (const auto& [list, kind] : {std::pair(news.own(), NewOfUser), {news.alliance(), NewOfAlliance}}) {
        // The old ids are moved out and the set is refilled from the answer. With 4 and 5 known, a
        // list of 5 and 6 makes 6 new and leaves 5 and 6 known.
        const std::set<u32> known = std::exchange(m_reports[kind], {});
        for (u32 report : list) {
            if (!known.contains(report)) isNew |= kind;
            m_reports[kind].insert(report);
        }
    }
    const bool isReading = GVGBattleReportFrame::m_pThis.Shown();
    // Kinds are combined as bits and pile up over several answers until TakeNewReports() collects
    // them. With the report screen open nothing is added, though the ids above are still stored.
    if (!isReading) m_newReports |= isNew;
    if (IsShow()) Visible(NewReports, isNew && !isReading);
}

// Reading also clears, so a second call returns 0 until further reports come in.
int GVGMainFrame::TakeNewReports() { return std::exchange(m_newReports, 0); }
