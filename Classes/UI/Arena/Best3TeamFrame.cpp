#include "Classes/UI/Arena/Best3TeamFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Arena/Best3RacingFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Hero/HeroFigure.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "engine/Action.h"
#include "Classes/Logic/Player/PlayerEvents.h"

constexpr int EmptyTeam = 34483, Saved = 34442, BadLineup = 34309, AllHeroes = 2441;

// ---- opening and leaving

void Best3TeamFrame::_initUI() {
    FormBase::_initUI();
    _initHeroTeamUI();
    Click("#BtnLeftRotate", [this] { _turn(false); });
    Click("#BtnRightRotate", [this] { _turn(true); });
    Click("SettingCanvas.BtnCanvas.BtnReset", &Best3TeamFrame::ResetHeroTeam);
    Click("SettingCanvas.BtnCanvas.BtnClearCell", &Best3TeamFrame::ClearCell);
    Click("BtnSave", &Best3TeamFrame::SaveFormation);
    Click("BtnClose", &Best3TeamFrame::_closeClickEvt);
    Click("OrderCanvas.BtnCanvas.BtnReset", &Best3TeamFrame::_clearOrder);
    Click("OrderCanvas.BtnCanvas.BtnAttack", &Best3TeamFrame::_attack);
    Click("#BtnOpen", [this] { _changeTab(Best3Tab_Attack); });
    Click("SettingCanvas.ButtonSetup", [this] { HeroNewPreferenceFrame::m_pThis->Show(m_group, true); });
    Click("SettingCanvas.FilterCanvs.PreferBtn", [this] { _openMenu(true); });
    Click("CanvasMenu", [this] { _openMenu(false); });
    m_heroes.OnClick(this, &Best3TeamFrame::_clickHero);
    m_heroes.OnUpdate(this, &Best3TeamFrame::_updateHero);
    m_heroes.Bind(this, "SettingCanvas.ListBoxHero", &Best3TeamFrame::_fillHero);
    m_heroes.GetListBox()->SetUseLazyMode(true);
    m_menu.OnClick(this, &Best3TeamFrame::_clickGroup);
    m_menu.Bind(this, "CanvasMenu.Canvas.ListBoxMenu", &Best3TeamFrame::_fillGroup);
}

void Best3TeamFrame::_initHeroTeamUI() {
    auto* host = Get<D_Canvas>("HeroTeamListCanvas");
    m_wheel = engine::autorelease(new RoundMoveCanvas(host->_width(), host->_height(), 30, 2, 2, false, 1));
    host->Append(m_wheel, "TeamRound");
    m_wheel->SetRoundCanvas(host->Get<D_Canvas>("RoundView"));
    m_wheel->SetTemplate(host->Get<D_Canvas>("HeroTeamCanvas_1"));
    m_wheel->SetDelegate(this);
    for (int team = 0; team < Teams; ++team) {
        D_Canvas* canvas = m_teams[size_t(team)] = static_cast<D_Canvas*>(m_wheel->Append(team == Teams - 1));
        canvas->setVisible(true);
        canvas->setAnchor({0.5f, 0.5f});
        canvas->setTag(team);
        canvas->Get<D_Canvas>("CellCanvas")->ForEach("Cell%d", 0, Cells - 1, [this, team](D_Canvas& cell, int place) {
            D_Control* area = cell.GetControl("TouchArea");
            area->SetClipToParents(false);
            area->OnClick([this, team, place](D_Control*) { _cellClick(team, place); }, Audio_None);
        });
        m_orders[size_t(team)] = Get<D_Canvas>(FormatText("OrderCanvas.Team%dCanvas", {team + 1}));
        m_orders[size_t(team)]->OnClick([this, team](D_Control*) {
            if (m_tab == Best3Tab_Attack && !m_attacks) _setOrder(team);
        });
    }
}

void Best3TeamFrame::_setText() {
    FormBase::_setText();
    TextId("SettingCanvas.BtnCanvas.BtnClearCell.Label", 56);
    for (const char* button : {"SettingCanvas.BtnCanvas.BtnReset.Label", "OrderCanvas.BtnCanvas.BtnReset.Label"})
        TextId(button, 60308);
}

void Best3TeamFrame::Show(E_Best3TeamFrameTab tab, FormBase* parent, i64 opponent) {
    m_tab = tab;
    m_parent = parent;
    m_opponent = opponent;
    IsShow() ? _initData() : Show(true);
    StepManager* guide = StepManager::m_pThis;
    if (guide->IsGuide()) guide->Pause();
}

void Best3TeamFrame::_initData() {
    FormBase::_initData();
    Listen(DayBegun, &Best3TeamFrame::RespInitdailyData);
    m_attacks = m_isRotating = false;
    Visible("CanvasMenu", false);
    my<Player_Best3>()->MakeBest3LineupValid();
    _formatTeamLineUp();
    _changeTab(m_tab);
}

void Best3TeamFrame::_doClose() {
    m_cell = -1;
    m_picked = nullptr;
    for (D_Canvas* order : m_orders) _stopUIEffect(order);
    FormBase::_doClose();
}

void Best3TeamFrame::RespInitdailyData() {
    m_parent = nullptr;
    Close(false);
}

void Best3TeamFrame::Refresh() {
    if (!IsShow()) return;
    _formatTeamLineUp();
    _changeTab(m_tab);
}

void Best3TeamFrame::_closeClickEvt(D_Control*) {
    const bool hasEmpty = std::ranges::count(m_lineup, Team{}) > 0;
    if (m_tab == Best3Tab_Edit && !Refuse(hasEmpty, EmptyTeam) && IsToSave()) return;
    BackFrame();
}

bool Best3TeamFrame::KeyBackClick() {
    _closeClickEvt(nullptr);
    return true;
}

bool Best3TeamFrame::IsToSave() {
    if (m_lineup == m_saved) return false;
    FormationAlertFrame::m_pThis->Show(Formation_Best3);
    return true;
}

void Best3TeamFrame::SaveFormation() {
    _commitLineup();
    m_cell = -1;
    _changed();
}

void Best3TeamFrame::BackFrame() {
    m_lineup = m_saved;
    Close(false);
    if (FormBase* parent = std::exchange(m_parent, nullptr)) parent->IsShow() ? parent->Show() : parent->ShowFrame();
}

// ---- his teams

void Best3TeamFrame::_formatTeamLineUp() {
    const Best3Teams& teams = my<Player_Best3>()->GetBest3Lineup();
    m_saved = {};
    for (size_t team = 0; team < teams.size(); ++team)
        for (u8 i = 0; i < std::min<u8>(teams[team].count, MostHeroes); ++i) {
            const Best3Hero& entry = teams[team].heroes[i];
            if (entry.cell >= 1 && entry.cell <= Cells) m_saved[team][entry.cell - 1u] = entry.id;
        }
    m_lineup = m_saved;
}

// Only who stands where: the server knows the rest of a hero.
bool Best3TeamFrame::_commitLineup() {
    Best3Teams teams{};
    for (size_t team = 0; team < teams.size(); ++team)
        for (u8 cell = 0; cell < Cells; ++cell) {
            if (!m_lineup[team][cell] || teams[team].count == MostHeroes) continue;
            Best3Hero& entry = teams[team].heroes[teams[team].count++];
            entry.id = m_lineup[team][cell];
            entry.cell = u8(cell + 1);
        }
    auto* player = my<Player_Best3>();
    if (Refuse(std::ranges::count(teams, 0, &Best3Lineup::count), EmptyTeam) ||
        Refuse(!player->SetBest3Lineup(&teams, true), BadLineup))
        return false;
    ShowMsg(Saved);
    RequestBest3SetLineup(&teams);
    m_saved = m_lineup;
    if (!player->GetBest3Info().rank) RequestBest3Info();
    return true;
}

void Best3TeamFrame::_changeTab(E_Best3TeamFrameTab tab) {
    m_tab = tab;
    const bool edits = tab == Best3Tab_Edit, views = tab == Best3Tab_Opponent;
    Visible({{"SettingCanvas", edits},
             {"BtnSave", edits},
             {"#BtnLeftRotate", edits},
             {"#BtnRightRotate", edits},
             {"LabelHeroNum", edits},
             {"CanvasTop.LabelHeroTeamPower", edits},
             {"CanvasTop.ImgPower", edits},
             {"CanvasTop.LabelOrderTip", !edits},
             {"OrderCanvas", !edits},
             {"OrderCanvas.BtnCanvas", tab == Best3Tab_Attack},
             {"#BtnOpen", views}});
    m_wheel->SetRoundEnabled(edits);
    Image("#Bkg", views ? "ui/res/teamdungeon/magma_bg.jpg" : "ui/res/teamdungeon/bkg.jpg");
    for (D_Canvas* team : m_teams) {
        team->Image("ImgArr", views ? "ui/res/teamdungeon/arrow_red.png" : "ui/res/teamdungeon/arrow_green.png");
        team->Visible({{"CanvasNo", false}, {"CellCanvas", true}, {"ImgArr", true}});
    }
    if (edits) {
        m_wheel->RelocateContainer(false);
        _fillHeroes();
        return _changed();
    }
    constexpr int ChooseOrder = 34482, TheirTeams = 38083;
    TextId("CanvasTop.LabelOrderTip", views ? TheirTeams : ChooseOrder);
    _layInRow();
    _clearOrder();
    views ? _showOpponent() : _refreshAllHeroTeam();
}

void Best3TeamFrame::_changed() {
    Enable("BtnSave", m_lineup != m_saved);
    _refreshAllHeroTeam();
    _refreshHeroes();
}

// ---- the wheel

int Best3TeamFrame::_front() const {
    const D_Control* front = m_wheel->GetTopChild();
    return front ? front->getTag() : 0;
}

void Best3TeamFrame::_turn(bool clockwise) {
    if (m_isRotating) return;
    clockwise ? m_wheel->ClockwiseRotate() : m_wheel->AnticlockwiseRotate();
}

void Best3TeamFrame::RoundMoveCanvasStartRotate() {
    m_isRotating = true;
    m_cell = -1;
}

// Whoever was picked before waits for a cell of the team that has come, if it has room.
void Best3TeamFrame::RoundMoveCanvasEndRotate() {
    m_isRotating = false;
    if (!IsShow()) return;
    if (m_picked && _stateOf(m_picked) != Free) m_picked = nullptr;
    _changed();
}

void Best3TeamFrame::_refreshAllHeroTeam() {
    for (int team = 0; team < Teams; ++team) _refreshHeroTeam(team);
}

static std::string tile(const char* kind, int cell, bool isUsed) {
    constexpr int Pictures[] = {0, 1, 0, 3, 4, 3, 0, 7, 8};
    return FormatText("ui/res/HeroTeam/%s%d%s.png", {kind, Pictures[cell], isUsed ? "_d" : ""});
}

void Best3TeamFrame::_refreshHeroTeam(int team) {
    const bool isFront = m_tab == Best3Tab_Edit && team == _front();
    int power = 0, count = 0;
    _team(team)->Get<D_Canvas>("CellCanvas")->ForEach("Cell%d", 0, Cells - 1, [&](D_Canvas& cell, int place) {
        const u8 id = m_lineup[size_t(team)][size_t(place)];
        Hero* hero = id ? GetMainPlayer()->GetHeroById(id) : nullptr;
        ShowHeroFigure(cell.GetControl("ImgHero"), hero ? hero->baseId : 0, hero && hero->pet ? hero->pet->baseId : 0);
        cell.Image("CellImg", tile("HeroTeamCell", place, hero));
        cell.Visible("SelectImg", isFront && place == m_cell);
        if (!hero) return;
        power += int(hero->GetPower());
        ++count;
    });
    if (isFront) {
        Text("CanvasTop.LabelHeroTeamPower", "%d", power);
        TextId("LabelHeroNum", 36554, count, MostHeroes);
    }
    m_orders[size_t(team)]->Text("LabelPower", "%d", power);
}

void Best3TeamFrame::_cellClick(int team, int cell) {
    constexpr int Placed = 158;
    if (m_tab != Best3Tab_Edit || m_isRotating || team != _front()) return;
    AudioManager::m_pThis->PlayEffect(Placed, false);
    Team& cells = m_lineup[size_t(team)];
    const int before = std::exchange(m_cell, cell);
    if (m_picked) {
        cells[size_t(cell)] = u8(std::exchange(m_picked, nullptr)->id);
        m_cell = -1;
    } else if (before == cell) {
        m_cell = -1;
    } else if (before >= 0 && cells[size_t(before)]) {
        std::swap(cells[size_t(before)], cells[size_t(cell)]);
        m_cell = -1;
    }
    _changed();
}

void Best3TeamFrame::ClearCell() {
    if (m_cell < 0) return;
    m_lineup[size_t(_front())][size_t(std::exchange(m_cell, -1))] = 0;
    _changed();
}

void Best3TeamFrame::ResetHeroTeam() {
    m_lineup[size_t(_front())] = {};
    m_cell = -1;
    _changed();
}

// ---- the heroes to choose from

void Best3TeamFrame::_fillHeroes() {
    if (m_group > GetMainPlayer()->GetPreferList().size()) m_group = 0;  // it was deleted
    std::vector<Hero*> heroes;
    auto* list = Get<D_Canvas>("SettingCanvas.FilterCanvs.PreferList");
    list->setTag(m_group ? 1 : 0);
    HeroFilterByPreference(heroes, list, m_group - 1);
    std::erase_if(heroes, [](const Hero* hero) { return !hero->info || hero->info->UnFight; });
    m_heroes.BindItemDatas(heroes);
    Text("SettingCanvas.FilterCanvs.PreferBtn.Label",
         m_group ? GetMainPlayer()->GetPreferNameByIndex(m_group - 1) : std::string(GetTextInfo(AllHeroes)));
}

void Best3TeamFrame::_fillHero(D_Canvas& cell, Hero* hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero);
    head->ShowTalent(true);
    head->ShowCamp(true);
}

void Best3TeamFrame::_updateHero(D_Canvas& cell, Hero* hero) {
    const State state = _stateOf(hero);
    cell.Visible({{"ImageSelected", state == InTeam}, {"CanvasPicked", hero == m_picked}});
    cell.Grey("HeroNewCanvas", state == SameHero);
}

// Nobody fights in two teams, in whatever look.
Best3TeamFrame::State Best3TeamFrame::_stateOf(const Hero* hero) const {
    State state =
        MostHeroes > std::ranges::count_if(m_lineup[size_t(_front())], [](u8 id) { return id; }) ? Free : Full;
    for (const Team& team : m_lineup)
        for (u8 id : team) {
            const Hero* other = id ? GetMainPlayer()->GetHeroById(id) : nullptr;
            if (other == hero) return InTeam;
            if (other && other->info->Mark == hero->info->Mark) state = SameHero;
        }
    return state;
}

bool Best3TeamFrame::_clickHero(Hero* hero) {
    constexpr int SameHeroText = 34522, FullText = 60311;
    const State state = _stateOf(hero);
    Refuse(state == SameHero, SameHeroText);
    Refuse(state == Full, FullText);
    m_picked = state == Free && m_picked != hero ? hero : nullptr;
    m_cell = -1;
    for (Team& team : m_lineup) std::ranges::replace(team, u8(hero->id), u8(0));
    _changed();
    return false;
}

void Best3TeamFrame::_refreshHeroes() {
    for (int i = 0; i < m_heroes.Count(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(i));
}

// ---- the player's groups

void Best3TeamFrame::_openMenu(bool open) {
    Visible("CanvasMenu", open);
    if (!open) return;
    std::vector<u8> groups(GetMainPlayer()->GetPreferList().size() + 1);
    std::ranges::generate(groups, [group = u8(0)]() mutable { return group++; });
    m_menu.BindItemDatas(groups);
    m_menu.HighlightItemCell(m_group);
}

void Best3TeamFrame::_fillGroup(D_Canvas& cell, u8 group) {
    cell.Text("Label", group ? GetMainPlayer()->GetPreferNameByIndex(group - 1) : std::string(GetTextInfo(AllHeroes)));
}

bool Best3TeamFrame::_clickGroup(u8 group) {
    _openMenu(false);
    if (group && !GetMainPlayer()->GetPreferHeroSizeByIndex(group - 1)) {
        AlertFrame::m_pThis->Show(Alert_NoPreference, {group}, this);
        return false;
    }
    m_group = group;
    m_picked = nullptr;
    _fillHeroes();
    return true;
}

// ---- the order in which they fight

// Side by side, each under a canvas that tells its round.
void Best3TeamFrame::_layInRow() {
    constexpr float Small = 0.75f;
    const float width = float(m_wheel->_width()), height = float(m_wheel->_height());
    for (size_t team = 0; team < m_teams.size(); ++team) {
        m_teams[team]->stopAllActions();
        m_teams[team]->setScale(Small);
        m_teams[team]->setPosition({width * (0.2f + 0.3f * float(team)), height * 0.52f});
    }
}

void Best3TeamFrame::_clearOrder() {
    if (m_attacks) return;
    m_places.fill(-1);
    m_ordered = 0;
    for (D_Canvas* order : m_orders) {
        order->Text("LabelOrder", "");
        _stopUIEffect(order);
    }
}

// The last one is told by the others.
void Best3TeamFrame::_setOrder(int team) {
    int& place = m_places[size_t(team)];
    if (place >= 0) return;
    place = m_ordered++;
    m_orders[size_t(team)]->Text("LabelOrder", "%d", place + 1);
    _playUIEffect(m_orders[size_t(team)], {36, 37});
    using namespace engine::act;
    m_teams[size_t(team)]->runAction(sequence({moveBy(0.12f, {0, 50}), moveBy(0.07f, {0, -50})}));
    if (m_ordered == Teams - 1) _setOrder(int(std::ranges::find(m_places, -1) - m_places.begin()));
}

void Best3TeamFrame::_attack() {
    constexpr float SeeIt = 1;
    if (std::exchange(m_attacks, true)) return;
    const bool isChosen = m_ordered == Teams;
    for (int team = 0; team < Teams; ++team) _setOrder(team);
    if (isChosen) return _doAttack();
    m_wheel->runAction(engine::act::sequence({engine::act::delay(SeeIt), engine::act::call([this] { _doAttack(); })}));
}

// A refusal leaves the screen as it is, to try again.
void Best3TeamFrame::_doAttack() {
    m_attacks = false;
    my<Player_Best3>()->AttackBest3Player(m_opponent, m_places.data(), Teams);
}

// ---- whom they will meet

void Best3TeamFrame::_showOpponent() {
    const MSG_RESP_BEST3_OPPONENT_LINEUP& opponent = Best3RacingFrame::m_pThis->GetOpponentLineup();
    for (size_t team = 0; team < m_teams.size(); ++team) {
        const Best3Lineup& lineup = opponent.teams[team];
        const Best3Pets& pets = opponent.pets[team];
        m_orders[team]->Text("LabelOrder", opponent.showsOrder ? std::to_string(team + 1) : "?");
        m_orders[team]->Text("LabelPower", "????");
        m_teams[team]->Visible({{"CanvasNo", !lineup.count}, {"CellCanvas", lineup.count}, {"ImgArr", lineup.count}});
        m_teams[team]->Get<D_Canvas>("CellCanvas")->ForEach("Cell%d", 0, Cells - 1, [&](D_Canvas& cell, int place) {
            u16 hero = 0, pet = 0;
            for (u8 i = 0; i < std::min<u8>(lineup.count, 6); ++i) {
                if (lineup.heroes[i].cell != place + 1) continue;
                hero = lineup.heroes[i].baseId;
                for (u8 k = 0; k < std::min<u8>(pets.count, 6); ++k)
                    if (pets.pets[k].hero == lineup.heroes[i].id) pet = pets.pets[k].baseId;
            }
            ShowHeroFigure(cell.GetControl("ImgHero"), hero, pet);
            cell.Image("CellImg", tile("PvpTeamCell", place, hero));
            cell.Visible("SelectImg", false);
        });
    }
}
