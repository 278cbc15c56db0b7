/*
 * Keeps the pages of pictures by ID, emptying the table before a read so that pages dropped from
 * the file don't linger.
 */
#include "Classes/DBC/StaticDB_Emoticon.h"

#include "Classes/DBC/Table.h"

static Table<&T_EmoticonTab::ID> s_tabs;
static DataFile _loadEmoticonTab("kq_data/Emoticon.xml", [](XmlRow root) {
    s_tabs.clear();
    s_tabs.read(root);
});

const std::map<u8, T_EmoticonTab>& StaticDB::GetMapEmoticonTab() { return _loadEmoticonTab(s_tabs); }
