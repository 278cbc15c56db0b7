/*
 * Holds the tables of great pets, their talents, stars and album, each group filled by the loader
 * of its own XML file. The getters pass through that loader, then look up a row or add up rows.
 * Levels and stars form one scale: a level beyond the table of levels is turned into a star by
 * subtracting the number of levels. Several indexes store pointers into the maps beside them, so
 * they depend on those entries staying in place.
 */
#include "Classes/DBC/StaticDB_SuperPet.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/DBC/Table.h"

static struct {
    StaticDB::SuperPetSettings settings;
    StaticDB::PetExchange exchange;
    Table<&SuperPetInfo::ID> pets;
    std::map<u16, const SuperPetInfo*> byItem;
    std::vector<SuperPetRefine> refines;
    std::vector<SuperPetLvConfig> levels;
    std::vector<SuperPetSkillLvConfig> skillLevels;
} s_super;

static DataFile _loadSuperPetConfig("kq_data/SuperPet.xml", [](XmlRow root) {
    s_super.settings = Read<StaticDB::SuperPetSettings>(root);
    s_super.pets.read(root.child("Pet"));
    // Runs after the whole table is read, because byItem keeps the addresses of its entries. A pet
    // with ItemID 0 is left out of that index, so item 0 does not lead to a pet.
    for (auto& [id, pet] : s_super.pets) {
        pet.hero = StaticDB::GetHeroInfo(id);
        if (pet.ItemID) s_super.byItem[pet.ItemID] = &pet;
    }
    if (const XmlRow exchange = root.child("Change").begin()) s_super.exchange = Read<StaticDB::PetExchange>(exchange);
    s_super.refines = kids(root.child("GR"));
    s_super.levels = kids(root.child("LvUp"));
    s_super.skillLevels = kids(root.child("SkillUP"));
});

const StaticDB::SuperPetSettings& StaticDB::GetSuperPetSettings() { return _loadSuperPetConfig(s_super).settings; }
const StaticDB::PetExchange& StaticDB::GetPetExchange() { return _loadSuperPetConfig(s_super).exchange; }
const SuperPetInfo* StaticDB::GetSuperPetInfo(u16 id) { return _loadSuperPetConfig(s_super).pets[id]; }
bool StaticDB::IsSuperPet(u16 id) { return GetSuperPetInfo(id); }
const SuperPetInfo* StaticDB::GetSuperPetInfoWithItem(u16 item) {
    return ValueOf(_loadSuperPetConfig(s_super).byItem, item);
}

int StaticDB::GetSuperPetLevels() { return int(_loadSuperPetConfig(s_super).levels.size()); }
const SuperPetLvConfig* StaticDB::GetSuperPetLvConfig(int level) {
    // Asking for the number of levels also loads the file, which is why s_super.levels can be read
    // directly afterwards. A level at or above that number has no further step to pay for and
    // gives null.
    return level >= 0 && level < GetSuperPetLevels() ? First(s_super.levels, &SuperPetLvConfig::LvRange, level)
                                                     : nullptr;
}
int StaticDB::GetSuperPetSkillLevels() { return int(_loadSuperPetConfig(s_super).skillLevels.size()); }
const SuperPetSkillLvConfig* StaticDB::GetSuperPetSkillLvConfig(int level) {
    return First(_loadSuperPetConfig(s_super).skillLevels, &SuperPetSkillLvConfig::SkillRange, level);
}

int StaticDB::GetSuperPetRefreshCash(int locks) {
    const std::vector<i32>& prices = GetSuperPetSettings().Price;
    // Four locks have no place of their own in a list of four prices and pay the last one, the
    // same as three locks. Any other number outside the list starts from a price of 0.
    const size_t place = locks == 4 && prices.size() == 4 ? 3 : size_t(locks);
    return int(
        GetPrivilegeValue(Privileges_OfPrices, Privilege_PetPrice, place < prices.size() ? u32(prices[place]) : 0));
}

// Searches from the back for the last entry that begins at or below the percentage, so the rows
// must rise by GR. With entries at 0, 20 and 50, 30 percent gives the one at 20; below the first
// entry the result is null.
const SuperPetRefine* StaticDB::GetSuperPetRefine(u8 percent) {
    const auto& refines = _loadSuperPetConfig(s_super).refines;
    const auto found =
        std::find_if(refines.rbegin(), refines.rend(), [=](auto& refine) { return refine.GR <= percent; });
    return found == refines.rend() ? nullptr : &*found;
}
int StaticDB::GetMaxSuperPetRefineNum() {
    constexpr int Usual = 5;
    const auto& refines = _loadSuperPetConfig(s_super).refines;
    return refines.empty() ? Usual : int(refines.size());
}

// ---- talents

static StaticDB::PetTalentSettings s_talentSettings;
static std::map<i32, std::map<i32, T_PetTalent>> s_talents;  // by type and level
static std::map<i32, const T_PetTalent*> s_talentsById;
static DataFile _loadPetTalent("kq_data/PetTalent.xml", [](XmlRow root) {
    s_talentSettings = Read<StaticDB::PetTalentSettings>(root);
    for (XmlRow group : root)
        for (XmlRow row : group) {
            const auto talent = Read<T_PetTalent>(row);
            // The row is copied into the nested map and the address of that copy is indexed. A
            // std::map does not move its nodes on insertion, so the pointers outlast later rows.
            s_talentsById[talent.SkillID] = &(s_talents[talent.Type][talent.Lv] = talent);
        }
});

const StaticDB::PetTalentSettings& StaticDB::GetPetTalentSettings() { return _loadPetTalent(s_talentSettings); }
const T_PetTalent* StaticDB::GetPetTalenByID(int skill) { return ValueOf(_loadPetTalent(s_talentsById), skill); }
const T_PetTalent* StaticDB::GetPetTalenByType(int type, int level) {
    const auto* levels = Find(_loadPetTalent(s_talents), type);
    return levels ? Find(*levels, level) : nullptr;
}
int StaticDB::GetTalentMax(int type) {
    const auto* levels = Find(_loadPetTalent(s_talents), type);
    return levels ? int(levels->size()) : 0;
}
// Appends to the list without clearing it; a type that has no level 1 is left out.
void StaticDB::PreparePetTalens(std::vector<const T_PetTalent*>& talents) {
    for (const auto& [type, levels] : _loadPetTalent(s_talents))
        if (const T_PetTalent* first = GetPetTalenByType(type, 1)) talents.push_back(first);
}

// ---- stars

static Table<&T_PetStar::ID> s_stars;
static DataFile _loadPetStar("kq_data/PetStar.xml", [](XmlRow root) {
    // Both values run on from star to star, so the rows must stand in ascending order. GH of 5, 3,
    // 2 is stored as 5, 8, 10, and a star without Adv takes the last one given, or 0 if there was
    // none.
    i32 shared = 0, advance = 0;
    for (XmlRow row : root) {
        auto star = Read<T_PetStar>(row);
        star.GH = shared += star.GH;
        star.Adv = advance = star.hasAdv ? star.Adv : advance;
        s_stars.add(star);
    }
});

const T_PetStar* StaticDB::GetPetStarInfo(int id) { return _loadPetStar(s_stars)[id]; }
// With 100 levels in the table, level 103 is star 3.
const T_PetStar* StaticDB::GetPetStarOfLevel(int level) { return GetPetStarInfo(level - GetSuperPetLevels()); }
// Adds the rows of all stars up to and including id. The sums are not reset here, so the caller
// sets their starting values.
void StaticDB::GetAllPetStarAddtion(u32* sums, int id) {
    for (const auto& [star, row] : _loadPetStar(s_stars))
        for (size_t i = 0; star <= id && i < row.add.size(); ++i) sums[i] += u32(row.add[i]);
}

// ---- the album

static std::map<u16, T_PetAlbum> s_albums;
static DataFile _loadPetAlbum("kq_data/PetAlbum.xml", [](XmlRow root) {
    for (XmlRow row : root) s_albums[row("ID")] = Read<T_PetAlbum>(row);
});

const std::map<u16, T_PetAlbum>& StaticDB::GetPetAlbums() { return _loadPetAlbum(s_albums); }
const T_PetAlbum* StaticDB::GetAlbumByLv(int level) { return Find(GetPetAlbums(), u16(level)); }

bool StaticDB::GetAllPetAlbumAddtion(u32* sums, int level) {
    // Unlike the stars, the album starts from zero, so whatever the nine sums held before is lost.
    std::fill_n(sums, 9, 0u);
    for (const auto& [id, album] : GetPetAlbums())
        for (size_t i = 0; id <= level && i < album.add.size(); ++i) sums[i] += u32(album.add[i]);
    return std::any_of(sums, sums + 9, [](u32 sum) { return sum; });
}

int StaticDB::GetAlbumLvByNotes(int notes) {
    int reached = 0;
    for (const auto& [id, album] : GetPetAlbums()) {
        // Stopping at the first album out of reach requires Notes to rise with the key. If albums
        // 1, 2, 3 need 10, 30, 60 notes, 45 notes reach album 2, and 5 notes give 0.
        if (album.Notes > notes) break;
        reached = album.ID;
    }
    return reached;
}
