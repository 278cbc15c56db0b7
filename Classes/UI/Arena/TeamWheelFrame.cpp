/*
 * Runs an editor for three teams of nine cells. m_lineup holds the hero ids and is what taps
 * change; after a change, _changed redraws the teams and the hero list from it and then tells the
 * derived mode. On the wheel only the front team can be edited, and a turn holds back the picked
 * hero until a team has room for him. In a row the teams can't be edited, and taps on their plates
 * fill m_places. _edit and _order switch between the two, while _load and _lineup convert from and
 * to the server's form.
 */
#include "Classes/UI/Arena/TeamWheelFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Hero/HeroFigure.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Image.h"

void TeamWheelFrame::_beginUI() {
    FormBase::_beginUI();
    auto* host = Get<D_Canvas>("HeroTeamListCanvas");
    m_wheel =
        engine::autorelease(new RoundMoveCanvas(host->_width(), host->_height(), 30, 2, 2, false, _wheelHeight()));
    host->Append(m_wheel, "TeamRound");
    m_wheel->SetRoundCanvas(host->Get<D_Canvas>("RoundView"));
    m_wheel->SetTemplate(host->Get<D_Canvas>("HeroTeamCanvas_1"));
    m_wheel->SetDelegate(this);
    m_wheel->SetTouchEnable(true);
    for (int item = 0; item < Teams; ++item) {
        const int team = _teamOf(item);
        D_Canvas* canvas = m_teams[size_t(team)] = static_cast<D_Canvas*>(m_wheel->Append(item == Teams - 1));
        canvas->setVisible(true);
        canvas->setAnchor({0.5f, 0.5f});
        // The tag carries the team and not the wheel's item, so that _front finds the right team
        // even if a mode orders the items differently.
        canvas->setTag(team);
        canvas->HideLeftovers({"NumLabel"});
        canvas->Get<D_Canvas>("CellCanvas")->ForEach("Cell%d", 0, Cells - 1, [this, team](D_Canvas& cell, int place) {
            // Kept before the first refresh puts another picture there. The teams share these nine
            // entries.
            m_tiles[size_t(place)] = cell.Get<D_Image>("CellImg")->GetImageName();
            D_Control* area = cell.Get("TouchArea");
            area->SetClipToParents(false);
            cell.HideLeftovers({"TouchArea.ImgBack", "TouchArea.Label"});
            area->OnClick([this, team, place](D_Control*) { _cellClick(team, place); }, Audio_None);
        });
        _orderOf(team)->SetTouchEnable(true);
        _orderOf(team)->OnClick([this, team](D_Control*) { _clickPlate(team); });
    }
    // The height of the first team's plate serves as the resting height for all three; _clearOrder
    // sets them back to it.
    m_plateY = _orderOf(0)->getPositionY();
    HideLeftovers({"#BtnLeftRotate.Img", "#BtnRightRotate.Img"});
    Click("#BtnLeftRotate", [this] { _turn(false); });
    Click("#BtnRightRotate", [this] { _turn(true); });
    Click("SettingCanvas.BtnCanvas.BtnReset", &TeamWheelFrame::ResetHeroTeam);
    Click("SettingCanvas.BtnCanvas.BtnClearCell", &TeamWheelFrame::ClearCell);
    Click("OrderCanvas.BtnCanvas.BtnReset", [this] {
        if (m_takesOrder) _order();
    });
    Click("SettingCanvas.ButtonSetup", [this] { m_group.OpenSetup(); });
    m_group.Bind(this, "SettingCanvas.FilterCanvs.PreferBtn", "CanvasMenu.Canvas.ListBoxMenu", [this] {
        // A hero picked from the former group doesn't stay picked. One held back stays, if the new
        // group has him too.
        m_picked = nullptr;
        _fillHeroes();
    });
    m_heroes.OnClick(this, &TeamWheelFrame::_clickHero);
    m_heroes.OnUpdate(this, &TeamWheelFrame::_updateHero);
    m_heroes.Bind(this, "SettingCanvas.ListBoxHero", &FillHeroToChoose);
    m_heroes.GetListBox()->SetUseLazyMode(true);
}

void TeamWheelFrame::_beginText() {
    FormBase::_beginText();
    TextId("SettingCanvas.BtnCanvas.BtnClearCell.Label", 56);
    for (const char* button : {"SettingCanvas.BtnCanvas.BtnReset.Label", "OrderCanvas.BtnCanvas.BtnReset.Label"})
        TextId(button, Phrase::Reset);
}

void TeamWheelFrame::_beginData() {
    FormBase::_beginData();
    m_takesOrder = m_isRotating = false;
    m_heldBack = nullptr;
    m_group.GetHeroes().empty() ? m_group.Reset() : m_group.Close();
    Listen({HeroListChanged, HeroGroupsChanged}, &TeamWheelFrame::_fillHeroes);
}

void TeamWheelFrame::_doClose() {
    // Only the selection is dropped here; the line-up and the places in the order stay until they
    // are set anew.
    m_cell = -1;
    m_cells.Clear();
    m_picked = m_heldBack = nullptr;
    for (int team = 0; team < Teams; ++team) _stopUIEffect(_orderOf(team)->Get("LabelOrder"));
    FormBase::_doClose();
}

// ---- the teams

void TeamWheelFrame::_load(const Best3Teams& teams) {
    m_saved = {};
    for (size_t team = 0; team < teams.size(); ++team)
        for (int i = 0; i < std::min<int>(teams[team].count, _mostHeroes()); ++i) {
            const Best3Hero& entry = teams[team].heroes[i];
            // The server counts cells from 1: a hero in its cell 5 goes to index 4. Entries
            // outside 1 to 9 are skipped, as they would be written beyond the team.
            if (entry.cell >= 1 && entry.cell <= Cells) m_saved[team][entry.cell - 1u] = entry.id;
        }
    // m_saved keeps the teams as loaded, while editing touches only m_lineup.
    m_lineup = m_saved;
}

Best3Teams TeamWheelFrame::_lineup() const {
    Best3Teams teams{};
    for (size_t team = 0; team < teams.size(); ++team)
        for (u8 cell = 0; cell < Cells; ++cell) {
            // Heroes beyond the greatest number for a team are left out, counted in the order of
            // the cells.
            if (!m_lineup[team][cell] || teams[team].count == _mostHeroes()) continue;
            Best3Hero& entry = teams[team].heroes[teams[team].count++];
            entry.id = m_lineup[team][cell];
            entry.cell = u8(cell + 1);
        }
    return teams;
}

void TeamWheelFrame::_edit() {
    m_isInRow = m_takesOrder = false;
    // A jump from _setOrder may still be running and would shift the teams after the wheel has put
    // them in place.
    for (D_Canvas* team : m_teams) team->stopAllActions();
    m_wheel->SetRoundEnabled(true);
    m_wheel->RelocateContainer(false);
    // Needs the teams at their places on the wheel, because the buttons are laid over them by
    // position and size.
    _placeButtons();
    _fillHeroes();
    _changed();
}

// The buttons lie unseen over the teams at the sides.
void TeamWheelFrame::_placeButtons() {
    const auto corner = [](const D_Canvas* team) { return team->toWorld({}); };
    // Found by position on the screen, since any team can be at either side once the wheel has
    // turned.
    const auto [left, right] = std::ranges::minmax_element(m_teams, {}, [&](auto* team) { return corner(team).x; });
    for (const auto& [name, team] : {std::pair("#BtnLeftRotate", *left), std::pair("#BtnRightRotate", *right)}) {
        D_Control* button = Get(name);
        const engine::Size size = team->getContentSize() * team->getScale();
        // A team shown 240 wide gets a button shifted by 40 and 168 wide.
        button->setPosition(button->getParent()->toNode(corner(team)) + engine::Point(size.width / 6, 0));
        button->setContentSize(size * 0.7f);
    }
}

void TeamWheelFrame::_changed() {
    _refreshAllHeroTeam();
    // The marks in the list depend on all three teams, so a change in one cell can alter those of
    // several heroes.
    for (int i = 0; i < m_heroes.Count(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(i));
    _hasChanged();
}

void TeamWheelFrame::_deselect() {
    m_cell = -1;
    _changed();
}

// ---- the wheel

int TeamWheelFrame::_front() const {
    // The wheel's top child is the team in front. Without one, team 0 counts as the front team.
    const D_Control* front = m_wheel->GetTopChild();
    return front ? front->getTag() : 0;
}

void TeamWheelFrame::_turn(bool clockwise) {
    if (m_isRotating) return;
    clockwise ? m_wheel->ClockwiseRotate() : m_wheel->AnticlockwiseRotate();
}

void TeamWheelFrame::RoundMoveCanvasStartRotate() {
    m_isRotating = true;
    m_cell = -1;
    // A hero already held back stays so if none is picked now. Thus he survives several turns past
    // teams without room.
    if (m_picked) m_heldBack = std::exchange(m_picked, nullptr);
    if (IsShow()) _changed();
}

void TeamWheelFrame::RoundMoveCanvasEndRotate() {
    // Cleared first, because _pickAgain does nothing while the wheel rotates.
    m_isRotating = false;
    _pickAgain();
    if (IsShow()) _changed();
}

void TeamWheelFrame::_refreshAllHeroTeam() {
    m_cells.Refresh(m_cell >= 0);
    for (int team = 0; team < Teams; ++team) _refreshHeroTeam(team);
}

static std::string tile(const char* kind, int cell, bool isUsed) {
    // Some cells share a picture: cell 5 of "HeroTeamCell", when used, gives
    // "ui/res/HeroTeam/HeroTeamCell3_d.png".
    constexpr int Pictures[] = {0, 1, 0, 3, 4, 3, 0, 7, 8};
    return FormatText("ui/res/HeroTeam/%s%d%s.png", {kind, Pictures[cell], isUsed ? "_d" : ""});
}

// The layout's own picture, if it has one.
std::string TeamWheelFrame::_tileOf(int cell, bool isUsed) const {
    const std::string& own = m_tiles[size_t(cell)];
    if (own.empty()) return tile("HeroTeamCell", cell, isUsed);
    // The mark goes before the extension: "a/b.png" becomes "a/b_d.png".
    return isUsed && _darkensTiles() ? own.substr(0, own.rfind('.')) + "_d.png" : own;
}

void TeamWheelFrame::_refreshHeroTeam(int team) {
    // In a row no team counts as the front one, so no cell is marked or takes touches.
    const bool isFront = !m_isInRow && team == _front();
    int power = 0;
    std::vector<Hero*> heroes;
    m_teams[size_t(team)]->Get<D_Canvas>("CellCanvas")->ForEach("Cell%d", 0, Cells - 1, [&](D_Canvas& cell, int place) {
        const u8 id = m_lineup[size_t(team)][size_t(place)];
        // An id whose hero isn't found is drawn as an empty cell and adds neither power nor a head
        // to the count, though it stays in the line-up.
        Hero* hero = id ? GetMainPlayer()->GetHeroById(id) : nullptr;
        ShowHeroFigure(cell.Get("ImgHero"), hero ? hero->baseId : 0, hero && hero->pet ? hero->pet->baseId : 0);
        cell.Image("CellImg", _tileOf(place, hero));
        cell.Visible("SelectImg", isFront && place == m_cell);
        cell.Get("TouchArea")->SetTouchEnable(isFront);  // those behind reach over the first cells
        if (!hero) return;
        power += int(hero->GetPower());
        heroes.push_back(hero);
    });
    _tellTeam(team, heroes.size(), power, isFront);
    if (isFront) BattleScreen::ShowProtectorOf(*Get<D_Canvas>("SettingCanvas"), heroes);
}

void TeamWheelFrame::_cellClick(int team, int place) {
    if (m_isInRow || m_isRotating || team != _front()) return;
    D_Control* cell = m_teams[size_t(team)]->Get(FormatText("CellCanvas.Cell%d", {place}));
    // Checked again at the tap, because the team may have filled up since he was picked. If he
    // can't be placed, 0 is passed on and he stays picked.
    const bool places = m_picked && _stateOf(m_picked) == Free;
    const int picked = places ? std::exchange(m_picked, nullptr)->id : 0;
    m_cells.Touch(cell, m_lineup[size_t(team)], m_cell, place, picked, [this](bool) { _changed(); });
}

void TeamWheelFrame::ClearCell() {
    // Emptied before _pickAgain, so that a hero held back for lack of room can take the freed one.
    if (m_cell >= 0) m_lineup[size_t(_front())][size_t(m_cell)] = 0;
    _pickAgain();
    _deselect();
}

void TeamWheelFrame::ResetHeroTeam() {
    // Only the front team is emptied; the other two keep their heroes.
    m_lineup[size_t(_front())] = {};
    _pickAgain();
    _deselect();
}

// ---- the heroes to choose from

void TeamWheelFrame::_fillHeroes() {
    // A hero who isn't in the chosen group loses his pick as well. Both pointers are checked
    // before the list is bound, as the cells are drawn with m_picked.
    std::vector<Hero*> heroes = m_group.GetHeroes();
    for (Hero** hero : {&m_picked, &m_heldBack})
        if (!std::ranges::count(heroes, *hero)) *hero = nullptr;  // he may be gone
    m_heroes.BindItemDatas(heroes);
}

void TeamWheelFrame::_updateHero(D_Canvas& cell, Hero* hero) {
    const State state = _stateOf(hero);
    constexpr float Picked = 1.1f;
    cell.SetTouchEnable(true);
    cell.Visible("ImageSelected", state == InTeam);
    cell.setScale(hero == m_picked && state == Free ? Picked : 1);
}

// A hero can't fight in two teams, whatever his form.
TeamWheelFrame::State TeamWheelFrame::_stateOf(const Hero* hero) const {
    // Room is judged by the front team alone, but the search below goes through all three.
    State state =
        _mostHeroes() > std::ranges::count_if(m_lineup[size_t(_front())], [](u8 id) { return id; }) ? Free : Full;
    for (const Team& team : m_lineup)
        for (u8 id : team) {
            const Hero* other = id ? GetMainPlayer()->GetHeroById(id) : nullptr;
            if (other == hero) return InTeam;
            // The search goes on after a match, because the hero himself may stand in a later
            // cell, and InTeam outweighs SameHero.
            if (other && other->info->Mark == hero->info->Mark) state = SameHero;
        }
    return state;
}

bool TeamWheelFrame::_clickHero(Hero* hero) {
    const State state = _stateOf(hero);
    // A refusal only shows its message; the method goes on. The hero picked before stays picked,
    // but the selected cell is let go.
    Refuse(state == SameHero, Phrase::SameHero);
    Refuse(state == Full, Phrase::LineUpFull);
    if (state == Free) m_picked = hero;
    m_cell = -1;
    // Takes the hero out of whichever team he is in, even one behind. For a hero in no team this
    // finds nothing.
    for (Team& team : m_lineup) std::ranges::replace(team, u8(hero->id), u8(0));
    _changed();
    return false;
}

void TeamWheelFrame::_pickAgain() {
    // If one of the conditions fails, he stays held back and is tried again after the next turn or
    // when a cell is cleared.
    if (m_heldBack && !m_isRotating && _stateOf(m_heldBack) == Free) m_picked = std::exchange(m_heldBack, nullptr);
}

// ---- the order in which they fight

constexpr float InRow = 0.75f;  // the size of a team, in parts of the usual one

// The outer teams move apart if all three are too wide to stand side by side.
float TeamWheelFrame::_placeInRow(int team) {
    constexpr float First = 0.2f, Apart = 0.3f;
    constexpr int Gap = 4;
    const auto width = float(Get("OrderCanvas")->_width());
    // How far a team reaches into its neighbour. In a canvas 1000 wide, teams of 300 are shown 225
    // wide and stand at 200, 500 and 800. Teams of 440 are shown 330 wide and overlap by 30, so
    // the outer ones move by 34 to 166 and 834. The middle one never moves.
    const int over = int(First * width + float(int(float(m_teams[0]->_width()) * InRow)) - 0.5f * width);
    return width * (First + Apart * float(team)) + float(over > 0 ? (team - 1) * (over + Gap) : 0);
}

// Shows the teams side by side, each with its place in the order.
void TeamWheelFrame::_order() {
    m_isInRow = true;
    m_wheel->SetRoundEnabled(false);
    for (size_t team = 0; team < m_teams.size(); ++team) {
        // Actions still running would move the teams away from the places set next.
        m_teams[team]->stopAllActions();
        m_teams[team]->setScale(InRow);
        m_teams[team]->setPosition({_placeInRow(int(team)), float(Get("OrderCanvas")->_height()) * 0.52f});
    }
    _clearOrder();
    _refreshAllHeroTeam();
}

void TeamWheelFrame::_clearOrder() {
    m_places.fill(-1);
    m_ordered = 0;
    for (int team = 0; team < Teams; ++team) {
        D_Canvas* plate = _orderOf(team);
        plate->Text("LabelOrder", "");
        plate->stopAllActions();
        // Set to a fixed height, since a finished jump leaves the plate 35 higher and a stopped
        // one leaves it anywhere between. The actions are stopped first, so that none moves it
        // afterwards.
        plate->setPositionY(m_plateY - _loweredInRow());
        _stopUIEffect(plate->Get("LabelOrder"));
    }
}

// The last team gets its number by itself once the others have theirs.
void TeamWheelFrame::_clickPlate(int team) {
    // A place once given can't be changed by a tap; only _clearOrder takes it back.
    if (!m_takesOrder || m_places[size_t(team)] >= 0) return;
    _setOrder(team, 0);
    _playUIEffect(_orderOf(team)->Get("LabelOrder"), {36, 37});
    if (m_ordered == Teams - 1) _setRest();
}

float TeamWheelFrame::_setRest() {
    constexpr float First = 0.15f, Shown = 1.127f;
    // The wait doubles from team to team. With no place given yet, the teams jump after 0.15, 0.3
    // and 0.6 seconds and the result is 1.727; with one team left it is 1.277.
    float wait = First, end = 0;
    for (int team = 0; team < Teams; ++team) {
        if (m_places[size_t(team)] >= 0) continue;
        _setOrder(team, wait);
        end = wait + Shown;
        wait *= 2;
    }
    return end;
}

// The number is there at once, and the team jumps after the wait.
void TeamWheelFrame::_setOrder(int team, float wait) {
    using namespace engine::act;
    D_Canvas *canvas = m_teams[size_t(team)], *plate = _orderOf(team);
    // Places count from 0 and labels from 1: the first team gets place 0, and the increment makes
    // its label show 1.
    m_places[size_t(team)] = m_ordered++;
    plate->Text("LabelOrder", "%d", m_ordered);
    // Both rise by 50 and fall back by 15, so they end 35 above where they started.
    for (D_Canvas* risen : {canvas, plate})
        risen->runAction(sequence({delay(wait), moveBy(0.12f, {0, 50}), moveBy(0.007f, {0, -15})}));
    const auto strike = [canvas] {
        canvas->Get<D_Canvas>("CellCanvas")->ForEach("Cell%d", 0, Cells - 1, [](D_Canvas& cell, int) {
            LetFigureStrike(cell.Get("ImgHero"));
        });
    };
    // Runs beside the jump with the same wait, so the heroes strike as their team takes off. It
    // belongs to the plate, and stopping the plate's actions before then cancels the strike too.
    plate->runAction(sequence({delay(wait), call(strike)}));
}

// ---- the opponent's teams

void TeamWheelFrame::_showStrangers(int team, const std::vector<Stranger>& heroes) {
    m_teams[size_t(team)]->Get<D_Canvas>("CellCanvas")->ForEach("Cell%d", 0, Cells - 1, [&](D_Canvas& cell, int place) {
        // Strangers' cells count from 1, so place 0 looks for cell 1. If two heroes name the same
        // cell, the first one is shown; a cell that none names gets zeros and is drawn empty.
        const auto found = std::ranges::find(heroes, place + 1, &Stranger::cell);
        const Stranger there = found == heroes.end() ? Stranger{} : *found;
        ShowHeroFigure(cell.Get("ImgHero"), there.hero, there.pet);
        cell.Image("CellImg", tile("PvpTeamCell", place, false));
        cell.Visible("SelectImg", false);
    });
}
