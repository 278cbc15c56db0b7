/*
 * Provides the one object that stands for the opposing player, told apart from other players by
 * the kind Player_Dungeon that it hands to PlayerBase.
 */
#pragma once
#include "Classes/Logic/PlayerBase.h"
#include "engine/Log.h"

// The opposing side in dungeons, boss battles and battles with other players.
class DungePlayer : public PlayerBase {
  public:
    DungePlayer() : PlayerBase(Player_Dungeon) {}
    // Does nothing whatever the kind of update, so code that updates players through PlayerBase
    // leaves this one as it is.
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    int GetMultiBattleCurServerFps() { return Unbuilt("DungePlayer::GetMultiBattleCurServerFps"); }
    bool GetMultiPveRoundEndTag() { return Unbuilt("DungePlayer::GetMultiPveRoundEndTag"); }
    bool GetMultiPveServerEndTag() { return Unbuilt("DungePlayer::GetMultiPveServerEndTag"); }
    bool GetMultiPveReportFrameShowedTag() { return Unbuilt("DungePlayer::GetMultiPveReportFrameShowedTag"); }
    void SetMultiPveLocalLogicEndTag(bool) { Unbuilt("DungePlayer::SetMultiPveLocalLogicEndTag"); }
    void CreateHeroWithFps(int) { Unbuilt("DungePlayer::CreateHeroWithFps"); }
};

// The object is built at the first call and shared by all callers, who must not delete it.
inline DungePlayer* GetDungePlayer() {
    static DungePlayer player;
    return &player;
}
