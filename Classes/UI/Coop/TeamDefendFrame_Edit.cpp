// The editor for the player's part of the common base: he takes buildings from a list, moves them on the map, and posts
// heroes there.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Coop/GuardPlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/GuardScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Hero/HeroNewTowerFrame.h"
#include "engine/Action.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ProgressEx.h"

// Kinds is the number of cells in the list, 0 to 4, so a sixth kind of building would get no cell.
// Plans is the number of plans that the arrows go round.
constexpr int Plans = 3, Kinds = 5, NothingStands = 34445;

constexpr const char *BuildList = "#CanvasBuild", *ListButton = "#BulidImg", *Save = "#BtnSave";

static UserLocalData* saved() { return UserLocalData::s_pInstance; }
static GuardPlayer* guard() { return GetGuardPlayer(); }

// Puts down a building that is being moved.
static void settle() {
    // Handlers that read or replace the layout call this first, so that no building is still in
    // the air when they do. Without a guard scene there is nothing to put down.
    if (GuardScene* scene = SceneManager::GetInstance()->GetGuardSceneInstance()) scene->NodeMoveEnd(false);
}

// In whatever order the buildings were laid.
static bool areAlike(const BuildingLayout& plan, const BuildingLayout& other) {
    // The key is made equal before the comparison and so doesn't count: the same tower under key 1
    // and key 7 is alike. Since the sizes are equal, looking in one direction is enough as long as
    // no plan holds two entries that differ in their key alone.
    const auto stands = [&](const auto& entry) {
        BuildingPosInfo building = entry.second;
        return std::ranges::any_of(other, [&](const auto& one) {
            building.key = one.second.key;
            return building == one.second;
        });
    };
    return plan.size() == other.size() && std::ranges::all_of(plan, stands);
}

void TeamDefendFrame::_initEditor() {
    m_buttons.Bind(Get<D_Canvas>("#ButtomCanvas"), nullptr, GetRoot()->GetWidth());
    ForEach("#CanvasBuild.ItemCanvas%d", 0, Kinds - 1, [this](D_Canvas& cell, int) {
        cell.OnClick([this](D_Control* kind) {
            // The tag is the id of the building that RefreshEditor last gave to this cell.
            guard()->Lay(u16(kind->getTag()));
            Enable(Save);
        });
        // Holds the cell by reference and reads the tag at the click, not now, when the cells have
        // no building yet. The tag must be in GetKinds(), as at() throws otherwise.
        const auto upgrade = [&cell] {
            BuildUpgradeFrame::m_pThis->Show(guard()->GetKinds().at(u16(cell.getTag())), true);
        };
        cell.Click("LvlUpImg", upgrade, Audio_None);
    });
    Click(ListButton, [this] {
        settle();
        guard()->Choose(nullptr);
        ShowBuildList(true);
    });
    Click("EditCanvas.BtnCanvas.BtnRest", [this] {
        settle();
        // Clears the map but not the stored plan. Save is enabled, yet SaveFormation refuses as
        // long as the map is empty.
        guard()->SetLayout({});
        ShowBuildList(false);
        Enable(Save);
    });
    Click("EditCanvas.BtnCanvas.BtnRotate", [this] {
        settle();
        guard()->Turn();
        Enable(Save);
    });
    Click(Save, &TeamDefendFrame::SaveFormation);
    Click("#NextImg", [this] { _turnPlan(1); });
    Click("#PreImg", [this] { _turnPlan(-1); });
    Click("#IsDefaultCanvas", &TeamDefendFrame::_chooseDefault);
    // Joins a button to an action on the chosen building; with none chosen the click has no
    // effect. The action is copied into the handler, which outlives this call.
    const auto bind = [this](const char* button, std::function<void(Building*)> act) {
        Click(button, [act] {
            if (Building* building = guard()->GetChosen()) act(building);
        });
    };
    bind("#InfoBtn", [](Building* building) { BuildUpgradeFrame::m_pThis->Show(building, false); });
    bind("#DelBtn", [this](Building* building) {
        guard()->Remove(building);
        // The removed building must not stay chosen, or the buttons would go on acting on it.
        guard()->Choose(nullptr);
        Enable(Save);
    });
    bind("#BindHeroBtn", [](Building* building) { HeroNewTowerFrame::m_pThis->Show(building, true); });
    bind("#HeroInBtn", [](Building* building) { HeroNewSiteFrame::m_pThis->Show(building, true); });
}

void TeamDefendFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"#InfoBtn.Label", 51},
                                                     {"#DelBtn.Label", 56},
                                                     {"#BindHeroBtn.Label", 34130},
                                                     {"#HeroInBtn.Label", 55},
                                                     {"#IsDefaultCanvas.Label", 34441}};
    for (const auto& [label, text] : Texts) TextId(label, text);
    // The places are taken once for each new reading side. ShowBuildList moves the cells, so
    // reading them at other times could store a place from the middle of a movement.
    if (!m_readingSide.IsNew()) return;
    m_kindPlaces.clear();
    ForEach("#CanvasBuild.ItemCanvas%d", 0, Kinds - 1,
            [this](D_Canvas& cell, int) { m_kindPlaces.push_back(cell.getPositionX()); });
}

// The list unfolds from its last cell, one after another, and shrinks towards its right edge.
void TeamDefendFrame::ShowBuildList(bool open) {
    using namespace engine::act;
    constexpr int Glow = 204, Pointer = 205;
    constexpr float Step = 0.05f;
    D_Control* list = Get(BuildList);
    // The former state decides whether the closing movement is played. Closing a closed list just
    // sets up the button.
    const bool wasOpen = std::exchange(m_isListOpen, open);
    Visible(ListButton, !open);
    if (!open) {
        Get(ListButton)->ResetEffectTags({Glow, Pointer});
        if (!wasOpen) return;
        list->stopAllActions();
        list->setAnchor({1, 0.5f});
        list->runAction(sequence({scaleTo(0.1f, 0.8f), scaleTo(0.02f, 0.4f), hide()}));
        return;
    }
    Get(ListButton)->ResetEffectTags({});
    list->stopAllActions();
    // The closing movement leaves the list at a scale of 0.4, which has to be undone before it
    // shows again.
    list->setScale(1);
    list->setVisible(true);
    // The last cell in use, which may come before the last one in the form. With three kinds it is
    // 2: all start at its place, cell 0 travels for 0.10 s, cell 1 for 0.05 s and cell 2 not at
    // all, at scales of 1, 0.9 and 0.8 that then grow to 1.
    const int last = std::min(Kinds, int(guard()->GetKinds().size())) - 1;
    ForEach("#CanvasBuild.ItemCanvas%d", 0, last, [&](D_Canvas& cell, int n) {
        const float seconds = Step * float(last - n);
        cell.stopAllActions();
        cell.setPositionX(m_kindPlaces[size_t(last)]);
        cell.setScale(1 - 0.1f * float(n));
        cell.runAction(sequence({moveTo(seconds, {m_kindPlaces[size_t(n)], 0}), scaleTo(seconds, 1)}));
    });
}

void TeamDefendFrame::_openPlan(int number) {
    constexpr int Name = 34404;
    m_plan = number;
    const BuildingLayout* plan = saved()->GetLayout(ULD_TEAM_DEFEND, number);
    // A plan that has not been made yet opens as an empty map.
    guard()->SetLayout(plan ? *plan : BuildingLayout{});
    // Read back from the guard and not copied from storage, so that later comparisons set two
    // results of GetLayout() against each other.
    m_saved = guard()->GetLayout();
    // Plans count from 0 but are shown from 1.
    TextId("EditCanvas.TopCanvas.LabelName", Name, number + 1);
    Enable(Save, false);
    RefreshEditor();
}

void TeamDefendFrame::ChangeSaveBtnState(bool) {
    const BuildingLayout plan = guard()->GetLayout();
    // The argument is ignored and the state worked out anew: a building moved back to its old
    // place disables the button again, and an empty map can't be saved.
    Enable(Save, !plan.empty() && !areAlike(plan, m_saved));
    RefreshEditor();
}

void TeamDefendFrame::RefreshEditor() {
    if (!IsShow() || _tab() != Tab_Third) return;
    Visible("#IsDefaultCanvas.Checkbox.TickImg", m_plan == saved()->GetTeamDefendIndex());
    // Runs along with the cells. With three kinds, cells 0 to 2 are filled and 3 and 4 hidden.
    auto kind = guard()->GetKinds().begin();
    ForEach("#CanvasBuild.ItemCanvas%d", 0, Kinds - 1, [&](D_Canvas& cell, int) {
        const bool exists = kind != guard()->GetKinds().end();
        cell.setVisible(exists);
        if (!exists) return;
        const auto [id, building] = *kind++;
        // The click handlers and ShowUpgrade recognise the building by this tag, so it must be set
        // before ShowUpgrade is called below.
        cell.setTag(id);
        cell.Text("LvNum", "Lv%d", building->level);
        if (cell.GetControl("LabelNum")) cell.Text("LabelNum", "x%d", guard()->CountLeft(id));
        cell.Visible("LvlUpImg", building->level < building->info->LevelCount());
        // Building 12 at level 7 gives 1207. The value is kept for each building, so the picture
        // is made again just when the level has changed or the building is new to the list.
        const int shown = id * 100 + building->level;
        if (std::exchange(m_pictures[id], shown) != shown)
            ShowNode(cell.GetControl("ImgBuild"), ActionPlayer::GetNodeWithShadow(id, building->level), 0.3f);
    });
    ShowUpgrade();
    _showProtector();

    const Building* building = guard()->GetChosen();
    // Compares addresses alone and tells the row of buttons whether it belongs to another building
    // than before. It is noted before the return below, so choosing the same one again after none
    // counts as new.
    const bool isAnother = std::exchange(m_picked, building) != building;
    Visible("#ButtomCanvas", building);
    if (!building) return;
    TextId("#ButtomTitleLabel", Phrase::NameAndLevel, GetTextInfo(building->info->NameId), building->level);
    std::vector<D_Canvas*> buttons;
    for (const auto& [button, suits] : {std::pair{"#InfoBtn", true},
                                        {"#DelBtn", true},
                                        {"#BindHeroBtn", IsTower(*building->info)},
                                        {"#HeroInBtn", building->Is(Building_HeroPost)}}) {
        // All four are hidden first, and those that suit the building are handed to m_buttons to
        // be shown; a button from the last choice would otherwise stay.
        Visible(button, false);
        if (suits) buttons.push_back(Get<D_Canvas>(button));
    }
    m_buttons.Show(std::move(buttons), isAnother, [] {});
}

// A camp's protector strengthens the heroes who serve with him.
void TeamDefendFrame::_showProtector() {
    std::vector<Hero*> posted;
    // Counts the heroes who stand at the base, not all those whom the guard knows.
    for (const auto& [id, hero] : guard()->GetHeroList())
        if (hero->siteType == Site_Base) posted.push_back(hero);
    const bool isActive = Player_Camp::IsCampProtectorActive();
    // Without an active protector an empty one is used, whose level 0 hides the details and ends
    // the method below.
    const CampProtector protector = isActive ? Player_Camp::GetProtector(posted) : CampProtector{};
    Visible({{"#CanvasProtector", isActive}, {"#CanvasProtector.Info", protector.level}});
    if (!protector.level) return;
    Image("#CanvasProtector.Info.Img", protector.picture);
    Text("#CanvasProtector.Info.Num", "Lv %d", protector.level);
}

// ---- saving and leaving

// Plans before it that the player has never made are saved as empty ones.
static bool savePlan(int number, const BuildingLayout& plan) {
    // With one plan stored and number 2 to be saved, an empty plan 1 is written first and then
    // plan 2. The loop relies on each successful update raising the count. The data is flushed
    // just after all updates have succeeded.
    while (saved()->GetLayoutNum(ULD_TEAM_DEFEND) < number)
        if (!saved()->UpdateLayout(ULD_TEAM_DEFEND, saved()->GetLayoutNum(ULD_TEAM_DEFEND), {})) return false;
    if (!saved()->UpdateLayout(ULD_TEAM_DEFEND, number, plan)) return false;
    saved()->FlushData(ULD_TEAM_DEFEND);
    return true;
}

void TeamDefendFrame::SaveFormation() {
    settle();
    Enable(Save, false);
    const BuildingLayout plan = guard()->GetLayout();
    // After a refusal or a failed save m_saved keeps its old value, so the map still counts as
    // changed.
    if (Refuse(plan.empty(), NothingStands) || !savePlan(m_plan, plan)) return;
    m_saved = plan;
    ShowMsg(Phrase::LineUpSaved);
    RefreshEditor();
}

void TeamDefendFrame::_chooseDefault() {
    constexpr int Chosen = 34443;
    settle();
    const BuildingLayout plan = guard()->GetLayout();
    // The plan on the map is saved before it becomes the default, since a default without
    // buildings would be passed over by GetPlan. Nothing happens if it is the default already or
    // the map is empty.
    if (m_plan == saved()->GetTeamDefendIndex() || plan.empty() || !savePlan(m_plan, plan)) return;
    m_saved = plan;
    Enable(Save, false);
    saved()->SetTeamDefendIndex(m_plan);
    saved()->FlushData(ULD_TEAM_DEFEND);
    ShowMsg(Chosen);
    RefreshEditor();
}

void TeamDefendFrame::_turnPlan(int step) {
    settle();
    // Kept in a field because the question about unsaved changes is answered later, and BackFrame
    // then has to know where to go.
    m_nextStep = step;
    const BuildingLayout plan = guard()->GetLayout();
    // Just a message, as the result is not used: an empty map is not saved, but the player may go
    // on. Turning from an empty plan to the next is silent if it was empty before.
    Refuse(plan.empty() && (!step || !m_saved.empty()), NothingStands);
    if (!plan.empty() && !areAlike(plan, m_saved)) return FormationAlertFrame::m_pThis->Show(Formation_TeamDefend);
    BackFrame();
}

void TeamDefendFrame::_backFromThird() { _turnPlan(0); }

// When a new day begins, the player is first asked whether to save a changed plan, or goes back to where he came from.
void TeamDefendFrame::RespInitdailyData() {
    const bool isBuilding = IsShow() && _tab() == Tab_Third;
    // With a caller waiting, even an unchanged plan takes this way; _turnPlan then asks nothing
    // and BackFrame returns to the caller.
    if (isBuilding && (m_caller || !areAlike(guard()->GetLayout(), m_saved))) return _turnPlan(0);
    TeamStagesFrame::RespInitdailyData();
}

void TeamDefendFrame::BackFrame() {
    // Adding Plans keeps the remainder from being negative: from plan 0, step -1 gives 2, and from
    // plan 2, step 1 gives 0. The step is reset, so the next call leaves the editor unless a new
    // one is set.
    if (const int step = std::exchange(m_nextStep, 0)) return _openPlan((m_plan + step + Plans) % Plans);
    // Taken out of the field so that it is used once. This screen is left, and its scenes deleted,
    // before the caller shows again.
    BaseFrame* caller = std::exchange(m_caller, nullptr);
    if (!caller) return _changeTab(Tab_Stages);
    _leave();
    caller->ShowFrame();
}

// ---- levels

void TeamDefendFrame::SetTeamDefendLevel(u8 building, u8 level) {
    // The guard learns the level first, because the open upgrade window is refreshed right after.
    guard()->SetLevel(building, level);
    if (auto* upgrade = BuildUpgradeFrame::m_pThis.Shown()) upgrade->ReflashByBaseId(building);
}

void TeamDefendFrame::SetTeamDefendLevelUp(int building, int seconds) {
    guard()->Improve(u16(building), seconds);
    if (auto* upgrade = BuildUpgradeFrame::m_pThis.Shown()) upgrade->ReflashByBaseId(building);
}

Building* TeamDefendFrame::GetUpgradeBuilding() { return guard()->GetImproved(); }

// Called by RefreshEditor and also each second while the screen is shown, hence the early return
// in other tabs.
void TeamDefendFrame::ShowUpgrade() {
    if (_tab() != Tab_Third) return;
    const Building* improved = guard()->GetImproved();
    ForEach("#CanvasBuild.ItemCanvas%d", 0, Kinds - 1, [&](D_Canvas& cell, int) {
        const bool isImproved = improved && cell.getTag() == improved->baseId;
        auto* progress = cell.Get<D_ProgressEx>("ProLvl");
        progress->setVisible(isImproved);
        if (!isImproved) return;
        progress->SetMaximum(improved->GetSpareTotalTime());
        // The bar shows the time that has passed: of 600 seconds with 150 left, 450.
        progress->SetContentValue(improved->GetSpareTotalTime() - int(improved->spareTime));
    });
}

// ---- heroes at the posts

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
// The second argument is ignored; the guard decides by the hero and the mark.
bool TeamDefendFrame::IsCanFightHero(Hero* hero, int, int mark) { return guard()->MayServe(*hero, mark); }
std::vector<int> TeamDefendFrame::GetBuildingBindHero(int tower) { return guard()->GetBound(tower); }
const std::vector<BuildingBindHeroExpLevel>* TeamDefendFrame::GetBuildingBindHeroLevelInfo(int tower) {
    return guard()->GetBuildingBindHeroLevelInfo(tower);
}
// Changes the guard alone. m_saved stays as it was, so a later comparison can tell the difference.
void TeamDefendFrame::BuildingBindHero(int tower, const std::vector<u32>& heroes) { guard()->Bind(tower, heroes); }
void TeamDefendFrame::SetHeroBase(int post, int hero) { guard()->Post(post, hero); }
