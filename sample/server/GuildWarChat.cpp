// What is said in the world of a war, the marks of alliances, and the battles that are told of.
#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/GuildWarNews.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using namespace sample::war;

// ---- lines

static bool hears(Client& client, const Line& line) {
    if (line.channel != ToAlliance && line.channel != News && line.channel != OwnSide) return true;
    if (line.alliance == ownAlliance(client)) return true;
    const Json::Value *own = sample::allianceOf(client), *other = sample::findAlliance(client.server, line.alliance);
    return line.channel == OwnSide && own && other && campOf(*own) == campOf(*other);
}

// Five at a time, the newest first.
static void tellLines(Client& client, E_Channel channel, const std::vector<const Line*>& lines) {
    constexpr size_t Room = 5, First = 8, Size = 184;
    for (size_t from = 0; from == 0 || from < lines.size(); from += Room) {
        const size_t count = std::min(Room, lines.size() - from);
        Message part(4330, 928);
        part.set<u8>(4, channel).set<u8>(5, u8(count)).set<u8>(7, from + Room >= lines.size());
        for (size_t i = 0; i < count; ++i) {
            const Line& line = *lines[from + count - 1 - i];
            const size_t at = First + Size * i;
            part.set<i64>(at, line.user.empty() ? 0 : std::stoll(line.user)).set<u32>(at + 8, u32(line.time));
            part.set<u8>(at + 16, line.kind).set<u8>(at + 17, line.type).text(at + 18, 31, line.name);
            part.text(at + 50, 129, line.text);
            if (!line.user.empty()) part.set(at + 180, sample::headOf(client.server, line.user));
        }
        client.send(part);
    }
}

static void tellLast(Client& client, const World& world, E_Channel channel, size_t most) {
    std::vector<const Line*> lines;
    for (const Line& line : world.lines)
        if (line.channel == channel && hears(client, line)) lines.push_back(&line);
    if (lines.size() > most) lines.erase(lines.begin(), lines.end() - std::ptrdiff_t(most));
    tellLines(client, channel, lines);
}

void sample::war::say(Server& server, World& world, Line line) {
    constexpr size_t Most = 1000;
    line.time = server.now();
    if (world.lines.size() >= Most) world.lines.erase(world.lines.begin());
    world.lines.push_back(line);
    for (Client* client : visitorsOf(server, world))
        if (hears(*client, line)) tellLines(*client, line.channel, {&line});
}

ANSWER(4328) {
    World* world = running(client.server);
    const auto channel = E_Channel(request.get<u8>(22));
    const std::string text = request.text(56, 127);
    if (!world || !world->visitors.contains(client.user) || text.empty() || channel == News || channel > OwnSide)
        return;
    say(client.server, *world,
        {.channel = channel,
         .alliance = ownAlliance(client),
         .kind = request.get<u8>(23),
         .user = client.user,
         .name = sample::nameOf(client.server, client.user),
         .text = text});
}

// Clients ask for what is new every few seconds; they were told at once, and have missed little.
ANSWER(4329) {
    constexpr size_t History = 50, Missed = 5;
    const World* world = present(client.server);
    const auto channel = E_Channel(request.get<u8>(16));
    if (!world || channel > OwnSide) return;
    if (channel != Recent) return tellLast(client, *world, channel, History);
    for (E_Channel each : {ToAlliance, News}) tellLast(client, *world, each, Missed);
}

// ---- marks

void sample::war::tellMarks(Client& client, const World& world, bool isNews) {
    constexpr size_t Size = 104, Most = 9;
    const auto marks = world.marks.find(ownAlliance(client));
    const size_t first = isNews ? 8 : 16;
    Message message(isNews ? 4353 : 4350, 1024);
    u16 count = 0;
    if (marks != world.marks.end())
        for (const auto& [lot, text] : marks->second)
            if (count < Most) {
                message.set<i32>(first + Size * count, lot).text(first + Size * count + 4, 99, text);
                ++count;
            }
    client.send(message.set<u16>(4, count));
}

ANSWER(4351) {
    enum { Removed, Set };
    World* world = running(client.server);
    const int lot = request.get<i32>(16), most = sample::number(sample::table("City"), "GuildMark");
    const bool removes = request.get<u8>(120);
    const auto answer = [&](u8 result) {
        client.send(Message(4352, 8).set<u8>(4, result).set<u8>(5, removes ? Removed : Set));
    };
    if (!world || !postOf(client) || !gridOf(world->kind).has(lot)) return answer(1);
    auto& marks = world->marks[ownAlliance(client)];
    if (removes)
        marks.erase(lot);
    else if (int(marks.size()) >= most && !marks.contains(lot))
        return answer(2);
    else
        marks[lot] = request.text(20, 99);
    answer(0);
    for (Client* member : visitorsOf(client.server, *world, ownAlliance(client))) tellMarks(*member, *world, true);
}

// ---- battles

static std::vector<const Battle*> battlesOf(Client& client, const World& world, bool ofAlliance) {
    std::vector<const Battle*> all;
    for (const Battle& battle : world.battles) {
        const auto concerns = [&](const Half& half) {
            return ofAlliance ? half.alliance && half.alliance == ownAlliance(client) : half.user == client.user;
        };
        if (ofAlliance && battle.reason) continue;
        if (concerns(battle.attacker) || concerns(battle.defender)) all.push_back(&battle);
    }
    return all;
}

ANSWER(4334) {
    constexpr size_t Most = 10;
    const World* world = present(client.server);
    Message answer(4335, 96);
    for (size_t list = 0; world && list < 2; ++list) {
        std::vector<const Battle*> battles = battlesOf(client, *world, list == 1);
        if (battles.size() > Most) battles.erase(battles.begin(), battles.end() - Most);
        for (size_t i = 0; i < battles.size(); ++i) answer.set<u32>(16 + 40 * list + 4 * i, battles[i]->id);
        answer.set<u8>(4 + list, u8(battles.size()));
    }
    client.send(answer);
}

static std::string allianceName(Client& client, int id) {
    const Json::Value* alliance = id ? sample::findAlliance(client.server, id) : nullptr;
    return alliance ? (*alliance)["name"].asString() : "";
}

static void writeHalf(Client& client, Message& part, size_t at, const Half& half) {
    const size_t count = std::min<size_t>(half.heroes.size(), 6);
    part.text(at, 31, half.name).text(at + 32, 31, allianceName(client, half.alliance));
    for (size_t i = 0; i < count; ++i) {
        const Message hero(half.heroes[i]);
        part.set<u32>(at + 64 + 8 * i, hero.get<u16>(6)).set<u8>(at + 68 + 8 * i, hero.get<u8>(20));
        part.set<u8>(at + 69 + 8 * i, u8(half.strengths[i]));
    }
    part.set<u8>(at + 112, u8(count)).set<u8>(at + 113, half.user.empty());
}

static void writeOwn(Client& client, Message& part, size_t at, const World& world, const Battle& battle) {
    part.set<u32>(at, battle.id).set<i32>(at + 4, i32(client.server.now() - battle.time)).set<i32>(at + 8, battle.lot);
    part.set<i32>(at + 12, battle.hp).set<u8>(at + 17, u8(std::max(cityOf(world, battle.lot) % 100, 1)));
    part.set<u8>(at + 19, battle.reason ? battle.reason : u8(!battle.isWon))
        .set<u8>(at + 20, battle.defender.user == client.user);
    writeHalf(client, part, at + 24, battle.attacker);
    writeHalf(client, part, at + 140, battle.defender);
}

// Of two alliances the winner comes first; against guards the user's own.
static void writeAlliances(Client& client, Message& part, size_t at, const Battle& battle) {
    const int own = ownAlliance(client), winner = (battle.isWon ? battle.attacker : battle.defender).alliance;
    const int other = battle.attacker.alliance == own ? battle.defender.alliance : battle.attacker.alliance;
    const bool isLost = winner != own;
    const int first = other && isLost ? other : own, second = other && isLost ? own : other;
    const auto banner = [&](int id) {
        const Json::Value* alliance = id ? sample::findAlliance(client.server, id) : nullptr;
        return alliance ? u8((*alliance)["banner"].asUInt()) : u8(0);
    };
    part.text(at, 31, allianceName(client, first)).text(at + 32, 31, allianceName(client, second));
    part.set<i32>(at + 68, i32(client.server.now() - battle.time)).set<i32>(at + 72, battle.lot);
    part.set<u8>(at + 76, isLost)
        .set<u8>(at + 77, !other)
        .set<u8>(at + 78, banner(first))
        .set<u8>(at + 79, banner(second));
}

// The oldest first.
void sample::war::tellReports(Client& client, int list) {
    constexpr size_t Kept = 30;
    const World* world = present(client.server);
    std::vector<const Battle*> battles = world ? battlesOf(client, *world, list == 1) : std::vector<const Battle*>{};
    if (battles.size() > Kept) battles.erase(battles.begin(), battles.end() - Kept);
    const size_t room = list ? 12 : 3;
    for (size_t from = 0; from == 0 || from < battles.size(); from += room) {
        const size_t count = std::min(room, battles.size() - from);
        Message part(list ? 4333 : 4332, 1024);
        part.set<u8>(4, u8(count)).set<u8>(5, from + room >= battles.size());
        for (size_t i = 0; i < count; ++i) {
            if (list)
                writeAlliances(client, part, 16 + 84 * i, *battles[from + i]);
            else
                writeOwn(client, part, 16 + 256 * i, *world, *battles[from + i]);
        }
        client.send(part);
    }
}

// ---- seen again: its heroes as the referee had them

static void writeHero(Message& part, size_t at, const std::string& bytes, const std::set<int>& fallen) {
    constexpr size_t Alike = 76, Contract = 16;
    const Message hero(bytes);
    for (size_t i = 4; i < Alike; ++i) part.set<u8>(at + i, hero.get<u8>(i));
    part.set<u8>(at, u8(hero.get<u16>(0))).set<u8>(at + 1, fallen.contains(hero.get<u16>(4))).set<u16>(at + 2, 100);
    part.set<u16>(at + 26, hero.get<u16>(28)).set<u16>(at + 28, hero.get<u16>(26));
    for (size_t i = 0; i < Contract; ++i) part.set<u8>(at + 80 + i, hero.get<u8>(Alike + i));
}

ANSWER(4354) {
    const World* world = present(client.server);
    if (!world) return;
    for (const Battle* battle : battlesOf(client, *world, false)) {
        if (battle->id != request.get<u32>(16) || battle->reason) continue;
        const bool defends = battle->defender.user == client.user;
        const std::string& opponent = (defends ? battle->attacker : battle->defender).user;
        for (const Half* half : {&battle->attacker, &battle->defender}) {
            const size_t count = std::min<size_t>(half->heroes.size(), 6);
            Message part(4355, 640);
            part.set<u32>(4, battle->seed).set<i64>(16, opponent.empty() ? 0 : std::stoll(opponent));
            for (size_t i = 0; i < count; ++i) writeHero(part, 56 + 96 * i, half->heroes[i], half->fallen);
            part.set<u8>(633, defends).set<u8>(634, u8(count)).set<u8>(638, half == &battle->attacker);
            client.send(part.set<u8>(639, half == &battle->defender));
        }
    }
}
