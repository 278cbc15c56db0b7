/*
 * Lets the player put together a championship team on the map of the arena scene. m_placed is the
 * working copy of the team, with the cell and the figures of each hero, and it stays apart from
 * the stored team in Player_HeroChampionship until the player saves. Opening fills the list first
 * and then places the stored team. Taps in the list reach _clickHero and taps on the map reach
 * SendHero; both change m_placed and then call _changed, which enables saving and redraws.
 * SaveTeam sends the team, and Refresh loads the stored one again.
 */
#include "Classes/UI/Arena/HeroChampionshipEditFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Championship.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "map/NormalMap.h"

// OwnSide serves both as the camp given to the scene and as the cell type that SendHero accepts; 1
// - OwnSide is the other side, 0.
constexpr int Ground = 16, OwnSide = 1;
constexpr int Nobody = 34445;

static Player_HeroChampionship* state() { return Player_HeroChampionship::m_pThis; }
static ArenaScene* scene() { return SceneManager::GetInstance()->GetTerritoryScene(Ground); }
static size_t mostHeroes() { return StaticDB::GetChampionshipMapItem().HeroNum; }

void HeroChampionshipEditFrame::_initUI() {
    Click("CanvasBack", &HeroChampionshipEditFrame::_back);
    Click("CanvasSave", &HeroChampionshipEditFrame::SaveTeam);
    Click("CanvasCenter.CanvasRest", [this] {
        _clear();
        _changed();
    });
    Click("CanvasCenter.CanvasClear", [this] {
        if (!m_selected) return;
        // The id is passed by value, which matters because _takeAway sets m_selected to 0 before
        // it is done with the hero.
        _takeAway(m_selected);
        _changed();
    });
    m_heroes.OnClick(this, &HeroChampionshipEditFrame::_clickHero);
    m_heroes.OnUpdate(this, &HeroChampionshipEditFrame::_updateHero);
    m_heroes.Bind(this, "CanvasBottom.ListBoxHero", &FillHeroToChoose);
}

void HeroChampionshipEditFrame::_setText() {
    TextId("CampCanvas.CampTitle", 125649);
    TextId("CanvasCenter.CanvasRest.Label", Phrase::Reset);
    TextId("CanvasCenter.CanvasClear.Label", 56);
}

void HeroChampionshipEditFrame::_initData() {
    constexpr int Places = 5;
    m_picked = 0;
    // This drops the entries without touching the map; Close has already removed their figures
    // through _clear.
    m_placed.clear();
    _select(0);
    scene()->touched = {this, &HeroChampionshipEditFrame::SendHero};
    scene()->SetHeroBaseVisible(OwnSide, true);
    scene()->SetHeroBaseVisible(1 - OwnSide, false);
    const std::vector<i32>* camps = StaticDB::GetChampCampType(state()->GetInfo().camps);
    for (int i = 0; i < Places; ++i) {
        const std::string path = FormatText("CampCanvas.Camp_%d", {i});
        // The list of camps may be null or shorter than the five pictures. With three camps,
        // Camp_0 to Camp_2 are shown and the other two are hidden.
        const bool isUsed = camps && size_t(i) < camps->size();
        Visible(path, isUsed);
        if (isUsed) Image(path, "icon/Assemble/Camp%d.png", (*camps)[size_t(i)]);
    }
    // The list must be filled before the stored team is placed, because _placeStored accepts just
    // heroes from the list and _team reads the team through it.
    _listHeroes();
    _placeStored();
    StepManager::m_pThis->checkStep(true);
}

void HeroChampionshipEditFrame::Close(bool) {
    if (!IsShow()) return;
    // Takes the figures off the map, which would otherwise keep them after the frame has gone.
    _clear();
    BaseFrame::Close(false);
}

// ---- the heroes of the season's camps

void HeroChampionshipEditFrame::_listHeroes() {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (state()->MayFight(*hero)) heroes.push_back(hero);
    // Stable, so heroes that SortHero ranks alike keep the order of the hero list.
    std::ranges::stable_sort(heroes, SortHero);
    m_heroes.BindItemDatas(heroes);
}

void HeroChampionshipEditFrame::_updateHero(D_Canvas& cell, Hero* hero) {
    constexpr float Picked = 1.1f;
    cell.Visible({{"ImageOK", m_placed.contains(hero->id)}, {"ImageSelected", m_picked == hero->id}});
    // The scale is set in both cases, so a cell that was enlarged for an earlier pick shrinks
    // back.
    cell.setScale(m_picked == hero->id ? Picked : 1);
}

// A tap on a hero who is on the map takes him off; a tap on another picks him.
bool HeroChampionshipEditFrame::_clickHero(Hero* hero) {
    if (m_placed.contains(hero->id)) {
        _takeAway(hero->id);
        _changed();
        return false;
    }
    // Two heroes with the same Mark may not stand in one team, even though their ids differ. If
    // heroes 10 and 20 share a Mark and 10 is on the map, a tap on 20 is refused.
    const bool isTwice = std::ranges::any_of(m_heroes.GetItems(), [&](const Hero* other) {
        return m_placed.contains(other->id) && other->info->Mark == hero->info->Mark;
    });
    if (Refuse(isTwice, Phrase::SameHero) || Refuse(m_placed.size() >= mostHeroes(), Phrase::LineUpFull)) return false;
    m_picked = hero->id;
    // Picking in the list ends a selection on the map, and SendHero selects on the map only while
    // nothing is picked. So at most one of m_picked and m_selected is set, and the next tap on the
    // map has one meaning.
    _select(0);
    _refresh();
    return false;
}

// ---- the map

void HeroChampionshipEditFrame::SendHero(int, int, const CellTypeInfo* place) {
    // Close does not unhook the callback that _initData gave to the scene, so a touch that comes
    // while the frame is hidden ends here.
    if (!IsShow()) return;
    // A touch beside the places drops the selection on the map but keeps the hero picked in the
    // list.
    if (!place) return _select(0);
    if (place->type != OwnSide) return;
    // Both are copies, since _takeAway and _select change m_selected and m_placed further down.
    const int there = _heroAt(place->id), chosen = m_selected;
    if (!chosen) {
        // With nothing picked, a tap selects the hero who stands there. It returns before
        // _changed, because a selection alone does not alter the team.
        if (!m_picked) return there ? _select(there) : void();
        // The old hero leaves before the count is tested, so that replacing someone works even in
        // a full line-up.
        if (there) _takeAway(there);
        if (Refuse(m_placed.size() >= mostHeroes(), Phrase::LineUpFull)) return;
        _place(GetMainPlayer()->GetHeroById(m_picked), place->id);
    } else if (chosen != there) {  // the chosen hero goes there, and changes places with the one who stood there
        // Must be read before _place overwrites it. If hero A on cell 3 is sent to cell 7, where B
        // stands, A gets 7 and then B gets the remembered 3.
        const int from = m_placed[chosen].cell;
        _place(GetMainPlayer()->GetHeroById(chosen), place->id);
        if (there) _place(GetMainPlayer()->GetHeroById(there), from);
        _select(0);
    }
    m_picked = 0;
    _changed();
}

int HeroChampionshipEditFrame::_heroAt(int cell) const {
    const auto found = std::ranges::find_if(m_placed, [=](const auto& placed) { return placed.second.cell == cell; });
    return found == m_placed.end() ? 0 : found->first;
}

void HeroChampionshipEditFrame::_place(Hero* hero, int cell) {
    constexpr int FacingRight = 6;
    const CellTypeInfo* place = scene()->GetCellTypeInfoByCamp(OwnSide, cell);
    // An unknown hero or cell leaves the team as it was; nothing has been stored yet.
    if (!hero || !place) return;
    NormalMap* map = scene()->GetMapLayer();
    // Both ends of a place belong to it. From x 10 to 12 there are 3 cells, so middle is 1 and the
    // column 11, with 0 as the last argument below. From 10 to 13 there are 4, middle is 2 and the
    // last argument is 1, since no single cell is the middle. The row uses the same offset, so
    // places are taken to be square.
    const int middle = (place->x2 - place->x + 1) / 2;
    const engine::Point at =
        map->GetMapPositionByCell(0, place->x + middle, place->y + middle, (place->x2 - place->x) % 2);
    const auto show = [&](engine::Ptr<INode>& node, const Hero* figure, bool isPet) {
        if (!figure) return;
        // A figure that already exists is just moved; a new one is created and enters the map.
        if (node) return map->PlaceNode(node, at);
        node = engine::Ptr<INode>(ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(figure->baseId, !isPet));
        ActionPlayer::GetInstance()->Enter(map, node, nullptr, at, FacingRight, figure->info->Move_Type,
                                           isPet ? 0 : float(figure->info->Move_Speed));
    };
    // Adds the hero or finds his entry with its figures, so this method serves for placing as well
    // as for moving.
    Placed& placed = m_placed[hero->id];
    placed.cell = cell;
    show(placed.node, hero, false);
    show(placed.pet, hero->pet, true);
}

void HeroChampionshipEditFrame::_takeAway(int hero) {
    const auto found = m_placed.find(hero);
    if (found == m_placed.end()) return;
    // The selection holds the node of a figure, so it is dropped before that node leaves the map.
    _select(0);
    for (INode* node : {found->second.node.get(), found->second.pet.get()})
        if (node) scene()->GetMapLayer()->RemoveNode(node);
    m_placed.erase(found);
}

// Starts from the first entry each time, because _takeAway erases it and would invalidate an
// iterator kept across the calls.
void HeroChampionshipEditFrame::_clear() {
    while (!m_placed.empty()) _takeAway(m_placed.begin()->first);
}

void HeroChampionshipEditFrame::_select(int hero) {
    m_selected = hero;
    // Hero 0 has no entry in m_placed, so _select(0) ends up here with a null node and nobody
    // chosen.
    const auto found = m_placed.find(hero);
    m_chosen.Choose(found == m_placed.end() ? nullptr : found->second.node.get());
}

// ---- saving the team

void HeroChampionshipEditFrame::_placeStored() {
    _clear();
    // Stored heroes whom the player no longer has, or who are not in the list, are left out. The
    // team then differs from the stored one, and saving is enabled at once.
    for (const ChampionshipPlace place : state()->GetTeam())
        if (Hero* hero = GetMainPlayer()->GetHeroById(place.hero);
            hero && std::ranges::count(m_heroes.GetItems(), hero))
            _place(hero, place.cell);
    _refresh();
    Enable("CanvasSave", _isToChange());
}

std::vector<ChampionshipPlace> HeroChampionshipEditFrame::_team() const {
    std::vector<ChampionshipPlace> team;
    for (const Hero* hero : m_heroes.GetItems())
        if (const auto placed = m_placed.find(hero->id); placed != m_placed.end())
            team.push_back({u16(hero->id), u16(placed->second.cell)});
    return team;
}

bool HeroChampionshipEditFrame::_isToChange() const {
    const std::vector<ChampionshipPlace> team = _team(), stored = state()->GetTeam();
    // The order does not matter, as the stored team may be in another one than the list. Hero 10
    // on cell 3 and hero 20 on cell 7 equal the same pairs swapped around; moving hero 10 to cell
    // 4 makes a change.
    return team.size() != stored.size() ||
           std::ranges::any_of(team, [&](ChampionshipPlace place) { return !std::ranges::count(stored, place); });
}

void HeroChampionshipEditFrame::_changed() {
    // Enabled without a comparison, so it stays enabled even if the player undoes the change by
    // hand; _back does compare.
    Enable("CanvasSave");
    _refresh();
}

void HeroChampionshipEditFrame::_refresh() {
    const std::string count = FormatText("(%d/%d)", {m_placed.size(), mostHeroes()});
    const std::string text = GetTextInfo(Phrase::ChooseHeroes);
    Text("CanvasCenter.HeroNum", IsArial() ? count + text : text + count);
    // Each cell is updated, since one tap can change the marks of two heroes, such as the old pick
    // and the new one.
    for (size_t i = 0; i < m_heroes.GetItems().size(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(int(i)));
    std::vector<Hero*> heroes;
    for (const ChampionshipPlace place : _team()) heroes.push_back(GetMainPlayer()->GetHeroById(place.hero));
    BattleScreen::ShowProtectorOf(*this, heroes);
    Visible("CanvasProtector", StaticDB::GetCampChampionship() > 0);  // empty until the heroes have a protector
}

// The team counts as saved only after the server's answer.
void HeroChampionshipEditFrame::SaveTeam() {
    const std::vector<ChampionshipPlace> team = _team();
    // An empty team is refused with a message, one above the limit without.
    if (team.size() > mostHeroes() || Refuse(team.empty(), Nobody)) return;
    RequestHeroChampionshipBattle(false, team);
}

void HeroChampionshipEditFrame::Refresh() {
    ShowMsg(Phrase::Saved);
    // Reads the stored team again, which also disables the save button when it matches the map.
    _placeStored();
}

void HeroChampionshipEditFrame::_back() {
    // An empty team gets the message and leaves without a question. A team with unsaved changes
    // gets the alert instead and stays here for now.
    if (!Refuse(m_placed.empty(), Nobody) && _isToChange())
        return FormationAlertFrame::m_pThis->Show(Formation_Championship);
    state()->ReturnHome();
}
