#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/UI/Battle/Entrance.h"
#include "platform/Track.h"

static bool burns() { return HasAllianceHall() && Player_HolyFire::m_pThis->GetStage() < HolyFire_Over; }

static const Entrance s_holyFire(HolyFireFunction, {.screen = "HolyFireFrame",
                                                    .ranking = ScreenOf("HolyFireRankFrame"),
                                                    .help = EventHelp(EventHelp_HolyFire),
                                                    .main = {.runs = burns, .opened = Track::HolyFireOpened}});
