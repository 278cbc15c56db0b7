#pragma once
#include "localdata/LocalFile.h"

// A kind of notice that the device shows while the game is closed, by its name's text id.
enum E_PushConfigType : int {
    Push_GuildWarSeason = 38924,
    Push_GuildWarBattle = 38926,
    Push_Territory = 38928,
    Push_TerritoryEnd = 38930,  // of old files; nobody is asked about it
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

// Which notices the signed-in user wants, and which of them are pending.
struct PushConfig {
    static void LoadPushConfiData();
    static std::vector<PushConfigInfo> GetOffered();                       // in the order of the settings
    static PushConfigInfo* GetPushConfigInfo(E_PushConfigType kind);       // null: there is no such kind
    static bool GetPushConfigState(E_PushConfigType kind);                 // wanted, and none is pending
    static void UpdatePushConfigOpen(E_PushConfigType kind, bool wanted);  // saved by LocalFileManager's user
    static void UpdatePushConfigPush(E_PushConfigType kind, bool pending);
    static void AskForPermission();  // to show any, once on this device
};
