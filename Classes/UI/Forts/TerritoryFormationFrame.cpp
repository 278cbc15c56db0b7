/*
 * Edits the player's line-ups for the War for the Forts on the field itself. m_teams holds working
 * copies of what the territory manager stores. A tap on the strip picks a hero, a tap on a free
 * cell places him, and a tap on a placed hero selects him for removal. After a change, _showTeam
 * brings the figures on the map into line with the current team and _refresh redraws the strip and
 * the counters. Changes are sent when the player switches teams or leaves, and the server's answer
 * loads the stored team again.
 */
#include "Classes/UI/Forts/TerritoryFormationFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Forts/TerritoryItemInfoFrame.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "map/NormalMap.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Frame.h"

constexpr int Ground = 16, OwnSide = 0;
constexpr int Fighting = 101024, Nobody = 34283;

static ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }
static ArenaScene* scene() { return SceneManager::GetInstance()->GetTerritoryScene(Ground); }

void TerritoryFormationFrame::_initUI() {
    GetRoot()->ShowBackground(false);  // it would cover the field
    Click("HomeCanvas.CloseImg", &TerritoryFormationFrame::_leave);
    Click("BtnCanvas.CanvasRest", &TerritoryFormationFrame::_reset);
    Click("BtnCanvas.CanvasClear", [this] {
        // A line-up in battle must stay as it is. _isFighting also shows the message.
        if (!_isFighting()) _remove(m_selected);
    });
    constexpr const char* Teams[] = {"TeamSetCanvas.CanvasTeam", "TeamSetCanvas.CanvasTeam1",
                                     "TeamSetCanvas.CanvasTeam2"};
    for (int team = 0; team < int(std::size(Teams)); ++team) {
        // The tag is the team's index, by which _refresh finds the tab to mark.
        Get(Teams[team])->setTag(team);
        Click(
            Teams[team], [=, this] { _choose(team); }, Audio_None);
    }
    Click("#ItemCanvas.ImgAdd", [] {
        constexpr int NoneUsed = 101035;
        // As long as no revival has been used there is nothing to restore.
        if (!Refuse(!war()->GetEntered().revivals, NoneUsed)) TerritoryItemInfoFrame::m_pThis->Show();
    });
    Click("#ItemCanvas.icon", [this] {
        SetPopFrame(MainUIResTipInfoPopFrame::m_pThis);
        MainUIResTipInfoPopFrame::m_pThis->ShowAsResurrection();
    });
    // _fillHero sets up a cell for its hero, while _updateHero sets what changes later, such as
    // the marks for chosen and dead. _refresh can thus update the cells without binding the list
    // again.
    m_heroes.OnUpdate(this, &TerritoryFormationFrame::_updateHero);
    m_heroes.Bind(this, "CanvasHero.ListBoxHero", &TerritoryFormationFrame::_fillHero);
}

void TerritoryFormationFrame::_setText() {
    TextId("BtnCanvas.CanvasRest.Label", Phrase::Reset);
    TextId("BtnCanvas.CanvasClear.Label", 56);
}

void TerritoryFormationFrame::_initData() {
    scene()->touched = {this, &TerritoryFormationFrame::_touch};
    scene()->SetHeroBaseVisible(OwnSide, true);
    scene()->SetHeroBaseVisible(1 - OwnSide, false);
    scene()->CameraMoveToRight(0);
    for (int i = 0; i < int(m_teams.size()); ++i) m_teams[size_t(i)] = _stored(i);
    // 0 stands for no hero. m_picked is a hero from the strip who waits for a cell, m_selected one
    // who already stands on the field; at most one of them is set.
    m_current = m_picked = m_selected = 0;
    _listHeroes();
    _showTeam();
    // Makes the Update below count to -1 and ask the server for the revival times at once, if
    // revivals have been used. RefreshItemInfo then fills in what is known so far.
    m_untilRevival = 0;
    Update(0);
    RefreshItemInfo();
}

void TerritoryFormationFrame::Close(bool) {
    if (!IsShow()) return;
    // The figures stand in the scene's map and not in this frame, so closing the frame wouldn't
    // remove them.
    _clearMap();
    BaseFrame::Close(false);
}

void TerritoryFormationFrame::_leave() {
    // Saving belongs to leaving, not to Close, so a Close from elsewhere sends nothing.
    _saveTeam();
    Close(true);
    GameStateMgr::m_pThis->PopGameState(State_TerritoryFormation);
}

// ---- the heroes

std::vector<Hero*> TerritoryFormationFrame::GetHeroes() {
    // Leaves out heroes without data, those marked UnFight and those who don't pass
    // Rules::IsGreat. The entrance to the war also uses this list, to warn a player who has nobody
    // to send.
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight && Rules::IsGreat(hero->level, hero->info->Awake))
            heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    return heroes;
}

void TerritoryFormationFrame::_listHeroes() {
    std::vector<Hero*> heroes = GetHeroes();
    if (D_Control* none = GetControl("CanvasHero.Empty")) none->setVisible(heroes.empty());
    D_ListBox* strip = m_heroes.GetListBox();  // empty places fill the rest of it
    const int width = strip->GetTemplate()->_width();
    // Adds null entries until the strip is full: 900 wide with cells of 100 makes at least 9
    // places, so 4 heroes are followed by 5 empty ones. A template without width adds none and
    // avoids a division by 0.
    heroes.resize(std::max(heroes.size(), size_t(width ? strip->_width() / width : 0)));
    m_heroes.BindItemDatas(heroes);
    _refresh();
}

void TerritoryFormationFrame::_fillHero(D_Canvas& cell, Hero* hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNode");
    head->setVisible(hero);
    head->SetTouchEnable(false);  // taps are the cell's
    // An empty place returns before it gets a click handler, so it must not take touches.
    cell.SetTouchEnable(hero);
    if (D_Control* ground = cell.GetControl("ImgHeroBg")) ground->setVisible(!hero);
    if (!hero) return;
    head->SetHero(hero);
    head->ShowTalent(true);
    cell.OnClick([=, this](D_Control*) { _clickHero(hero); }, Audio_None);
}

bool TerritoryFormationFrame::_isChosen(const Hero* hero) const {
    // Looks through all teams, not just the current one, and compares Mark instead of the id. Two
    // different heroes with the same Mark therefore count as the same choice.
    return std::ranges::any_of(m_teams, [&](const Team& team) {
        return std::ranges::any_of(team, [&](const Placed& placed) {
            const Hero* other = GetMainPlayer()->GetHeroById(placed.hero);
            return other && other->info->Mark == hero->info->Mark;
        });
    });
}

void TerritoryFormationFrame::_updateHero(D_Canvas& cell, Hero* hero) {
    constexpr float Picked = 1.1f;
    constexpr u16 Fallen = 484;
    const bool isDead = hero && war()->IsDead(hero->id);
    cell.SetGray(!hero || isDead);
    cell.Visible({{"ImgSeled", hero && _isChosen(hero)}, {"ImgDeath", isDead}});
    // The empty list takes the effect away again once a hero has been revived.
    cell.Get("ImgDeath")->ResetEffectTags(isDead ? std::vector{Fallen} : std::vector<u16>());
    cell.setScale(hero && m_picked == hero->id ? Picked : 1);
}

void TerritoryFormationFrame::_clickHero(const Hero* hero) {
    // Comes first, because a tap on a dead hero offers to revive him even if he is in a team.
    if (war()->IsDead(hero->id)) return _callBack(hero->id);
    if (Refuse(_isChosen(hero), Phrase::SameHero) || Refuse(_team().size() >= Most, Phrase::LineUpFull)) return;
    m_picked = hero->id;
    // Drops the selection on the field, so that a picked and a selected hero don't exist together,
    // and redraws the strip with the pick enlarged.
    _select(0);
}

// A limited number of revivals is free.
void TerritoryFormationFrame::_callBack(int hero) {
    constexpr int Sure = 101040;
    const TerritoryRespawns& rules = StaticDB::GetTerritoryRespawns();
    // With 3 free revivals, a player who has used 2 is just asked to confirm, and one who has used
    // 3 is led to the payment.
    if (war()->GetEntered().revivals < rules.free)
        return AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Sure, [hero] { RequestTerritoryRespawnHero(hero, 0); });
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, rules.price, PayAlert_RespawnTerritoryHero, {hero});
}

void TerritoryFormationFrame::RefreshHeroList() {
    if (IsShow()) _refresh();
}

void TerritoryFormationFrame::ReviveDeadHeros() {
    if (!IsShow()) return;
    // _showTeam keeps figures that already stand in the right cell, so they have to go first if
    // they are to enter anew.
    _clearMap();
    _fillAnew();
}

void TerritoryFormationFrame::RefreshItemInfo() {
    if (!IsShow()) return;
    const int most = StaticDB::GetTerritoryRespawns().free;
    // Shows what is left of the free revivals. With 3 free and 5 used it is "0/3", not a negative
    // number.
    Text("#ItemCanvas.Label", "%d/%d", std::max(most - war()->GetEntered().revivals, 0), most);
    m_untilRevival = int(war()->GetEntered().nextRevival);
}

void TerritoryFormationFrame::Update(float) {
    Visible("#ItemCanvas.TimeLabel", false);
    if (!war()->GetEntered().revivals) return;
    // Counts calls, not the seconds passed in, so it relies on one call a second. At 0 it asks for
    // new data, and RefreshItemInfo sets the next time.
    if (--m_untilRevival <= 0) return RequestTerritoryRespawnInfo();
    Visible("#ItemCanvas.TimeLabel");
    Text("#ItemCanvas.TimeLabel", FormateDateTimeWithOutHour(m_untilRevival));
}

// ---- line-ups

TerritoryFormationFrame::Team TerritoryFormationFrame::_stored(int team) {
    // Stays empty if the manager has no line-up for this team.
    Team heroes;
    if (const TerritoryLineup* lineup = war()->GetTerritoryLineup(team))
        for (size_t i = 0; i < lineup->size(); ++i) heroes.push_back({lineup->heroes[i].hero, lineup->heroes[i].cell});
    return heroes;
}

void TerritoryFormationFrame::_choose(int team) {
    if (team == m_current) return;
    // Must come before m_current changes, since _saveTeam and _isFighting work on the current
    // team.
    _saveTeam();
    m_current = team;
    m_selected = 0;
    _team() = _stored(team);
    _showTeam();
    _refresh();
}

// The team may have been changed or refused. It is loaded again, because otherwise the player would save the old
// version.
void TerritoryFormationFrame::RespTerritorySetLineUp(int team) {
    // The cast turns a negative team into a huge number, so one comparison refuses both ends.
    if (size_t(team) >= m_teams.size()) return;
    m_teams[size_t(team)] = _stored(team);
    // Another team has no figures on the map, but its heroes are marked as chosen in the strip, so
    // that still needs a redraw.
    team == m_current ? _select(0) : _refresh();
}

void TerritoryFormationFrame::HeroFell(int team, int hero) {
    if (m_picked == hero) m_picked = 0;
    if (size_t(team) >= m_teams.size()) return;
    // Takes the hero out of the working copy alone; nothing is sent.
    std::erase_if(m_teams[size_t(team)], [=](const Placed& placed) { return placed.hero == hero; });
    // Keeps the player's selection unless it was the fallen hero, and redraws in both cases.
    _select(m_selected == hero ? 0 : m_selected);
}

bool TerritoryFormationFrame::_isFighting() { return Refuse(war()->IsTerritoryLineupFighting(m_current), Fighting); }

// Restores the stored team if the changes can't be saved.
void TerritoryFormationFrame::_saveTeam() {
    const Team stored = _stored(m_current);
    // An unchanged team sends nothing and brings no message, even if it is empty or fighting.
    if (_team() == stored) return;
    // An empty team can't be saved, so a player who clears a team and leaves gets the stored one
    // back.
    if (Refuse(_team().empty(), Nobody) || _isFighting()) {
        _team() = stored;
        return;
    }
    std::vector<std::pair<int, int>> heroes;
    for (const Placed& placed : _team()) heroes.emplace_back(placed.hero, placed.cell);
    war()->MyRequestTySetLineup(m_current, heroes);
}

void TerritoryFormationFrame::_touch(int, int, const CellTypeInfo* place) {
    // _isFighting stands last because it shows a message, which is wanted only for a touch on one
    // of the player's own cells.
    if (!IsShow() || !place || place->type != OwnSide || _isFighting()) return;
    // Line-ups count cells from 1, the field from 0: place 4 is stored as cell 5, and _enter
    // subtracts the 1 again.
    const int cell = place->id + 1;
    const auto there = std::ranges::find(_team(), cell, &Placed::cell);
    if (there != _team().end() && there->hero == m_selected) return;
    // The cell is taken, so the touch selects whoever stands there and gives up the pick.
    if (there != _team().end()) {
        m_picked = 0;
        return _select(there->hero);
    }
    const Hero* hero = GetMainPlayer()->GetHeroById(m_picked);
    // Already checked when the hero was picked, but the teams may have changed since, through an
    // answer of the server or a switch to another team.
    if (!hero || _isChosen(hero) || Refuse(_team().size() >= Most, Phrase::LineUpFull)) return;
    // Placing uses up the pick, so the next touch on a free cell doesn't place the same hero
    // again.
    _team().push_back({std::exchange(m_picked, 0), cell});
    _showTeam();
    _refresh();
}

void TerritoryFormationFrame::_select(int hero) {
    m_selected = hero;
    _showTeam();
    _refresh();
}

void TerritoryFormationFrame::_remove(int hero) {
    std::erase_if(_team(), [=](const Placed& placed) { return placed.hero == hero; });
    _select(0);
}

void TerritoryFormationFrame::_reset() {
    if (_isFighting()) return;
    // Empties just the working copy; the stored team is untouched until _saveTeam.
    _team().clear();
    _select(0);
}

void TerritoryFormationFrame::_clearMap() {
    // The mark must let go of its figure before the figure is taken off the map.
    m_chosen.Choose(nullptr);
    for (const auto& [hero, figure] : std::exchange(m_figures, {})) _takeAway(figure);
}

void TerritoryFormationFrame::_takeAway(const Figure& figure) {
    // A hero without a pet has a null pointer here.
    for (INode* node : {figure.hero.get(), figure.pet.get()})
        if (node) scene()->GetMapLayer()->RemoveNode(node);
}

// Those who stay where they are go on with their movements.
void TerritoryFormationFrame::_showTeam() {
    const auto chosen = m_figures.find(m_selected);
    // Done before figures are removed below, so that the mark doesn't stay on one that goes.
    m_chosen.Choose(chosen == m_figures.end() ? nullptr : chosen->second.hero.get());
    std::erase_if(m_figures, [this](const auto& entry) {
        // Compares hero and cell together. A hero who now stands in another cell is taken away
        // here and enters again below.
        const bool stays = std::ranges::count(_team(), Placed{entry.first, entry.second.cell});
        if (!stays) _takeAway(entry.second);
        return !stays;
    });
    for (const Placed& placed : _team())
        if (!m_figures.contains(placed.hero)) _enter(placed);
}

void TerritoryFormationFrame::_enter(const Placed& placed) {
    constexpr int FacingLeft = 2;
    const Hero* hero = GetMainPlayer()->GetHeroById(placed.hero);
    const CellTypeInfo* place = scene()->GetCellTypeInfoByCamp(OwnSide, placed.cell - 1);
    // No entry is made in m_figures, so the next _showTeam tries again.
    if (!hero || !place) return;
    NormalMap* map = scene()->GetMapLayer();
    // From x 10 to x2 12 the middle is (2 + 1) / 2 = 1, so cell 11, and the last argument below is
    // 0. Up to 13 it is 2, so cell 12, and the argument is 1, as an even number of cells has none
    // in the middle. The width serves for y as well, which takes the place to be square.
    const int middle = (place->x2 - place->x + 1) / 2;
    const engine::Point at =
        map->GetMapPositionByCell(0, place->x + middle, place->y + middle, (place->x2 - place->x) % 2);
    const auto show = [&](const Hero* figure, float speed) -> INode* {
        // Without a pet the figure is null and so is the node.
        INode* node = figure ? ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(figure->baseId, true) : nullptr;
        if (node)
            ActionPlayer::GetInstance()->Enter(map, node, nullptr, at, FacingLeft, figure->info->Move_Type, speed);
        return node;
    };
    // The cell is kept with the figures, so that _showTeam can tell whether they still stand
    // right.
    m_figures[placed.hero] = {placed.cell, engine::Ptr<INode>(show(hero, float(hero->info->Move_Speed))),
                              engine::Ptr<INode>(show(hero->pet, 0))};
}

void TerritoryFormationFrame::_refresh() {
    constexpr int Team = 122025;
    // Updates the cells in place; the list itself changes only in _listHeroes.
    for (size_t i = 0; i < m_heroes.GetItems().size(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(int(i)));
    TextId("#TopInfo.TitleLabel", Team, m_current + 1);
    Text("#TopInfo.NumCanvas.num1", "%d", _team().size());
    Text("#TopInfo.NumCanvas.num2", "/%d", Most);
    Tool_forceDoLayoutCenter(Get<D_Canvas>("#TopInfo.NumCanvas"), 0, {.fromFarEnd = IsArial(), .reverse = true});
    // Clearing needs a selected hero, so its button is hidden without one. The row is centred
    // afterwards, as its width depends on that.
    Visible("BtnCanvas.CanvasClear", m_selected);
    CentreRow(Get<D_Canvas>("BtnCanvas"), 0);
    for (D_Canvas* tab : CanvasesIn(Get<D_Canvas>("TeamSetCanvas"))) MarkLineUp(tab, tab->getTag() == m_current);
    std::vector<Hero*> heroes;
    // Ids the player no longer has are skipped, so the protector is worked out from existing
    // heroes.
    for (const Placed& placed : _team())
        if (Hero* hero = GetMainPlayer()->GetHeroById(placed.hero)) heroes.push_back(hero);
    BattleScreen::ShowProtectorOf(*this, heroes);
}
