#pragma once
#include "localdata/LocalFile.h"

// A kind of notice that the device shows while the game is closed. The number is the text id of its name.
enum E_PushConfigType : int {
    Push_GuildWarSeason = 38924,
    Push_GuildWarBattle = 38926,
    Push_Territory = 38928,
    Push_TerritoryEnd = 38930,  // only in old files; no longer offered
    Push_WorldBoss = 38932,
    Push_FreeRecruitment = 38934,
    Push_RedChallenge = 38936,
    Push_TowerDefence = 38938,
    Push_BuildingFinished = 38940,
    Push_DungeonEntries = 39027,
    Push_StoreFull = 39029,
    Push_SoldierUpgraded = 39032,
    Push_SpellUpgraded = 39034,
    Push_ThornsSeason = 133241,
    Push_ThornsBattle = 133242,
};

// The notices that the signed-in account wants, and those that are pending.
struct PushConfig {
    static void LoadPushConfiData();
    static std::vector<PushConfigInfo> GetOffered();                  // in the order of the settings screen
    static PushConfigInfo* GetPushConfigInfo(E_PushConfigType kind);  // null: there is no such kind
    // True if the notice is wanted, and none of this kind is pending.
    static bool GetPushConfigState(E_PushConfigType kind);
    static void UpdatePushConfigOpen(E_PushConfigType kind, bool wanted);
    static void UpdatePushConfigPush(E_PushConfigType kind, bool pending);
    static void AskForPermission();  // asks for permission to show notices, once on this device
};
