/*
 * Runs the screen of the besieged city in two phases. First the player places and moves buildings:
 * Refresh lists those that wait, and RefreshTipBtn offers the buttons that suit the picked-up one,
 * taken from the Actions table. _attack saves the layout and asks for the fight. BeginBattle then
 * sets m_fights, which stops the editing side from refreshing and lets _update count down to the
 * next wave. The flag is cleared again when the screen closes or opens anew.
 */
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/WorldBossOneScene.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Hero/HeroNewTotemFrame.h"
#include "Classes/UI/Hero/HeroNewTowerFrame.h"
#include "Classes/UI/Main/WaitingBuildings.h"
#include "Classes/UI/Soldier/BarracksFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityOneFrame.h"
#include "Classes/UI/WorldBoss/WorldBossFrame.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Edit = "EditCanvas", *Battle = "BattleCanvas", *Buttons = "EditCanvas.ButtomCanvas",
                     *Build = "EditCanvas.CanvasBuild.ListBoxBuild", *Clock = "BattleCanvas.CanvasTime";

static WorldBossOnePlayer* city() { return GetWorldBossOnePlayer(); }
static WorldBossOneScene* scene() { return SceneManager::GetInstance()->GetWorldBossOneScene(); }

// Null if nothing is picked up, and also if the picked-up object is no building, so callers have
// to check.
static Building* pickedUp() {
    GameObject* object = city()->GetPickedUp();
    return object && object->type == Object_Building ? static_cast<Building*>(object) : nullptr;
}

// Heroes whose site id is 0 hold no post and are left out. The protector on view is worked out
// from the rest, both while editing and in battle.
static std::vector<Hero*> guards() {
    std::vector<Hero*> heroes = city()->GetHeroes();
    std::erase_if(heroes, [](Hero* hero) { return !hero->GetHeroSiteID(); });
    return heroes;
}

// The buttons for the building that is picked up.
struct Action {
    // Name of a child of the button row. The click handler, the label and the visibility all build
    // their path from it, so it has to match the layout file.
    const char* button;
    int text;
    // Asked anew at each RefreshTipBtn, because the answer can depend on what else is picked up.
    bool (*suits)(const Building& building);
    // Called with a building that is picked up at the moment of the click, never with null.
    void (*act)(Building* building);
};
// Suitable buttons are handed to the row in this order. The two wall buttons exclude each other: a
// single wall offers to select its row, a picked-up group offers to rotate it. The entries are
// plain function pointers, so the lambdas can't capture anything and reach the city and the scene
// through the helpers above.
static const Action Actions[] = {
    {"InfoBtn", 51, [](auto&) { return true; },
     [](Building* building) { BuildUpgradeFrame::m_pThis->Show(building, false); }},
    {"DelBtn", 56, [](auto&) { return true; }, [](Building* building) { city()->RemoveBuilding(building); }},
    {"BindHeroBtn", 34130, [](const Building& building) { return IsTower(*building.info); },
     [](Building* building) { HeroNewTowerFrame::m_pThis->Show(building, true); }},
    {"HeroInBtn", 55, [](const Building& building) { return building.Is(Building_HeroPost); },
     [](Building* building) { HeroNewSiteFrame::m_pThis->Show(building, true); }},
    {"DraughtBtn", 53, [](const Building& building) { return building.Is(Building_Barracks); },
     [](Building* building) { BarracksFrame::m_pThis->Show(building->id); }},
    {"SelectRowBtn", 62, [](const Building& building) { return building.IsWall() && !city()->IsGroupPickedUp(); },
     [](Building*) { scene()->SelectAllWall(); }},
    {"RotateRowBtn", 72, [](const Building& building) { return building.IsWall() && city()->IsGroupPickedUp(); },
     [](Building*) { scene()->RotateSelected(); }},
    {"BindHeroTotemBtn", 55, [](const Building& building) { return building.IsOf(BuildingType_Trap, Trap_Totem); },
     [](Building* building) { HeroNewTotemFrame::m_pThis->Show(building, true); }},
};

void WorldBossOneBattleFrame::_initUI() {
    Click("BackCanvas", &WorldBossOneBattleFrame::_leave);
    Click("EditCanvas.BtnAttr", &WorldBossOneBattleFrame::_attack);
    Click("EditCanvas.BtnRest", [this] {
        Visible(Buttons, false);
        AlertFrame::m_pThis->Show(Alert_ResetWorldBossBuildings, {});
    });
    Click("BattleCanvas.BtnBattleEnd", &WorldBossOneBattleFrame::_end);
    Click("BtnSpeed", &WorldBossOneBattleFrame::_changeSpeed);
    for (const Action& action : Actions)
        Click(FormatText("%s.%s", {Buttons, action.button}), [act = action.act] {
            // Looked up at the click and not when the handler is bound, because the selection
            // changes while the screen is open.
            if (Building* building = pickedUp()) act(building);
        });
    constexpr int AboveTheList = 170;
    m_row.Bind(Get<D_Canvas>(Buttons), nullptr, GetRoot()->GetWidth(), int(GetFixedSize(AboveTheList)));
}

void WorldBossOneBattleFrame::_setText() {
    constexpr int PutBack = 34440, End = 1504, NextOnes = 110062;
    TextId("EditCanvas.BtnRest.Label", PutBack);
    TextId("EditCanvas.BtnAttr.Label", Phrase::Challenge);
    TextId("BattleCanvas.BtnBattleEnd.Label", End);
    TextId("BattleCanvas.CanvasTime.LabelTip", NextOnes);
    for (const Action& action : Actions) TextId(FormatText("%s.%s.NameLabel", {Buttons, action.button}), action.text);
}

void WorldBossOneBattleFrame::_initData() {
    ActionPlayer::GetInstance()->SetEnterEffNode(GetControl("#UIEffect"));
    m_fights = false;
    // The city is edited at normal speed. The speed kept by the stage is only put into m_speed on
    // the next line, and BeginBattle applies it.
    _setSpeed(1);
    if (Stage::m_pThis->IsSpeedUpConfig()) m_speed = Stage::m_pThis->GetSpeedUp(true);
    Visible({{Edit, true},
             {"EditCanvas.CanvasBuild", true},
             {Build, true},
             {"EditCanvas.BtnAttr", true},
             {"EditCanvas.BtnRest", true},
             {Battle, false},
             {"BackCanvas", true},
             {"BtnSpeed", false},
             {"CanvasProtector", false}});
    Get("EditCanvas.CanvasBuild")->setPositionY(0);
    setBtnAttrCanvasEnable(true);
    // the city exists already if another screen has only covered this one
    if (city()->GetBuildingList().empty()) city()->CopyCity();
    Refresh();
    RefreshTipBtn(false);
    Listen(FramePassed, &WorldBossOneBattleFrame::_update);
    Listen(SessionResumed, [this] { setBtnAttrCanvasEnable(true); });  // the answer may have been lost
    Listen(ProtectorRageChanged, [this](i32 energy) {
        if (IsFighting()) BattleScreen::ShowProtectorEnergy(*this, energy);
    });
    Listen(ProtectorSkillCast, [this] {
        if (IsFighting()) BattleScreen::PlayProtectorSkill(*this);
    });
}

// The stage outlives this screen, so its speed has to go back to 1 here, or whatever comes next
// would run at battle speed.
void WorldBossOneBattleFrame::Close(bool animated) {
    if (!IsShow()) return;
    m_fights = false;
    _setSpeed(1);
    ActionPlayer::GetInstance()->ClearEnterEffect(true);
    BaseFrame::Close(animated);
}

// ---- the city

void WorldBossOneBattleFrame::Refresh() {
    // Other code may call this while the screen was never built, or during a battle, when the
    // building list is hidden.
    if (!GetRoot() || m_fights) return;
    ShowWaitingBuildings(*Get<D_ListBox>(Build), *city(), {});
    const WorldBossMgr* event = WorldBossMgr::m_pThis;
    // Only the picture of the button is greyed. A click still has to pass CheckChallenge in
    // _attack.
    Grey("EditCanvas.BtnAttr.BkImg", !event->GetChallengeNum(WB_One) || !event->IsOpen() || event->IsBeaten(WB_One));
    BattleScreen::ShowProtectorOf(*Get<D_Canvas>(Edit), guards());
}

void WorldBossOneBattleFrame::RefreshTipBtn(bool) {
    if (!IsShow()) return;
    const Building* building = pickedUp();
    // The former building is compared by address and never read, since it may have been removed in
    // the meantime. The result tells the row whether the selection is a new one or the same
    // building was merely refreshed.
    const bool isAnother = std::exchange(m_picked, building) != building;
    auto& panel = *Get<D_Canvas>(Buttons);
    panel.setVisible(building && building->info && !m_fights);
    if (!panel.isVisible()) return;
    panel.TextId("ButtomTitleLabel", Phrase::NameAndLevel, GetTextInfo(building->info->NameId), building->level);
    std::vector<D_Canvas*> buttons;
    for (const Action& action : Actions) {
        // Each button is hidden first, so that none stays behind from the building picked up
        // before.
        panel.Visible(action.button, false);
        if (action.suits(*building)) buttons.push_back(panel.Get<D_Canvas>(action.button));
    }
    m_row.Show(buttons, isAnother, [] {});
}

// Locks the list and the buttons while an answer is awaited. A false has to be followed by a true;
// opening the screen and a resumed session both unlock it.
void WorldBossOneBattleFrame::setBtnAttrCanvasEnable(bool enabled) {
    if (!IsShow()) return;
    for (const char* path : {Build, "EditCanvas.BtnAttr", "EditCanvas.BtnRest", "BackCanvas"})
        Get(path)->SetTouchEnable(enabled);
    if (GetControl("Wait")) Visible("Wait", !enabled);  // the sign covers the city, too
}

void WorldBossOneBattleFrame::ResetBuildingSure() { city()->RemoveAllBuilding(); }

void WorldBossOneBattleFrame::_leave() {
    // A move in progress has to end before the layout is saved. The same order is kept in _attack.
    scene()->NodeMoveEnd(false);
    city()->SaveLayout();
    Close(false);
    GameStateMgr::GoHome();
    WorldBossFrame::m_pThis->Show();
    WorldBossActivityOneFrame::m_pThis->Show(true);
}

void WorldBossOneBattleFrame::_attack() {
    constexpr int NothingStands = 110122;
    scene()->NodeMoveEnd(false);
    Visible(Buttons, false);
    city()->SaveLayout();
    // The layout is saved by now, so the player keeps his arrangement even if the challenge is
    // refused.
    if (!WorldBossMgr::m_pThis->CheckChallenge(WB_One)) return;
    int waiting = 0;
    for (const BuildingNode& kind : city()->GetWaitingBuildings()) waiting += int(kind.buildings.size());
    // With 40 movable buildings, 40 waiting means that none stands, which is refused; 5 waiting
    // asks the player first; 0 waiting attacks at once.
    if (Refuse(waiting == city()->GetCanMoveBuildingCount(), NothingStands)) return;
    if (waiting)
        AlertFrame::m_pThis->Show(Alert_AttackWorldBoss, {});
    else
        WorldBossMgr::m_pThis->AttackWorldBossMonster();
}

// ---- the battle

void WorldBossOneBattleFrame::BeginBattle() {
    // Set before anything else, so that a Refresh during the battle returns early and
    // RefreshTipBtn hides its buttons.
    m_fights = true;
    m_monsters.clear();
    // GetNextMonster raises the number before returning it, so the first monster of each battle
    // gets 1.
    m_lastMonster = 0;
    const std::vector<LegionInfo>& waves = StaticDB::GetLegionInfos();
    if (!waves.empty()) SetMonsterTime(waves.front().Frame);
    Visible({{Edit, false}, {Battle, true}, {"BackCanvas", false}, {"BtnSpeed", true}});
    Text("BattleCanvas.LabelBattleId", "");
    BattleScreen::HideBigClock(*this, Clock);
    BattleScreen::ShowProtector(*this, guards());
    _setSpeed(m_speed);
}

// The battle counts in frames, the clock in seconds: 450 frames become 15 seconds.
void WorldBossOneBattleFrame::SetMonsterTime(int frames) {
    constexpr float FramesPerSecond = 30;
    m_left = float(frames) / FramesPerSecond;
}

void WorldBossOneBattleFrame::setLabelBattleId(int wave) {
    constexpr int Wave = 110060;
    TextId("BattleCanvas.LabelBattleId", Wave, wave);
}

void WorldBossOneBattleFrame::_update(float seconds) {
    if (!IsFighting()) return;
    // The countdown follows the battle's speed: at speed 4, half a second of real time takes 2
    // seconds off. It stops at 0 until SetMonsterTime starts it again.
    m_left = std::max(m_left - seconds * float(m_speed), 0.f);
    BattleScreen::ShowClock(*this, m_left, Clock, BattleScreen::FullSeconds);
}

void WorldBossOneBattleFrame::_end() {
    my<Player_Attack>()->FinishAttack(0);
    // This resets the running speed only. With false as its second argument, the stage isn't told
    // to keep 1 for the next battle.
    _setSpeed(1);
    Visible("BtnSpeed", false);
    GameAIManager::Instance()->endBattle();
    SceneBattleProcessor::Instance()->EndBattle();
}

void WorldBossOneBattleFrame::_changeSpeed() {
    constexpr int Faster = 34838;
    // The speed goes 1, 2, 4 and back to 1. Any other value, such as 3 from the stage's settings,
    // also returns to 1.
    _setSpeed(m_speed == 1 || m_speed == 2 ? m_speed * 2 : 1);
    Stage::m_pThis->SetSpeedUp(m_speed, true);  // also keeps the speed for the next battle
    if (m_speed > 1) ShowMsg(Faster);
}

// Changes the field, the stage and the label together. Setting m_speed alone, as _initData does,
// leaves the game's pace and the label as they are.
void WorldBossOneBattleFrame::_setSpeed(int speed) {
    m_speed = speed;
    Stage::m_pThis->SetSpeedUp(speed, false);
    Text("BtnSpeed.Label", "%d", speed);
}
