/*
 * Edits the three line-ups on a working copy, m_teams, which starts as the stored state and
 * reaches the server only through _save. Opening the window or changing the team leads to _open,
 * which sets the team and goes through ChangeTab to _refresh; that redraws cells, buttons,
 * position and hero list from the shared state. A hero is placed in two taps: one in the list puts
 * his id in m_picked, one on a place hands it to m_cells. m_place holds a place chosen on the
 * board. The answer to a save arrives at Saved.
 */
#include "Classes/UI/GuildWar/GVGHeroTeamFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/GuildWar/CityPicture.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "Classes/UI/GuildWar/GVGHeroRecoveryFrame.h"
#include "Classes/UI/Hero/HeroFigure.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr const char* Ground = "Bkg";
#define HEROES "HeroListCanvas."
#define BUTTONS HEROES "BtnCanvas.CanvasCenter."

static GVGPlayer* world() { return GetGVGPlayer(); }
static Player_GVG* war() { return Player_GVG::m_pThis; }
static Hero* heroOf(i32 id) { return id ? GetMainPlayer()->GetHeroById(id) : nullptr; }

// Numbers outside the line-ups are ignored. Team and tab are set before Show, since _initData
// opens whatever they hold.
void GVGHeroTeamFrame::ShowTeam(int team) {
    if (team < 1 || team > GVGPlayer::Teams) return;
    m_team = team;
    m_tab = GVGTeam_Position;
    Show();
}

// Drops the chosen place and the picked hero, so that no half-done move carries over to another
// tab or team. This comes before _refresh, which draws the chosen place from m_place.
void GVGHeroTeamFrame::ChangeTab(E_GVGHeroTeamFrameTab tab) {
    m_tab = tab;
    const bool edits = tab == GVGTeam_Heroes;
    Visible({{"FortCanvas", !edits}, {"HeroListCanvas", edits}});
    m_place = -1;
    m_picked = 0;
    m_heroes.HighlightItemCell(-1);
    _refresh();
}

void GVGHeroTeamFrame::_initUI() {
    Click("BtnClose", &GVGHeroTeamFrame::_closeClickEvt);
    Click("BtnSave", [this] {
        if (_refuseLedByLord() || !_save(m_team)) return;
        m_place = -1;
        // Only the cells are redrawn. _refreshButtons would switch BtnSave, just disabled by
        // _save, on again for as long as the stored line-up still differs.
        _refreshCells();
    });
    Click(BUTTONS "BtnReset", [this] {
        if (_mayEdit()) _team() = {};
        m_place = -1;
        _refresh();
    });
    Click(BUTTONS "BtnClearCell", [this] {
        // The exchange reads the place and gives up the choice in one step: with m_place 3, the
        // place at index 3 becomes free and m_place turns to -1.
        if (_mayEdit() && m_place >= 0) _team()[size_t(std::exchange(m_place, -1))] = 0;
        _refresh();
    });
    Click("FortCanvas.BtnTeam", [this] {
        if (!_refuseLedByLord()) ChangeTab(GVGTeam_Heroes);
    });
    for (const char* feeds : {"FortCanvas.BtnAddHP", BUTTONS "BtnAddHP"})
        Click(feeds, [this] {
            if (!_refuseLedByLord()) GVGHeroRecoveryFrame::m_pThis->Show(u8(m_team));
        });
    Click("TopCanvas.NameEditeImg", [this] { GVGAlertFrame::m_pThis->Show(GVGAlert_Rename, m_team); });
    ForEach("TeamSetCanvas.CanvasNum%d", 1, GVGPlayer::Teams,
            [this](D_Canvas& tab, int team) { tab.OnClick([this, team](D_Control*) { _changeTeam(team); }); });
    ForEach("HeroTeamCanvas.CellCanvas.Cell%d", 0, Places - 1, [this](D_Canvas& cell, int place) {
        // The tap itself is silent, because _touchCell plays a sound of its own when the line-up
        // has changed.
        cell.Click(
            "TouchArea", [this, place] { _touchCell(place); }, Audio_None);
        cell.HideLeftovers({"TouchArea.ImgBack", "TouchArea.Label"});
    });
    HideLeftovers({"HeroTeamCanvas.Bkg"});
    Get("HeroTeamCanvas")->setScale(1.2f);
    const auto mark = [](bool isPicked) {
        return [isPicked](GVGHeroTeamFrame*, D_Canvas& cell, Hero*) { cell.setScale(isPicked ? 1.1f : 1); };
    };
    m_heroes.OnHighlight(this, mark(true), mark(false));
    m_heroes.OnUpdate(this, &GVGHeroTeamFrame::_updateHero);
    m_heroes.OnClick(this, &GVGHeroTeamFrame::_touchHero);
    m_heroes.Bind(this, "#ListBoxHero", &FillHeroToChoose);
}

void GVGHeroTeamFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"FortCanvas.BtnTeam.Label", 36021},
                                                     {"FortCanvas.BtnAddHP.Label", 133027},
                                                     {BUTTONS "BtnAddHP.Label", 133027},
                                                     {BUTTONS "BtnReset.Label", Phrase::Reset},
                                                     {BUTTONS "BtnClearCell.Label", 56}};
    for (const auto& [label, text] : Texts) TextId(label, text);
}

void GVGHeroTeamFrame::_initData() {
    m_teams = _stored();
    std::vector<Hero*> heroes;
    // Heroes whom the player doesn't own, who have no info or who are marked UnFight are left out
    // of the list. _touchHero relies on this when it reads hero->info unchecked.
    for (const GVG_HERO_LINE_UP& entry : war()->GetHeroes())
        if (Hero* hero = heroOf(entry.hero); hero && hero->info && !hero->info->UnFight) heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    m_heroes.BindItemDatas(heroes, int(heroes.size()) == m_heroes.Count());
    Listen(SessionResumed, &GVGHeroTeamFrame::_refreshButtons);  // the answer that frees the saving may be lost
    constexpr int Glow = 66;
    _playUIEffect(Glow, Ground);
    _open(m_team);
}

void GVGHeroTeamFrame::_closeClickEvt(D_Control*) { Close(false); }

void GVGHeroTeamFrame::Close(bool animated) {
    if (!IsShow()) return;
    _stopUIEffect(Ground);
    m_cells.Clear();
    BaseFrame::Close(animated);
}

// Turns the flat list of entries into places by team. Both numbers count from 1, so team 2, place
// 4 lands in teams[1][3]; entries out of range are skipped. If two entries claim the same place,
// the first one keeps it.
std::array<GVGHeroTeamFrame::Team, 3> GVGHeroTeamFrame::_stored() {
    std::array<Team, 3> teams{};
    for (const GVG_HERO_LINE_UP& entry : war()->GetHeroes())
        if (entry.team >= 1 && entry.team <= teams.size() && entry.place >= 1 && entry.place <= Places) {
            i32& place = teams[entry.team - 1u][entry.place - 1u];
            if (!place) place = entry.hero;
        }
    return teams;
}

// ---- three line-ups

bool GVGHeroTeamFrame::_mayEdit() const {
    const GVGLineup* lineup = world()->GetGVGLineup(u8(m_team));
    return lineup && lineup->GetStatus() == Lineup_Home && lineup->CanEdit() && !lineup->isEntrusted;
}

bool GVGHeroTeamFrame::_refuseLedByLord() const {
    constexpr int LedByLord = 143027;
    const GVGLineup* lineup = world()->GetGVGLineup(u8(m_team));
    return !lineup || Refuse(lineup->isEntrusted, LedByLord);
}

// Free places hold 0 and don't count: with a TeamLimit of 3, a line-up of 5, 0, 8, 0, 0, 0 is too
// small.
bool GVGHeroTeamFrame::_hasEnough(int team) const {
    return std::ranges::count_if(m_teams[size_t(team) - 1], [](i32 hero) { return hero > 0; }) >=
           StaticDB::GetCorpsWarInfo().TeamLimit;
}

// If the present line-up has changes, the player chooses whether to save them first.
void GVGHeroTeamFrame::_changeTeam(int team) {
    const GVGLineup* lineup = world()->GetGVGLineup(u8(team));
    if (!lineup) return;
    ToastFor(
        lineup->GetStatus(),
        {{Lineup_Field, 133091}, {Lineup_Marching, 133093}, {Lineup_Returning, 133093}, {Lineup_Fighting, 133094}});
    if (lineup->GetStatus() != Lineup_Home) return;
    // A tap on the tab of the team already open keeps its unsaved changes.
    if (team == m_team) return _open(team);
    const int former = m_team;
    const bool isChanged = m_teams[size_t(former) - 1] != _stored()[size_t(former) - 1];
    // A line-up with too few heroes couldn't be saved, so its changes are dropped without a
    // question. This resets all three working copies.
    if (!isChanged || !_hasEnough(former)) {
        m_teams = _stored();
        return _open(team);
    }
    FormationAlertFrame::m_pThis->Show(Formation_GuildWar);
    // The answer comes later, so the callback carries both team numbers rather than reading
    // m_team. Answer 1 saves, any other restores the stored state, and the next team opens only if
    // the window is still shown.
    FormationAlertFrame::m_pThis->setAlertCallBack([this, former, team](int answer) {
        if (answer == 1)
            _save(former);
        else
            m_teams = _stored();
        if (IsShow()) _open(team);
    });
}

void GVGHeroTeamFrame::_open(int team) {
    const GVGLineup* lineup = world()->GetGVGLineup(u8(team));
    m_team = team;
    UpdateTeamName();
    // An entrusted line-up can't be edited, so it falls back to the position tab whatever tab was
    // open before.
    ChangeTab(lineup && lineup->isEntrusted ? GVGTeam_Position : m_tab);
}

void GVGHeroTeamFrame::UpdateTeamName() {
    const GVGLineup* lineup = IsShow() ? world()->GetGVGLineup(u8(m_team)) : nullptr;
    if (lineup) Text("TopCanvas.LabelName", lineup->GetName());
}

// True means that the request went out, not that it was accepted.
bool GVGHeroTeamFrame::_save(int team) {
    constexpr int TooFew = 133238;
    if (!_hasEnough(team)) {
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(TooFew), {StaticDB::GetCorpsWarInfo().TeamLimit}));
        return false;
    }
    std::vector<GVG_HERO_LINE_UP> entries;
    const Team& heroes = m_teams[size_t(team) - 1];
    // Free places are skipped, but the others keep their numbers, counted from 1: hero 57 at index
    // 2 of team 1 is sent with place 3.
    for (size_t place = 0; place < heroes.size(); ++place)
        if (heroes[place]) entries.push_back({u16(heroes[place]), u8(place + 1), u8(team), 0, 0});
    war()->MyRequestGVGEditLineUp(u8(team), entries);
    // Holds back a second request while the first is under way. The button can come back through
    // _refreshButtons, which runs after Saved, on SessionResumed and after an edit.
    Enable("BtnSave", false);
    return true;
}

// The player may have begun to change the line-up that is shown.
void GVGHeroTeamFrame::Saved() {
    if (!IsShow()) return;
    // A copy, since the next line overwrites all three line-ups. The other two take over the
    // stored state, and the refresh below disables saving if the kept one now matches it.
    const Team shown = _team();
    m_teams = _stored();
    _team() = shown;
    RefreshHeroTeamStrength();
}

// ---- filling the screen

void GVGHeroTeamFrame::_refresh() {
    _refreshCells();
    _refreshButtons();
    _refreshPosition();
    Update();
}

void GVGHeroTeamFrame::_refreshCells() {
    i64 power = 0;
    std::vector<Hero*> heroes;
    m_cells.Refresh(m_place >= 0);
    ForEach("HeroTeamCanvas.CellCanvas.Cell%d", 0, Places - 1, [&](D_Canvas& cell, int n) {
        Hero* hero = heroOf(_team()[size_t(n)]);
        ShowInCell(cell, hero ? hero->baseId : u16(0), hero && hero->pet ? hero->pet->baseId : u16(0));
        cell.Visible("SelectImg", n == m_place);
        if (hero) power += hero->GetPower();
        if (hero) heroes.push_back(hero);
    });
    _refreshStrength();
    Text("CanvasTop.LabelHeroTeamPower", "%lld", power);
    BattleScreen::ShowProtectorOf(*Get<D_Canvas>(HEROES "BtnCanvas"), heroes);
}

void GVGHeroTeamFrame::_refreshStrength() {
    const bool mayEdit = m_tab == GVGTeam_Heroes && _mayEdit();
    ForEach("HeroTeamCanvas.CellCanvas.Cell%d", 0, Places - 1, [&](D_Canvas& cell, int n) {
        const GVGClientHero* fighter = world()->GetGVGHero(_team()[size_t(n)]);
        cell.Get("TouchArea")->SetTouchEnable(mayEdit);
        cell.Visible("ProPower", fighter);
        if (!fighter) return;
        cell.Get<D_ProgressEx>("ProPower")->SetMaximum(war()->GetDB(GVG_Present)->GetStrength());
        cell.Get<D_ProgressEx>("ProPower")->SetContentValue(int(fighter->strength));
    });
}

void GVGHeroTeamFrame::_refreshButtons() {
    // Compares contents, so a change that was taken back switches saving off again.
    Enable("BtnSave", _mayEdit() && _team() != _stored()[size_t(m_team) - 1]);
    Enable(BUTTONS "BtnReset", _mayEdit());
    ForEach("TeamSetCanvas.CanvasNum%d", 1, GVGPlayer::Teams, [&](D_Canvas& tab, int team) {
        const GVGLineup* lineup = world()->GetGVGLineup(u8(team));
        MarkLineUp(&tab, team == m_team);
        // Grey is only a sign here; _changeTeam checks the status again and tells the player why a
        // team is out of reach.
        tab.SetGray(!lineup || lineup->GetStatus() != Lineup_Home);
    });
}

void GVGHeroTeamFrame::_refreshPosition() {
    const GVGLineup* lineup = world()->GetGVGLineup(u8(m_team));
    const GVGLot* lot = lineup ? world()->GetLot(lineup->GetLotId()) : nullptr;
    if (!lot) return;
    Text("FortCanvas.LabelPos", "%s (%d,%d)", lot->GetCityName(), lot->GetXY().x, lot->GetXY().y);
    if (GetControl("FortCanvas.ImagePlot")) ShowCity(*this, "FortCanvas.ImagePlot", lot->GetCity());
}

void GVGHeroTeamFrame::Update() {
    if (!IsShow()) return;
    for (int i = 0; i < m_heroes.Count(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(i));
}

// The heroes stay as they are, and the light on the chosen place goes on.
void GVGHeroTeamFrame::RefreshHeroTeamStrength() {
    if (!IsShow()) return;
    _refreshStrength();
    _refreshButtons();
    _refreshPosition();
    Update();
}

// ---- putting heroes in their places

void GVGHeroTeamFrame::_touchCell(int place) {
    if (!_mayEdit()) return;
    // The pick is used up by this tap, whatever comes of it, so one tap in the list can't place a
    // hero twice.
    const i32 picked = std::exchange(m_picked, 0);
    if (picked) m_heroes.HighlightItemCell(-1);
    D_Control* cell = Get(FormatText("HeroTeamCanvas.CellCanvas.Cell%d", {place}));
    m_cells.Touch(cell, _team(), m_place, place, picked, [this](bool hasChanged) {
        if (hasChanged) AudioManager::m_pThis->PlayEffect(TeamCells::Placed);
        _refresh();
    });
}

void GVGHeroTeamFrame::_updateHero(D_Canvas& cell, Hero* hero) {
    const GVGClientHero* fighter = world()->GetGVGHero(hero->id);
    const bool isHere = std::ranges::count(_team(), hero->id);
    // Looks at the working copies, so a hero put in another team but not yet saved there is
    // already blocked here. He has to be taken out where he stands.
    const bool isElsewhere =
        !isHere && std::ranges::any_of(m_teams, [=](const Team& team) { return std::ranges::count(team, hero->id); });
    const bool isTired = fighter && fighter->IsTired();
    cell.Visible(
        {{"ImageSelected", isHere || isElsewhere}, {"ProPower", fighter && !isTired}, {"TiredCanvas", isTired}});
    cell.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetGray(isElsewhere);
    cell.SetTouchEnable(!isElsewhere);
    if (!fighter) return;
    cell.Get<D_ProgressEx>("ProPower")->SetMaximum(war()->GetDB(GVG_Present)->GetStrength());
    cell.Get<D_ProgressEx>("ProPower")->SetContentValue(int(fighter->strength));
    cell.Text("TiredCanvas.TiredCD", FormateDateTimeWithOutHour(int(fighter->rest)));
}

// A tap on a placed hero takes him out. The three line-ups can hold only one form of a hero.
bool GVGHeroTeamFrame::_touchHero(Hero* hero) {
    if (!_mayEdit()) return false;
    m_place = -1;
    Team& team = _team();
    // Looked for first, since a hero who is already here would otherwise be refused below as a
    // double of himself.
    if (const auto place = std::ranges::find(team, hero->id); place != team.end()) {
        *place = 0;
        _refresh();
        return false;
    }
    // Heroes with the same Mark count as forms of one hero, even if their ids differ.
    const auto isSame = [=](i32 id) {
        const Hero* other = heroOf(id);
        return other && other->info && other->info->Mark == hero->info->Mark;
    };
    const bool isUsed =
        std::ranges::any_of(m_teams, [&](const Team& each) { return std::ranges::any_of(each, isSame); });
    // The || stops at the first refusal, so a full line-up isn't mentioned when the hero is
    // already in use.
    const bool isRefused = Refuse(isUsed, Phrase::SameHero) || Refuse(!std::ranges::count(team, 0), Phrase::LineUpFull);
    if (!isRefused) m_picked = hero->id;
    _refreshCells();
    return !isRefused;
}
