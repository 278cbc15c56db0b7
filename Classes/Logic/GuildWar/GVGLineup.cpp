/*
 * Works out where a line-up of the guild war stands and what it is doing. Marches, arrivals,
 * resets and rested heroes all lead to BuildLineupStatus, which derives the status from m_march
 * and the plot m_lot, then lets a waiting garrison record settle. Methods therefore set the march
 * and the plot first and rebuild the status last. The old status is an input too: it stays where
 * march and plot give no answer.
 */
#include "Classes/Logic/GuildWar/GVGLineup.h"

#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "localdata/UserLocalData.h"

static GVGPlayer* world() { return GetGVGPlayer(); }

void GVGClientHero::SyncData(const GVG_HERO_LINE_UP& entry) {
    id = entry.hero;
    place = entry.place;
    team = entry.team;
    strength = entry.strength;
    rest = float(entry.rest);
}

void GVGClientHero::Update(float seconds) {
    // CountDown comes first in the condition, so the rest also runs down for a hero without a
    // place; such a hero just refreshes no line-up.
    GVGLineup* lineup = CountDown(rest, seconds) && place ? world()->GetGVGLineup(team) : nullptr;
    if (lineup) lineup->BuildLineupStatus(true);
}

void GVGLineup::Init() {
    m_lot = world()->GetSelfGuildLotID();
    // Teams count from 1 and the names from 0: team 1 reads names[0]. A team of 0 would read
    // outside the list.
    m_name = UserLocalData::s_pInstance->guildWarTeamNames.names[m_team - 1];
    heroes = world()->GetHeroesOf(m_team);
    BuildLineupStatus(false);
}

void GVGLineup::Reset() {
    m_march = nullptr;
    m_lot = world()->GetSelfGuildLotID();
    BuildLineupStatus(false);
}

// ---- the line-up's state

// A capital is held for a while before it is its conqueror's.
static bool isStillHeld(const GVGLot& lot) {
    return lot.IsCityType(City_Kingdom, City_Duchy) && int(lot.GetTimeLeft()) > 0;
}

// True if the line-up stays in a city of the nations, whoever holds it.
static bool staysIn(const GVGLot* city, const GVGMapMarch& march) {
    return city && city->IsCityType(City_Kingdom, City_Gate2) && march.from == march.to;
}

// The status on a plot without regard to a running march. Returning m_status means that the plot
// doesn't settle the question and the earlier status stays.
E_LineupStatus GVGLineup::_standingAt(const GVGLot& lot) const {
    if (isStillHeld(lot)) return Lineup_Fighting;
    if (lot.IsCityType(City_Kingdom, City_Gate2)) return lot.IsFriendFlot(false) ? Lineup_Home : m_status;
    // A garrison may be told before the plot's new owner.
    if (!m_march && lot.GetOccupiedType() != Occupied_Own) return m_status;
    if (lot.GetCityType() == City_Field) return Lineup_Field;
    return lot.IsCityType(City_Imperial, City_Capital) ? Lineup_Home : m_status;
}

E_LineupStatus GVGLineup::_statusOf() const {
    const GVGLot* lot = world()->GetLot(m_lot);
    if (m_march) {
        // A line-up on its way home passes over a battle on its plot, so it isn't shown as
        // fighting.
        if (lot && lot->IsInBattle() && m_status != Lineup_Returning) return Lineup_Fighting;
        // Must come before the test for an attack: a started attack is still marching, and one
        // that isn't started counts as fighting.
        if (m_march->isStarted) return m_march->type == March_Return ? Lineup_Returning : Lineup_Marching;
        if (m_march->type == March_Attack) return Lineup_Fighting;
        if (staysIn(lot, *m_march) && !isStillHeld(*lot)) return Lineup_Home;
        return m_march->type == March_Garrison && lot ? _standingAt(*lot) : m_status;
    }
    // Compared by id before the null test below, so the camp counts as home even if its plot can't
    // be found.
    if (m_lot == world()->GetSelfGuildLotID()) return Lineup_Home;
    if (!lot) return m_status;
    if (lot->IsInBattle() && m_status == Lineup_Marching) return Lineup_Fighting;
    return _standingAt(*lot);
}

void GVGLineup::BuildLineupStatus(bool tell) {
    constexpr u16 Fight = 1054, March = 1053;
    // _statusOf() runs before the exchange and so still sees the old status, which it needs.
    const E_LineupStatus before = std::exchange(m_status, _statusOf());
    // May replace the status once more, so the sounds are chosen only afterwards.
    _settle();
    if (before == Lineup_Marching && m_status == Lineup_Fighting) AudioManager::m_pThis->PlayEffect(Fight);
    if (before != Lineup_Marching && m_status == Lineup_Marching) AudioManager::m_pThis->PlayEffect(March);
    if (tell) world()->UpdateUITeamState();
}

// A line-up that has arrived as a garrison stays on its plot.
void GVGLineup::_settle() {
    const bool stays = m_record.from && m_record.from == m_record.to && m_record.type == March_Garrison;
    const GVGLot* lot = stays && !m_record.seconds ? world()->GetLot(m_lot) : nullptr;
    if (!lot || lot->GetLotInfo().home != lot->GetLotInfo().holder) return;
    m_lot = i32(m_record.to);
    // Marks the record as used: with from at 0 the test above fails, and the line-up settles once
    // for each record.
    m_record.from = 0;
    const GVGLot* target = world()->GetLot(m_lot);
    if (!target) return;
    const bool isHeld = target->GetState() == LotState_Held && target->IsCityType(City_Kingdom, City_Duchy);
    const bool isField = target->GetCityType() == City_Field;
    m_status = target->IsInBattle() || isHeld ? Lineup_Fighting : isField ? Lineup_Field : Lineup_Home;
}

// ---- marches

std::shared_ptr<GVGMapMarch> GVGLineup::MoveTo(const MsgGVGMapMarch& record) {
    // The march that Garrison keeps as a marker doesn't block a new one; any other march does.
    const bool stays = m_march && m_march->from == m_march->to && m_march->type == March_Garrison;
    if (m_march && !stays) return nullptr;
    // Clears the old status before the rebuild, since a leftover Lineup_Returning would hide a
    // battle in _statusOf.
    m_status = Lineup_Home;
    m_march = GVGMapMarch::Create(MarchOf_User, record);
    BuildLineupStatus(true);
    return m_march;
}

std::shared_ptr<GVGMapMarch> GVGLineup::Garrison(const MsgGVGMapMarch& record) {
    if (!world()->GetLot(i32(record.to))) return nullptr;
    m_lot = i32(record.to);
    m_march = GVGMapMarch::Create(MarchOf_Ally, record);  // never started; it marks that the line-up stays
    BuildLineupStatus(true);
    // A second march from the same record, for the caller; m_march keeps the marker.
    return GVGMapMarch::Create(March_Settling, record);
}

bool GVGLineup::_canStandAt(i32 id) const {
    const GVGLot* lot = world()->GetLot(id);
    return lot && (lot->IsSelfFlot(false) || (lot->IsFriendFlot(false) && lot->IsCityType(City_Kingdom, City_Gate2)));
}

void GVGLineup::OnMoveEnd() {
    // Emptied first, so the rebuild below goes by the plot alone, while the local pointer keeps
    // the march alive. A second call finds nothing and returns.
    const auto march = std::exchange(m_march, nullptr);
    if (!march) return;
    const i32 home = world()->GetSelfGuildLotID();
    // An attack leaves the line-up at its target, whoever holds it. Others need a plot they can
    // stand on: a garrison from 12 to 30 ends at 30, else at 12, else in the camp. A return skips
    // the middle choice.
    if (march->type == March_Attack)
        m_lot = march->to;
    else if (march->type == March_Return)
        m_lot = _canStandAt(march->to) ? march->to : home;
    else if (staysIn(world()->GetLot(march->to), *march) || _canStandAt(march->to))
        m_lot = march->to;
    else
        m_lot = _canStandAt(march->from) ? march->from : home;
    BuildLineupStatus(true);
}

void GVGLineup::ReturnHome() const {
    const GVGLot* lot = world()->GetLot(m_lot);
    // Only sends the order; plot and status stay as they are here.
    if (lot && lot->IsSelfFlot(false)) RequestGVGOperateLine(m_team, GVGOrder_Home, 0, 0);
}

// ---- questions

bool GVGLineup::CanEdit() const {
    const GVGLot* lot = world()->GetLot(m_lot);
    if (IsMoving() || m_status == Lineup_Fighting || !lot) return false;
    // Comes before the battle test, so the own camp allows editing even during a battle there.
    if (lot->GetOccupiedType() == Occupied_OwnCamp) return true;
    if (lot->IsInBattle()) return false;
    if (lot->IsCityType(City_Kingdom, City_Gate2)) return lot->IsSelfFlot(false) || lot->IsFriendFlot(false);
    return lot->IsCityType(City_Imperial, City_Capital) && lot->GetOccupiedType() == Occupied_Own;
}

bool GVGLineup::IsTired() const { return heroes.empty() || std::ranges::any_of(heroes, &GVGClientHero::IsTired); }

// Stricter than IsTired: a hero without strength counts here even when the rest time is over.
bool GVGLineup::IsHeroStrengthEmpty() const {
    return heroes.empty() || std::ranges::any_of(heroes, [](const GVGClientHero* hero) { return !hero->strength; });
}
