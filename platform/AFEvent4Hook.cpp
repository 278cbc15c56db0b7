// Tracking of the guide's steps, each once for a player.
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "localdata/LocalFileManager.h"
#include "platform/ChannelEventMgr.h"
#include "platform/Track.h"

// Handles one step of the guide. It looks for its number in the list kept in the local data, gives
// up if it is there, and otherwise adds it before sending.
struct GuideHook : EventHook {
    GuideHook(int group, int step)
        : EventHook(Track::GuideStep(group, step),
                    [=, number = int(Track::GuideStep(group, step).id - Track::FirstGuideStep.id)] {
                        constexpr int Channel = 1;
                        LocalFileManager* files = LocalFileManager::s_pInstance;
                        const std::string key = KeyOf("GuideStep");
                        const std::string* told = files->GetCommonLocalData(key);
                        // The list looks like 3|7|12. It is split before the search, so that 1
                        // isn't found inside 12.
                        if (told && std::ranges::count(SplitStdStringInt(*told, "|"), number) > 0) return;
                        files->UpdateCommonLocalData(key, (told ? *told + '|' : "") + std::to_string(number));
                        Send(FormatText("Guide%d_%d", {group, step}), Channel);
                    }) {}
};

static const std::vector<GuideHook> s_steps = [] {
    std::vector<GuideHook> steps;
    // Groups and steps count from 1, the array from 0: sizes of 3 and 2 would give the steps 1_1
    // to 1_3 and 2_1 to 2_2.
    for (int group = 1; group <= int(Track::GuideGroups.size()); ++group)
        for (int step = 1; step <= Track::GuideGroups[size_t(group) - 1]; ++step) steps.emplace_back(group, step);
    return steps;
}();
