/*
 * Describes how the infinity realm can be entered from the battle screens. One static Entrance
 * holds callbacks that ask Player_InfinityRealm, GameFrame and the entrance table anew on each
 * call, so nothing about the season is stored here.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/InfinityRealm/InfinityRealmRankFrame.h"

// Tells the time also while the function is closed: the season then pays its rewards.
static u32 phaseTime() {
    // Without a state for the function the time left counts as 0.
    const MsgFunctionState* state = GameFrame::m_pThis->GetFunctionByIndex(Function_InfinityRealm);
    return state ? state->seconds : 0;
}

static bool runs() { return Player_InfinityRealm::m_pThis->IsRunning(); }

static bool isListed() {
    constexpr int Seasons = 4;
    // The card also supplies the battle power needed to be listed, its first Ability value.
    // Without a card the realm isn't listed.
    const T_EntraceInfo* card = StaticDB::GetBattleEntraceInfoByFunID(Seasons, Function_InfinityRealm);
    return runs() && card && int(GetMainPlayer()->GetBattlePower()) >= card->Ability[0];
}

// Between the seasons the infinity realm can be entered, but not explored.
static std::string whetherClosed() {
    constexpr int Closed = 195093;
    return Player_InfinityRealm::m_pThis->GetState() == Player_InfinityRealm::Phase_Exploring ? ""
                                                                                              : GetTextInfo(Closed);
}

// The || stops at the first reason, so a player who lacks power isn't refused a second time for
// the closed season. The bar under .main leaves the season out, as isListed has already asked for
// it.
static const Entrance s_realm(
    Function_InfinityRealm,
    {.screen = "InfinityRealmMainFrame",
     .isBarred = [] { return LacksPower(Function_InfinityRealm) || Refuse(!runs(), Phrase::NotOpenNow); },
     .isGrey = [] { return !Player_InfinityRealm::m_pThis->GetState(); },
     .progress = whetherClosed,
     .ranking = [] { InfinityRealmRankFrame::m_pThis->Show(Activity_InfinityRealm, true); },
     .help = LongHelp(195002, Phrase::Rules),
     .main = {.runs = isListed, .left = phaseTime, .isBarred = [] { return LacksPower(Function_InfinityRealm); }}});
