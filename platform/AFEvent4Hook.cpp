// The steps of the guide, each once for a user.
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "localdata/LocalFileManager.h"
#include "platform/ChannelEventMgr.h"

static std::string nameOf(int step) {
    constexpr int Steps[] = {10, 5, 14, 9, 6, 5};  // of each group
    int group = 0;
    while (step >= Steps[group]) step -= Steps[group++];
    return FormatText("Guide%d_%d", {group + 1, step + 1});
}

static const EventHook s_steps(4326, 4374, [](int step) {
    constexpr int Channel = 1;
    LocalFileManager* files = LocalFileManager::s_pInstance;
    const std::string key = EventHook::KeyOf("GuideStep");
    const std::string* told = files->GetCommonLocalData(key);
    if (told && std::ranges::count(SplitStdStringInt(*told, "|"), step) > 0) return;
    files->UpdateCommonLocalData(key, (told ? *told + '|' : "") + std::to_string(step));
    EventHook::Send(nameOf(step), Channel);
});
