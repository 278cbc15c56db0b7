#pragma once
#include "xml/XmlRow.h"

// The texts for letters of one kind.
struct T_EmailInfo {
    i32 ID = xml("ID");
    i32 Type = xml("Type");
    i32 Title = xml("Title");  // text ids; 0: the letter has a text of its own
    i32 Content = xml("Content");
    i32 Param = xml("Param");    // the text that replaces "%{0}"; 0: "%{0}" stays
    i32 Param2 = xml("Param2");  // the text that replaces "%{1}"
};

namespace StaticDB {

const T_EmailInfo* GetEmailInfoByType(int type);  // does not load the table

}  // namespace StaticDB
