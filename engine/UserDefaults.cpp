/*
 * Keeps settings as texts in a map, backed by a JSON file in the writable folder. The first access
 * loads the file, changes stay in memory until flush() writes the whole map, and reload() drops
 * it, unflushed changes included. Numbers pass through the text methods, which take the lock.
 */
#include "engine/UserDefaults.h"

#include <json/json.h>

#include <charconv>

#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/Log.h"

namespace engine {

static const char* const FileName = "defaults.json";

UserDefaults* UserDefaults::instance() {
    static auto* defaults = new UserDefaults;
    return defaults;
}

// The caller must hold m_mutex. The flag is set first, so a missing or unreadable file isn't tried
// again until reload().
void UserDefaults::load() {
    if (m_loaded) return;
    m_loaded = true;
    std::string path = Files::instance()->getWritablePath() + FileName;
    if (!Files::instance()->exists(path)) return;
    Json::Value values;
    if (!Json::Reader().parse(Files::instance()->read(path).value_or(""), values) || !values.isObject())
        return log("unreadable: %s", path.c_str());
    for (const std::string& key : values.getMemberNames())
        if (values[key].isString()) m_values[key] = values[key].asString();
}

std::string UserDefaults::getText(const std::string& key, const std::string& absent) {
    std::lock_guard lock(m_mutex);
    load();
    auto found = m_values.find(key);
    return found == m_values.end() ? absent : found->second;
}

void UserDefaults::setText(const std::string& key, const std::string& value) {
    std::lock_guard lock(m_mutex);
    load();
    m_values[key] = value;
}

double UserDefaults::getDouble(const std::string& key, double absent) {
    // No lock here: getText() takes it, and the mutex can't be locked twice by one thread.
    return numberIn(getText(key)).value_or(absent);
}

void UserDefaults::setDouble(const std::string& key, double value) {
    char text[32];
    // Gives the shortest text that reads back as the same double, such as 0.1, and 32 characters
    // are enough.
    setText(key, {text, std::to_chars(text, std::end(text), value).ptr});
}

void UserDefaults::flush() {
    std::lock_guard lock(m_mutex);
    // Nothing was loaded, so nothing has changed; writing would replace the file with an empty
    // one.
    if (!m_loaded) return;
    Json::Value values(Json::objectValue);
    for (auto& [key, value] : m_values) values[key] = value;
    if (!Files::instance()->write(FileName, values.toStyledString())) log("cannot write %s", FileName);
}

void UserDefaults::reload() {
    std::lock_guard lock(m_mutex);
    m_loaded = false;
    m_values.clear();
}

}  // namespace engine
