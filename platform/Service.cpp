/*
 * Reads service.json from the package at the first question and answers later ones from memory, so
 * a changed file counts from the next start. The lookups all go through get, and what is missing
 * or of the wrong type comes out as "", an empty list or false.
 */
#include "platform/Service.h"

#include <json/json.h>

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Files.h"
#include "engine/Log.h"

static const Json::Value& get(const char* name) {
    static const Json::Value values = [] {
        Json::Value read;
        const engine::Files* files = engine::Files::instance();
        const auto text = files->read(files->packagePath("service.json"));  // never one that a download brought
        std::string faults;
        if (text && !CreateJsonValue(*text, read, &faults)) {
            // Without its addresses the game says no more than that the connection was lost.
            std::ranges::replace(faults, '\n', ' ');
            engine::log("service.json: %s", faults.c_str());
        }
        // Anything but an object becomes an empty one, because values[name] needs an object; a
        // lookup then finds null.
        return read.isObject() ? read : Json::Value(Json::objectValue);
    }();
    return values[name];
}

std::string Service::getText(const char* name) { return get(name).isString() ? get(name).asString() : ""; }

std::vector<std::string> Service::getTexts(const char* name) {
    std::vector<std::string> texts;
    for (const Json::Value& text : get(name))
        if (text.isString()) texts.push_back(text.asString());
    return texts;
}

bool Service::isEdition(const char* list) {
    const Json::Value& editions = get(list);
    // Compared as a number: an edition written as the text "7" isn't found.
    return std::find(editions.begin(), editions.end(), Json::Value(g_GameID)) != editions.end();
}

std::string Service::getEditionText(const char* table) {
    const Json::Value& texts = get(table);
    if (!texts.isObject()) return "";
    // The default stands in for a missing entry; one that is there but isn't text gives "".
    const Json::Value& text = texts.get(std::to_string(g_GameID), texts["default"]);
    return text.isString() ? text.asString() : "";
}
