// The line-up for a sweep: its heroes get the exp.
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "localdata/UserLocalData.h"

// The last digit of the value tells the mode.
enum E_Sweep { Sweep_Stage = 0, Sweep_Defence = 1 };

// If the attempts at a defence are used up, an item gives another one.
static bool canSweep(int value) {
    constexpr u16 MoreBattles = 56;
    constexpr int UseIt = 20056;
    const int left = value % 10 == Sweep_Defence ? Player_Defence::m_pThis->GetAttempts() : 1;
    if (left || !CItemMgr::m_pThis->CanUseItem(MoreBattles)) return true;
    FunctionHelp::WantToDo(Help_Item, UseIt, HeroTeamSettingForm::m_pThis);
    return false;
}

static void sweep(int value) {
    const bool isDefence = value % 10 == Sweep_Defence;
    if (isDefence && DefensiveBattleNewFrame::m_pThis->IsAsking()) return;
    PlayerFestival::m_pThis->CleanFestivalBattleItemEvent();
    if (isDefence) RequestInstanceClean(u16(value / 10));
    if (value % 10 == Sweep_Stage) my<Player_Attack>()->MyRequestEctypeClean(u16(value / 10), 1);
}

static const HeroPickMode s_sweeps(ULD_CLEAN_HERO, {.canBegin = canSweep, .begin = sweep});
