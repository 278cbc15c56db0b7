/*
 * Runs the screen of a Ramparts battle from the placing of heroes to the way back. The status
 * moves from Prepare through Fight to Finishing, and SetStatus does the work of each step; the
 * clock in Update, the first hero in SendHero and the end button drive it. A touch on the map
 * reaches SendHero, which gives a copy of the selected hero to the battle through the bridge.
 * m_selected and m_sites record whose turn it is and which sites are taken, and _initData resets
 * both for the next battle.
 */
#include "Classes/UI/Ramparts/TDBattleFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Ramparts/TowerDefenceInterface.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TowerDefenceScene.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Ramparts/TowerDefenceFrame.h"
#include "battle/BattleMode.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ListBox.h"

static const BattleMode s_mode(State_TowerDefence, {.mostBuffs = 12,
                                                    .isDefence = true,
                                                    .isTowers = true,
                                                    .processor = ProcessorOf<TowerDefenceProcessor>,
                                                    .report = BossReports::Towers});

static const StateViews s_view({{State_TowerDefence,
                                 {.scene = Scene_TowerDefence,
                                  .way = Way_Fight,
                                  .hasMonsters = true,
                                  .closes = {{"GameFrame+", "ShadeFrame"}},
                                  .shows = "TDBattleFrame"}}});

// Updates a screen only if there is one already; Update itself returns while it is hidden.
static const EachFrame s_update([](float seconds) {
    if (TDBattleFrame* screen = TDBattleFrame::m_pThis.existing()) screen->Update(seconds);
});

static int stageId() { return Player_GameSystem::m_pThis->GetTDLevel(); }
static const T_TowerDefence* stage() { return StaticDB::GetTowerDefence(stageId()); }
static TowerDefenceProcessor* battle() { return TowerDefenceProcessor::Instance(); }
static TowerDefenceInterface* bridge() { return TowerDefenceInterface::Instance(); }
static TowerDefenceScene* scene() { return SceneManager::GetInstance()->GetTowerDefenceScene(); }

constexpr const char *Heroes = "CanvasHero.ListBoxHero", *Clock = "CanvasCenter.CanvasTime.Label";

void TDBattleFrame::_initUI() {
    Click(BattleScreen::EndButton, &TDBattleFrame::_end);
    TextId(std::string(BattleScreen::EndButton) + ".Label", BattleScreen::End);
    Visible("MonsterTipCanvas", false);
    // Lets the fades of the boss banner's parts reach the controls inside them.
    Get("BossTipCanvas")->SetRecursiveCascadeOpacityEnabled(true);
}

void TDBattleFrame::_initData() {
    constexpr float Tick = 0.05f;
    ActionPlayer::GetInstance()->SetEnterEffNode(GetControl("#UIEffect"));
    Listen(ProtectorRageChanged, [this](i32 rage) { BattleScreen::ShowProtectorEnergy(*this, rage); });
    Listen(ProtectorSkillCast, [this] { BattleScreen::PlayProtectorSkill(*this); });
    m_isBegun = false;
    m_status = TDBattle_Prepare;
    m_left = BattleScreen::PrepareTime;
    m_sites.clear();
    Visible({{"BossTipCanvas", false}, {BattleScreen::EndButton, true}, {Clock, true}});
    _announce();
    // Looks at the announcements twenty times a second. Close has to unschedule the same object
    // and method.
    GetRoot()->GetRoot()->schedule({this, &TDBattleFrame::_updateTips}, Tick);
    _listHeroes();
    BattleScreen::ShowProtector(*this, my<Player_Battle>()->GetBattleHeroes());
    _showClock();
    _showInfo();
    if (scene()) scene()->SetMapTouchCallback({this, &TDBattleFrame::SendHero});
    StepManager::m_pThis->CheckGuideByFormShow(Guide_TowerBattle);
}

void TDBattleFrame::Close(bool animated) {
    // A second call does nothing, so the cleanup below runs once for each showing.
    if (!IsShow()) return;
    ActionPlayer::GetInstance()->ClearEnterEffect(true);
    m_isBegun = false;
    GetRoot()->GetRoot()->unschedule({this, &TDBattleFrame::_updateTips});
    // The announcements go while the scene can still be reached, since _stop needs it to take
    // their nodes and paths away.
    _clearTips();
    Player_Holy::m_pThis->BattleHolyClear();  // he may leave before the battle takes it
    BaseFrame::Close(animated);
}

// ---- the course of the battle

void TDBattleFrame::SetStatus(E_TDBattleStatus status) {
    constexpr int Usual = 180;
    // A repeated status has no effect. SendHero relies on this: it asks for the fight with every
    // hero, but the battle must start only once.
    if (status == m_status) return;
    const E_TDBattleStatus before = std::exchange(m_status, status);
    // While the screen is hidden the new status is recorded, but nothing is started or finished.
    if (!IsShow()) return;
    if (status == TDBattle_Finishing) return _finish(before);
    if (status != TDBattle_Fight) return;
    // The table holds milliseconds and the division drops the rest, so 90500 gives 90 seconds. A
    // stage without a table entry gets the usual time.
    m_left = float(stage() ? stage()->Time / 1000 : Usual);
    my<Player_Attack>()->Beginbattle();
    bridge()->StartBattle();
    // Tells _end that a battle is running, whose result has to be awaited.
    m_isBegun = true;
    _showClock();
    _showInfo();
}

void TDBattleFrame::_finish(E_TDBattleStatus before) {
    my<Player_Attack>()->FinishAttack(0);
    // Only a started fight is ended through the bridge, and the status then stays at Finishing.
    // From Prepare there is no result to wait for, so the battle is over at once.
    if (before == TDBattle_Fight)
        bridge()->EndBattle();
    else
        m_status = TDBattle_Over;
}

void TDBattleFrame::RequestFinishBattle() {
    if (IsShow()) SetStatus(TDBattle_Finishing);
}

void TDBattleFrame::_end() {
    SetStatus(TDBattle_Finishing);
    // Once the fight has begun, the button only asks for its end and the screen stays. Before
    // that, the player leaves immediately.
    if (m_isBegun) return;
    SetStatus(TDBattle_Over);
    Close(true);
    Leave();
}

void TDBattleFrame::Leave() {
    GetChoosePlayer()->ResetAll();
    GameStateMgr::GoHome();
    TowerDefenceFrame::m_pThis->Show(true);
}

void TDBattleFrame::Update(float seconds) {
    // The comparison uses the order of the enum: Finishing and Over both stop the clock.
    if (!IsShow() || m_status >= TDBattle_Finishing) return;
    if (m_left > seconds) {
        m_left -= seconds;
    } else {
        // Time that runs out during Prepare starts the fight, and SetStatus then sets m_left anew.
        // In the fight it ends the battle only if BattleOvertime agrees; otherwise the clock
        // stands at zero and the question is put again with the next update.
        m_left = 0;
        if (m_status == TDBattle_Prepare)
            SetStatus(TDBattle_Fight);
        else if (battle()->BattleOvertime())
            return SetStatus(TDBattle_Finishing);
    }
    _showClock();
    _showInfo();
}

// Rounds to the nearest second: 59.6 shows as 60, and 0.4 already as zero although time is left.
void TDBattleFrame::_showClock() { Text(Clock, FormateTime(u32(std::lround(m_left)), Time_Seconds, true)); }

void TDBattleFrame::_showInfo() {
    // The processor is asked for its wave only in the fight; in every other status the label shows
    // 0.
    const int wave = m_status == TDBattle_Fight ? battle()->GetMaxWave() : 0;
    Text("InfoCanvs.PointCanvs.Label", "%d/%d", std::max(battle()->GetDefendPoint(), 0),
         stage() ? stage()->DefendPoint : 0);
    Text("RoundCanvs.Label", "%d/%d", wave, Player_GameSystem::GetTDMonsterRound(stageId()));
    if (stage()) Text("InfoCanvs.CanvasHero.Label", "%d/%d", m_sites.size(), stage()->HeroNum);
}

// ---- the heroes

void TDBattleFrame::_listHeroes() {
    auto* list = Get<D_ListBox>(Heroes);
    list->RemoveAll();
    // The selected cell was just removed from the list, so it must be forgotten before _select
    // tries to unmark it.
    m_selected = nullptr;
    for (Hero* hero : my<Player_Battle>()->GetBattleHeroes())
        _fillHero(*list->Append()->Get<D_Canvas>("CanvasItem"), hero);
    _selectNext();
    const float width = list->GetTemplate()->getContentSize().width;
    // Fills the visible width with empty cells: a list 640 wide with cells of 100 has 6 places, so
    // 4 heroes are followed by 2 empty cells. A template without width adds none and avoids a
    // division by zero.
    const int places = width > 0 ? int(list->getContentSize().width / width) : 0;
    while (list->Count() < places) _fillHero(*list->Append()->Get<D_Canvas>("CanvasItem"), nullptr);
}

void TDBattleFrame::_fillHero(D_Canvas& cell, Hero* hero) {
    constexpr int Nobody = -1;
    // SendHero finds the hero again by this tag. Being touchable marks a cell whose hero can still
    // be sent, which is what _selectNext looks for.
    cell.setTag(hero ? hero->id : Nobody);
    cell.setScale(1);
    cell.SetTouchEnable(hero);
    cell.Visible({{"HeroNewCanvas", hero}, {"ImgBkg1", !hero}, {"ImageSelected", false}});
    if (!hero) return;
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero, 0);
    head->ShowTalent(true);
    head->SetGray(false);
    cell.OnClick([this](D_Control* cell) { _select(static_cast<D_Canvas*>(cell)); });
}

void TDBattleFrame::_select(D_Canvas* cell) {
    const auto mark = [](D_Canvas* cell, bool on) {
        if (!cell) return;
        cell->Visible("ImageSelected", on);
        cell->setScale(on ? 1.1f : 1);
    };
    // The old cell is unmarked before the new one is stored; null just clears the selection.
    mark(m_selected, false);
    mark(m_selected = cell, true);
}

void TDBattleFrame::_selectNext() {
    auto* list = Get<D_ListBox>(Heroes);
    // Takes the first hero not yet sent. If none is left the selection is not changed, so a caller
    // that wants it empty must clear it first.
    for (int i = 0; i < list->Count(); ++i)
        if (auto* cell = list->Data(i)->Get<D_Canvas>("CanvasItem"); cell->IsTouchEnable()) return _select(cell);
}

void TDBattleFrame::SendHero(int kind, int column, int row, INode*) {
    constexpr int NoMore = 44211;
    if (!IsShow() || kind != TDBaseScene::HeroFloor || !m_selected || m_status >= TDBattle_Finishing) return;
    const auto site = u16(Player_GameSystem::GetTDBuildID(stageId(), column, row));
    Hero* hero = GetMainPlayer()->GetHeroById(m_selected->getTag());
    // A site number of 0 is no place for a hero, and each site takes one hero only.
    if (!site || m_sites.contains(site) || !hero) return;
    // With a HeroNum of 5, the fifth hero is accepted and the sixth refused. Without a table entry
    // there is no limit.
    if (Refuse(stage() && int(m_sites.size()) >= stage()->HeroNum, NoMore)) return;
    // The first hero ends the preparation. This comes before SetHeroPos, so that the bridge has
    // started the battle when it receives the hero.
    SetStatus(TDBattle_Fight);
    D_Canvas* cell = m_selected;
    // Clearing the selection also resets the cell's size. The cell must lose its touch before
    // _selectNext, which would otherwise choose the same hero again.
    _select(nullptr);
    cell->SetTouchEnable(false);
    cell->Get<D_HeroNewCanvas>("HeroNewCanvas")->SetGray(true);
    _selectNext();
    SetHeroPos(*hero, site, column, row);
}

static INode* land(Hero& hero, Hero* fighter, engine::Point at) {
    constexpr u8 ToTheRoad = 6;
    INode* node = ActionPlayer::GetInstance()->GetHeroNode(&hero, true);
    // The copy goes to the cache whether or not a node was found for it.
    GameLogic::m_pThis->PushNodeObjectCache(fighter);
    if (node)
        ActionPlayer::GetInstance()->Enter(scene()->GetMapLayer(), node, fighter, at, ToTheRoad, hero.info->Move_Type,
                                           float(hero.info->Move_Speed));
    return node;
}

void TDBattleFrame::SetHeroPos(Hero& hero, u16 site, int column, int row) {
    // The site counts as taken from here on, even if no node is found below, and the label shows
    // the new number at once.
    m_sites.insert(site);
    _showInfo();
    const Kq_Point_ place = battle()->region.stage.GetMapPositionByCell(column, row, true);
    const engine::Point at(place.x, place.y);
    // The battle gets a copy, so the player's own hero is not the object that fights.
    Hero* fighter = hero.Clone(true);
    INode* node = land(hero, fighter, at);
    if (!node) return;
    // A pet is copied too and tied to the copied hero, not to the original. It enters at the same
    // point, but only the hero is pushed to the bridge.
    if (hero.pet) {
        Hero* pet = hero.pet->Clone(true);
        fighter->SetPetInfo(pet);
        land(*hero.pet, pet, at);
    }
    bridge()->ReSetTeamId(GetMainPlayer()->GetUserId());
    bridge()->PushPlayerHero(node, fighter, site);
}
