#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "platform/Track.h"

constexpr int HolyFire = 23;

static bool burns() {
    constexpr int Over = 5;
    return HasAllianceHall() && (HolyFireFrame::m_pThis->GetStage() < Over || IsFunctionOpen(HolyFire));
}

static const Entrance s_holyFire(HolyFire, {.screen = "HolyFireFrame",
                                            .help = EventHelp(EventHelp_HolyFire),
                                            .main = {.runs = burns, .opened = Track::HolyFireOpened}});
