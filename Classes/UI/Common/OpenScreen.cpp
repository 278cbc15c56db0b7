/*
 * Finds a screen by its class name and opens it, windows through their own Show(true); an unknown
 * name is only logged.
 */
#include "Classes/UI/Common/OpenScreen.h"

#include "Classes/UI/Common/FormBase.h"
#include "engine/Log.h"

void OpenScreen(std::string_view className) {
    BaseFrame* screen = Screens::Get(className);
    if (auto* window = dynamic_cast<FormBase*>(screen)) return window->Show(true);
    screen ? screen->Show() : engine::log("no screen is called %s", std::string(className).c_str());
}
