/*
 * Builds the lottery pools from PoolSetting.xml. The root names the pools that belong to each
 * lottery, and its rows, passed one by one through a PoolReader, fill s_pools. One load fills both
 * statics, so the getters for pools and for lists share the same DataFile.
 */
#include "Classes/DBC/StaticDB_PoolSetting.h"

#include "Classes/DBC/Table.h"

namespace {

struct Lotteries {
    std::vector<i32> Gem = xml("Gem"), item = xml("item"), hero = xml("hero");
    std::vector<i32> SilverEquip = xml("SilverEquip"), GoldEquip = xml("GoldEquip");
};

// A row continues the pool and the reward of the row before, unless it names its own.
class PoolReader {
  public:
    explicit PoolReader(Table<&T_HolyBonusPool::Type>& pools) : m_pools(pools) {}

    void read(XmlRow row) {
        if (row.has("Type")) {
            const u16 type = row("Type");
            m_pool = &m_pools.addFirst({type, 0, {}});
        }
        // Rows before the first Type have no pool to go to and are dropped.
        if (!m_pool) return;
        // The first weight other than zero stays; later rows of the pool can't change it.
        if (!m_pool->RuleWeight) m_pool->RuleWeight = row("RuleWeight");
        if (row.has("RewardID")) {
            const u16 id = row("RewardID");
            // A RewardID that comes again in the same pool finds its old entry, keeps the first
            // row's ID and only widens the range. The pointer stays valid because a std::map
            // doesn't move its entries when others are added.
            m_reward = &m_pool->rewards.try_emplace(id, T_HolyBonusPoolData{.ID = row("ID"), .RewardID = id}).first->second;
        }
        if (!m_reward) return;
        if (row.has("RewardType")) m_reward->RewardType = row("RewardType");
        if (row.has("Num")) count(row("Num"));
    }

  private:
    void count(u16 number) {
        // A least of 0 means that there is no amount yet, otherwise the minimum would stay 0.
        // Amounts 5, 2, 9 give 5 to 5, then 2 to 5, then 2 to 9.
        m_reward->least = m_reward->least ? std::min(m_reward->least, number) : number;
        m_reward->most = std::max(m_reward->most, number);
    }

    Table<&T_HolyBonusPool::Type>& m_pools;
    T_HolyBonusPool* m_pool = nullptr;
    T_HolyBonusPoolData* m_reward = nullptr;
};

}  // namespace

static Table<&T_HolyBonusPool::Type> s_pools;
static Lotteries s_lotteries;

static DataFile _loadHeroHeroHolyBonusPool("kq_data/PoolSetting.xml", [](XmlRow root) {
    s_lotteries = Read<Lotteries>(root);
    s_pools.clear();
    PoolReader reader(s_pools);
    // The rows must come in file order, since the reader carries the current pool and reward from
    // one to the next.
    for (XmlRow row : root) reader.read(row);
});

const T_HolyBonusPool* StaticDB::GetHeroHolyBonusPools(u16 type) { return _loadHeroHeroHolyBonusPool(s_pools)[type]; }
const std::vector<i32>& StaticDB::GetHeroHolyGemList() { return _loadHeroHeroHolyBonusPool(s_lotteries).Gem; }
const std::vector<i32>& StaticDB::GetHeroHolyItemList() { return _loadHeroHeroHolyBonusPool(s_lotteries).item; }
const std::vector<i32>& StaticDB::GetHeroRecruitList() { return _loadHeroHeroHolyBonusPool(s_lotteries).hero; }
const std::vector<i32>& StaticDB::GetSilverEquipList() { return _loadHeroHeroHolyBonusPool(s_lotteries).SilverEquip; }
const std::vector<i32>& StaticDB::GetGoldEquipList() { return _loadHeroHeroHolyBonusPool(s_lotteries).GoldEquip; }
