/*
 * Loads RedChallenge.xml: the settings from the root, and two of its groups, chosen by TypeID, as
 * tables of themes by hero type and rewards by boss level. Groups with another TypeID are passed
 * over.
 */
#include "Classes/DBC/StaticDB_RedChallenge.h"

#include "Classes/DBC/Table.h"

static StaticDB::RedChallengeSettings s_settings;
static Table<&T_RedChallengeTheme::HeroType> s_themes;
static Table<&T_RedChallengeRewardConfig::BossLevel> s_rewards;

static DataFile _loadRedChallengeInfo("kq_data/RedChallenge.xml", [](XmlRow root) {
    enum { Themes = 1, Rewards = 4 };
    s_settings = Read<StaticDB::RedChallengeSettings>(root);
    // Emptied before the loop, so that rewards from an earlier reading can't remain.
    s_rewards.clear();
    for (XmlRow group : root) {
        const int type = group("TypeID");
        if (type == Themes) s_themes.read(group);
        if (type == Rewards) s_rewards.read(group);
    }
});

const StaticDB::RedChallengeSettings& StaticDB::GetRCSettings() { return _loadRedChallengeInfo(s_settings); }
const T_RedChallengeTheme* StaticDB::GetRCTheme(i32 heroType) { return _loadRedChallengeInfo(s_themes)[heroType]; }
const T_RedChallengeRewardConfig* StaticDB::GetRCReward(i32 bossLevel) {
    return _loadRedChallengeInfo(s_rewards)[bossLevel];
}
