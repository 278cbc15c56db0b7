// The node that shows a hero, and its decoration.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/NodeOfSoldier.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleUnit.h"
#include "map/NodeManager.h"

// Turns hero, soldier and building ids into map nodes and dresses hero nodes for display.
// GetRealHoroId translates a hero id into a node id and level; GetHeroNodeByHeroBaseId builds the
// node from them, fits its attack speed and, if asked, adds the lights as tagged children.
// UpdateHeroId and HeroShapeshift change the picture of an existing node, and IsHeroTrap finds or
// makes the hero hidden in a trap. The hero table is looked up by the hero id, never by the node
// id.
static INode* makeNode(int id, int level = 1) { return NodeManager::GetInstance()->GetNode(id, level); }

// ---- ids

// Ranges of heroes, and how far from their own ids their nodes lie. The first range that fits counts.
int ActionPlayer::GetRealHoroId(int hero, int* level) {
    // The ranges overlap, so their order counts: 3001 to 39999 only catches what the rows before
    // it leave, such as 4000, which becomes 54000. Hero 2500 becomes node 14500 at level 1, hero
    // 12500 becomes node 10500 at level 2.
    constexpr struct {
        int first, last, shift, level = 1;
    } Ranges[] = {{2001, 3000, 12000},      {5001, 7000, 5000},       {7001, 9999, 3000},
                  {10001, 12000, 0, 2},     {12001, 14000, -2000, 2}, {14001, 18000, 0, 2},
                  {18001, 29999, -4000, 2}, {3001, 39999, 50000},     {40001, INT32_MAX, 30000}};
    constexpr int Others = 10000;
    const auto* range = std::ranges::find_if(Ranges, [=](auto& one) { return hero >= one.first && hero <= one.last; });
    // Ids outside the ranges, such as 500 or 40000, end here, and *level keeps the caller's value,
    // so callers set it to 1 first.
    if (range == std::end(Ranges)) return hero + Others;
    if (level) *level = range->level;
    return hero + range->shift;
}

// Gives one hero id for a node id, or -1 outside the ranges. Several heroes can share a node: 500
// and 5500 both map to node 10500, which gives back 500.
int ActionPlayer::GetReversalRoleId(int node) {
    constexpr struct {
        int first, last, shift;
    } Ranges[] = {{10101, 13999, 10000}, {14000, 19999, 12000}, {80001, 89999, 50000}, {70001, 79999, 30000}};
    for (const auto& range : Ranges)
        if (node >= range.first && node <= range.last) return node - range.shift;
    return -1;
}

// ---- decoration

static void adorn(INode* hero, int id, int status, int z, int tag, float scale = 1, bool playsAlone = false) {
    INode* part = makeNode(id);
    if (!part) return;
    if (playsAlone) part->PlayWithoutMap();
    part->setScale(part->getScale() * scale);
    part->Play(status);
    hero->addChild(part, z, tag);
}

static bool isPet(const T_HeroInfo& hero) { return hero.Id > 40000 && hero.Id < 50000; }

// The light at the hero's feet shows the quality, and whether the hero is awakened.
static void addLight(INode* node, const T_HeroInfo& hero) {
    constexpr int Tag = 20002;
    const int quality = hero.Quality, awake = hero.Awake;
    const auto light = [&](int id, int status = 0, float scale = 1) { adorn(node, id, status, -1, Tag, scale); };
    if (quality == 3 && awake) return light(awake == 1 ? 21348 : 21349);
    if (quality == 3) return isPet(hero) ? void() : light(21346);
    if (quality > 3 && !awake) return;
    if (awake) return light(awake == 1 ? 21350 : isPet(hero) ? 8473 : 21351);
    // Only unawakened heroes with a quality below 3 come this far; the quality itself picks the
    // status of the light.
    if (!isPet(hero)) return light(8474, quality);
    const bool isFine = int(std::floor(hero.Quality_Type * 10)) == 52;
    isFine ? light(8474, 1, 0.8f) : light(8465, 0, 0.8f);
}

// Some looks have a light behind the hero and one in front.
static void addSkinLight(INode* node, const T_HeroInfo& hero) {
    constexpr int Behind = 20000, Before = 20001;
    // Clears the old pair before the tests, so that a node whose hero changes neither keeps lights
    // of the former one nor collects a second pair.
    for (int tag : {Behind, Before}) node->removeChildByTag(tag);
    if (isPet(hero) || hero.SkinType != 1) return;
    adorn(node, 21586, 0, -1, Behind, 1, true);
    adorn(node, 21587, 0, 1, Before, 1, true);
}

// Speeds the attack's animation up, so that it ends before the next blow.
static void fitAttack(NodeInfo& info, const T_HeroInfo& hero) {
    NodeStatus* attack = info.status(Action_Attack);
    const float interval = hero.Attack_Speed / 1000.f;
    // The time needed counts one frame more than the animation has. With Attack_Speed 1000, 9
    // frames and a delay of 0.2, that is 2 seconds against 1, so the delay falls to 0.1. A delay
    // that already fits is left alone.
    if (attack && interval < attack->motion.delay * (attack->frameCount + 1))
        attack->motion.delay = interval / (attack->frameCount + 1);
}

INode* ActionPlayer::GetHeroNodeByHeroBaseId(int heroId, bool decorated) {
    int level = 1;
    const int id = GetRealHoroId(heroId, &level);
    INode* node = makeNode(id, level);
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(heroId);
    if (!node || !hero || !node->GetNodeInfo()) return nullptr;
    fitAttack(*node->GetNodeInfo(), *hero);
    if (!decorated) return node;
    addLight(node, *hero);
    addSkinLight(node, *hero);
    return node;
}

INode* ActionPlayer::GetHeroNode(Hero* hero, bool decorated) {
    return hero ? GetHeroNodeByHeroBaseId(hero->baseId, decorated) : nullptr;
}

INode* ActionPlayer::GetSoldierNode(const Soldier* soldier, u8 level) {
    return soldier ? makeNode(NodeOfSoldier(soldier->baseId), level) : nullptr;
}
INode* ActionPlayer::GetConsortiaBuilding(int id, int level) { return makeNode(id + 61000, level); }

// ---- changed pictures

bool ActionPlayer::UpdateHeroId(INode* node, int heroId) {
    if (!node) return false;
    int level = 1;
    const int id = GetRealHoroId(heroId, &level);
    const bool isChanged = NodeManager::GetInstance()->UpdateNodeId(node, id, level);
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(heroId))) addSkinLight(node, *hero);
    ResumeMove(node);
    return isChanged;
}

void ActionPlayer::HeroShapeshift(INode* node, int heroId) {
    constexpr int RoleType = 3;
    if (!node || !node->GetNodeInfo() || node->GetNodeInfo()->type != RoleType) return;
    INode* looks = GetHeroNodeByHeroBaseId(heroId, true);
    if (!looks) return;
    const float before = node->getScale();
    node->SetNode(looks->GetNodeInfo());
    node->setScale(looks->getScale() * node->GetChangeScale());
    // The panel is a child and would grow with the node, so it is scaled the opposite way: if the
    // node goes from 1 to 1.25, the panel goes from 1 to 0.8.
    if (engine::Node* panel = node->getChildByTag(PanelTag))
        panel->setScale(panel->getScale() * before / node->getScale());

    // Continues the present animation with the new picture.
    FramePlayState* play = node->playState.get();
    if (!play || !play->status) return PlayAction(node, Action_Stand, node->direction, 0, true);
    // The status still belongs to the old picture, so it is looked up again by its id; if the new
    // picture lacks it, the node stands instead.
    play->status = node->GetNodeInfo()->status(play->status->id);
    if (!play->status) {
        node->stop();
        return PlayAction(node, Action_Stand, node->direction, 0, true);
    }
    // The new animation may be shorter: frame 11 becomes 7 if there are 8 frames, and 0 if there
    // are none.
    play->frame = u8(std::min<int>(play->frame, std::max(play->status->frameCount - 1, 0)));
}

// ---- heroes who hide in traps

INode* ActionPlayer::IsHeroTrap(INode* node, bool fresh) {
    constexpr int Trap = 76;
    if (!node || !node->GetNodeInfo() || node->GetNodeInfo()->nodeId != Trap) return nullptr;
    BattleUnit& unit = _unit(node);
    // With fresh set, a remembered hero counts only while it has a parent; otherwise a new node is
    // made below, which is not remembered here.
    if (INode* hero = unit.trapHero; hero && (!fresh || hero->getParent())) return hero;
    const auto* object = static_cast<const GameObject*>(node->GetData());
    if (!object || object->type != Object_Building) return nullptr;
    int heroId = int(static_cast<const Building*>(object)->stored);
    // In a battle video the stored number is used as a base id directly; in other states it is the
    // id of one of the battle player's heroes, who must be found first.
    if (GameLogic::m_pThis->GetState() != State_BattleVideo) {
        const Hero* hero = GameLogic::m_pThis->GetBattlePlayer()->GetHeroById(heroId);
        if (!hero) return nullptr;
        heroId = hero->baseId;
    }
    INode* hero = GetHeroNodeByHeroBaseId(heroId, false);
    if (hero) hero->setPosition(node->getPosition());
    return hero;
}
