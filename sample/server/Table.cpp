#include "sample/server/Table.h"

#include <sstream>

#include "Folders.h"
#include "engine/Std.h"

sample::Row sample::table(const std::string& name) {
    static std::map<std::string, tinyxml2::XMLDocument> files;
    const auto [file, isNew] = files.try_emplace(name);
    if (isNew) file->second.LoadFile((BUILD_DIR "/content/kq_data/" + name + ".xml").c_str());
    return file->second.RootElement();
}

sample::Row sample::findRow(Row parent, int id, const char* attribute) {
    Row row = parent ? parent->FirstChildElement() : nullptr;
    while (row && row->IntAttribute(attribute) != id) row = row->NextSiblingElement();
    return row;
}

std::map<int, int> sample::pairsOf(Row row, const char* attribute) {
    std::map<int, int> pairs;
    std::istringstream text(row->Attribute(attribute) ? row->Attribute(attribute) : "");
    char separator;
    for (int first, second; text >> first >> separator >> second; text >> separator) pairs[first] = second;
    return pairs;
}

std::vector<int> sample::numbersOf(Row row, const char* attribute) {
    std::vector<int> all;
    const char* list = row ? row->Attribute(attribute) : nullptr;
    std::istringstream text(list ? list : "");
    char separator;
    for (int number; text >> number; text >> separator) all.push_back(number);
    return all;
}

int sample::number(Row row, const char* attribute) { return row ? row->IntAttribute(attribute) : 0; }
