/*
 * Leads a battle from preview to report, with SetStatus as the one place that switches the
 * controls. Prepare opens the preview, where a click in the list picks a hero, a touch on an own
 * place puts him there, and _start sends the line-up. Fight then stores the report and the
 * fighters and begins a live battle or a replay. The clock, the end button and the back key all
 * lead to PTBattle_Finished, which ends the battle and shows the report. m_placed and the heroes
 * in the scene must change together.
 */
#include "Classes/UI/Dispute/PTBattleFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TerritorialDisputeScene.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Dispute/PTMainFrame.h"
#include "Classes/UI/Dispute/PTReportFrame.h"

constexpr int Own = 0, Theirs = 1;  // sides of the map

static TerritorialDisputeScene* scene() { return SceneManager::GetInstance()->GetTerritorialDisputeScene(); }
static void backToMap() { GameLogic::m_pThis->SetGameState(State_TerritorialDispute); }

void PTBattleFrame::_initUI() {
    Click("Close", backToMap);
    Click("#Btn_Rest", &PTBattleFrame::_reset);
    Click("#Btn_Start", &PTBattleFrame::_start);
    m_heroes.OnClick(this, &PTBattleFrame::_clickHero);
    m_heroes.OnUpdate(this, &PTBattleFrame::_updateHero);
    m_heroes.Bind(this, "#ListBoxHero", &FillHeroToChoose);
}

void PTBattleFrame::_initData() {
    m_placed.clear();
    m_picked = 0;
    m_heroes.BindItemDatas({});
    // The handler belongs to the scene, so a new scene needs it set again.
    if (scene()) scene()->touched = {this, &PTBattleFrame::_touch};
}

void PTBattleFrame::Close(bool animated) {
    if (!IsShow()) return;
    m_caster = nullptr;
    m_fighters.clear();
    Player_BattleStatic::m_pThis->Clear();
    BattleCourseFrame::Close(animated);
}

// While the frame shows, the key is used up in every status. It leaves a preview, ends a running
// battle and does nothing once the battle is finished.
bool PTBattleFrame::KeyBackClick() {
    if (!IsShow()) return false;
    if (m_status == PTBattle_Preview)
        backToMap();
    else if (m_status != PTBattle_Finished)
        SetStatus(PTBattle_Finished);
    return true;
}

// ---- the course of the battle

void PTBattleFrame::Prepare(u8 cell) {
    // The cell is stored first because SetStatus asks CanAttack about it.
    m_cell = cell;
    SetStatus(PTBattle_Preview);
}

void PTBattleFrame::Fight(const E_PTBattleFrame_Report& report, const std::vector<Hero*>& heroes) {
    // Both values must be in place before SetStatus, which reads the fighters for the protector
    // and the report for the spell.
    m_report = report;
    m_fighters = heroes;
    SetStatus(report.isReplay ? PTBattle_Replay : PTBattle_Live);
}

// Does nothing while the frame is hidden, and m_status then keeps its old value. When it shows,
// the scene must exist.
void PTBattleFrame::SetStatus(E_PTBattleStatus status) {
    constexpr float Seconds = 45;
    constexpr int OwnLand = 959642, Fenced = 194728;
    if (!IsShow()) return;
    m_status = status;
    const bool isFight = status == PTBattle_Live || status == PTBattle_Replay;
    const bool isOwn = GetDungePlayer()->GetUserId() == ::GetUserId(), isPreview = status == PTBattle_Preview;
    // Heroes can be chosen only in the preview of another player's land that CanAttack allows. In
    // other previews the "Look" text gives the reason instead.
    const bool canAttack = isPreview && !isOwn && PTMainFrame::m_pThis->CanAttack(m_cell);
    Visible({{"Close", isPreview},
             {"BtnC", canAttack},
             {"CanvasHero", canAttack},
             {"Tip", canAttack},
             {"P_1", false},
             {"P_2", false},
             {"Time", isFight},
             {"Btn_Exit", isFight}});
    if (D_Control* reason = GetControl("Look")) {
        reason->setVisible(isPreview && !canAttack);
        TextId("Look.L", isOwn ? OwnLand : Fenced);
    }
    if (isFight) m_speed = Stage::m_pThis->GetSpeedUp(true);
    _offerSpeed(isFight);
    scene()->SetHeroBaseVisible(Own, canAttack);
    scene()->SetHeroBaseVisible(Theirs, false);
    if (canAttack) {
        Get("CanvasHero")->setPositionY(0);
        _listHeroes();
    }
    if (isFight) {
        BattleScreen::ShowProtector(*this, m_fighters, m_habits.protector);
        // A buff of 0 means no spell. The spell is cast at its first level, so one without levels
        // is skipped.
        const T_MagicInfo* magic = m_report.buff ? StaticDB::GetMagicInfo(m_report.buff) : nullptr;
        if (magic && !magic->levels.empty())
            BattleScreen::CastFromNowhere(m_caster, *magic, u16(magic->levels[0].SkillID), Camp_Attacker, 0);
        _startClock(Seconds);
    }
    if (status != PTBattle_Finished) return;
    _stopClock();
    SceneBattleProcessor::Instance()->EndBattle();
    m_caster = nullptr;
    PTReportFrame::m_pThis->Show(m_report);
}

// ---- choosing heroes

void PTBattleFrame::_listHeroes() {
    std::vector<Hero*> heroes;
    // Leaves out heroes who have fallen and ids that the player no longer owns.
    for (const PTHero entry : my<Player_PT>()->GetInfo().heroes())
        if (Hero* hero = entry.hasFallen == 1 ? nullptr : GetMainPlayer()->GetHeroById(entry.id))
            heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    m_heroes.BindItemDatas(heroes);
    _refresh();
}

void PTBattleFrame::_updateHero(D_Canvas& cell, Hero* hero) {
    constexpr float Picked = 1.1f;
    cell.Visible("ImageSelected", m_placed.contains(hero->id));
    cell.setScale(m_picked == hero->id ? Picked : 1);
}

bool PTBattleFrame::_clickHero(Hero* hero) {
    PlayClickSound();
    // A click on a placed hero takes him off the field; a click on another picks him for the next
    // touch.
    if (m_placed.contains(hero->id))
        _takeBack(hero->id);
    else
        m_picked = hero->id;
    _refresh();
    return false;
}

// The hero must be in m_placed: the lookup gives the place to clear in the scene, so it comes
// before the erase.
void PTBattleFrame::_takeBack(int hero) {
    scene()->DelHero(Own, m_placed[hero]);
    m_placed.erase(hero);
    m_picked = 0;
}

void PTBattleFrame::_touch(int, int, const CellTypeInfo* place) {
    // Fetched before anything else, because _takeBack below sets m_picked to 0.
    Hero* hero = GetMainPlayer()->GetHeroById(m_picked);
    if (!IsShow() || m_status != PTBattle_Preview || !place || place->type != Own || !hero) return;
    const auto there = std::ranges::find_if(m_placed, [&](const auto& placed) { return placed.second == place->id; });
    // Whoever stands there leaves before the checks, so a full team can still swap: of 3 placed
    // heroes 2 remain, which is below Most. A hero with the same baseId can be replaced in this
    // way too.
    if (there != m_placed.end()) _takeBack(there->first);
    // Compares baseId and not id, so two copies of one hero cannot fight together.
    const bool isTwice = std::ranges::any_of(m_placed, [&](const auto& placed) {
        const Hero* other = GetMainPlayer()->GetHeroById(placed.first);
        return other && other->baseId == hero->baseId;
    });
    if (!Refuse(isTwice, Phrase::SameHero) && !Refuse(m_placed.size() >= Most, Phrase::LineUpFull)) {
        scene()->AddHero(Own, hero, place->id);
        m_placed[hero->id] = place->id;
        m_picked = 0;
    }
    _refresh();
}

void PTBattleFrame::_reset() {
    m_placed.clear();
    m_picked = 0;
    scene()->DelHeroAll(Own);
    _refresh();
}

// Has to follow each change of m_placed or m_picked, as the cells, the start button, the count and
// the protector are all drawn from them.
void PTBattleFrame::_refresh() {
    constexpr int Count = 36554;
    for (size_t i = 0; i < m_heroes.GetItems().size(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(int(i)));
    Grey("BtnC", m_placed.empty());
    Get<D_Canvas>("BtnC")->SetEnabled(!m_placed.empty());  // with the buttons in it
    TextId("#HeroNum", Count, m_placed.size(), Most);
    std::vector<Hero*> heroes;
    // the hero may have left the player meanwhile
    for (const auto& [id, place] : m_placed)
        if (Hero* hero = GetMainPlayer()->GetHeroById(id)) heroes.push_back(hero);
    BattleScreen::ShowProtectorOf(*this, heroes, "P_1");
}

// Sends only the request and leaves the status alone; the battle begins with Fight.
void PTBattleFrame::_start() {
    if (m_placed.empty()) return;
    MSG_REQUEST_PTERRITORY_ATTACK request{.cell = m_cell};
    for (const auto& [hero, place] : m_placed) request.heroes({u16(hero), u8(place), 0});
    my<Player_PT>()->PTerritoryAttack(request);
}
