/*
 * Holds the trial's settings and, for each level, what the heroes on it bring and who accompanies
 * them. Data comes from the XML file, and a successful read also writes a binary copy. When the
 * XML root is missing, the copy is the other source, read back in exactly the order in which it
 * was written. The getters then work on the same two static objects whichever source filled them.
 */
#include "Classes/DBC/StaticDB_HeroTrial.h"

#include "Classes/DBC/Table.h"
#include "Classes/DBC/TableCache.h"
#include "Classes/Logic/Tools/Tool_Text.h"

constexpr char kCache[] = "kq_data/HeroInvade.data";

static StaticDB::HeroTrialSettings s_settings;
static Table<&T_HeroBattleInfo::Id> s_levels;

// "1,2,3;4,5,6": returns the entries that have this number of values
static std::vector<std::vector<int>> entriesOf(const std::string& text, size_t numbers) {
    // An entry with another count of values is dropped without an error: "6,1,2;7,3" with numbers
    // = 3 leaves {6, 1, 2}.
    std::vector<std::vector<int>> all;
    for (const std::string& entry : SplitStdStringChar(text, ';'))
        if (std::vector<int> values = SplitStdStringInt(entry, ","); values.size() == numbers)
            all.push_back(std::move(values));
    return all;
}

static T_HeroBattleSubInfo readSub(XmlRow row) {
    T_HeroBattleSubInfo sub{.Id = row("Id"), .rewards = {}, .heroes = {}};
    // Three values name no hero, so that place is 0: "7,40,2" becomes kind 7, hero 0, value 40,
    // extra 2.
    for (const auto& entry : entriesOf(row("Reward"), 3)) sub.rewards.push_back({entry[0], 0, entry[1], entry[2]});
    // Four values include the hero in second place. These rewards follow the ones from Reward in
    // the same list.
    for (const auto& entry : entriesOf(row("Reward1"), 4))
        sub.rewards.push_back({entry[0], entry[1], entry[2], entry[3]});
    // Five values are required, but the second and third are kept, as hero and level.
    for (const auto& entry : entriesOf(row("Hero"), 5)) sub.heroes.push_back({entry[1], entry[2]});
    return sub;
}

// ---- the copy for packages without the XML file

static void _saveHeroBattleInfoData() {
    // Counts precede the items they count, so the reader knows how far to go. Structs are stored
    // as raw bytes: a changed field or order here changes the format, and _readHeroBattleInfoData
    // has to change with it.
    std::string data(AsBytes(s_settings));
    data += AsBytes(i32(s_levels.size()));
    for (const auto& [id, level] : s_levels) {
        for (i32 number : {id, level.NeedPower, i32(level.subs.size())}) data += AsBytes(number);
        for (const T_HeroBattleSubInfo& sub : level.subs) {
            for (i32 number : {sub.Id, i32(sub.rewards.size()), i32(sub.heroes.size())}) data += AsBytes(number);
            for (const T_HeroBattleRewardInfo& reward : sub.rewards) data += AsBytes(reward);
            for (const T_HeroBattleHeroInfo& hero : sub.heroes) data += AsBytes(hero);
        }
    }
    WriteCache(kCache, data);
}

// A copy that is cut short counts as missing.
static bool _readHeroBattleInfoData() {
    const std::string data = ReadCache(kCache);
    ByteReader bytes(data);
    const auto settings = bytes.take<StaticDB::HeroTrialSettings>();
    // Levels gather here first, so a copy that turns out short leaves the static tables untouched.
    std::vector<T_HeroBattleInfo> levels;
    const auto repeat = [&](i32 count, auto read) {
        // A count of zero or less reads nothing, and a huge count from a damaged copy stops as
        // soon as the bytes run out.
        for (; count > 0 && !bytes.isShort(); --count) read();
    };
    repeat(bytes.take<i32>(), [&] {
        T_HeroBattleInfo& level = levels.emplace_back();
        level.Id = bytes.take<i32>();
        level.NeedPower = bytes.take<i32>();
        repeat(bytes.take<i32>(), [&] {
            T_HeroBattleSubInfo& sub = level.subs.emplace_back(T_HeroBattleSubInfo{bytes.take<i32>(), {}, {}});
            // Declarators are evaluated from left to right, which matches the written order. As
            // arguments of one function call, the two reads could be swapped.
            const i32 rewards = bytes.take<i32>(), heroes = bytes.take<i32>();
            repeat(rewards, [&] { sub.rewards.push_back(bytes.take<T_HeroBattleRewardInfo>()); });
            repeat(heroes, [&] { sub.heroes.push_back(bytes.take<T_HeroBattleHeroInfo>()); });
        });
    });
    if (bytes.isShort()) return false;
    s_settings = settings;
    for (T_HeroBattleInfo& level : levels) s_levels.add(std::move(level));
    return true;
}

static bool _initHeroBattleInfo(XmlRow root) {
    // False reports that there was nothing to read, and no copy is written then.
    if (!root) return false;
    s_settings = Read<StaticDB::HeroTrialSettings>(root);
    for (XmlRow row : root) {
        T_HeroBattleInfo& level = s_levels.add(Read<T_HeroBattleInfo>(row));
        level.subs.clear();
        for (XmlRow sub : row) level.subs.push_back(readSub(sub));
    }
    _saveHeroBattleInfoData();
    return true;
}

static DataFile _loadHeroBattleInfo("kq_data/HeroInvade.xml", _initHeroBattleInfo, _readHeroBattleInfoData);

// ---- getters

const StaticDB::HeroTrialSettings& StaticDB::GetHeroTrialSettings() { return _loadHeroBattleInfo(s_settings); }

int StaticDB::GetHeroBattleNeedPower(int level) {
    const T_HeroBattleInfo* info = _loadHeroBattleInfo(s_levels)[level];
    // 0 also stands for an unknown level.
    return info ? info->NeedPower : 0;
}

// Returns a copy, empty for an unknown level, so callers can loop over it without a null check but
// must not keep pointers into it.
static std::vector<T_HeroBattleSubInfo> subsOf(int level) {
    const T_HeroBattleInfo* info = _loadHeroBattleInfo(s_levels)[level];
    return info ? info->subs : std::vector<T_HeroBattleSubInfo>{};
}

int StaticDB::GetHeroBattleHeroNumByHero(int hero, int level) {
    // The first entry for the hero decides, whereas GetHeroBattleHeroRewardByHero gathers from
    // every entry with that id.
    for (const T_HeroBattleSubInfo& sub : subsOf(level))
        if (sub.Id == hero) return int(sub.heroes.size());
    return 0;
}

std::map<int, std::vector<T_HeroBattleRewardInfo>> StaticDB::GetHeroBattleHeroRewardByHero(int hero, int level) {
    std::map<int, std::vector<T_HeroBattleRewardInfo>> rewards;
    for (const T_HeroBattleSubInfo& sub : subsOf(level))
        if (sub.Id == hero)
            for (const T_HeroBattleRewardInfo& reward : sub.rewards) rewards[reward.kind].push_back(reward);
    return rewards;
}

std::vector<int> StaticDB::GetHeroTrialHeroes(bool elite) {
    constexpr int Plain = 1, Elite = 20;  // levels on which all heroes are listed
    std::vector<int> heroes;
    for (const T_HeroBattleSubInfo& sub : subsOf(elite ? Elite : Plain)) heroes.push_back(sub.Id);
    return heroes;
}
