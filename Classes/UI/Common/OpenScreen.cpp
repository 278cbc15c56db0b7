#include "Classes/UI/Common/OpenScreen.h"

#include "Classes/UI/Common/FormBase.h"

void OpenScreen(std::string_view className) {
    BaseFrame* screen = Screens::Get(className);
    if (auto* window = dynamic_cast<FormBase*>(screen)) return window->Show(true);
    if (screen) screen->Show();
}
