/*
 * Records which hero stands on which cell and keeps the field's scene in step with it. Place and
 * Remove change both together, and loading and swapping go through them. The device stores cells,
 * while the journey's line-up on the server uses site ids, so these are converted through the
 * field's coordinates.
 */
#include "Classes/Logic/Towers/TowerLineup.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "localdata/UserLocalData.h"

// Asked for at each use, as it may be null; the record of heroes works without a field.
static NewTDBaseScene* field() { return SceneManager::GetInstance()->GetTDBaseScene(); }

static int siteOf(int map, int cell) {
    // Goes from the cell to its coordinates and from there to the site. Load takes a result of 0
    // as no site on this map.
    const engine::Point at = field() ? field()->GetMapXY(cell) : engine::Point();
    return StaticDB::GetTDHeroSiteId(map, int(at.x), int(at.y));
}

// ---- on the device

static auto storedOf(T_TDInstace::E_Type kind) {
    // The result is a pair of references, so Save writes straight into the stored lists through
    // it.
    LocalData_NewTowerDefense& stored = UserLocalData::s_pInstance->GetTowerDefenseInfo();
    return kind == T_TDInstace::Challenge ? std::tie(stored.cells2, stored.heroes2)
                                          : std::tie(stored.cells1, stored.heroes1);
}

// Skips sites of another field, and heroes whom the player no longer has.
void TowerLineup::Load(T_TDInstace::E_Type kind, int map) {
    Clear();
    if (kind == T_TDInstace::Journey) return _loadJourney(map);
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_NEW_TD_HERO);
    const auto& [cells, heroes] = storedOf(kind);
    // The two lists belong together by index; the shorter one sets the limit in case their lengths
    // differ.
    for (size_t i = 0; i < std::min(cells.size(), heroes.size()); ++i)
        if (siteOf(map, cells[i]) && my<Player_TowerDefence>()->GetTDHeroInfo(heroes[i])) Place(heroes[i], cells[i]);
}

// The server keeps the journey's line-up.
void TowerLineup::_loadJourney(int map) {
    const auto places = my<Player_Journey>()->GetInfo().places;
    for (const auto [hero, site] : places)
        if (const engine::Point at = hero && site ? StaticDB::GetTDSitexy(map, site) : engine::Point();
            at.x > 0 && field())
            Place(hero, field()->GetMapCellID(int(at.x), int(at.y)));
}

void TowerLineup::Save(T_TDInstace::E_Type kind, int map) const {
    if (kind == T_TDInstace::Journey) {
        // Starts zeroed, so unused places stay 0 and _loadJourney skips them.
        MSG_REQUEST_GCS_LINE_UP lineUp{};
        Fill(lineUp, map);
        return my<Player_Journey>()->SetPlaces(lineUp.places);
    }
    const auto& [cells, heroes] = storedOf(kind);
    cells.clear();
    heroes.clear();
    for (const auto& [cell, hero] : m_heroes) {
        cells.push_back(cell);
        heroes.push_back(hero);
    }
    UserLocalData::s_pInstance->bChanged[ULD_NEW_TD_HERO] = true;
    UserLocalData::s_pInstance->FlushData(ULD_NEW_TD_HERO);
}

// ---- on the field

void TowerLineup::Clear() {
    m_heroes.clear();
    if (field()) field()->RemoveAllHero();
}

// Keeps each hero on one cell at most: a hero placed again leaves the old cell first. Cell 0 means
// not placed, so it can't serve as a real cell.
void TowerLineup::Place(int hero, int cell) {
    if (const int before = GetCell(hero)) Remove(before);
    Remove(cell);
    m_heroes[cell] = hero;
    if (field()) field()->SetHero(hero, cell);
}

void TowerLineup::Remove(int cell) {
    // The field is told only if a hero was really there, so an empty cell may be passed.
    if (m_heroes.erase(cell) && field()) field()->RemoveHero(cell);
}

void TowerLineup::Swap(int cell, int other) {
    // Both heroes are read before the cells are cleared. With hero 7 on cell 3 and cell 5 empty, 7
    // moves to 5 and 3 stays empty.
    const int hero = GetHero(cell), second = GetHero(other);
    Remove(cell);
    Remove(other);
    if (hero) Place(hero, other);
    if (second) Place(second, cell);
}

int TowerLineup::GetHero(int cell) const { return ValueOf(m_heroes, cell); }

int TowerLineup::GetCell(int hero) const {
    const auto found = std::ranges::find_if(m_heroes, [=](const auto& placed) { return placed.second == hero; });
    return found == m_heroes.end() ? 0 : found->first;
}

void TowerLineup::Fill(MSG_REQUEST_GCS_LINE_UP& lineUp, int map) const {
    // Places are filled without gaps in order of cells; heroes beyond the message's capacity are
    // left out.
    size_t place = 0;
    for (const auto& [cell, hero] : m_heroes)
        if (place < lineUp.places.size()) lineUp.places[place++] = {u16(hero), u16(siteOf(map, cell))};
}
