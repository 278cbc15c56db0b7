#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/UI/Battle/Entrance.h"
#include "platform/Track.h"

// The stage is unknown until the player opens the fire, or the server tells it.
static bool burns() {
    return HasAllianceHall() &&
           (Player_HolyFire::m_pThis->GetStage() < HolyFire_Over || IsFunctionOpen(HolyFireFunction));
}

static const Entrance s_holyFire(HolyFireFunction, {.screen = "HolyFireFrame",
                                                    .ranking = ScreenOf("HolyFireRankFrame"),
                                                    .help = EventHelp(EventHelp_HolyFire),
                                                    .main = {.runs = burns, .opened = Track::HolyFireOpened}});
