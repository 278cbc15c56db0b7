/*
 * Sends a player without a team to the line-up first. The battle is kept only while showLineUp
 * runs, so the line-up has to take it during that call; afterwards it is dropped.
 */
#include "Classes/UI/Hero/TeamFirst.h"

#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"

static std::function<void()> s_awaited;

bool TeamFirst(bool isEmpty, const std::function<void()>& showLineUp, std::function<void()> battle, int textId) {
    if (!Refuse(isEmpty, textId)) return false;
    s_awaited = std::move(battle);
    showLineUp();
    s_awaited = {};
    return true;
}

bool HomeTeamFirst(std::function<void()> battle) {
    CHeroTeamMgr* teams = CHeroTeamMgr::m_pThis;
    return TeamFirst(
        !teams->GetEnableHeroTeamId(), [=] { teams->GotoTeamSetting(Team_SandTableHome, nullptr); }, std::move(battle));
}

// Empties the store, so a battle is handed out once.
std::function<void()> TakeAwaitedBattle() { return std::exchange(s_awaited, {}); }
