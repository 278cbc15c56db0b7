/*
 * Serves avatar frames and the heroes whose heads can be chosen, both from one file, and works out
 * further heads from the hero skins. The skin list and its map by hero are filled together on the
 * first request and then kept.
 */
#include "Classes/DBC/StaticDB_Avatar.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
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

// ---- heads that come with looks

static std::vector<u16> s_skinHeroes;
static std::map<u16, u16> s_skins;  // by hero

const std::vector<u16>& StaticDB::GetAvatarSkinHeroIDs() {
    if (!s_skinHeroes.empty()) return s_skinHeroes;
    for (const auto& [id, skin] : GetHeroSkins()) {
        s_skinHeroes.push_back(GetHeroIDByIcon(skin.BigIcon));
        // A hero with several skins appears in the list once for each, but the map keeps only the
        // id that comes last.
        s_skins[s_skinHeroes.back()] = u16(id);
    }
    return s_skinHeroes;
}

u16 StaticDB::GetAvatarSkinIDByHeroID(u16 hero) {
    // Called for its side effect: it fills s_skins. A hero without a skin gives 0.
    GetAvatarSkinHeroIDs();
    return ValueOf(s_skins, hero);
}
