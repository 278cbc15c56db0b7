/*
 * Lets the player edit, switch and save line-ups, or look at somebody else's, for any game mode
 * that registered a Store. ChangeTab fetches the store, loads m_teams and chooses the viewed team;
 * taps on heroes and cells then change that copy and mark it dirty. Steps that would drop changes
 * go through _goOn, which parks them in m_next while the player is asked; BackFrame runs them
 * afterwards. Stores with a view are drawn once by _showView and cannot be edited.
 */
#include "Classes/UI/Hero/HeroTeamFrame.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "uitoolkit/D_ListBox.h"

constexpr int Glow = 66;  // an effect
constexpr const char* Grid = "#CellCanvas";
constexpr const char* Fighters = "WhoFights";  // leads to the heroes' houses, if the layout has it

// ---- modes

static std::map<E_HeroTeamFrameTab, HeroTeamMode::Store>& modes() {
    // Created on first use, because static HeroTeamMode objects register from other files, and C++
    // leaves the order of initialization between files open.
    static std::map<E_HeroTeamFrameTab, HeroTeamMode::Store> modes;
    return modes;
}

// The first store of a tab wins; emplace ignores a second one.
HeroTeamMode::HeroTeamMode(E_HeroTeamFrameTab tab, Store store) { modes().emplace(tab, std::move(store)); }

const HeroTeamMode::Store* HeroTeamMode::Find(E_HeroTeamFrameTab tab) { return ::Find(modes(), tab); }

// Cells count from 1 in the message and from 0 in the team, so cell 3 fills team[2]. Cells outside
// the grid, 0 included, are skipped.
HeroTeamMode::Team HeroTeamMode::TeamOf(std::span<const CellHero> heroes) {
    Team team(CHeroTeamMgr::Positions);
    for (const CellHero& hero : heroes)
        if (hero.cell >= 1 && hero.cell <= team.size()) team[hero.cell - 1] = hero.id;
    return team;
}

// The reverse of TeamOf, with the heroes packed together: a team of 0, 7, 0, 9 becomes hero 7 in
// cell 2 and hero 9 in cell 4, and returns 2. It stops when the span is full and leaves the
// remaining entries untouched.
u8 HeroTeamMode::Write(const Team& team, std::span<CellHero> heroes) {
    u8 count = 0;
    for (size_t cell = 0; cell < team.size() && count < heroes.size(); ++cell)
        if (team[cell]) heroes[count++] = {u16(team[cell]), u8(cell + 1), 0};
    return count;
}

// Two heroes with the same Mark are refused without a message. Ids that lead to no hero are
// skipped, so a team made up of such ids counts as empty.
bool HeroTeamMode::CanSend(const Team& team, const Hero* guest) {
    constexpr int Nobody = 34483;
    std::set<u16> marks;
    for (int id : team) {
        const Hero* hero = id == Guest ? guest : GetMainPlayer()->GetHeroById(id);
        if (hero && !marks.insert(hero->info->Mark).second) return false;
    }
    return !Refuse(marks.empty(), Nobody);
}

// ---- opening and leaving

void HeroTeamFrame::_initUI() {
    HideLeftovers({"#HeroTeamCanvas_1.Bkg"});
    if (D_Control* stage = GetControl("#HeroTeamCanvas_1")) stage->setScale(1.2f);
    Get<D_Canvas>(Grid)->ForEach("Cell%d", 0, int(CHeroTeamMgr::Positions) - 1, [this](D_Canvas& cell, int place) {
        cell.HideLeftovers({"TouchArea.ImgBack", "TouchArea.Label"});
        // The tap itself is silent, because _clickCell plays a sound when the team has changed.
        cell.Click(
            "TouchArea", [this, place] { _clickCell(place); }, Audio_None);
    });
    Click("BtnClose", &HeroTeamFrame::_closeClickEvt);
    Click("TopCanvas.PreImg", [this] { _turn(-1); });
    Click("TopCanvas.NextImg", [this] { _turn(1); });
    Click("IsDefaultCanvas", &HeroTeamFrame::_makeActive);
    if (GetControl(Fighters))
        Click(Fighters, [this] {
            _goOn([this] {
                // BackFrame may just have thrown changes away, so the team is drawn again before
                // the other screen opens.
                _view(m_viewed);
                HeroNewSiteFrame::m_pThis->ShowAny();
            });
        });
    Click("BtnSave", &HeroTeamFrame::SaveFormation);
    Click("BtnCanvas.BtnRest", &HeroTeamFrame::ResetHeroTeam);
    Click("BtnCanvas.BtnClearCell", &HeroTeamFrame::ClearCell);
    Click("ButtonSetup", [this] { m_group.OpenSetup(); });
    m_group.Bind(this, "FilterCanvs.PreferBtn", "CanvasMenu.Canvas.ListBoxMenu", [this] {
        m_picked = nullptr;
        _fillHeroes();
    });
    for (const char* ground : {"#HeroTeamListCanvas", "#HeroTeamListSubCanvas"})
        if (GetControl(ground)) Click(ground, &HeroTeamFrame::_deselect);
    m_heroes.OnClick(this, &HeroTeamFrame::_clickHero);
    m_heroes.OnUpdate(this, &HeroTeamFrame::_updateHero);
    m_heroes.Bind(this, "ListBoxHero", &FillHeroToChoose);
    m_heroes.GetListBox()->SetUseLazyMode(true);
}

void HeroTeamFrame::_setText() {
    TextId("BtnCanvas.BtnClearCell.Label", 56);
    TextId("BtnCanvas.BtnRest.Label", Phrase::Reset);
    TextId("IsDefaultCanvas.Label", 34441);
}

void HeroTeamFrame::Show(u16 hero, FormBase* from) {
    m_focus = hero;
    _show(TabHome, from);
}

void HeroTeamFrame::ShowFriendTeam(i64 user, FormBase* from) {
    m_friend = user;
    _show(TabFriend, from);
}

// Tabs without a registered store are ignored. A hidden frame is opened first and reaches
// ChangeTab through _initData, which is why m_tab is set beforehand.
void HeroTeamFrame::_show(E_HeroTeamFrameTab tab, FormBase* from) {
    if (!HeroTeamMode::Find(tab)) return;
    m_tab = tab;
    m_from = from;
    if (IsShow())
        ChangeTab(tab);
    else
        FormBase::Show(true);
}

void HeroTeamFrame::_initData() {
    if (FriendFrame* friends = FriendFrame::m_pThis.Shown()) friends->Close(true);
    NC::Notify(BuildingButtonsHidden);
    Listen({HeroListChanged, HeroGroupsChanged}, [this] {
        if (!m_store->view) _fillHeroes();
    });
    m_group.GetHeroes().empty() ? m_group.Reset() : m_group.Close();
    _playUIEffect(Glow, "Bkg");
    ChangeTab(m_tab);
    // The server still fights with somebody who has left the team, as another hero's helper.
    CHeroTeamMgr* teams = CHeroTeamMgr::m_pThis;
    const CHeroTeamMgr::Team* used = teams->GetHeroTeamInfo(1);
    // Has to follow ChangeTab, which loads m_teams and may have emptied cells in _dropMissing.
    // Only a difference from the team in use is sent; the added 1 turns the index into a team
    // number.
    if (m_tab == TabHome && used && *used != m_teams[m_active]) teams->SendHomeTeam(m_active + 1, UpdateTeam_Silent);
}

void HeroTeamFrame::_doClose() {
    _stopUIEffect("Bkg");
    m_cells.Clear();
    FormBase::_doClose();
}

// Needs a tab with a registered store, which _show checks. Loads everything anew, so unsaved
// changes in m_teams are lost.
void HeroTeamFrame::ChangeTab(E_HeroTeamFrameTab tab) {
    m_tab = tab;
    m_store = HeroTeamMode::Find(tab);
    const bool isOwn = !m_store->view;
    Visible({{"TopCanvas", isOwn},
             {"TopCanvas.PreImg", isOwn},
             {"TopCanvas.NextImg", isOwn},
             {"IsDefaultCanvas", isOwn},
             {"BtnSave", isOwn},
             {"BtnCanvas", isOwn},
             {"LabelBattleHeroNum", isOwn},
             {"ImageBg0", isOwn},
             {"FilterCanvs", isOwn},
             {"ButtonSetup", isOwn},
             {"ListBoxHero", isOwn}});
    for (const char* extra : {Fighters, "Hint"})
        if (D_Control* control = GetControl(extra)) control->setVisible(isOwn);
    Get<D_Canvas>(Grid)->ForEach("Cell%d", 0, int(CHeroTeamMgr::Positions) - 1,
                                 [&](D_Canvas& cell, int) { cell.Get("TouchArea")->SetTouchEnable(isOwn); });
    _setDirty(false);
    if (!isOwn) return _showView();
    // The new guest is made before the former one is handed back. The former pet goes first,
    // because it is reached through its hero.
    Hero* former = std::exchange(m_guest, m_store->guest ? m_store->guest() : nullptr);
    if (former) GameLogic::m_pThis->PushNodeObjectCache(former->pet);
    GameLogic::m_pThis->PushNodeObjectCache(former);
    m_teams = m_store->load();
    // load() must return at least one team. An active() of -1, which the modes give for team
    // number 0, becomes 0.
    m_active = m_viewed = std::clamp(m_store->active(), 0, int(m_teams.size()) - 1);
    const auto focused =
        std::ranges::find_if(m_teams, [&](const Team& team) { return std::ranges::count(team, m_focus); });
    // With m_focus at 0 the search matches any empty cell, so its result counts only if a hero was
    // asked for. The exchange also clears the wish, so the next ChangeTab opens the active team.
    if (std::exchange(m_focus, 0) && focused != m_teams.end()) m_viewed = int(focused - m_teams.begin());
    Visible({{"TopCanvas", m_teams.size() > 1}, {"IsDefaultCanvas", bool(m_store->activate)}});
    m_picked = nullptr;
    // Runs after m_guest is set, because the Guest id is resolved through it; without a guest
    // today, his cell is emptied.
    _dropMissing();
    _fillHeroes();  // fills the list first, because it may still hold heroes of a former login
    _view(m_viewed);
}

void HeroTeamFrame::RespMsgSetHeroLineup(MSG_RESP_SETHEROLINEUP*) {
    if (!IsShow() || m_tab != TabHome) return;
    // Reloads everything only if nothing is in progress; otherwise just the active mark is
    // updated, so that edits and a picked hero survive.
    if (m_viewed == m_active && !m_dirty && !m_picked) return ChangeTab(TabHome);
    m_active = m_store->active();
    Visible("IsDefaultCanvas.Checkbox.TickImg", m_viewed == m_active);
}

void HeroTeamFrame::_closeClickEvt(D_Control*) {
    _goOn([this] { _leave(); });
}

void HeroTeamFrame::_leave() {
    Close(true);
    // The exchange clears m_from, so the former screen is brought back only once.
    if (m_from) std::exchange(m_from, nullptr)->ShowFrame();
}

// ---- the team in view

bool HeroTeamFrame::IsToSave() {
    // Compares with the stored team instead of trusting m_dirty, so it also finds cells that
    // _dropMissing emptied. A clean team whose save is still awaited raises no question.
    if (m_store->view || (!m_dirty && Awaited::IsBy(GetControl("BtnSave"))) || m_store->load()[m_viewed] == _team())
        return false;
    // Without this, SaveFormation would return at once when the player agrees.
    _setDirty(true);  // also what was refused, and heroes who are gone
    FormationAlertFrame::m_pThis->Show(Formation_HeroTeam);
    return true;
}

void HeroTeamFrame::SaveFormation() {
    // A locked team stays dirty, so its changes are not lost.
    if (!m_dirty || _isLocked()) return;
    _setDirty(false);
    m_store->save(m_teams, m_viewed);
}

void HeroTeamFrame::BackFrame() {
    // Still dirty means that nothing was saved, so the stored teams replace the edits. After a
    // save the flag is clear and m_teams stays as it is.
    if (m_dirty) m_teams = m_store->load();
    _setDirty(false);
    m_picked = nullptr;
    // Taken out of m_next before it runs, so a step can park another one.
    if (const auto next = std::exchange(m_next, {})) next();
}

void HeroTeamFrame::_goOn(std::function<void()> next) {
    // Stored before the question is asked, because the answer arrives later through BackFrame,
    // which looks for it here.
    m_next = std::move(next);
    if (IsToSave()) return;
    _setDirty(false);
    std::exchange(m_next, {})();
}

void HeroTeamFrame::_turn(int step) {
    _goOn([this, step] {
        const int count = int(m_teams.size());
        // Adding count keeps the remainder from going negative: from team 0 of 3, step -1 gives (0
        // - 1 + 3) % 3 = 2.
        _view((m_viewed + step + count) % count);
    });
}

void HeroTeamFrame::_view(int team) {
    m_viewed = team;
    m_cell = -1;
    // A picked hero may already stand in the team now shown, or find it full.
    if (m_picked && _stateOf(m_picked) != Free) m_picked = nullptr;
    Text("TopCanvas.LabelName", "%d/%d", m_viewed + 1, m_teams.size());
    Visible("IsDefaultCanvas.Checkbox.TickImg", m_viewed == m_active);
    _refresh();
}

void HeroTeamFrame::_makeActive() {
    if (m_viewed == m_active) return;
    if (CHeroTeamMgr::m_pThis->IsTeamEmpty(_team())) return ShowMsg(Phrase::LineUpEmpty);
    m_active = m_viewed;
    // Edits need no separate save here, since activate receives all teams.
    _setDirty(false);
    m_store->activate(m_teams, m_active);
    _view(m_viewed);
}

void HeroTeamFrame::_changed() {
    _setDirty(true);
    _refresh();
}

void HeroTeamFrame::_setDirty(bool dirty) {
    m_dirty = dirty;
    Enable("BtnSave", dirty);
}

// Removes heroes from the line-ups whom the player doesn't have any more, or who stand there twice.
void HeroTeamFrame::_dropMissing() {
    bool isAnyGone = false;
    for (Team& team : m_teams)
        for (int& id : team) {
            const Hero* hero = _heroOf(id);
            // Empty cells stay as they are. A hero who exists is still removed if his siteType is
            // Site_Stationed.
            if (!id || (hero && hero->siteType != Site_Stationed)) continue;
            id = 0;
            isAnyGone = true;
        }
    // Only the home teams are written back at once; elsewhere the emptied cells live in m_teams
    // until the player saves.
    if (isAnyGone && m_tab == TabHome) CHeroTeamMgr::m_pThis->UpdateTeam(Team_SandTableHome, m_teams.data(), true);
}

void HeroTeamFrame::_refresh() {
    constexpr int Count = 36554;
    i64 power = 0;
    std::vector<Hero*> heroes;
    m_cells.Refresh(m_cell >= 0);
    Get<D_Canvas>(Grid)->ForEach("Cell%d", 0, int(_team().size()) - 1, [&](D_Canvas& cell, int place) {
        _fillCell(cell, place);
        // The guest counts towards both the power and the number of heroes.
        if (Hero* hero = _heroAt(place)) heroes.push_back(hero), power += hero->GetPower();
    });
    Text("CanvasTop.LabelHeroTeamPower", "%d", power);
    TextId("LabelBattleHeroNum", Count, heroes.size(), m_store->most);
    BattleScreen::ShowProtectorOf(*this, heroes);
    _refreshHeroes();
}

// ---- its cells

Hero* HeroTeamFrame::_heroOf(int id) const {
    return id == HeroTeamMode::Guest ? m_guest : GetMainPlayer()->GetHeroById(id);
}

bool HeroTeamFrame::_isGuest(int cell) {
    constexpr int Stays = 192548;
    return Refuse(_team()[cell] == HeroTeamMode::Guest, Stays);
}

void HeroTeamFrame::_fillCell(D_Canvas& cell, int place) {
    const Hero* hero = _heroAt(place);
    cell.Visible("SelectImg", place == m_cell);
    ShowInCell(cell, hero ? hero->baseId : 0, hero && hero->pet ? hero->pet->baseId : 0);
}

void HeroTeamFrame::_showView() {
    const HeroTeamView view = m_store->view();
    // Without members there is nothing to look at, so the screen closes again.
    if (view.members.empty()) return Close(false);
    std::vector<Hero*> heroes;
    for (const HeroTeamView::Member& member : view.members) heroes.push_back(member.hero);
    Get<D_Canvas>(Grid)->ForEach("Cell%d", 0, int(CHeroTeamMgr::Positions) - 1, [&](D_Canvas& cell, int place) {
        const auto found = std::ranges::find_if(view.members, [&](const HeroTeamView::Member& member) {
            return member.hero->GetHeroTeamId() == 1 && member.hero->GetHeroTeamPosId() == place;
        });
        cell.Visible("SelectImg", false);
        found == view.members.end() ? ShowInCell(cell, 0, 0) : ShowInCell(cell, found->hero->baseId, found->pet);
    });
    Text("CanvasTop.LabelHeroTeamPower", "%d", view.power);
    BattleScreen::ShowProtectorOf(*this, heroes);
    // Comes last, because the cells and the protector are drawn from these heroes, and the view
    // owns them.
    for (Hero* hero : heroes) GameObjectManager::m_pThis->DestoryObject(hero);
}

void HeroTeamFrame::_clickCell(int place) {
    if (m_store->view || (m_picked && _isGuest(place))) return;
    // Only a tap that would place or swap a hero asks whether the team is locked, so cells can
    // still be selected in a locked one.
    const bool moves = m_picked || (m_cell >= 0 && m_cell != place && _heroAt(m_cell));
    if (moves && _isLocked()) return;
    // A pick is good for one tap, whether or not the team changes.
    const Hero* picked = std::exchange(m_picked, nullptr);
    D_Control* cell = Get(std::string(Grid) + FormatText(".Cell%d", {place}));
    m_cells.Touch(cell, _team(), m_cell, place, picked ? picked->id : 0, [this](bool hasChanged) {
        if (hasChanged) AudioManager::m_pThis->PlayEffect(TeamCells::Placed);
        // Only a real change marks the team dirty; a mere selection just redraws.
        hasChanged ? _changed() : _refresh();
    });
}

void HeroTeamFrame::_deselect() {
    if (m_store->view) return;
    m_cell = -1;
    _refresh();
}

void HeroTeamFrame::ClearCell() {
    // The test for -1 must come before _isGuest, which uses m_cell as an index.
    if (_isLocked() || m_cell < 0 || _isGuest(m_cell)) return;
    _team()[std::exchange(m_cell, -1)] = 0;
    _changed();
}

void HeroTeamFrame::ResetHeroTeam() {
    if (_isLocked()) return;
    m_cell = -1;
    // The guest keeps his cell, and _isGuest tells the player why.
    for (size_t cell = 0; cell < _team().size(); ++cell)
        if (!_isGuest(int(cell))) _team()[cell] = 0;
    _changed();
}

// ---- the heroes to choose from

void HeroTeamFrame::_fillHeroes() {
    std::vector<Hero*> heroes = m_group.GetHeroes();
    if (m_guest) heroes.insert(heroes.begin(), m_guest);
    if (!std::ranges::count(heroes, m_picked)) m_picked = nullptr;  // he may be gone
    m_heroes.BindItemDatas(heroes);
}

void HeroTeamFrame::_updateHero(D_Canvas& cell, Hero* hero) {
    constexpr float Picked = 1.1f;
    cell.Visible("ImageSelected", _stateOf(hero) == InTeam);
    // The normal scale is set too, so that a hero who is no longer picked shrinks back.
    cell.setScale(hero == m_picked ? Picked : 1);
    cell.SetTouchEnable(true);
}

// The order of the checks decides the message: a full team that holds a hero of the same Mark
// gives SameHero, not Full. With most at 5, four other heroes give Free and five give Full.
HeroTeamFrame::State HeroTeamFrame::_stateOf(const Hero* hero) {
    int count = 0;
    if (std::ranges::count(_team(), hero->id)) return InTeam;
    for (size_t place = 0; place < _team().size(); ++place) {
        const Hero* other = _heroAt(int(place));
        if (!other) continue;
        if (other->info->Mark == hero->info->Mark) return SameHero;
        ++count;
    }
    return count < m_store->most ? Free : Full;
}

// A tap picks a free hero and takes out one who stands in the team; in other cases the player is
// told why not.
bool HeroTeamFrame::_clickHero(Hero* hero) {
    if (_isLocked()) return false;
    PlayClickSound();
    const State state = _stateOf(hero);
    // Points into the team only for InTeam; otherwise it is the end and must not be used.
    const auto place = std::ranges::find(_team(), hero->id);
    m_picked = state == Free ? hero : nullptr;
    if (Refuse(state == SameHero, Phrase::SameHero) || Refuse(state == Full, Phrase::LineUpFull) ||
        (state == InTeam && _isGuest(int(place - _team().begin())))) {
        // The earlier pick may have been cleared just above, so the list is redrawn even after a
        // refusal.
        _refreshHeroes();
        return false;
    }
    m_cell = -1;
    if (state == InTeam) *place = 0;
    state == InTeam ? _changed() : _refresh();
    return false;
}

void HeroTeamFrame::_refreshHeroes() {
    for (int i = 0; i < m_heroes.Count(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(i));
}
