/*
 * Gathers one XML file into a single object: the root's attributes fill its numbers, and each
 * section's Type decides which list gets the section's rows.
 */
#include "Classes/DBC/StaticDB_DreamLand.h"

#include "Classes/DBC/Table.h"

static T_DreamLand s_dreamLand;

template <class T>
static void add(std::vector<T>& rows, XmlRow section) {
    for (XmlRow row : section) rows.push_back(Read<T>(row));
}

static DataFile _loadDreamLandConfig("kq_data/Dreamland.xml", [](XmlRow root) {
    enum { ItemRewards = 1, Atlas, Shop, Items };
    // The assignment resets all four lists, so it must come before the sections are added.
    s_dreamLand = Read<T_DreamLand>(root);
    for (XmlRow section : root) {
        const int type = section("Type");
        if (type == ItemRewards) add(s_dreamLand.itemRewards, section);
        if (type == Atlas) add(s_dreamLand.atlas, section);
        if (type == Shop) add(s_dreamLand.shop, section);
        if (type == Items) add(s_dreamLand.items, section);
    }
});

const T_DreamLand& StaticDB::GetDreamLandConfig() { return _loadDreamLandConfig(s_dreamLand); }
