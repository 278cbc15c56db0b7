// Holy relics: chips wake them, and everything that they cost makes all heroes stronger.
// player["holyRelics"]: {id: {level, star, stacks, chips}}, player["relicFinds"]: {id: chips that he hasn't taken yet}
#include "sample/server/Relics.h"

#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "sample/server/FateDice.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Operations.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::number;
using sample::Row;

namespace {

enum Section { Relics = 1, Levels = 2, Stars = 3 };
enum E_Change : u8 { Counts, Level, Star };
constexpr std::array Attributes{"HP", "Attack", "Tenacity", "Hit_DMG", "Dodge", "Roquet", "Crit"};

Row section(Section type) { return sample::findRow(sample::table("HeroHoly"), type, "Type"); }
Row rowOf(int id) { return sample::findRow(section(Relics), id, "MarkId"); }

Row childAt(Row parent, int place) {
    Row child = parent ? parent->FirstChildElement() : nullptr;
    while (child && place--) child = child->NextSiblingElement();
    return child;
}
Row stepOf(Section type, Row relic, int place) {
    return childAt(sample::findRow(section(type), number(relic, "Quality"), "Quality"), place);
}

Json::Value& relicOf(Client& client, int id) { return client.player()["holyRelics"][std::to_string(id)]; }

HolyRecord relicEntry(int id, const Json::Value& relic) {
    return {.id = u16(id),
            .level = u8(relic["level"].asUInt()),
            .star = u8(relic["star"].asUInt()),
            .stacks = u16(relic["stacks"].asUInt()),
            .amount = relic["chips"].asUInt()};
}

void tell(Client& client, int id, E_Change change) {
    Filled<MSG_UPDATE_HOLY_INFO> told({.kind = change, .isLast = true});
    told->relics(relicEntry(id, relicOf(client, id)));
    client.send(told);
}

void tellAll(Client& client) {
    const Json::Value relics = client.player()["holyRelics"];
    Filled<MSG_RESP_HOLY_INFO> told;
    for (const std::string& id : relics.getMemberNames()) told->relics(relicEntry(std::stoi(id), relics[id]));
    client.send(told);
}

void addChips(Client& client, int id, int count) {
    Json::Value& chips = relicOf(client, id)["chips"];
    chips = int(std::clamp<i64>(chips.asInt64() + count, 0, INT32_MAX));
    tell(client, id, Counts);
}

// ---- costs

bool addLevel(Client& client, int id) {
    Json::Value& relic = relicOf(client, id);
    const int level = relic["level"].asInt();
    Row row = rowOf(id), step = level ? stepOf(Levels, row, level - 1) : nullptr;
    if (!step || level >= number(row, "MaxLv") || !take(client, sample::goods(step->Attribute("OrdinaryCost"))))
        return false;
    relic["level"] = level + 1;
    return true;
}

// The relics' chips that a request offers. Nothing if the player can't give them.
std::optional<std::map<int, i64>> offered(Client& client, const Message& request) {
    constexpr u8 Room = 100;
    std::map<int, i64> all;
    for (size_t i = 0; i < std::min(request.get<u8>(11), Room); ++i) {
        const u32 id = request.get<u32>(16 + 8 * i);
        const i32 count = request.get<i32>(20 + 8 * i);
        if (count < 1 || id > UINT16_MAX || !rowOf(int(id))) return {};
        if (relicOf(client, int(id))["star"].asInt() < number(sample::table("HeroHoly"), "StarLimit")) return {};
        all[int(id)] += count;
    }
    return all;
}

bool addStar(Client& client, int id, const Message& request) {
    Json::Value& relic = relicOf(client, id);
    const int star = relic["star"].asInt();
    Row row = rowOf(id), step = stepOf(Stars, row, star);
    auto chips = offered(client, request);
    if (!relic["level"].asInt() || !step || !childAt(row, star + 1) || !chips) return false;
    std::map<int, int> needed = sample::pairsOf(step, "GeneralChip");
    std::map<int, i64> given;
    for (const auto& [other, count] : *chips) given[number(rowOf(other), "Quality")] += count;
    for (const auto& [quality, count] : given)
        if (needed[quality] != count) return false;
    for (const auto& [quality, count] : needed)
        if (given[quality] != count) return false;
    (*chips)[id] += number(step, "HolyChip");
    for (const auto& [other, count] : *chips)
        if (relicOf(client, other)["chips"].asInt64() < count) return false;
    if (!take(client, sample::goods(step->Attribute("OrdinaryCost")))) return false;
    for (const auto& [other, count] : *chips)
        if (count) addChips(client, other, -int(count));
    relic["star"] = star + 1;
    return true;
}

// ---- effects

int valueOf(Row star, const Json::Value& relic, const char* attribute) {
    const std::string name = attribute;
    const int base = number(star, attribute), growth = number(star, (name + "Grow").c_str());
    const int own = Rules::RelicValue(base, growth, relic["level"].asInt(), number(star, "StarAdd"));
    const int passive = number(star, "BufferType") ? 0 : number(star, ("Passive" + name).c_str());
    return own + passive * relic["stacks"].asInt();
}

// New players get the chips for their first relic.
void welcome(Client& client) {
    constexpr int First = 1, Scroll = 3388, Scrolls = 3, Amber = 3387, Ambers = 6;
    Json::Value& finds = client.player()["relicFinds"];
    if (std::exchange(client.player()["relicsWelcomed"], true).asBool()) return;
    Json::Value& chips = finds[std::to_string(First)];
    sample::addTo(chips, number(rowOf(First), "ExchangeNum"));
    sample::giveItem(client, Scroll, Scrolls);
    sample::giveItem(client, Amber, Ambers);
}

}  // namespace

ENTER(holyRelics) { tellAll(client); }

GOODS(22) {
    if (!rowOf(goods.id)) return false;
    addChips(client, goods.id, goods.amount);
    return true;
}

// A relic that the player has already comes as chips.
GOODS(23) {
    Row row = rowOf(goods.id);
    if (!row) return false;
    Json::Value& relic = relicOf(client, goods.id);
    const int spare = goods.amount - !relic["level"].asInt();
    if (!relic["level"].asInt()) relic["level"] = 1;
    addChips(client, goods.id, spare * number(row, "ExchangeNum"));
    return true;
}

OPERATION(10) { welcome(client); }

OPERATION(11) {
    welcome(client);
    const Json::Value finds = std::exchange(client.player()["relicFinds"], Json::Value(Json::objectValue));
    Filled<MSG_RESP_HOLY_DROP_GET> told({.isFirst = true, .isLast = true});
    for (const std::string& id : finds.getMemberNames()) {
        addChips(client, std::stoi(id), finds[id].asInt());
        told->chips({.relic = u32(std::stoi(id)), .count = finds[id].asInt()});
    }
    client.send(told);
}

OPERATION(12) {
    constexpr u8 TooFewChips = 2;
    const int id = request.get<u16>(sample::Number1);
    Row row = rowOf(id);
    if (!row) return;
    Json::Value& relic = relicOf(client, id);
    const int price = number(row, "ExchangeNum");
    const bool isDone = !relic["level"].asInt() && relic["chips"].asInt() >= price;
    if (isDone) {
        relic["chips"] = relic["chips"].asInt() - price;
        relic["level"] = 1;
    }
    Filled<MSG_RESP_HOLY_ACTIVATE> answer({.result = isDone ? u8(0) : TooFewChips});
    answer->relics(0, relicEntry(id, relic));
    client.send(answer);
}

ANSWER(3363) {
    const int id = request.get<u16>(8);
    const bool isStar = request.get<u8>(10);
    if (!rowOf(id) || !(isStar ? addStar(client, id, request) : addLevel(client, id)))
        return client.send(Filled<MSG_RESP_HOLY_UPGRAGE>({.result = 1}));
    tell(client, id, isStar ? Star : Level);
}

// ---- battles

void sample::findChips(Client& client, int battles) {
    constexpr int Each = 2;
    std::vector<int> ids;
    for (Row row : section(Relics)) ids.push_back(number(row, "MarkId"));
    for (int i = 0; i < battles; ++i) {
        Json::Value& chips = client.player()["relicFinds"][std::to_string(ids[dice()() % ids.size()])];
        sample::addTo(chips, Each);
    }
    Json::Value& relics = client.player()["holyRelics"];
    for (const std::string& id : relics.isNull() ? Json::Value::Members{} : relics.getMemberNames()) {
        const int most = number(childAt(rowOf(std::stoi(id)), relics[id]["star"].asInt()), "MaxNum1");
        const int stacks = relics[id]["stacks"].asInt();
        if (!relics[id]["level"].asInt() || stacks >= most) continue;
        relics[id]["stacks"] = std::min(stacks + battles, most);
        tell(client, std::stoi(id), Counts);
    }
}

void sample::sendRelics(Client& client, const std::string& user, E_RelicSide side) {
    const Json::Value relics = client.server.player(user)["holyRelics"];
    Filled<MSG_RESP_HOLY_BATTLEDATA_INFO> told({.isFirst = side});
    HolyBattleData& data = told->data;
    data.owner = std::stoll(user);
    const auto affect = [&](int effect, int value) { data.spirits.at(data.count++) = {u32(effect), value}; };
    const DiceBonus dice = diceBonus(client.server.player(user));  // the record also has the bonus of the dice
    for (size_t i = 0; i < Attributes.size(); ++i) data.attributes[i] = u32(dice.attributes[i]);
    for (const auto& [effect, value] : dice.effects) affect(effect, value);
    for (const std::string& id : relics.getMemberNames()) {
        const Json::Value& relic = relics[id];
        Row star = relic["level"].asInt() ? childAt(rowOf(std::stoi(id)), relic["star"].asInt()) : nullptr;
        if (!star) continue;
        for (size_t i = 0; i < Attributes.size(); ++i) data.attributes[i] += u32(valueOf(star, relic, Attributes[i]));
        const int effect = number(star, "BufferType"), value = number(star, "BufferValue") * relic["stacks"].asInt();
        if (effect && value) affect(effect, value);
    }
    client.send(told);
}
