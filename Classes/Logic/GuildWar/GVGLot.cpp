/*
 * Keeps one plot of the world map in step with the server's news and shows its changes in the
 * scene. News ends up in _syncInfo, which replaces m_info and then brings owner, state, level and
 * garrison up to date in that order, because the later steps read what the earlier ones have set.
 * During a battle the news is parked in m_pending and marches in m_waiting; Update counts the
 * battle down and _endBattle releases both. The scene can be absent, so the plot's own fields are
 * kept apart from what is drawn.
 */
#include "Classes/Logic/GuildWar/GVGLot.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/GuildWar/GVGMapMarch.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"

constexpr float BattleTime = 2;  // the shortest time for which the map shows a battle, in seconds

static GVGPlayer* world() { return GetGVGPlayer(); }
static bool isNations() { return Player_GVG::m_pThis->IsGVGThorns(); }
static StaticDB_GVG* tables() { return Player_GVG::m_pThis->GetDB(GVG_Present); }
static i32 ownAlliance() { return world()->GetSelfGuildID(); }
static bool areGatesClosed() { return world()->GetSurplusGateTime() > 0; }

// ---- creation

GVGLot::GVGLot(const BattlePalacesFloorData& floor)
    : m_id(floor.ID),
      m_x(floor.LocalX),
      m_y(floor.LocalY),
      m_continent(floor.StateID),
      m_isCapital(floor.Capital == 1) {
    _init(floor.CityId);
}

GVGLot::GVGLot(const MapEdit_Data& land) : m_id(land.Id), m_x(i16(land.CellX)), m_y(i16(land.CellY)) {
    _init(land.CityId);
}

// A city without a row in the tables leaves m_city null, and the plot then starts at level 1.
// Home, nation and holder start out equal, so a capital does not count as contested before the
// server has told about it.
void GVGLot::_init(int city) {
    m_cityId = city;
    m_city = tables()->GetCityData(city);
    m_info.lot = u32(m_id);
    m_info.hp = u16(GetCity().CityHp);
    m_info.level = m_city ? u8(m_city->Level) : 1;
    // The own camp's nation tells whose the other plots are, and these may be told first.
    if (isNations() && (IsCityType(City_Kingdom, City_Duchy) || m_id == world()->GetSelfGuildLotID()))
        m_info.home = m_info.nation = m_info.holder = u8(StaticDB_Thorns::m_pThis->GetMapEdit_NationValue(m_id));
}

// Never fails: a plot without a row gets a shared empty record, so callers can read fields without
// testing for null.
const BattlePalacesMapCity& GVGLot::GetCity() const {
    static const BattlePalacesMapCity none;
    return m_city ? *m_city : none;
}

// ---- messages of the server

MsgGVGLotInfo GVGLot::GetLotInfo() const {
    // m_info.seconds stays as the server told it while m_left runs down, so the current value is
    // put in here. Fractions are cut off: 12.7 seconds left become 12.
    MsgGVGLotInfo info = m_info;
    info.seconds = u32(m_left);
    return info;
}

// True if one of the player's line-ups is about to attack the plot: the map shows the end of that attack first.
bool GVGLot::_isAttackAwaited() const {
    // Teams are numbered from 1. A march that has arrived has left == 0 and no longer counts.
    for (u8 team = 1; team <= GVGPlayer::Teams; ++team)
        if (const auto march = world()->GetSelfMapMarch(team);
            march && march->left > 0 && march->type == March_Attack && march->to == m_id)
            return true;
    return false;
}

// The stamp is taken at once, even if the news itself has to wait. News parked for an awaited
// attack is applied by _endBattle, after the arriving march has started the battle through
// TroopEnter.
void GVGLot::SyncMsgGVGLotInfoFromMsg(u32 stamp, const MsgGVGLotInfo& info, bool waitsForAttack) {
    m_stamp = stamp;
    if (waitsForAttack && !IsInBattle() && _isAttackAwaited())
        m_pending = std::make_unique<MsgGVGLotInfo>(info);
    else
        Apply(info);
}

// There is room for one waiting message only. A newer one replaces it, which loses nothing because
// each carries the complete info.
void GVGLot::Apply(const MsgGVGLotInfo& info) {
    if (IsInBattle())
        m_pending = std::make_unique<MsgGVGLotInfo>(info);
    else
        _syncInfo(info);
}

// This record covers only part of the info, so it is laid over what is known: over the waiting
// news if there is some, otherwise over the present info. Starting from the present info in both
// cases would lose the other fields of the waiting news. Kingdoms and duchies do not wait, even in
// battle.
void GVGLot::SyncMsgGVGMapLotFromMsg(const MsgGVGMapLot& record) {
    const bool waits = (IsInBattle() || _isAttackAwaited()) && !IsCityType(City_Kingdom, City_Duchy);
    MsgGVGLotInfo info = waits && m_pending ? *m_pending : GetLotInfo();
    info.owner = record.owner;
    info.seconds = record.seconds;
    info.engaged = record.engaged;
    info.troops = record.troops;
    info.allTroops = record.allTroops;
    info.hp = record.hp;
    info.level = record.level;
    // Two values share one number: the low four bits are what the plot produces, the bits above
    // them its state. 50, for example, gives state 3 (LotState_Battle) and produces 2.
    info.state = record.stateAndProduces >> 4;
    info.produces = record.stateAndProduces & 15;
    info.home = record.home;
    info.nation = record.nation;
    info.holder = record.holder;
    if (waits) {
        m_pending = std::make_unique<MsgGVGLotInfo>(info);
    } else {
        m_pending = nullptr;  // outdated by the new info
        _syncInfo(info);
    }
}

// The record has no owner because it comes from the own alliance's list. During a battle it is
// dropped, not parked.
void GVGLot::SyncMsgGVGGuildLotInfo(const GVGGuildLotInfo& record) {
    if (IsInBattle()) return;
    MsgGVGLotInfo info = GetLotInfo();
    info.owner = ownAlliance();
    info.seconds = record.seconds;
    info.state = record.state;
    info.level = record.level;
    _syncInfo(info);
}

// Turns the plot into an alliance's camp. The city has to be set first, since OccupyPerimeter
// decides by the city's type whether the surrounding plots belong to it.
void GVGLot::SyncMsgGVGGuildFromMsg(const MsgGVGGuild& guild) {
    m_cityId = Camp;
    m_city = tables()->GetCityData(Camp);
    const bool isOwn = m_id == world()->GetSelfGuildLotID();
    if (auto* scene = world()->GetWorldScene())
        scene->SetGuildFloor(m_id, isOwn ? Manor_Own : Manor_Foreign, PlainText(TextOf(guild.name)), Camp);
    m_occupied = Occupied_None;  // so that a friend's camp gets its colour again when it is renamed
    // Forced, because the alliance may already be the owner and the call would then return early.
    _syncGuildState(guild.alliance, true);
    OccupyPerimeter();
}

void GVGLot::_syncInfo(const MsgGVGLotInfo& info) {
    m_left = float(info.seconds);
    const i32 owner = m_info.owner;
    const u8 nation = m_info.nation, level = m_info.level;
    m_info = info;
    m_info.lot = u32(m_id);
    // In the nations' world the colour also depends on home, holder and the gates, so it is worked
    // out anew with each message.
    _syncGuildState(info.owner, info.owner != owner || info.nation != nation || isNations());
    // Values beyond the last known state are treated as Held: 7 becomes 4.
    _syncSceneState(E_GVG_LOT_STATE(std::min<u8>(info.state, LotState_Held)));
    // Buildings are refreshed even at the same level, because their label also shows the name and
    // the troops.
    if (info.level != level || GetCityType() != City_Field) _syncLevel(info.level);
    _syncGarrison(info.troops);
    // Comes after the steps above, because the surrounding plots copy the owner, the city row and
    // the occupation that those have just set.
    OccupyPerimeter();
    if (world()->GetPickedLot() == this) GVGMainFrame::m_pThis->UpdateLotInfo();
}

void GVGLot::ForgetWaiting() {
    m_pending = nullptr;
    m_waiting.clear();
}

// Forced, because the owner is unchanged while the answer of _occupiedBy may differ.
void GVGLot::SyncGuildState() { _syncGuildState(m_info.owner, true); }

// The plots around a large building belong to its owner, and lead to its middle.
void GVGLot::OccupyPerimeter() {
    // Fields and scenery have no surroundings. A plot around a building shares its city row and
    // would pass this test too, so callers that go through the whole map skip plots with a centre.
    if (GetCityType() <= City_Field || GetCityType() == City_Scenery) return;
    world()->AddCity(m_id);
    // 0 marks the middle itself; the plots around it point to its id. They take over the values
    // without being drawn.
    m_centre = 0;
    for (GVGLot* lot : world()->GetNeighbourLot(m_id, 1)) {
        if (lot == this) continue;
        lot->m_info.owner = m_info.owner;
        lot->m_city = m_city;
        lot->m_centre = m_id;
        lot->m_occupied = m_occupied;
    }
}

// ---- states

void GVGLot::_syncSceneState(E_GVG_LOT_STATE state) {
    // A repeated state changes nothing, so neither the effects nor the battle's countdown start
    // again. Otherwise the old state's effects are removed first, while m_state still names it.
    if (state == m_state) return;
    auto* scene = world()->GetWorldScene();
    const bool isOwners = m_info.owner == ownAlliance() && m_info.owner;
    // Remembered here because m_state may have changed by the time the line-ups are considered
    // below.
    const bool wasHeld = m_state == LotState_Held;
    if (m_state == LotState_Protected && scene) scene->RemoveProtectEffect(m_id);
    if (m_state == LotState_GivenUp && scene) scene->RemoveAbandonTime(m_id);
    const bool isCapital = IsCityType(City_Kingdom, City_Duchy);
    // Such a battle runs its time like others but gets no fight effect.
    const bool isPeaceful =
        // The capital already belongs to the player's side.
        isCapital && int(m_left) > 0 && GVGPlayer::IsSameCamp(m_info.holder, world()->GetOwnCamp().home);
    // A held plot stays held if the server says Normal while the countdown still runs, for example
    // with 30 seconds left. The lines below therefore look at m_state and not at the argument.
    if (!(wasHeld && state == LotState_Normal && m_left > 0)) m_state = state;
    // Rounded up, so 9.2 seconds are shown as 10.
    if (m_state == LotState_GivenUp && isOwners && scene) scene->CreateAbandonTime(m_id, u32(std::ceil(m_left)));
    if (m_state == LotState_Protected && m_id != world()->GetSelfGuildLotID() && scene)
        scene->CreateProtectEffect(m_id, !isOwners);
    if (m_state == LotState_Battle) {
        m_battleLeft = BattleTime;
        if (scene && !isPeaceful) scene->CreateFightEffect(m_id);
    }
    // For capitals only entering or leaving Held matters; for gates each change of state does.
    if (IsCityType(City_Gate, City_Gate2) || (isCapital && (wasHeld || m_state == LotState_Held)))
        world()->RebuildLineups();
}

// The order of the cases matters: the own alliance comes before the nation, and plots with an
// owner before those without one.
GVG_OccupiedType GVGLot::_occupiedBy(i32 owner) const {
    const u8 nation = m_info.nation, own = world()->GetOwnCamp().nation;
    if (owner && owner == ownAlliance()) return m_id == world()->GetSelfGuildLotID() ? Occupied_OwnCamp : Occupied_Own;
    if (owner) {
        const bool isCamp = world()->IsGuildLot(m_id);
        // Only open gates make alliances of the same nation friends. While the gates are closed
        // they count as foreign.
        if (isNations() && !areGatesClosed()) {
            if (!nation) return Occupied_None;
            if (nation == own) return isCamp ? Occupied_FriendCamp : Occupied_Friend;
        }
        return isCamp ? Occupied_ForeignCamp : Occupied_Foreign;
    }
    // Without an owner, only gates and capitals of the nations' world have a colour.
    if (!isNations() || !nation) return Occupied_None;
    if (IsCityType(City_Gate, City_Gate2)) return nation == own ? Occupied_Friend : Occupied_Foreign;
    if (!IsCityType(City_Kingdom, City_Duchy)) return Occupied_None;
    if (m_info.home != m_info.holder) return Occupied_Contested;
    // Take an own camp of nation 2 and home 5, and an uncontested capital of nation 2 and home 6.
    // While the gates are closed the test fails and the line below gives None; once they are open
    // the capital is a friend's.
    if (areGatesClosed() ? m_info.home == world()->GetOwnCamp().home : nation == own) return Occupied_Friend;
    return nation == own ? Occupied_None : Occupied_Foreign;
}

void GVGLot::_syncGuildState(i32 owner, bool force) {
    if (owner == m_info.owner && !force) return;
    m_info.owner = owner;
    // m_occupied is updated even without a scene, since the plot's questions are answered from it.
    const GVG_OccupiedType before = std::exchange(m_occupied, _occupiedBy(owner));
    auto* scene = world()->GetWorldScene();
    // A contested capital is drawn again even if nothing changed; the old effect is removed first,
    // so it does not pile up.
    if (!scene || (before == m_occupied && m_occupied != Occupied_Contested)) return;
    scene->RemoveOccupying(m_id);
    if (m_occupied == Occupied_Contested) scene->CreateOccupying(m_id);
    switch (m_occupied) {
        case Occupied_OwnCamp:
        case Occupied_Own:
            return scene->CreateManor(Manor_Own, m_id);
        case Occupied_FriendCamp:
        case Occupied_Friend:
            return scene->CreateManor(isNations() ? Manor_Friend : Manor_Own, m_id);
        case Occupied_ForeignCamp:
        case Occupied_Foreign:
            return scene->CreateManor(Manor_Foreign, m_id);
        case Occupied_None:
        case Occupied_Contested:
            return scene->RemoveManor(m_id);
    }
}

void GVGLot::_syncLevel(u8 level) {
    m_info.level = level;
    // If the tables have no row for this level, the previous row stays.
    if (const BattlePalacesMapCity* city = tables()->GetCityData(m_cityId, level)) m_city = city;
    auto* scene = world()->GetWorldScene();
    if (GetCityType() <= City_Field || GetCityType() == City_Scenery || !scene) return;
    const GVGGuild* owner = world()->GetGuildByID(m_info.owner);
    // IsGuildCamp leaves out the camps of friends, so they are added here.
    const bool isCamp = IsGuildCamp() || m_occupied == Occupied_FriendCamp;
    const std::string name = !isCamp ? GetCityName() : owner ? owner->name : "";
    // m_info.troops is already the new number, because _syncInfo has replaced the whole info. For
    // plots of others 0 is passed.
    scene->UpdateBuildingsInfoNode(m_id, name, level, IsSelfFlot(false) ? m_info.troops : 0);
}

// ---- garrisons

void GVGLot::_showGuard(bool isForeign, const std::string& name) {
    // The flag is set even without a scene, so a later call does not create a second guard.
    if (auto* scene = world()->GetWorldScene()) scene->CreateGuardEffect(m_id, isForeign, name);
    m_hasGuard = true;
}

void GVGLot::_hideGuard() {
    if (!std::exchange(m_hasGuard, false)) return;
    if (auto* scene = world()->GetWorldScene()) scene->RemoveGuardEffect(m_id);
}

// Guards stand on fields only, and not during a battle. This relies on the state and the
// occupation having been brought up to date before.
void GVGLot::_syncGarrison(u16 troops) {
    const GVGGuild* owner = world()->GetGuildByID(m_info.owner);
    const bool isField = GetCityType() == City_Field;
    if (IsInBattle() || !troops || !isField)
        _hideGuard();
    else if (!m_hasGuard && owner && !IsSelfFlot(false))  // an own one comes with a member's march
        _showGuard(true, owner->name);
    m_info.troops = troops;
    auto* scene = world()->GetWorldScene();
    // The range is inclusive and so covers towns too.
    if (!scene || !IsCityType(City_Imperial, City_Capital)) return;
    if (m_occupied == Occupied_Own || m_occupied == Occupied_Foreign)
        scene->CreateGuildName(m_id, owner ? owner->name : "", troops, m_occupied == Occupied_Foreign);
    else
        scene->RemoveGuildName(m_id);
}

// ---- marches

void GVGLot::TroopEnter(const GVGMapMarch& march) {
    // The battle begins on arrival, without waiting for the server. Its outcome comes with the
    // news that _endBattle applies.
    if (march.type == March_Attack && march.alliance != m_info.owner) return _syncSceneState(LotState_Battle);
    const bool settles = march.type == March_Garrison && march.alliance == m_info.owner;
    if (!settles || GetCityType() != City_Field) return;
    if (m_info.owner == ownAlliance()) {
        if (!m_hasGuard) _showGuard(false, world()->GetGuildMemberName(march.user));
        return;
    }
    const GVGGuild* owner = world()->GetGuildByID(m_info.owner);
    // If troops are already known, _syncGarrison has dealt with the guard.
    if (!m_hasGuard && !m_info.troops && owner) _showGuard(true, owner->name);
}

// A march held back here is started by _endBattle with its whole travel time ahead, not with the
// time it had left.
void GVGLot::Start(const std::shared_ptr<GVGMapMarch>& march) {
    if (IsInBattle())
        m_waiting.push_back(march);
    else
        march->StartMove(false);
}

// ---- time

void GVGLot::Update(float seconds) {
    // Only protection ends by the clock alone; the other states stay until news changes them.
    if (CountDown(m_left, seconds) && m_state == LotState_Protected) _syncSceneState(LotState_Normal);
    if (CountDown(m_battleLeft, seconds)) _endBattle();
}

// Applies what came in during the battle. Without any news the battle goes on.
void GVGLot::_endBattle() {
    // The news is applied before the waiting marches start, so they meet the plot's new state.
    // Both stores are emptied before their contents are used.
    if (const auto pending = std::exchange(m_pending, nullptr)) _syncInfo(*pending);
    for (const auto& march : std::exchange(m_waiting, {})) march->StartMove(true);
    // Also true if the news itself reports a battle; another two seconds then follow.
    if (IsInBattle())
        m_battleLeft = BattleTime;
    else if (auto* scene = world()->GetWorldScene())
        scene->RemoveFightEffect(m_id);
}

// ---- questions

bool GVGLot::IsSelfFlot(bool contested) const {
    return m_occupied == Occupied_OwnCamp || m_occupied == Occupied_Own ||
           (contested && m_occupied == Occupied_Contested);
}

// With contested set, a capital that changes hands passes both this test and IsSelfFlot.
bool GVGLot::IsFriendFlot(bool contested) const {
    return m_occupied == Occupied_FriendCamp || m_occupied == Occupied_Friend ||
           (contested && m_occupied == Occupied_Contested);
}

// Compares nations only, whether or not the gates are open.
bool GVGLot::IsFriendlyForcesFlot() const { return m_info.nation == world()->GetOwnCamp().nation; }

std::string GVGLot::GetCityName() const { return GetTextInfo(u32(GetCity().CityName)); }

std::string GVGLot::GetName() const {
    const GVGGuild* owner = world()->GetGuildByID(m_info.owner);
    // Must come before the next line, which reads the owner's name for camps.
    if (IsGuildCamp() && !owner) return "";
    return FormatText("%s Lv.%d", {IsGuildCamp() ? owner->name : GetCityName(), m_info.level});
}

std::string GVGLot::GetNationName() const {
    // The nation's number is added to this text id: nation 2 gives 133263. 0 means no nation and
    // gives an empty name.
    constexpr u32 Nations = 133261;
    const i32 nation = isNations() ? StaticDB_Thorns::m_pThis->GetMapEdit_NationValue(m_id) : 0;
    return nation ? GetTextInfo(Nations + u32(nation)) : "";
}

std::string GVGLot::GetContinentName() const {
    const auto& names = StaticDB_GVG::m_pThis->GetMapSettings().StateKeyID;
    return !isNations() && m_continent < names.size() ? GetTextInfo(u32(names[m_continent])) : "";
}

// ---- the alliance's marks

void GVGLot::AddGuildMark() {
    auto* scene = world()->GetWorldScene();
    // The exchange stands before the test of the scene so that the flag is set even without one. A
    // second call draws nothing.
    if (!std::exchange(m_hasMark, true) && scene) scene->CreateTriangle(m_id);
}

void GVGLot::RemoveGuildMark() {
    auto* scene = world()->GetWorldScene();
    if (std::exchange(m_hasMark, false) && scene) scene->RemoveTriangle(m_id);
}
