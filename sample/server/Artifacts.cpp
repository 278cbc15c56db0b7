// Artifacts of great heroes. player["artifacts"]: {id: {level, star, drawn: [[attribute, percent]]}}, player["relics"]:
// what was drawn and not taken yet, by type
#include <random>

#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::number;
using sample::Row;

namespace {

Row typeOf(int type) { return sample::findRow(sample::table("Artifact"), type, "Type"); }

Row childOf(Row type, const char* element, const char* attribute, int value) {
    for (Row row : sample::rowsOf(type, element))
        if (number(row, attribute) == value) return row;
    return nullptr;
}

Row ownerOf(const char* attribute, int value) {
    Row red = childOf(typeOf(1), "Relationship", attribute, value);
    return red ? red : childOf(typeOf(2), "Relationship", attribute, value);
}

Row typeOf(Row owner) { return owner->Parent()->ToElement(); }

// Whether somebody of this mark is far enough for it.
bool isWorthy(Client& client, Row owner) {
    return std::ranges::any_of(client.player()["heroes"], [&](const Json::Value& hero) {
        Row info = sample::infoOfHero(hero);
        return number(info, "Mark") == number(owner, "Mark") &&
               number(info, "Awake") >= number(typeOf(owner), "Awake") &&
               number(info, "Star") >= number(typeOf(owner), "Star");
    });
}

Json::Value* artifactOf(Client& client, int id) {
    Json::Value& all = client.player()["artifacts"];
    return all.isMember(std::to_string(id)) ? &all[std::to_string(id)] : nullptr;
}

// ---- telling

void write(Message& message, size_t at, int id, const Json::Value& artifact) {
    message.set<u16>(at, u16(id))
        .set<u8>(at + 2, u8(artifact["level"].asUInt()))
        .set<u8>(at + 3, u8(artifact["drawn"].size()));
    for (Json::ArrayIndex i = 0; i < artifact["drawn"].size(); ++i)
        message.set<u8>(at + 4 + 2 * i, u8(artifact["drawn"][i][0].asUInt()))
            .set<u8>(at + 5 + 2 * i, u8(artifact["drawn"][i][1].asUInt()));
    message.set<u8>(at + 14, u8(artifact["star"].asUInt()));
}

void tell(Client& client, int id) {
    Message message(4225, 24);
    write(message, 8, id, *artifactOf(client, id));
    client.send(message);
}

// ---- drawing: perfect ones are rare

Json::Value draw(Row type) {
    std::mt19937& dice = sample::dice();
    Json::Value drawn(Json::arrayValue);
    for (int i = 0; i < number(type, "ClearNum"); ++i) {
        Json::Value one(Json::arrayValue);
        one.append(int(dice() % 7));
        const int first = int(dice() % 10), second = int(dice() % 10);
        one.append(10 * (std::min(first, second) + 1));
        drawn.append(one);
    }
    return drawn;
}

// Whoever has become worthy finds his artifact; at a certain level it gets its first attributes.
void discover(Client& client) {
    for (int type : {1, 2})
        for (Row owner : sample::rowsOf(typeOf(type), "Relationship")) {
            const int id = number(owner, "ID");
            if (artifactOf(client, id) || !isWorthy(client, owner)) continue;
            client.player()["artifacts"][std::to_string(id)]["level"] = 1;
            tell(client, id);
        }
}

size_t digest(const Json::Value& heroes) {
    size_t sum = heroes.size();
    for (const Json::Value& hero : heroes) sum = sum * 31 + hero["base"].asUInt();
    return sum;
}
std::map<std::string, size_t> s_seen;

}  // namespace

ENTER(heroes_relics) {
    Message message(4220, 1016), drawn(4232, 52);
    message.set<i64>(8, std::stoll(client.user));
    drawn.set<i64>(8, std::stoll(client.user));
    i16 count = 0;
    u8 types = 0;
    const Json::Value& all = client.player()["artifacts"];
    for (const std::string& id : all.getMemberNames()) write(message, 24 + 16 * count++, std::stoi(id), all[id]);
    const Json::Value& relics = client.player()["relics"];
    for (const std::string& type : relics.getMemberNames()) {
        const size_t at = 24 + 14 * types++;
        drawn.set<u8>(at, u8(std::stoi(type))).set<u8>(at + 1, u8(relics[type].size()));
        for (Json::ArrayIndex i = 0; i < relics[type].size(); ++i)
            drawn.set<u8>(at + 4 + 2 * i, u8(relics[type][i][0].asUInt()))
                .set<u8>(at + 5 + 2 * i, u8(relics[type][i][1].asUInt()));
    }
    client.send(message.set<i16>(4, count));
    client.send(drawn.set<u8>(16, types));
    s_seen.erase(client.user);
}

TICK(relics) {
    const size_t now = digest(client.player()["heroes"]);
    if (const auto seen = s_seen.find(client.user); seen != s_seen.end() && seen->second == now) return;
    s_seen[client.user] = now;
    discover(client);
}

// Won battles leave something behind.
HEARS(relics) {
    if (deed != "fight.won" && deed != "stage.swept") return;
    for (const auto& [item, each] : {std::pair(2601, 2), {2602, 3}, {2603, 1}})
        sample::giveItem(client, item, each * count);
}

// ---- a level more

ANSWER(4221) {
    const int id = request.get<i32>(8), cards = std::max(request.get<i32>(12), 0),
              forSouls = std::max(request.get<i32>(16), 0);
    Json::Value* artifact = artifactOf(client, id);
    Row owner = ownerOf("ID", id);
    const int level = artifact ? (*artifact)["level"].asInt() : 0;
    Row now = level ? childOf(typeOf(owner), "Level", "Lv", level) : nullptr;
    if (!now || !childOf(typeOf(owner), "Level", "Lv", level + 1)) return;
    std::vector<Goods> costs = sample::goods(now->Attribute("OrdinaryCost"));
    const int heroes = number(now, "HeroCost"), hero = number(owner, "HeroId");
    const int souls = forSouls * number(sample::findRow(sample::table("HeroManual"), hero), "ExchangeNum");
    if (cards + forSouls != heroes || souls > client.player()["souls"][std::to_string(hero)].asInt()) return;
    if (heroes) {
        costs.push_back({sample::ItemGoods, sample::cardOf(hero), cards});
    } else {
        costs.push_back({sample::ItemGoods, number(owner, "Item"), number(now, "ItemCost")});
    }
    if (!take(client, costs)) return;
    if (souls) sample::giveSouls(client, hero, -souls);
    (*artifact)["level"] = level + 1;
    if (level + 1 >= number(typeOf(owner), "ClearCon") && (*artifact)["drawn"].empty())
        (*artifact)["drawn"] = draw(typeOf(owner));
    tell(client, id);
    client.send(Message(4222, 8));
    did(client, "artifact.raised");
}

ANSWER(4226) {
    const int id = request.get<i32>(8);
    Json::Value* artifact = artifactOf(client, id);
    Row owner = ownerOf("ID", id);
    if (!artifact || !owner) return;
    for (Row level : sample::rowsOf(typeOf(owner), "Level")) {
        int star = 0;
        if (!level->Attribute("StarNum") || sscanf(level->Attribute("StarNum"), "%d", &star) != 1 ||
            star != (*artifact)["star"].asInt() + 1)
            continue;
        if ((*artifact)["level"].asInt() < number(level, "Lv") ||
            !take(client, sample::goods(level->Attribute("ItemCost1"))))
            return;
        (*artifact)["star"] = star;
        tell(client, id);
        return client.send(Message(4227, 8));
    }
}

// ---- attributes: drawn for all artifacts of a type, taken by one

ANSWER(4228) {
    enum { Drawn, TooLittle };
    const int type = request.get<u8>(8);
    Row row = typeOf(type);
    if (!row) return;
    Message answer(4229, 18);
    answer.set<u8>(5, u8(type));
    if (!pay(client, sample::Credit, number(row, "Gem"), false)) return client.send(answer.set<u8>(4, TooLittle));
    const Json::Value drawn = client.player()["relics"][std::to_string(type)] = draw(row);
    answer.set<u8>(4, Drawn).set<u8>(7, u8(drawn.size()));
    for (Json::ArrayIndex i = 0; i < drawn.size(); ++i)
        answer.set<u8>(8 + 2 * i, u8(drawn[i][0].asUInt())).set<u8>(9 + 2 * i, u8(drawn[i][1].asUInt()));
    client.send(answer);
}

ANSWER(4230) {
    const int id = request.get<i32>(8);
    Json::Value* artifact = artifactOf(client, id);
    Row owner = ownerOf("ID", id);
    if (!artifact || !owner || (*artifact)["drawn"].empty()) return;
    Json::Value& relics = client.player()["relics"];
    const std::string type = typeOf(owner)->Attribute("Type");
    if (!relics.isMember(type)) return;
    const Json::Value drawn = relics[type];
    relics.removeMember(type);
    (*artifact)["drawn"] = drawn;
    Message answer(4231, 22);
    answer.set<u16>(4, u16(id)).set<u8>(11, u8(drawn.size()));
    for (Json::ArrayIndex i = 0; i < drawn.size(); ++i)
        answer.set<u8>(12 + 2 * i, u8(drawn[i][0].asUInt())).set<u8>(13 + 2 * i, u8(drawn[i][1].asUInt()));
    client.send(answer);
}
