#include "Classes/DBC/StaticDB_Avatar.h"

#include "Classes/DBC/Table.h"

static Table<&T_AvatarFrameInfo::Id> s_frames;
static std::vector<i32> s_heroes;

static DataFile _loadAvatarFrameInfo("kq_data/AvatarFrame.xml", [](XmlRow root) {
    s_heroes = root("HeroId");
    s_frames.read(root);
});

const T_AvatarFrameInfo* StaticDB::GetAvatarFrameInfo(u16 id) { return _loadAvatarFrameInfo(s_frames)[id]; }

const std::map<u16, T_AvatarFrameInfo>& StaticDB::GetAvatarFrameInfos() { return _loadAvatarFrameInfo(s_frames); }

const std::vector<i32>& StaticDB::GetAvatarConfigHeroIDs() { return _loadAvatarFrameInfo(s_heroes); }

u16 StaticDB::GetDefaultAvatarHeroID() {
    const std::vector<i32>& heroes = GetAvatarConfigHeroIDs();
    return heroes.empty() ? 0 : u16(heroes.front());
}
