// Plays a video: everything happens as it was recorded, without a battle.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/NodeOfSoldier.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "battle/AStarWalk.h"
#include "battle/BattleShow.h"
#include "battle/BattleTotal.h"
#include "battle/SceneArenaRoad.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"

constexpr int ArenaMap = 6;

// Can be null, which map() passes on to its callers.
static BattleScene* scene() { return SceneManager::GetInstance()->GetBattleScene(); }
static bool isArena() { return GameLogic::m_pThis->GetState() == State_RacingVideo; }
static ArenaScene* arena() { return SceneManager::GetInstance()->GetArenaScene(ArenaMap); }
static ActionPlayer* screen() { return ActionPlayer::GetInstance(); }

// ---- reading

template <class Message>
void GameBattlePlayer::PushVideo(const Message& message) {
    using Entry = typename Message::Entry;
    // The count comes from a file, so it is limited to the entries that the message has room for.
    for (int i = 0; i < std::min<int>(message.count, Message::Most); ++i) {
        const Entry entry = message.entries.get(i);
        // Messages with a list of frames give distances: a first frame of 480 and a distance of 12
        // mean frame 492. In the others each entry names its frame itself. Entries of the same
        // frame keep the order of the file, which VideoPlay relies on for sections and spells.
        int frame;
        if constexpr (requires { message.frames; })
            frame = message.first + message.frames[i];
        else
            frame = entry.frame;
        std::get<std::deque<Entry>>(m_video[frame]).push_back(entry);
    }
}
// The template's body is visible in this source file alone, so each kind of message that a reader
// passes in has to be instantiated here. A new kind needs a line of its own.
template void GameBattlePlayer::PushVideo(const MSG_BATTLE_INIT_&);
template void GameBattlePlayer::PushVideo(const MSG_BATTLE_SECTION_&);
template void GameBattlePlayer::PushVideo(const MSG_BATTLE_SPELL_&);
template void GameBattlePlayer::PushVideo(const MSG_BATTLE_REPLAY_MAGIC_&);
template void GameBattlePlayer::PushVideo(const MSG_BATTLE_REPLAY_COMMAND_&);

void GameBattlePlayer::PushVideoFoot(const _VIDEO_FOOT_& foot) {
    // A length of 0 is allowed and makes GetLastFps work out the end from the frames.
    m_end = foot.frames;
    m_foot.map = foot.map;
}

// Anybody may upload a video. The largest battles have some 600 objects, and 400 entries in a frame.
bool GameBattlePlayer::IsPlayable() const {
    constexpr size_t MostObjects = 5000, MostInFrame = 4000;
    // Objects are added up over the whole video, because they stay on the ground. The other
    // entries are counted frame by frame, because what they cost is spent within one frame.
    size_t objects = 0;
    for (const auto& [frame, video] : m_video) {
        const auto& [inits, sections, spells, magics, commands] = video;
        objects += inits.size();
        if (sections.size() + spells.size() + magics.size() + commands.size() > MostInFrame) return false;
    }
    return objects <= MostObjects;
}

int GameBattlePlayer::GetLastFps() {
    constexpr int Rest = 5;
    if (m_end) return m_end;
    // Leaves a few frames after the last entry: if that is in frame 300, the end is 305, and an
    // empty video ends at 5. The limit is the largest number m_frame can hold; a later end would
    // never be reached. The result is kept, because VideoPlay removes the frames it has played and
    // a later calculation would differ.
    return m_end = std::min<int>(Rest + (m_video.empty() ? 0 : m_video.rbegin()->first), UINT16_MAX);
}

// ---- playing

void GameBattlePlayer::SetGameVideoPlayerX(E_GameVideo_Player_X factor) {
    // The factor is both the number of frames played per call and the speed of the animations, so
    // the two stay in step.
    m_speed = factor;
    screen()->SetSpeedUp(factor);
}

void GameBattlePlayer::GameVideoPlay() {
    // The effort is shared by all frames of this call, so fast playing doesn't multiply the time
    // that may go into finding ways.
    m_effort = 0;
    for (int i = 0; i < m_speed; ++i) VideoPlay();
}

INode* GameBattlePlayer::GetGameObjectINode(int id) const {
    // Looks up without inserting, so asking for an unknown id leaves no empty node behind.
    const auto found = m_nodes.find(id);
    return found == m_nodes.end() ? nullptr : found->second;
}

void GameBattlePlayer::VideoPlay() {
    // When the last frame has been played, GameVideoEnd sets the state to 0, and the remaining
    // rounds of GameVideoPlay stop here.
    if (!m_state) return;
    // Frames divisible by three count 34 ms and the others 33, so three frames make exactly 100 ms
    // and thirty make a second, without rounding errors that add up.
    m_elapsed += m_frame % 3 ? 33 : 34;
    if (const auto found = m_video.find(m_frame); found != m_video.end()) {
        // Taken out of the map before anything is shown, so a frame is played once and its memory
        // is freed afterwards.
        const T_GameVideo video = std::move(found->second);
        m_video.erase(found);
        const auto& [inits, sections, spells, magics, commands] = video;
        // Objects come first, because the other entries of the same frame may already refer to
        // their ids.
        for (const auto& entry : inits) _appear(entry);
        for (const auto& entry : magics) _glide(entry);
        size_t next = 0;
        // Merges two lists by their common index: sections 3 and 6 with spells 1, 4, 5 and 8 are
        // played as 1, 3, 4, 5, 6, 8. This needs both lists in ascending order. With equal indices
        // the section comes first.
        for (const auto& section : sections) {
            while (next < spells.size() && spells[next].index < section.index) SpellVideo(spells[next++]);
            SectionVideo(section);
        }
        while (next < spells.size()) SpellVideo(spells[next++]);
        // Orders follow last, so they act on nodes that have already suffered this frame's blows
        // and halts.
        for (const auto& entry : commands) _command(entry);
    }
    // Tested after the frame has been played, so the last frame is still shown.
    if (m_frame == m_end)
        _finishReplay();
    else
        ++m_frame;
}

// Passes the totals on as if the server had sent them.
static void showTotals(const MSG_REQUEST_BATTLE_STATIC& totals) {
    constexpr u16 Id = 1085, Length = 683, First = 24;
    std::array<char, 1024> message{};
    // The message gets a head of its own, so the first 24 bytes of the totals are left out;
    // whatever the head doesn't cover there stays zero.
    const MsgHead head{Length, Id};
    std::memcpy(message.data(), &head, sizeof head);
    std::memcpy(message.data() + First, totals.bytes + First, sizeof totals.bytes - First);
    // Without a handler for this message the totals are not shown.
    if (const Route::Handler handler = findRoute(Id)) handler(message.data());
}

void GameBattlePlayer::_finishReplay() {
    constexpr int Seen = 0;
    // Heroes in the arena follow their roads by themselves and would walk on after the end, so
    // each is stopped where it stands.
    if (isArena())
        for (const auto& [id, node] : m_nodes)
            screen()->Stop(node, int(node->getPositionX()), int(node->getPositionY()));
    VideoFileManager::m_pThis->ReplayBack(Seen);
    // Has to happen before GameVideoEnd, which empties the totals. Without fighters on either side
    // there is nothing to show.
    if (m_totals->attackerCount || m_totals->defenderCount) showTotals(*m_totals);
    GameVideoEnd();
}

// ---- places: a file may name places that the map doesn't have

static NormalMap* map() {
    if (isArena()) return arena()->GetMapLayer();
    return scene() ? scene()->GetMapLayer() : nullptr;
}

static bool isOnMap(int x, int y) {
    if (!map()) return false;
    const engine::Size cells = map()->GetMapCellSize(0);
    // Cells count from 0: on a map 100 cells wide, 99 is the last valid x.
    return x >= 0 && y >= 0 && float(x) < cells.width && float(y) < cells.height;
}

void GameBattlePlayer::_glide(const MSG_BATTLE_MAGIC_SINGLE& entry) {
    constexpr float Seconds = 0.2f;
    INode* node = GetGameObjectINode(entry.id);
    // The spell may be unknown, for example because its node could not be made.
    if (!node || !isOnMap(entry.x, entry.y)) return;
    const engine::Point to = map()->GetMapPositionByCell(0, entry.x, entry.y, true);
    MagicPlayer::GetInstance()->MoveMagicNode(node, Seconds, to.x, to.y);
}

// ---- an object appears

static u8 fateOf(u8 flags) {
    constexpr std::pair<u8, u8> Levels[] = {{128, 100}, {64, 80}, {32, 60}, {8, 40}, {4, 20}, {2, 1}};
    for (auto [bit, level] : Levels)
        if (flags & bit) return level;
    return 0;
}

// Gives null when nothing can be created for the base id, and _appear then skips the entry.
static Building* makeBuilding(const MSG_BATTLE_INIT_SINGLE& entry) {
    auto* building = GameObjectManager::m_pThis->Create<Building>(entry.baseId);
    if (!building) return nullptr;
    building->SetPos(entry.x, entry.y);
    building->SetLvl(entry.level);
    building->id = entry.id;
    building->SetSkinMarkID(entry.skin);
    building->stored = float(entry.extra);
    return building;
}

// The byte of flags serves three purposes here: the fate level, the protector, which pets don't
// get, and the soul arms.
static Hero* makeHero(const MSG_BATTLE_INIT_SINGLE& entry, bool isPet) {
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(entry.baseId);
    if (!hero) return nullptr;
    hero->id = entry.id;
    hero->level = entry.level;
    hero->isPet = isPet;
    hero->SetTopLevel(entry.heroPeakLevel);
    hero->SetFateLvl(fateOf(entry.heroFlags));
    if (!isPet) hero->SetProtectorLv(entry.heroFlags & entry.HasProtector);
    // Any skill, because soul arms are only shown here.
    if (entry.heroFlags & entry.HasSoulArms) hero->SetSoulSkillId_Lv(1, 0);
    return hero;
}

// Creates the object for an entry and remembers its node under the recorded id, by which later
// entries find it. An entry that doesn't fit the map or names nothing that can be created is
// skipped, and later entries for its id then have no effect.
void GameBattlePlayer::_appear(const MSG_BATTLE_INIT_SINGLE& entry) {
    constexpr u32 WaitForAttackers = 30'000;
    constexpr int ShownOnly = 2;
    if (isArena()) return _appearInArena(entry);
    const int kind = entry.type / 10, camp = entry.type % 10;
    BattleScene* battle = scene();
    NormalMap* map = ::map();
    // Spells pass without a test of their place; their own case tests it before it makes a node
    // that is remembered.
    if (!map || (kind != Object_Magic && !isOnMap(entry.x, entry.y))) return;
    // Elapsed time counts played frames, so 30 seconds are about 900 of them, whatever the speed.
    if (camp == 1 && m_elapsed < WaitForAttackers) BattleFrame::m_pThis->BattleReplayBegin();

    // Common to soldiers, heroes and pets. The node has to be on the map before it is registered,
    // placed and set in motion.
    const auto enter = [&](GameObject* object, INode* node, int layer, int speed) {
        GameLogic::m_pThis->PushNodeObjectCache(object);
        if (!node) return;
        map->AddNode(node, object, layer, speed, 0);
        screen()->RegisterRole(node);
        // If the id is already taken, the former node stays in the list.
        m_nodes.emplace(entry.id, node);
        const engine::Point at = map->GetMapPositionByCell(0, entry.x, entry.y, false);
        // What is there in frame 0 belongs to the start and appears without the effect of being
        // sent in.
        if (m_frame) battle->PlaySendSoldierEffect(static_cast<int>(at.x), static_cast<int>(at.y));
        screen()->SetNodePosiont(node, static_cast<int>(at.x), static_cast<int>(at.y), entry.direction);
        screen()->PlayAction(node, Action_Stand, entry.direction, 0, true);
    };
    switch (kind) {
        case Object_Building:
            if (Building* building = makeBuilding(entry)) {
                GameLogic::m_pThis->PushNodeObjectCache(building);
                battle->AddBuilding(building, false);
                // AddBuilding makes the node itself, so it has to be looked up by its building
                // afterwards.
                INode* node = map->GetNodeByData(building);
                if (!node) return;
                m_nodes.emplace(entry.id, node);
                // Undoes the packing of AddGameObjectData: a rage of 0x12 is passed on as 1 and 2,
                // along with the direction.
                if (entry.rage || entry.direction > 0)
                    battle->SetAdvancedStatus(node, 3, entry.direction, entry.rage >> 4, entry.rage & 15);
                screen()->InitHp(node, static_cast<int>(entry.hp), camp);
            }
            return;
        case Object_Soldier:
            if (auto* soldier = GameObjectManager::m_pThis->Create<Soldier>(entry.baseId)) {
                enter(soldier, NodeManager::GetInstance()->GetNode(NodeOfSoldier(entry.baseId), entry.level),
                      soldier->info->Move_Type, soldier->info->Move_Speed);
                screen()->InitHp(soldier->node, static_cast<int>(entry.hp), camp);
            }
            return;
        case Object_Hero:
        case Object_Pet:
            if (Hero* hero = makeHero(entry, kind == Object_Pet)) {
                enter(hero, screen()->GetHeroNode(hero, true), hero->info->Move_Type, hero->info->Move_Speed);
                // Without hit points there is no bar. Unlike for soldiers, the bar also shows the
                // rage.
                if (entry.hp) screen()->InitHp_Dander(hero->node, static_cast<int>(entry.hp), entry.rage, camp, 0, -1);
            }
            return;
        case Object_Magic:
            // These spells are drawn and forgotten: no node is stored, so later entries can't move
            // them.
            if (camp == ShownOnly) return battle->AddMagicForReplay(entry.baseId, entry.level, entry.x, entry.y);
            // A spell of side 1 keeps its node so that _glide can move it. A zero in the cell or
            // the level means that there is nothing to place.
            if (camp == 1 && entry.x && entry.y && entry.level && isOnMap(entry.x, entry.y)) {
                const engine::Point at = map->GetMapPositionByCell(0, entry.x, entry.y, true);
                INode* node = battle->AddMagicNodeForReplay(entry.baseId, entry.level, int(at.x), int(at.y));
                // Replaces the node of a former spell with the same id.
                if (node) m_nodes.insert_or_assign(entry.id, node);
            }
            return;
        default:
            return;
    }
}

// In the arena heroes walk the roads by themselves.
void GameBattlePlayer::_appearInArena(const MSG_BATTLE_INIT_SINGLE& entry) {
    constexpr u8 Summoned = 100, Stays = 100, FacingRight = 6, FacingLeft = 2;
    const int kind = entry.type / 10;
    const u8 camp = entry.type % 10;
    // The side is used as an index into the two halls, so anything above 1 has to be refused
    // first.
    if (camp > 1) return;
    if (kind == Object_Building) {
        // The scene numbers the halls the other way round: side 0 owns hall 1 and side 1 owns hall
        // 0.
        const GameObject* hall = arena()->GetMainBuilding(1 - camp);
        if (!hall || !hall->node) return;
        m_nodes.emplace(entry.id, hall->node);
        // Hit points are kept here as well, because the bar at the top needs the remaining amount,
        // while the entries give just the damage.
        m_halls[camp] = {entry.id, int(entry.hp)};
        screen()->InitHp(hall->node, int(entry.hp), camp);
        return ArenaFrame::m_pThis->InitProgressMax(camp, int(entry.hp));
    }
    // Stays null for other kinds and when creating fails. The place is tested before a node is
    // fetched.
    Hero* hero = kind == Object_Hero || kind == Object_Pet ? makeHero(entry, kind == Object_Pet) : nullptr;
    INode* node = hero && isOnMap(entry.x, entry.y) ? screen()->GetHeroNode(hero, true) : nullptr;
    if (!node) return;
    GameLogic::m_pThis->PushNodeObjectCache(hero);
    screen()->Enter(map(), node, hero, map()->GetMapPositionByCell(0, entry.x, entry.y, true),
                    entry.direction == FacingRight ? FacingRight : FacingLeft, hero->info->Move_Type,
                    hero->info->Move_Speed);
    m_nodes.emplace(entry.id, node);
    if (entry.extra >= Stays) return;  // he only casts, without a bar
    if (entry.hp) screen()->InitHp_Dander(node, int(entry.hp), entry.rage, camp, 0, -1);
    if (kind == Object_Pet) return;
    // A skin of 100 or more marks a summoned hero, who isn't announced at the top. The remainder
    // is the first point of his road: both 3 and 103 begin at point 3.
    if (entry.skin < Summoned) ArenaFrame::m_pThis->SetSendHeroInfo(camp, entry.baseId, entry.level);
    const std::vector<Kq_Point_> way = SceneArenaRoad::GetWay(u8(entry.extra), camp);
    // The whole road is queued at once. A starting point beyond its end adds nothing, and the hero
    // stays where he is.
    for (size_t i = entry.skin % Summoned; i < way.size(); ++i) screen()->AddMovePoint(node, way[i].x, way[i].y, 0);
}

// Damage is signed, and a negative one heals. The difference is formed in 64 bits and then
// limited, so it can't overflow: 500 hit points and a damage of 800 leave 0. Outside the arena and
// for other objects nothing happens.
void GameBattlePlayer::_hitHall(int id, i64 damage) {
    for (u8 camp : {0, 1}) {
        Hall& hall = m_halls[camp];
        if (!isArena() || hall.id != id || !damage) continue;
        hall.hp = int(std::clamp<i64>(hall.hp - damage, 0, INT32_MAX));
        ArenaFrame::m_pThis->SetProgress(camp, hall.hp);
    }
}

// ---- what objects do and suffer

static void halt(INode* node, u8 flags) {
    if (flags & MSG_BATTLE_SPELL_SINGLE::Flag_Stop)
        screen()->Stop(node, static_cast<int>(node->getPositionX()), static_cast<int>(node->getPositionY()));
    if (flags & MSG_BATTLE_SPELL_SINGLE::Flag_ClearPath) screen()->ClearPath(node);
    if (flags & MSG_BATTLE_SPELL_SINGLE::Flag_Resume) screen()->ResumeMove(node);
}

static void face(INode* node, const INode* target) {
    const int direction = ActionPlayer::GetDir(node->getPositionX(), node->getPositionY(), target->getPositionX(),
                                               target->getPositionY());
    // Repeats the action the node is already doing, just in the new direction.
    screen()->PlayAction(node, screen()->GetActionType(node), direction, 0, true);
}

// A section can affect the node, its target or both. Either may be missing, so each part tests
// what it needs. The node's revival and healing come first, then its blow, then the target's
// revival, and the damage to the node itself comes last.
void GameBattlePlayer::SectionVideo(const MSG_BATTLE_SECTION_SINGLE& entry) {
    using Section = MSG_BATTLE_SECTION_SINGLE;
    constexpr u8 Revives = 8, RevivesTarget = 32;
    INode* node = GetGameObjectINode(entry.id);
    INode* target = entry.target ? GetGameObjectINode(entry.target) : nullptr;
    if (node) {
        halt(node, entry.flags);
        // The hit points after a revival are stored as a negative damage: -300 revives with 300,
        // and a positive value counts as 0.
        if (entry.flags & Revives) screen()->ReviveNode(node, 0, std::max(-entry.targetDamage, 0));
        if (entry.heal >= 1) screen()->ModifyHp(node, entry.heal, 0, nullptr, 0);
        if (entry.rage) screen()->UpdateDander(node, entry.rage);
    }
    if (node && target) {
        if (entry.mode == Section::Mode_Face) {
            face(node, target);
        } else if (entry.mode == Section::Mode_Skill) {
            // A second mode value other than 0 swaps the roles: the target casts at the node. The
            // damage in the next step falls on the target either way.
            entry.modeY ? screen()->NotActionLaunchSkill(target, node, 0)
                        : screen()->NotActionLaunchSkill(node, target, 0);
            screen()->HurtNode(target, entry.targetDamage, 0, Hit_Normal, Attack_Plain);
        } else if (entry.mode != Section::Mode_None) {
            // Values that name no special mode are the cell of the attack, so mode and modeY serve
            // as its x and y.
            const Kq_Point_ cell{entry.mode, entry.modeY};
            screen()->Attack(node, target, &cell, entry.targetDamage, false, static_cast<int>(entry.targetDamage2),
                             entry.style, false, entry.attackFlag, AttackType(entry.attackType));
            _hitHall(entry.target, entry.targetDamage);
        }
    }
    if (target) {
        // After the attack, so a blow that kills and a revival can share an entry.
        if (entry.flags & RevivesTarget) screen()->ReviveNode(target, 0, static_cast<int>(entry.targetHP));
        if (entry.targetRage) screen()->UpdateDander(target, entry.targetRage);
    }
    if (node && entry.damage >= 1) screen()->HurtNode(node, entry.damage, 0, Hit_Normal, Attack_Plain);
}

// One byte tells what happens to a buffer: 1 to 100 adds it, 101 to 254 removes the one that is
// 100 lower, so 107 removes 7, and 255 removes all of the skill. The test for 255 has to come
// first, or it would count as removing 155.
static void showBuffer(INode* node, const MSG_BATTLE_SPELL_SINGLE& entry) {
    using Spell = MSG_BATTLE_SPELL_SINGLE;
    constexpr u8 AllOfSkill = 255, Removed = 100;
    if (entry.buffer == AllOfSkill) {
        const T_SkillInfo* skill = StaticDB::GetSkillInfo(entry.skill);
        // For a skill that isn't in the tables there are no types to go through, so a single
        // removal with type 0 is sent.
        if (!skill) return screen()->RemoveBuffer(node, entry.skill, 0);
        for (u8 type : skill->BufferType) {
            // The list of types ends at the first 0.
            if (!type) return;
            screen()->RemoveBuffer(node, entry.skill, type);
        }
    } else if (entry.mode & Spell::Mode_RemoveBuffer) {
        screen()->RemoveBuffer(node, entry.skill, entry.buffer);
    } else if (entry.buffer > Removed) {
        screen()->RemoveBuffer(node, entry.skill, entry.buffer - Removed);
    } else if (entry.buffer && !(entry.mode & Spell::Mode_NoBuffer)) {
        screen()->AddBuffer(node, entry.skill, entry.buffer);
    }
}

void GameBattlePlayer::SpellVideo(const MSG_BATTLE_SPELL_SINGLE& entry) {
    using Spell = MSG_BATTLE_SPELL_SINGLE;
    INode* node = GetGameObjectINode(entry.id);
    if (!node) return;
    // Set before anything is drawn.
    node->direction = u8(entry.direction);
    INode* second = GetGameObjectINode(entry.second);
    // Without a second object the buffer is removed from the node itself.
    if (entry.parameter == Spell::BufferRemoved && entry.skill)
        screen()->RemoveAttackBuffer(second ? second : node, entry.skill, 0, node);
    if (entry.parameter == Spell::Launched) {
        screen()->LaunchSkill(node, entry.skill, second, entry.direction);
        if (entry.skill && second) screen()->AddAttackBuffer(second, entry.skill, 0, node);
    }
    if (entry.rage) screen()->UpdateDander(node, entry.rage);
    showBuffer(node, entry);

    // In these modes the value is an amount of hit points and not damage, so each returns before
    // the code for blows. If several bits are set, the first in this order wins.
    if (entry.mode & Spell::Mode_ModifyHP) return screen()->ModifyHp(node, entry.value, 0, nullptr, 1);
    // Here the direction holds the side, which decides how the bar looks.
    if (entry.mode & Spell::Mode_InitHP) return screen()->InitHp(node, entry.value, entry.direction);
    if (entry.mode & Spell::Mode_SetHP) return screen()->SetCurHp(node, entry.value);
    if (entry.mode & Spell::Mode_MassDestruction) {
        screen()->PlayMassDestruction(node, entry.skill, entry.direction, entry.parameter);
        return;
    }
    halt(node, entry.flags);
    // The sign decides: -300 revives with 300 if the flag is set and otherwise heals 300, while
    // 300 hurts. A value of 0 still shows a blow unless the result is negative.
    if (entry.value < 0 && entry.flags & Spell::Flag_Revive)
        screen()->ReviveNode(node, entry.parameter, -entry.value);
    else if (entry.value < 0)
        screen()->ModifyHp(node, -entry.value, entry.parameter, entry.parameter > 0 ? second : nullptr, 0);
    else if (entry.value > 0 || entry.result >= 0)
        screen()->HurtNode(node, entry.value, entry.parameter, std::abs(entry.result), AttackType(entry.style));
    // Takes the value with its sign, so healing raises the hall's bar again.
    _hitHall(entry.id, entry.value);

    const GameObject* object = static_cast<const GameObject*>(node->GetData());
    // The rest concerns rage, pace and shape, which buildings don't have.
    if (!object || object->type == Object_Building) return;
    if (entry.flags & Spell::Flag_ClearRage) screen()->SetDander(node, 0);
    if (!entry.bufferParameter) return;
    // The remainder treats adding and removing alike: 7 and 107 both set the pace. A parameter of
    // 50 is passed as 0.5.
    if (entry.buffer % 100 == 7) screen()->ModifyMoveSpeed(node, entry.bufferParameter * 0.01f);
    if (entry.buffer % 100 == 30) screen()->HeroShapeshift(node, entry.bufferParameter);
}

// ---- orders

// A file may order more ways than can be found in time: the last ones lead straight to their goals.
void GameBattlePlayer::_walk(INode* node, int x, int y, int toX, int toY) {
    constexpr u32 MostEffort = 200'000;  // the ground of a large map six times over
    // Goals may be recorded with a negative sign, which is dropped before use. A goal beyond the
    // map cancels the whole walk.
    if (!isOnMap(std::abs(toX), std::abs(toY))) return;
    // The search works on a square field with bytes as coordinates, so each value is pressed into
    // 0 to Side - 1.
    const auto cell = [](int value) { return static_cast<u8>(std::clamp(std::abs(value), 0, AStarWalk::Side - 1)); };
    const auto go = [&](int cellX, int cellY) {
        const engine::Point at = map()->GetMapPositionByCell(0, cellX, cellY, true);
        screen()->AddMovePoint(node, static_cast<int>(at.x), static_cast<int>(at.y), 0);
    };
    // The effort is tested before a search and added after it, so the search that crosses the
    // limit is still finished and the next walk goes straight.
    if (isArena() || m_effort > MostEffort) return go(std::abs(toX), std::abs(toY));  // the arena has no obstacles
    AStarWalk* ways = AStarWalk::Instance();
    const engine::Size cells = map()->GetMapCellSize(0);
    // Set before each search, because other searches use other cities, which may be gone.
    ways->setMapHandler(scene()->GetDefenseInfo().data(), int(cells.width), int(cells.height));
    ways->startSearch({cell(x), cell(y), cell(toX), cell(toY), 0, 0, false}, false);
    m_effort += ways->getEffort();
    const std::vector<Kq_Point_> path = ways->getPathList();
    for (const Kq_Point_& point : path) go(std::abs(point.x), std::abs(point.y));
    // If no way is found, the node goes straight to its goal, so that it doesn't fall behind the
    // recording.
    if (path.empty()) go(std::abs(toX), std::abs(toY));
}

// The four small numbers a to d mean something else for each kind of command: an id, an amount, a
// point or cells.
void GameBattlePlayer::_command(const MSG_BATTLE_COMMAND_SINGLE& entry) {
    constexpr i8 Nowhere = -128;
    INode* node = GetGameObjectINode(entry.id);
    if (!node) return;
    // An id in two bytes: b = 1 and a = 44 give 300. Null for the kinds that use these numbers
    // otherwise, and for unknown ids.
    INode* other = GetGameObjectINode(entry.b * 256 + entry.a);
    // An amount in pairs of decimal digits: d = 1, c = 23, b = 45 and a = 67 give 1,234,567.
    const int amount = entry.d * 1'000'000 + entry.c * 10'000 + entry.b * 100 + entry.a;
    const auto put = [&](int x, int y) {
        if (!isOnMap(x, y)) return;
        const engine::Point at = map()->GetMapPositionByCell(0, x, y, true);
        screen()->SetNodePosiont(node, static_cast<int>(at.x), static_cast<int>(at.y), 0);
    };
    switch (entry.kind) {
        case show::Command_Move:
            halt(node, show::Command_Halt);
            // The goal is a point and not a cell, with hundreds and remainder apart: c = 12 and a
            // = 34 give x = 1234. The halt before it ends the former walk.
            return screen()->MoveTo(node, entry.c * 100 + entry.a, entry.d * 100 + entry.b, false);
        case show::Command_Aim:
            if (other) face(node, other);
            return;
        case show::Command_Hurt:
            return screen()->HurtNode(node, amount, 0, Hit_Normal, Attack_Plain);
        case 6:
        case 7:
        case 8:
            // The three kinds differ in the type of hit alone, which runs from 0 to 2.
            return screen()->HurtNode(node, amount, 0, entry.kind - 6, Attack_Plain);
        case show::Command_Throw: {
            const Kq_Point_ cell{entry.c, entry.d};
            return screen()->Attack(node, other, &cell, 0, false, 0, entry.flags, false, Hit_Normal, Attack_Plain);
        }
        case show::Command_Place:
            put(entry.a, entry.b);
            // The way begins at the cell where the node has just been put. Without a goal it stays
            // there.
            if (entry.c != Nowhere) _walk(node, entry.a, entry.b, entry.c, entry.d);
            return;
        default:
            break;
    }
    // From here on the command is described by its flags, and one command can halt, place and send
    // a node.
    halt(node, entry.flags);
    // The node isn't removed but put into the corner, so its id stays known and a later command
    // can bring it back.
    if (entry.flags & show::Command_Dead) screen()->SetNodePosiont(node, 0, 0, 0);
    if (entry.flags & show::Command_Revive)
        screen()->SetNodePosiont(node, int(node->getPositionX()), int(node->getPositionY()), node->direction);
    // A 0 in either number means that the node keeps its place.
    if (entry.a && entry.b) put(entry.a, entry.b);
    if (entry.c == Nowhere || !map()) return;
    // Read after the node may have been put elsewhere, so that the way begins where it stands now.
    const engine::Point at = map()->GetCellPosition(node->getPositionX(), node->getPositionY()).cell;
    _walk(node, static_cast<int>(at.x), static_cast<int>(at.y), entry.c, entry.d);
}
