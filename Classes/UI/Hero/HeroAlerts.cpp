/*
 * Registers the alerts about heroes together with what their buttons do. The handlers read the
 * caller and the arguments from the alert, and decide whether the screen that asked stays, returns
 * or makes way for another.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"

static E_AlertEnd makeRoom(const T_AlertArguments& a) {
    // A screen that asked gets its place back; the hall of heroes opens only when there was none.
    if (a.caller) return End_ShowCaller;
    HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes);
    return End_NoCaller;
}

// The screen for preferred heroes opens over the screens for line-ups.
static void showPreferences(const T_AlertArguments& a) {
    constexpr const char* Staying[] = {"TeamDungeonFrame", "Best3TeamFrame", "HeroTeamFrame", "ArenaFrame",
                                       "PvpHeroTeamFrame"};
    const auto isCaller = [&](const char* screen) { return Screens::Existing(screen) == a.caller; };
    // The listed screens remain beneath, so the player returns to the line-up; any other caller is
    // closed before the new screen opens.
    if (a.caller && std::ranges::none_of(Staying, isCaller)) a.caller->Close(false);
    HeroNewPreferenceFrame::m_pThis->Show(a[0], true);
}

static const AlertTypes s_alerts({
    {Alert_HeroesFull, {.text = 91003, .ok = makeRoom}},
    {Alert_HeroTrial,
     {.title = 34243, .message = [](auto& a) { return FormatText(GetTextInfo(Phrase::NeedsPower), {a[0]}); }}},
    {Alert_UnlockHeroSlot,
     {.text = 91001, .spend = {55, 36155}, .ok = [](auto& a) { FunctionHelp::WantToDo(Help_Item, 55, a.caller); }}},
    {Alert_NoPreference, {.text = 34873, .title = 1701, .button = 1822, .ok = showPreferences}},
});
