/*
 * Hands out the tips' text ids in the file's order, reading the table first.
 */
#include "Classes/DBC/StaticDB_Tips.h"

#include "Classes/DBC/Table.h"

static std::vector<i32> s_tips;
static DataFile _loadTipsConfig("kq_data/Tips.xml", [](XmlRow root) {
    for (XmlRow tip : root) s_tips.push_back(tip("TxtID"));
});

const std::vector<i32>& StaticDB::GetTips() { return _loadTipsConfig(s_tips); }
