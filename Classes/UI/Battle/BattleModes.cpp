// The battle modes of attacks on cities, and visits.
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/UI/Battle/BattleParts.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "battle/BattleMode.h"

// sparesArmy is a function, so the answer is found at the time of asking: an attack on a city
// depends on IsUseItem, while a battle with a friend spares the army every time.
static const BattleMode s_modes[] = {
    {State_AttackCity,
     {.end = End_Buildings,
      .hasStars = true,
      .recording = Recording_City,
      .sparesArmy = [] { return PlunderNewFrame::m_pThis->IsUseItem(); }}},
    {State_FriendBattle,
     {.end = End_Buildings,
      .seconds = 180,
      .hasStars = true,
      .recording = Recording_City,
      .sparesHeroes = true,
      .isPushed = true,
      .sparesArmy = [] { return true; }}},
};

// Shows again the screen from which the player left to attack or to visit.
static void backToEntrance() {
    // These entrances differ only in the name of their frame, so they need no case in the switch
    // below.
    constexpr std::pair<int, const char*> Entrances[] = {
        {Entrance_Mail, "EmailFrame"},
        {Entrance_Alliance, "ConsortiaNewMainFrame"},
        {Entrance_CityDefence, "DefensiveBattleNewFrame"},
        {Entrance_HeroTrial, "HeroNewBattleFrame"},
        {Entrance_League, "LeagueNewFrame"},
        {Entrance_Friends, "FriendFrame"},
    };
    const int entrance = my<Player>()->GetChoosePlayerEntrance();
    for (auto [number, name] : Entrances)
        if (number == entrance) {
            // The search ends here even if there is no such frame, so nothing else is shown in its
            // place.
            if (BaseFrame* frame = Screens::Get(name)) frame->ShowFrame();
            return;
        }
    const auto show = [](const char* name) {
        if (BaseFrame* frame = Screens::Get(name)) frame->Show();
    };
    switch (entrance) {
        case Entrance_Ranking:
            return RankEntranceFrame::m_pThis->Show(Rank_Power);
        // These entrances return with nothing shown; under default they could open
        // PlunderNewFrame.
        case 13:
        case 15:
        case 17:
            return;
        case Entrance_TopRace:
            return show("TopRankFrame");
        case Entrance_Card:
            // Here the way back is to close what lies on top, not to show a screen.
            for (const char* name : {"BattleChooseFrame", "PlayerSummaryFrame"})
                if (BaseFrame* frame = Screens::Existing(name)) frame->Close(true);
            return;
        default:
            // Relies on the state having changed already, so that the previous one is the battle
            // or visit just left. After a visit from an entrance not listed, nothing opens.
            if (GameLogic::m_pThis->GetPreviousState() == State_AttackCity) show("PlunderNewFrame");
    }
}

// All four states use the battle scene. A visit differs by its way and its frame, and a replay has
// no atHome, so it doesn't call backToEntrance. A battle with a friend is the only one not marked
// isKnownEarly.
static const StateViews s_views({
    {State_AttackCity,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .isKnownEarly = true,
      .isForeignCity = true,
      .holdsGuide = true,
      .closes = {BattleEntrances},
      .shows = "BattleFrame",
      .atHome = backToEntrance}},
    {State_FriendBattle,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .isForeignCity = true,
      .holdsGuide = true,
      .closes = {BattleEntrances},
      .shows = "BattleFrame",
      .atHome = backToEntrance}},
    {State_BattleVideo,
     {.scene = Scene_Battle,
      .way = Way_Items,
      .isKnownEarly = true,
      .isForeignCity = true,
      .isReplay = true,
      .closes = {BattleEntrances},
      .shows = "BattleFrame"}},
    {State_Visit,
     {.scene = Scene_Battle,
      .way = Way_Fight,
      .isKnownEarly = true,
      .isForeignCity = true,
      .closes = {MainScreens},
      .shows = "VisitFrame",
      .atHome = backToEntrance}},
});

// What a row leaves out keeps the default of BattlePart: a battle with a friend has no contest and
// no loot, and it turns off the rewards, which are on by default.
static const BattleParts s_parts({
    {State_AttackCity,
     {.contest = Contest_Plunder, .hasLoot = true, .title = Title_Attack, .hasDetails = true, .canGrow = true}},
    {State_FriendBattle, {.title = Title_Attack, .hasRewards = false, .hasDetails = true, .canGrow = true}},
});
