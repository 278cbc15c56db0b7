/*
 * Holds the numbers of videos left in two variables of this file, which all instances share.
 * ResetAdsNums fills both from the static tables, and a message from the server then overwrites
 * the count of one kind. The switches for videos are applied on reading, so stored counts survive
 * while they are off.
 */
#include "Classes/Logic/Game/Player_Ads.h"

#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"

template Player_Ads* my();

static std::map<i32, i32> s_counts;
static int s_watchVideos = 0;

int Player_Ads::GetAdsNum(int kind) { return g_bAdmobFlag && IsAdsGameIDFlag() ? ValueOf(s_counts, kind) : 0; }
void Player_Ads::UpdateAdsNum(int kind, int count) { s_counts[kind] = count; }
void Player_Ads::ResetAdsNums() {
    s_counts = StaticDB::GetStaticAdsNumMap();
    s_watchVideos = StaticDB::GetCashRewardVideos();
}
// The stored count, even where videos are switched off; IsAdsVideoGetRewardFlag also asks the
// switches.
int Player_Ads::GetWatchVideoNum() { return s_watchVideos; }
void Player_Ads::SetWatchVideoNum(int count) { s_watchVideos = count; }
bool Player_Ads::IsAdsVideoGetRewardFlag() { return g_bAdmobFlag && IsAdsGameIDFlag() && s_watchVideos; }
bool Player_Ads::IsAdsGemTipsNumFlag() { return GetAdsNum(Ads_Credit); }
bool Player_Ads::IsAdsEquipAdsFlag() { return GetAdsNum(11); }
bool Player_Ads::IsAdsHolyBonusFlag() { return GetAdsNum(12); }
void Player_Ads::Server_RespSyncAdsNum(MSG_RESP_SYNC_VIDEO* message) { UpdateAdsNum(message->kind, message->count); }
