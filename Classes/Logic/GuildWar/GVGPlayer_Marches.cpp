// The player's line-ups, their ways, and whether they may take them.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/GuildWar/GVGHeroTeamFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGTeamSelectFrame.h"
#include "uitoolkit/D_ProgressEx.h"

// Brings the player's line-ups, heroes and marches into line with the server's records, and
// decides whether a line-up may go to a plot. UpdateLineUpMarchInfo updates the heroes, then the
// line-up, and passes the march to LineUpMoveToLot, which starts it on the map or turns it into a
// garrison. GetGotoLotCode adds up the cost along the way from GetShortestRoute and returns a code
// that ShowOptLineUpErrorCodeMsg can show. Line-ups point to heroes in m_heroes and each hero
// notes its team, so both sides have to change together.
static Player_GVG* war() { return Player_GVG::m_pThis; }

GVGLineup* GVGPlayer::GetGVGLineup(u8 team) { return Find(m_lineups, team); }

std::vector<GVGClientHero*> GVGPlayer::GetHeroesOf(u8 team) {
    // This goes by the team noted in each hero, not by the line-up's own list, so the order is
    // that of the hero ids and not of their places.
    std::vector<GVGClientHero*> heroes;
    for (auto& [id, hero] : m_heroes)
        if (hero.team == team) heroes.push_back(&hero);
    return heroes;
}

std::shared_ptr<GVGMapMarch> GVGPlayer::GetSelfMapMarch(u8 team) {
    const GVGLineup* lineup = GetGVGLineup(team);
    return lineup ? lineup->GetMarch() : nullptr;
}

void GVGPlayer::RebuildLineups() {
    // All line-ups get their new status before the screens are refreshed, which is then needed
    // only once.
    for (auto& [team, lineup] : m_lineups) lineup.BuildLineupStatus(false);
    UpdateUITeamState();
}

void GVGPlayer::UpdateUITeamState() {
    GVGMainFrame::m_pThis->UpdateTeamCanvas();
    GVGHeroTeamFrame::m_pThis->RefreshHeroTeamStrength();
    GVGTeamSelectFrame::m_pThis->RefreshTeamState();
}

void GVGPlayer::UpdateLineUpStrength(D_ProgressEx* bar, const GVGLineup& lineup) {
    if (!bar) return;
    u32 strength = 0;
    for (const GVGClientHero* hero : lineup.heroes) strength += hero->strength;
    // The bar is full when each hero has the full strength from the table. With 100 as full
    // strength, three heroes at 100, 80 and 0 show 180 of 300.
    bar->SetMaximum(war()->GetDB(GVG_Present)->GetStrength() * int(lineup.heroes.size()));
    bar->SetContentValue(int(strength));
}

// ---- messages of the server about line-ups

void GVGPlayer::UpdateLineUpWithHero(u8 team, const std::vector<GVG_HERO_LINE_UP>& heroes) {
    GVGLineup* lineup = GetGVGLineup(team);
    if (!lineup || !lineup->CanEdit()) return;
    // A hero is released only if it still belongs to this team. If an update for team 2 has
    // already taken it from team 1, the later update for team 1 must not clear its new place.
    for (GVGClientHero* hero : std::exchange(lineup->heroes, {}))
        if (hero->team == team) hero->team = hero->place = 0;
    // Heroes that the player doesn't have in m_heroes are passed over, so the list never holds a
    // null pointer.
    for (const GVG_HERO_LINE_UP& entry : heroes)
        if (GVGClientHero* hero = GetGVGHero(entry.hero)) {
            hero->team = entry.team;
            hero->place = entry.place;
            lineup->heroes.push_back(hero);
        }
    lineup->BuildLineupStatus(true);
}

void GVGPlayer::UpdateLineUpMarchInfo(const MsgGVGLineUPMarchInfo& record) {
    // The count comes from the message, so it is held to the size of the array to keep the loop
    // from reading past its end.
    for (size_t i = 0; i < std::min<size_t>(record.count, record.heroes.size()); ++i) {
        const GVG_HERO_LINE_UP entry = record.heroes[i];
        if (GVGClientHero* hero = GetGVGHero(entry.hero)) hero->SyncData(entry);
    }
    if (GVGLineup* lineup = GetGVGLineup(record.march.team)) {
        lineup->SetMsgGVGMapMarch(record.march);
        lineup->isEntrusted = record.isEntrusted == 1;
    }
    LineUpMoveToLot(record.march);
    UpdateUITeamState();
}

void GVGPlayer::LineUpMoveToLot(const MsgGVGMapMarch& record) {
    GVGLineup* lineup = GetGVGLineup(record.team);
    GVGLot *start = GetLot(i32(record.from)), *target = GetLot(i32(record.to));
    if (!lineup || !start || !target) return;
    // An attack is a march even without travel time. Other types count as one only if they take
    // time, and a garrison with 0 seconds has already arrived.
    if (record.type == March_Attack || record.seconds) {
        const auto march = lineup->MoveTo(record);
        if (!march) return;
        // An attack that takes no time still starts with 1 left instead of 0.
        if (!record.seconds) march->left = 1;
        return start->Start(march);
    }
    if (record.type != March_Garrison) return;
    MsgGVGLotInfo info = target->GetLotInfo();
    // A plot without an owner is marked as the alliance's own at once, before the garrison starts
    // there. Types from the national group are left alone, as they aren't held by a single
    // alliance.
    if (!info.owner && !target->IsCityType(City_Kingdom, City_Gate2)) {
        info.owner = GetSelfGuildID();
        info.state = LotState_Normal;
        target->Apply(info);
    }
    if (const auto garrison = lineup->Garrison(record)) target->Start(garrison);
}

// ---- ways between nations lead through gates that one's own nation holds

std::vector<i32> GVGPlayer::GetShortestRoute(i32 from, i32 to) {
    if (!war()->IsGVGThorns()) return {from, to};
    StaticDB_Thorns* tables = StaticDB_Thorns::m_pThis;
    const i32 start = tables->GetMapEdit_NationValue(from), end = tables->GetMapEdit_NationValue(to);
    const auto [first, second] = tables->GetGateDataByCellId(to);
    // No gate has to be crossed within one nation, nor when the target is itself a gate on the
    // border of the starting nation.
    if (start == end || first == start || second == start) return {from, to};

    const auto isOpen = [&](i32 gate) {
        const GVGLot* lot = GetLot(gate);
        return lot && lot->IsCityType(City_Gate, City_Gate2) && (lot->IsFriendFlot(false) || lot->IsSelfFlot(false));
    };
    const auto beyond = [&](i32 gate, i32 nation) {
        // A gate joins two nations, and this gives the one on the far side as seen from the given
        // nation.
        const auto [one, other] = tables->GetGateDataByCellId(gate);
        return one == nation ? other : one;
    };
    std::map<i32, i32> gates;  // by the nation to which the gate leads
    for (i32 gate : tables->GetMapAreaGateList(e_Thorns_NationType(start))) {
        if (!isOpen(gate)) continue;
        // One open gate straight into the target nation ends the search. Other gates are noted by
        // the nation behind them, for a way through one nation in between.
        if (beyond(gate, start) == end) return {from, gate, to};
        gates[beyond(gate, start)] = gate;
    }
    std::vector<i32> best;
    double shortest = 0;
    for (i32 gate : tables->GetMapAreaGateList(e_Thorns_NationType(end))) {
        // Both gates must border on the same nation in between. From nation 2 to 4, an open gate
        // to 3 was noted above under 3, and an open gate between 3 and 4 finds it there. Longer
        // chains aren't tried, so the result can stay empty.
        const i32 before = isOpen(gate) ? ValueOf(gates, beyond(gate, end)) : 0;
        if (!before) continue;
        const double length =
            tables->GetMoveDist(from, before) + tables->GetMoveDist(before, gate) + tables->GetMoveDist(gate, to);
        // Only a shorter way replaces the one found so far, so the first wins a tie.
        if (!best.empty() && length >= shortest) continue;
        best = {from, before, gate, to};
        shortest = length;
    }
    return best;
}

// The order of the checks matters: if several reasons apply, the player is told the first.
OptLineUp_Code GVGPlayer::GetGotoLotCode(u8 team, i32 to) {
    StaticDB_GVG* tables = war()->GetDB(GVG_Present);
    const GVGLineup* lineup = GetGVGLineup(team);
    if (!lineup) return Opt_NoLineup;
    const i32 from = lineup->GetLotId();
    const GVGLot *start = GetLot(from), *target = GetLot(to);
    if (!start || !target) return Opt_NoLot;
    const bool isOwn = target->IsSelfFlot(true);  // also a plot that the player's side is about to hold
    const bool isNational = target->IsCityType(City_Kingdom, City_Gate2);
    // Unlike isOwn, this leaves out plots that are only about to be held. National plots also
    // count when a friendly alliance has them.
    const bool isOurs = target->IsSelfFlot(false) || (isNational && target->IsFriendFlot(false));
    if (target->GetOccupiedType() == Occupied_ForeignCamp) return Opt_Camp;
    if (tables->GetMoveDist(from, to) > tables->GetCitySettings().DistanceLimit) return Opt_TooFar;
    if (target->GetState() == LotState_Protected && !isOwn) return Opt_Protected;
    // Plots that are national or already the player's own don't use up the limit. With 20 of 20
    // plots held, any other target is refused.
    if (!isNational && !isOwn && GetResNum(GVGRes_Area) >= GetResMaxNum(GVGRes_Area)) return Opt_TooManyLots;
    if (lineup->IsMoving()) return Opt_Marching;
    if (lineup->heroes.empty()) return Opt_Empty;
    if (lineup->IsTired()) return Opt_Tired;
    if (lineup->GetStatus() == Lineup_Fighting) return Opt_Fighting;
    if (lineup->GetStatus() == Lineup_Field) return Opt_InField;
    if (lineup->IsHeroStrengthEmpty()) return Opt_TooWeak;
    if (m_picked && m_picked->GetId() == from) return Opt_IsThere;
    // The time left is cut to whole seconds, so 0.6 counts as over.
    const bool isHeld = start->IsCityType(City_Kingdom, City_Duchy) && int(start->GetTimeLeft()) > 0;
    if (war()->IsGVGThorns() && GetSurplusGateTime() <= 0 && isHeld) return Opt_Held;
    const i32 most = target->GetCity().DefNum;
    // A limit of 0 means none. Only plots on the player's side can be full, so a strong garrison
    // doesn't stop an attack.
    if (most > 0 && target->GetLotInfo().troops >= most && isOurs) return isNational ? Opt_NationFull : Opt_Full;

    const std::vector<i32> route = GetShortestRoute(from, to);
    const i32 seconds = tables->GetMoveTime(from, to, true);  // water is counted without the way round by the gates
    u32 strength = 0;
    // Each leg of the way costs strength. A route through two gates has three legs, and costs of
    // 10, 15 and 10 make 35.
    for (size_t i = 0; i + 1 < route.size(); ++i) strength += u32(tables->GetMoveStrength(route[i], route[i + 1]));
    if (GetResNum(GVGRes_Water) < tables->GetMoveNeedWell(seconds, i32(lineup->heroes.size()))) return Opt_NoWater;
    // Each hero has to have more than the whole cost and keep at least 1: with a cost of 35, a
    // hero with 36 may go and one with 35 may not. The list can't be empty here, as that was
    // checked above.
    const bool areStrong =
        std::ranges::all_of(lineup->heroes, [&](const GVGClientHero* hero) { return hero->strength > strength; });
    return areStrong ? Opt_Fine : Opt_TooWeak;
}

void GVGPlayer::ShowOptLineUpErrorCodeMsg(OptLineUp_Code code) {
    // Opt_Fine, Opt_NoLineup and Opt_NoLot have no entry here. A new reason that the player should
    // see needs one.
    ToastFor(code, {{Opt_Tired, 133097},
                    {Opt_Full, 133100},
                    {Opt_NationFull, 133323},
                    {Opt_InField, 133101},
                    {Opt_Marching, 133102},
                    {Opt_Fighting, 133103},
                    {Opt_IsThere, 133104},
                    {Opt_TooWeak, 133105},
                    {Opt_NoWater, Phrase::TooLittle},
                    {Opt_Protected, 133107},
                    {Opt_TooManyLots, 133108},
                    {Opt_TooFar, 133109},
                    {Opt_Empty, 133072},
                    {Opt_Camp, 133118},
                    {Opt_Held, 133295}});
}
