/*
 * Brings heroes into a mode's scene and into its battle. The scene gets the hero first, then
 * SceneBattleInterface gets the hero with a position and a facing and returns the battle's object
 * for it. The owner comes from the team id that SceneBattleInterface holds, so the war and Holy
 * Fire paths set it before they push. The Holy Fire paths also build or clone their heroes here
 * and add a camp protector once the hero has joined.
 */
#include "Classes/Logic/Battle/SceneBattleBridge.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Net/NetCenter/GVGReportHandler.h"
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "battle/BattleShow.h"
#include "battle/Kq_Scene_Addtional.h"
#include "map/NormalMap.h"

constexpr u8 FromLeft = 3, FromRight = 7;  // directions in which heroes look

static SceneBattleInterface* battles() { return SceneBattleInterface::Instance(); }
static TorchScene* scene(int map) { return SceneManager::GetInstance()->GetTorchScene(map); }
static Kq_Point_ placeOf(const Hero* hero) { return {i16(hero->x), i16(hero->y)}; }  // on the map

// A camp other than Camp_Defender joins as an attacker.
static CBaseSoldier* join(Hero* hero, E_Game_Camp_State camp) {
    return camp == Camp_Defender ? battles()->PushDefenderHeroWithPos(hero, placeOf(hero), FromRight)
                                 : battles()->PushAttackerHero(hero, placeOf(hero), FromLeft);
}

// Only State_SandTablePvp uses the sand table's map; other states share map 8 with the duels.
int SceneBattleBridge::_sandTable() {
    return GameLogic::m_pThis->GetState() == State_SandTablePvp ? Map_SandTable : Map_Duel;
}

CBaseSoldier* SceneBattleBridge::_push(int map, Hero* hero, E_Game_Camp_State camp) {
    // The scene comes first because join reads the hero's x and y: a place that the scene assigns
    // then reaches the battle too.
    scene(map)->AddHeroEx(hero, camp == Camp_Defender);
    return join(hero, camp);
}

CBaseSoldier* SceneBattleBridge::PushSandTableBossAttackHero(Hero* hero, bool isOpposite) {
    scene(Map_Boss)->AddHeroEx(hero, isOpposite);
    // The hero attacks on either side of the scene; isOpposite changes only the side and the
    // facing, not the camp.
    return battles()->PushAttackerHero(hero, placeOf(hero), isOpposite ? FromRight : FromLeft);
}

CBaseSoldier* SceneBattleBridge::PushIRDefendHero(Hero* hero, const MsgGeneralData* general) {
    CBaseSoldier* object = _push(Map_Duel, hero, Camp_Defender);
    // A general without positive hit points leaves the hero with the figures from the hero's own
    // record.
    if (!object || general->hp < 1 || general->maxHP < 1) return object;
    for (auto [attribute, value] : {std::pair(Set_HP, general->hp), {Set_MaxHP, general->maxHP}}) {
        Kq_Scene_Addtional addition{};
        addition.object = object->key;
        addition.attribute = attribute;
        // These are hit points as such, not ten-thousandths as in addBonus, so isPercentage isn't
        // set here.
        addition.value = value;
        SceneBattleProcessor::Instance()->SetSceneAddtional(&addition);
    }
    return object;
}

// ---- territories

static CBaseSoldier* dispute(Hero* hero, int place, E_Game_Camp_State camp) {
    // Without this scene the hero still joins the battle.
    if (auto* scene = SceneManager::GetInstance()->GetTerritorialDisputeScene())
        scene->AddHero(camp == Camp_Defender, hero, place);
    return join(hero, camp);
}

CBaseSoldier* SceneBattleBridge::PushPTerritoryDefendHero(Hero* hero, int place) {
    return dispute(hero, place, Camp_Defender);
}
CBaseSoldier* SceneBattleBridge::PushPTerritoryAttackHero(Hero* hero, int place) {
    return dispute(hero, place, Camp_Attacker);
}

// Shows the hero at the place of `at`, which lets a pet appear where its master stands. If the
// scene has no map layer, Enter gets null for both map and node.
static void showAt(Hero* hero, const Hero* at, u8 facing) {
    constexpr int Territory = 16;
    NormalMap* map = SceneManager::GetInstance()->GetTerritoryScene(Territory)->GetMapLayer();
    INode* node = map ? show::screen()->GetHeroNode(hero, true) : nullptr;
    show::screen()->Enter(map, node, hero, engine::Point(at->x, at->y), facing, hero->info->Move_Type,
                          float(hero->info->Move_Speed));
}

CBaseSoldier* SceneBattleBridge::PushTerritoryHero(Hero* hero, int camp) {
    // This scene uses facings of its own instead of FromLeft and FromRight.
    const u8 facing = camp == Camp_Attacker ? 6 : 2;
    showAt(hero, hero, facing);
    if (hero->pet) showAt(hero->pet, hero, facing);
    if (camp == Camp_Attacker) return battles()->PushAttackerHero(hero, placeOf(hero), facing);
    // Null means that the hero belongs to a third camp, or that the battle returned no object.
    return camp == Camp_Defender ? battles()->PushDefenderHeroWithPos(hero, placeOf(hero), facing) : nullptr;
}

// ---- War of Alliances: heroes who have already fought are weaker

CBaseSoldier* SceneBattleBridge::_pushGVG(Hero* hero, const GVGHero& record, i64 owner, E_Game_Camp_State camp) {
    scene(Map_Duel)->AddHeroEx(hero, camp == Camp_Defender);
    Kq_Hero_Data data{};
    // This fills the whole record from the hero, so the values from the war's record must be
    // written after it or they would be lost.
    Hero::ToBattleData(&data, hero);
    data.owner = owner;
    data.site = 0;
    data.skillLevel = u8(hero->skillLevel);
    data.campStarLevel = record.campStarLevel;
    data.add = record.add;
    data.protectorValue = record.protectorValue;
    // PushHero takes the hero's owner from data, but the pet's record is built from the team id.
    // Without this line the pet would belong to the owner who was set last.
    battles()->ReSetTeamId(owner);
    CBaseSoldier* object =
        battles()->PushHero(hero, data, camp, placeOf(hero), camp == Camp_Defender ? FromRight : FromLeft);
    const int rested = Player_GVG::m_pThis->GetDB(GVG_Present)->GetStrength();
    // A hero at full strength isn't scaled. With a strength of 60 and a rested strength of 100 the
    // value is 60 * 10000 / 100 = 6000, so hit points, their maximum and attack drop to 60
    // percent.
    if (object && record.strength < rested)
        for (E_AddtionalAttribute attribute : {Set_HP, Set_MaxHP, Set_Attack})
            SceneBattleInterface::addBonus(object, attribute, record.strength * 10000 / rested);
    return object;
}

CBaseSoldier* SceneBattleBridge::PushGVGDefendHero(Hero* hero, const GVGHero* record, i64 owner) {
    // The record is dereferenced at once and must not be null.
    return _pushGVG(hero, *record, owner, Camp_Defender);
}
CBaseSoldier* SceneBattleBridge::PushGVGAttackHero(Hero* hero, const GVGHero* record, i64 owner) {
    return _pushGVG(hero, *record, owner, Camp_Attacker);
}

// ---- duels for the Holy Fire

static Hero* keep(Hero* hero) {
    // The hero goes into GameLogic's cache and the same pointer comes back, so a call that creates
    // a hero can be wrapped directly. Null passes through and isn't cached.
    if (hero) GameLogic::m_pThis->PushNodeObjectCache(hero);
    return hero;
}

static Kq_Point_ enter(Hero* hero, int camp) {
    constexpr int Duel = 8;
    scene(Duel)->AddHero(hero, camp, 0);
    // The node is read after AddHero, so the battle gets the place that the scene shows. A hero
    // without a node gets a default point.
    return hero->node ? Kq_Point_{i16(hero->node->getPositionX()), i16(hero->node->getPositionY())} : Kq_Point_{};
}

static void givePet(Hero* hero, const MSG_RESP_FLAME_DEFEND& duel) {
    Hero* pet = keep(MakePet(*hero, duel.pet, duel.petLevel));
    // A duel without a pet leaves the hero as is.
    if (!pet) return;
    pet->SetSkillExp(duel.petSkillExp);
    const SUPER_PET_ATTR_INFO attributes = duel.superPetAttributes;
    pet->SetSuperPetAttr(duel.superPetGrade, &attributes);
    hero->SetPetInfo(pet);
}

void SceneBattleBridge::PushFlameGrabHero(const MSG_RESP_FLAME_DEFEND& duel) {
    Hero* hero = keep(GameObjectManager::m_pThis->Create<Hero>(duel.baseId));
    if (!hero) return;
    SetHeroData(*hero, duel);
    hero->SetSoulArmsInEctype(duel.soulArms);
    hero->SetHeroSkinAttrAdd(HeroBonus(duel.skin).data());
    hero->SetCampStarLv(duel.campStarLevel);
    // The pet and the bonuses must be set before the push below, which builds the battle records
    // of the hero and the pet from them.
    givePet(hero, duel);
    const Kq_Point_ at = enter(hero, 1);
    battles()->ReSetTeamId(duel.owner);
    // The sides are mirrored here: the opponent defends but faces FromLeft, while the player's
    // hero attacks and faces FromRight.
    battles()->PushDefenderHeroWithPos(hero, at, FromLeft);
    battles()->PushProtector(Camp_Defender, duel.owner, {hero});
}

void SceneBattleBridge::PushFlameSelfHero(const MSG_RESP_FLAME_DEFEND& duel) {
    battles()->ReSetTeamId(GetUserId());
    Hero* own = GetMainPlayer()->GetHeroById(duel.ownHero);
    // The battle gets a clone, so the hero in the player's list isn't the one placed on the scene.
    // If the list has no such hero, nothing is pushed, though the team id is already set.
    Hero* hero = own ? keep(own->Clone(true)) : nullptr;
    if (!hero) return;
    // The pet is cloned as well, so the two heroes don't share one.
    if (own->pet) hero->SetPetInfo(keep(own->pet->Clone(true)));
    battles()->PushAttackerHero(hero, enter(hero, 0), FromRight);
    // The protector is worked out from the player's own hero, not from the clone.
    battles()->PushProtector(Camp_Attacker, GetUserId(), {own});
}
