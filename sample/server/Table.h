#pragma once
#include <tinyxml2.h>

namespace sample {

using Row = const tinyxml2::XMLElement*;

Row table(const std::string& name);                             // the root of kq_data/NAME.xml
int number(Row row, const char* attribute);                     // 0 where there is none, or no row
Row findRow(Row parent, int id, const char* attribute = "Id");  // a child, or null
std::map<int, int> pairsOf(Row row, const char* attribute);     // from "1,2;4,3"
std::vector<int> numbersOf(Row row, const char* attribute);     // from "1,2,4", or parted by ";"

}  // namespace sample
