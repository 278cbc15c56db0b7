// The settings file: the remembered account, switches and check marks. It is read once at the start; after that the
// values in memory count, and code that changes a value has to save.
#pragma once
#include "Classes/UI/Common/OfUser.h"

bool _openLocalFile();
void SaveLocalFile();  // does nothing before an account is known

struct UserCacheData {
    std::set<i32> lockedHeroes;
};

extern std::map<i64, UserCacheData> g_mapUserCacheData;
extern std::map<i64, i32> g_mapMonopolyAutoState;
extern OfUser<i32> g_nNGBVSTime;  // server time at which the notice of the season battle was last shown
extern std::string g_strLoginSrvIP;
extern i32 g_nLoginSrvPort;
extern i32 g_nLoginTime, g_nAppLastNoticeTime;
extern std::set<i64> g_ClosedCities;  // accounts whose city others mustn't copy
extern bool g_bNotificationsPermissionAlready;
extern bool g_bIsManualGuide, g_bIsBattleGuide, g_bIsUpgradeGuide;
extern bool g_bIsMonopolyFightTip, g_bIsSkipEquipAnimation, m_bInfinitySkipCheck;

// Choices and check marks of single screens.
struct ScreenMarks {
    i32 userType = 0;
    u8 language = 0;  // 0: the device's language
    u8 heroMethod = 0, heroSkip = 0, petHatch = 1, petEvolution = 0, holyLottery = 0;
};
extern ScreenMarks g_ScreenMarks;
