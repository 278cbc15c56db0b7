#pragma once
#include "xml/XmlRow.h"

// How letters of a kind are worded.
struct T_EmailInfo {
    i32 ID = xml("ID");
    i32 Type = xml("Type");
    i32 Title = xml("Title");  // texts; 0: the letter has its own
    i32 Content = xml("Content");
    i32 Param = xml("Param");    // the text in the place of "%{0}"; 0: it stays
    i32 Param2 = xml("Param2");  // of "%{1}"
};

namespace StaticDB {

const T_EmailInfo* GetEmailInfoByType(int type);  // does not load the table

}  // namespace StaticDB
