// Buffs: small nodes that hang on a role, and effects on its own picture.
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ActionTables.h"
#include "Classes/Logic/scene/BattleUnit.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "map/ActionManager.h"
#include "map/EffectPlayer2.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/Report.h"

using engine::Point;

// Hangs buffs on a role as child nodes and runs effects on the role's own picture. A skill's mark
// leads to a BufferData, from which _AddBuffer makes a node inside one of two holders, above or
// below; adding the same buff again only raises a count that _RemoveBuffer lowers. _updateBuffers
// advances the nodes' frames and takes away those that have ended. Lasting skills get a node of
// their own on the map, which DoTimeSkill records so that RemoveAttackBuffer can find it by mark
// and owner. The last methods change speeds by factors that can be undone.
enum E_BufferType : u8 {
    Buffer_Plain,
    Buffer_Once,
    Buffer_Stretched,
    Buffer_AsWide,
    Buffer_AsHigh,
    Buffer_Turning,
};
enum E_BufferPlace : u8 { Place_Above = 1, Place_Behind = 2, Place_HeadRow = 3, Place_InFront = 4 };
enum E_BufferTag {
    Tag_Upper = 1000,
    Tag_Lower = 2000,
    Tag_LastingSpell = 901
};  // tags of a role's children that hold buffs
// Moves the mark of a lasting skill into a range of buff ids of its own: mark 12 looks up buff
// 10012. Adding and removing must both use it.
static constexpr int TimeSkill = 10000;

static EffectPlayer2* effects() { return EffectPlayer2::GetInstance(); }

// Inside a holder, a buff's tag is the holder's tag plus its node id, so node 45 is 1045 in the
// upper holder and 2045 in the lower one.
static int holderTag(const BufferData& buffer) {
    return buffer.place == Place_Behind || buffer.place == Place_InFront ? Tag_Lower : Tag_Upper;
}

// A buff's node stores how often the buff is held.
static int holdCount(const engine::Node* node) { return int(reinterpret_cast<intptr_t>(node->getUserData())); }
// The count itself is stored in the pointer's place. It points to nothing and must never be
// followed or freed.
static void setHoldCount(engine::Node* node, int count) { node->setUserData(reinterpret_cast<void*>(intptr_t(count))); }

static engine::Node* holderOf(INode* role, const BufferData& buffer) {
    const int tag = holderTag(buffer);
    const int z = tag == Tag_Upper ? 1000 : buffer.place == Place_Behind ? -1 : 1;
    if (engine::Node* holder = role->getChildByTag(tag)) {
        // Buffs behind and in front share the lower holder, so its z order is set anew for the
        // buff that is being added.
        role->reorderChild(holder, z);
        return holder;
    }
    engine::Node* holder = engine::Node::create();
    // Cancels the role's scale for everything in the holder: a role scaled by 0.5 gets a holder
    // scaled by 2.
    holder->setScale(1 / role->getScale());
    role->addChild(holder, z, tag);
    return holder;
}

// Puts the buffs side by side over the bars, centred on the role
static void _RefreshBufferPos(INode* role, engine::Node* holder) {
    constexpr float Above = 40;
    const engine::Node* panel = role->getChildByTag(PanelTag);
    if (!panel) return;
    const Point tip = role->GetTipPoint();
    const auto eachInRow = [&](auto&& visit) {
        for (engine::Node* child : holder->getChildren()) {
            auto* node = static_cast<INode*>(child);
            if (node->tag0 == Place_HeadRow) visit(node, node->getContentSize().width * node->getScaleX());
        }
    };
    float x = 0;
    // The first pass finds the left edge, the second places the middles. Widths of 20 and 40 start
    // at -30, which puts the nodes at -20 and 10.
    eachInRow([&](INode*, float width) { x -= width / 2; });
    eachInRow([&](INode* node, float width) {
        node->setPosition(tip.x + x + width / 2, panel->getPositionY() + Above + tip.y);
        x += width;
    });
}

// Counts from the middle of the role's picture, which is that of its first status
static Point placeOf(INode* role, const BufferData& buffer) {
    constexpr float Above = 50;
    const auto& statuses = role->GetNodeInfo()->statuses;
    const bool hasMiddle = !statuses.empty() && !statuses.begin()->second.frameOffsets.empty();
    const float middle = hasMiddle ? statuses.begin()->second.frameOffsets[0].y * NodeScale::inverse : 0;
    const float above = role->getContentSize().height / 2;
    // The holder has cancelled the role's scale, so the height is scaled here instead. A picture
    // 200 high at scale 0.5 puts a buff above 50 + 50 = 100 over the middle.
    return {0, middle + (buffer.place == Place_Above ? above * role->getScale() + Above : 0)};
}

static void fit(INode* node, const INode* role, const BufferData& buffer) {
    const engine::Size own = node->getContentSize(), size = role->getContentSize();
    // An empty picture can't be fitted and would cause a division by zero.
    if (!own.width || !own.height) return;
    const float x = size.width / own.width * buffer.scaleX;
    const float y = size.height / own.height * (buffer.type == Buffer_AsWide ? buffer.scaleX : buffer.scaleY);
    if (buffer.type == Buffer_Stretched) {
        // The factors multiply the scale that the node already has, so a scale set before this
        // call is kept. A role 100 wide and a buff 50 wide, with a scaleX of 1, double the width.
        node->setScaleX(node->getScaleX() * x);
        node->setScaleY(node->getScaleY() * y);
    } else if (buffer.type == Buffer_AsWide || buffer.type == Buffer_AsHigh) {
        node->setScale(node->getScale() * (buffer.type == Buffer_AsWide ? x : y));
    }
}

// ---- adding and removing

void ActionPlayer::_AddBuffer(INode* role, int id, int variant) {
    // A buff meant for a hero's trap goes to the hero, but only while the hero is on a parent
    // node.
    if (INode* hero = IsHeroTrap(role, false)) {
        if (!hero->getParent()) return;
        role = hero;
    }
    if (!role || !role->GetNodeInfo()) return;
    const BufferData* buffer = ActionTables::get().buffer(id, variant);
    const bool needsSign = id > 0;  // below 0: a lasting skill, which may have one
    if (!buffer && needsSign) ReportMissing("xml/act/BufferList.xml", id);
    if (!buffer) return;
    // Runs before the check for a held buff, so each addition starts the effect once more.
    // _RemoveBuffer stops it once per call, which keeps the two balanced.
    RunBufferEffect(role, *buffer);
    // Some buffs are only an effect on the picture and have no node to hang up.
    if (!buffer->node) return;
    engine::Node* holder = holderOf(role, *buffer);
    const int tag = holderTag(*buffer) + int(buffer->node);
    if (engine::Node* held = holder->getChildByTag(tag)) return setHoldCount(held, holdCount(held) + 1);

    INode* node = NodeManager::GetInstance()->GetNode(buffer->node, 1);
    if (!node) return;
    if (role->GetChangeScale() != 1) node->setScale(node->getScale() / role->getScale());
    if (buffer->type == Buffer_Once) {
        node->SetPlayStopEvent({this, &ActionPlayer::OnBufferActionEnd});
        node->Play(0, 0, false);
    } else if (buffer->type <= Buffer_Turning) {
        node->Play(0);
        fit(node, role, *buffer);
    }
    // The role is held weakly, so a turning buff doesn't keep it alive.
    if (buffer->type == Buffer_Turning) m_turning.insert_or_assign(node, engine::Weak<INode>(role));
    setHoldCount(node, 1);
    holder->addChild(node, 0, tag);
    if (buffer->place == Place_HeadRow) {
        // The mark and the parent must be set before the row is laid out, or the new buff would be
        // left out of it.
        node->tag0 = Place_HeadRow;
        _RefreshBufferPos(role, holder);
    } else {
        node->setPosition(placeOf(role, *buffer));
    }
    // The buff's own offset is added to the place that was just worked out for it.
    node->setPosition(node->getPosition() + Point(buffer->x, buffer->y));
    m_buffers.push_back(node);
}

void ActionPlayer::_forgetBuffer(INode* buffer) {
    m_turning.erase(buffer);
    std::erase(m_buffers, buffer);
}

void ActionPlayer::_RemoveBuffer(INode* role, int id, int variant) {
    if (INode* hero = IsHeroTrap(role, false)) role = hero;
    const BufferData* buffer = role ? ActionTables::get().buffer(id, variant) : nullptr;
    if (!buffer) return;
    // Comes before the search for the node, so that buffs without one lose their effect as well.
    StopBufferEffect(role, *buffer);
    engine::Node* holder = role->getChildByTag(holderTag(*buffer));
    engine::Node* node = holder ? holder->getChildByTag(holderTag(*buffer) + int(buffer->node)) : nullptr;
    if (!node) return;
    const int count = holdCount(node);
    setHoldCount(node, count - 1);
    // While others still hold the buff, only the count goes down. With a count of 2 the node
    // stays, with 1 it is removed.
    if (count > 1) return;
    // Keeps the node alive until the holder and both lists have let go of it.
    const engine::Ptr<engine::Node> keep = node;
    holder->removeChild(node);
    _RefreshBufferPos(role, holder);
    // An empty holder is removed; holderOf makes a new one for the next buff.
    if (!holder->getChildrenCount()) role->removeChild(holder);
    _forgetBuffer(static_cast<INode*>(node));
}

void ActionPlayer::AddBuffer(INode* node, int skillId, int variant) {
    // The skill id is cut to 16 bits for the lookup. The buff is then found by the skill's mark,
    // not by its id.
    const T_SkillInfo* skill = node ? StaticDB::GetSkillInfo(u16(skillId)) : nullptr;
    if (skill) _AddBuffer(node, skill->Mark, variant);
}

void ActionPlayer::RemoveBuffer(INode* node, int skillId, int variant) {
    const T_SkillInfo* skill = node ? StaticDB::GetSkillInfo(u16(skillId)) : nullptr;
    if (skill) _RemoveBuffer(node, skill->Mark, variant);
}

bool ActionPlayer::CheckBuffer(INode* node, int id, int variant) {
    const BufferData* buffer = node ? ActionTables::get().buffer(id, variant) : nullptr;
    // A buff that is only an effect on the picture has no node to find, so it counts as not held
    // here.
    if (!buffer || !buffer->node) return false;
    const int tag = holderTag(*buffer);
    const engine::Node* holder = node->getChildByTag(tag);
    return holder && holder->getChildByTag(tag + int(buffer->node));
}

bool ActionPlayer::CheckBufferByBuffId(INode* node, int buffNode) {
    for (int tag : {Tag_Lower, Tag_Upper})
        if (const engine::Node* holder = node ? node->getChildByTag(tag) : nullptr)
            return holder->getChildByTag(tag + buffNode);
    return false;
}

void ActionPlayer::RemoveNodeBuffer(INode* node) {
    for (int tag : {Tag_Upper, Tag_Lower}) {
        engine::Node* holder = node->getChildByTag(tag);
        if (!holder) continue;
        // The counts don't matter here: all buffs of the role go at once. The holder still owns
        // the nodes while the lists forget them.
        for (engine::Node* buffer : std::vector(holder->getChildren())) _forgetBuffer(static_cast<INode*>(buffer));
        node->removeChild(holder);
    }
    ClearRoleBufferEffect(node);
}

// ---- while buffs last

bool ActionPlayer::OnBufferActionEnd(INode* buffer) {
    buffer->setVisible(false);
    // Only marks the node; _updateBuffers removes it later. Without its tag it is no longer found
    // as a held buff, so adding the buff again makes a new node.
    buffer->setTag(0);
    return true;
}

void ActionPlayer::_updateBuffers(float dt) {
    // The list is walked by index and nothing is erased in this loop; nodes that end meanwhile are
    // collected by the next step.
    for (size_t i = 0; i < m_buffers.size(); ++i)
        if (m_buffers[i]->statusId >= 0)
            Kq_SAME_NAME::ActionManager::GetInstance()->UpdateNodeFrame(m_buffers[i], dt, true);
    std::erase_if(m_buffers, [this](const engine::Ptr<INode>& buffer) {
        if (buffer->getTag()) return false;
        m_turning.erase(buffer);
        buffer->removeFromParent();
        return true;
    });
    // Runs after the removal, so no ended buff is turned. Directions are steps of 45 degrees:
    // direction 4 gives 0, direction 6 gives 90. A role that is gone or has no direction leaves
    // the buff as it stands.
    for (const auto& [buffer, role] : m_turning)
        if (role && role->direction != Dir_None) buffer->setRotation(role->direction * 45 - 180);
}

// ---- effects on the role's own picture. The second list of an effect undoes the first one's changes.

static void playOnPicture(INode* role, int effect, int list) {
    engine::Node* picture = role->GetTextureBase();
    if (!picture) return;
    // The running effect has to stop before its changes are undone, or it would go on changing the
    // picture.
    if (list) effects()->Stop(picture);
    effects()->Play(picture, effect, list, {}, true);
}

void ActionPlayer::RunBufferEffect(INode* role, const BufferData& buffer) {
    if (!buffer.roleEffect) return;
    playOnPicture(role, buffer.roleEffect, 0);
    // The same effect may be listed several times, once for each start.
    _unit(role).roleEffects.push_back(buffer.roleEffect);
}

void ActionPlayer::StopBufferEffect(INode* role, const BufferData& buffer) {
    if (!buffer.roleEffect) return;
    playOnPicture(role, buffer.roleEffect, 1);
    std::vector<int>& running = _unit(role).roleEffects;
    // Takes out one entry only, so an effect started twice stays listed once and
    // ClearRoleBufferEffect can still undo it.
    if (const auto found = std::ranges::find(running, int(buffer.roleEffect)); found != running.end())
        running.erase(found);
}

void ActionPlayer::ClearRoleBufferEffect(INode* role) {
    BattleUnit* unit = _find(role);
    if (!unit) return;
    // The list is emptied before the effects are undone. A role without a unit has none, and _find
    // doesn't create one.
    for (int effect : std::exchange(unit->roleEffects, {})) playOnPicture(role, effect, 1);
}

// ---- buffs of lasting skills. They lie on the map, on a node of their own.

int ActionPlayer::DoTimeSkill(INode* owner, int mark, INode* at) {
    constexpr int Marker = 4147;
    // A result of 0 tells the caller that nothing was placed, so AddAttackBuffer hangs an ordinary
    // buff on the role instead.
    if (!ActionTables::get().timeSkills.contains(mark)) return 0;
    NormalMap* map = SceneManager::GetInstance()->GetCurMap();
    INode* node = map ? NodeManager::GetInstance()->GetNode(Marker, 1) : nullptr;
    INode* place = at ? at : owner;
    if (!node || !place) return 0;
    node->Play(0);
    const BufferData* buffer = ActionTables::get().buffer(mark + TimeSkill, 0);
    const bool isBelow = buffer && buffer->place == Place_Behind;
    map->AddNode(node, nullptr, isBelow ? -1 : NormalMap::Layer_Ground, 0, 0);
    node->setPosition(place->getPosition());  // added at the map's lower edge, it is drawn over all units
    _AddBuffer(node, mark + TimeSkill, 0);
    // Mark and owner together identify the entry later, since several owners may have the same
    // skill lying on the map.
    m_timeSkills.push_back({mark, owner, node});
    return mark + TimeSkill;
}

void ActionPlayer::AddAttackBuffer(INode* role, int skillId, int variant, INode* owner) {
    const T_SkillInfo* skill = role ? StaticDB::GetSkillInfo(u16(skillId)) : nullptr;
    // The negative mark tells _AddBuffer not to report a buff that the table lacks.
    // RemoveAttackBuffer has to use the same sign to find it again.
    if (skill && !DoTimeSkill(owner, skill->Mark, role)) _AddBuffer(role, -skill->Mark, variant);
}

void ActionPlayer::RemoveAttackBuffer(INode* role, int skillId, int variant, INode* owner) {
    if (!role) return;
    if (role->getTag() == Tag_LastingSpell) return role->setTag(0);
    const T_SkillInfo* skill = skillId ? StaticDB::GetSkillInfo(u16(skillId)) : nullptr;
    if (!skill) return;
    // Without an owner no entry matches, and the buff is looked for on the role. If an owner has
    // the same skill on the map twice, the older entry is found first.
    const auto isIt = [&](const TimeSkillData& t) { return owner && t.mark == skill->Mark && t.owner == owner; };
    const auto found = std::ranges::find_if(m_timeSkills, isIt);
    if (found == m_timeSkills.end()) return _RemoveBuffer(role, -skill->Mark, variant);
    // Holds the node while its entry is erased and its buff removed, as it is still needed for the
    // last check.
    const engine::Ptr<INode> node = found->node.get();
    m_timeSkills.erase(found);
    if (!node || !node->getParent()) return;
    _RemoveBuffer(node, skill->Mark + TimeSkill, 0);
    if (node->getChildrenCount() <= 1) RemoveNode(node);  // only the node's own picture is left
}

// ---- speed. Raising and then lowering it by the same value restores the old speed.

static float changed(float factor, float change) {
    // Raising by 0.25 turns 1 into 1.25, and lowering by 0.25 divides by 1 + 0.25, which gives 1
    // again.
    const float product = change > 0 ? factor * (1 + change) : factor / (1 - change);
    // Snaps to exactly 1, so that rounding errors don't pile up over many changes.
    return std::abs(product - 1) < 0.0001f ? 1 : product;
}

void ActionPlayer::ModifyMoveSpeed(INode* role, float change) {
    MoveState* move = role && change != 0 ? role->moveState.get() : nullptr;
    if (!move) return;
    // The speed used is at most five times the normal one. The stored level isn't limited, so
    // undoing a change still works: going from level 3 to 7 speeds up only from 4 to 5, yet the
    // way back ends at 3.
    const auto factor = [](float level) { return std::min(level, 4.f) + 1; };
    const float before = factor(move->speedLevel);
    move->speedLevel = changed(move->speedLevel + 1, change) - 1;
    if (!role->IsMoving()) return;
    const float ratio = factor(move->speedLevel) / before;
    move->velocityX *= ratio;
    move->velocityY *= ratio;
    if (move->jumpHeight <= 0) return;
    // A faster jump covers the same way in less time. Duration and elapsed time shrink by the same
    // ratio, so the jump goes on from the point it has reached: at a ratio of 1.5, 1.2 becomes
    // 0.8.
    move->jumpDuration /= ratio;
    move->jumpTime /= ratio;
}

void ActionPlayer::ModifyAttackSpeed(INode* role, float change) {
    FramePlayState* play = role && change != 0 ? role->playState.get() : nullptr;
    // attackSpeed is the share of time saved, so the factor is 1 / (1 - attackSpeed). Raising 0 by
    // 1 gives factor 2 and stores 0.5; lowering it by 1 gives factor 1 and stores 0 again.
    if (play) play->attackSpeed = 1 - 1 / changed(1 / (1 - play->attackSpeed), change);
}
