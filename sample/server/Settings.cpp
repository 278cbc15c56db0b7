// A new player's name, the answers to the first questions, and the gifts for rating and updating the game.
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/Net/NetCenter/RoleHandler.h"
#include "sample/server/Operations.h"
#include "sample/server/Presents.h"
#include "sample/server/Profiles.h"
#include "sample/server/Published.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;

ROLE(settings) {
    const Json::Value& player = client.player();
    role.rated = player["rated"].asBool();
    role.guardianState = u8(player["guardian"].asUInt());
}

// ---- the player's name

ANSWER(MSG_REQUEST_CREATEROLE) {
    enum { Named, Refused, Taken = 4 };
    const std::string name = request.name();
    const sample::E_Name problem = sample::checkName(client.server, client.user, name);
    const bool isFine = !problem && PlainText(client.player()["name"].asString()).empty();
    if (isFine) sample::setName(client, name);
    const u8 result = isFine ? Named : problem == sample::Name_Taken ? Taken : Refused;
    Filled<MSG_RESP_CREATEROLE> told({.result = result});
    told->name(name);
    client.send(told);
}

// ---- whether others may copy the layout of the player's city

ANSWER(MSG_REQUEST_UPDATEOPTSWITCH) { client.player()["isModel"] = request.on != 0; }

// ---- the consent of a guardian

OPERATION(13) { client.player()["guardian"] = u32(numbers[0]); }

// ---- when the city's layouts were stored elsewhere

static void tellBackup(Client& client) {
    const Json::Value& backup = client.player()["backup"];
    client.send(Filled<MSG_RESP_BUILDINGBACKTIME>({.day = i32(backup[0].asUInt()), .second = i32(backup[1].asUInt())}));
}

ANSWER(MSG_REQUEST_BUILDINGBACKTIMELONG) {
    const time_t now = client.server.now();
    const tm* day = gmtime(&now);
    if (!request.onlyAsks) {
        client.player()["backup"][0] = (day->tm_year + 1900) * 10000 + (day->tm_mon + 1) * 100 + day->tm_mday;
        client.player()["backup"][1] = int(now % 86400);
    }
    tellBackup(client);
}

// ---- gifts

ANSWER(1966) {
    Json::Value& rated = client.player()["rated"];
    const bool isKnown = rated.asBool();
    if (!isKnown) award(client, sample::goods(sample::table("CashReward")->FirstChildElement()->Attribute("Score")));
    rated = true;
    client.send(Filled<MSG_RESP_APPRATINGREWARD>({.known = isKnown}));
}

// Gives the gift for a new version, if one was announced: once for each version.
ANSWER(MSG_REQUEST_VERSIONREWARD) {
    tinyxml2::XMLDocument configuration;
    sample::configure(client.server, configuration);
    const std::string version = sample::textOf(configuration, "Update", "version");
    Json::Value& rewarded = client.player()["rewardedVersion"];
    if (version.empty() || Version_StrToInt(request.version()) < Version_StrToInt(version)) return;
    if (Version_StrToInt(rewarded.asString()) >= Version_StrToInt(version)) return;
    rewarded = version;
    std::istringstream gifts(sample::textOf(configuration, "Update", "VersionReward"));
    for (std::string gift; std::getline(gifts, gift, ';');)
        if (int item, count; sscanf(gift.c_str(), "%d,%d", &item, &count) == 2)
            award(client, {{GoodsKind::Item, item, count}});
}
