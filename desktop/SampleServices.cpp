/*
 * Writes copies of two service files with another port, then has the game search their folder.
 * With port 5000, ":17000" becomes ":5000".
 */
#include "desktop/SampleServices.h"

#include <filesystem>

#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Files.h"

bool pointServicesAt(int port, const std::string& folder) {
    engine::Files* files = engine::Files::instance();
    std::filesystem::create_directories(folder);
    for (const char* name : {"config.xml", "service.json"}) {
        std::string text = files->read(name).value_or("");
        Replace_all(text, ":17000", ":" + std::to_string(port));
        // Nothing is put between the two, so folder must end with a slash.
        if (!files->write(folder + name, text)) return false;
    }
    files->addSearchPath(folder);
    return true;
}
