// Skins of buildings: made from plans, improved with gilding, and put on and off at will.
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// Tracks which look each building wears and how far the player has raised each skin, and answers
// the requests that change this. The table BuildSkinUp holds the levels, and forEachLevel is the
// walk over it that finding, counting and telling share. A purchase looks up the row, pays, and
// only then writes to the player's record; a row that turns null on the way stands for a refusal
// and reaches the client as such.
constexpr int OwnLook = 1;

// player["buildingSkins"]: {levels: {skin: level}, worn: {building: skin},
//                          talent: [type, side]}
Json::Value& skins(Client& client) { return client.player()["buildingSkins"]; }

template <class F>
void forEachLevel(F visit) {
    for (Row type : sample::rowsOf(sample::table("BuildSkinUp"), "Type"))  // talents are no levels
        for (Row row : type) visit(row, type->IntAttribute("TypeMark"));
}

// Null if the table has no such level, which is how callers notice an unknown skin or one already
// at its top.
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

// 0: the player doesn't own the look
int levelHeld(Client& client, int skin) {
    // Own looks count as held at level 1 without being written to the levels, so they cost nothing
    // and add no power.
    return isOwnLook(skin) ? 1 : skins(client)["levels"].get(std::to_string(skin), 0).asInt();
}

// The cost reads "kind,item,count", and the kind is not looked at. A missing or malformed cost
// returns false before any item is taken.
bool pay(Client& client, const char* cost) {
    int kind = 0, item = 0, count = 0;
    return cost && sscanf(cost, "%d,%d,%d", &kind, &item, &count) == 3 && sample::takeItem(client, item, count);
}

// There is one entry for each building, so a new skin replaces the old one.
void wear(Client& client, Row level) { skins(client)["worn"][level->Attribute("ID")] = level->IntAttribute("SkinId"); }

template <u16 Id>
void sendLevel(Client& client, Row level) {
    client.send(Filled<MSG_RESP_BUILD_SKIN_LEVEL, Id>(
        {.result = !level, .level = level ? u16(level->IntAttribute("LvId")) : u16(0)}));
}

}  // namespace

POWER(buildingLooks) {
    int power = 0;
    const Json::Value& levels = player["buildingSkins"]["levels"];
    for (const std::string& skin : levels.getMemberNames())
        power += sample::number(levelOf(std::stoi(skin), levels[skin].asInt()), "GS");
    return power;
}

ENTER(buildingSkins) {
    Filled<MSG_RESP_BUILD_SKIN_INFO> told({.full = 1, .owner = std::stoll(client.user)});
    forEachLevel([&](Row row, int) {
        if (levelHeld(client, row->IntAttribute("SkinId")) == row->IntAttribute("Lv"))
            told->levels(u16(row->IntAttribute("LvId")));
    });
    const Json::Value& worn = skins(client)["worn"];
    for (const std::string& building : worn.getMemberNames()) {
        const Row level = levelOf(worn[building].asInt(), levelHeld(client, worn[building].asInt()));
        if (level) told->bound({.key = u16(std::stoi(building)), .level = u16(level->IntAttribute("LvId"))});
    }
    const Json::Value& talent = skins(client)["talent"];
    if (!talent.isNull()) {
        told->talentType = u16(talent[0].asUInt());
        told->talentSide = u16(talent[1].asUInt());
    }
    client.send(told);
}

ANSWER(MSG_REQUEST_BUILDSKINEXCHANGE) {
    const int skin = request.skin;
    // Null from the start for a skin that is held already, so nobody pays twice.
    Row first = levelHeld(client, skin) ? nullptr : levelOf(skin, 1);
    if (first && !pay(client, first->Attribute("ChangeRes"))) first = nullptr;
    if (first) {
        skins(client)["levels"][std::to_string(skin)] = 1;
        wear(client, first);
    }
    sendLevel<1353>(client, first);
}

ANSWER(MSG_REQUEST_BUILDSKINSWITCH) {
    const int skin = request.skin;
    Row level = levelOf(skin, levelHeld(client, skin));
    // The skin must belong to the building that was named; otherwise there is no answer.
    if (!level || level->IntAttribute("ID") != request.baseId) return;
    wear(client, level);
    client.send(
        Filled<MSG_RESP_BUILD_SKIN_SWITCH>({.building = request.baseId, .level = u16(level->IntAttribute("LvId"))}));
}

ANSWER(MSG_REQUEST_BUILDSKININTENSIFY) {
    const int skin = request.skin, held = levelHeld(client, skin);
    Row next = held && !isOwnLook(skin) ? levelOf(skin, held + 1) : nullptr;
    // The price of a step stands in the row of the level being left: going from 2 to 3 costs the
    // Resources of level 2.
    if (next && !pay(client, levelOf(skin, held)->Attribute("Resources"))) next = nullptr;
    if (next) skins(client)["levels"][std::to_string(skin)] = held + 1;
    sendLevel<1357>(client, next);
}

// The player chooses one of the two skills that the levels of a series have unlocked.
ANSWER(MSG_REQUEST_BUILDSKINSELECT) {
    constexpr int Talents = 99;
    const int type = request.skin, side = request.skill;
    int levels = 0;
    // Sums the held levels of the series: skins at 3 and 2 make 5, which opens a talent with SumLv
    // 5 but not one with 6.
    forEachLevel([&](Row row, int mark) {
        if (mark == type && levelHeld(client, row->IntAttribute("SkinId")) == row->IntAttribute("Lv"))
            levels += row->IntAttribute("Lv");
    });
    const char* talent = side ? "Talen2" : "Talen1";
    bool isUnlocked = false;
    for (Row row : sample::findRow(sample::table("BuildSkinUp"), Talents, "Type"))
        isUnlocked |=
            row->IntAttribute("TypeMark") == type && row->IntAttribute("SumLv") <= levels && row->IntAttribute(talent);
    // Any side but 0 was read as Talen2 above, so larger numbers are ruled out here.
    isUnlocked &= side < 2;
    if (isUnlocked) {
        Json::Value& chosen = skins(client)["talent"] = Json::arrayValue;
        chosen.append(type);
        chosen.append(side);
    }
    client.send(
        Filled<MSG_RESP_BUILD_SKIN_SELECT_SKILL>({.result = !isUnlocked, .skill = u16(type), .value = u16(side)}));
}
