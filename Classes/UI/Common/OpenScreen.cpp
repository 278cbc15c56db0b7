#include "Classes/UI/Common/OpenScreen.h"

#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

static BaseFrame* find(std::string_view className) {
    BaseFrame* screen = Screens::Get(className);
    if (screen && !screen->GetLayout().empty()) return screen;
    UnbuiltScreen{std::string(className).c_str()};
    return nullptr;
}

bool HasScreen(std::string_view className) { return find(className); }

void OpenScreen(std::string_view className) {
    BaseFrame* screen = find(className);
    if (auto* window = dynamic_cast<FormBase*>(screen)) return window->Show(true);
    if (screen) screen->Show();
}
