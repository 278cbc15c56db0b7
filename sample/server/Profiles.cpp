// How players present themselves: their names, heads and frames, their cards, and the heroes on them.
#include "sample/server/Profiles.h"

#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/Chats.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int NameTag = 44, DefaultFrame = 1;
constexpr size_t Shown = 6, HeroSize = 68;

Json::Value& frames(Client& client) { return client.player()["frames"]; }  // by id: until when; 0: for good

// Chosen ones, or the first that he has
std::vector<const Json::Value*> shownHeroes(const Json::Value& player) {
    std::vector<const Json::Value*> heroes;
    for (const Json::Value& id : player["shownHeroes"])
        for (const Json::Value& hero : player["heroes"])
            if (hero["id"] == id) heroes.push_back(&hero);
    for (const Json::Value& hero : player["heroes"])
        if (player["shownHeroes"].isNull() && heroes.size() < Shown) heroes.push_back(&hero);
    return heroes;
}

void writeShown(Message& message, size_t at, const Json::Value& hero) {
    message.set<u16>(at, u16(hero["base"].asUInt())).set<u8>(at + 2, u8(sample::levelOfHero(hero)));
    message.set<u8>(at + 3, u8(sample::skillLevelOf(hero))).set<u16>(at + 32, u16(hero["topLevel"].asUInt()));
}

}  // namespace

HeadInfo sample::headOf(const Json::Value& player) {
    return {u16(player["avatar"].asUInt()), u16(player["frame"].asUInt())};
}

std::vector<std::string> sample::everybody(Server& server) {
    std::vector<std::string> all;
    for (const std::string& user : server.state["players"].getMemberNames())
        if (!server.player(user)["buildings"].empty()) all.push_back(user);
    return all;
}

ROLE(profile) { role.headInfo = sample::headOf(client.player()); }

// ---- names

std::string sample::lower(std::string text) {
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return char(tolower(c)); });
    return text;
}

// With letters that can't be seen, with odd blanks, or with some that turn the others around, two names would look the
// same.
static bool hasHidden(std::string_view name) {
    constexpr std::pair<u32, u32> Hidden[] = {{0xC280, 0xC2A0},     {0xC2AD, 0xC2AD},     {0xE28080, 0xE2808B},
                                              {0xE2808E, 0xE2808F}, {0xE280A8, 0xE280AE}, {0xE281A0, 0xE281AF},
                                              {0xE38080, 0xE38080}, {0xEFBBBF, 0xEFBBBF}};
    u32 letter = 0;
    return std::ranges::any_of(name, [&](unsigned char byte) {
        letter = byte >> 6 == 2 ? letter << 8 | byte : byte;
        return std::ranges::any_of(Hidden, [&](auto range) { return letter >= range.first && letter <= range.second; });
    });
}

sample::E_Name sample::checkName(Server& server, const std::string& user, const std::string& name) {
    const auto isOdd = [](unsigned char c) { return c < ' ' || c == 127; };
    if (name.find_first_not_of(' ') == std::string::npos) return Name_Empty;
    if (name.front() == ' ' || name.back() == ' ' || name.find("  ") != std::string::npos) return Name_Odd;
    if (std::ranges::any_of(name, isOdd) || hasHidden(name)) return Name_Odd;
    for (const std::string& other : server.state["players"].getMemberNames())
        if (other != user && lower(server.player(other).get("name", "").asString()) == lower(name)) return Name_Taken;
    return Name_Fine;
}

static u8 rename(Client& client, const std::string& name) {
    if (const sample::E_Name problem = checkName(client.server, client.user, name)) return problem;
    if (!sample::takeItem(client, NameTag, 1)) return sample::Name_NoTag;
    client.player()["name"] = name;
    if (Json::Value* alliance = sample::allianceOf(client)) (*alliance)["members"][client.user]["name"] = name;
    return sample::Name_Fine;
}

// ---- heads

// Everybody may use some; skins bring the others.
static bool hasAvatar(Client& client, int hero) {
    std::istringstream everybodys(sample::table("AvatarFrame")->Attribute("HeroId"));
    for (std::string id; std::getline(everybodys, id, ',');)
        if (std::stoi(id) == hero) return true;
    Row info = sample::findRow(sample::table("Hero"), hero);
    if (!info) return false;
    const std::string picture = "/" + std::string(info->Attribute("Icon_a")) + ".png";
    for (Row group : sample::table("HeroSkin"))
        for (Row skin : group)
            if (std::string(skin->Attribute("BigIcon")).ends_with(picture) &&
                client.player()["skins"].isMember(skin->Attribute("SkinId")))
                return true;
    return false;
}

ANSWER(1060) {
    enum { Name, Avatar, Frame };
    const u8 kind = request.get<u8>(80);
    const int avatar = request.get<u16>(84), frame = request.get<u16>(86);
    Json::Value& player = client.player();
    Message answer(1061, 56);
    if (kind == Name) {
        const std::string name = request.text(16, 31);
        return client.send(answer.set<u8>(4, rename(client, name)).text(24, 31, name));
    }
    if (kind == Avatar && hasAvatar(client, avatar)) player["avatar"] = avatar;
    if (kind == Frame && (frame == DefaultFrame || frames(client).isMember(std::to_string(frame))))
        player["frame"] = frame;
    client.send(answer.set<u8>(5, kind).set(12, sample::headOf(player)));
}

// ---- frames

static void tellFrame(Client& client, const std::string& id, u32 end) {
    client.send(
        Message(6348, 16).set<u32>(4, u32(client.server.now())).set<u32>(8, end).set<u16>(12, u16(std::stoi(id))));
}

// Until when he has it now.
static u32 extendFrame(Client& client, Row frame) {
    Json::Value& kept = frames(client)[frame->Attribute("Id")];
    const u32 now = u32(client.server.now()), hours = frame->UnsignedAttribute("EffectiveTime");
    const bool isForGood = !hours || (!kept.isNull() && !kept.asUInt());
    kept = isForGood ? 0 : std::max(now, kept.asUInt()) + hours * 3600;
    return kept.asUInt();
}

GOODS(20) {
    Row frame = sample::findRow(sample::table("AvatarFrame"), goods.id);
    if (frame) tellFrame(client, frame->Attribute("Id"), extendFrame(client, frame));
    return frame;
}

ENTER(frames) {
    Message message(6347, 820);
    u8 count = 0;
    for (const std::string& id : frames(client).getMemberNames()) {
        const size_t at = 16 + 8 * count++;
        message.set<u32>(at, frames(client)[id].asUInt()).set<u16>(at + 4, u16(std::stoi(id)));
    }
    client.send(message.set<u8>(816, count));
}

TICK(frames) {
    const u32 now = u32(client.server.now());
    for (const std::string& id : frames(client).getMemberNames()) {
        const u32 end = frames(client)[id].asUInt();
        if (!end || end > now) continue;
        frames(client).removeMember(id);
        tellFrame(client, id, end);
    }
}

// An item that brings a frame: the client asks for the frame next.
USE(135) {
    client.player()["paidFrame"] = item->Attribute("Data");
    return count == 1;
}

ANSWER(6349) {
    enum { Bought, TooPoor, Unknown, OwnedForGood };
    enum { ForItem = 1, ForMoney };
    const std::string id = std::to_string(request.get<u16>(16));
    Row frame = sample::findRow(sample::table("AvatarFrame"), std::stoi(id));
    const auto answer = [&](u8 result) {
        client.send(Message(6350, 19).set<u16>(16, request.get<u16>(16)).set<u8>(18, result));
    };
    if (!frame) return answer(Unknown);
    const bool isOwned = frames(client).isMember(id), isPaid = client.player()["paidFrame"] == id;
    if (isOwned && !frames(client)[id].asUInt()) return answer(OwnedForGood);
    const int access = frame->IntAttribute("Access"), first = frame->IntAttribute("PARM1");
    const int second = frame->IntAttribute("PARM2");
    const bool pays = isPaid || (access == ForItem && sample::takeItem(client, second, 1)) ||
                      (access == ForMoney && sample::take(client, {{first, 0, second}}));
    if (!pays) return answer(TooPoor);
    client.player().removeMember("paidFrame");
    const u32 end = extendFrame(client, frame);
    answer(Bought);
    tellFrame(client, id, end);
}

// ---- the heroes on his card

ENTER(shownHeroes) {
    Message message(1077, 440);
    u8 count = 0;
    for (const Json::Value* hero : shownHeroes(client.player())) {
        message.set<u16>(16 + 2 * count, u16((*hero)["id"].asUInt()));
        writeShown(message, 28 + HeroSize * count++, *hero);
    }
    client.send(message.set<u8>(436, count));
}

ANSWER(1080) {
    Message answer(1081, 428);
    Json::Value chosen(Json::arrayValue);
    for (u8 i = 0; i < std::min<u8>(request.get<u8>(28), Shown); ++i) {
        const Json::Value* hero = sample::findHero(client, request.get<u16>(16 + 2 * i));
        if (!hero || std::ranges::count(chosen, (*hero)["id"])) return client.send(answer.set<u8>(4, 1));
        answer.set<u16>(6 + 2 * i, u16((*hero)["id"].asUInt()));
        writeShown(answer, 20 + HeroSize * i, *hero);
        chosen.append((*hero)["id"]);
    }
    client.player()["shownHeroes"] = chosen;
    client.send(answer.set<u8>(5, u8(chosen.size())));
}

// ---- who others are

ANSWER(1078) {
    constexpr size_t Heroes = 108;
    const std::string user = std::to_string(request.get<i64>(16));
    const Json::Value* known = sample::settle(client.server, user);
    if (!known) return;
    const Json::Value& player = *known;
    std::set<int> kinds;
    for (const Json::Value& hero : player["heroes"]) kinds.insert(hero["base"].asInt());
    Message card(1079, 516);
    card.set<u8>(5, sample::blocks(client.server, client.user, user));
    card.set<u8>(6, client.player()["friends"].isMember(user));
    card.set<i64>(24, std::stoll(user)).set(32, sample::headOf(client.server, user));
    card.set<u32>(36, u32(sample::battlePower(player))).text(40, 31, player.get("name", "Traveller").asString());
    card.set<u16>(104, u16(player["skins"].size())).set<u16>(106, u16(kinds.size()));
    if (const Json::Value* alliance = sample::allianceOf(client.server, user))
        card.set<u8>(7, u8((*alliance)["banner"].asUInt())).set<u8>(8, 1).text(72, 31, (*alliance)["name"].asString());
    u8 shown = 0;
    for (const Json::Value* hero : shownHeroes(player)) writeShown(card, Heroes + HeroSize * shown++, *hero);
    client.send(card.set<u8>(9, shown));
}

ANSWER(1119) {
    enum { Found, Nobody };
    const bool isById = request.get<u8>(24) == 0;
    const std::string id = std::to_string(request.get<i64>(16)), name = sample::lower(request.text(25, 32));
    for (const std::string& user : sample::everybody(client.server)) {
        const Json::Value& player = client.server.player(user);
        if (isById ? user != id : sample::lower(player.get("name", "").asString()) != name) continue;
        Message answer(1120, 64);
        answer.set<i32>(4, sample::battlePower(player)).set<i64>(16, std::stoll(user));
        answer.text(24, 31, player.get("name", "Traveller").asString()).set(58, sample::headOf(client.server, user));
        return client.send(answer);
    }
    client.send(Message(1120, 64).set<u8>(56, Nobody));
}

ANSWER(1073) {
    Message answer(1074, 1008);
    u8 count = 0;
    for (u8 i = 0; i < std::min<u8>(request.get<u8>(12), 10); ++i) {
        const i64 id = request.get<i64>(24 + 8 * i);
        const std::string user = std::to_string(id);
        if (!client.server.state["players"].isMember(user)) continue;
        const size_t at = 24 + 24 * count++;
        answer.set<i64>(at, id).set(at + 12, sample::headOf(client.server, user));
        answer.set<i32>(at + 16, sample::battlePower(client.server.player(user)));
    }
    client.send(answer.set<u8>(16, count));
}
