/*
 * Keeps the player's choice of runes to melt and works out the money they bring. The places hold
 * the choice; m_chosen and m_gain are derived from them by _count, which has to run after each
 * change to a place or to the whole mode. The room in the purse shrinks as m_gain grows, so in
 * whole mode the order of counting decides which runes still fit.
 */
#include "Classes/UI/HeroRune/RuneMelting.h"

#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Wealth.h"

static int heldOf(u16 rune) { return CItemMgr::m_pThis->GetItemNumByID(rune); }
static const T_EquipmentInfo* familyOf(u16 rune) { return StaticDB::GetRunesInfoById(rune); }
static bool isBelow(const T_EquipmentLvlInfo& lower, u16 rune) {
    const T_EquipmentLvlInfo* level = StaticDB::GetRunesLvlInfoById(rune);
    return level && level->owner == lower.owner && lower.level < level->level;
}

// The number of runes that a held button moves at once.
static int stepOf(int count) { return count < 30 ? std::min(count, 10) : count / 3; }

// A rune without level data is worth 0, which makes Add pass over it and keeps it out of the
// places.
i64 RuneMelting::GetValue(u16 rune) {
    enum { OfInscriptions = 1, OfRunes };
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(rune);
    const T_EquipmentLvlInfo* level = StaticDB::GetRunesLvlInfoById(rune);
    if (!level) return 0;
    return StaticDB::GetRunesChangeCurrency(item && item->kind == ItemKind_Posy ? OfInscriptions : OfRunes,
                                            level->level);
}

// ---- the places

void RuneMelting::Clear() {
    m_places = {};
    _count();
}

// With lower levels, only the highest rune of each kind stays, and stands for them.
void RuneMelting::SetWhole(bool whole) {
    m_whole = whole;
    // Only runes with level data get into a place, so the pointer below can be followed. The
    // rebuilt places have turn 0 and are counted by position, ahead of those added later.
    for (Place& place : m_places) {
        if (!place.rune) continue;
        const bool hasHigher = std::ranges::any_of(m_places, [&](const Place& other) {
            return isBelow(*StaticDB::GetRunesLvlInfoById(place.rune), other.rune);
        });
        place = whole && hasHigher ? Place{} : Place{place.rune, 1};
    }
    _count();
}

// The result is also true when nothing was added because no such rune is left or no place is free.
bool RuneMelting::Add(u16 rune, bool many) {
    const int left = heldOf(rune) - GetChosen(rune);
    const i64 value = GetValue(rune), room = _room();
    if (left < 1) return true;
    if (room < 1) return false;
    if (value < 1) return true;
    // In whole mode a rune takes over the place of its own kind, whatever level stood there.
    auto place = std::ranges::find_if(m_places, [&](const Place& place) {
        return m_whole ? familyOf(place.rune) == familyOf(rune) : place.rune == rune;
    });
    if (place == m_places.end()) place = std::ranges::find(m_places, 0, &Place::rune);
    if (place == m_places.end()) return true;
    // The division rounds up, so the last rune may exceed the limit: of 45 runes left a held
    // button moves 15, but room for 250 at a value of 100 cuts that to 3.
    const int count = many ? int(std::min<i64>(stepOf(left), (room + value - 1) / value)) : 1;
    *place = {rune, m_whole ? 1 : place->count + count, ++m_turn};
    _count();
    return true;
}

void RuneMelting::Remove(size_t n, bool many) {
    Place& place = m_places.at(n);
    place.count -= m_whole ? place.count : many ? stepOf(place.count) : 1;
    if (place.count < 1) place = {};
    _count();
}

// ---- the money for the runes

i64 RuneMelting::_room() const {
    constexpr i64 MostMoney = 50'000'000;
    return MostMoney - my<Player_Wealth>()->GetRunesMoney() - m_gain;
}

// The last rune may exceed the purse's limit.
void RuneMelting::_take(u16 rune, int count) {
    const i64 value = GetValue(rune), room = _room();
    const int taken = value < 1 || room < 1 ? 0 : int(std::min<i64>(count, (room + value - 1) / value));
    if (!taken) return;
    m_chosen[rune] = taken;
    m_gain += taken * value;
}

void RuneMelting::_count() {
    m_chosen.clear();
    m_gain = 0;
    std::array<Place*, Places> chosen{};
    std::ranges::transform(m_places, chosen.begin(), [](Place& place) { return &place; });
    // Sorting pointers instead of the places leaves each rune in the position where it was put.
    std::ranges::stable_sort(chosen, {}, &Place::turn);
    for (Place* each : chosen) {
        Place& place = *each;
        if (!place.rune) continue;
        if (!m_whole) {  // there was room for these when they were added
            m_chosen[place.rune] = place.count;
            m_gain += place.count * GetValue(place.rune);
            continue;
        }
        const i64 before = m_gain;
        // The chosen level is taken first, and the lower ones share the room it leaves, since
        // _take measures the room anew each time.
        _take(place.rune, heldOf(place.rune));
        for (const T_EquipmentLvlInfo& lower : familyOf(place.rune)->levels)
            if (isBelow(lower, place.rune)) _take(lower.id, heldOf(lower.id));
        if (m_gain == before) place = {};  // the purse has no room for it
    }
}

int RuneMelting::GetChosen(u16 rune) const { return ValueOf(m_chosen, rune); }

std::vector<ItemInfo> RuneMelting::GetRunes() const {
    std::vector<ItemInfo> runes;
    for (const auto& [rune, count] : m_chosen) runes.push_back({rune, u16(count)});
    return runes;
}
