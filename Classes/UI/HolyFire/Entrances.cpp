/*
 * Registers the entrance of the Holy Fire through a static object, giving it the screen's name,
 * the ranking, the help and the test for whether the event runs.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/HolyFire/HolyFireRankFrame.h"
#include "platform/Track.h"

// The stage is unknown until the player opens the fire, or the server tells it.
static bool burns() {
    // An open function counts as burning even if the stage reads as over; without an alliance hall
    // neither counts.
    return HasAllianceHall() &&
           (Player_HolyFire::m_pThis->GetStage() < HolyFire_Over || IsFunctionOpen(Function_HolyFire));
}

static void openRanking() {
    // Refuse returns its condition, so the ranking opens only for a player who has joined.
    if (!Refuse(!Player_HolyFire::m_pThis->HasJoined(), Phrase::NotTakingPart)) HolyFireRankFrame::m_pThis->Show(true);
}

static const Entrance s_holyFire(Function_HolyFire, {.screen = "HolyFireFrame",
                                                     .ranking = openRanking,
                                                     .help = EventHelp(EventHelp_HolyFire),
                                                     .main = {.runs = burns, .opened = Track::HolyFireOpened}});
