#pragma once
#include "engine/Std.h"

// The settings of a deployment, from service.json beside the configuration file: addresses, keys, lists of editions.
class Service {
  public:
    static std::string getText(const char* name);  // "" if there is no such text
    static std::vector<std::string> getTexts(const char* name);
    static bool isEdition(const char* list);  // true if this edition (g_GameID) is in the list
    // This edition's text in a table by game id, or the table's "default".
    static std::string getEditionText(const char* table);
};
