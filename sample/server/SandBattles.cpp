// The sand table's battles. Nobody steers them: the referee fights along, as far as the player has seen them.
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
using sample::Message;
using sample::number;
using sample::Row;
using namespace sample::sand;
using enum sample::E_Kind;

FOLLOWED(sand);

// ---- who fights

namespace {
struct Fighter {
    std::string record;  // as messages of most modes have him
    int place;           // from 1
};
}  // namespace

static std::vector<Fighter> lineUpOf(const Json::Value& player) {
    constexpr size_t Most = 5;
    constexpr int Usual[] = {2, 4, 6, 7, 9};
    std::vector<Fighter> team;
    for (const Json::Value& hero : player["heroes"])
        if (const int place = hero["place"].asInt(); place > 0 && place < 10 && team.size() < Most)
            team.push_back({sample::battleHero(player, hero, place), place});
    if (team.empty())
        for (const Json::Value& hero : player["heroes"])
            if (team.size() < Most) team.push_back({sample::battleHero(player, hero, 0), Usual[team.size()]});
    return team;
}

static std::pair<u16, u16> cellOf(int place) {
    Row row = sample::findRow(sample::table("BestOfThreePosition"), place);
    return {u16(number(row, "PosX")), u16(number(row, "PosY"))};
}

struct Side {
    size_t heroes, count, pets, petCount;
    int firstPlace;  // 0 on the left, 10 on the right
};

static void write(Message& message, const Side& to, const std::vector<Fighter>& team) {
    constexpr size_t HeroSize = 56, PetSize = 36;
    u8 count = 0, pets = 0;
    for (const Fighter& fighter : team) {
        const Message record(fighter.record);
        const auto [x, y] = cellOf(to.firstPlace + fighter.place);
        const size_t at = to.heroes + HeroSize * count++;
        message.set<u16>(at, x)
            .set<u16>(at + 2, y)
            .set<u16>(at + 4, record.get<u16>(6))
            .set<u16>(at + 6, record.get<u16>(8));
        message.bytes().replace(at + 8, 8, record.bytes(), 32, 8);
        message.set<u8>(at + 16, u8(record.get<u16>(4)))
            .set<u8>(at + 18, record.get<u8>(20))
            .set<u8>(at + 19, record.get<u8>(21));
        message.set<u8>(at + 20, record.get<u8>(23))
            .set<u8>(at + 21, record.get<u8>(16))
            .set<u8>(at + 22, record.get<u8>(22));
        message.set<u8>(at + 23, record.get<u8>(18)).set<u16>(at + 24, record.get<u16>(10));
        message.bytes().replace(at + 28, 28, record.bytes(), 48, 28);
        if (!record.get<u16>(26)) continue;
        const size_t pet = to.pets + PetSize * pets++;
        message.set<u16>(pet, record.get<u16>(26))
            .set<u16>(pet + 2, record.get<u8>(25))
            .set<u16>(pet + 4, record.get<u16>(4));
        message.set<u16>(pet + 6, record.get<u16>(28))
            .set<u8>(pet + 8, record.get<u8>(24))
            .set<u8>(pet + 9, record.get<u8>(19));
        message.bytes().replace(pet + 10, 8, record.bytes(), 40, 8);
        message.bytes().replace(pet + 20, 16, record.bytes(), 76, 16);
    }
    message.set<u8>(to.count, count).set<u8>(to.petCount, pets);
}

static void writeArms(Message& message, size_t at, size_t countAt, const Json::Value& player,
                      const std::vector<Fighter>& team) {
    constexpr size_t Size = 22;
    u8 count = 0;
    for (const Fighter& fighter : team) {
        const u16 id = Message(fighter.record).get<u16>(4);
        const std::string arms = sample::armsInBattle(player, *sample::heroOf(player, id), id);
        if (!arms.empty()) message.bytes().replace(at + Size * count++, Size, arms);
    }
    message.set<u8>(countAt, count);
}

static void writeMonster(Message& message, size_t at, std::pair<u16, u16> cell, int base, int id, int level) {
    message.set<u16>(at, cell.first).set<u16>(at + 2, cell.second).set<u16>(at + 6, u16(base));
    message.set<u8>(at + 8, u8(id)).set<u8>(at + 9, u8(level)).set<u8>(at + 10, u8(std::min(level / 10, 9)));
}

static Json::Value& begin(Client& client, const char* kind) {
    sample::startFight(client, "sand", 0, Json::Value());
    Json::Value& fight = client.player()["fight"];
    fight["spared"] = true;
    fight["sand"]["kind"] = kind;
    return fight["sand"];
}

static u16 takeBuff(Client& client) {
    const u16 buff = u16(of(client)["buff"].asUInt());
    of(client)["buff"] = 0;
    return buff;
}

// ---- monsters

static Row teamOf(int team) { return sample::findRow(sample::table("STL_Monster"), team); }

ANSWER(2120) {
    Json::Value& state = of(client);
    const std::string plot = state["plot"].asString();
    const Json::Value& monsters = state["monsters"][plot];
    Row team = monsters.isNull() || monsters["done"].asInt64() ? nullptr : teamOf(monsters["id"].asInt());
    const std::vector<Fighter> own = lineUpOf(client.player());
    Message battle(2121, 690);
    if (!team || own.empty() || staminaOf(client).count() < number(team, "UseSP")) {
        client.send(battle.set<u8>(4, 1));
        tellEvents(client);
        return tell(client);
    }
    staminaOf(client).change(-number(team, "UseSP"));
    Json::Value& fight = begin(client, "monsters");
    fight["plot"] = plot;
    fight["team"] = monsters["id"];
    const std::vector<int> numbers = sample::numbersOf(team, "Monster");
    u8 count = 0;
    for (size_t i = 0; i + 2 < numbers.size(); i += 3, ++count)
        writeMonster(battle, 8 + 12 * size_t(count), cellOf(10 + numbers[i] % 10), numbers[i + 1], count + 1,
                     numbers[i + 2]);
    write(battle, {116, 7, 396, 577, 0}, own);
    writeArms(battle, 580, 576, client.player(), own);
    client.send(battle.set<u8>(6, count).set<u16>(578, takeBuff(client)));
}

// ---- fields, and players who meet for three rounds of nothing but honour

ANSWER(2107) {
    enum { Begins, Protected, Nobody, Never };
    const bool isPlayer = request.get<u8>(24) == 1;
    const i64 target = request.get<i64>(16);
    const int plot = isPlayer ? -1 : plotOfField(target);
    const std::string rival = isPlayer                ? std::to_string(target)
                              : kindOf(plot) == Field ? field(client.server, plot)["owner"].asString()
                                                      : "";
    Message answer(2108, 16);
    const bool isKnown =
        client.server.state["players"].isMember(rival) && !client.server.player(rival)["heroes"].empty();
    const std::vector<Fighter> own = lineUpOf(client.player());
    if (!isKnown || rival == client.user || own.empty())
        return client.send(answer.set<i32>(4, isPlayer ? Never : Nobody));
    if (!isPlayer && (client.server.now() < field(client.server, plot)["since"].asInt64() + Protection ||
                      of(client)["plot"].asInt() != plot))
        return client.send(answer.set<i32>(4, Protected));
    const Json::Value& other = client.server.player(rival);
    client.send(answer.set<i64>(8, std::stoll(rival)));
    Json::Value& fight = begin(client, isPlayer ? "player" : "field");
    fight["plot"] = plot;
    fight["rival"] = rival;
    Message battle(2132, 980);
    battle.set<i64>(8, std::stoll(rival))
        .text(16, 31, other.get("name", "Traveller").asString())
        .set(976, sample::headOf(other));
    const std::vector<Fighter> others = lineUpOf(other);
    write(battle, {52, 48, 616, 612, 10}, others);
    write(battle, {332, 49, 796, 613, 0}, own);
    Message arms(2157, 414);
    writeArms(arms, 18, 16, other, others);
    writeArms(arms, 216, 17, client.player(), own);
    client.send(battle);
    client.send(arms);
}

// ---- the bosses take turns. The older one keeps his wounds.

static constexpr int BossTime = 1200, AttackTime = 1200, MostAttacks = 5;

static int maxHP(Client& client) { return 6000 + 9000 * level(client); }

static Row bossRow(int id) {
    Row block = sample::findRow(sample::table("STL_RandomEvent"), 3, "TypeId");
    Row row = sample::findRow(block, id, "ID");
    return row ? row->FirstChildElement() : nullptr;
}

// ---- the newer one's boxes, from 1

static bool canOpen(const Json::Value& boss, size_t box) {
    if (boss["id"].asInt() < 1000 || !box) return false;
    const std::vector<int> needs = sample::numbersOf(bossRow(boss["id"].asInt()), "NUM");
    return box <= needs.size() && boss["points"].asInt() >= needs[box - 1] &&
           std::ranges::none_of(boss["boxes"], [=](const Json::Value& open) { return open.asUInt() == box; });
}

static std::vector<sample::Goods> contentOf(const Json::Value& boss, size_t box) {
    std::string text = bossRow(boss["id"].asInt())->Attribute("Reward");
    for (size_t i = 1; i < box; ++i) text.erase(0, text.find('#') + 1);
    return sample::goods(text.substr(0, text.find('#')).c_str());
}

static Message opened(const Json::Value& boxes, const std::vector<sample::Goods>& rewards) {
    Message answer(2169, 1024);
    answer.set<u8>(6, writeGoods(answer, 20, rewards));
    for (const Json::Value& box : boxes) answer.set<u8>(7 + box.asUInt(), 1);
    return answer;
}

// Who has won more than he opened gets it when the boss goes.
static void leaveBoxes(Client& client, const Json::Value& boss) {
    Json::Value boxes = Json::arrayValue;
    std::vector<sample::Goods> rewards;
    for (size_t box = 1; box <= 10; ++box) {
        if (!canOpen(boss, box)) continue;
        boxes.append(Json::UInt(box));
        for (const sample::Goods& reward : contentOf(boss, box)) rewards.push_back(reward);
    }
    if (boxes.empty()) return;
    sample::award(client, rewards);
    client.send(opened(boxes, rewards).set<u8>(7, 1));
}

// Who fights him keeps him until the end.
static Json::Value& bossOf(Client& client) {
    Json::Value& boss = of(client)["boss"];
    const i64 turn = client.server.now() / BossTime;
    if (boss["turn"] != Json::Int64(turn) && !sample::isFighting(client, "sand")) {
        leaveBoxes(client, std::exchange(boss, Json::objectValue));
        boss["turn"] = Json::Int64(turn);
        boss["id"] = turn % 2 ? 1 : 1001;
        boss["most"] = maxHP(client);
        boss["lost"] = boss["points"] = 0;
    }
    return boss;
}

void sample::sand::tellBoss(Client& client) {
    const Json::Value& boss = bossOf(client);
    Message message(2147, 55);
    message.set<u32>(4, u32(BossTime - client.server.now() % BossTime)).set<u32>(8, boss["id"].asUInt());
    message.set<u32>(12, boss["most"].asUInt())
        .set<u32>(16, u32(std::max(boss["most"].asInt() - boss["lost"].asInt(), 0)));
    message.set<u32>(20, boss["points"].asUInt());
    if (boss["id"].asInt() > 1000)
        for (u16 pool = 1; pool <= 3; ++pool) message.set<u16>(22 + 2 * pool, pool).set<u8>(54, u8(pool));
    for (const Json::Value& box : boss["boxes"]) message.set<u8>(43 + box.asUInt(), 1);
    client.send(message);
}

static sample::Regrowth attacksOf(Client& client) {
    Json::Value& attacks = of(client)["attacks"];
    return {attacks["count"], attacks["since"], MostAttacks, AttackTime, client.server.now()};
}

void sample::sand::tellAttacks(Client& client) {
    const sample::Regrowth attacks = attacksOf(client);
    const int count = attacks.count();
    of(client)["attacks"]["told"] = count;
    client.send(Message(2146, 12).set<u8>(4, u8(count)).set<i32>(8, attacks.untilNext()));
}

TICK(sandBoss) {
    const Json::Value& state = client.player()["sand"];
    if (!state["isTold"].asBool()) return;
    const bool isDue = client.server.now() >= state["attacks"]["since"].asInt64() + AttackTime;
    if (isDue && attacksOf(client).count() > state["attacks"]["told"].asInt()) tellAttacks(client);
    if (state["boss"]["turn"] == Json::Int64(client.server.now() / BossTime) || sample::isFighting(client, "sand"))
        return;
    tellBoss(client);
    client.send(Message(2137, 6).set<u8>(4, 4));
}

// Friends help, and a few neighbours who like to.
static std::vector<std::string> alliesOf(Client& client) {
    constexpr size_t Most = 8;
    std::vector<std::string> allies = sample::friendsOf(client.server, client.user);
    for (const std::string& folk : sample::neighbours(client.server))
        if (allies.size() < Most && !std::ranges::count(allies, folk)) allies.push_back(folk);
    allies.resize(std::min(allies.size(), Most));
    return allies;
}
static i64 restOf(Client& client, const std::string& ally) {
    return std::max<i64>(of(client)["rests"].get(ally, 0).asInt64() - client.server.now(), 0);
}

static void tellAllies(Client& client) {
    Message message(2149, 584);
    i32 count = 0;
    for (const std::string& ally : alliesOf(client)) {
        const Json::Value& player = client.server.player(ally);
        const size_t at = 24 + 56 * size_t(count++);
        message.text(at, 31, player.get("name", "Traveller").asString()).set<i64>(at + 32, std::stoll(ally));
        message.set<i32>(at + 40, sample::battlePower(player))
            .set<u32>(at + 44, u32(restOf(client, ally)))
            .set(at + 50, sample::headOf(player));
    }
    client.send(message.set<i32>(16, count));
}

ANSWER(2148) { tellAllies(client); }

ANSWER(2151) {
    const std::string ally = std::to_string(request.get<i64>(24));
    if (!std::ranges::count(alliesOf(client), ally)) return;
    const Json::Value& player = client.server.player(ally);
    Message more(2158, 609), team(2152, 716);
    more.set<i64>(16, std::stoll(ally));
    team.set<i64>(16, std::stoll(ally));
    i32 count = 0;
    u8 pets = 0;
    for (const Fighter& fighter : lineUpOf(player)) {
        const Message record(fighter.record);
        const Json::Value* hero = sample::heroOf(player, record.get<u16>(4));
        const u16 id = record.get<u16>(4);
        const size_t n = size_t(count++), at = 28 + 40 * n;
        more.set<u16>(226 + 4 * n, id).set<u8>(228 + 4 * n, record.get<u8>(16));
        more.bytes().replace(264 + 32 * n, 28, record.bytes(), 48, 28);
        more.set<u16>(292 + 32 * n, id);
        more.set<u16>(554 + 6 * n, id)
            .set<u8>(556 + 6 * n, record.get<u8>(22))
            .set<u8>(558 + 6 * n, record.get<u8>(18));
        team.set<i32>(at, (*hero)["exp"].asInt())
            .set<u32>(at + 4, (*hero)["skillExp"].asUInt())
            .set<u16>(at + 12, record.get<u16>(6));
        team.set<u8>(at + 14, u8(record.get<u16>(4)))
            .set<u16>(at + 16, record.get<u16>(8))
            .set<u8>(at + 19, u8(fighter.place));
        if (record.get<u16>(26)) {
            team.set<u16>(392 + 36 * size_t(pets), record.get<u16>(26))
                .set<u16>(396 + 36 * size_t(pets), record.get<u16>(4));
            ++pets;
        }
    }
    client.send(more.set<u8>(224, u8(count)).set<u8>(552, u8(count)).set<u8>(608, u8(count)));
    client.send(team.set<i32>(24, count).set<u8>(388, pets));
}

static void refuseAttack(Client& client) {
    client.player()["fight"] = Json::Value();
    tellBoss(client);
    tellAttacks(client);
    tellAllies(client);
    client.send(Message(2168, 1024).set<u8>(4, 1));
}

static void attackOldBoss(Client& client, const Message& request) {
    constexpr int Price = 5, Rest = 1800;
    const std::string ally = std::to_string(request.get<i64>(16));
    const bool hasAlly = request.get<i64>(16) > 0;
    const std::vector<Fighter> own = lineUpOf(client.player());
    const sample::Regrowth attacks = attacksOf(client);
    if (own.empty() || (hasAlly && (!std::ranges::count(alliesOf(client), ally) || restOf(client, ally))) ||
        (attacks.count() < 1 && (request.get<u8>(24) != 1 || !sample::pay(client, Credit, Price, false))))
        return refuseAttack(client);
    attacks.change(-1);  // none below 0: then he has paid
    if (hasAlly) of(client)["rests"][ally] = Json::Int64(client.server.now() + Rest);
    const Json::Value& boss = bossOf(client);
    begin(client, "boss");
    const std::vector<int> heroes = sample::numbersOf(bossRow(1), "MonsterId");
    Message first(2144, 605), allies(2173, 508), arms(2156, 402);
    first.set<u16>(6, takeBuff(client)).set<i64>(8, hasAlly ? std::stoll(ally) : 0);
    first.set<u32>(16, boss["most"].asUInt()).set<i32>(20, boss["most"].asInt() - boss["lost"].asInt());
    writeMonster(first, 592, {36, 36}, heroes.size() > 1 ? heroes[1] : heroes[0], 1, 10 + 2 * level(client));
    writeMonster(first, 24, {34, 38}, heroes[0], 2, level(client));
    first.set<u8>(604, 1);
    write(first, {132, 4, 412, 5, 0}, own);
    writeArms(arms, 204, 5, client.player(), own);
    if (hasAlly) {
        const Json::Value& friendly = client.server.player(ally);
        const std::vector<Fighter> team = lineUpOf(friendly);
        write(allies, {48, 4, 328, 5, 10}, team);
        writeArms(arms, 6, 4, friendly, team);
    }
    for (const Message& message : {first, allies, arms}) client.send(message);
}

// Each skill counts as much as its level.
static int strengthOf(const std::vector<int>& skills) {
    Row block = sample::findRow(sample::table("STL_RandomEvent"), 4, "TypeId");
    int points = 0;
    for (Row group : block) {
        const std::vector<int> levels = sample::numbersOf(group->FirstChildElement(), "SkillID");
        for (size_t i = 0; i < levels.size(); ++i)
            if (std::ranges::count(skills, levels[i])) {
                points += int(i) + 1;
                break;
            }
    }
    return points;
}

static void attackNewBoss(Client& client, const Message& request) {
    std::vector<int> skills;
    for (size_t i = 0; i < std::min<size_t>(request.get<u8>(25), 3); ++i)
        skills.push_back(request.get<u16>(26 + 2 * i));
    const int points = strengthOf(skills);
    const std::vector<Fighter> own = lineUpOf(client.player());
    if (!points || own.empty()) return refuseAttack(client);
    begin(client, "newBoss")["points"] = points;
    const int hp = 80 * points * points + 300 * (level(client) - 1);  // newcomers beat him at his weakest
    Message battle(2168, 1024);
    battle.set<u16>(8, takeBuff(client)).set<u8>(7, u8(skills.size())).set<u32>(32, u32(hp)).set<i32>(36, hp);
    for (size_t i = 0; i < skills.size(); ++i) battle.set<u16>(12 + 2 * i, u16(skills[i]));
    writeMonster(battle, 40, {33, 33}, number(bossRow(1001), "MonsterId"), 1, points);
    std::vector<int> ids;
    for (const Fighter& fighter : own) {
        ids.push_back(Message(fighter.record).get<u16>(4));
        battle.bytes().replace(160 + 92 * (ids.size() - 1), 92, fighter.record);
    }
    sample::fightWith(client, ids);
    client.send(battle.set<u8>(6, u8(ids.size())));
}

ANSWER(2150) {
    const Json::Value& boss = bossOf(client);
    if (boss["id"].asInt() > 1000) return attackNewBoss(client, request);
    boss["lost"].asInt() < boss["most"].asInt() ? attackOldBoss(client, request) : refuseAttack(client);
}

// What the boss has left, as the referee has seen it
ANSWER(2145) {
    if (sample::isFighting(client, "sand") && !sample::isFollowed(client))
        client.player()["fight"]["sand"]["left"] = std::max(request.get<i32>(8), 0);
}

OPERATION(4) {
    constexpr u8 NoRoom = 3;
    Json::Value& boss = bossOf(client);
    const size_t box = request.get<u32>(sample::Number1);
    if (!canOpen(boss, box)) return;
    const std::vector<sample::Goods> rewards = contentOf(boss, box);
    for (const sample::Goods& reward : rewards)
        if (reward.kind == sample::ItemGoods && sample::roomForItem(client, reward.id) < reward.amount)
            return client.send(Message(2169, 1024).set<u8>(4, NoRoom));
    sample::give(client, rewards);
    boss["boxes"].append(Json::UInt(box));
    client.send(opened(boss["boxes"], rewards));
}

// ---- the end

static void reward(Client& client, Message& result, int item, int red, int exp) {
    sample::award(client, {{sample::ItemGoods, item, 1}});
    sample::change(client, RedEssence, red);
    result.set<u32>(8, u32(item)).set<u16>(12, 1).set<u8>(14, 2);
    result.set<u8>(16, 1).set<u16>(18, u16(red)).set<u8>(20, 3).set<u16>(22, u16(exp));
    learn(client, exp);
}

static void beatMonsters(Client& client, const Json::Value& fight, Message& result) {
    constexpr int Keys[] = {71, 71, 71, 72, 72, 73};
    const int team = fight["team"].asInt();
    of(client)["monsters"][fight["plot"].asString()]["done"] = Json::Int64(client.server.now());
    reward(client, result, Keys[sample::dice()() % std::size(Keys)], 20 + 10 * team, 30 + 15 * team);
}

static void endBossFight(Client& client, const Json::Value& fight, Message& result) {
    Json::Value& boss = bossOf(client);
    if (fight["kind"] == "newBoss") {
        if (result.get<u8>(6)) boss["points"] = std::max(boss["points"].asInt(), fight["points"].asInt());
        return;
    }
    const int left = result.get<u8>(6) ? 0 : fight.get("left", boss["most"].asInt() - boss["lost"].asInt()).asInt();
    boss["lost"] = std::max(boss["lost"].asInt(), boss["most"].asInt() - left);
    if (!result.get<u8>(6)) return;
    sample::award(client, sample::goods("5,2,1;1,0,500"));
    result.set<u8>(40, 2).set<u32>(8, 2).set<u16>(12, 1).set<u8>(14, 1).set<u8>(16, 4).set<u16>(18, 500);
    learn(client, 60);
}

SHOWN(sand) {
    if (!sample::isFighting(client, "sand")) return false;
    const Json::Value fight = client.player()["fight"]["sand"];
    const std::string kind = fight["kind"].asString();
    const bool isTooLate =
        kind == "field" &&
        client.server.now() < field(client.server, fight["plot"].asInt())["since"].asInt64() + Protection;
    const bool won = client.player()["fight"]["isWon"].asBool() && !isTooLate;  // somebody else was quicker
    Message result(2122, 44);
    result.set<u16>(4, u16(fight["team"].asUInt())).set<u8>(6, won).set<u8>(41, kind == "player");
    if (kind == "monsters" && won) beatMonsters(client, fight, result);
    if (kind == "monsters") of(client)["defeat"] = won ? Json::Value() : fight;
    if (kind == "boss" || kind == "newBoss") endBossFight(client, fight, result);
    if (kind == "field" && won) {
        takeField(client.server, fight["plot"].asInt(), client.user);
        learn(client, 20);
    }
    client.player().removeMember("fight");
    client.send(result);
    if (kind == "player") return true;
    tellBoss(client);
    tellAttacks(client);
    tellEvents(client);
    tell(client);
    return true;
}

// A lost battle counts as won.
ANSWER(2123) {
    const Json::Value fight = of(client)["defeat"];
    Message answer(2124, 40);
    if (fight.isNull() || !sample::pay(client, Credit, number(teamOf(fight["team"].asInt()), "UseGems"), false))
        return client.send(answer.set<u8>(4, 1));
    of(client)["defeat"] = Json::Value();
    Message result(2122, 44);
    beatMonsters(client, fight, result);
    answer.bytes().replace(8, 32, result.bytes(), 8, 32);
    client.send(answer);
    tellEvents(client);
    tell(client);
}
