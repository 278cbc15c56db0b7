/*
 * Serves the Holy Fire tables from three XML files: difficulties with their levels, what fires
 * buy, and the decorations by the road. Lookups go from difficulty to level, and
 * CalcFlamePlunderAttr applies the percentages and amounts stored with the difficulties.
 */
#include "Classes/DBC/StaticDB_HolyFire.h"

#include <cmath>

#include "Classes/DBC/Table.h"

static T_HolyFire s_fire;
static struct {
    std::vector<T_HolyFireArrowInfo> arrows;
    std::vector<T_HolyFireBuffInfo> buffs;
} s_gains;

static DataFile _loadHolyFireInfo("kq_data/FlameDungen.xml", [](XmlRow root) { s_fire = Read<T_HolyFire>(root); });
static DataFile _loadHolyFireSecondInfo("kq_data/NewFlame.xml", [](XmlRow root) {
    enum { Arrows = 1, Buffs };
    // Empties both lists at once, since the rows below are appended.
    s_gains = {};
    for (XmlRow group : root)
        for (XmlRow row : group) {
            const i32 type = group("Type");
            // Groups of a type other than 1 or 2 are ignored.
            if (type == Arrows) s_gains.arrows.push_back(Read<T_HolyFireArrowInfo>(row));
            if (type == Buffs) s_gains.buffs.push_back(Read<T_HolyFireBuffInfo>(row));
        }
});

static std::vector<T_HolyDecorate> s_decorations;
static DataFile _loadHolyDecorate("kq_data/HolyDecorate.xml", [](XmlRow root) {
    for (XmlRow row : root) s_decorations.push_back(Read<T_HolyDecorate>(row));
});

const std::vector<T_HolyDecorate>& StaticDB::GetHolyDecorations() { return _loadHolyDecorate(s_decorations); }
const T_HolyFire& StaticDB::GetHolyFire() { return _loadHolyFireInfo(s_fire); }
const std::vector<T_HolyFireArrowInfo>& StaticDB::GetHolyFireArrows() {
    return _loadHolyFireSecondInfo(s_gains).arrows;
}
const std::vector<T_HolyFireBuffInfo>& StaticDB::GetHolyFireBuffs() { return _loadHolyFireSecondInfo(s_gains).buffs; }

const T_HolyFireHardInfo* StaticDB::GetHolyFireDifficulty(int difficulty) {
    const auto& all = GetHolyFire().difficulties;
    return First(all, &T_HolyFireHardInfo::HardId, difficulty);
}

const T_HolyFireLevelInfo* StaticDB::GetHolyFireLevel(int difficulty, u16 level) {
    const T_HolyFireHardInfo* hard = GetHolyFireDifficulty(difficulty);
    if (!hard) return nullptr;
    // The search stays within one difficulty, so the same level Id may occur in several.
    return First(hard->levels, &T_HolyFireLevelInfo::Id, level);
}

i64 StaticDB::CalcFlamePlunderAttr(i64 value, i8 attribute) {
    const T_HolyFire& fire = GetHolyFire();
    // The percentage is of the whole value, so 100 keeps it. Rounding down comes before the amount
    // is added: 999 with 150 and 20 gives 1498 + 20 = 1518.
    if (attribute == Flame_HitPoints) return i64(std::floor(double(value * fire.Parameter1) / 100)) + fire.Parameter2;
    if (attribute == Flame_Attack) return i64(std::floor(double(value * fire.Parameter3) / 100)) + fire.Parameter4;
    // Other attributes pass through unchanged.
    return value;
}
