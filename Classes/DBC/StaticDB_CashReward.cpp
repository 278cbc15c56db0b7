/*
 * Serves four separate files, each with its own loader and static containers: gifts and rating
 * rewards, costs of signing in late, recoveries, and video limits. A getter runs the loader of its
 * file first and then searches the container, so callers need no loading step of their own.
 */
#include "Classes/DBC/StaticDB_CashReward.h"

#include "Classes/DBC/Table.h"

static std::vector<T_CashRewardInfo> s_rewards;
static std::vector<TypeResInfoBig> s_ratingRewards;
static i32 s_videos = 0;

static DataFile _loadCashRewardInfo("kq_data/CashReward.xml", [](XmlRow root) {
    constexpr int ForCash = 1, VideoReward = 13;
    s_rewards.clear();
    // Files have the attribute in either place.
    s_ratingRewards = (root.has("Score") ? root : root.begin())("Score").of(3);
    for (XmlRow group : root) {
        if (i32(group("Type")) != ForCash) continue;
        for (XmlRow row : group) {
            s_rewards.push_back(Read<T_CashRewardInfo>(row));
            // The daily number of videos is stored in the row of one gift. Without the attribute,
            // the earlier number stays.
            if (s_rewards.back().ID == VideoReward) s_videos = row("Num", s_videos);
        }
    }
});

const std::vector<T_CashRewardInfo>& StaticDB::GetCashRewards() { return _loadCashRewardInfo(s_rewards); }
const T_CashRewardInfo* StaticDB::GetCashRewardInfo(u8 id) {
    return First(GetCashRewards(), &T_CashRewardInfo::ID, id);
}

const std::vector<TypeResInfoBig>& StaticDB::GetRatingRewards() { return _loadCashRewardInfo(s_ratingRewards); }

i32 StaticDB::GetCashRewardVideos() {
    // s_videos is set only while the file is read, so the loader has to run before the return.
    _loadCashRewardInfo();
    return s_videos;
}

// ---- signing in late

static std::vector<i32> s_lateCosts;
static DataFile _loadDailyInfo("kq_data/Daily.xml", [](XmlRow root) { s_lateCosts = root("CashCost"); });

i32 StaticDB::GetRetroactiveCost(int before) {
    _loadDailyInfo();
    if (s_lateCosts.empty()) return 0;
    // With costs 10, 20, 30, before 0 costs 10 and before 2 costs 30. From 3 on the first cost
    // applies again, as it does for a negative number, which turns into a huge size_t.
    return s_lateCosts[size_t(before) < s_lateCosts.size() ? before : 0];
}

// ---- recovery

static std::vector<T_ResRecovery> s_recoveries;

static DataFile _loadResRecovery("kq_data/ResourceRecovery.xml", [](XmlRow root) {
    s_recoveries.clear();
    // Children with other names are skipped.
    for (XmlRow row : root)
        if (row.name() == "List") s_recoveries.push_back(Read<T_ResRecovery>(row));
});

const T_ResRecovery* StaticDB::GetResourceRecovery(i32 id) {
    return First(_loadResRecovery(s_recoveries), &T_ResRecovery::ID, id);
}

i32 StaticDB::GetResourceRecoveryCash(i32 id) {
    const T_ResRecovery* row = GetResourceRecovery(id);
    // An id without a row costs 0.
    return row ? row->SingleCash : 0;
}

// ---- rewarded videos

static std::map<i32, i32> s_views, s_waits;

static DataFile _loadAdRewardInfo("kq_data/AdReward.xml", [](XmlRow root) {
    s_views.clear();
    s_waits.clear();
    for (XmlRow row : root) {
        const i32 placement = row("ID"), views = row("AdsNum");
        // Placements with fewer than one view are left out, so callers who walk through the map
        // meet only those that can be watched. The wait below is stored regardless of the views.
        if (views >= 1) s_views[placement] = views;
        if (row.has("AdsTime")) s_waits[placement] = row("AdsTime");
    }
});

const std::map<i32, i32>& StaticDB::GetStaticAdsNumMap() { return _loadAdRewardInfo(s_views); }
i32 StaticDB::GetStaticAdsNum(i32 placement) { return ValueOf(GetStaticAdsNumMap(), placement); }
i32 StaticDB::GetStaticAdsTime(i32 placement) { return ValueOf(_loadAdRewardInfo(s_waits), placement); }
