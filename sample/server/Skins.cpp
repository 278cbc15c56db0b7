// Heroes' other looks: made of silk, worn, tried on for a day, and improved.
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

std::vector<Row> allSkins() {
    std::vector<Row> all;
    for (Row group : sample::table("HeroSkin"))
        for (Row skin : group) all.push_back(skin);
    return all;
}

Row skinRow(int id) {
    for (Row skin : allSkins())
        if (skin->IntAttribute("SkinId") == id) return skin;
    return nullptr;
}

// {id: {level, worn, until: of a look that is tried on}}
Json::Value& skins(Client& client) { return client.player()["skins"]; }

bool owns(Client& client, int id) {  // for good
    const Json::Value& skin = std::as_const(skins(client))[std::to_string(id)];
    return !skin.isNull() && !skin["until"].asInt64();
}

size_t write(Client& client, Message& message, size_t at) {
    for (const std::string& id : skins(client).getMemberNames()) {
        const Json::Value& skin = skins(client)[id];
        const i64 until = skin["until"].asInt64();
        message.set<i32>(at, i32(std::max<i64>(until - client.server.now(), 0))).set<u16>(at + 4, u16(std::stoi(id)));
        message.set<u8>(at + 6, skin["worn"].asBool()).set<u8>(at + 7, until > 0);
        at += 8;
    }
    return skins(client).size();
}

void sendAll(Client& client) {
    Message message(3356, 1016);
    const size_t count = write(client, message, 8);
    client.send(message.set<u8>(4, 1).set<u8>(5, u8(count)));
}

void sendLevel(Client& client, int id, int result) {
    const int level = skins(client)[std::to_string(id)]["level"].asInt();
    client.send(Message(2165, 8).set<u16>(4, u16(id)).set<u8>(6, u8(result)).set<u8>(7, u8(level)));
}

// Heroes who are dressed otherwise than they were.
void dress(Client& client) {
    Message news(3357, 1016);
    u8 count = 0;
    for (Json::Value& hero : client.player()["heroes"]) {
        const int look = sample::lookOf(client, hero["base"].asInt());
        if (look == hero["base"].asInt()) continue;
        hero["base"] = look;
        news.set<u16>(6 + 4 * count, u16(hero["id"].asUInt())).set<u16>(8 + 4 * count, u16(look));
        ++count;
    }
    if (count) client.send(news.set<u8>(4, count));
}

void wear(Client& client, int mark, const std::string& worn) {
    for (const std::string& id : skins(client).getMemberNames())
        if (skinRow(std::stoi(id))->IntAttribute("Mark") == mark) skins(client)[id]["worn"] = id == worn;
    dress(client);
}

// What was tried on long enough.
std::vector<int> takeBack(Client& client) {
    std::vector<int> gone;
    for (const std::string& id : skins(client).getMemberNames()) {
        const i64 until = skins(client)[id]["until"].asInt64();
        if (!until || until >= client.server.now()) continue;
        skins(client).removeMember(id);
        gone.push_back(std::stoi(id));
    }
    return gone;
}

}  // namespace

// Rows of the hero table, each with the one that shows him in this skin
static const std::map<int, int>& looksIn(Row skin) {
    static std::unordered_map<Row, std::map<int, int>> all;
    const auto [looks, isNew] = all.try_emplace(skin);
    if (isNew) looks->second = sample::pairsOf(skin, "Change0");
    return looks->second;
}

int sample::lookOf(Client& client, int base) {
    const Json::Value& owned = skins(client);
    int plain = base;
    for (Row skin : allSkins())
        for (const auto& [hero, look] : looksIn(skin))
            if (look == base) plain = hero;
    for (Row skin : allSkins()) {
        const std::map<int, int>& looks = looksIn(skin);
        if (looks.contains(plain) && owned[skin->Attribute("SkinId")]["worn"].asBool()) return looks.at(plain);
    }
    return plain;
}

ENTER(skins) {
    takeBack(client);
    dress(client);
    Message all(3351, 1016), levels(2166, 1016);
    const size_t count = write(client, all, 24);
    client.send(all.set<i16>(4, i16(count)));
    size_t at = 24;
    for (const std::string& id : skins(client).getMemberNames()) {
        levels.set<u16>(at, u16(std::stoi(id))).set<u8>(at + 2, u8(skins(client)[id]["level"].asUInt()));
        at += 4;
    }
    client.send(levels.set<u16>(4, u16(count)).set<u16>(6, 1).set<i64>(16, std::stoll(client.user)));
}

TICK(skins) {
    constexpr u8 Removed = 2;
    const std::vector<int> gone = takeBack(client);
    if (gone.empty()) return;
    Message message(3356, 1016);
    message.set<u8>(4, Removed).set<u8>(5, u8(gone.size()));
    for (size_t i = 0; i < gone.size(); ++i) message.set<u16>(12 + 8 * i, u16(gone[i]));
    dress(client);
    client.send(message);
}

ANSWER(3352) {
    const int id = request.get<u16>(8);
    Row skin = skinRow(id);
    Message answer(3353, 8);
    if (!skin || owns(client, id) || !takeItem(client, skin->IntAttribute("Item"), skin->IntAttribute("ItemNum")))
        return client.send(answer.set<u8>(7, 1));
    Json::Value& owned = skins(client)[std::to_string(id)];
    owned["level"] = 1;
    owned["until"] = 0;
    sendLevel(client, id, 0);
    sendAll(client);
    client.send(answer);
}

ANSWER(3354) {
    enum { Wear, Try };
    const int mode = request.get<u8>(8), id = request.get<u16>(10), mark = request.get<u16>(12);
    std::string worn = std::to_string(id);
    Message answer(3355, 6);
    if (mode == Try) {
        Row skin = nullptr;
        for (Row row : allSkins())
            if (row->IntAttribute("TryItem") == id && row->IntAttribute("Mark") == mark) skin = row;
        if (!skin || owns(client, skin->IntAttribute("SkinId")) || !takeItem(client, id, 1))
            return client.send(answer.set<u8>(4, 1));
        worn = skin->Attribute("SkinId");
        skins(client)[worn]["until"] = client.server.now() + skin->IntAttribute("TryItemTime");
    } else if (id && !skins(client).isMember(worn)) {
        return client.send(answer.set<u8>(4, 1));
    }
    wear(client, mark, worn);
    sendAll(client);
    client.send(answer);
}

// The next level's cost: resources up to kind 8, silk above.
ANSWER(2164) {
    constexpr int LastResource = 8;
    const int id = request.get<u16>(8);
    Row skin = sample::findRow(sample::table("SkinUp"), id, "SkinId");
    if (!skin || !owns(client, id)) return;
    Json::Value& level = skins(client)[std::to_string(id)]["level"];
    Row next = sample::findRow(skin, level.asInt() + 1, "Lv");
    int money = 0, silk = 0, kind = 0, amount = 0, read = 0;
    for (const char* cost = next ? next->Attribute("Resources") : "";
         sscanf(cost, "%d,%d%n", &kind, &amount, &read) == 2; cost += read + (cost[read] == ';'))
        (kind > LastResource ? silk : money) += amount;
    if (!next || client.player()["money"].asInt() < money || !takeItem(client, skin->IntAttribute("Item"), silk))
        return sendLevel(client, id, 1);
    pay(client, sample::Money, money, false);
    sample::addTo(level);
    sendLevel(client, id, 0);
}
