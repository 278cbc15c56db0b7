/*
 * Loads the server's XML tables when they are first asked for, and finds rows, numbers and lists
 * in them. A row is a bare pointer into a document that a static map keeps until the program ends,
 * so rows may be stored and used as keys. A null row gives an empty result, so lookups can be
 * nested without checks.
 */
#include "sample/server/Table.h"

#include "Folders.h"
#include "engine/Std.h"
#include "xml/XmlFault.h"

sample::Row sample::table(const std::string& name) {
    static std::unordered_map<std::string, tinyxml2::XMLDocument> files;
    const auto [file, isNew] = files.try_emplace(name);
    // A file that couldn't be read stays listed too: it gives null from then on and isn't tried
    // again.
    if (!isNew) return file->second.RootElement();
    const std::string path = BUILD_DIR "/content/kq_data/" + name + ".xml";
    const tinyxml2::XMLError error = file->second.LoadFile(path.c_str());
    if (error && error != tinyxml2::XML_ERROR_FILE_NOT_FOUND)
        fprintf(stderr, "server: %s\n", XmlFault(path, file->second).c_str());
    return file->second.RootElement();
}

// Tables never change, and some rows are asked for hundreds of times in one answer: so they are listed once.
sample::Row sample::findRow(Row parent, int id, const char* attribute) {
    static std::unordered_map<Row, std::map<std::string, std::unordered_map<int, Row>>> lists;
    if (!parent) return nullptr;
    const auto [list, isNew] = lists[parent].try_emplace(attribute);
    // Of two rows with the same number the first one counts. A row without the attribute is listed
    // under 0.
    if (isNew)
        for (Row row : parent) list->second.try_emplace(row->IntAttribute(attribute), row);
    const auto row = list->second.find(id);
    return row == list->second.end() ? nullptr : row->second;
}

std::map<int, int> sample::pairsOf(Row row, const char* attribute) {
    const std::vector<int> all = numbersOf(row, attribute);
    std::map<int, int> pairs;
    // A last number without a partner is dropped: "1,2,4" gives only 1 with 2.
    for (size_t i = 1; i < all.size(); i += 2) pairs[all[i - 1]] = all[i];
    return pairs;
}

std::vector<int> sample::numbersOf(Row row, const char* attribute) {
    std::vector<int> all;
    const char* list = row ? row->Attribute(attribute) : nullptr;
    char* end = nullptr;
    for (const char* at = list; at; at = *end ? end + 1 : nullptr) {
        const long number = std::strtol(at, &end, 10);
        // Text that isn't a number ends the list; what was read before it stays.
        if (end == at) break;
        all.push_back(int(number));
    }
    return all;
}

std::vector<sample::Row> sample::rowsOf(Row parent, const char* name) {
    std::vector<Row> rows;
    for (Row row = parent ? parent->FirstChildElement(name) : nullptr; row; row = row->NextSiblingElement(name))
        rows.push_back(row);
    return rows;
}

int sample::positionOf(Row row) {
    int position = 0;
    for (; row; row = row->PreviousSiblingElement()) ++position;
    return position;
}

int sample::number(Row row, const char* attribute) { return row ? row->IntAttribute(attribute) : 0; }
