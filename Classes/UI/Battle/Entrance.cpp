/*
 * Keeps a table of the ways into modes, keyed by function number, and opens the mode a player
 * picks. Entrance objects fill the table during static initialisation; later a row is looked up
 * with Get, and Enter or Tap acts on its callbacks. The conditions, function times and help
 * windows further down are pieces from which such callbacks can be built.
 */
#include "Classes/UI/Battle/Entrance.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/AlertBigDescFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/OpenScreen.h"

// The map is a local static because entrances in other source files register during static
// initialisation, whose order between files isn't fixed. The first caller constructs it.
static std::map<int, Entrance::Rules>& entrances() {
    static std::map<int, Entrance::Rules> entrances;
    return entrances;
}

// The object itself keeps nothing. A second entrance with the same number replaces the first one's
// rules.
Entrance::Entrance(int function, Rules rules) { entrances()[function] = std::move(rules); }

const Entrance::Rules* Entrance::Get(int function) { return Find(entrances(), function); }

// Doesn't ask isBarred, so the caller must do that first. With neither enter nor screen set,
// nothing happens.
void Entrance::Enter(const Rules& rules) {
    if (rules.enter) return rules.enter();
    if (rules.screen) OpenScreen(rules.screen);
}

// ---- the main screen's list

void Entrance::Tap(int function) {
    const Rules* rules = Get(function);
    if (!rules || !rules->main.runs) return;
    // isBarred replaces the check of runs, it doesn't add to it: a row that has isBarred can be
    // entered even while runs() is false.
    if (rules->main.isBarred ? rules->main.isBarred() : !rules->main.runs()) return;
    NC::Notify(rules->main.opened);
    if (rules->main.enter) return rules->main.enter();
    if (!rules->main.leadsToHall) return Enter(*rules);
    BattleEntraceFrame::m_pThis->ShowActivity(function);
}

// ---- missing conditions

bool LacksArena() { return Refuse(!GetMainPlayer()->GetBuildingByBaseId(Base_Arena), 31391); }

bool LacksIdleArena() {
    const Building* arena = GetMainPlayer()->GetBuildingByBaseId(Base_Arena);
    // LacksArena must stay first: it is true for a missing building, so the right side never reads
    // a null arena.
    return LacksArena() || Refuse(!arena->level || !arena->idle, 141004);
}

bool LacksHeroCamp() {
    const Building* camp = GetMainPlayer()->GetBuildingByBaseId(Base_HeroCamp);
    return Refuse(!camp || !camp->level, 125643);
}

bool LacksFeature(GameFeatureType feature) { return !Player_Power::m_pThis->CheckFeatureOpen(feature); }

bool LacksPower(int function) {
    constexpr int Seasons = 4;
    const T_EntraceInfo* card = StaticDB::GetBattleEntraceInfoByFunID(Seasons, function);
    // The highest power counts, so that players who have dismissed heroes since still get in.
    const bool isKnown = card && GetMainPlayer()->GetHighestBattlePower() >= u32(card->Ability[0]);
    // A function without a card lacks nothing. If the card asks for 50000 and the player once had
    // 60000 but has 30000 now, CheckBattlePower isn't even called.
    return card && !isKnown && !my<Player_Wealth>()->CheckBattlePower(card->Ability[0]);
}

// Function and Ability run in parallel, so the slot that leads to the screen also gives its power.
// The first match decides, by the present power and not the highest; a screen on no card is within
// power.
bool IsWithinPower(const char* screen) {
    for (const auto& type : StaticDB::GetBattleEntraces())
        for (const T_EntraceInfo& card : type->cards)
            for (size_t slot = 0; slot < card.Function.size(); ++slot) {
                const Entrance::Rules* rules = Entrance::Get(card.Function[slot]);
                if (rules && rules->screen && !strcmp(rules->screen, screen))
                    return GetMainPlayer()->GetBattlePower() >= u32(card.Ability[slot]);
            }
    return true;
}

bool HasAllianceHall() {
    return GetMainPlayer()->GetConsoritiaBuildingLevel() >= 1 && GetConsortiaPlayer()->IsMember();
}

// ---- news from the server

static const MsgFunctionState* stateOf(int function) {
    return GameFrame::m_pThis->GetFunctionByIndex(E_FUNCTION_TYPE(function));
}

// Without a state both this and IsFunctionClosed are false, so one can't be replaced by the
// negation of the other.
bool IsFunctionOpen(int function) { return stateOf(function) && stateOf(function)->open == 1; }
bool IsFunctionClosed(int function) { return stateOf(function) && !IsFunctionOpen(function); }
u32 FunctionTime(int function) { return IsFunctionOpen(function) ? stateOf(function)->seconds : 0; }

u32 KnownFunctionTime(int function, u32 seconds) {
    // Changes only the seconds, not whether the function is open, and returns the value just
    // stored.
    return GameFrame::m_pThis->GetFunctionState(E_FUNCTION_TYPE(function))->seconds = seconds;
}

// ---- rules of a mode

std::function<void()> LongHelp(int text, int title) {
    // The frame is looked up when the window is opened, not when the row is registered. This Show
    // takes the text first, the one in ShortHelp the title first.
    return [=] { AlertBigDescFrame::m_pThis->Show(text, title, true); };
}
std::function<void()> ShortHelp(int text, int title) {
    return [=] { AlertSimpleDescFrame::m_pThis->Show(title, text, {}, true); };
}
std::function<void()> EventHelp(E_EventHelpType type) {
    return [=] { EventHelpFrame::m_pThis->Show(BattleEntraceFrame::m_pThis, type); };
}
std::function<void()> EventHelp(int rules, int rewards) {
    return [=] { EventHelpFrame::m_pThis->ShowCustom(rules, rewards, 0, 0, Phrase::GoodToKnow, true); };
}
std::function<void()> ScreenOf(const char* screen) {
    // Only the pointer is captured, so the name must outlive the function, as a literal does.
    return [=] { OpenScreen(screen); };
}
