#include "Classes/Logic/Player.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "desktop/Shots.h"

static const Shot s_hall("HeroEntranceFrame",
                         [] { HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes); });
static const Shot s_hero("HeroMainFrame", [] {
    HeroMainFrame::m_pThis->Show(my<Player_Hero>()->GetFirstHero(), Refresh_Property, MainTab_Basics);
});
