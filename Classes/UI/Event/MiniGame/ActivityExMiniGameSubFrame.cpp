/*
 * Sends several mini-games through one hub page: s_pages registers the same object for each
 * number, and s_screens gives the screen that the current number opens. A new game needs an entry
 * in both tables.
 */
#include "Classes/UI/Event/MiniGame/ActivityExMiniGameSubFrame.h"

#include "Classes/UI/Common/OpenScreen.h"

static const std::map<int, const char*> s_screens = {
    {178, "MiniGameArmsRaceMainFrame"}, {179, "MiniGameCarnFrame"},        {181, "DreamLandMainFrame"},
    {183, "MiniGameBatMainFrame"},      {184, "MiniGameFishingMainFrame"},
};
static const ActivityExBaseSubFrame::For s_pages[] = {
    {178, ActivityExMiniGameSubFrame::m_pThis}, {179, ActivityExMiniGameSubFrame::m_pThis},
    {181, ActivityExMiniGameSubFrame::m_pThis}, {183, ActivityExMiniGameSubFrame::m_pThis},
    {184, ActivityExMiniGameSubFrame::m_pThis},
};

void ActivityExMiniGameSubFrame::OpenActivityMainFrame(int activity) {
    // An unlisted number opens nothing.
    const auto screen = s_screens.find(activity);
    if (screen != s_screens.end()) OpenScreen(screen->second);
}
