// Other looks of buildings: made from plans, improved with gilding, and put on and off at will.
#include "sample/server/Items.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Message;
using sample::Row;

namespace {

constexpr int OwnLook = 1;

// player["buildingSkins"]: {levels: {skin: level}, worn: {building: skin},
//                          talent: [type, side]}
Json::Value& skins(Client& client) { return client.player()["buildingSkins"]; }

template <class F>
void forEachLevel(F visit) {
    for (Row type : sample::table("BuildSkinUp"))
        for (Row row : type) visit(row, type->IntAttribute("TypeMark"));
}

Row levelOf(int skin, int level) {
    Row found = nullptr;
    forEachLevel([&](Row row, int) {
        if (row->IntAttribute("SkinId") == skin && row->IntAttribute("Lv") == level) found = row;
    });
    return found;
}

bool isOwnLook(int skin) {
    bool isOwn = false;
    forEachLevel([&](Row row, int mark) { isOwn |= row->IntAttribute("SkinId") == skin && mark == OwnLook; });
    return isOwn;
}

// 0: he hasn't got it
int levelHeld(Client& client, int skin) { return isOwnLook(skin) ? 1 : skins(client)["levels"][std::to_string(skin)].asInt(); }

bool pay(Client& client, const char* cost) {
    int kind = 0, item = 0, count = 0;
    return cost && sscanf(cost, "%d,%d,%d", &kind, &item, &count) == 3 && sample::takeItem(client, item, count);
}

void wear(Client& client, Row level) {
    skins(client)["worn"][level->Attribute("ID")] = level->IntAttribute("SkinId");
}

void sendLevel(Client& client, u16 id, Row level) {
    client.send(Message(id, 8).set<u16>(4, !level).set<u16>(6, level ? u16(level->IntAttribute("LvId")) : 0));
}

}  // namespace

ENTER(buildingSkins) {
    Message message(1351, 928);
    u16 levels = 0;
    forEachLevel([&](Row row, int) {
        if (levelHeld(client, row->IntAttribute("SkinId")) == row->IntAttribute("Lv"))
            message.set<u16>(24 + 2 * levels++, u16(row->IntAttribute("LvId")));
    });
    const Json::Value& worn = skins(client)["worn"];
    size_t at = 824;
    for (const std::string& building : worn.getMemberNames()) {
        const Row level = levelOf(worn[building].asInt(), levelHeld(client, worn[building].asInt()));
        if (!level) continue;
        message.set<u16>(at, u16(std::stoi(building))).set<u16>(at + 2, u16(level->IntAttribute("LvId")));
        at += 4;
    }
    const Json::Value& talent = skins(client)["talent"];
    if (!talent.isNull()) message.set<u16>(924, u16(talent[0].asUInt())).set<u16>(926, u16(talent[1].asUInt()));
    message.set<u8>(4, 1).set<u8>(5, u8((at - 824) / 4)).set<u16>(6, levels).set<i64>(8, std::stoll(client.user));
    client.send(message);
}

ANSWER(1352) {
    const int skin = request.get<u16>(8);
    Row first = levelHeld(client, skin) ? nullptr : levelOf(skin, 1);
    if (first && !pay(client, first->Attribute("ChangeRes"))) first = nullptr;
    if (first) {
        skins(client)["levels"][std::to_string(skin)] = 1;
        wear(client, first);
    }
    sendLevel(client, 1353, first);
}

ANSWER(1354) {
    const int skin = request.get<u16>(10);
    Row level = levelOf(skin, levelHeld(client, skin));
    if (!level || !level->Attribute("ID") || level->IntAttribute("ID") != request.get<u16>(8)) return;
    wear(client, level);
    client.send(Message(1355, 10).set<u16>(6, request.get<u16>(8)).set<u16>(8, u16(level->IntAttribute("LvId"))));
}

ANSWER(1356) {
    const int skin = request.get<u16>(8), held = levelHeld(client, skin);
    Row next = held && !isOwnLook(skin) ? levelOf(skin, held + 1) : nullptr;
    if (next && !pay(client, levelOf(skin, held)->Attribute("Resources"))) next = nullptr;
    if (next) skins(client)["levels"][std::to_string(skin)] = held + 1;
    sendLevel(client, 1357, next);
}

// One of the two skills that the levels of a series have unlocked
ANSWER(1358) {
    constexpr int Talents = 99;
    const int type = request.get<u16>(8), side = request.get<u16>(10);
    int levels = 0;
    forEachLevel([&](Row row, int mark) {
        if (mark == type && levelHeld(client, row->IntAttribute("SkinId")) == row->IntAttribute("Lv"))
            levels += row->IntAttribute("Lv");
    });
    const char* talent = side ? "Talen2" : "Talen1";
    bool isUnlocked = false;
    for (Row row : sample::findRow(sample::table("BuildSkinUp"), Talents, "Type"))
        isUnlocked |=
            row->IntAttribute("TypeMark") == type && row->IntAttribute("SumLv") <= levels && row->IntAttribute(talent);
    isUnlocked &= side < 2;
    if (isUnlocked) {
        Json::Value& chosen = skins(client)["talent"] = Json::arrayValue;
        chosen.append(type);
        chosen.append(side);
    }
    client.send(Message(1359, 10).set<u16>(4, !isUnlocked).set<u16>(6, u16(type)).set<u16>(8, u16(side)));
}
