// Heroes' other looks: made of silk, worn, tried on for a day, and improved.
#include "Classes/Net/NetCenter/HeroSkinHandler.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

std::vector<Row> allSkins() {
    std::vector<Row> all;
    for (Row group : sample::table("HeroSkin"))
        for (Row skin : group) all.push_back(skin);
    return all;
}

// Null for an id that the table does not have; callers that take an id from a request rely on that
// to refuse it.
Row skinRow(int id) {
    for (Row skin : allSkins())
        if (skin->IntAttribute("SkinId") == id) return skin;
    return nullptr;
}

// {id: {level, worn, until: of a look that is tried on, before: the hero's own look, which he then wears again}}
Json::Value& skins(Client& client) { return client.player()["skins"]; }

// Reads through const, because a plain [] would create an entry for the skin asked about, and it
// would then be listed among the player's looks. A look without an end, or with 0 as its end, is
// owned for good.
bool owns(Client& client, int id) {  // for good
    const Json::Value& skin = std::as_const(skins(client))[std::to_string(id)];
    return !skin.isNull() && !skin["until"].asInt64();
}

template <class Record>
void fillSkins(Client& client, Record& record) {
    for (const std::string& id : skins(client).getMemberNames()) {
        const Json::Value& skin = skins(client)[id];
        const i64 until = skin["until"].asInt64();
        // For an owned look until is 0, so the difference is negative and is raised to 0. The
        // client tells it from a look that has just run out by limited.
        record.skins({.seconds = i32(std::max<i64>(until - client.server.now(), 0)),
                      .skin = u16(std::stoi(id)),
                      .worn = skin["worn"].asBool(),
                      .limited = until > 0});
    }
}

void sendAll(Client& client) {
    constexpr u8 Owned = 1;
    Filled<MSG_RESP_UPDATE_HEROSKIN> told({.operation = Owned});
    fillSkins(client, *told);
    client.send(told);
}

void sendLevel(Client& client, int id, int result) {
    // Reads the level as it is kept now, so call this after raising it.
    const int level = skins(client)[std::to_string(id)]["level"].asInt();
    client.send(Filled<MSG_RESP_NEW_HEROSKINUP>({.skin = u16(id), .result = u8(result), .level = u8(level)}));
}

// Tells of heroes who now have another look.
void dress(Client& client) {
    Filled<MSG_RESP_UPDATE_HEROIDVIASKIN> news;
    for (Json::Value& hero : client.player()["heroes"]) {
        // The hero's base is itself the look he has at the moment. It is passed through lookOf()
        // and overwritten with the result, and heroes whose look stays the same are left out of
        // the message.
        const int look = sample::lookOf(client, hero["base"].asInt());
        if (look == hero["base"].asInt()) continue;
        hero["base"] = look;
        news->heroes({.hero = u16(hero["id"].asUInt()), .look = u16(look)});
    }
    if (news->count) client.send(news);
}

void wear(Client& client, int mark, const std::string& worn) {
    // Sets the mark on one look and clears it on the others with the same Mark, so at most one of
    // them is worn. A name that matches none, such as "0", takes them all off.
    for (const std::string& id : skins(client).getMemberNames())
        if (sample::number(skinRow(std::stoi(id)), "Mark") == mark) skins(client)[id]["worn"] = id == worn;
    dress(client);
}

// The look for good that a hero wears, or wore before he tried others on
std::string ownLook(Client& client, int mark) {
    // If the worn look is itself tried on, its before is handed on. Trying several in a row thus
    // still leads back to the look owned for good. Empty if nothing with this mark is worn.
    for (const std::string& id : skins(client).getMemberNames())
        if (skins(client)[id]["worn"].asBool() && sample::number(skinRow(std::stoi(id)), "Mark") == mark)
            return owns(client, std::stoi(id)) ? id : skins(client)[id]["before"].asString();
    return "";
}

// Takes back the looks that were tried on long enough.
std::vector<int> takeBack(Client& client) {
    std::vector<int> gone;
    for (const std::string& id : skins(client).getMemberNames()) {
        // A copy, as the entry is removed below and its fields are read after that. The names are
        // a copy as well, so removing entries does not disturb the loop.
        const Json::Value skin = skins(client)[id];
        const i64 until = skin["until"].asInt64();
        if (!until || until >= client.server.now()) continue;
        skins(client).removeMember(id);
        const std::string before = skin["before"].asString();
        // The earlier look returns only if the expired one was still being worn; otherwise the
        // player has chosen another since. isMember() keeps the access from creating an entry for
        // a look that is not there. The heroes themselves change when the caller runs dress().
        if (skin["worn"].asBool() && skins(client).isMember(before)) skins(client)[before]["worn"] = true;
        gone.push_back(std::stoi(id));
    }
    return gone;
}

}  // namespace

POWER(looks) {
    int power = 0;
    // Adds up GS over all levels reached, not just the last: with 10, 20 and 30 for levels 1 to 3,
    // a look at level 3 brings 60 and at level 2 brings 30.
    for (Row look : player["skins"].empty() ? nullptr : sample::table("SkinUp"))
        for (Row level : look)
            if (level->IntAttribute("Lv") <= player["skins"][look->Attribute("SkinId")]["level"].asInt())
                power += level->IntAttribute("GS");
    return power;
}

// Rows of the hero table, each with the row that shows the hero in this skin
static const std::map<int, int>& looksIn(Row skin) {
    // Each row is parsed once and kept by its address, so the table's rows must stay where they
    // are while the server runs. The map's values do not move when it grows, so the returned
    // references hold.
    static std::unordered_map<Row, std::map<int, int>> all;
    const auto [looks, isNew] = all.try_emplace(skin);
    if (isNew) looks->second = sample::pairsOf(skin, "Change0");
    return looks->second;
}

int sample::lookOf(Client& client, int base) {
    const Json::Value& owned = skins(client);
    // The base may already be a look, so it is first traced back to the plain hero. With a pair 10
    // to 110, base 110 gives 10; then the worn look is applied, giving 110 if this skin is worn
    // and 10 if not.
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

// The owner may be another player than the client who is told, so his looks are read from the
// server by name.
void sample::sendLooks(Client& client, const std::string& owner) {
    const Json::Value& looks = client.server.player(owner)["skins"];
    Filled<MSG_RESP_NEW_HEROSKINUP_INFO> levels({.isLast = true});
    levels->owner = std::stoll(owner);
    for (const std::string& id : looks.getMemberNames())
        levels->skins({.skin = u16(std::stoi(id)), .level = u8(looks[id]["level"].asUInt())});
    client.send(levels);
}

ENTER(skins) {
    // Expired looks go first and the heroes are dressed next, so that the list below no longer
    // holds what was taken back.
    takeBack(client);
    dress(client);
    Filled<MSG_RESP_HEROSKIN_INFO> all;
    fillSkins(client, *all);
    client.send(all);
    sample::sendLooks(client, client.user);
}

TICK(skins) {
    constexpr u8 Removed = 2;
    const std::vector<int> gone = takeBack(client);
    if (gone.empty()) return;
    Filled<MSG_RESP_UPDATE_HEROSKIN> told({.operation = Removed});
    for (int skin : gone) told->skins({.skin = u16(skin)});
    dress(client);
    client.send(told);
    sendAll(client);
}

ANSWER(MSG_REQUEST_HEROSKINEXCHANGE) {
    const int id = request.skin;
    Row skin = skinRow(id);
    // Taking the silk stands last, so nothing is taken for an unknown or owned skin. A look that
    // is merely tried on can be made.
    if (!skin || owns(client, id) || !takeItem(client, skin->IntAttribute("Item"), skin->IntAttribute("ItemNum")))
        return client.send(Filled<MSG_RESP_HEROSKIN_EXCHANGE>({.refused = true}));
    Json::Value& owned = skins(client)[std::to_string(id)];
    owned["level"] = 1;
    // Clearing the end turns a tried look into one for good; if it is being worn, it stays on.
    owned["until"] = 0;
    sendLevel(client, id, 0);
    sendAll(client);
    client.send(Filled<MSG_RESP_HEROSKIN_EXCHANGE>());
}

ANSWER(MSG_REQUEST_USEHEROSKIN) {
    enum { Wear, Try };
    // One field serves both modes: the skin's id to wear it, the item's id to try a look on.
    const int mode = request.mode, id = request.skinOrItem, mark = request.mark;
    std::string worn = std::to_string(id);
    const auto answer = [&](bool isRefused) { client.send(Filled<MSG_RESP_USE_HEROSKIN>({.result = isRefused})); };
    if (mode == Try) {
        Row skin = nullptr;
        // An item may stand in several rows, so the mark has to match too.
        for (Row row : allSkins())
            if (row->IntAttribute("TryItem") == id && row->IntAttribute("Mark") == mark) skin = row;
        if (!skin || owns(client, skin->IntAttribute("SkinId")) || !takeItem(client, id, 1)) return answer(true);
        worn = skin->Attribute("SkinId");
        Json::Value& tried = skins(client)[worn];
        tried["before"] = ownLook(client, mark);
        // Trying a look again adds to the time left: with now at 1000, an end at 1600 and 86400
        // seconds more, the new end is 88000. If the old end has passed, the time runs from now.
        tried["until"] =
            Json::Int64(std::max(tried["until"].asInt64(), client.server.now()) + skin->IntAttribute("TryItemTime"));
    } else if (id && !skins(client).isMember(worn)) {
        // Id 0 is let through and makes wear() take off what is worn with this mark.
        return answer(true);
    }
    wear(client, mark, worn);
    sendAll(client);
    answer(false);
}

// The next level's cost: resources up to kind 8, silk above.
ANSWER(MSG_REQUEST_HEROSKINUPGRADE) {
    constexpr int LastResource = 8;
    const int id = request.skin;
    Row skin = sample::findRow(sample::table("SkinUp"), id, "SkinId");
    if (!skin || !owns(client, id)) return;
    Json::Value& level = skins(client)[std::to_string(id)]["level"];
    Row next = sample::findRow(skin, level.asInt() + 1, "Lv");
    int money = 0, silk = 0, kind = 0, amount = 0, read = 0;
    // Walks through "kind,amount" pairs parted by semicolons; %n tells how far each pair reached.
    // "3,500;9,20" adds 500 to money, moves on 5 characters and the semicolon, then adds 20 to
    // silk and stops at the end of the text.
    for (const char* cost = next ? next->Attribute("Resources") : "";
         sscanf(cost, "%d,%d%n", &kind, &amount, &read) == 2; cost += read + (cost[read] == ';'))
        (kind > LastResource ? silk : money) += amount;
    // The money is checked, not yet paid, before the silk is taken, so a player short of money
    // keeps his silk. At the highest level there is no next row, and the request is refused with
    // the level unchanged.
    if (!next || client.player()["money"].asInt() < money || !takeItem(client, skin->IntAttribute("Item"), silk))
        return sendLevel(client, id, 1);
    pay(client, sample::Money, money, false);
    sample::addTo(level);
    sendLevel(client, id, 0);
}
