#include "Classes/UI/GuildWar/GVGMainFrame.h"

#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

static GVGPlayer* world() { return GetGVGPlayer(); }

void GVGMainFrame::_initUI() {
    BaseFrame::_initUI();
    if (!GetRoot()) return;
    Click("RightBottomCanvas.HomeBtn", [this] { CloseUI(); });
    constexpr std::pair<const char*, const char*> Screens[] = {
        {"AttrCanvs.ForceCanvs", "GVGNobilityFrame"},
        {"AttrCanvs.CityProcessCanvs", "GVGCityProcessFrame"},
        {"RightBottomCanvas.MapBtn", "GVGThumbnailFrame"},
        {"RightBottomCanvas.InfoCanvs", "GVGConsortiaFrame"},
        {"LeftBottomCanvas.BattleReportCanvas.BattleReportImg", "GVGBattleReportFrame"},
        {"LeftBottomCanvas.TaskCanvas", "GVGTaskFrame"},
        {"LeftBottomCanvas.RankCanvas", "GVGRankFrame"},
    };
    for (const auto& [button, screen] : Screens) Click(button, [screen] { OpenScreen(screen); });

    ForEach("RightCanvas.TeamSetCanvas.TeamMin%d", 1, GVGPlayer::Teams, [this](D_Canvas& row, int team) {
        row.OnClick([this, team](D_Control*) {
            _hidePanel();
            world()->LocationToLineup(u8(team));
        });
        row.Click("ReturnBtn", [team] {
            if (const GVGLineup* lineup = world()->GetGVGLineup(u8(team))) lineup->ReturnHome();
        });
    });
    constexpr std::pair<const char*, E_GVG_OPERATE_TYPE> Buttons[] = {
        {"Favorite", Operate_Favorite}, {"Share", Operate_Share}, {"Sign", Operate_Sign},
        {"Fight", Operate_Fight},       {"Info", Operate_Info},   {"GiveUp", Operate_GiveUp},
        {"LevelUp", Operate_LevelUp},   {"Look", Operate_Look},   {"Entrust", Operate_Entrust},
        {"MakeOver", Operate_MakeOver}};
    for (const auto& [name, operation] : Buttons) {
        const std::string path = std::string("CanvasOperate.CanvasButton.") + name;
        Get(path)->setTag(operation);
        Click(path, [this, operation] { _operate(operation); });
        if (operation != Operate_Favorite && operation != Operate_Share && operation != Operate_Sign)
            m_places.push_back(Get(path)->getPositionX());
    }
}

void GVGMainFrame::_initData() {
    BaseFrame::_initData();
    m_isOver = false;
    _hidePanel();
    UpdatePlayerResInfo();
    UpdateTeamCanvas();
    RefreshNobility();
    RefreshCityProcessTime();
    ReflashTaskRed();
    Visible("LeftBottomCanvas.BattleReportCanvas.BattleReportTipImg", false);
    RequestGVGBattleReportTip();
}

bool GVGMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame::RiseToTop(above, popped);
    UpdateTeamCanvas();
    return rises;
}

bool GVGMainFrame::KeyBackClick() {
    if (IsShowOperatorBtn())
        _hidePanel();
    else
        CloseUI();
    return true;
}

void GVGMainFrame::CloseUI() {
    if (IsShow()) Player_GVG::m_pThis->ExitWorld();
}

void GVGMainFrame::Update(float seconds) {
    if (!IsShow()) return;
    if (auto* scene = world()->GetWorldScene()) scene->UpdateTime();
    UpdateTeamCanvas();
    _updateAvoidWarTime();
    const GVGLot* lot = world()->GetPickedLot();
    if (IsShowOperatorBtn() && lot && m_poll.ToNextTime(seconds))
        RequestGVGLotInfo(lot->GetId(), lot->GetStamp(), Player_GVG::m_pThis->GetGVGType());
    if (!Player_GVG::m_pThis->IsActive(GVG_Present)) _endWar();
}

// He is told, and goes home as soon as he has read it.
void GVGMainFrame::_endWar() {
    constexpr int IsOver = 133067;
    if (!std::exchange(m_isOver, true)) return AlertSimpleFrame::m_pThis->Show(68, IsOver);
    if (!AlertSimpleFrame::m_pThis->IsShow()) CloseUI();
}

// ---- what the alliance has

void GVGMainFrame::UpdatePlayerRes(GVG_RES_TYPE type) {
    const int place = type == GVGRes_Area ? 4 : int(type);
    if (!IsShow() || place < 1 || place > 4) return;
    const std::string canvas = "AttrCanvs.Res" + std::to_string(place) + "Canvs.";
    const i32 amount = world()->GetResNum(type), most = world()->GetResMaxNum(type);
    if (type == GVGRes_Area) {
        Text(canvas + "Label", "%d/%d", amount, most);
        Get<D_Label>(canvas + "Label")
            ->setColor(amount > most ? engine::Color{255, 0, 0} : engine::Color{255, 255, 255});
        return Text(canvas + "AddLabel", "");
    }
    Text(canvas + "Label", SimplifyNumber(u32(std::max(amount, 0))) + "/" + SimplifyNumber(u32(most)));
    Text(canvas + "AddLabel", SimplifyNumber(u32(world()->GetResAddNum(type)), "+") + "/h");
}

void GVGMainFrame::UpdatePlayerResInfo() {
    for (GVG_RES_TYPE type : {GVGRes_Food, GVGRes_Water, GVGRes_Stone, GVGRes_Area}) UpdatePlayerRes(type);
}

void GVGMainFrame::RefreshNobility() {
    const T_NobilityInfo* rank = IsShow() ? GetMainPlayer()->GetNobilibyInfo() : nullptr;
    if (rank) Image("AttrCanvs.ForceCanvs.Image", rank->Icon);
}

void GVGMainFrame::RefreshCityProcessTime() {
    if (!IsShow()) return;
    int seconds = 0;
    for (float left : world()->GetProtection())
        if (!seconds) seconds = int(std::ceil(left));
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
    std::set<u32> reports;
    for (const auto& list : {news.own(), news.alliance()})
        for (u32 report : list) reports.insert(report);
    const bool isNew = !std::ranges::includes(m_reports, reports);
    m_reports = std::move(reports);
    if (IsShow()) Visible("LeftBottomCanvas.BattleReportCanvas.BattleReportTipImg", isNew);
}

// ---- the line-ups

void GVGMainFrame::UpdateTeamCanvas() {
    if (!IsShow()) return;
    ForEach("RightCanvas.TeamSetCanvas.TeamMin%d", 1, GVGPlayer::Teams, [](D_Canvas& row, int team) {
        const GVGLineup* lineup = world()->GetGVGLineup(u8(team));
        if (!lineup) return;
        Player_GVG::UpdateStatusImg(row.Get<D_Image>("State"), *lineup);
        row.Text("Name", lineup->GetName());
        row.Visible({{"Entrust", lineup->isEntrusted}, {"ReturnBtn", lineup->GetStatus() == Lineup_Field}});
        GVGPlayer::UpdateLineUpStrength(row.Get<D_ProgressEx>("ProPower"), *lineup);
        const int left = lineup->IsMoving() ? int(std::ceil(lineup->GetMoveTime())) : 0;
        row.Text("Time", left > 0 ? FormateTime(u32(left), Time_Seconds, true) : "");
    });
}
