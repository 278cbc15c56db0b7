#include "sample/server/Chats.h"

#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/Days.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/PowerWar.h"
#include "sample/server/Profiles.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Server;
using namespace sample;

namespace {

constexpr int Horn = 34;
constexpr Json::ArrayIndex Kept = 50;

void keepLast(Json::Value& lines, const Json::Value& line) {
    lines.append(line);
    if (lines.size() <= Kept) return;
    Json::Value newest(Json::arrayValue);
    for (Json::ArrayIndex i = lines.size() - Kept; i < lines.size(); ++i) newest.append(lines[i]);
    lines = newest;
}

// ---- heroes shown off

void writeHero(Message& message, size_t at, const Json::Value& player, int id, i32 index) {
    for (const Json::Value& hero : player["heroes"]) {
        if (hero["id"].asInt() != id) continue;
        message.set<u16>(at, u16(hero["base"].asUInt())).set<u8>(at + 2, u8(levelOfHero(hero))).set<u8>(at + 3, 1);
    }
    message.set<i32>(at + 28, index);
}

bool hasHero(const Json::Value& player, int id) {
    return std::ranges::any_of(player["heroes"], [=](const Json::Value& hero) { return hero["id"].asInt() == id; });
}

// ---- public channels: state["chats"][channel] is {count, lines: [{number, user, time, kind, value, text}]}

Json::Value& chatOf(Server& server, int channel) { return server.state["chats"][std::to_string(channel)]; }

// Each side of the power war has a channel of its own.
bool mayHear(Client& client, int channel) {
    const int side = channel - Chat_PowerWar;
    return side <= 0 || side == sideInPowerWar(client.server, client.user);
}

void writeLine(Server& server, Message& message, size_t at, const Json::Value& line) {
    const std::string user = line["user"].asString();
    message.set<i64>(at, std::stoll(user))
        .set<u32>(at + 8, line["time"].asUInt())
        .set<u8>(at + 13, u8(line["kind"].asUInt()));
    message.set<u32>(at + 16, line["value"].asUInt()).text(at + 20, 31, nameOf(server, user));
    message.text(at + 52, 127, line["text"].asString()).set(at + 180, headOf(server, user));
}

// What he hasn't heard yet, the oldest page first; in each page the newest line.
void tellNew(Client& client, int channel) {
    constexpr size_t PerPage = 5, First = 20;
    const Json::Value& chat = chatOf(client.server, channel);
    Json::Value& heard = client.player()["heard"][std::to_string(channel)];
    const u32 count = chat["count"].asUInt();
    const u32 from = heard.isNull() ? count - std::min<u32>(count, First) : heard.asUInt();
    if (heard.isNull() || heard.asUInt() != count) heard = count;
    std::vector<const Json::Value*> fresh;
    for (const Json::Value& line : chat["lines"])
        if (line["number"].asUInt() >= from && !blocks(client.server, client.user, line["user"].asString()))
            fresh.push_back(&line);
    for (size_t first = 0; first < fresh.size(); first += PerPage) {
        const size_t size = std::min(PerPage, fresh.size() - first);
        Message lines(1014, 936), heroes(1124, 349);
        i32 shown = 0;
        for (size_t i = 0; i < size; ++i) {
            const Json::Value& line = *fresh[first + i];
            writeLine(client.server, lines, 16 + 184 * (size - 1 - i), line);
            if (line["kind"].asUInt() == Line_Hero)
                writeHero(heroes, 8 + 68 * size_t(shown++), client.server.player(line["user"].asString()),
                          atoi(line["text"].asCString()), line["value"].asInt());
        }
        if (shown) client.send(heroes.set<i32>(4, shown).set<u8>(348, u8(channel)));
        client.send(lines.set<i32>(4, channel).set<i32>(8, i32(size)));
    }
}

// ---- conversations: state["talks"]["9001:1001"] is [{user, time, kind, text}]

std::string talkOf(const std::string& a, const std::string& b) { return std::min(a, b) + ":" + std::max(a, b); }

Message privateLine(Server& server, const std::string& to, const Json::Value& line) {
    const std::string from = line["user"].asString();
    Message message(1121, 204);
    message.set<i64>(8, std::stoll(from)).set<i64>(16, std::stoll(to)).set<i32>(24, -1);
    message.set<u8>(28, Chat_Private).set<u8>(29, u8(line["kind"].asUInt()));
    message.text(30, 31, nameOf(server, from)).text(62, 127, line["text"].asString());
    return message.set<i64>(192, line["time"].asInt64()).set(200, headOf(server, from));
}

void writeRole(Server& server, Message& message, size_t at, const std::string& user) {
    message.set<i64>(at, std::stoll(user)).set(at + 8, headOf(server, user)).text(at + 12, 31, nameOf(server, user));
}

Message hero1122(Server& server, bool isPrivate, const std::string& owner, const std::string& sender, int hero) {
    Message card(1122, 96);
    card.set<u16>(4, u16(hero)).set<u8>(6, isPrivate).set<i64>(8, std::stoll(owner));
    writeHero(card, 16, server.player(sender), hero, 0);
    return card;
}

void hear(Client& client, const Json::Value& line) {
    const std::string from = line["user"].asString();
    if (line["kind"].asInt() == Line_Hero)
        client.send(hero1122(client.server, true, client.user, from, atoi(line["text"].asCString())));
    client.send(privateLine(client.server, client.user, line));
}

}  // namespace

i64 sample::nowInMilliseconds(Server& server) {
    static i64 last;
    return last = std::max(last + 1, server.now() * 1000);
}

std::string sample::nameOf(Server& server, const std::string& user) {
    const Json::Value* player = settle(server, user);
    const std::string name = player ? (*player)["name"].asString() : "Somebody";
    return name.empty() ? "Traveller" : name;
}

HeadInfo sample::headOf(Server& server, const std::string& user) {
    constexpr u16 Avatars[] = {11, 21, 31, 41};
    const Json::Value* player = settle(server, user);
    const HeadInfo chosen = player ? headOf(*player) : HeadInfo{};
    if (chosen != HeadInfo{} || isPlayed(server, user)) return chosen;
    return {.avatar = Avatars[std::stoull(user) % std::size(Avatars)]};
}

bool sample::blocks(Server& server, const std::string& user, const std::string& other) {
    return std::as_const(server.state)["players"][user]["blocked"].isMember(other);
}

void sample::say(Server& server, E_Chat channel, const std::string& user, const std::string& text, E_Line kind,
                 u32 value) {
    Json::Value& chat = chatOf(server, channel);
    Json::Value line;
    line["number"] = chat["count"].asUInt();
    line["user"] = user;
    line["time"] = Json::Int64(server.now());
    line["kind"] = kind;
    line["value"] = kind == Line_Hero ? chat["count"].asUInt() : value;
    line["text"] = text;
    chat["count"] = chat["count"].asUInt() + 1;
    keepLast(chat["lines"], line);
    for (Client* listener : server.players())
        if (listener->player()["heard"].isMember(std::to_string(channel)) && mayHear(*listener, channel))
            tellNew(*listener, channel);
}

void sample::sayToAlliance(Server& server, const Json::Value& alliance, const std::string& user,
                           const std::string& text, E_Line kind, i64 time) {
    Json::Value line;
    line["user"] = user;
    line["time"] = Json::Int64(time ? time : nowInMilliseconds(server));
    line["kind"] = kind;
    line["text"] = text;
    const std::string id = alliance["id"].asString();
    keepLast(server.state["allianceChats"][id], line);
    Message message(1063, 592);
    message.set<i64>(8, std::stoll(user)).set<i32>(16, alliance["id"].asInt()).set<i32>(20, Chat_Alliance);
    message.text(24, 31, nameOf(server, user)).text(56, 511, text).set<u8>(568, kind);
    message.set(570, headOf(server, user)).set<i64>(584, line["time"].asInt64());
    for (Client* member : membersOnline(server, alliance)) {
        if (blocks(server, member->user, user)) continue;
        if (kind == Line_Hero) member->send(hero1122(server, false, user, user, atoi(text.c_str())));
        member->send(message);
    }
}

void sample::whisper(Server& server, const std::string& from, const std::string& to, const std::string& text,
                     E_Line kind) {
    Json::Value line;
    line["user"] = from;
    line["time"] = Json::Int64(nowInMilliseconds(server));
    line["kind"] = kind;
    line["text"] = text;
    if (blocks(server, to, from)) {  // he isn't told
        if (Client* speaker = server.online(from)) speaker->send(privateLine(server, to, line));
        return;
    }
    keepLast(server.state["talks"][talkOf(from, to)], line);
    server.player(from)["partners"][to] = server.player(to)["partners"][from] = line["time"];
    if (isPlayed(server, from) && !isPlayed(server, to))
        server.player(from)["unanswered"][to] = Json::Int64(server.now());
    if (Client* speaker = server.online(from)) speaker->send(privateLine(server, to, line));
    if (Client* listener = server.online(to))
        hear(*listener, line);
    else if (isPlayed(server, to))
        keepLast(server.player(to)["unheard"], line);
}

// ---- saying something

static void refuse(Client& client, u8 reason) {
    client.send(Message(1064, 17).set<i32>(4, Chat_World).set<u8>(16, reason));
}

static void invite(Client& client) {
    Json::Value* alliance = allianceOf(client);
    if (!alliance || !manages(client) || !spend(*alliance, table("Corps")->IntAttribute("InviteMoney"))) return;
    Message card(1121, 204);
    card.set<i64>(8, (*alliance)["banner"].asInt()).set<i64>(16, (*alliance)["joinPower"].asInt());
    card.set<i32>(24, (*alliance)["id"].asInt())
        .set<u8>(28, Chat_Invitation)
        .text(30, 31, (*alliance)["name"].asString());
    for (Client* listener : client.server.players()) listener->send(card);
}

std::map<int, sample::Answer>& sample::roomChats() {
    static std::map<int, Answer> rooms;
    return rooms;
}

ANSWER(1121) {
    enum : u8 { NoHorn = 1 };
    const u8 channel = request.get<u8>(28);
    const E_Line kind = E_Line(request.get<u8>(29));
    const std::string text = request.text(62, 127);
    if (channel == Chat_Invitation) return invite(client);
    if (kind == Line_Gift) return leaveGift(client, E_Chat(channel));
    if (text.empty() || (kind == Line_Hero && !hasHero(client.player(), atoi(text.c_str())))) return;
    if (channel == Chat_Private) {
        const std::string to = std::to_string(request.get<i64>(16));
        if (to != client.user && settle(client.server, to)) whisper(client.server, client.user, to, text, kind);
        return;
    }
    if (channel == Chat_Alliance) {
        if (Json::Value* alliance = allianceOf(client))
            sayToAlliance(client.server, *alliance, client.user, text, kind);
        return;
    }
    if (const auto room = roomChats().find(channel); room != roomChats().end()) return room->second(client, request);
    const bool isPublic = channel == Chat_World || channel == Chat_Society || channel == Chat_Lan;
    if (!isPublic && (channel <= Chat_PowerWar || !mayHear(client, channel))) return;
    if (channel == Chat_World && !takeItem(client, Horn, 1)) return refuse(client, NoHorn);
    say(client.server, E_Chat(channel), client.user, text, kind);
}

// ---- listening

ENTER(chats) { client.player().removeMember("heard"); }

// What was written to him while he was away
TICK(unheard) {
    Json::Value unheard;
    if (client.toldPower < 0 || !client.player().removeMember("unheard", &unheard)) return;
    for (const Json::Value& line : unheard) hear(client, line);
}

// A few for each day; they come when he has a bag.
ENTER(items_horns) {
    constexpr int HornsADay = 5;
    if (firstToday(client, "horns")) giveItem(client, Horn, HornsADay);
}

ANSWER(1013) {
    const int channel = int(request.get<u32>(8));
    if (mayHear(client, channel)) tellNew(client, channel);
}

ANSWER(1068) {
    const u32 channels = request.get<u32>(8);
    if (channels & 1) tellNew(client, Chat_World);
    if (channels & 2) tellNew(client, Chat_Society);
    if (channels & 4) tellNew(client, Chat_Lan);
}

// With whom he talked last
ANSWER(1150) {
    std::vector<std::pair<i64, std::string>> partners;
    const Json::Value& all = client.player()["partners"];
    for (const std::string& user : all.getMemberNames()) partners.emplace_back(-all[user].asInt64(), user);
    std::ranges::sort(partners);
    Message roles(1151, 977);
    u8 count = 0;
    for (const auto& [time, user] : partners)
        if (count < 20 && !blocks(client.server, client.user, user))
            writeRole(client.server, roles, 16 + 48 * size_t(count++), user);
    client.send(roles.set<u8>(976, count));
}

ANSWER(1152) { client.player()["partners"].removeMember(std::to_string(request.get<i64>(16))); }

ANSWER(1153) {
    Message roles(1154, 977);
    u8 count = 0;
    for (u8 i = 0; i < std::min<u8>(request.get<u8>(176), 20); ++i)
        if (const std::string user = std::to_string(request.get<i64>(16 + 8 * size_t(i))); settle(client.server, user))
            writeRole(client.server, roles, 16 + 48 * size_t(count++), user);
    client.send(roles.set<u8>(976, count));
}

ANSWER(1075) {
    Message people(1076, 984);
    u8 count = 0;
    for (u8 i = 0; i < std::min<u8>(request.get<u8>(8), 20); ++i)
        writeRole(client.server, people, 24 + 48 * size_t(count++),
                  std::to_string(request.get<i64>(24 + 8 * size_t(i))));
    client.send(people.set<u8>(4, count).set<i32>(8, request.get<i32>(12)));
}

// What was said while he was away, six lines a page
ANSWER(1146) {
    constexpr Json::ArrayIndex PerPage = 6;
    const bool isPrivate = request.get<u8>(40) == Chat_Private;
    if (request.get<u8>(41)) return;  // he has read them
    const std::string partner = std::to_string(request.get<i64>(16));
    const Json::Value* alliance = isPrivate ? nullptr : allianceOf(client);
    if (!isPrivate && !alliance) return;
    const Json::Value& lines = isPrivate ? client.server.state["talks"][talkOf(client.user, partner)]
                                         : client.server.state["allianceChats"][(*alliance)["id"].asString()];
    Json::ArrayIndex from = 0;
    do {
        Message page(1147, 994);
        const Json::ArrayIndex size = std::min(PerPage, lines.size() - from);
        for (Json::ArrayIndex i = 0; i < size; ++i) {
            const Json::Value& line = lines[from + i];
            const std::string user = line["user"].asString();
            const size_t at = 32 + 160 * size_t(i);
            const E_Line kind = E_Line(line["kind"].asUInt());
            const std::string to = user == client.user ? partner : client.user;
            if (kind == Line_Hero)
                client.send(
                    hero1122(client.server, isPrivate, isPrivate ? to : user, user, atoi(line["text"].asCString())));
            page.set<i64>(at, std::stoll(user))
                .set<i64>(at + 8, isPrivate ? std::stoll(to) : (*alliance)["id"].asInt64());
            page.set<i64>(at + 16, line["time"].asInt64()).set<u8>(at + 24, isPrivate ? Chat_Private : Chat_Alliance);
            page.set<u8>(at + 25, kind).text(at + 28, 127, line["text"].asString());
        }
        from += size;
        if (isPrivate) page.set<i64>(8, std::stoll(client.user)).set<i64>(16, std::stoll(partner));
        client.send(page.set<i32>(24, i32(size)).set<u8>(992, from >= lines.size()).set<u8>(993, isPrivate));
    } while (from < lines.size());
}

// ---- voices are handed on as they come

ANSWER(1048) {
    enum : u8 { Private = 0, Alliance = 1 };
    const u8 channel = request.get<u8>(28);
    Message piece = request;
    piece.set<i64>(8, std::stoll(client.user));
    const std::string to = std::to_string(request.get<i64>(16));
    if (channel == Private && !blocks(client.server, to, client.user))
        if (Client* listener = client.server.online(to)) listener->send(piece);
    const Json::Value* alliance = channel == Alliance ? allianceOf(client) : nullptr;
    if (!alliance) return;
    for (Client* member : membersOnline(client.server, *alliance))
        if (member != &client && !blocks(client.server, member->user, client.user)) member->send(piece);
}
