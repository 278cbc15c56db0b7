#include "sample/server/Table.h"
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
