// The plan of what he brings into the common base: buildings from a list, moved on the map, and those who serve there.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Coop/GuardPlayer.h"
#include "Classes/Logic/Coop/TeamBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/GuardScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Hero/HeroNewTowerFrame.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Plans = 3, Kinds = 5;

static UserLocalData* saved() { return UserLocalData::s_pInstance; }
static GuardPlayer* guard() { return GetGuardPlayer(); }

static Building* pickedUp() {
    GameObject* object = guard()->GetPickedUp();
    return object && object->type == Object_Building ? static_cast<Building*>(object) : nullptr;
}

// Whatever is being moved stands at once.
static void settle() {
    if (GuardScene* scene = SceneManager::GetInstance()->GetGuardSceneInstance()) scene->NodeMoveEnd(false);
}

void TeamDefendFrame::_initEditor() {
    ForEach("#CanvasBuild.ItemCanvas%d", 0, Kinds - 1,
            [](D_Canvas& cell, int) { cell.OnClick([](D_Control* kind) { guard()->Lay(u16(kind->getTag())); }); });
    Click("#BtnRest", [] { guard()->SetLayout({}); });
    Click("#BtnRotate", [] {
        settle();
        guard()->Turn();
    });
    Click("#BtnSave", &TeamDefendFrame::SaveFormation);
    Click("#NextImg", [this] { _turnPlan(1); });
    Click("#PreImg", [this] { _turnPlan(-1); });
    Click("#IsDefaultCanvas", &TeamDefendFrame::_chooseDefault);
    const auto bind = [this](const char* button, void (*act)(Building*)) {
        Click(button, [act] {
            if (Building* building = pickedUp()) act(building);
        });
    };
    bind("#InfoBtn", [](Building* building) { BuildUpgradeFrame::m_pThis->Show(building, true); });
    bind("#DelBtn", [](Building* building) {
        guard()->Remove(building);
        guard()->PickUpGameObject(nullptr, false);
    });
    bind("#BindHeroBtn", [](Building* building) { HeroNewTowerFrame::m_pThis->Show(building, true); });
    bind("#HeroInBtn", [](Building* building) { HeroNewSiteFrame::m_pThis->Show(building, true); });
}

void TeamDefendFrame::_openPlan(int number) {
    constexpr int Name = 34404;
    m_plan = number;
    const BuildingLayout* plan = saved()->GetLayout(ULD_TEAM_DEFEND, number);
    guard()->SetLayout(plan ? *plan : BuildingLayout{});
    m_saved = guard()->GetLayout();
    TextId("#PlanCanvas.LabelName", Name, number + 1);
    RefreshEditor();
}

void TeamDefendFrame::RefreshEditor() {
    constexpr int NameAndLevel = 61;
    if (!IsShow() || _tab() != Tab_Third) return;
    Enable("#BtnSave", guard()->GetLayout() != m_saved);
    Visible("#IsDefaultCanvas.TickImg", m_plan == saved()->GetTeamDefendIndex());
    auto kind = StaticDB::GetTeamDefendBuildings().begin();
    ForEach("#CanvasBuild.ItemCanvas%d", 0, Kinds - 1, [&](D_Canvas& cell, int) {
        const bool exists = kind != StaticDB::GetTeamDefendBuildings().end();
        cell.setVisible(exists);
        if (!exists) return;
        const u16 id = (kind++)->first;
        const int level = guard()->GetLevel(id);
        cell.setTag(id);
        cell.Text("LvNum", "Lv%d", level);
        cell.Text("LabelNum", "x%d", guard()->CountLeft(id));
        auto* picture = cell.GetControl("ImgBuild");
        if (const int shown = id * 100 + level; std::exchange(m_pictures[id], shown) != shown)
            ShowNode(picture, ActionPlayer::GetNodeWithShadow(id, level), 0.3f);
    });

    const Building* building = pickedUp();
    Visible("#ButtomCanvas", building);
    if (!building) return;
    constexpr float Gap = 10;
    TextId("#ButtomTitleLabel", NameAndLevel, GetTextInfo(building->info->NameId), building->level);
    Visible({{"#BindHeroBtn", IsTower(*building->info)}, {"#HeroInBtn", building->Is(Building_HeroPost)}});
    Tool_forceDoLayoutCenter(Get<D_Canvas>("#TipButtons"), Gap);
}

// ---- saving and leaving

void TeamDefendFrame::SaveFormation() {
    constexpr int Saved = 34442, NothingStands = 943024;
    settle();
    const BuildingLayout plan = guard()->GetLayout();
    m_nextStep = 0;
    if (Refuse(plan.empty(), NothingStands)) return;
    while (saved()->GetLayoutNum(ULD_TEAM_DEFEND) < m_plan)
        if (!saved()->UpdateLayout(ULD_TEAM_DEFEND, saved()->GetLayoutNum(ULD_TEAM_DEFEND), {})) return;
    if (!saved()->UpdateLayout(ULD_TEAM_DEFEND, m_plan, plan)) return;
    saved()->FlushData(ULD_TEAM_DEFEND);
    m_saved = plan;
    ShowMsg(Saved);
    RefreshEditor();
}

void TeamDefendFrame::_chooseDefault() {
    constexpr int Chosen = 34443;
    if (m_plan == saved()->GetTeamDefendIndex() || guard()->GetBuildingList().empty()) return;
    SaveFormation();
    saved()->SetTeamDefendIndex(m_plan);
    saved()->FlushData(ULD_TEAM_DEFEND);
    ShowMsg(Chosen);
    RefreshEditor();
}

void TeamDefendFrame::_turnPlan(int step) {
    settle();
    m_nextStep = step;
    const BuildingLayout plan = guard()->GetLayout();
    if (!plan.empty() && plan != m_saved) return FormationAlertFrame::m_pThis->Show(Formation_TeamDefend);
    BackFrame();
}

void TeamDefendFrame::_backFromThird() { _turnPlan(0); }

void TeamDefendFrame::BackFrame() {
    if (const int step = std::exchange(m_nextStep, 0)) return _openPlan((m_plan + step + Plans) % Plans);
    BaseFrame* caller = std::exchange(m_caller, nullptr);
    if (!caller) return _changeTab(Tab_Stages);
    _leave();
    caller->ShowFrame();
}

// ---- levels

void TeamDefendFrame::SetTeamDefendLevel(u8 building, u8 level) {
    guard()->SetLevel(building, level);
    if (auto* upgrade = BuildUpgradeFrame::m_pThis.Shown()) upgrade->ReflashByBaseId(building);
}

void TeamDefendFrame::SetTeamDefendLevelUp(int building, int seconds) {
    for (const auto& [id, each] : guard()->GetBuildingList())
        if (each->baseId == building) each->StartJob(seconds);
    if (auto* upgrade = BuildUpgradeFrame::m_pThis.Shown()) upgrade->ReflashByBaseId(building);
}

Building* TeamDefendFrame::GetUpgradeBuilding() {
    for (const auto& [id, building] : guard()->GetBuildingList())
        if (building->spareTime > 0) return building;
    return nullptr;
}

// ---- who serves there

std::vector<Hero*> TeamDefendFrame::GetHeroes() {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : guard()->GetHeroList()) heroes.push_back(hero);
    return heroes;
}
std::vector<Building*> TeamDefendFrame::GetBuildings() {
    std::vector<Building*> buildings;
    for (const auto& [id, building] : guard()->GetBuildingList()) buildings.push_back(building);
    return buildings;
}
bool TeamDefendFrame::IsCanFightHero(Hero* hero, int, int mark) { return guard()->MayServe(*hero, mark); }
std::vector<int> TeamDefendFrame::GetBuildingBindHero(int tower) { return guard()->GetBound(tower); }
const std::vector<BuildingBindHeroExpLevel>* TeamDefendFrame::GetBuildingBindHeroLevelInfo(int tower) {
    return guard()->GetBuildingBindHeroLevelInfo(tower);
}
void TeamDefendFrame::BuildingBindHero(int tower, const std::vector<u32>& heroes) { guard()->Bind(tower, heroes); }
void TeamDefendFrame::SetHeroBase(int post, int hero) { guard()->Post(post, hero); }
