// What the cards of the battle hall lead to. A mode whose screen isn't built yet says so; it needs no change here once
// it is.
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/BattlePowerAddFrame.h"
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"
#include "Classes/UI/Common/AlertBigDescFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/NormalHelpFrame.h"

namespace {

constexpr int NotBuiltYet = 914100;

enum E_Place { Anywhere, Arena, IdleArena, HeroCamp };  // a building that has to stand

struct Mode {
    int function;
    const char* screen;
    E_Place place = Anywhere;
    int feature = 0;  // of Player_Power; 0: it is open from the start
};

// The numbers are the functions that the cards carry. The order of the rows doesn't matter, but a
// function may stand here once, as the search in _enter takes the first match. A function without
// a row can't be entered.
constexpr Mode Modes[] = {
    {1, "RacingNewFrame", IdleArena, 1},
    {2, "TowerDefenceFrame", Anywhere, 16},
    {3, "RedChallengeFrame", Anywhere, 17},
    {6, "TopCompetFrame", Anywhere, 14},
    {7, "CampBossFrame"},
    {8, "CampDungeonFrame", HeroCamp},
    {9, "DungenMainNewFrame"},
    {10, "DefensiveBattleNewFrame", Anywhere, 2},
    {11, "HeroNewBattleFrame", Anywhere, 5},
    {12, "ConsortiaBossFrame"},
    {15, "STMainFrame", Anywhere, 13},
    {16, "TeamDungeonFrame", Anywhere, 4},
    {18, "LeagueNewFrame", Arena, 7},
    {19, "HeroChampionshipFrame", Arena, 10},
    {20, "Best3RacingFrame", IdleArena, 12},
    {21, "TeamDefendFrame", Anywhere, 20},
    {22, "WorldBossFrame", Anywhere, 6},
    {23, "HolyFireFrame"},
    {25, "ConsortiaBattleMainFrame"},
    {34, "GVGNewSelectHeroForm"},
    {38, "CampForbiddenAreaDungeonFrame", HeroCamp},
    {39, "PvpMainFrame", Anywhere, 23},
    {41, "PlunderNewFrame"},
    {43, "TowerDefenseMainFrame"},
    {44, "NGBMainFrame"},
    {45, "PW_MainFrame", Anywhere, 27},
    {47, "GVGNewSelectHeroForm"},
    {50, "PTMainFrame", IdleArena},
    {52, "InfinityRealmMainFrame"},
    {53, "HeroCardMainFrame"},
};

constexpr std::pair<int, const char*> Rankings[] = {
    {1, "RankEntranceFrame"},         {6, "TopRankFrame"},
    {10, "DefensiveBattleRankFrame"}, {45, "PW_RankFrame"},    {52, "InfinityRealmRankFrame"},
};

// A screen can be registered under its name and still have no layout; it counts as built once it
// has both.
bool isBuilt(const char* screen) {
    const BaseFrame* frame = Screens::Get(screen);
    return frame && !frame->GetLayout().empty();
}

void show(const char* screen) {
    // Refuse returns its condition and tells the player the text if it is true, so a screen that
    // isn't built ends in a message here.
    if (!Refuse(!isBuilt(screen), NotBuiltYet)) Screens::Get(screen)->Show();
}

// Says what is missing.
bool lacksPlace(E_Place place) {
    constexpr u16 ArenaBuilding = 11, Camp = 80;
    if (place == Anywhere) return false;
    const Building* building = GetMainPlayer()->GetBuildingByBaseId(place == HeroCamp ? Camp : ArenaBuilding);
    // The camp must stand and have a level above 0. The check for null comes first, because the
    // level is read from the same pointer.
    if (place == HeroCamp) return Refuse(!building || !building->level, 125643);
    if (Refuse(!building, 31391)) return true;
    // A plain Arena is content with a building of any level, while IdleArena also wants a level
    // and no work in progress. With an arena of level 0, function 18 gets past this check and
    // function 1 is refused.
    return Refuse(place == IdleArena && (!building->level || !building->idle), 141004);
}

// The server opens and closes some; some show what it tells first.
template <int Function, int Text>
bool isClosed() {
    // Function and text are template arguments, so that each use is a function without parameters,
    // as _enter calls it.
    return Refuse(!GameFrame::m_pThis->IsOpenTeamActivity(E_FUNCTION_TYPE(Function)), Text);
}
// Nothing here uses the array by its name: _enter gets at these rules through EntranceMode::Get. A
// rule that is left out is empty, so a mode without isClosed skips that check, and one without
// enter has its screen from Modes shown.
const EntranceMode s_hours[] = {
    {1, {.enter = [] { RacingNewFrame::m_pThis->DoRequest(); }}},
    {16, {.isClosed = isClosed<16, 34769>}},
    {7, {.enter = [] { Player_Camp::m_pThis->ShowCampBoss(); }}},
    {19, {.isClosed = isClosed<19, 110081>}},
    {20, {.isClosed = isClosed<20, 34769>, .enter = [] { my<Player_Best3>()->GoToBest3Racing(); }}},
    {21, {.isClosed = isClosed<21, 34769>}}};

// Some modes need a battle power that stands on their card.
bool lacksPower(int function) {
    // Seasons is the type of the cards to search, the fourth tab's. A function that isn't listed
    // in WithPower, or has no card there, passes without a demand. With an Ability of 30000, a
    // power of 30000 is enough and 29999 brings the message with the number in it.
    constexpr int Seasons = 4, NeedsPower = 34549;
    constexpr std::array WithPower{52, 53};
    const T_EntraceInfo* card = StaticDB::GetBattleEntraceInfoByFunID(Seasons, function);
    if (!card || !std::ranges::count(WithPower, function)) return false;
    if (int(GetMainPlayer()->GetBattlePower()) >= card->Ability[0]) return false;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NeedsPower), {card->Ability[0]}));
    return true;
}

}  // namespace

void BattleEntraceFrame::_enter(int function) {
    const Mode* mode = std::ranges::find(Modes, function, &Mode::function);
    // The checks run from the general to the particular, and the first one that fails ends the
    // attempt, so a player who lacks several things isn't told all of them at once. A missing
    // screen comes first, because no building or battle power would help there.
    if (mode == std::end(Modes) || Refuse(!isBuilt(mode->screen), NotBuiltYet)) return;
    if (lacksPlace(mode->place) || lacksPower(function)) return;
    // Feature 0 skips the question to Player_Power.
    if (mode->feature && !Player_Power::m_pThis->CheckFeatureOpen(GameFeatureType{mode->feature})) return;
    if (const auto isClosed = EntranceMode::Get(function).isClosed; isClosed && isClosed()) return;
    if (function == Function_TeamDungeon || function == Function_TeamDefend) {
        BattlePowerAddFrame::m_pThis->Close(true);
        if (my<Player_Attack>()->GetAttackMode()) return;  // a battle is about to begin
    }
    // The hall closes before the team defence opens, and after all checks, so that a refusal
    // leaves the player in the hall.
    if (function == Function_TeamDefend) Close(false);
    // A mode's own enter replaces the plain opening of its screen, for modes that have to request
    // or prepare something first.
    if (const auto enter = EntranceMode::Get(function).enter) return enter();
    show(mode->screen);
}

void BattleEntraceFrame::_onClickButtonRank(D_Control* button) {
    // The camp modes share one ranking screen and differ by the ranking they pass to it, so they
    // are tried before the table of separate screens. The button's tag holds the function; a
    // function in neither table does nothing.
    constexpr std::pair<int, E_CampRanking> Camps[] = {
        {7, CampRank_Boss}, {8, CampRank_Plain}, {38, CampRank_Forbidden}};
    for (auto [function, ranking] : Camps)
        if (function == button->getTag()) return CampRankNewFrame::m_pThis->Show(ranking, true);
    for (const auto& [function, screen] : Rankings)
        if (function == button->getTag()) show(screen);
}

// ---- rules

void BattleEntraceFrame::_onClickButtonTip(D_Control* button) {
    constexpr int Notice = 68, Rules = 34598, Help = 113047;
    // Mind the order of the arguments: big takes the content first and the title second, simple
    // the other way round. big(125658, Rules) and simple(Rules, 125791) both have Rules as their
    // title.
    const auto big = [](int content, int title) { AlertBigDescFrame::m_pThis->Show(content, title, true); };
    const auto simple = [](int title, int content) { AlertSimpleDescFrame::m_pThis->Show(title, content, {}, true); };
    const auto event = [this](int type) { EventHelpFrame::m_pThis->Show(this, E_EventHelpType(type)); };
    const auto custom = [](int rules, int rewards) {
        EventHelpFrame::m_pThis->ShowCustom(rules, rewards, 0, 0, Help, true);
    };
    // The entries refer to the helpers above by reference, so the map must not outlive this call.
    // It is built for each click, and one entry at most is run.
    const std::map<int, std::function<void()>> helps = {
        {1, [&] { event(EventHelp_Racing); }},
        {2, [&] { NormalHelpFrame::m_pThis->Show(this, NormalHelp_TowerDefence); }},
        {3, [&] { simple(Notice, 140004); }},
        {6, [&] { custom(127002, 127027); }},
        {7, [&] { big(125658, Rules); }},
        {8, [&] { show("CampDungeonHelpNewFrame"); }},
        {10, [&] { event(EventHelp_DefensiveBattle); }},
        {11, [&] { event(EventHelp_HeroTrial); }},
        {12, [&] { event(12); }},
        {15, [&] { NormalHelpFrame::m_pThis->Show(nullptr, NormalHelp_SandTable); }},
        {16, [&] { event(EventHelp_TeamDungeon); }},
        {18, [&] { simple(Notice, 44220); }},
        {19, [&] { event(EventHelp_Championship); }},
        {20, [&] { event(EventHelp_BestOfThree); }},
        {21, [&] { event(EventHelp_TeamDefence); }},
        {22, [&] { simple(Notice, 110084); }},
        {23, [&] { event(13); }},
        {25, [&] { event(EventHelp_AllianceBattle); }},
        {34, [&] { big(133002, Rules); }},
        {38, [&] { simple(Rules, 125791); }},
        {39, [&] { big(174057, Help); }},
        {43, [&] { show("TowerDefenseTipFrame"); }},
        {44, [&] { big(190101, Rules); }},
        {45, [&] { simple(Notice, 192006); }},
        {47, [&] { big(133240, Rules); }},
        {50, [&] { custom(194702, 194703); }},
        {52, [&] { big(195002, Rules); }},
        {53, [&] { big(200002, Help); }},
    };
    // A function without a help text is passed over silently.
    if (const auto help = helps.find(button->getTag()); help != helps.end()) help->second();
}
