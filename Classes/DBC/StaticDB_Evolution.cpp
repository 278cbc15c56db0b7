/*
 * Reads the dragons' event from two files: one holds the pass, the other the settings together
 * with pets, achievements, gifts and ranks. Each file has its own loader, which fills statics
 * here, and the getters hand those statics out by reference through that loader. Settings,
 * achievements and gifts therefore share one loader.
 */
#include "Classes/DBC/StaticDB_Evolution.h"

#include "Classes/DBC/Table.h"

static EvolutionPass s_pass;
static EvolutionSettings s_settings;
static Table<&T_EvolutionAchievement::ID> s_achievements;
static Table<&T_EvolutionGift::ID> s_gifts;

// Where the text holds several pairs, the last one counts; no pairs give {0, 0}.
std::array<i32, 2> EvolutionPass::loopOf(XmlValue text) {
    const std::vector<std::array<i32, 2>> loops = text.from(2);
    return loops.empty() ? std::array<i32, 2>{} : loops.back();
}

std::map<u16, std::vector<T_EndlessBp>> EvolutionPass::levelsOf(XmlRow root) {
    std::map<u16, std::vector<T_EndlessBp>> levels;
    // A class that occurs twice keeps the levels of its later group.
    for (XmlRow group : root) levels[group("Class")] = kids(group);
    return levels;
}

const std::vector<T_EndlessBp>& EvolutionPass::LevelsOf(int classId) const {
    // Static, because the caller gets a reference that must outlive the call.
    static const std::vector<T_EndlessBp> none;
    const auto* own = Find(levels, u16(classId));
    return own ? *own : none;
}

static DataFile _loadDragonBP("kq_data/Evolution_BP.xml", [](XmlRow root) { s_pass = Read<EvolutionPass>(root); });

static T_EndlessRank readRank(XmlRow row, const std::vector<TypeResInfoBig>& frame) {
    const std::vector<i32> places = row("P1");
    T_EndlessRank rank;
    rank.first = places.empty() ? 0 : places[0];
    rank.last = places.size() < 2 ? 0 : places[1];
    // The row that starts at place 1 gets the avatar frame ahead of its award; without a frame, a
    // blank entry still takes that first slot.
    if (rank.first == 1) rank.rewards.push_back(frame.empty() ? TypeResInfoBig{} : frame.back());
    const std::vector<TypeResInfoBig> award = row("Award").from(3);
    rank.rewards.insert(rank.rewards.end(), award.begin(), award.end());
    return rank;
}

static DataFile _loadDragonInfo("kq_data/Evolution.xml", [](XmlRow root) {
    enum { Pets = 1, Achievements, Gifts, Ranks };
    // Replaces the whole object, so it has to come before the loop that adds pets and ranks.
    s_settings = Read<EvolutionSettings>(root);
    const std::vector<TypeResInfoBig> frame = root("AvatarFrame").from(3);
    for (XmlRow group : root) {
        const int type = group("Type");
        if (type == Achievements) s_achievements.read(group);
        if (type == Gifts) s_gifts.read(group);
        for (XmlRow row : group) {
            if (type == Pets) s_settings.pets.insert_or_assign(row("ID"), Read<T_EvolutionPet>(row));
            if (type == Ranks) s_settings.ranks.push_back(readRank(row, frame));
        }
    }
});

const EvolutionPass& StaticDB::GetDragonPass() { return _loadDragonBP(s_pass); }

const std::vector<T_EndlessBp>& StaticDB::GetDragonBpReward(int classId) { return GetDragonPass().LevelsOf(classId); }

const EvolutionSettings& StaticDB::GetDragonSettings() { return _loadDragonInfo(s_settings); }
const std::map<u16, T_EvolutionAchievement>& StaticDB::GetAllEvolutionAchievement() {
    return _loadDragonInfo(s_achievements);
}
const std::map<u16, T_EvolutionGift>& StaticDB::GetAllEvolutionGift() { return _loadDragonInfo(s_gifts); }
