// Artifacts of great heroes. player["artifacts"]: {id: {level, star, drawn: [[attribute, percent]]}}, player["relics"]:
// artifacts' attributes that were drawn and not taken yet, by type. Relics are kept elsewhere.
#include <random>

#include "Classes/DBC/ArtifactTables.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/Logic/Tools/Percent.h"
#include "Classes/Net/NetCenter/ArtifactHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Goods.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Message;

namespace {

const ArtifactTables& tables() { return sample::as<ArtifactTables>(sample::table("Artifact")); }
const T_HeroInfo& infoOf(const Json::Value& hero) { return sample::as<T_HeroInfo>(sample::infoOfHero(hero)); }

// The mark must match exactly, while awakening and star only have to reach the type's minimum.
// Both finding an artifact and profiting from it in battle depend on this test.
bool isWorthy(const Json::Value& hero, const T_ArtifactHeroCost& owner) {
    const T_HeroInfo& info = infoOf(hero);
    const T_ArtifactRules& rules = tables()[owner.type].rules;
    return info.Mark == owner.Mark && info.Awake >= rules.Awake && info.Star >= rules.Star;
}

// Null if the player doesn't have the artifact. The test with isMember has to come first, because
// operator[] would insert an empty entry and the artifact would then count as found.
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

// Dereferences the entry unchecked, so callers must have made or found the artifact before.
void tell(Client& client, int id) {
    Filled<MSG_UPDATE_ARTIFACT_INFO> told;
    told->artifact = artifactEntry(id, *artifactOf(client, id));
    client.send(told);
}

// ---- drawing: perfect attributes are rare

Json::Value draw(E_ArtifactType type) {
    std::mt19937& dice = sample::dice();
    Json::Value drawn(Json::arrayValue);
    // Each throw is independent, so the same attribute can turn up more than once; addArtifact
    // then adds up its shares.
    for (int i = 0; i < tables()[type].rules.ClearNum; ++i) {
        Json::Value one(Json::arrayValue);
        one.append(int(dice() % 7));
        // The smaller of two throws counts, which gives steps of 10 from 10 to 100 and favours low
        // ones: 3 and 8 make 40, and 100 needs two nines, one chance in a hundred.
        const int first = int(dice() % 10), second = int(dice() % 10);
        one.append(10 * (std::min(first, second) + 1));
        drawn.append(one);
    }
    return drawn;
}

// A hero who has become worthy finds his artifact; at a certain level it gets its first attributes.
void discover(Client& client) {
    for (E_ArtifactType type : {Artifact_Red, Artifact_Purple})
        for (const auto& [id, owner] : tables()[type].owners) {
            const auto fits = [&owner](const Json::Value& hero) { return isWorthy(hero, owner); };
            // One fitting hero is enough, and an artifact that is already there is left alone, so
            // its level isn't set back to 1.
            if (artifactOf(client, id) || std::ranges::none_of(client.player()["heroes"], fits)) continue;
            // Only the level is written. A missing star reads as 0 and missing attributes as an
            // empty list until they are earned.
            client.player()["artifacts"][std::to_string(id)]["level"] = 1;
            tell(client, id);
        }
}

// Covers the number of heroes and their bases in order, nothing else, so a hero's gain in
// experience doesn't start a new search. Bases 5 and 7 give (2 * 31 + 5) * 31 + 7 = 2084.
size_t digest(const Json::Value& heroes) {
    size_t sum = heroes.size();
    for (const Json::Value& hero : heroes) sum = sum * 31 + hero["base"].asUInt();
    return sum;
}
// The digest at each user's last search, kept in memory only and not with the player.
std::map<std::string, size_t> s_seen;

}  // namespace

// Adds up the strength of the level rows. Stars and drawn attributes don't count here, and an
// artifact without an owner or a level row adds nothing.
POWER(artifacts) {
    int power = 0;
    for (const std::string& id : player["artifacts"].getMemberNames())
        if (const T_ArtifactHeroCost* owner = tables().ownerOf(std::stoi(id)))
            if (const auto* level = tables()[owner->type].levels[player["artifacts"][id]["level"].asInt()])
                power += level->GS;
    return power;
}

// Its level counts, and what it has drawn, which its star raises.
void sample::addArtifact(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero) {
    const T_ArtifactHeroCost* owner = tables().ownerByMark(infoOf(hero).Mark);
    if (!owner || !isWorthy(hero, *owner)) return;
    // The player is const here, so an artifact not found yet reads as null: level and star are 0
    // and there are no drawn attributes.
    const Json::Value& artifact = player["artifacts"][std::to_string(owner->ID)];
    const ArtifactTables::Type& type = tables()[owner->type];
    if (const T_Artifact* level = type.levels[artifact["level"].asInt()]) {
        record.skin[0] += u32(level->Hp);
        record.skin[1] += u32(level->Attack);
    }
    const T_ArtifactStar* star = type.star(artifact["star"].asInt());
    for (const Json::Value& drawn : artifact["drawn"]) {
        const size_t attribute = drawn[0].asUInt();
        // Multiplied before the division, since a percent below 100 divided first would become 0.
        // A maximum of 500 drawn at 40 percent gives 200.
        const u32 value = u32(type.attributes.at(attribute).Max * drawn[1].asInt() / 100);
        // Drawn attributes share the record's slots with the level's values, so 0 and 1 add to
        // what was written above. The star raises the drawn part alone.
        record.skin.at(attribute) += value + (star ? PercentOf(value, u32(star->StarNum.percent)) : 0);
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
    // Without a remembered digest, the next tick searches again even if the heroes are the same.
    s_seen.erase(client.user);
}

TICK(relics) {
    const size_t now = digest(client.player()["heroes"]);
    // Spares the walk through all owners and heroes on ticks when nothing has changed.
    if (const auto seen = s_seen.find(client.user); seen != s_seen.end() && seen->second == now) return;
    s_seen[client.user] = now;
    discover(client);
}

// Won battles bring the materials of artifacts.
HEARS(relics) {
    if (deed != "fight.won" && deed != "stage.swept") return;
    // A count of 3 brings 6, 9 and 3 pieces.
    for (const auto& [item, each] : {std::pair(2601, 2), {2602, 3}, {2603, 1}})
        sample::giveItem(client, item, each * count);
}

// ---- a level more

ANSWER(MSG_REQUEST_ARTIFACTUPGRADE) {
    // Negative numbers count as 0, or one could offset the other in the sum checked below.
    const int id = request.artifact, cards = std::max(request.cards, 0), forSouls = std::max(request.heroesForChips, 0);
    Json::Value* artifact = artifactOf(client, id);
    const T_ArtifactHeroCost* owner = tables().ownerOf(id);
    if (!artifact || !owner) return;
    const ArtifactTables::Type& type = tables()[owner->type];
    const int level = (*artifact)["level"].asInt(), hero = owner->HeroId;
    const T_Artifact* now = type.levels[level];
    // The current row holds the price, and the next must exist, so the highest level ends here.
    if (!now || !type.levels[level + 1]) return;
    std::vector<Goods> costs = sample::goods(now->OrdinaryCost);
    const auto& codex = sample::as<T_HeroManualInfo>(sample::findRow(sample::table("HeroManual"), hero));
    const int souls = forSouls * codex.ExchangeNum;
    // Cards and souls together must match the price exactly. If 3 heroes are needed and one is
    // worth 10 souls, 1 card and 2 heroes for souls cost 20 souls.
    if (cards + forSouls != now->HeroCost || souls > client.player()["souls"][std::to_string(hero)].asInt()) return;
    if (now->HeroCost) {
        costs.push_back({GoodsKind::Item, sample::cardOf(hero), cards});
    } else {
        costs.push_back({GoodsKind::Item, owner->Item, now->ItemCost});
    }
    // Souls aren't among these costs. They were compared above and leave only after the goods are
    // paid.
    if (!take(client, costs)) return;
    if (souls) sample::giveSouls(client, hero, -souls);
    (*artifact)["level"] = level + 1;
    // Has to precede tell, which sends the attributes along. Later levels keep what was drawn,
    // because the list is no longer empty.
    if (level + 1 >= type.rules.ClearCon && (*artifact)["drawn"].empty()) (*artifact)["drawn"] = draw(owner->type);
    tell(client, id);
    client.send(Message(4222, 8));
    did(client, "artifact.raised");
}

ANSWER(MSG_REQUEST_ARTIFACTSTARUP) {
    const int id = request.artifact;
    Json::Value* artifact = artifactOf(client, id);
    const T_ArtifactHeroCost* owner = tables().ownerOf(id);
    if (!artifact || !owner) return;
    const T_ArtifactStar* next = tables()[owner->type].star((*artifact)["star"].asInt() + 1);
    // Payment is the last condition, so nothing is taken when the star doesn't exist or the level
    // is too low.
    if (!next || (*artifact)["level"].asInt() < next->Lv || !take(client, sample::goods(next->ItemCost1))) return;
    (*artifact)["star"] = next->StarNum.number;
    tell(client, id);
    client.send(Message(4227, 8));
}

// ---- attributes: drawn for all artifacts of a type, taken by one

ANSWER(MSG_REQUEST_ARTIFACTPREFRESH) {
    enum { Drawn, TooLittle };
    const int type = request.type;
    // Requests and the keys of relics count types from 1, the enum from one less.
    const auto kind = E_ArtifactType(type - 1);
    if (tables()[kind].levels.empty()) return;
    if (!pay(client, sample::Credit, tables()[kind].rules.Gem, false))
        return client.send(Filled<MSG_RESP_ARTIFACT_PREFRESH>({.result = TooLittle, .type = u8(type)}));
    // Replaces an earlier draw of this type that nobody took.
    const Json::Value drawn = client.player()["relics"][std::to_string(type)] = draw(kind);
    Filled<MSG_RESP_ARTIFACT_PREFRESH> answer({.result = Drawn, .type = u8(type)});
    for (const Json::Value& one : drawn) answer->attributes(attributeEntry(one));
    client.send(answer);
}

ANSWER(MSG_REQUEST_ARTIFACTFORMAL) {
    const int id = request.artifact;
    Json::Value* artifact = artifactOf(client, id);
    const T_ArtifactHeroCost* owner = tables().ownerOf(id);
    // An artifact that hasn't received its first attributes by level can't take a draw.
    if (!artifact || !owner || (*artifact)["drawn"].empty()) return;
    Json::Value& relics = client.player()["relics"];
    const std::string type = std::to_string(owner->type + 1);
    if (!relics.isMember(type)) return;
    // Copied, because removing the member destroys the original. Once it is removed, no second
    // artifact can take the same draw.
    const Json::Value drawn = relics[type];
    relics.removeMember(type);
    (*artifact)["drawn"] = drawn;
    Filled<MSG_RESP_ARTIFACT_FORMAL_TURN> answer({.artifact = u16(id)});
    for (const Json::Value& one : drawn) answer->attributes(attributeEntry(one));
    client.send(answer);
}
