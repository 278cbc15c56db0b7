// The battle modes of the arenas.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Arena/HeroChampionshipBattleFrame.h"
#include "battle/BattleMode.h"
#include "battle/SceneMap.h"

// A place on the championship's battleground; those of the defenders have numbers from 10 on.
static const T_Positon* placeOnCourt(u8 id) {
    constexpr int Court = 16, Defenders = 10;
    static std::map<u8, T_Positon> s_places;
    const SceneMap::Cell* cell = SceneMap::Instance()->GetArenaCell(Court, id < Defenders, id % Defenders);
    if (!cell) return nullptr;
    const int middle = (cell->w + 1) / 2;
    return &(s_places[id] = {cell->x + middle, cell->y + middle, 0});
}

static BattleRules roundsOf(void (*finish)()) {
    return {.end = End_OneSide,
            .seconds = 45,
            .strength = Strength_None,
            .mostBuffs = 3,
            .opponent = Opponent_Dungeon,
            .sparesHeroes = true,
            .finish = finish,
            .report = BossReports::Nothing,
            .isPushed = true};
}

static const BattleMode s_modes[] = {
    {State_Racing, {.end = End_Buildings, .recording = Recording_Arena}},
    {State_FriendRacing, {.end = End_Buildings}},
    {State_AttackCityType5,
     {.end = End_Buildings, .seconds = 180, .strength = Strength_Defenders, .hasStars = true, .sparesHeroes = true}},
    {State_AttackCityType21, {.end = End_Buildings, .hasStars = true, .recording = Recording_City}},
    {State_BestOfThree,
     {.end = End_OneSide,
      .seconds = 45,
      .strength = Strength_None,
      .mostBuffs = 3,
      .opponent = Opponent_Dungeon,
      .keepsSpeed = true,
      .sparesHeroes = true,
      .finish = [] { Best3BattleFrame::m_pThis->FinishRound(); },
      .report = BossReports::Nothing}},
    {State_SeasonBattle, roundsOf([] { Best3BattleFrame::m_pThis->FinishRound(); })},
    {State_PvpReport, roundsOf([] { Best3BattleFrame::m_pThis->FinishReportPlay(); })},
    {State_ChampionshipWatch,
     {.end = End_OneSide,
      .seconds = 180,
      .strength = Strength_None,
      .placeOf = placeOnCourt,
      .opponent = Opponent_Watched,
      .finish = [] { HeroChampionshipBattleFrame::m_pThis->FinishAttack(); }}},
};

static const StateViews s_views({
    {State_Racing, {.scene = Scene_Arena, .map = 6, .way = Way_Items, .holdsGuide = true}},
    {State_FriendRacing, {.scene = Scene_Arena, .map = 6, .way = Way_Items}},
    {State_RacingVideo, {.scene = Scene_Arena, .map = 6, .way = Way_Items}},
    {State_AttackCityType5,
     {.scene = Scene_Battle, .way = Way_Items, .isKnownEarly = true, .isForeignCity = true, .holdsGuide = true}},
    {State_AttackCityType21,
     {.scene = Scene_Battle, .way = Way_Items, .isKnownEarly = true, .isForeignCity = true, .holdsGuide = true}},
    {State_BestOfThree, {.scene = Scene_Torch, .map = 15, .way = Way_Curtain}},
    {State_SeasonBattle, {.scene = Scene_Torch, .map = 48, .way = Way_Curtain}},
    {State_PvpReport, {.scene = Scene_Torch, .map = 48, .way = Way_Curtain}},
    {State_ChampionshipWatch, {.scene = Scene_Territory, .map = 16, .way = Way_Fight}},
    {State_ChampionshipLineUp, {.scene = Scene_Territory, .map = 16, .way = Way_Fight}},
});
