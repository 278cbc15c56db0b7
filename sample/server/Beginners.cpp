/*
 * Judges beginners by their highest Base_City level: its table row gives a bonus where Show is 1,
 * and below level 3 they are left in peace.
 */
#include "sample/server/Beginners.h"

#include "sample/server/City.h"
#include "sample/server/Table.h"

int sample::beginnersBonus(const Json::Value& player, const char* kind) {
    Row row = findRow(table("WorldBonus"), highestLevel(player, Base_City), "CenterLevel");
    return row && row->IntAttribute("Show") == 1 ? row->IntAttribute(kind) : 0;
}

bool sample::isLeftInPeace(const Json::Value& player) {
    constexpr int SmallestCentre = 3;
    return highestLevel(player, Base_City) < SmallestCentre;
}
