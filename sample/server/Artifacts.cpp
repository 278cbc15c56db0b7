// Artifacts of great heroes. player["artifacts"]: {id: {level, star, drawn: [[attribute, percent]]}}, player["relics"]:
// attributes that were drawn and not taken yet, by type
#include <random>

#include "Classes/Logic/Tools/Percent.h"
#include "Classes/Net/NetCenter/ArtifactHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Goods.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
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

bool isWorthy(const Json::Value& hero, Row owner) {
    Row info = sample::infoOfHero(hero);
    return number(info, "Mark") == number(owner, "Mark") && number(info, "Awake") >= number(typeOf(owner), "Awake") &&
           number(info, "Star") >= number(typeOf(owner), "Star");
}

Json::Value* artifactOf(Client& client, int id) {
    Json::Value& all = client.player()["artifacts"];
    return all.isMember(std::to_string(id)) ? &all[std::to_string(id)] : nullptr;
}

// ---- telling

ArtifactAttrInfo attributeEntry(const Json::Value& drawn) {
    return {.attribute = u8(drawn[0].asUInt()), .percent = u8(drawn[1].asUInt())};
}

ArtifactData artifactEntry(int id, const Json::Value& artifact) {
    ArtifactData entry{.id = u16(id), .level = u8(artifact["level"].asUInt()), .star = u8(artifact["star"].asUInt())};
    for (const Json::Value& one : artifact["drawn"]) entry.attributes.at(entry.attributeCount++) = attributeEntry(one);
    return entry;
}

void tell(Client& client, int id) {
    Filled<MSG_UPDATE_ARTIFACT_INFO> told;
    told->artifact = artifactEntry(id, *artifactOf(client, id));
    client.send(told);
}

// ---- drawing: perfect attributes are rare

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

// A hero who has become worthy finds his artifact; at a certain level it gets its first attributes.
void discover(Client& client) {
    for (int type : {1, 2})
        for (Row owner : sample::rowsOf(typeOf(type), "Relationship")) {
            const int id = number(owner, "ID");
            const auto fits = [=](const Json::Value& hero) { return isWorthy(hero, owner); };
            if (artifactOf(client, id) || std::ranges::none_of(client.player()["heroes"], fits)) continue;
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

// Its level counts, and what it has drawn, which its star raises.
void sample::addArtifact(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero) {
    Row owner = ownerOf("Mark", number(infoOfHero(hero), "Mark"));
    if (!owner || !isWorthy(hero, owner)) return;
    const Json::Value& artifact = player["artifacts"][std::to_string(number(owner, "ID"))];
    Row level = childOf(typeOf(owner), "Level", "Lv", artifact["level"].asInt());
    record.skin[0] += u32(number(level, "Hp"));
    record.skin[1] += u32(number(level, "Attack"));
    int more = 0;
    for (Row row : rowsOf(typeOf(owner), "Level"))
        if (const auto star = pairsOf(row, "StarNum"); star.contains(artifact["star"].asInt()))
            more = star.at(artifact["star"].asInt());
    for (const Json::Value& drawn : artifact["drawn"]) {
        const int most = number(childOf(typeOf(owner), "Clear", "AttributeType", drawn[0].asInt()), "Max");
        const u32 value = u32(most * drawn[1].asInt() / 100);
        record.skin.at(drawn[0].asUInt()) += value + PercentOf(value, u32(more));
    }
}

ENTER(heroes_relics) {
    Filled<MSG_RESP_ARTIFACT_INFO> info;
    info->owner = std::stoll(client.user);
    const Json::Value& all = client.player()["artifacts"];
    for (const std::string& id : all.getMemberNames()) info->artifacts(artifactEntry(std::stoi(id), all[id]));
    client.send(info);
    Filled<MSG_RESP_ARTIFACT_PRE_INFO> drawn;
    drawn->owner = std::stoll(client.user);
    const Json::Value& relics = client.player()["relics"];
    for (const std::string& type : relics.getMemberNames()) {
        ArtifactPrefreshData entry{.type = u8(std::stoi(type))};
        for (const Json::Value& one : relics[type]) entry.attributes.at(entry.count++) = attributeEntry(one);
        drawn->drawn(entry);
    }
    client.send(drawn);
    s_seen.erase(client.user);
}

TICK(relics) {
    const size_t now = digest(client.player()["heroes"]);
    if (const auto seen = s_seen.find(client.user); seen != s_seen.end() && seen->second == now) return;
    s_seen[client.user] = now;
    discover(client);
}

// Won battles bring the materials of artifacts.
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
        costs.push_back({GoodsKind::Item, sample::cardOf(hero), cards});
    } else {
        costs.push_back({GoodsKind::Item, number(owner, "Item"), number(now, "ItemCost")});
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
    if (!pay(client, sample::Credit, number(row, "Gem"), false))
        return client.send(Filled<MSG_RESP_ARTIFACT_PREFRESH>({.result = TooLittle, .type = u8(type)}));
    const Json::Value drawn = client.player()["relics"][std::to_string(type)] = draw(row);
    Filled<MSG_RESP_ARTIFACT_PREFRESH> answer({.result = Drawn, .type = u8(type)});
    for (const Json::Value& one : drawn) answer->attributes(attributeEntry(one));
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
    Filled<MSG_RESP_ARTIFACT_FORMAL_TURN> answer({.artifact = u16(id)});
    for (const Json::Value& one : drawn) answer->attributes(attributeEntry(one));
    client.send(answer);
}
