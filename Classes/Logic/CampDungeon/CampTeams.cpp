/*
 * Picks one of two records in the local user data by the tower given at construction; the line-ups
 * and the chosen index live there, not in this class. Current and Save both work on the line-up
 * that Index names, so Choose has to come first when another one is meant.
 */
#include "Classes/Logic/CampDungeon/CampTeams.h"

#include "localdata/UserLocalData.h"

static UserLocalData* data() { return UserLocalData::s_pInstance; }
static E_UserLocalDataType kindOf(E_CampTower tower) {
    return tower == CampTower_Plain ? ULD_CAMP_DUNGEON_TEAM : ULD_CAMP_DUNGEON_PLUS_TEAM;
}

BossHeroTeams& CampTeams::_teams() const {
    return m_tower == CampTower_Plain ? data()->GetGetCampDungeonTeamInfo() : data()->GetGetCampDungeonPlusTeamInfo();
}

int CampTeams::Index() const {
    return m_tower == CampTower_Plain ? data()->GetCampDungeonTeamIndex() : data()->GetCampDungeonPlusTeamIndex();
}

void CampTeams::Choose(int index) const {
    m_tower == CampTower_Plain ? data()->SetCampDungeonTeamIndex(index) : data()->SetCampDungeonPlusTeamIndex(index);
}

const std::vector<i32>& CampTeams::Current() const {
    static const std::vector<i32> nobody;
    // A negative index becomes a huge size_t, so one comparison covers both ends: with 3 line-ups,
    // -1 and 3 both give the empty list.
    const size_t index = size_t(Index());
    return index < _teams().size() ? _teams()[index].heroIds : nobody;
}

void CampTeams::Save(std::vector<i32> heroes) const {
    const size_t index = size_t(Index());
    if (index >= _teams().size()) return;
    _teams()[index].heroIds = std::move(heroes);
    data()->bChanged[kindOf(m_tower)] = true;
    Flush();
}

void CampTeams::Flush() const { data()->FlushData(kindOf(m_tower)); }
