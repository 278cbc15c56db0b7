/*
 * Plays battles without a display: it puts up defenders, starts the battle, sends in attackers and
 * advances frame by frame. All of this goes to the one shared SceneBattleProcessor, so a new
 * Battlefield ends the battle of the one before, and only one can be in use at a time. The second
 * half folds the state of the battle, with its objects, lists, obstacles and loot, into a single
 * number by which two runs can be compared.
 */
#include "tests/battle/Battlefield.h"

#include <filesystem>

#include "Folders.h"
#include "engine/Files.h"
#include "map/MapManager.h"

Battlefield::Battlefield(u32 seed) : battle(*SceneBattleProcessor::Instance()) {
    engine::Files::instance()->setPackage(SOURCE_DIR "/tests/battle/content/");
    engine::Files::instance()->setWritable(std::filesystem::temp_directory_path() / "battlefield/");
    battle.EndBattle();  // ends the battle of an earlier test
    battle.SetRandomSeed(seed);
    battle.InitRegionInfo(1);
}

Kq_Hero_Data Battlefield::data(E_Hero kind) {
    Kq_Hero_Data data{};
    data.owner = 1;
    data.baseId = kind;
    // Counted per Battlefield, so the same calls give the same ids in every run.
    data.id = ++m_lastHero;
    data.level = 10;
    data.skillLevel = 1;
    return data;
}

CBaseBuilding* Battlefield::build(E_Building kind, int x, int y, int stock) {
    // The number is used up even if the building is refused, so the next one doesn't get it again.
    const EctypeBuilding data{stock, ++m_lastBuilding, u16(x), u16(y), 0, kind};
    return battle.PushDefenderBuilding(&data, nullptr);
}

CBaseSoldier* Battlefield::garrison(const CBaseBuilding* barrack, E_Soldier kind) {
    // The barrack must not be null, though build returns null for a refused building.
    return battle.PushSoldier(i16(barrack->key), kind, 1, nullptr);
}

// A hero with a post gets the key of that building as its site, and x and y are ignored; without
// one it is put in the middle of the cell.
CBaseSoldier* Battlefield::defend(E_Hero kind, int x, int y, const CBaseBuilding* post) {
    Kq_Hero_Data hero = data(kind);
    if (post) hero.site = post->key;
    CBaseSoldier* object = battle.PushDefenderHero(hero, nullptr);
    if (object && !post) object->setPosition(middleOf(x, y));
    return object;
}

void Battlefield::start(E_Game_State state) {
    battle.StartBattle(state);
    if (state == State_AttackCity) battle.SetMaxBattleTime(180);  // as the screen of such battles does
}

CBaseSoldier* Battlefield::attack(E_Hero kind, int x, int y, E_Hero pet) {
    CBaseSoldier* hero = battle.PushKqHero(data(kind), nullptr);
    if (!hero) return nullptr;
    hero->setPosition(middleOf(x, y));
    battle.PlayerHeroInit(hero);
    if (pet) {
        Kq_Hero_Data its = data(pet);
        // For a pet the site holds its master's primaryID, not the key of a building as in defend.
        its.site = hero->primaryID;
        battle.CreatePet(its, nullptr, hero, Camp_Attacker);
    }
    return hero;
}

CBaseSoldier* Battlefield::attack(E_Soldier kind, int x, int y) {
    // Attackers come from no barrack: build numbers its buildings from 1, so 0 is none of them.
    CBaseSoldier* soldier = battle.PushSoldier(0, kind, 1, nullptr);
    if (!soldier) return nullptr;
    soldier->setPosition(middleOf(x, y));
    battle.AddAttackerSoldier(soldier);
    return soldier;
}

bool Battlefield::cast(E_Magic kind, int x, int y) {
    const Kq_Point_ place = middleOf(x, y);
    battle.PlayerOperationInit();
    return battle.magic.CastMagicFromPlayer(nullptr, kind, &place, Camp_Attacker, 1);
}

void Battlefield::run(int frames) {
    while (frames-- > 0) battle.Run();
}

// Runs at most mostFrames frames; the result is false if the battle still goes on after them.
bool Battlefield::runToEnd(int mostFrames) {
    while (!battle.IsEnd() && mostFrames-- > 0) battle.Run();
    return battle.IsEnd();
}

// ---- the digest

namespace {

class Digest {
  public:
    // Values are widened with their sign, so -1 gives the same 64 bits from any signed type, and
    // the fold takes them from left to right.
    template <class... Values>
    void add(Values... values) {
        (take(u64(i64(values))), ...);
    }
    // The shift uses the old value, and >> binds tighter than ^. The result depends on the order
    // of the values, and even a zero normally changes it, so one more field in the digest means
    // new numbers in digests.txt.
    void take(u64 value) { m_value = (m_value ^ value) * 0x100000001b3 ^ m_value >> 29; }
    u64 value() const { return m_value; }

  private:
    u64 m_value = 0xcbf29ce484222325;
};

// Pointers may differ from run to run, ids don't; null counts as 0.
u16 idOf(const CBaseObject* object) { return object ? object->primaryID : 0; }

void addSpells(Digest& all, const T_ObjectSpellInfo& spell) {
    all.take(spell.states);
    for (int i = 0; i < Plus_Count; ++i) all.add(spell.GetBufferPlus(nullptr, eBufferPlus(i)));
    all.add(spell.revivalPercent, spell.enhanceHP, spell.gainScale, spell.maxDamage[0], spell.maxDamage[1],
            spell.maxDamage[2], spell.bits, spell.canRevive, spell.hasRevived, spell.marker, spell.banishID,
            spell.tauntID, spell.transferCount, spell.realDamage, spell.damagePercent, spell.roquetChance,
            spell.dodgeChance, spell.critLevel, spell.tenacityLevel, spell.critDamageLevel, spell.ignore,
            spell.ignoreMaxDamage, spell.passiveIgnore, spell.currSpell, spell.guardCharges, spell.guardBroken,
            spell.lastRetort);
}

void addObject(Digest& all, const CBaseObject& object) {
    all.add(object.type, object.camp, object.primaryID, object.key, object.baseId, object.level, object.bossClass,
            object.race, object.repress[0], object.repress[1], object.owner);
    all.add(object.x, object.y, object.facing, object.moveState, object.baseMoveSpeed);
    // Targets enter by id only, for two objects may aim at each other.
    all.add(idOf(object.target), idOf(object.secondTarget), object.targetClass, object.subType, object.policies[0],
            object.policies[1], object.layer, object.attackLayers, object.minRange, object.maxRange, object.rangeBonus,
            object.attackCell.x, object.attackCell.y);
    all.add(object.attack, object.attackInterval, object.damageReduction, object.GetMaxHP(), object.GetCurrHP(),
            object.GetShield(), object.backupHP, object.mana, object.lastAttackTime, object.lastMoveTime, object.stock);
    const Kq_Point_ end = object.GetMoveTargetCellId();
    all.add(end.x, end.y, object.GetTalentState(), object.GetGodDemonHP());
    addSpells(all, object.spell);
}

void addList(Digest& all, const ObjectList& objects) {
    // The size marks where a list ends, so that an object at the end of one list isn't mistaken
    // for the first of the next.
    all.add(objects.size());
    for (const CBaseObject* object : objects) addObject(all, *object);
}

void addIds(Digest& all, const ObjectList& objects) {
    all.add(objects.size());
    for (const CBaseObject* object : objects) all.add(idOf(object));
}

}  // namespace

u64 digestOf(SceneBattleProcessor& battle) {
    Digest all;
    Region& region = battle.region;
    all.add(battle.gameState, battle.GetCurrFPS(), battle.GetBattleMSecTime(), region.stage.state());
    for (const ObjectList* list : {&region.GetBuildingList(), &region.GetSoldiersList(), &region.GetHeroList(),
                                   &region.GetPetList(), &region.GetProtectorList()})
        addList(all, *list);
    for (u8 camp : {0, 1})
        for (const ObjectList* list : {&battle.policy.GetHumanList(camp), &battle.policy.GetHeroList(camp),
                                       &battle.policy.GetFortification(camp), &battle.policy.GetWallList(camp)})
            addIds(all, *list);
    const CBaseAreaInfo* area = region.stage.GetAreaInfo();
    for (int cell = 0; cell < area->width * area->height; ++cell) all.add(region.GetObstacle()[cell]);
    for (const auto& [building, amount] : battle.GetRobMoney()) all.add(building, amount);
    for (const auto& [building, amount] : battle.GetRobCrystal()) all.add(building, amount);
    return all.value();
}
