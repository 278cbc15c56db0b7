// The sand table's battles. Nobody steers them: the referee fights along, as far as the player has seen them.
#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "sample/server/Fights.h"
#include "sample/server/Friends.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Purse.h"
#include "sample/server/Referee.h"
#include "sample/server/SandTable.h"
#include "sample/server/SoulArms.h"

using sample::Client;
using sample::Filled;
using sample::number;
using sample::Row;
using sample::Text;
using namespace sample::sand;
using enum sample::E_Kind;

FOLLOWED(sand);

// ---- fighters

namespace {
// Keeps the place beside the hero, because a hero without a place of his own is given a usual one.
struct Fighter {
    MSG_BATTLE_HERO_INFO hero;
    int place;  // from 1
};
}  // namespace

// Takes up to five heroes who have a place from 1 to 9. If there are none, the first five of the
// record step in, so the team is empty only when no hero is free to fight. Heroes who help
// elsewhere are left out in both cases.
static std::vector<Fighter> lineUpOf(const Json::Value& player, sample::E_Told told = sample::Told_LevelsAndArms) {
    constexpr size_t Most = 5;
    constexpr int Usual[] = {2, 4, 6, 7, 9};
    std::vector<Fighter> team;
    for (const Json::Value& hero : player["heroes"])
        if (const int place = hero["place"].asInt();
            place > 0 && place < 10 && team.size() < Most && !sample::helps(player, hero["id"].asInt()))
            team.push_back({sample::heroEntry(sample::battleHero(player, hero, place, told)), place});
    if (team.empty())
        for (const Json::Value& hero : player["heroes"])
            if (team.size() < Most && !sample::helps(player, hero["id"].asInt()))
                team.push_back({sample::heroEntry(sample::battleHero(player, hero, 0, told)), Usual[team.size()]});
    return team;
}

static std::pair<u16, u16> cellOf(int place) {
    Row row = sample::findRow(sample::table("BestOfThreePosition"), place);
    return {u16(number(row, "PosX")), u16(number(row, "PosY"))};
}

enum E_Side { Left = 0, Right = 10 };  // the first place of each side

static std::vector<SandTableHero> heroesOf(const std::vector<Fighter>& team, E_Side side) {
    std::vector<SandTableHero> heroes;
    for (const auto& [hero, place] : team) {
        // Both sides share one table of places: place 4 is row 4 on the left and row 14 on the
        // right.
        const auto [x, y] = cellOf(side + place);
        heroes.push_back({.x = x,
                          .y = y,
                          .baseId = hero.baseId,
                          .talent = hero.talent,
                          .runes = hero.runes,
                          .id = u8(hero.id),
                          .level = hero.level,
                          .skillLevel = hero.skillLevel,
                          .inscriptionLevel = hero.inscriptionLevel,
                          .fateLevel = hero.fateLevel,
                          .protectorLevel = hero.protectorLevel,
                          .campStarLevel = hero.campStarLevel,
                          .topLevel = hero.topLevel,
                          .skin = hero.skin});
    }
    return heroes;
}

// Heroes without a pet add no entry, so the list can be shorter than the team. The hero's id links
// the two.
static std::vector<SandTablePet> petsOf(const std::vector<Fighter>& team) {
    std::vector<SandTablePet> pets;
    for (const auto& [hero, place] : team)
        if (hero.pet)
            pets.push_back({.baseId = hero.pet,
                            .level = hero.petLevel,
                            .hero = hero.id,
                            .talent = hero.petTalent,
                            .skillLevel = hero.petSkillLevel,
                            .grade = hero.superPetGrade,
                            .attributes = hero.superPetAttributes,
                            .add = hero.petAdd});
    return pets;
}

static std::vector<EctypeSoulArms> armsOf(const Json::Value& player, const std::vector<Fighter>& team) {
    std::vector<EctypeSoulArms> all;
    for (const Fighter& fighter : team) {
        const u16 id = fighter.hero.id;
        // The team must come from this same player: each hero is looked up in his record and used
        // without a test.
        if (const auto arms = sample::armsInBattle(player, *sample::heroOf(player, id), id)) all.push_back(*arms);
    }
    return all;
}

static SandTableMonster monsterEntry(std::pair<u16, u16> cell, int base, int id, int level) {
    return {.x = cell.first,
            .y = cell.second,
            .baseId = u16(base),
            .id = u8(id),
            .level = u8(level),
            .skillLevel = u8(std::min(level / 10, 9))};
}

// Opens the fight and returns its "sand" part, into which callers write what the end needs: plot,
// team, rival or points. SHOWN(sand) reads it back by kind.
static Json::Value& begin(Client& client, const char* kind) {
    sample::startFight(client, "sand", 0, Json::Value());
    Json::Value& fight = client.player()["fight"];
    fight["spared"] = true;
    fight["sand"]["kind"] = kind;
    return fight["sand"];
}

// A buff lasts for one battle. Reading it clears it, so call this only when the battle is sure to
// begin.
static u16 takeBuff(Client& client) {
    const u16 buff = u16(of(client)["buff"].asUInt());
    of(client)["buff"] = 0;
    return buff;
}

// ---- monsters

static const T_STL_MONSTER& teamOf(int team) {
    return sample::as<T_STL_MONSTER>(sample::findRow(sample::table("STL_Monster"), team));
}

ANSWER(MSG_REQUEST_SANDTABLEBATTLE) {
    Json::Value& state = of(client);
    const std::string plot = state["plot"].asString();
    const Json::Value& monsters = state["monsters"][plot];
    // Where there are no monsters, or they are already beaten, team 0 is looked up, and the test
    // of Id below refuses it.
    const T_STL_MONSTER& team = teamOf(monsters.isNull() || monsters["done"].asInt64() ? 0 : monsters["id"].asInt());
    const std::vector<Fighter> own = lineUpOf(client.player());
    if (!team.Id || own.empty() || staminaOf(client).count() < team.UseSP) {
        client.send(Filled<MSG_RESP_SAND_TABLE_BATTLE>({.result = 1}));
        // The refused player gets events and table anew, so that his view matches the server's
        // again.
        tellEvents(client);
        return tell(client);
    }
    // The stamina is spent at the start, whatever the outcome.
    staminaOf(client).change(-team.UseSP);
    Json::Value& fight = begin(client, "monsters");
    // Plot and team are needed at the end to mark the monsters as beaten and to size the reward,
    // also when the player buys the victory later.
    fight["plot"] = plot;
    fight["team"] = monsters["id"];
    Filled<MSG_RESP_SAND_TABLE_BATTLE> battle;
    // The last digit of the code is the place: 3 leads to row 13, on the right side. The ids count
    // from 1 in the order of the list.
    for (const auto& [code, id, level] : team.Monster)
        battle->monsters(monsterEntry(cellOf(Right + code % 10), id, battle->monsterCount + 1, level));
    for (const SandTableHero& hero : heroesOf(own, Left)) battle->heroes(hero);
    for (const SandTablePet& pet : petsOf(own)) battle->pets(pet);
    for (const EctypeSoulArms& arms : armsOf(client.player(), own)) battle->arms(arms);
    battle->buff = takeBuff(client);
    client.send(battle);
}

// ---- fields, and duels of three rounds between players, which bring nothing

ANSWER(MSG_REQUEST_SANDTABLEPLAYER) {
    enum { Begins, Protected, Nobody, Never };
    const bool isPlayer = request.isPlayer == 1;
    const i64 target = request.target;
    // A duel with a player has no field behind it, so its plot is -1.
    const int plot = isPlayer ? -1 : plotOfField(target);
    const std::string rival = isPlayer                ? std::to_string(target)
                              : kindOf(plot) == Field ? field(client.server, plot)["owner"].asString()
                                                      : "";
    // Membership is tested before the player is asked for, and a rival without heroes counts as
    // unknown.
    const bool isKnown =
        client.server.state["players"].isMember(rival) && !client.server.player(rival)["heroes"].empty();
    const std::vector<Fighter> own = lineUpOf(client.player());
    if (!isKnown || rival == client.user || own.empty())
        return client.send(Filled<MSG_RESP_SANDTABLEPLAYER>({.result = isPlayer ? Never : Nobody}));
    // A field can't be attacked until its protection has run out, counted from when it was taken.
    // A player who doesn't stand on that plot gets the same answer.
    if (!isPlayer && (client.server.now() < field(client.server, plot)["since"].asInt64() + Protection ||
                      of(client)["plot"].asInt() != plot))
        return client.send(Filled<MSG_RESP_SANDTABLEPLAYER>({.result = Protected}));
    const Json::Value& other = client.server.player(rival);
    // The client hears that the battle begins before it gets the teams.
    client.send(Filled<MSG_RESP_SANDTABLEPLAYER>({.result = Begins, .owner = std::stoll(rival)}));
    Json::Value& fight = begin(client, isPlayer ? "player" : "field");
    // The end reads the plot to check the protection once more and to hand over the field.
    fight["plot"] = plot;
    fight["rival"] = rival;
    Filled<MSG_RESP_SAND_TABLE_PVP> battle({.opponent = std::stoll(rival)});
    battle->name(other.get("name", "Traveller").asString());
    battle->avatar = sample::headOf(other);
    const std::vector<Fighter> others = lineUpOf(other);
    // The rival defends on the right side, and the player attacks from the left.
    for (const SandTableHero& hero : heroesOf(others, Right)) battle->defenders(hero);
    for (const SandTablePet& pet : petsOf(others)) battle->defenderPets(pet);
    for (const SandTableHero& hero : heroesOf(own, Left)) battle->attackers(hero);
    for (const SandTablePet& pet : petsOf(own)) battle->attackerPets(pet);
    Filled<MSG_RESP_SAND_TABLE_PVP_EX> arms;
    for (const EctypeSoulArms& one : armsOf(other, others)) arms->defenders(one);
    for (const EctypeSoulArms& one : armsOf(client.player(), own)) arms->attackers(one);
    client.send(battle);
    client.send(arms);
}

// ---- bosses, the older and the newer one in turns. The older boss keeps his wounds.

static constexpr int BossTime = 1200;

// Level 1 gives 15000 and level 3 gives 33000. bossOf stores the value for the turn, so a level
// gained meanwhile doesn't change a boss already there.
static int maxHP(Client& client) { return 6000 + 9000 * level(client); }

enum E_Block { Bosses = 3, Skills = 4 };
static Row blockOf(E_Block type) { return sample::findRow(sample::table("STL_RandomEvent"), type, "TypeId"); }
static const T_ST_Boss& infoOf(const Json::Value& boss) {
    return sample::as<T_ST_Boss>(sample::findRow(blockOf(Bosses), boss["id"].asInt(), "ID"));
}

// ---- boxes of the newer boss, from 1

static bool canOpen(const Json::Value& boss, size_t box) {
    // Boxes count from 1. A number without a tier gives null, which also covers numbers that a
    // client makes up.
    const T_ST_BossNum* tier = Nth(infoOf(boss).tiers, box);
    // The points must reach the tier, and the box must not be in the list of open ones.
    return tier && boss["points"].asInt() >= tier->Num &&
           std::ranges::none_of(boss["boxes"], [=](const Json::Value& open) { return open.asUInt() == box; });
}

static std::vector<sample::Goods> contentOf(const Json::Value& boss, size_t box) {
    // The list counts from 0, the boxes from 1. at() throws for a missing tier, so canOpen has to
    // be asked first.
    return sample::goods(infoOf(boss).tiers.at(box - 1).Reward);
}

static Filled<MSG_RESP_SAND_TABLE_BOSS_REWARD> opened(const Json::Value& boxes,
                                                      const std::vector<sample::Goods>& rewards) {
    Filled<MSG_RESP_SAND_TABLE_BOSS_REWARD> answer;
    for (const sample::Goods& reward : rewards) answer->rewards(reward);
    // Turns the list of box numbers into one flag for each box: number 3 sets the third.
    for (const Json::Value& box : boxes) answer->boxes.at(box.asUInt() - 1) = 1;
    return answer;
}

// Boxes that the player has earned but not opened are paid when the boss goes.
static void leaveBoxes(Client& client, const Json::Value& boss) {
    Json::Value boxes = Json::arrayValue;
    std::vector<sample::Goods> rewards;
    for (size_t box = 1; box <= 10; ++box) {
        // Skips boxes that were opened before, weren't reached or don't exist for this boss.
        if (!canOpen(boss, box)) continue;
        boxes.append(Json::UInt(box));
        for (const sample::Goods& reward : contentOf(boss, box)) rewards.push_back(reward);
    }
    // Nothing earned, no message.
    if (boxes.empty()) return;
    sample::award(client, rewards);
    Filled<MSG_RESP_SAND_TABLE_BOSS_REWARD> answer = opened(boxes, rewards);
    answer->hasGone = true;
    client.send(answer);
}

// The boss of this turn. A player who is fighting keeps the last one until the end.
static Json::Value& bossOf(Client& client) {
    Json::Value& boss = of(client)["boss"];
    // Turns come from the clock alone and change at the same moment for all players: at 3700
    // seconds it is turn 3, which began at 3600.
    const i64 turn = client.server.now() / BossTime;
    if (boss["turn"] != Json::Int64(turn) && !sample::isFighting(client, "sand")) {
        // The record is emptied before the old boss's boxes are paid, and the old values are
        // handed on. So they can't be paid a second time.
        leaveBoxes(client, std::exchange(boss, Json::objectValue));
        boss["turn"] = Json::Int64(turn);
        // Odd turns bring the older boss, even ones the newer. Ids above 1000 tell the newer one
        // apart in the rest of the code.
        boss["id"] = turn % 2 ? 1 : 1001;
        boss["most"] = maxHP(client);
        boss["lost"] = boss["points"] = 0;
    }
    return boss;
}

void sample::sand::tellBoss(Client& client) {
    const Json::Value& boss = bossOf(client);
    // The seconds left in this turn: at 3700 it is 1200 - 100 = 1100. The hit points told don't
    // fall below 0.
    Filled<MSG_RESP_UPDATESANDTABLEBOSSINFO> told({.seconds = u32(BossTime - client.server.now() % BossTime),
                                                   .boss = boss["id"].asUInt(),
                                                   .maxHP = boss["most"].asUInt(),
                                                   .hp = u32(std::max(boss["most"].asInt() - boss["lost"].asInt(), 0)),
                                                   .points = boss["points"].asUInt()});
    // The newer boss alone has skills to choose, and each of the three slots gets its own pool.
    if (boss["id"].asInt() > 1000)
        for (u16 pool = 1; pool <= 3; ++pool) told->skills[told->slots++] = pool;
    for (const Json::Value& box : boss["boxes"]) told->boxes.at(box.asUInt() - 1) = 1;
    client.send(told);
}

// Attempts grow back with time from the stored count and its starting time, up to the highest
// number.
static sample::Regrowth attacksOf(Client& client) {
    Json::Value& attacks = of(client)["attacks"];
    return {attacks["count"], attacks["since"], PuzzlePlayer::MostAttacks, PuzzlePlayer::AttackTime,
            client.server.now()};
}

void sample::sand::tellAttacks(Client& client) {
    const sample::Regrowth attacks = attacksOf(client);
    const int count = attacks.count();
    // Remembers what the client knows, so that the tick speaks up only when the count has grown
    // past it.
    of(client)["attacks"]["told"] = count;
    Filled<MSG_RESP_ADDATTACKBOSSNUM> told({.attacks = u8(count)});
    told->recovery = u32(attacks.untilNext());
    client.send(told);
}

TICK(sandBoss) {
    const Json::Value& state = client.player()["sand"];
    // Stays silent until the flag in the player's record says that the table was told.
    if (!state["isTold"].asBool()) return;
    // A cheap test before the attempts are worked out. It stays true while they are full, but then
    // the count isn't above the one told, and nothing is sent.
    const bool isDue = client.server.now() >= state["attacks"]["since"].asInt64() + PuzzlePlayer::AttackTime;
    if (isDue && attacksOf(client).count() > state["attacks"]["told"].asInt()) tellAttacks(client);
    // During a fight the change of bosses waits. It is caught up by a later tick or at the fight's
    // end.
    if (state["boss"]["turn"] == Json::Int64(client.server.now() / BossTime) || sample::isFighting(client, "sand"))
        return;
    // bossOf in there stores the new turn, so the next tick finds nothing more to tell.
    tellBoss(client);
    using Event = MSG_RESP_SANDTABLEADVANCEDEVENT_TRIGGER;
    client.send(Filled<Event>({.flags = Event::Boss}));
}

// Allies against the boss: friends, and a few neighbours
static std::vector<std::string> alliesOf(Client& client) {
    constexpr size_t Most = 8;
    std::vector<std::string> allies = sample::friendsOf(client.server, client.user);
    // Neighbours fill the places that friends leave, and a friend who is also a neighbour isn't
    // listed twice.
    for (const std::string& folk : sample::neighbours(client.server))
        if (allies.size() < Most && !std::ranges::count(allies, folk)) allies.push_back(folk);
    // There may be more friends than places: those beyond the eighth are dropped.
    allies.resize(std::min(allies.size(), Most));
    return allies;
}
// Seconds until this ally can fight again. 0 means now, also for one who was never called.
static i64 restOf(Client& client, const std::string& ally) {
    return std::max<i64>(of(client)["rests"].get(ally, 0).asInt64() - client.server.now(), 0);
}

static void tellAllies(Client& client) {
    Filled<MSG_RESP_SANDTABLEBOSSATTACKFRIENDINFO> told;
    for (const std::string& ally : alliesOf(client)) {
        const Json::Value& player = client.server.player(ally);
        told->friends({.name = Text{player.get("name", "Traveller").asString()},
                       .user = std::stoll(ally),
                       .power = sample::battlePower(player),
                       .wait = u32(restOf(client, ally)),
                       .avatar = sample::headOf(player)});
    }
    client.send(told);
}

ANSWER(2148) { tellAllies(client); }

ANSWER(MSG_REQUEST_BOSSFRIENDLINEUP) {
    const std::string ally = std::to_string(request.friendId);
    // Only those who are on the player's list at this moment are shown. For others there is no
    // answer.
    if (!std::ranges::count(alliesOf(client), ally)) return;
    const Json::Value& player = client.server.player(ally);
    Filled<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX> more({.user = std::stoll(ally)});
    Filled<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO> team({.user = std::stoll(ally)});
    for (const auto& [fighter, place] : lineUpOf(player)) {
        // Can't be null: the line-up was made from this same record.
        const Json::Value& hero = *sample::heroOf(player, fighter.id);
        more->fates({.hero = fighter.id, .level = fighter.fateLevel});
        more->skins({.bonus = fighter.skin, .hero = fighter.id});
        more->protectors({.hero = fighter.id, .level = fighter.protectorLevel, .campStarLevel = fighter.campStarLevel});
        team->heroes({.exp = hero["exp"].asInt(),
                      .skillExp = hero["skillExp"].asUInt(),
                      .baseId = fighter.baseId,
                      .id = u8(fighter.id),
                      .talent = fighter.talent,
                      .place = u8(place)});
        if (fighter.pet) team->pets({.baseId = fighter.pet, .hero = fighter.id});
    }
    client.send(more);
    client.send(team);
}

static void refuseAttack(Client& client) {
    // Drops the fight, then tells boss, attempts and allies again, so that the client leaves the
    // battle with current values. Both bosses refuse with the same message.
    client.player()["fight"] = Json::Value();
    tellBoss(client);
    tellAttacks(client);
    tellAllies(client);
    client.send(Filled<MSG_RESP_SAND_TABLE_BOSS_NEW>({.result = 1}));
}

static void attackOldBoss(Client& client, const MSG_REQUEST_STBOSSATTACK& request) {
    const std::string ally = std::to_string(request.friendId);
    const bool hasAlly = request.friendId > 0;
    const std::vector<Fighter> own = lineUpOf(client.player());
    const sample::Regrowth attacks = attacksOf(client);
    // The payment stands last in the condition, so credit is spent only when team and ally are in
    // order and no attempt is left. A resting ally or one who isn't on the list refuses the
    // attack.
    if (own.empty() || (hasAlly && (!std::ranges::count(alliesOf(client), ally) || restOf(client, ally))) ||
        (attacks.count() < 1 && (request.isPaid != 1 || !sample::pay(client, Credit, Prices::BossAttack, false))))
        return refuseAttack(client);
    attacks.change(-1);  // never below 0: a paid attack uses no attempt
    // The ally's rest starts with the battle, not at its end, and doesn't depend on the outcome.
    if (hasAlly) of(client)["rests"][ally] = Json::Int64(client.server.now() + Rules::AllysRest);
    // Fetched before the fight begins. From then on bossOf keeps this boss until the fight is
    // over, even if his turn ends.
    const Json::Value& boss = bossOf(client);
    begin(client, "boss");
    const T_ST_Boss& info = infoOf(boss);
    // The boss starts with what earlier attacks have left him, while maxHP stays that of the whole
    // turn.
    Filled<MSG_RESP_SAND_TABLE_BOSS> first({.buff = takeBuff(client),
                                            .team = hasAlly ? std::stoll(ally) : 0,
                                            .maxHP = boss["most"].asUInt(),
                                            .hp = boss["most"].asInt() - boss["lost"].asInt()});
    // At level 5 the boss has level 20 and his attendant level 5.
    first->boss = monsterEntry({36, 36}, info.MonsterId, 1, 10 + 2 * level(client));
    first->attendants(monsterEntry({34, 38}, info.attendant, 2, level(client)));
    for (const SandTableHero& hero : heroesOf(own, Left)) first->heroes(hero);
    for (const SandTablePet& pet : petsOf(own)) first->pets(pet);
    Filled<MSG_RESP_SAND_TABLE_BOSS_FRD> allies;
    Filled<MSG_RESP_SAND_TABLE_BOSS_EX> arms;
    for (const EctypeSoulArms& one : armsOf(client.player(), own)) arms->attackers(one);
    // Without an ally his message still goes out, just empty. With one, his team stands on the
    // right side's places, and his arms go into the message that holds the player's own.
    if (hasAlly) {
        const Json::Value& friendly = client.server.player(ally);
        const std::vector<Fighter> team = lineUpOf(friendly);
        for (const SandTableHero& hero : heroesOf(team, Right)) allies->heroes(hero);
        for (const SandTablePet& pet : petsOf(team)) allies->pets(pet);
        for (const EctypeSoulArms& one : armsOf(friendly, team)) arms->friends(one);
    }
    client.send(first);
    client.send(allies);
    client.send(arms);
}

// Each skill counts as much as its level.
static int strengthOf(const std::vector<int>& skills) {
    int points = 0;
    // Goes through the groups, not through the chosen skills, so a skill sent twice still counts
    // once.
    for (Row group : blockOf(Skills)) {
        const std::vector<i32>& levels = sample::as<T_ST_BossSkill>(group->FirstChildElement()).SkillID;
        for (size_t i = 0; i < levels.size(); ++i)
            if (std::ranges::count(skills, levels[i])) {
                // A group lists its skills by level, so the third one is worth 3 points.
                points += int(i) + 1;
                // One skill counts for each group, the lowest if several of them were chosen.
                break;
            }
    }
    return points;
}

static void attackNewBoss(Client& client, const MSG_REQUEST_STBOSSATTACK& request) {
    std::vector<int> skills;
    // The count comes from the client and is cut to the three slots.
    for (size_t i = 0; i < std::min<size_t>(request.count, 3); ++i) skills.push_back(request.skills()[i]);
    const int points = strengthOf(skills);
    const std::vector<Fighter> own = lineUpOf(client.player(), sample::Told_Sum);
    // Unknown skills bring no points, and without points there is no boss to fight. This attack
    // takes neither an attempt nor credit.
    if (!points || own.empty()) return refuseAttack(client);
    // Noted for the end, where a victory turns them into the score that opens boxes.
    begin(client, "newBoss")["points"] = points;
    // The points count squared: 6 points at level 3 make 80 * 36 + 300 * 2 = 3480, while 1 point
    // at level 1 makes 80.
    const int hp = 80 * points * points + 300 * (level(client) - 1);  // newcomers beat the weakest boss
    Filled<MSG_RESP_SAND_TABLE_BOSS_NEW> battle({.buff = takeBuff(client)});
    battle->maxHP = u32(hp);
    battle->hp = hp;
    battle->boss = monsterEntry({33, 33}, infoOf(bossOf(client)).MonsterId, 1, points);
    for (int skill : skills) battle->skills(u16(skill));
    std::vector<int> ids;
    for (const Fighter& fighter : own) {
        ids.push_back(fighter.hero.id);
        battle->heroes(fighter.hero);
    }
    sample::fightWith(client, ids);
    client.send(battle);
}

ANSWER(MSG_REQUEST_STBOSSATTACK) {
    const Json::Value& boss = bossOf(client);
    if (boss["id"].asInt() > 1000) return attackNewBoss(client, request);
    // The older boss can be beaten once in his turn. After that, attacks are refused until the
    // next one comes.
    boss["lost"].asInt() < boss["most"].asInt() ? attackOldBoss(client, request) : refuseAttack(client);
}

// The client tells the boss's hit points. They count only where the referee doesn't follow the battle.
ANSWER(MSG_REQUEST_SANDTABLEBOSSHP) {
    if (sample::isFighting(client, "sand") && !sample::isFollowed(client))
        client.player()["fight"]["sand"]["left"] = std::max(request.left, 0);
}

OPERATION(4) {
    constexpr u8 NoRoom = 3;
    Json::Value& boss = bossOf(client);
    // The cast turns a negative number into a huge one, for which there is no tier.
    const size_t box = u32(numbers[0]);
    if (!canOpen(boss, box)) return;
    const std::vector<sample::Goods> rewards = contentOf(boss, box);
    // Looks at all rewards before giving one, so a full bag leaves the box closed and the player
    // can come back for it.
    for (const sample::Goods& reward : rewards)
        if (reward.kind == GoodsKind::Item && sample::roomForItem(client, reward.id) < reward.amount)
            return client.send(Filled<MSG_RESP_SAND_TABLE_BOSS_REWARD>({.result = NoRoom}));
    sample::give(client, rewards);
    // From here on canOpen refuses this box. The answer lists it together with those opened
    // earlier.
    boss["boxes"].append(Json::UInt(box));
    client.send(opened(boss["boxes"], rewards));
}

// ---- the end

static SandTableReward reward(Client& client, int item, int red, int exp) {
    using Resource = SandTableRewardResource;
    // Gives the things and returns their description for the message, so that both have the same
    // amounts.
    sample::award(client, {{GoodsKind::Item, item, 1}});
    sample::change(client, RedEssence, red);
    learn(client, exp);
    return {.item = u32(item),
            .count = 1,
            .resourceCount = 2,
            .resources = {
                {{.type = Resource::RedEssence, .amount = u16(red)}, {.type = Resource::Second, .amount = u16(exp)}}}};
}

static SandTableReward beatMonsters(Client& client, const Json::Value& fight) {
    // The repeats set the chances: three in six for 71, two for 72 and one for 73.
    constexpr int Keys[] = {71, 71, 71, 72, 72, 73};
    const int team = fight["team"].asInt();
    // Marks the plot's monsters as beaten, and a new attack on them is refused.
    of(client)["monsters"][fight["plot"].asString()]["done"] = Json::Int64(client.server.now());
    // Team 4 brings 20 + 40 = 60 red essence and 30 + 60 = 90 experience.
    return reward(client, Keys[sample::dice()() % std::size(Keys)], 20 + 10 * team, 30 + 15 * team);
}

static void endBossFight(Client& client, const Json::Value& fight, MSG_RESP_SAND_TABLE_BATTLE_RESULT& result) {
    // The fight must still be in the player's record here. It holds back the change of turns, so
    // that the wounds go to the boss who was fought, not to the next one.
    Json::Value& boss = bossOf(client);
    if (fight["kind"] == "newBoss") {
        // The best victory counts, not the sum: 5 points and then 3 leave 5.
        if (result.won) boss["points"] = std::max(boss["points"].asInt(), fight["points"].asInt());
        return;
    }
    // Without a report of hit points, a lost battle leaves the boss as he was before it.
    const int left = result.won ? 0 : fight.get("left", boss["most"].asInt() - boss["lost"].asInt()).asInt();
    // Wounds never heal: of 15000 with 4000 lost, a report of 9000 left raises the loss to 6000,
    // but one of 12000 changes nothing.
    boss["lost"] = std::max(boss["lost"].asInt(), boss["most"].asInt() - left);
    result.won = !left;  // also if his attendant still stands
    if (!result.won) return;
    // The same goods are written out again for the message below, so both have to be changed
    // together.
    sample::award(client, sample::goods("5,2,1;1,0,500"));
    result.kind = MSG_RESP_SAND_TABLE_BATTLE_RESULT::OfBoss;
    result.reward = {.item = 2,
                     .count = 1,
                     .resourceCount = 1,
                     .resources = {{{.type = SandTableRewardResource::Money, .amount = 500}}}};
    learn(client, 60);
}

SHOWN(sand) {
    if (!sample::isFighting(client, "sand")) return false;
    // A copy, since the fight is removed from the record before the last use of its values.
    const Json::Value fight = client.player()["fight"]["sand"];
    const std::string kind = fight["kind"].asString();
    // The attack could begin only after the protection had ended. If it runs again now, the field
    // has changed hands during the battle, and the victory doesn't count.
    const bool isTooLate =
        kind == "field" &&
        client.server.now() < field(client.server, fight["plot"].asInt())["since"].asInt64() + Protection;
    // Another player has taken the field first.
    const bool won = client.player()["fight"]["isWon"].asBool() && !isTooLate;
    Filled<MSG_RESP_SAND_TABLE_BATTLE_RESULT> result(
        {.monsters = u16(fight["team"].asUInt()), .won = won, .leadsHome = kind == "player"});
    if (kind == "monsters" && won) result->reward = beatMonsters(client, fight);
    // Keeps a defeat by monsters so that the player can buy it off later. A victory over monsters
    // clears the older one.
    if (kind == "monsters") of(client)["defeat"] = won ? Json::Value() : fight;
    if (kind == "boss" || kind == "newBoss") endBossFight(client, fight, *result);
    if (kind == "field" && won) {
        takeField(client.server, fight["plot"].asInt(), client.user);
        learn(client, 20);
    }
    // Comes after the rewards, as endBossFight relies on the running fight, and before tellBoss,
    // which may now bring the next boss and pay the boxes left over from the last.
    client.player().removeMember("fight");
    client.send(result);
    // A duel between players changes nothing on the table, so there is nothing more to tell.
    if (kind == "player") return true;
    tellBoss(client);
    tellAttacks(client);
    tellEvents(client);
    tell(client);
    return true;
}

// The player pays, and a lost battle counts as won.
ANSWER(2123) {
    // A copy, as the stored defeat is cleared before its reward is worked out.
    const Json::Value fight = of(client)["defeat"];
    // Asks for the defeat first, so nobody pays without one. The price belongs to the team that
    // won.
    if (fight.isNull() || !sample::pay(client, Credit, teamOf(fight["team"].asInt()).UseGems, false))
        return client.send(Filled<MSG_RESP_SAND_TABLE_BATTLE_SNATCH>({.result = 1}));
    // One defeat can be bought off once.
    of(client)["defeat"] = Json::Value();
    Filled<MSG_RESP_SAND_TABLE_BATTLE_SNATCH> answer;
    answer->reward = beatMonsters(client, fight);
    client.send(answer);
    tellEvents(client);
    tell(client);
}
