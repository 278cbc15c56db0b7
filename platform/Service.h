#pragma once
#include "engine/Std.h"

// What a deployment settles, from service.json beside the configuration file: addresses, keys, lists of editions.
class Service {
  public:
    static std::string getText(const char* name);  // "" when it is not there
    static std::vector<std::string> getTexts(const char* name);
    static bool isEdition(const char* list);  // whether this edition (g_GameID) stands in the list
    // The text of this edition in a table by game id, or the table's "default".
    static std::string getEditionText(const char* table);
};
