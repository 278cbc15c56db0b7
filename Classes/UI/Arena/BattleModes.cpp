// The battle modes of the arenas.
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Arena/HeroChampionshipBattleFrame.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/InterludeBattleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "battle/BattleMode.h"
#include "battle/SceneArenaProcessor.h"
#include "battle/SceneMap.h"

// A place on the championship's battleground; those of the defenders have numbers from 10 on.
static const T_Positon* placeOnCourt(u8 id) {
    // The side and the cell both come from the one number: 3 is cell 3 of the attackers, 13 is
    // cell 3 of the defenders. Any number from 10 on counts as a defender, so 23 would give cell 3
    // again.
    constexpr int Court = 16, Defenders = 10;
    // Keeps the places after the return, since callers get a pointer. Adding to a std::map doesn't
    // move its other entries, so earlier pointers stay valid; asking again for the same id
    // overwrites its entry in place.
    static std::map<u8, T_Positon> s_places;
    const SceneMap::Cell* cell = SceneMap::Instance()->GetArenaCell(Court, id < Defenders, id % Defenders);
    if (!cell) return nullptr;
    // Half the width, rounded up: 3 gives 2, and 4 gives 2 as well. The width serves for both
    // axes, so the cell is taken to be square.
    const int middle = (cell->w + 1) / 2;
    return &(s_places[id] = {cell->x + middle, cell->y + middle, 0});
}

// The rules that season battles and played reports share; they differ only in what happens at the
// finish. Best of three has its own entry below, because it also keeps the speed, tells only
// losses and isn't pushed.
static BattleRules roundsOf(void (*finish)()) {
    return {.end = End_OneSide,
            .seconds = 45,
            .strength = Strength_None,
            .mostBuffs = 3,
            .opponent = Opponent_Dungeon,
            .sparesHeroes = true,
            .finish = finish,
            .report = BossReports::Nothing,
            .isPushed = true,
            .fallenHero = Fallen_InTeam};
}

// Rules by state; a field that is left out keeps the default of BattleRules. The fields have to
// follow the order of their declaration, as designated initializers demand. The lambdas look up
// their frame or player object only when they are called, so none of these has to exist while the
// table is built. A race and a friend's race differ only in that the race is recorded.
static const BattleMode s_modes[] = {
    {State_Racing,
     {.end = End_Buildings,
      .recording = Recording_Arena,
      .countsLosses = false,
      .processor = ProcessorOf<SceneArenaProcessor>}},
    {State_FriendRacing, {.end = End_Buildings, .countsLosses = false, .processor = ProcessorOf<SceneArenaProcessor>}},
    {State_League,
     {.end = End_Buildings,
      .seconds = 180,
      .strength = Strength_Defenders,
      .hasStars = true,
      .isLeague = true,
      .sparesHeroes = true}},
    {State_TopRace,
     {.end = End_Buildings,
      .hasStars = true,
      .recording = Recording_City,
      .sparesNow = [] { return Player_TopRace::m_pThis->IsOpponentNameless(); },
      .waitsForSpells = false}},
    {State_BestOfThree,
     {.end = End_OneSide,
      .seconds = 45,
      .strength = Strength_None,
      .mostBuffs = 3,
      .opponent = Opponent_Dungeon,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .onlyTellsLosses = true,
      .finish = [] { Best3BattleFrame::m_pThis->FinishRound(); },
      .report = BossReports::Nothing,
      .fallenHero = Fallen_InTeam}},
    {State_SeasonBattle, roundsOf([] { Best3BattleFrame::m_pThis->FinishRound(); })},
    {State_PvpReport, roundsOf([] { Best3BattleFrame::m_pThis->FinishReportPlay(); })},
    {State_ChampionshipWatch,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .countsLosses = false,
      .placeOf = placeOnCourt,
      .opponent = Opponent_Watched,
      .finish = [] { HeroChampionshipBattleFrame::m_pThis->FinishAttack(); }}},
};

// Closed on the way into a race, its settings or a friend's race; the replay closes the city's
// screens instead.
static const ScreenNames HomeScreens{"GameFrame", "ShadeFrame", "FrdLoveDialFrame"};

// Runs on entering a friend's race, in addition to the closing of HomeScreens. A screen that isn't
// shown yields null and is skipped.
static void closeFriends() {
    for (const char* screen : {"FriendFrame", "PlayerSummaryFrame", "BattleChooseFrame"})
        if (BaseFrame* shown = FrameManager::m_pThis->GetShown(screen)) shown->Close(true);
}

// Only sets up defenders: the city stays the present scene.
static void enterSettings() { EnterScene(SceneManager::GetInstance()->GetArenaScene(6), Way_Items); }
// A frame that is already shown is left alone, so that Show doesn't start the phase again.
static void openSettings() {
    if (!ArenaFrame::m_pThis->IsShow()) ArenaFrame::m_pThis->Show(Arena_Defence);
}

// The interlude is ended before the battle's frame is shown.
static void openChampionship() {
    InterludeBattleFrame::m_pThis->PlayEnd();
    HeroChampionshipBattleFrame::m_pThis->Show();
}

// The mode is a template argument because the views take a function without parameters:
// openArena<Arena_Replay> is one that can be entered in the table as it is.
template <E_ARANA_STATUS Mode>
static void openArena() {
    ArenaFrame::m_pThis->Show(Mode);
}

// The frame is found by its name, and nothing is shown if there is none.
static void backTo(const char* screen) {
    if (BaseFrame* frame = Screens::Get(screen)) frame->Show();
}

// The view that season battles and played reports share. The map is cut to a byte, so it has to
// stay below 256. Unlike best of three, it names nothing to do at home.
static StateView roundsIn(int map) {
    return {.scene = Scene_Torch,
            .map = u8(map),
            .way = Way_Curtain,
            .closes = {{"PvpHeroTeamFrame", "Best3TeamFrame"}},
            .shows = "Best3BattleFrame"};
}

// What is shown in each state: the scene, the screens to close and the one to show, with optional
// steps on entering, opening, updating and coming home. The settings name no scene here, as
// enterSettings goes to arena scene 6 itself, the number that the races use as their map. Watching
// a championship is the only state with an update, which passes the elapsed seconds on to the
// watch player; its line-up shares the scene and map but needs neither that nor the interlude's
// end.
static const StateViews s_views({
    {State_Racing,
     {.scene = Scene_Arena,
      .map = 6,
      .way = Way_Items,
      .holdsGuide = true,
      .isStill = true,
      .isTidy = true,
      .closes = {HomeScreens},
      .shows = "ArenaFrame",
      .open = openArena<Arena_Attack>}},
    {State_RacingFromSettings,
     {.closes = {HomeScreens}, .shows = "ArenaFrame", .enter = enterSettings, .open = openSettings}},
    {State_FriendRacing,
     {.scene = Scene_Arena,
      .map = 6,
      .way = Way_Items,
      .isStill = true,
      .isTidy = true,
      .closes = {HomeScreens},
      .shows = "ArenaFrame",
      .enter = closeFriends,
      .open = openArena<Arena_Friend>}},
    {State_RacingVideo,
     {.scene = Scene_Arena,
      .map = 6,
      .way = Way_Items,
      .isReplay = true,
      .isTidy = true,
      .closes = {CityScreens},
      .shows = "ArenaFrame",
      .open = openArena<Arena_Replay>}},
    {State_League,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .isKnownEarly = true,
      .isForeignCity = true,
      .holdsGuide = true,
      .closes = {BattleEntrances},
      .shows = "BattleFrame",
      .atHome = [] { backTo("LeagueNewFrame"); }}},
    {State_TopRace,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .isKnownEarly = true,
      .isForeignCity = true,
      .holdsGuide = true,
      .closes = {MainScreens, {"TeamDefendFrame", "WorldBossFrame", "DefensiveBattleReportFrame+"}},
      .shows = "BattleFrame",
      .atHome = [] { backTo("TopCompetFrame"); }}},
    {State_BestOfThree,
     {.scene = Scene_Torch,
      .map = 15,
      .way = Way_Curtain,
      .closes = {MainScreens, {"Best3RacingFrame+", "Best3TeamFrame"}},
      .shows = "Best3BattleFrame",
      .atHome = [] { my<Player_Best3>()->GoToBest3Racing(); }}},
    {State_SeasonBattle, roundsIn(48)},
    {State_PvpReport, roundsIn(48)},
    {State_ChampionshipWatch,
     {.scene = Scene_Territory,
      .map = 16,
      .way = Way_Fight,
      .isTidy = true,
      .closes = {CityScreens, {"HeroChampionshipFrame"}},
      .shows = "HeroChampionshipBattleFrame",
      .open = openChampionship,
      .update = [](float seconds) { GetBattleWatchPlayer()->Update(seconds); }}},
    {State_ChampionshipLineUp,
     {.scene = Scene_Territory,
      .map = 16,
      .way = Way_Fight,
      .closes = {CityScreens},
      .shows = "HeroChampionshipEditFrame"}},
});

// Has entries for just the two states above whose view shows BattleFrame. Both go without spells;
// the league also goes without soldiers and limits the heroes.
static const BattleParts s_parts({
    {State_League,
     {.contest = Contest_League,
      .hasSoldiers = false,
      .hasSpells = false,
      .limitsHeroes = true,
      .title = Title_Attack,
      .hasDetails = true,
      .canGrow = true}},
    {State_TopRace, {.contest = Contest_Rating, .hasSpells = false, .hasDetails = true}},
});
