// The server's own tables. Their rows are read as the game's records, so that a column has one name on both sides:
//   const SoulArmsSkillInfo& skill = as<SoulArmsSkillInfo>(findRow(table("SoularmsSkill"), id));
#pragma once
#include <tinyxml2.h>

#include "xml/XmlRow.h"

namespace sample {

using Row = const tinyxml2::XMLElement*;

Row table(const std::string& name);                               // the root of kq_data/NAME.xml
int number(Row row, const char* attribute);                       // 0: there is no such attribute, or no row
Row findRow(Row parent, int id, const char* attribute = "Id");    // a child, or null
std::map<int, int> pairsOf(Row row, const char* attribute);       // from "1,2;4,3"
std::vector<int> numbersOf(Row row, const char* attribute);       // from "1,2,4", or parted by ";"
std::vector<Row> rowsOf(Row parent, const char* name = nullptr);  // all children, or those with this name

int positionOf(Row row);  // among its parent's children, from 1

// A row is read once. No row gives a record without values.
template <class T>
const T& as(Row row) {
    static std::unordered_map<Row, T> records;
    const auto [record, isNew] = records.try_emplace(row);
    if (row && isNew) record->second = Read<T>({row, positionOf(row)});
    return record->second;
}

}  // namespace sample

// As with the game's XmlRow, a row is the range of its children: for (Row hero : table("Hero")). A null one is empty.
namespace tinyxml2 {

struct Children {
    const XMLElement* at;
    const XMLElement* operator*() const { return at; }
    void operator++() { at = at->NextSiblingElement(); }
    bool operator!=(const Children& other) const { return at != other.at; }
};
inline Children begin(const XMLElement* row) { return {row ? row->FirstChildElement() : nullptr}; }
inline Children end(const XMLElement*) { return {nullptr}; }

}  // namespace tinyxml2
