// What the world's screens ask: plots, alliances and their resources.
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"

// Finds plots, alliances and members in the maps of the player object and works out lists, limits,
// yields and protection times of the war from them. Plots are mostly looked up through GetLot, so
// a caller has to expect null. Limits and yields aren't stored: _eachCity walks the two lists of
// counted cities, which _countCity changes when a plot is gained, lost or upgraded. ModifyRes then
// clamps an amount to the limit worked out at that moment. The plot pointers handed out lead into
// m_lots and last only as long as their entries there.
static Player_GVG* war() { return Player_GVG::m_pThis; }

// ---- plots

GVGLot* GVGPlayer::GetLot(i32 id) {
    // The id is tried as it stands first. Only in the war of nations is a missing one put through
    // the cell table and looked up again, and that too may end in null.
    GVGLot* lot = Find(m_lots, id);
    if (lot || !war()->IsGVGThorns()) return lot;
    return Find(m_lots, StaticDB_Thorns::m_pThis->GetMapEdit_OccupyCellListByCellId(id));
}

i32 GVGPlayer::GetSelfGuildID() const { return GetMainPlayer()->GetConsortiaMySelf()->consortiaId; }

i32 GVGPlayer::GetSelfGuildLotID() const {
    // The season's own plot goes first if it isn't 0, then the camp of the player's alliance, and
    // plot 1 if that alliance isn't in m_guilds.
    if (const i32 lot = war()->GetSeason(GVG_Present).ownLot) return lot;
    const GVGGuild* guild = GetGuildByID(GetSelfGuildID());
    return guild ? guild->camp : 1;
}

MsgGVGLotInfo GVGPlayer::GetOwnCamp() {
    const GVGLot* camp = GetLot(GetSelfGuildLotID());
    return camp ? camp->GetLotInfo() : MsgGVGLotInfo{};
}

std::vector<GVGLot*> GVGPlayer::GetNeighbourLot(int id, int range) {
    std::vector<GVGLot*> lots;
    GVGRegion::GetGrid().around(id, range, [&](int cell) {
        // Cells without a plot of their own are skipped. GetLot isn't used here, since it could
        // return one large plot for several of its cells.
        if (GVGLot* lot = Find(m_lots, cell)) lots.push_back(lot);
    });
    return lots;
}

template <class F>
static std::vector<GVGLot*> citiesAndCamp(GVGPlayer& world, const std::set<i32>& cities, F isShown) {
    // The camp goes last, and only if the plot really is one, because GetSelfGuildLotID may have
    // fallen back to plot 1.
    std::vector<GVGLot*> lots;
    for (i32 id : cities)
        if (GVGLot* lot = world.GetLot(id); lot && !lot->GetCentreId() && isShown(*lot)) lots.push_back(lot);
    GVGLot* camp = world.GetLot(world.GetSelfGuildLotID());
    if (camp && camp->GetCityType() == City_Camp) lots.push_back(camp);
    return lots;
}

std::vector<GVGLot*> GVGPlayer::GetAllCityLot() {
    return citiesAndCamp(*this, m_cities, [](const GVGLot& lot) {
        return war()->IsGVGThorns() ? lot.GetCity().SmapTip : lot.IsCityType(City_Imperial, City_Capital);
    });
}

std::vector<GVGLot*> GVGPlayer::GetAllCapitalLot() {
    return citiesAndCamp(*this, m_cities, [](const GVGLot& lot) {
        return war()->IsGVGThorns() ? lot.GetCity().MapTip : lot.IsContinentCapital();
    });
}

i32 GVGPlayer::GetMainCityAreaID() {
    // The nation is read from the map at the player's own plot, so the result follows
    // GetSelfGuildLotID.
    return ValueOf(m_nationCapitals, StaticDB_Thorns::m_pThis->GetMapEdit_NationValue(GetSelfGuildLotID()));
}

// ---- alliances and their members

std::string GVGPlayer::GetGuildMemberName(i64 user) const {
    const MsgGVGGuildMember* member = Find(m_members, user);
    return member ? PlainText(TextOf(member->name)) : "";
}

i32 GVGPlayer::GetCityLordLotId(i64 user) const {
    const MsgGVGGuildMember* member = Find(m_members, user);
    return member ? member->lordOf : 0;
}

i64 GVGPlayer::GetCityLordUserId(i32 id) {
    const GVGLot* lot = GetLot(id);
    // The plot's own record decides if it names a lord. Otherwise the members are searched for one
    // who is lord of this plot.
    if (!lot || lot->GetLotInfo().lord) return lot ? lot->GetLotInfo().lord : 0;
    const auto lord = std::ranges::find_if(m_members, [=](const auto& member) { return member.second.lordOf == id; });
    return lord == m_members.end() ? 0 : lord->first;
}

bool GVGPlayer::IsGuildLot(i32 lot) const {
    return std::ranges::any_of(m_guilds, [&](const auto& guild) { return guild.second.footprint.contains(lot); });
}

bool GVGPlayer::HaveOptAuthority(GVGOpt operation) const {
    constexpr u8 Granted = 10;
    // Leader and deputy may do everything. Post 10 may do all but GVGOpt_Members and GVGOpt_Camp,
    // and other posts nothing.
    const u8 post = war()->GetSeason(GVG_Present).post;
    const bool leads = post == Post_Leader || post == Post_Deputy;
    return leads || (post == Granted && operation != GVGOpt_Members && operation != GVGOpt_Camp);
}

// ---- the alliance's plots

std::vector<GVGLot*> GVGPlayer::GetGuildLotInfoByType(int kind) {
    std::vector<GVGLot*> lots;
    for (auto& [id, lot] : m_lots) {
        if (!lot.IsSelfFlot(false)) continue;
        const bool isField = lot.GetCityType() == City_Field && lot.GetLotInfo().level == kind;
        // The player's own camp is let in by its id, whatever its type. Plots with a centre id are
        // left out, so they don't appear beside their city.
        const bool isCity =
            !lot.GetCentreId() && (id == GetSelfGuildLotID() || lot.IsCityType(City_Imperial, City_Capital));
        if (kind == Cities ? isCity : isField) lots.push_back(&lot);
    }
    return lots;
}

std::map<int, int> GVGPlayer::GetGuildLotNum() const {
    std::map<int, int> counts;
    _eachCity([&](const BattlePalacesMapCity& city, i32 count) {
        // The level has to stay below 6, or fields of level 6 would be added to the number of
        // cities, which has the same key.
        if (city.CityType == City_Field && city.Level < Cities) counts[city.Level] += count;
        if (city.CityType >= City_Camp && city.CityType <= City_Capital) counts[Cities] += count;
    });
    return counts;
}

// Each kind is asked for only once on a visit.
bool GVGPlayer::MyRequestGVGGuildLotInfo(int kind) {
    // This test has to come before the insert. A kind that is turned away while another answer is
    // due must not be marked as asked, or it would not be requested later on this visit.
    if (m_isAskingLots) return true;
    if (!m_askedLots.insert(kind).second) return false;
    m_isAskingLots = true;
    RequestGVGGuildLotInfo(u8(kind));
    return true;
}

// ---- resources

template <class F>
void GVGPlayer::_eachCity(F visit) const {
    // Both lists are visited, so limits and yields already include cities that produce only from
    // the next hour on. A city without a table record is skipped.
    for (const auto* list : {&m_producing, &m_pending})
        for (const GVGCityInfo& made : *list)
            if (const auto* city = war()->GetDB(GVG_Present)->GetCityData(made.city)) visit(*city, i32(made.count));
}

// The values match the bonus types in the city table. March and production bonuses are
// percentages, while room is a plain amount.
enum E_CountryBuff { Buff_March = 1, Buff_Production = 2, Buff_Room = 3 };

// The first bonus of this type; 0: the city has none.
static i32 buffOf(const BattlePalacesMapCity& city, i32 type) {
    const auto* buff = First(city.CountryBuff, &BattlePalacesMapCity::Buff::type, type);
    return buff ? buff->value : 0;
}

// Unlike buffOf, this visits each bonus of the type, so several can add up. A null capital is
// allowed and has none.
template <class F>
static void eachBuff(const GVGLot* capital, i32 type, F visit) {
    if (!capital) return;
    for (const auto& buff : capital->GetCity().CountryBuff)
        if (buff.type == type) visit(buff.value);
}

i32 GVGPlayer::GetResMaxNum(GVG_RES_TYPE type) {
    constexpr i32 Unlimited = 10'000'000;
    i64 sum = 0;
    _eachCity([&](const BattlePalacesMapCity& city, i32 count) {
        sum += i64{type == GVGRes_Area ? city.CityMax : ValueOf(city.CityResMax, type)} * count;
    });
    // A sum of 0 means that no city sets a limit, so 10,000,000 applies. For the area the next
    // line still brings this down to GuildCityMax.
    const i32 most = sum ? Saturate(sum) : Unlimited;
    if (type == GVGRes_Area) return std::min(most, war()->GetDB(GVG_Present)->GetCitySettings().GuildCityMax);
    i64 room = most;
    // Only the other resources get here, so the capital's bonus never raises the number of plots.
    // A limit of 5000 with bonuses of 300 and 200 becomes 5500.
    eachBuff(war()->IsGVGThorns() ? GetLot(GetMainCityAreaID()) : nullptr, Buff_Room, [&](i32 more) { room += more; });
    return Saturate(room);
}

i32 GVGPlayer::GetResAddNum(GVG_RES_TYPE type) {
    const bool isNations = war()->IsGVGThorns();
    i64 total = 0;
    _eachCity([&](const BattlePalacesMapCity& city, i32 count) {
        const float bonus = isNations ? float(buffOf(city, Buff_Production)) * 0.01f : 0;
        // Fractions are dropped after each step. Three cities yielding 35 with a bonus of 10
        // percent give 115, not 115.5, and a capital's 25 percent then makes 143.
        total = i64(float(total) + (bonus + 1) * float(i64{ValueOf(city.ResType, type)} * count));
    });
    eachBuff(isNations ? GetLot(GetMainCityAreaID()) : nullptr, Buff_Production,
             [&](i32 percent) { total = i64(float(total) * (float(percent) * 0.01f + 1)); });
    return Saturate(total);
}

void GVGPlayer::ModifyRes(GVG_RES_TYPE type, i32 by) {
    // The sum is taken in 64 bits so that it can't overflow. The upper bound is kept at 0 or more
    // because std::clamp needs it not to be below the lower one. With 950 in stock and a limit of
    // 1000, adding 100 gives 1000.
    m_resources[type] = i32(std::clamp<i64>(i64{GetResNum(type)} + by, 0, std::max(GetResMaxNum(type), 0)));
    GVGMainFrame::m_pThis->UpdatePlayerRes(type);
}

// ---- protection: of all towns, capitals, and imperial cities or gates

float GVGPlayer::GetProtection(const GVGLot& lot) const {
    switch (lot.GetCityType()) {
        case City_Town:
            return m_protection[0];
        case City_Capital:
            return m_protection[1];
        case City_Imperial:
            // In the war of nations the third time belongs to the gates, so an imperial city has
            // no protection there.
            return war()->IsGVGThorns() ? 0 : m_protection[2];
        case City_Gate:
        case City_Gate2:
            return m_protection[2];
        default:
            return 0;
    }
}

void GVGPlayer::_showProtection() {
    BattlePalacesBaseScene* scene = GetWorldScene();
    for (i32 id : m_cities) {
        const GVGLot* lot = GetLot(id);
        // Skipping plots with a centre id keeps the effects to one place for each city. Without a
        // scene nothing is drawn.
        if (!lot || !scene || lot->GetCentreId() || GetProtection(*lot) <= 0) continue;
        scene->CreateProtectShieldEffect(id);
        scene->CreateProtectEffect(id, false);
    }
}

// When the three battlefields open: the first one some hours after the present war, the others later.
std::array<i64, 3> GVGPlayer::GetOpenTimes() const {
    constexpr i64 Hour = 3600;
    StaticDB_GVG::m_pThis->InitMapData();
    const auto& settings = StaticDB_GVG::m_pThis->GetMapSettings();
    // The clock counts seconds and the settings hours. Both differences start from the first
    // opening, so with 1 and 3 the others open one and three hours after it.
    const i64 first =
        i64(my<Player>()->GetServerClock()) + i64(war()->GetTime(GVG_Present)) + settings.MatchTime * Hour;
    return {first, first + settings.DifferenceTime[0] * Hour, first + settings.DifferenceTime[1] * Hour};
}

float GVGPlayer::ExRealityMoveTime(i32 from, i32 to) {
    const GVGLot *start = GetLot(from), *end = GetLot(to), *capital = GetLot(GetMainCityAreaID());
    if (!war()->IsGVGThorns() || !start || !end || !capital) return 1;
    if (start->GetCityType() == City_Field || end->GetCityType() == City_Field) return 1;
    // The result is a factor for the travel time: a bonus of 20 leaves 0.8. Only the capital's
    // first march bonus counts.
    return 1 - float(buffOf(capital->GetCity(), Buff_March)) * 0.01f;
}

// ---- functions for messages that need those above

void GVGPlayer::_countCity(const MSG_RESP_GVG_SYNC_GUILD_DATA& change) {
    const GVGLot* lot = GetLot(i32(change.lot.lot));
    if (!lot) return;
    std::vector<GVGCityInfo>& list = change.lot.produces ? m_producing : m_pending;
    const auto add = [&](const BattlePalacesMapCity& city, int by) {
        // Entries are counted by city id. A loss never creates one, and the count stops at 0, as
        // it would wrap round to 65535 in its 16 bits.
        const auto same = std::ranges::find_if(list, [&](const GVGCityInfo& made) { return made.city == city.CityId; });
        if (same != list.end())
            same->count = u16(std::max(same->count + by, 0));
        else if (by > 0)
            list.push_back({u16(city.CityId), 1});
    };
    const StaticDB_GVG* tables = war()->GetDB(GVG_Present);
    const BattlePalacesMapCity* city = tables->GetCityData(lot->GetCity().CityId, change.lot.level);
    if (!city) return;
    if (change.change == Lot_Lost) add(*city, -1);
    if (change.change == Lot_Gained) add(*city, 1);
    const auto* former = tables->GetCityData(lot->GetCity().CityId, change.formerLevel);
    // Only an upgrade needs the former record. Going from level 2 to 3 adds one to the entry for
    // level 3 and takes one from that for level 2.
    if (change.change != Lot_Upgraded || !former) return;
    add(*city, 1);
    add(*former, -1);
}
