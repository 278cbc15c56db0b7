// Who learns from a sweep: the line-up is chosen before it.
#include "Classes/Logic/Player.h"
#include "Classes/Logic/PlayerFestival.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "engine/Log.h"
#include "localdata/UserLocalData.h"

// The value's last digit tells whose it is.
static void sweep(int value) {
    PlayerFestival::m_pThis->CleanFestivalBattleItemEvent();
    if (value % 10) return void(Unbuilt("RequestInstanceClean"));  // of the defensive battles
    GetMainPlayer()->MyRequestEctypeClean(u16(value / 10), 1);
}

static const HeroPickMode s_sweeps(ULD_CLEAN_HERO, {.begin = sweep});
