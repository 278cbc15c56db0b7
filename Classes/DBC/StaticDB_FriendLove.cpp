/*
 * Reads the limits on hearts and the dial's costs from the file's root into one static that
 * callers share.
 */
#include "Classes/DBC/StaticDB_FriendLove.h"

#include "Classes/DBC/Table.h"

static StaticDB::FriendLoveSettings s_settings;
static DataFile _loadFriendLove("kq_data/FLove.xml",
                                [](XmlRow root) { s_settings = Read<StaticDB::FriendLoveSettings>(root); });

const StaticDB::FriendLoveSettings& StaticDB::GetFriendLoveSettings() { return _loadFriendLove(s_settings); }
