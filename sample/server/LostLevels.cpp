/*
 * Holds the saved building and soldier levels of all players against the tables, and prints a line
 * to stderr for each level without a row. The world itself is only read.
 */
#include "sample/server/LostLevels.h"

#include "sample/server/Table.h"

void sample::tellLostLevels(const Server& server) {
    // A set, so that a level which many players share is reported once.
    std::set<std::tuple<std::string, int, int>> lost;
    const auto check = [&](const char* name, int id, int level) {
        Row all = table(name);
        // Level 0 needs no row, and a table that is missing altogether is passed over here.
        if (all && level > 0 && !findRow(findRow(all, id), level, "Lvl")) lost.insert({name, id, level});
    };
    for (const Json::Value& player : server.state["players"]) {
        for (const Json::Value& building : player["buildings"])
            check("Building", building["base"].asInt(), building["level"].asInt());
        for (const std::string& soldier : player["soldierLevels"].getMemberNames())
            check("Soldier", std::stoi(soldier), player["soldierLevels"][soldier].asInt());
    }
    for (const auto& [name, id, level] : lost)
        fprintf(stderr,
                "server: players have Id=\"%d\" at level %d, for which kq_data/%s.xml has no row: what needs it is "
                "refused\n",
                id, level, name.c_str());
}
