/*
 * Begins a battle at once, or first asks the player when the reputation days have reached the
 * limit of his rank. Both ways end in begin(), which calls the caller's function and then starts
 * the championship and league battles itself. For other kinds the caller's function has to do the
 * whole work.
 */
#include "Classes/UI/System/UserOptAlertFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Net/NetCenter/LeagueHandler.h"

static void begin(E_UserOptAlterFrame_Type battle, const std::function<void()>& asked) {
    if (asked) asked();
    if (battle == UserOpt_Championship) Player_HeroChampionship::m_pThis->AttackChampionshipBattle();
    if (battle == UserOpt_LeagueSweep) RequestLeagueSweep();
    if (battle == UserOpt_League) my<Player_ModeBattles>()->AttackLeague(false);
}

// Without rank data this counts as reached, so the player is asked rather than taken straight into
// the battle.
static bool hasReachedTheDays() {
    const T_NobilityInfo* rank = my<Player_Wealth>()->GetReputationNobilibyInfo();
    return !rank || my<Player_Wealth>()->GetReputationDay() >= u32(rank->PC);
}

void UserOptAlertFrame::_onClickButtonOK() {
    m_isConfirmed = true;
    AlertSimpleFrame::_onClickButtonOK();
}

// The window shrinks while the battle is asked for.
void UserOptAlertFrame::Close(bool animated) {
    // The exchange clears the confirmation, so a later closing without OK follows its own argument
    // again.
    AlertSimpleFrame::Close(std::exchange(m_isConfirmed, false) || animated);
}

void UserOptAlertFrame::SecondCheckByUserOpt(E_UserOptAlterFrame_Type battle, const std::function<void()>& asked) {
    constexpr int NothingMore = 1982;
    if (!hasReachedTheDays()) return begin(battle, asked);
    WillUseIgnorCheckBox(E_AlertSimpleType(battle), true);
    Show(Phrase::Notice, NothingMore, [=] { begin(battle, asked); });
}
