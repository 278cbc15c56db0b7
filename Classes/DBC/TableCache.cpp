/*
 * Reads and writes whole files as strings; a missing, unreadable or empty copy gives the same
 * empty result.
 */
#include "Classes/DBC/TableCache.h"

#include <filesystem>

#include "engine/Files.h"
#include "xml/Tinyxml_loader.h"

using engine::Files;

std::string ReadCache(const std::string& name) {
    const std::string file = Tinyxml_loader::GetFileName(name);
    return Files::instance()->exists(file) ? Files::instance()->read(file).value_or("") : "";
}

void WriteCache(const std::string& name, const std::string& data) {
    // The name is appended without a separator, so the writable path has to end with one.
    const std::filesystem::path path = Files::instance()->getWritablePath() + name;
    // Equal content is not written again.
    if (Files::instance()->exists(path) && Files::instance()->read(path) == data) return;
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    Files::instance()->write(path, data);
}
