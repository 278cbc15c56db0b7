/*
 * Turns a layout into the bytes of a team base and works out how strong a base is. MakeBase and
 * PowerOf both go through the buildings in order and count posts and towers on the way. The first
 * post belongs to the first hero entry, the first tower to the first binding, and so on; nothing
 * else links them. Both therefore have to tell the kinds apart in the same way, by IsPost and
 * IsTower.
 */
#include "Classes/Logic/Coop/TeamBase.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "map/NodeInfo.h"
#include "map/NodeManager.h"

bool IsPost(const T_BuildInfo& info) { return info.Type == BuildingType_City && info.SubType == Building_HeroPost; }

int WidthOf(u16 building) {
    int level = 0;
    const NodeInfo* node = NodeManager::GetInstance()->GetNodeInfo(building, level);
    // A building without node data counts as one cell wide.
    return node ? node->baseWidth : 1;
}

std::pair<int, int> Turned(int x, int y, int room, int quarters) {
    // A quarter turn makes (x, y) into (y, room - x). With room 10, (2, 3) becomes (3, 8), then
    // (8, 7), (7, 2) and (2, 3) again.
    for (; quarters > 0; --quarters) x = std::exchange(y, room - x);
    return {x, y};
}

int LevelOf(const TeamPlayer& base, u8 building) {
    for (const TeamPlayer::Level& known : base.levels())
        if (known.baseId == building) return known.level;
    return 0;
}

TeamPlayer MakeBase(const BuildingLayout& layout) {
    // Byte offsets in the base: 100 places of 3 bytes from 62 on end at 362, before the posts at
    // 364. They must agree with the fields of TeamPlayer.
    constexpr size_t Places = 62, Posts = 364, Towers = 676, HeroId = 42, Count = 3;
    constexpr size_t MostPlaces = 100, MostPosts = 6, MostTowers = 9, InTower = 3;
    TeamPlayer base{};
    size_t count = 0, posts = 0, towers = 0;
    std::set<int> serving;
    const auto serves = [&](int id) {
        const Hero* hero = GetMainPlayer()->GetHeroById(id);
        // Asking also enters the hero as serving, so he gets one place in the whole base, the
        // first that names him.
        return hero && hero->siteType != Site_Stationed && serving.insert(id).second;
    };
    for (const auto& [key, place] : layout) {
        const T_BuildInfo* info = StaticDB::GetBuildInfo(u16(place.type));
        if (!info || count == MostPlaces) continue;
        u8* entry = base.bytes + Places + 3 * count++;
        entry[0] = u8(place.x);
        entry[1] = u8(place.y);
        entry[2] = u8(place.type);
        if (IsPost(*info) && posts < MostPosts) {
            // An empty post uses up its entry too, or later heroes would slip to the wrong posts.
            u8& hero = base.bytes[Posts + sizeof(TeamHero) * posts++ + HeroId];
            if (!place.heroIds.empty() && serves(place.heroIds[0])) hero = u8(place.heroIds[0]);
        } else if (IsTower(*info) && towers < MostTowers) {
            u8* tower = base.bytes + Towers + sizeof(TeamPlayer::Binding) * towers++;
            for (int id : place.heroIds)
                if (tower[Count] < InTower && serves(id)) tower[Count + ++tower[Count]] = u8(id);
        }
    }
    base.count = u8(count);
    return base;
}

// ---- the strength of a team's base

// Runes count four times; both pieces of equipment count together.
static int levelOfRunes(const TeamHero& hero) {
    constexpr u16 LastEquipment = 4000;
    const u16 ids[] = {hero.runes[0], hero.runes[1]};
    int level = 0;
    for (u16 id : ids) {
        const T_EquipmentLvlInfo* worn = StaticDB::GetConsumeItemInfo(id);
        if (!worn) continue;
        // One rune decides alone, whatever the other slot holds: level 5 gives 20. Two pieces of
        // equipment of levels 5 and 7 give 12.
        if (id > LastEquipment) return 4 * worn->level;
        level += worn->level;
    }
    return level;
}

static float powerOfHero(const TeamHero& hero) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(hero.baseId);
    const T_TalentInfo* talent = StaticDB::GetTalentInfo(hero.talent);
    // An empty post has hero id 0 and adds nothing.
    if (!info || !talent || !hero.id) return 0;
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(talent->SkillID[0]);
    const float strength =
        150.f * levelOfRunes(hero) + 10.f * hero.level + 200.f * info->Star + 30.f * hero.inscriptionLevel;
    // With 12 from the runes, level 50, 4 stars and inscription level 3, strength is 1800 + 500 +
    // 800 + 90 = 3190. Skill level 10 and a talent skill of level 5 make it 3190 * 1.45 = 4625.5.
    return strength * (1 + 0.03f * hero.skillLevel + (skill ? 0.03f * skill->Lvl : 0));
}

// Each sum is rounded by itself: all members' devices have to show the same number.
u32 PowerOf(const TeamPlayer& base) {
    int power = 0;
    size_t posts = 0, towers = 0;
    // The fraction is dropped at each step: 100.6 twice gives 200, not 201. Adding in another
    // order or all at once could change the result.
    const auto add = [&](float strength) { power = int(float(power) + strength); };
    for (const TeamPlayer::Place& place : base.buildings()) {
        const T_BuildInfo* info = StaticDB::GetBuildInfo(place.baseId);
        const T_BuildLvlInfo* level = StaticDB::GetBuildLvlInfo(place.baseId, u8(LevelOf(base, place.baseId)));
        if (!info) continue;
        if (IsPost(*info) && posts < base.heroes().size()) add(powerOfHero(base.heroes()[posts++]));
        if (!level) continue;
        if (info->IsWall()) power += level->Fighting_Power;
        if (!IsTower(*info) || towers == base.bindings().size()) continue;
        const auto levels = TeamPlayer::Binding(base.bindings()[towers++]).levels;
        // A tower of 1000 whose bound levels are 2, 1 and 0 adds 1000 * (1 + 0.06 + 0.04) = 1100.
        add(float(level->Fighting_Power) * (1 + 0.03f * levels[0] + 0.04f * levels[1] + 0.05f * levels[2]));
    }
    return u32(power);
}
