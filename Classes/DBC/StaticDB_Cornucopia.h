// The horn of plenty: tasks that fill its boxes.
#pragma once
#include "xml/XmlRow.h"

struct T_CornucopiaTask {
    i32 Type = xml("Type");
    i32 TextID = xml("TextID");
    i32 P1 = xml("P1");
    i32 Exp = xml("Exp");  // in percent
};

namespace StaticDB {

const std::vector<T_CornucopiaTask>& GetCornucopiaTasks();

}  // namespace StaticDB
