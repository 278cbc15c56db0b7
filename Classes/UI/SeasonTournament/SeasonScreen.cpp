/*
 * Keeps a stage name and countdown current on the open tournament screens, and offers small
 * helpers for filling their lists and competitor cells. ShowTime puts a screen in a shared set and
 * draws it at once. A repeating task then drops screens that are gone and redraws the rest, and
 * login empties the set.
 */
#include "Classes/UI/SeasonTournament/SeasonScreen.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"

static int nameOf(int stage) {
    // Offsets turn a run of stages into a run of text ids: stage 101 gives 174015 and 109 gives
    // 174023, while 151 gives 174025. An unknown stage gives 0, and show then leaves the old name
    // alone.
    constexpr int Groups = 174015 - 101, Finals = 174025 - 151;
    static const std::map<int, int> s_names = {{1, 174011},   {2, 174012},   {50, 174013},  {51, 174083},
                                               {100, 174014}, {110, 174084}, {111, 174024}, {150, 174024},
                                               {162, 174085}, {200, 174036}, {201, 174036}};
    if (const auto found = s_names.find(stage); found != s_names.end()) return found->second;
    if (stage > 100 && stage < 110) return Groups + stage;
    return stage > 150 && stage < 162 ? Finals + stage : 0;
}

static std::set<BaseFrame*> s_screens;  // open screens with the stage's time

static void show(BaseFrame& screen) {
    const Player_Season* season = Player_Season::m_pThis;
    if (const int name = nameOf(season->GetInfo().stage)) screen.TextId("Time.L_1", name);
    const u32 left = season->GetTime();
    screen.Text("Time.L_2", left ? FormateTime(left, Time_Seconds, true) : "0s");
}

static const AtLogin s_clear([] { s_screens.clear(); });
static const EachSecond s_update([](float) {
    // A closed screen may be deleted already.
    const auto& open = FrameManager::m_pThis->GetShowFrames();
    // The pointer is looked up among the open frames before IsShow is called through it; the other
    // order could read a deleted screen.
    std::erase_if(s_screens, [&](BaseFrame* screen) { return !std::ranges::count(open, screen) || !screen->IsShow(); });
    for (BaseFrame* screen : s_screens) show(*screen);
});

void SeasonScreen::ShowTime(BaseFrame& screen) {
    s_screens.insert(&screen);
    show(screen);
}

std::vector<int> SeasonScreen::CountTo(int last) {
    constexpr int Most = 500;  // guards against wrong numbers from the server
    // Zero or a negative count gives an empty list, and 3 gives 1, 2, 3.
    std::vector<int> all(size_t(std::clamp(last, 0, Most)));
    int n = 0;
    for (int& one : all) one = ++n;
    return all;
}

void SeasonScreen::ShowPlayer(D_Canvas& cell, const char* avatar, const char* name, const MsgPVPPlayer* player) {
    auto* head = cell.Get<D_AvatarCanvas>(avatar);
    player ? head->SetAvatar(player->head) : head->SetUnknow();
    cell.Text(name, player ? player->Name() : "");
}
