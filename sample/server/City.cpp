// The city: its buildings are made, upgraded, moved and emptied here, by the rules of the game's own tables.
#include <tinyxml2.h>

#include "Folders.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Message;
using enum sample::E_Kind;

namespace {

struct Level {
    i32 seconds = 0, money = 0, crystal = 0, hourly = 0, capacity = 0;
};

// By building and level, from 1
const std::vector<Level>& levelsOf(int base) {
    static const auto all = [] {
        std::map<int, std::vector<Level>> buildings;
        tinyxml2::XMLDocument file;
        file.LoadFile(BUILD_DIR "/content/kq_data/Building.xml");
        const auto* root = file.RootElement();
        for (auto* building = root ? root->FirstChildElement("Building") : nullptr; building;
             building = building->NextSiblingElement("Building"))
            for (auto* level = building->FirstChildElement("Level"); level; level = level->NextSiblingElement("Level"))
                buildings[building->IntAttribute("Id")].push_back(
                    {level->IntAttribute("Upgrade_Time"), level->IntAttribute("Upgrade_Gold"),
                     level->IntAttribute("Upgrade_Crystal"), level->IntAttribute("Resource_Productivity"),
                     level->IntAttribute("Resources_Stored")});
        return buildings;
    }();
    static const std::vector<Level> none;
    const auto found = all.find(base);
    return found == all.end() ? none : found->second;
}

const Level* levelOf(int base, int level) {
    const std::vector<Level>& levels = levelsOf(base);
    return level >= 1 && level <= static_cast<int>(levels.size()) ? &levels[level - 1] : nullptr;
}

enum E_Building { CityCentre = 1, HeroAltar, Barracks, MoneyMine, CrystalMine, MoneyStorage, CrystalStorage };
// ---- buildings: {id, base, level, x, y, done: when its work ends, stored, since: when that was counted}

Json::Value* find(Client& client, int id) {
    for (Json::Value& building : client.player()["buildings"])
        if (building["id"].asInt() == id) return &building;
    return nullptr;
}

i32 secondsLeft(Client& client, const Json::Value& building) {
    return building["done"].asInt64() ? std::max<i32>(building["done"].asInt64() - client.server.now(), 1) : 0;
}

int stored(Client& client, const Json::Value& building) {
    constexpr int Hour = 3600;
    const Level* level = levelOf(building["base"].asInt(), building["level"].asInt());
    if (!level || !level->hourly) return 0;
    const i64 seconds = client.server.now() - building["since"].asInt64();
    return static_cast<int>(
        std::min<i64>(building["stored"].asInt() + seconds * level->hourly / Hour, level->capacity));
}

void settle(Client& client, Json::Value& building) {
    building["stored"] = stored(client, building);
    building["since"] = Json::Int64(client.server.now());
}

Json::Value& add(Client& client, int base, int x, int y) {
    Json::Value& all = client.player()["buildings"];
    int id = 1;
    for (const Json::Value& other : all) id = std::max(id, other["id"].asInt() + 1);
    Json::Value building;
    building["id"] = id;
    building["base"] = base;
    building["x"] = x;
    building["y"] = y;
    building["level"] = 1;
    building["done"] = Json::Int64(0);
    building["since"] = Json::Int64(client.server.now());
    return all.append(building);
}

// Trees (101 to 106), rocks (107 to 109) and what else grows (110 to 113) until somebody clears it.
constexpr struct {
    int base, x, y;
} Wild[] = {{101, 13, 23}, {102, 15, 17}, {104, 11, 19}, {110, 15, 27}, {103, 19, 11}, {107, 23, 13}, {104, 27, 7},
            {105, 29, 9},  {112, 33, 15}, {101, 37, 5},  {108, 43, 13}, {106, 51, 17}, {111, 49, 23}, {105, 53, 23},
            {104, 55, 27}, {101, 53, 33}, {109, 55, 41}, {102, 51, 47}, {110, 43, 51}, {104, 47, 53}, {105, 41, 55},
            {103, 35, 51}, {113, 31, 47}, {101, 27, 53}, {107, 23, 51}, {106, 17, 45}, {112, 13, 39}, {104, 7, 35},
            {105, 5, 29},  {111, 9, 27},  {103, 3, 47},  {101, 7, 55},  {102, 55, 5},  {104, 59, 11}, {108, 19, 59}};

void found(Client& client) {
    constexpr struct {
        int base, x, y;
    } Start[] = {{CityCentre, 27, 27},  {HeroAltar, 37, 27},    {Barracks, 37, 35},       {MoneyMine, 27, 37},
                 {CrystalMine, 19, 19}, {MoneyStorage, 27, 19}, {CrystalStorage, 35, 19}, {31, 45, 27}};
    Json::Value& player = client.player();
    for (const auto& [base, x, y] : Start) add(client, base, x, y);
    for (int i = 0; i < 8; ++i) add(client, 34, 46, 34 + 2 * i);
    for (const auto& [base, x, y] : Wild) add(client, base, x, y);
    player["money"] = player["crystal"] = 4000;
    player["credit"] = 300;
}

void tell(Client& client, const Json::Value& building) {
    client.send(Message(1301, 24)
                    .set<u32>(4, building["base"].asUInt())
                    .set<i32>(8, building["level"].asInt() - 1)
                    .set<u32>(12, building["id"].asUInt())
                    .set<i32>(16, secondsLeft(client, building))
                    .set<u16>(20, building["x"].asUInt())
                    .set<u16>(22, building["y"].asUInt()));
}

void complete(Client& client, Json::Value& building) {
    settle(client, building);
    building["done"] = Json::Int64(0);
    building["level"] = building["level"].asInt() + 1;
    client.send(Message(1304, 8).set<u32>(4, building["id"].asUInt()));
}

void erase(Client& client, int id) {
    Json::Value left(Json::arrayValue);
    for (const Json::Value& building : client.player()["buildings"])
        if (building["id"].asInt() != id) left.append(building);
    client.player()["buildings"] = left;
}

// Sometimes there is starlight under it.
void clear(Client& client, int id) {
    const int found = id % 3 == 0 ? 2 : 0;
    if (found) change(client, Credit, found);
    erase(client, id);
    client.send(Message(1327, 12).set<i32>(4, id).set<i32>(8, found));
}

// False: it can't be paid, or there is no such level.
bool startWork(Client& client, int base, int level, bool withCredit, i32& seconds) {
    const Level* next = levelOf(base, level);
    if (!next) return false;
    const sample::E_Kind kind = next->money ? Money : Crystal;
    if (!pay(client, kind, next->money ? next->money : next->crystal, withCredit)) return false;
    seconds = next->seconds;
    return true;
}

}  // namespace

ENTER(city) {
    if (client.player()["buildings"].empty()) found(client);
    constexpr int AtOnce = 63;
    const Json::Value& all = client.player()["buildings"];
    for (Json::ArrayIndex first = 0; first == 0 || first < all.size(); first += AtOnce) {
        const auto count = std::min<Json::ArrayIndex>(AtOnce, all.size() - first);
        Message message(1303, 1024);
        message.set<u16>(4, first + count == all.size()).set<i16>(6, i16(count)).set<i64>(8, std::stoll(client.user));
        for (Json::ArrayIndex i = 0; i < count; ++i) {
            const Json::Value& building = all[first + i];
            const size_t at = 16 + 16 * i;
            message.set<i32>(at, secondsLeft(client, building)).set<i32>(at + 4, stored(client, building));
            message.set<u16>(at + 8, building["x"].asUInt()).set<u16>(at + 10, building["y"].asUInt());
            message.set<u16>(at + 12, building["id"].asUInt()).set<u8>(at + 14, building["base"].asUInt());
            message.set<i8>(at + 15, i8(building["level"].asInt() - 1));
        }
        client.send(message);
    }
}

TICK(city) {
    std::vector<int> cleared;
    for (Json::Value& building : client.player()["buildings"]) {
        if (!building["done"].asInt64() || building["done"].asInt64() > client.server.now()) continue;
        building["clearing"].asBool() ? cleared.push_back(building["id"].asInt()) : complete(client, building);
    }
    for (int id : cleared) clear(client, id);
}

// A new building, or the next level of one.
ANSWER(1300) {
    const int id = request.get<i32>(12);
    const bool withCredit = request.get<u32>(20);
    i32 seconds = 0;
    if (id < 0) {
        const int base = request.get<i32>(8);
        if (!startWork(client, base, 1, withCredit, seconds)) return;
        Json::Value& building = add(client, base, request.get<u16>(16), request.get<u16>(18));
        if (seconds) building["level"] = 0;
        if (seconds) building["done"] = Json::Int64(client.server.now() + seconds);
        return tell(client, building);
    }
    Json::Value* building = find(client, id);
    if (!building || (*building)["done"].asInt64()) return;
    const int level = (*building)["level"].asInt();
    if (!startWork(client, (*building)["base"].asInt(), level + 1, withCredit, seconds)) return;
    settle(client, *building);
    if (seconds)
        (*building)["done"] = Json::Int64(client.server.now() + seconds);
    else
        (*building)["level"] = level + 1;
    tell(client, *building);
}

ANSWER(1313) {
    Json::Value* building = find(client, request.get<i32>(16));
    if (!building) return;
    (*building)["x"] = request.get<u16>(20);
    (*building)["y"] = request.get<u16>(22);
    client.send(Message(1314, 20)
                    .set<u32>(4, request.get<u32>(16))
                    .set<u16>(16, request.get<u16>(20))
                    .set<u16>(18, request.get<u16>(22)));
}

ANSWER(1305) {
    const int id = request.get<i32>(8);
    Json::Value* building = find(client, id);
    if (!building || !(*building)["done"].asInt64()) return;
    (*building)["done"] = Json::Int64(0);
    (*building)["clearing"] = false;
    if ((*building)["level"].asInt() == 0) erase(client, id);
    client.send(Message(1306, 9).set<u32>(4, id));
}

// Something wild is cleared away.
ANSWER(1325) {
    Json::Value* building = find(client, request.get<i32>(8));
    if (!building || (*building)["done"].asInt64()) return;
    i32 seconds = 0;
    if (!startWork(client, (*building)["base"].asInt(), 1, request.get<u32>(12), seconds)) return;
    (*building)["clearing"] = true;
    (*building)["done"] = Json::Int64(client.server.now() + seconds);
    client.send(Message(1326, 12).set<u32>(4, request.get<u32>(8)).set<i32>(8, seconds));
}

// At once, for nothing in its last minutes.
ANSWER(1311) {
    constexpr int FreeSeconds = 300, SecondsOfCredit = 60;
    Json::Value* building = find(client, request.get<i32>(8));
    if (!building || !(*building)["done"].asInt64()) return;
    const int left = secondsLeft(client, *building) - FreeSeconds;
    const int price = left > 0 ? left / SecondsOfCredit + 1 : 0;
    if (pay(client, Credit, price, false)) complete(client, *building);
}

ANSWER(1319) {
    Json::Value* building = find(client, request.get<i32>(8));
    if (!building) return;
    const int gain = stored(client, *building);
    (*building)["stored"] = 0;
    (*building)["since"] = Json::Int64(client.server.now());
    if (gain) change(client, (*building)["base"].asInt() == MoneyMine ? Money : Crystal, gain);
    client.send(Message(1320, 12).set<u32>(4, request.get<u32>(8)));
}

ANSWER(1333) {
    Message answer(1334, 1024);
    int count = 0;
    for (u32 i = 0; i < std::min(request.get<u32>(8), 100u); ++i) {
        const u16 id = request.get<u16>(12 + 2 * i);
        Json::Value* wall = find(client, id);
        i32 seconds = 0;
        if (!wall ||
            !startWork(client, (*wall)["base"].asInt(), (*wall)["level"].asInt() + 1, request.get<u8>(212), seconds))
            continue;
        (*wall)["level"] = (*wall)["level"].asInt() + 1;
        answer.set<u16>(8 + 2 * count++, id);
    }
    client.send(answer.set<i32>(4, count));
}
