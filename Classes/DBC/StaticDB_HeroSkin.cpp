#include "Classes/DBC/StaticDB_HeroSkin.h"

#include "Classes/DBC/Table.h"

// The table names whole paths; the game wants the names between a folder of ten letters and the ending.
std::string T_HeroSkinInfo::pictureName(std::string path, std::string_view ending) {
    constexpr size_t Folder = 10;
    const size_t end = path.find(ending);
    if (end == path.npos) return path;
    path.erase(end, ending.size());
    return path.erase(0, Folder);
}

static Table<&T_HeroSkinInfo::SkinId> s_skins;

static DataFile _loadHeroSkinInfo("kq_data/HeroSkin.xml", [](XmlRow root) {
    for (XmlRow group : root) s_skins.read(group);
});

const T_HeroSkinInfo* StaticDB::GetHeroSkinInfo(int id) { return _loadHeroSkinInfo(s_skins)[id]; }
