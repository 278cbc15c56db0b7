/*
 * Casts spells in a battle, shows them on the map and moves them until they end. A cast goes from
 * AddMagic, often through a gesture whose end is reported to OnACLPlayEndEvent, to _AddMagic,
 * which creates the node and puts the spell into m_magics. From there OnFrame advances it and
 * finally ends it. Tilting the device or MoveMagicNode sets a velocity, and a drawn path steers
 * other spells. Falling drops are kept apart in m_drops, so they can land after their spell has
 * ended. In a replay the same nodes are shown, but the battle isn't told.
 */
#include "Classes/Logic/scene/MagicPlayer.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/CardBattle/SweepBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/scene/ActionListController.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/EffectPlayer.h"
#include "Classes/Logic/scene/PathRender.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "battle/BattleMode.h"
#include "engine/Accelerometer.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "map/EffectTool.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/Report.h"
#include "xml/Tinyxml_loader.h"

namespace act = engine::act;
using engine::Point;

static constexpr int CastType = 100;    // a type of action lists: those that are played before a spell
static constexpr int LastingTag = 901;  // tag of spells that last until the battle ends them
static constexpr int RepeatsSound = 3, SoundsOnImpact = 2;

static NormalMap* magicMap() { return SceneManager::GetInstance()->GetMagicMap(); }
// Maps the range from -1 to 1 onto 0 to 1: -0.5 becomes 0.25.
static float random01() { return (RandomSide() + 1) / 2; }
static SceneBattleInterface* bridge() {
    if (GameLogic::m_pThis->GetState() == State_CardBattle) return SweepBattleInterface::Instance();
    return SceneBattleInterface::Instance();
}

// In a battle for two every device and the server cast a spell in the same frame, and nobody can move it.
static bool isShared() { return BattleMode::Of(GameLogic::m_pThis->GetState()).isShared; }

// Tells which spells have a velocity and so react to tilting. Rain does too, unless its p[15] is
// 1; steered spells follow a path instead.
bool MagicPlayer::MagicNodeInfo::moves() const {
    return info->type == MagicInfo::Type_Flyer || info->type == MagicInfo::Type_Group ||
           (info->type == MagicInfo::Type_Rain && info->p[15] != 1);
}

// ---- the list of spells

static MagicInfo readLevel(int id, XmlRow row) {
    MagicInfo info;
    info.id = id;
    info.level = row("level");
    info.type = row("Type");
    info.nodeLevel = row("NodeLevel");
    info.isVisible = i32(row("Visible")) == 1;
    info.scale = row("Scale");
    info.layer = row("LayerId");
    info.castEffect = row("EffectId");
    info.nodeId = row("NodeId");
    info.sceneEffect = row("FullSceneEffect");
    for (size_t i = 0; i < info.p.size(); ++i) {
        const std::string name = "p" + std::to_string(i);
        // The parameters are numbered without gaps: the first missing one ends the reading, and
        // the rest keep their initial value.
        if (!row.has(name.c_str())) break;
        info.p[i] = row(name.c_str());
    }
    return info;
}

static void addStaticData(MagicInfo& info) {
    const T_MagicLvlInfo* level = StaticDB::GetMagicLvlInfo(u16(info.id), info.level);
    const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(info.id));
    if (!level || !magic) return;
    // The spell is shown 0.2 seconds longer than MagicTime. Even a MagicTime of 0 gives a duration
    // above zero, which OnFrame needs to end the spell.
    info.duration = level->MagicTime + 0.2f;
    info.skill = level->SkillID;
    info.sound = magic->SoundID;
    info.soundMode = magic->BroadcastID;
}

// Joins both numbers into one key: spell 12 at level 3 is 12003. Levels must stay below 1000, or
// they would run into the next id.
static int key(int id, int level) { return id * 1000 + level; }

MagicPlayer* MagicPlayer::GetInstance() {
    static auto* player = new MagicPlayer;
    return player;
}

MagicPlayer::MagicPlayer() {
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/magic/MagicList.xml");
    for (XmlRow magic : document ? XmlRow(*document) : XmlRow()) {
        for (XmlRow row : magic) {
            MagicInfo info = readLevel(magic("Id"), row);
            addStaticData(info);
            // If a spell and level occur twice, the later row wins. Playing spells and drops keep
            // pointers to these entries, so the table must not change after loading.
            m_infos.insert_or_assign(key(info.id, info.level), info);
        }
    }
    ActionListController::GetInstance()->SetFreePlayEndEvent(CastType, {this, &MagicPlayer::OnACLPlayEndEvent});
    engine::Director::instance()->scheduler().schedule(this, {this, &MagicPlayer::OnFrame});
}

const MagicInfo* MagicPlayer::_find(int id, int level) const {
    const MagicInfo* info = Find(m_infos, key(id, level));
    if (!info) ReportMissing("xml/magic/MagicList.xml", id);
    return info;
}

// ---- casting

struct MagicPlayer::Cast {
    int id, level, x, y, objectId;
};

// Defined here because the unique_ptrs in m_casts can only delete a Cast where the type is
// complete.
MagicPlayer::~MagicPlayer() = default;

void MagicPlayer::AddMagic(int id, int level, int x, int y) {
    const MagicInfo* info = _find(id, level);
    if (!info) return;
    m_isReplay = false;
    // The battle learns of the cast at once, before any gesture. The object id that it returns
    // travels with the cast and links the later node to it.
    const int object = SceneBattleProcessor::Instance()->magic.PlayerCastMagic(u16(id), u8(level), u16(x), u16(y));
    const bool hasGesture = info->castEffect > 0 && !g_bLowConfig;
    // Without a gesture the spell begins now. In a shared battle it also begins now, and the
    // gesture is only played beside it, with a null record, so that its end starts nothing.
    // Otherwise the spell waits for the end of the gesture.
    if (!hasGesture || isShared()) _AddMagic(id, level, x, y, object);
    if (hasGesture && isShared()) {
        ActionListController::GetInstance()->PlayFreeAction(info->castEffect, x, y, -1, CastType, nullptr);
    } else if (hasGesture) {
        Cast* cast = m_casts.emplace_back(new Cast{id, level, x, y, object}).get();
        my<Player_Battle>()->SetCastingMagic(id);
        ActionListController::GetInstance()->PlayFreeAction(info->castEffect, x, y, -1, CastType, cast);
    }
    if (info->sceneEffect > 0) EffectPlayer::GetInstance()->Play(nullptr, info->sceneEffect);
}

void MagicPlayer::OnACLPlayEndEvent(void* record) {
    // The record is only compared, not read, since Clear may have deleted the cast while its
    // gesture was still playing. Null records from replays and shared battles aren't found either.
    const auto found = std::ranges::find(m_casts, record, &std::unique_ptr<Cast>::get);
    if (found == m_casts.end()) return;
    // Copied first, because erasing the entry deletes the cast.
    const Cast cast = **found;
    m_casts.erase(found);
    // Several gestures can overlap, so the newest one still waiting is reported, or 0 if none is
    // left.
    my<Player_Battle>()->SetCastingMagic(m_casts.empty() ? 0 : m_casts.back()->id);
    if (m_isReplay) return;
    _AddMagic(cast.id, cast.level, cast.x, cast.y, cast.objectId);
    // The last troops may have fallen meanwhile. If a spell is still playing, its end checks this again.
    if (BattleFrame* screen = BattleFrame::m_pThis.Shown(); screen && !IsPlaying()) screen->MagicPlayEnd();
}

// Shows only the gesture and the effect over the scene. The spell's node comes separately, through
// AddMagicNodeForReplay.
void MagicPlayer::AddMagicForReplay(int id, int level, int x, int y) {
    const MagicInfo* info = _find(id, level);
    if (!info) return;
    m_isReplay = true;
    if (info->castEffect > 0)
        ActionListController::GetInstance()->PlayFreeAction(info->castEffect, x, y, -1, CastType, nullptr);
    if (info->sceneEffect > 0) EffectPlayer::GetInstance()->Play(nullptr, info->sceneEffect);
}

INode* MagicPlayer::AddMagicNodeForReplay(int id, int level, int x, int y) {
    m_isReplay = true;
    return _AddMagic(id, level, x, y, 0);
}

INode* MagicPlayer::_place(int nodeId, int level, Point at, int layer, GameObject* object) {
    INode* node = NodeManager::GetInstance()->GetNode(nodeId, level);
    if (!node) return nullptr;
    node->setPosition(at);
    node->Play(0);
    magicMap()->AddNode(node, object, layer, 0, 0);
    return node;
}

// Creates the spell's object and node, starts its sound and reports it to the battle. It returns
// null if the map, the table entry, the object or the node is missing; in these cases nothing is
// added to m_magics.
INode* MagicPlayer::_AddMagic(int id, int level, int x, int y, int objectId) {
    const MagicInfo* info = _find(id, level);
    if (!magicMap() || !info) return nullptr;
    if (BattleFrame* screen = BattleFrame::m_pThis.Shown()) screen->MagicPlayBegin(id);
    GameObject* object = GameObjectManager::m_pThis->CreateObject(Object_Magic, u16(id));
    if (!object) return nullptr;
    GameLogic::m_pThis->PushNodeObjectCache(object);
    object->id = objectId;

    auto magic = std::make_unique<MagicNodeInfo>();
    magic->info = info;
    magic->object = object;
    _begin(*magic, Point(x, y));
    INode* node = magic->node;
    if (!node) return nullptr;
    if (info->scale) node->setScale(node->getScale() * info->scale);
    node->setVisible(info->isVisible);
    // An invisible spell is also frozen, but it stays in m_magics, so its duration still runs.
    node->mapFrozen = !info->isVisible;
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(info->skill));
    // OnFrame ends only spells whose tag is 0. A skill with a MagicLastTime gets the other tag and
    // outlives its duration.
    node->setTag(skill && skill->MagicLastTime > 0 ? LastingTag : 0);
    if (info->sound > 0 && info->soundMode != SoundsOnImpact) {
        const bool repeats = info->soundMode == RepeatsSound;
        const u32 handle = AudioManager::m_pThis->PlayEffect(u16(info->sound), repeats);
        // Only a repeating sound needs its handle, because _end and Clear have to stop it.
        if (repeats) magic->soundHandle = handle;
    }
    // Asked before the move below, which leaves magic empty.
    const bool moves = magic->moves();
    m_magics.push_back(std::move(magic));
    if (moves && !isShared()) setAccelerometerEnabled(true);
    // A replay stops here: the node is shown, but neither the battle nor the player's store of
    // spells hears of it.
    if (m_isReplay) return node;
    if (GameLogic::m_pThis->GetState() == State_CardBattle) {
        SweepBattleInterface::Instance()->CastMagicFromPlayer(node, u16(info->skill));
    } else {
        my<Player_Magic>()->UsingMagicCompleted(id);
        SceneBattleInterface::Instance()->CastMagicFromPlayer(node, u16(info->skill));
    }
    return node;
}

// Places the main node and whatever its type needs beside it. If the main node can't be made,
// magic.node stays null and _AddMagic gives up.
void MagicPlayer::_begin(MagicNodeInfo& magic, Point at) {
    const MagicInfo& info = *magic.info;
    const auto& p = info.p;
    magic.node = _place(info.nodeId, info.nodeLevel, at, info.layer, magic.object);
    if (!magic.node) return;
    const auto accompany = [&](int nodeId, int level, Point place, int layer) {
        if (INode* node = _place(nodeId, level, place, layer)) magic.companions.emplace_back(node);
    };
    switch (info.type) {
        case MagicInfo::Type_Flyer:
            // The first trail effect comes after a full interval p[6], not at once.
            magic.timer = p[6];
            if (p[9] > 0) accompany(int(p[9]), 1, at + Point(p[10], p[11]), NormalMap::Layer_Upper);
            return;
        case MagicInfo::Type_Steered:
            AddRenderPath();
            ActionPlayer::GetInstance()->RegisterRole(magic.node);
            ActionPlayer::GetInstance()->PlayAction(magic.node, Action_Stand, Dir_Down, 0, true);
            if (magic.node->moveState) magic.node->moveState->speed = p[0];
            return;
        case MagicInfo::Type_Rain:
            // The first shower falls immediately; _advance adds the following ones.
            return CreatType3Node(magic);
        case MagicInfo::Type_Group:
            // p[2] is the number of nodes, p[3] their id, and the levels follow from p[4] on: a
            // count of 3 reads p[4], p[5] and p[6]. The second condition keeps a large count
            // inside the array.
            for (int i = 0; i < int(p[2]) && size_t(4 + i) < p.size(); ++i)
                accompany(int(p[3]), int(p[4 + i]), at, NormalMap::Layer_Ground);
            return;
        default:
            return;
    }
}

// ---- each frame

void MagicPlayer::OnFrame(float dt) {
    constexpr float Frame = 0.03f;  // seconds; a spell's duration is counted in frames, as in the battle
    if (m_magics.empty() || !magicMap()) return;
    bool hasEnded = false;
    for (size_t i = 0; i < m_magics.size();) {
        MagicNodeInfo& magic = *m_magics[i];
        // Each call adds a fixed step times the battle's speed, whatever dt is. At normal speed a
        // duration of 5.2 is over after 174 calls. Movement and timers in _advance use dt instead.
        magic.elapsed += ActionPlayer::GetInstance()->GetSpeedUp() * Frame;
        if (magic.info->duration > 0 && magic.elapsed >= magic.info->duration && magic.node->getTag() == 0) {
            // The spell leaves the list before _end runs, so that IsPlaying no longer counts it
            // when the screen is told. The index stays, because the next spell has moved into this
            // place.
            const std::unique_ptr<MagicNodeInfo> ended = std::move(m_magics[i]);
            m_magics.erase(m_magics.begin() + i);
            _end(*ended);
            hasEnded = true;
        } else {
            _advance(magic, dt);
            ++i;
        }
    }
    if (!hasEnded) return;
    // Both calls look through the remaining spells themselves and do nothing while one still needs
    // the path or the tilting.
    RemoveRenderPath();
    setAccelerometerEnabled(false);
}

// Tells the battle first, while the node is still on the map, and the screen last, when everything
// has been put away.
void MagicPlayer::_end(MagicNodeInfo& magic) {
    if (!m_isReplay) bridge()->StopMagicFromPlayer(magic.node, u16(magic.info->skill));
    // The main node joins its companions, so that one loop treats them alike.
    magic.companions.push_back(magic.node);
    for (INode* node : magic.companions) {
        if (!m_isReplay) {
            magicMap()->RemoveNode(node);
            continue;
        }
        // In a replay nodes are only hidden and frozen, not removed: AddMagicNodeForReplay has
        // handed the main node to its caller.
        node->mapFrozen = true;
        node->setVisible(false);
    }
    if (magic.info->sceneEffect > 0) EffectPlayer::GetInstance()->RemoveEffect(magic.info->sceneEffect);
    if (magic.soundHandle) AudioManager::m_pThis->StopEffect(magic.soundHandle);
    if (BattleFrame* screen = BattleFrame::m_pThis.Shown()) screen->MagicPlayEnd();
}

// Moves by the velocity and stays inside the map. A glide above zero is the time left of an
// ordered move; zero means that the velocity holds until it is changed.
void MagicPlayer::MoveFlyer(MagicNodeInfo& magic, float dt) {
    // The last step uses only the time left, so the node stops at its target: with 0.02 left and a
    // dt of 0.03 it moves for 0.02 and then stands.
    const bool arrives = magic.glide > 0 && magic.glide <= dt;
    const Point to = magic.node->getPosition() + magic.velocity * (arrives ? magic.glide : dt);
    magic.glide = std::max(magic.glide - dt, 0.f);
    if (arrives) magic.velocity = {};
    const NormalMap* map = magicMap();
    magic.node->setPosition(std::clamp(to.x, 0.f, float(map->GetMapWidth())),
                            std::clamp(to.y, 0.f, float(map->GetMapHeight())));
}

void MagicPlayer::_advance(MagicNodeInfo& magic, float dt) {
    const auto& p = magic.info->p;
    // Counts the timer down and restarts it when it runs out, so the effect comes once in each
    // interval.
    const auto isDue = [&](float interval) {
        magic.timer -= dt;
        if (magic.timer > 0) return false;
        magic.timer = interval;
        return true;
    };
    // Remembered so that a flyer that stands still leaves no trail. Its timer runs on all the
    // same, and the effect due at that moment is skipped.
    const Point before = magic.node->getPosition();
    if (magic.moves()) MoveFlyer(magic, dt);
    switch (magic.info->type) {
        case MagicInfo::Type_Flyer:
            if (p[5] > 0 && isDue(p[6]) && magic.node->getPosition() != before)
                _playOnce(int(p[5]), magic.node, {p[7], p[8]}, NormalMap::Layer_Ground);
            for (INode* shadow : magic.companions) shadow->setPosition(magic.node->getPosition() + Point(p[10], p[11]));
            return;
        case MagicInfo::Type_Steered:
            if (p[1] == 1 && isDue(p[3])) _playOnce(int(p[2]), magic.node, {}, NormalMap::Layer_Upper);
            return;
        case MagicInfo::Type_Rain:
            // Rain counts upwards, unlike isDue, and lets a new shower fall each time p[2] seconds
            // have passed.
            magic.timer += dt;
            if (magic.timer < p[2]) return;
            magic.timer = 0;
            return CreatType3Node(magic);
        case MagicInfo::Type_Group:
            return _followGroup(magic);
        default:
            return;
    }
}

// Each node of a group is sorted by the depth of its own picture.
void MagicPlayer::_followGroup(MagicNodeInfo& magic) {
    const Point at = magic.node->getPosition();
    NormalMap* map = magicMap();
    // The lower a place on the map, the larger the number, and x decides within a row. On a map of
    // 1000 by 800, the point (200, 300) gives 500 * 1000 + 200 + 100 = 500300. A picture 50 higher
    // gets 50000 less.
    const float depth = (map->GetMapHeight() - at.y) * map->GetMapWidth() + at.x + 100;
    for (INode* node : magic.companions) {
        node->setPosition(at);
        const engine::Sprite* picture = node->GetTextureBase();
        if (!picture) continue;
        const Point offset = picture->getPosition() * NodeScale::base;
        map->ReorderNode(node, int(depth + offset.x - offset.y * map->GetMapWidth()));
    }
}

// Serves landed drops as well as effects that have played to their end; for the latter, erasing
// from m_drops does nothing.
bool MagicPlayer::_removeNode(INode* node) {
    m_drops.erase(node);
    if (NormalMap* map = magicMap()) map->RemoveNode(node);
    return true;
}

// The effect takes the position and rotation of the other node once and doesn't follow it. It
// removes itself through its stop event.
void MagicPlayer::_playOnce(int nodeId, const INode* beside, Point offset, int layer) {
    INode* node = NodeManager::GetInstance()->GetNode(nodeId, 1);
    if (!node) return;
    node->SetPlayStopEvent({this, &MagicPlayer::_removeNode});
    node->setPosition(beside->getPosition() + offset);
    node->setRotation(beside->getRotation());
    node->Play(0, 0, false);
    magicMap()->AddNode(node, nullptr, layer, 0, 0);
}

// ---- rain

namespace {

struct Fall {
    Point from, to;
};

// Where a drop begins and lands, around the rain's source.
Fall fallOf(const std::array<float, 20>& p, Point source, float mapHeight) {
    // m and n lie between -1 and 1 and spread to both sides, while r lies between 0 and 1. Cases
    // that use m twice tie the landing to the start.
    const float m = RandomSide(), n = RandomSide(), r = random01();
    // A p[3] of -1 lets drops begin at the top edge of the map, otherwise p[3] above the source.
    // The landing varies by up to p[6] up or down. Cases 5 and 6 replace some of these heights.
    Fall fall{{source.x, p[3] == -1 ? mapHeight : source.y + p[3]}, {source.x, source.y + p[6] * RandomSide()}};
    switch (int(p[14])) {
        case 0:
            fall.from.x += p[4];
            fall.to.x += p[5] * m;
            break;
        case 1:
            fall.from.x += p[4] * m;
            fall.to.x += p[5] * n;
            break;
        case 2:
            // Begins at the left edge of the landing strip and up to p[4] further right; case 3
            // begins at the right edge.
            fall.from.x += -p[5] + p[4] * r;
            fall.to.x += p[5] * n;
            break;
        case 3:
            fall.from.x += p[5] + p[4] * r;
            fall.to.x += p[5] * n;
            break;
        case 4:
            fall.from.x += p[4] * m;
            // The drop falls straight down, since both ends share one x.
            fall.to.x = fall.from.x;
            break;
        case 5:
            fall.from.x += p[4] * m;
            fall.to.x += p[5] * m;
            // Each drop falls through the same height p[3], wherever it lands.
            fall.from.y = p[3] + fall.to.y;
            break;
        case 6:
            // Start and landing share p[5] * m, so the drops fall in parallel, slanted by p[4].
            // One r sets both heights: with p[3] 400, p[6] 60 and r 0.25, a drop begins 250 above
            // the source and lands 30 below it.
            fall.from.x += p[4] + p[5] * m;
            fall.to.x += p[5] * m;
            fall.from.y = source.y + p[3] / 2 * (1 + r);
            fall.to.y = source.y - p[6] + 2 * p[6] * r;
            break;
    }
    return fall;
}

}  // namespace

void MagicPlayer::CreatType3Node(MagicNodeInfo& magic) {
    const auto& p = magic.info->p;
    NormalMap* map = magicMap();
    // The count is cut to a whole number: p[0] 4, p[1] 3 and a random 0.5 give 5.5, so 5 drops.
    for (int count = int(p[0] + p[1] * random01()); count > 0; --count) {
        INode* drop = NodeManager::GetInstance()->GetNode(int(p[12]), int(p[13]));
        if (!drop) return;
        const Fall fall = fallOf(p, magic.node->getPosition(), map->GetMapHeight());
        drop->setPosition(fall.from);
        drop->Play(0);
        drop->SetMoveEndEvent({this, &MagicPlayer::OnType3MoveEnd});
        map->AddNode(drop, nullptr, NormalMap::Layer_Upper, 0, 0);
        // Entered before the fall begins, because OnType3MoveEnd ignores drops that it doesn't
        // find here. The entry points to the table and not to the spell, which may end first.
        m_drops[drop] = magic.info;
        const float seconds = drop->MoveTo(0, fall.to.x, fall.to.y);
        if (drop->statusId == -1) {  // the drop has no picture
            OnType3MoveEnd(drop);
            continue;
        }
        if (p[16] <= 0) continue;
        const Point scale(drop->getScaleX(), drop->getScaleY());
        // The drop begins at p[16] and p[17] times its size and reaches its normal size on
        // landing: 0.5 lets it grow from half.
        drop->setScaleX(scale.x * p[16]);
        drop->setScaleY(scale.y * p[17]);
        drop->runAction(act::scaleTo(seconds, scale.x, scale.y));
    }
}

bool MagicPlayer::OnType3MoveEnd(INode* drop) {
    const auto found = m_drops.find(drop);
    // The drop is unknown if Clear has run during its fall; then no impact is shown.
    if (found == m_drops.end()) return true;
    const MagicInfo& info = *found->second;
    const Point at = drop->getPosition();
    // The type -1 differs from CastType, so the end of this list isn't taken for the end of a
    // gesture.
    ActionListController::GetInstance()->PlayFreeAction(int(info.p[8]), at.x, at.y, int(info.p[9]), -1, nullptr);
    if (info.soundMode == SoundsOnImpact && info.sound > 0) AudioManager::m_pThis->PlayEffect(u16(info.sound), false);
    if (info.p[7] > 1) _playOnce(int(info.p[7]), drop, {}, NormalMap::Layer_Upper);
    // Removed last, because the effect above still reads the drop's position and rotation.
    return _removeNode(drop);
}

// ---- tilting

void MagicPlayer::setAccelerometerEnabled(bool on) {
    const auto isTilted = [](const auto& magic) { return magic->moves(); };
    const bool isNeeded = std::ranges::any_of(m_magics, isTilted);
    // A replay leaves the sensor alone. Switching off is refused while a spell that moves is still
    // in the list.
    if (m_isReplay || (!on && isNeeded)) return;
    engine::Accelerometer::instance().listen(
        on ? engine::Handler<void(float, float)>(this, &MagicPlayer::OnAccelerateEvent) : nullptr);
}

// The faster a flying spell moves, the faster its wings beat.
void MagicPlayer::_setPace(MagicNodeInfo& magic, float tilt) {
    constexpr float Still = 9999;
    const auto& p = magic.info->p;
    FramePlayState* play = magic.node->playState.get();
    if (magic.info->type != MagicInfo::Type_Flyer || p[2] != 1 || !play) return;
    // A full tilt of 1 gives the delay p[3], and a slight one nearly p[4]: with 0.05 and 0.2, a
    // tilt of 0.5 gives 0.125. At 0 the delay is so long that the picture practically stands
    // still.
    play->frameDelay = tilt == 0 ? Still : p[3] + (1 - tilt) * (p[4] - p[3]);
}

void MagicPlayer::OnAccelerateEvent(float x, float y) {
    for (const auto& magic : m_magics) {
        if (!magic->moves()) continue;
        // Rain keeps its speeds in p[10] and p[11], because its p[0] and p[1] hold the number of
        // drops.
        const size_t first = magic->info->type == MagicInfo::Type_Rain ? 10 : 0;
        magic->velocity = {magic->info->p[first] * x, magic->info->p[first + 1] * y};
        _setPace(*magic, std::max(std::abs(x), std::abs(y)));
    }
}

// Sends a spell to a point within the given seconds; an unknown node is ignored. Steered spells
// get the point added to their path, and their own speed decides when they arrive.
void MagicPlayer::MoveMagicNode(INode* node, float seconds, float x, float y) {
    const auto found = std::ranges::find(m_magics, node, [](const auto& magic) { return magic->node.get(); });
    if (found == m_magics.end()) return;
    MagicNodeInfo& magic = **found;
    if (magic.info->type == MagicInfo::Type_Steered)
        return ActionPlayer::GetInstance()->AddMovePoint(node, int(x), int(y), 0);
    // Zero seconds must not reach the division below.
    if (magic.info->type == MagicInfo::Type_Still || seconds <= 0) return;
    magic.velocity = (Point(x, y) - node->getPosition()) / seconds;
    magic.glide = seconds;
    const auto& p = magic.info->p;
    // Turns the velocity back into the tilt that would cause it: 150 a second with a p[0] of 300
    // counts as 0.5. Rain also passes through here, but _setPace changes only flyers.
    if (p[0] != 0 && p[1] != 0)
        _setPace(magic, std::max(std::abs(magic.velocity.x / p[0]), std::abs(magic.velocity.y / p[1])));
}

// ---- drawing the spell's path

static bool isTouched(const INode* node, int x, int y) {
    const engine::Size size = node->getContentSize() * NodeScale::base;
    // Half the width counts to each side, but the full height both up and down, so the area for a
    // finger is twice as tall as the picture.
    return std::abs(int(x - node->getPositionX())) <= size.width / 2 &&
           std::abs(int(y - node->getPositionY())) <= size.height;
}

// Starts drawing a path if the finger lands on a steered spell; the first match in the list is
// taken.
void MagicPlayer::OnTouchDown(int x, int y) {
    if (m_isReplay || !m_path || m_path->IsRending()) return;
    for (const auto& magic : m_magics) {
        if (magic->info->type != MagicInfo::Type_Steered || !isTouched(magic->node, x, y)) continue;
        // The map is held while the player draws, or it would be dragged along with the finger.
        // OnRenderMoveEnd releases it.
        magicMap()->SetOffsetStatus(true);
        magicMap()->SetContinueTouch(false);
        m_steered = magic->node.get();
        // The spell halts and forgets its old path, so the new one begins where it stands.
        ActionPlayer::GetInstance()->Stop(magic->node, -1, -1);
        ActionPlayer::GetInstance()->ClearPath(magic->node);
        return m_path->StartRender();
    }
}

void MagicPlayer::OnRenderMove(float x, float y) {
    constexpr size_t LongestWay = 45;
    NormalMap* map = magicMap();
    if (!m_steered || !map) return;
    // A path holds at most 45 points; with that many still ahead, drawing pauses.
    if (m_steered->path.size() >= LongestWay) return m_path->PauseRender();
    map->SetOffsetStatus(true);  // another finger that was lifted has unlocked the map
    const Point at = map->ScenePointToMapPoint({x, y});
    ActionPlayer::GetInstance()->AddMovePoint(m_steered, int(at.x), int(at.y), 0);
}

void MagicPlayer::OnRenderMoveEnd() {
    if (NormalMap* map = magicMap()) map->SetOffsetStatus(false);
}

void MagicPlayer::AddRenderPath() {
    constexpr int OverTheMap = 100;
    // One path renderer serves all steered spells, so a second spell finds it already there.
    if (m_isReplay || isShared() || m_path) return;
    m_path = PathRender::create();
    m_path->SetRendMoveEvent({this, &MagicPlayer::OnRenderMove});
    m_path->SetRendMoveEndEvent({this, &MagicPlayer::OnRenderMoveEnd});
    Stage::m_pThis->addChild(m_path, OverTheMap);
}

void MagicPlayer::RemoveRenderPath() {
    const auto isSteered = [](const auto& magic) { return magic->info->type == MagicInfo::Type_Steered; };
    if (!m_path || std::ranges::any_of(m_magics, isSteered)) return;
    // A finger may still be drawing when the last steered spell ends, so the map is released here
    // too.
    OnRenderMoveEnd();
    std::exchange(m_path, nullptr)->removeFromParent();
}

// ---- the state of playing spells

bool MagicPlayer::IsPlaying() const {
    constexpr float Endless = 180;
    return std::ranges::any_of(
        m_magics, [](const auto& magic) { return magic->info->duration > 0 && magic->info->duration < Endless; });
}

// Drops all records without calling _end, so neither battle nor screen is told, and the nodes
// aren't taken off the map here. Repeating sounds are stopped first, because their handles are
// lost with the list.
void MagicPlayer::Clear() {
    for (const auto& magic : m_magics)
        if (magic->soundHandle) AudioManager::m_pThis->StopEffect(magic->soundHandle);
    m_casts.clear();
    my<Player_Battle>()->SetCastingMagic(0);
    m_magics.clear();
    m_drops.clear();
    // These two come after the list is emptied, since they keep the path and the sensor while a
    // spell in it needs them.
    RemoveRenderPath();
    setAccelerometerEnabled(false);
    m_isReplay = false;
}
