/*
 * Reads Mail.xml into a table that finds a letter's texts by Type, not by ID.
 */
#include "Classes/DBC/StaticDB_Mail.h"

#include "Classes/DBC/Table.h"

static Table<&T_EmailInfo::Type> s_letters;
static DataFile _loadMailInfo("kq_data/Mail.xml", [](XmlRow root) { s_letters.read(root); });

const T_EmailInfo* StaticDB::GetEmailInfoByType(int type) { return s_letters[type]; }
