/*
 * Registers the entrance to the season and decides which screen a tap on it opens. The main screen
 * is the default, and the introduction of the opponents can take its place. If a lineup is still
 * missing, the team editor opens first and gets the chosen screen as the one to follow.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/SeasonCities/NGBMainFrame.h"
#include "Classes/UI/SeasonCities/NGBVSFrame.h"
#include "localdata/UserSettings.h"

// A player without teams sets them up first. The first visit of a day introduces the opponents.
static void enterSeason() {
    constexpr int TooWeak = 190154;
    auto* season = my<Player_NGB>();
    const MSG_RESP_NGB_SEASON_INFO& info = season->GetNGBInfo();
    // The power is tested first, so a weak player reads that text even while the season is closed.
    if (Refuse(GetMainPlayer()->GetBattlePower() < u32(StaticDB::GetNGBInfo().PlayerQualification), TooWeak) ||
        Refuse(!info.isOpen, Phrase::NotTakingPart))
        return;
    season->ReadNGBLineup();
    BaseFrame* next = NGBMainFrame::m_pThis;
    if (info.phase == NGB_LineUp && !info.defenderCount)
        return Best3TeamFrame::m_pThis->ShowNGB(Best3Tab_Edit, next, 0, Best3Save_SeasonDefence);
    // A stored time of 0 means that the introduction has not been shown yet.
    const bool isFirstOfDay = !*g_nNGBVSTime || !IsToday(*g_nNGBVSTime);
    if (info.phase == NGB_Fight && info.opponent > 0 && isFirstOfDay) {
        *g_nNGBVSTime = i32(ServerNow());
        // Saved at once, so that a restart on the same day doesn't show the introduction again.
        SaveLocalFile();
        next = NGBVSFrame::m_pThis;
    }
    if (season->GetNGBEmptyLineup())
        return Best3TeamFrame::m_pThis->ShowNGB(Best3Tab_Edit, next, 0, Best3Save_SeasonAttack);
    next->Show();
}

static const Entrance s_season(Function_SeasonCities,
                               {.screen = "NGBMainFrame",
                                .enter = enterSeason,
                                .help = LongHelp(190101, Phrase::Rules),
                                .main = {.runs = [] { return HasAllianceHall() && my<Player_NGB>()->HasNGBEntry(); },
                                         .leadsToHall = true}});
