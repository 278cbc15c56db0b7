/*
 * Runs one window for editing the player's teams, choosing the order in which they attack, and
 * viewing an opponent's teams. _open stores the tab, the parent, the opponent and the kind of
 * teams; the teams are then loaded and _changeTab arranges the controls for the tab. Edits go into
 * m_lineup while m_saved holds the accepted teams, and the difference between the two decides
 * about saving, about the question on leaving and about what a reload may replace. m_saveType
 * picks where teams are loaded from and which player data takes them back.
 */
#include "Classes/UI/Arena/Best3TeamFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Arena/Best3RacingFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "engine/Action.h"

// The three buttons are locked together by _attack and unlocked by _doAttack or _changeTab.
constexpr const char *Order = "OrderCanvas", *OrderButtons[] = {"OrderCanvas.BtnCanvas.BtnReset",
                                                                "OrderCanvas.BtnCanvas.BtnAttack", "#BtnNGBAttack"};
constexpr int EmptyTeam = 34483;

static Player_NGB* season() { return my<Player_NGB>(); }
// These tabs show somebody else's teams, so no order can be tapped and the arrows and background
// differ.
static bool isView(E_Best3TeamFrameTab tab) { return tab == Best3Tab_Opponent || tab == Best3Tab_City; }

// ---- opening and leaving

void Best3TeamFrame::_initUI() {
    for (D_Canvas* team : m_teams) team->HideLeftovers({"Bkg", "CanvasNo"});
    Click("BtnSave", &Best3TeamFrame::SaveFormation);
    Click("BtnClose", &Best3TeamFrame::_closeClickEvt);
    // Both buttons share one handler, because _doAttack tells the two kinds of battle apart by
    // m_tab.
    for (const char* button : {"OrderCanvas.BtnCanvas.BtnAttack", "#BtnNGBAttack"})
        Click(button, &Best3TeamFrame::_attack);
    Click("#BtnOpen", [this] { _changeTab(Best3Tab_Attack); });
    Click("#CanvasNGBEnemy.BtnCanvas.BtnAttack", &Best3TeamFrame::_openCityAttack);
    Click("#CanvasNGBEnemy.BtnCanvas.BtnFocus", &Best3TeamFrame::_toggleFocus);
}

void Best3TeamFrame::_setText() {
    WriteTexts(*this, {{"BtnSave.Label", 34246}, {"OrderCanvas.BtnCanvas.BtnAttack.Label", 1502}});
}

void Best3TeamFrame::_tellTeam(int team, size_t heroes, int power, bool isFront) {
    _orderOf(team)->Text("LabelPower", "%d", power);
    // The labels at the top exist once for all teams, so only the front team may write them.
    if (!isFront) return;
    Text("CanvasTop.LabelHeroTeamPower", "%d", power);
    TextId("LabelHeroNum", 36554, heroes, _mostHeroes());
}

// A layout may have the first team's canvas only.
D_Canvas* Best3TeamFrame::_orderOf(int team) {
    const std::string name = FormatText("Team%dCanvas", {team + 1});
    auto* area = Get<D_Canvas>(Order);
    // The copy is added under the missing name, so the next call finds it and makes no second one.
    // Team 2, counted from 0, gets the name "Team3Canvas".
    if (D_Control* first = area->GetControl("Team1Canvas"); first && !area->GetControl(name))
        area->Append(first->Clone(), name);
    return area->Get<D_Canvas>(name);
}

int Best3TeamFrame::_mostHeroes() const { return m_saveType == Best3Save_Ring ? 5 : Player_NGB::MostHeroes; }

void Best3TeamFrame::_open(E_Best3TeamFrameTab tab, BaseFrame* parent, i64 opponent, E_Best3SaveType teams) {
    // These fields have to be set before the window is shown or filled, because m_saveType decides
    // which teams are loaded and m_tab which controls appear. A window that is already open is
    // only filled anew.
    m_tab = tab;
    m_parent = parent;
    m_opponent = opponent;
    m_saveType = teams;
    IsShow() ? _fillAnew() : Show(true);
}

void Best3TeamFrame::Show(E_Best3TeamFrameTab tab, FormBase* parent, i64 opponent) {
    _open(tab, parent, opponent, Best3Save_Ring);
    StepManager* guide = StepManager::m_pThis;
    if (guide->IsGuide()) guide->Pause();
    if (tab == Best3Tab_Edit) guide->CheckGuideByFormShow(Guide_Best3Team);
}

void Best3TeamFrame::ShowNGB(E_Best3TeamFrameTab tab, BaseFrame* parent, i64 opponent, E_Best3SaveType teams) {
    // Comes before _open, because opening copies the season's teams out of this player data.
    season()->ReadNGBLineup();
    _open(tab, parent, opponent, teams);
}

void Best3TeamFrame::SetSaveType(E_Best3SaveType teams) {
    m_saveType = teams;
    season()->ReadNGBLineup();
    // Drops the edits first. Otherwise Refresh would take them for unsaved changes and carry them
    // over from the former kind of teams into the new one.
    m_lineup = m_saved;
    Refresh();
}

void Best3TeamFrame::_initData() {
    Listen(DayBegun, &Best3TeamFrame::RespInitdailyData);
    for (const char* name : {"FriendFrame", "PlayerSummaryFrame", "BattleChooseFrame"})
        if (BaseFrame* screen = FrameManager::m_pThis->GetShown(name)) screen->Close(true);
    // Has to run before _formatTeamLineUp, which loads these same teams when m_saveType is
    // Best3Save_Ring.
    my<Player_Best3>()->MakeBest3LineupValid();
    _formatTeamLineUp();
    _changeTab(m_tab);
    NC::Notify(BuildingButtonsHidden);
}

void Best3TeamFrame::RespInitdailyData() {
    // A new day closes the window without the question about unsaved changes. Forgetting the
    // parent keeps a later BackFrame from showing it.
    m_parent = nullptr;
    Close(false);
}

// The server's teams don't replace changes that the player hasn't saved yet.
void Best3TeamFrame::Refresh() {
    if (!IsShow()) return;
    // Both are copied before loading replaces them. If the player has moved a hero, edited differs
    // from before and is put back over the loaded teams; if the two are equal, the server's teams
    // stay.
    const auto before = m_saved, edited = m_lineup;
    _formatTeamLineUp();
    if (edited != before) m_lineup = edited;
    _changeTab(m_tab);
}

void Best3TeamFrame::_closeClickEvt(D_Control*) {
    // With an empty team the message appears and the window still goes back, dropping the edits,
    // since such teams couldn't be saved anyway. With all teams filled and something to save, the
    // question appears and the window stays. The city tab skips both checks.
    if (m_tab != Best3Tab_City && !Refuse(_hasEmptyTeam(), EmptyTeam) && IsToSave()) return;
    BackFrame();
}

bool Best3TeamFrame::KeyBackClick() {
    _closeClickEvt(nullptr);
    return true;
}

// True means that the question is now on screen and the caller must not close the window.
bool Best3TeamFrame::IsToSave() {
    if (!_isToSave()) return false;
    FormationAlertFrame::m_pThis->Show(Formation_Best3);
    return true;
}

void Best3TeamFrame::BackFrame() {
    m_lineup = m_saved;
    Close(false);
    // The parent is cleared before it is shown, so a second call can't bring it up again.
    if (BaseFrame* parent = std::exchange(m_parent, nullptr)) {
        if (!parent->IsShow()) parent->Show();  // below this window it has stayed as it was
        NC::Notify(BuildingButtonsHidden);
    }
}

// ---- the player's teams

void Best3TeamFrame::_formatTeamLineUp() {
    _load(m_saveType == Best3Save_Ring           ? my<Player_Best3>()->GetBest3Lineup()
          : m_saveType == Best3Save_SeasonAttack ? season()->GetNGBLineup()
                                                 : season()->GetNGBDefence());
}

void Best3TeamFrame::_hasChanged() { Enable("BtnSave", _isToSave()); }

// A player who has never set a defence may keep the one that is offered.
bool Best3TeamFrame::_isToSave() const {
    return m_lineup != m_saved || (m_saveType == Best3Save_SeasonDefence && !season()->GetNGBInfo().defenderCount);
}

void Best3TeamFrame::SaveFormation() {
    _commitLineup();
    _deselect();
}

// If the server refuses the teams, they stay unsaved.
bool Best3TeamFrame::_commitLineup() {
    const Best3Teams teams = _lineup();
    // The order matters: an empty team ends the attempt before _accept stores or sends anything.
    if (Refuse(_hasEmptyTeam(), EmptyTeam) || Refuse(!_accept(teams), Phrase::CantFight)) return false;
    // m_saved is left alone here although the result is true, so the teams count as unsaved until
    // Refresh loads the server's version.
    if (m_saveType == Best3Save_SeasonDefence) return true;  // the server has to confirm the season's defence
    m_saved = m_lineup;
    ShowMsg(Phrase::LineUpSaved);
    return true;
}

bool Best3TeamFrame::_accept(const Best3Teams& teams) {
    if (m_saveType == Best3Save_SeasonAttack) return season()->SetNGBLineup(teams, true);
    if (m_saveType == Best3Save_SeasonDefence) return season()->SetNGBDefence(teams);
    auto* ring = my<Player_Best3>();
    // The player's own data has to take the teams first; if it refuses them, no request goes out.
    if (!ring->SetBest3Lineup(&teams, true)) return false;
    RequestBest3SetLineup(&teams);
    if (!ring->GetBest3Info().rank) RequestBest3Info();
    return true;
}

void Best3TeamFrame::_changeTab(E_Best3TeamFrameTab tab) {
    constexpr int ChooseOrder = 34482, TheirTeams = 38083;
    m_tab = tab;
    Get(Order)->stopAllActions();  // the start of an attack that the player has left meanwhile
    const bool edits = tab == Best3Tab_Edit, views = isView(tab);
    Visible({{"SettingCanvas", edits},
             {"BtnSave", edits},
             {"#BtnLeftRotate", edits},
             {"#BtnRightRotate", edits},
             {"LabelHeroNum", edits},
             {"CanvasTop.LabelHeroTeamPower", edits},
             {"CanvasTop.ImgPower", edits},
             {"CanvasTop.LabelOrderTip", !edits},
             {Order, !edits},
             {"OrderCanvas.BtnCanvas.BtnReset", !views},
             {"OrderCanvas.BtnCanvas.BtnAttack", tab == Best3Tab_Attack},
             {"#BtnNGBAttack", tab == Best3Tab_CityAttack},
             {"#BtnOpen", tab == Best3Tab_Opponent},
             {"#CanvasNGBEnemy", tab == Best3Tab_City}});
    Image("#Bkg", views ? "ui/res/teamdungeon/magma_bg.jpg" : "ui/res/teamdungeon/bkg.jpg");
    for (int n = 1; D_Canvas * team : m_teams) {
        // Only the edit tab numbers the teams here. On the view tabs the number stands in
        // LabelOrder below the team.
        if (team->GetControl("Number")) team->Text("Number", edits ? std::to_string(n++) : "");
        team->Image("ImgArr", views ? "ui/res/teamdungeon/arrow_red.png" : "ui/res/teamdungeon/arrow_green.png");
        // Undoes what _showOpponent does to teams without heroes, so the player's own teams appear
        // whole after a change of tab.
        team->Visible({{"CanvasNo", false}, {"CellCanvas", true}, {"ImgArr", true}});
    }
    // If a delayed attack was stopped above, _doAttack never runs to unlock these buttons, so it
    // has to happen here.
    for (const char* button : OrderButtons) Get(button)->SetTouchEnable(true);
    if (edits) return _edit();
    TextId("CanvasTop.LabelOrderTip", views ? TheirTeams : ChooseOrder);
    _order();
    for (int team = 0; team < Teams; ++team) {
        D_Canvas* order = _orderOf(team);  // below its team
        // Centres the canvas on its team's place: a place at 300 and a width of 120 give x = 240.
        order->setPositionX(_placeInRow(team) - float(order->_width()) / 2);
        order->SetTouchEnable(!views);
    }
    // On the view tabs this is false, which also makes _attack return at once.
    m_takesOrder = !views;
    // Has to come after the steps above, because it overwrites the labels with the opponent's
    // values and hides the cells and arrows of empty teams that the first loop has made visible.
    if (tab == Best3Tab_Opponent) _showOpponent();
    if (tab == Best3Tab_City) _showCity();
}

// ---- the attack

void Best3TeamFrame::_attack() {
    // Clearing the flag while testing it makes a second tap during the wait do nothing.
    if (!std::exchange(m_takesOrder, false)) return;
    for (const char* button : OrderButtons) Get(button)->SetTouchEnable(false);
    // A wait of 0 starts the attack at once. Otherwise the start hangs on the Order canvas as an
    // action, which is what lets _changeTab cancel it.
    const float wait = _setRest();
    if (!wait) return _doAttack();
    Get(Order)->runAction(
        engine::act::sequence({engine::act::delay(wait), engine::act::call([this] { _doAttack(); })}));
}

// After a refusal the screen stays, so that the player can try again.
void Best3TeamFrame::_doAttack() {
    m_takesOrder = true;
    for (const char* button : OrderButtons) Get(button)->SetTouchEnable(true);
    if (m_tab == Best3Tab_CityAttack)
        season()->AttackNGBPlayer(m_places.data());
    else
        my<Player_Best3>()->AttackBest3Player(m_opponent, m_places.data(), Teams);
}

void Best3TeamFrame::_openCityAttack() {
    constexpr int NoAttacks = 190142;
    if (Refuse(!season()->GetNGBInfo().attacks, NoAttacks)) return;
    season()->ReadNGBLineup();
    // _formatTeamLineUp chooses the teams by this field, so it has to be set before loading, and
    // loading before the tab changes.
    m_saveType = Best3Save_SeasonAttack;
    _formatTeamLineUp();
    _changeTab(Best3Tab_CityAttack);
}

// ---- the opponent's teams

void Best3TeamFrame::_showOpponent() {
    constexpr int Nobody = 435;
    const MSG_RESP_BEST3_OPPONENT_LINEUP& opponent = Best3RacingFrame::m_pThis->GetOpponentLineup();
    for (int team = 0; team < Teams; ++team) {
        const Best3Lineup& lineup = opponent.teams[size_t(team)];
        const Best3Pets& pets = opponent.pets[size_t(team)];
        D_Canvas* canvas = m_teams[size_t(team)];
        _orderOf(team)->Text("LabelOrder", opponent.showsOrder ? std::to_string(team + 1) : "?");
        _orderOf(team)->Text("LabelPower", "????");
        canvas->Visible({{"CanvasNo", true}, {"CellCanvas", lineup.count}, {"ImgArr", lineup.count}});
        // Stopped for each team before the check, so an effect from an earlier opponent doesn't
        // stay on a team that now has heroes.
        _stopUIEffect(canvas->Get("CanvasNo"));
        if (!lineup.count) _playUIEffect(Nobody, canvas->Get("CanvasNo"));
        std::vector<Stranger> heroes;
        // A count above 6 is cut to 6, so at most six entries are read.
        for (u8 i = 0; i < std::min<u8>(lineup.count, 6); ++i) {
            const Best3Hero& hero = lineup.heroes[i];
            heroes.push_back({hero.baseId, 0, hero.cell});
            // A pet points to its hero by id, not by baseId. If hero 71 is named by pets[2], the
            // hero gets the baseId of pets[2]; the first match other than 0 wins, and without a
            // match the pet stays 0.
            for (u8 k = 0; k < std::min<u8>(pets.count, 6); ++k)
                if (pets.pets[k].hero == hero.id && !heroes.back().pet) heroes.back().pet = pets.pets[k].baseId;
        }
        _showStrangers(team, heroes);
    }
}

void Best3TeamFrame::_showCity() {
    const MSG_RESP_NGB_LINE_UP& building = season()->GetNGBBuilding();
    for (int team = 0; team < Teams; ++team) {
        const MSG_RESP_NGB_LINE_UP::Team& lineup = building.teams[size_t(team)];
        _orderOf(team)->Text("LabelOrder", "%d", team + 1);
        _orderOf(team)->Text("LabelPower", "%d", int(lineup.power));
        m_teams[size_t(team)]->Visible("ImgArr", building.showsArrows);
        std::vector<Stranger> heroes;
        // Each entry already carries its pet, so no matching as in _showOpponent is needed.
        for (u8 i = 0; i < std::min<u8>(lineup.count, 6); ++i)
            heroes.push_back({lineup.heroes[i].hero, lineup.heroes[i].pet, lineup.heroes[i].cell});
        _showStrangers(team, heroes);
    }
    constexpr int Focus = 190105, NoFocus = 190106;
    auto* panel = Get<D_Canvas>("#CanvasNGBEnemy");
    const std::vector<TypeResInfoBig>& reward = StaticDB::GetNGBInfo().PerAtkReward;
    // The panel has room for the first reward only. With an empty list it is hidden and reward[0]
    // isn't read.
    panel->Visible("RewardCanvas", !reward.empty());
    if (!reward.empty()) panel->Get<D_ItemNewCanvas>("RewardCanvas.ItemNewCanvas")->SetTypeResInfoBig(reward[0]);
    panel->Grey("BtnCanvas.BtnAttack", !season()->GetNGBInfo().attacks);
    panel->Visible("BtnCanvas.BtnFocus", season()->GetNGBInfo().IsLeader());
    panel->TextId("BtnCanvas.BtnFocus.Label", season()->CityIsFocus(building.building) ? NoFocus : Focus);
    CentreRow(panel->Get<D_Canvas>("BtnCanvas"), 50);
}

void Best3TeamFrame::_toggleFocus() {
    constexpr int LeadersOnly = 133231;
    // Checked again at the tap, because the player's rank may have changed since the button was
    // drawn.
    if (Refuse(!season()->GetNGBInfo().IsLeader(), LeadersOnly)) return;
    season()->SetCityFocus();
    _showCity();
}
