/*
 * Supplies skills, found by id or by family and level, together with the statuses and summons they
 * use. Skills come either from the XML file, after which they are written to a binary cache, or
 * from that cache. Both ways end by loading statuses and summons, whose getters don't load
 * anything themselves, so a skill has to be asked for first.
 */
#include "Classes/DBC/StaticDB_Skill.h"

#include "Classes/DBC/Table.h"
#include "Classes/DBC/TableCache.h"

constexpr char kCache[] = "kq_data/Skill.data";

static Table<&T_SkillInfo::Id> s_skills;
static std::unordered_map<u32, const T_SkillInfo*> s_skillLevels;  // by family and level
static std::array<u8, 32> s_bufferAppend;
static Table<&T_BufferInfo::ID> s_buffers;
static Table<&T_SummonInfo::ID> s_summons;

std::array<i32, 4> BufferValues(XmlRow row) {
    const std::vector<i32> types = row("BufferType"), given = row("BufferValue");
    std::array<i32, 4> values = row("BufferValue");
    // Three types with the values 10 and 20 get 10, 20 and 20. An empty list is left alone, as it
    // has no last value.
    for (size_t i = given.size(); !given.empty() && i < std::min(types.size(), values.size()); ++i)
        values[i] = given.back();
    return values;
}

static DataFile _loadBufferInfo("kq_data/Buffer.xml", [](XmlRow root) {
    std::map<u16, u8> levels;  // number of levels of each family so far
    for (XmlRow row : root) {
        T_BufferInfo buffer = Read<T_BufferInfo>(row);
        ++levels[buffer.Mark];
        // Without a level of its own, a row gets its place in the family: the third row of a Mark
        // becomes level 3.
        if (!row.has("Level")) buffer.Level = levels[buffer.Mark];
        for (i32 race : std::vector<i32>(row("Race")))
            if (race <= 0) buffer.Race |= 0x80;
        s_buffers.add(buffer);
    }
});

static DataFile _loadSummonInfo("kq_data/Summon.xml", [](XmlRow root) { s_summons.read(root); });

// A level is at most 255, so families can't overlap: family 12 at level 3 gives 12003.
static u32 levelKey(u16 mark, u8 level) { return mark * 1000 + level; }

// Keeps the first skill of a family and level. The index points into s_skills, so entries there
// must not move or go away.
static void indexLevel(const T_SkillInfo& skill) { s_skillLevels.try_emplace(levelKey(skill.Mark, skill.Lvl), &skill); }

static void _saveSkillData() {
    std::string data(AsBytes(s_bufferAppend));
    for (const auto& [id, skill] : s_skills) data += AsBytes(skill);
    WriteCache(kCache, data);
}

static bool _readSkillData() {
    const std::string data = ReadCache(kCache);
    ByteReader bytes(data);
    const auto append = bytes.take<std::array<u8, 32>>();
    // Checked before anything is stored, so a cache that is too short leaves the tables as they
    // were.
    if (bytes.isShort()) return false;
    s_bufferAppend = append;
    while (bytes.left() >= sizeof(T_SkillInfo)) {
        T_SkillInfo& skill = s_skills.add(bytes.take<T_SkillInfo>());
        // The bytes come from a file, so the end of the string is set here.
        skill.Icon.back() = 0;
        indexLevel(skill);
    }
    _loadSummonInfo();
    _loadBufferInfo();
    return true;
}

static void readSkills(XmlRow root) {
    const std::string append = root("BufferAppend");
    // The position in the text is the status type: "012" gives 2 for type 2.
    for (size_t i = 0; i < std::min(append.size(), s_bufferAppend.size()); ++i)
        s_bufferAppend[i] = isdigit(append[i]) ? append[i] - '0' : 0;

    std::set<u16> triggered;
    for (XmlRow row : root) {
        T_SkillInfo skill = Read<T_SkillInfo>(row);
        const std::vector<_PrmValue_> targets = row("TargetBuffer").all();
        for (size_t i = 0; i < std::min(targets.size(), skill.TargetBuffer.size()); ++i) {
            skill.TargetBuffer[i] = targets[i].values[0];
            skill.TargetBufferValue[i] = targets[i].values[1];
        }
        if (skill.Trigger) triggered.insert(skill.Trigger);
        indexLevel(s_skills.addFirst(skill));
    }
    // Waits until all rows are read, since a skill may be triggered by a row before or after its
    // own.
    for (u16 id : triggered)
        if (const auto skill = s_skills.find(id); skill != s_skills.end()) skill->second.cooldown = 0;
    // Has to follow the loop above: the cache stores the cleared cooldowns, and reading it doesn't
    // clear them again.
    _saveSkillData();
    _loadSummonInfo();
    _loadBufferInfo();
}

static DataFile _loadSkillInfo("kq_data/Skill.xml", readSkills, _readSkillData);

const T_SkillInfo* StaticDB::GetSkillInfo(u16 id) { return _loadSkillInfo(s_skills)[id]; }

const T_SkillInfo* StaticDB::GetSkillInfo(u16 mark, u8 level) {
    return ValueOf(_loadSkillInfo(s_skillLevels), levelKey(mark, level));
}

const T_BufferInfo* StaticDB::GetBufferInfo(u16 id) { return s_buffers[id]; }

const T_SummonInfo* StaticDB::GetSummonInfo(u16 id) { return s_summons[id]; }

u8 StaticDB::GetBufferAppend(u8 type) { return type < s_bufferAppend.size() ? s_bufferAppend[type] : 0; }
