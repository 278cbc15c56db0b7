#include "sample/server/Beginners.h"

#include "sample/server/Table.h"

int sample::beginnersBonus(const Json::Value& player, const char* kind) {
    constexpr int CityCentre = 1;
    int level = 0;
    for (const Json::Value& building : player["buildings"])
        if (building["base"].asInt() == CityCentre) level = building["level"].asInt();
    Row row = findRow(table("WorldBonus"), level, "CenterLevel");
    return row && row->IntAttribute("Show") == 1 ? row->IntAttribute(kind) : 0;
}
