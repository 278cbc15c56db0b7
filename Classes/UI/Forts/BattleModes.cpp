// The rules of the battles in the War for the Forts.
#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Forts/TerritoryBattleWatchFrame.h"
#include "battle/BattleMode.h"

// A watched battle ends when one side is left or after 180 seconds, counts no losses, and hands
// over to the territory manager, which decides what follows.
static const BattleMode s_watched(State_TerritoryWatch,
                                  {.end = End_OneSide,
                                   .seconds = 180,
                                   .strength = Strength_None,
                                   .countsLosses = false,
                                   .placeOf = StaticDB::GetTerritoryBattlePos,
                                   .opponent = Opponent_Watched,
                                   .finish = [] { ConsortiaTerritoryMgr::m_pThis->FinishTerritoryBattle(); }});

// Shared by both views below. It has to stand before them, since statics of one file are
// initialised in the order of their definition.
static const ScreenNames Below{"TerritoryFrame", "GameFrame", "CD_MainFrame", "ShadeFrame", "FrdLoveDialFrame"};

// Gets the state that follows. Going from the formation to the watched battle or back does nothing
// here, because the player is still at the forts.
static void backToForts(E_Game_State to) {
    if (to == State_HomeCity || to == State_AllianceDomain) ConsortiaTerritoryMgr::m_pThis->OnTYEnterForeground();
}

static const StateViews s_views({
    {State_TerritoryFormation,
     {.scene = Scene_Territory,
      .map = 16,
      .way = Way_Curtain,
      .closes = {Below},
      .shows = "TerritoryFormationFrame",
      .hasEnded = backToForts}},
    {State_TerritoryWatch,
     {.scene = Scene_Territory,
      .map = 16,
      .way = Way_Fight,
      .closes = {Below},
      .shows = "TerritoryBattleWatchFrame",
      .open =
          [] {
              // The frame may already be up when the state opens; then it is left as it is.
              if (!TerritoryBattleWatchFrame::m_pThis.Shown()) TerritoryBattleWatchFrame::m_pThis->Show();
          },
      .update = [](float seconds) { GetBattleWatchPlayer()->Update(seconds); },
      .hasEnded = backToForts}},
});
