/*
 * Turns the server's march records into shared objects and takes them to their arrival. Create
 * only fills in the fields; StartMove enters the march in the world and has its path drawn, and
 * Update counts the time down and reports the arrival to the target plot and the line-up. No
 * position is stored: GetLeg works it out from the route and the time left.
 */
#include "Classes/Logic/GuildWar/GVGMapMarch.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"

static StaticDB_GVG* tables() { return Player_GVG::m_pThis->GetDB(GVG_Present); }

// Serves both kinds of record, which share these field names. Whatever only one of them has is
// filled in by the Create functions.
template <class Record>
static std::shared_ptr<GVGMapMarch> makeMarch(E_MarchKind kind, const Record& record) {
    constexpr float Late = 0.3f, Least = 0.5f;
    auto march = std::make_shared<GVGMapMarch>();
    march->kind = kind;
    march->type = E_MarchType(record.type);
    march->nation = record.nation;
    march->from = i32(record.from);
    march->to = i32(record.to);
    march->relays = {i32(record.relay1), i32(record.relay2)};
    // Marches arrive slightly later here than the server's seconds say: 10 become 10.3, and 0
    // becomes 0.5 through the lower limit. Settling keeps the exact time.
    march->left = kind == March_Settling ? float(record.seconds) : std::max(float(record.seconds) + Late, Least);
    return march;
}

std::shared_ptr<GVGMapMarch> GVGMapMarch::Create(const MsgGVGMapMarchOther& record) {
    auto march = makeMarch(MarchOf_Foreigner, record);
    march->alliance = record.alliance;
    return march;
}

// These records name no alliance: the marches belong to the own one.
std::shared_ptr<GVGMapMarch> GVGMapMarch::Create(E_MarchKind kind, const MsgGVGMapMarch& record) {
    auto march = makeMarch(kind, record);
    march->alliance = GetGVGPlayer()->GetSelfGuildID();
    march->user = record.user;
    march->team = record.team;
    return march;
}

int GVGMapMarch::GetTravelTime() const { return GetLeg().total; }

std::string GVGMapMarch::_getName() const {
    const GVGPlayer* world = GetGVGPlayer();
    if (kind == MarchOf_User) return GetMainPlayer()->GetName();
    if (kind == MarchOf_Ally && user) return world->GetGuildMemberName(user);  // otherwise the alliance itself marches
    // Reached by foreign and settling marches too. An unknown alliance gives an empty name.
    const GVGGuild* guild = world->GetGuildByID(alliance);
    return guild ? guild->name : "";
}

void GVGMapMarch::StartMove(bool anew) {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    // In other game states the march is neither entered nor marked as started.
    if (state != State_GuildWarWorld && state != State_NationsWorld && state != State_GuildWarReport) return;
    GVGPlayer* world = GetGVGPlayer();
    isStarted = true;
    if (GVGLineup* lineup = kind == MarchOf_User ? world->GetGVGLineup(team) : nullptr) lineup->BuildLineupStatus(true);
    // After waiting at a plot, the time from the record is outdated. The lower limit gives a march
    // without a known way (0) one second.
    if (anew && kind != March_Settling) left = float(std::max(GetTravelTime(), 1));
    // shared_from_this needs an object that a shared_ptr owns, so marches have to come from
    // Create.
    world->AddMarch(shared_from_this());
    // The march of an unknown alliance is not drawn, but it has been entered above and still
    // arrives.
    const bool isKnown = kind != MarchOf_Foreigner || world->GetGuildByID(alliance);
    BattlePalacesBaseScene* scene = world->GetWorldScene();
    if (kind != March_Settling && isKnown && scene) path = scene->AddMarchAction(shared_from_this(), _getName());
}

// After true the caller has to drop the march, since another call would report the arrival again.
bool GVGMapMarch::Update(float seconds) {
    left -= seconds;
    if (left > 0) return false;
    // Set before the arrival is reported, so the target no longer counts this march as an awaited
    // attack.
    left = 0;
    _onMoveEnd();
    return true;
}

void GVGMapMarch::_onMoveEnd() {
    GVGPlayer* world = GetGVGPlayer();
    if (GVGLot* target = world->GetLot(to)) target->TroopEnter(*this);
    GVGLineup* lineup = user == GetUserId() ? world->GetGVGLineup(team) : nullptr;
    if (lineup && kind == MarchOf_User) lineup->OnMoveEnd();
    if (lineup && kind == March_Settling) lineup->BuildLineupStatus(true);
}

void GVGMapMarch::LocationPosition() const {
    BattlePalacesBaseScene* scene = GetGVGPlayer()->GetWorldScene();
    if (path != -1 && scene) scene->FollowKnight(path);
}

// ---- through gates

std::vector<i32> GVGMapMarch::GetPoints() const {
    if (type == March_Return) return {from, to};  // the way home is direct
    std::vector<i32> points;
    // Unused gates are 0 and left out, as is a point equal to the one before. From 12 through
    // gates 12 and 0 to 30 gives 12, 30.
    for (i32 point : {from, relays[0], relays[1], to})
        if (point >= 1 && (points.empty() || point != points.back()))
            points.push_back(point);  // the march may start at a gate
    return points;
}

GVGMapMarch::Leg GVGMapMarch::GetLeg() const {
    const std::vector<i32> points = GetPoints();
    const bool isOutward = type != March_Return;
    std::vector<int> times;
    Leg leg;
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        const int time = kind == MarchOf_User
                             ? tables()->GetRealityMoveTime(points[i], points[i + 1], isOutward,
                                                            GetGVGPlayer()->ExRealityMoveTime(from, to))
                             : tables()->GetMoveTime(points[i], points[i + 1], isOutward);
        if (time < 1) return {.total = leg.total};
        times.push_back(time);
        leg.total += time;
    }
    // Goes back from the last leg until the remaining time fits. With legs of 10 and 20 seconds
    // and 25 left, the last leg takes 20, so the march is on the first with 5 left. If more time
    // is left than the whole way takes, the result is the first leg with its full time.
    float rest = left;
    for (size_t i = times.size(); i-- > 0; rest -= float(times[i])) {
        leg.from = points[i];
        leg.to = points[i + 1];
        leg.time = float(times[i]);
        leg.left = std::min(rest, leg.time);
        if (leg.time >= rest) break;
    }
    return leg;
}
