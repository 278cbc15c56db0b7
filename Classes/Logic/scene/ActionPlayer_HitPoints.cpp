// Hit points, death and revival. The battle's decisions are recorded at once; the bars follow when the events are
// shown, and heals and revivals that come too early for that have to wait.
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/City/GameObject.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/scene/ActionListController.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ActionSoundPlayer.h"
#include "Classes/Logic/scene/ActionTables.h"
#include "Classes/Logic/scene/BattleUnit.h"
#include "Classes/Logic/scene/IScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "engine/Format.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_ProgressEx.h"

using engine::Point;

// Keeps two versions of a unit's hit points: the record in HpData, changed at once by _ModifyHp,
// and the bar, changed by ShowActinResult2 when an event is shown. Between them, pendingDeaths
// counts recorded deaths not yet shown. Heals that do not fit into the bar wait in heals, those
// recorded during a pending death in revivedHeals, and a revival that comes before its death is
// shown in revival. NodeDead shows the death, then the revival, then its heals. The play id Booked
// marks calls whose amount is already in the record.
static constexpr int Booked = -99;  // as a play id: the hit points are already up to date
enum E_BattleSkill { Skill_Heal = 10000, Skill_Revive = 10001, Skill_AfterRevival = 3044 };

static ActionListController* lists() { return ActionListController::GetInstance(); }
static NormalMap* currentMap() { return SceneManager::GetInstance()->GetCurMap(); }
static const GameObject* objectOf(const INode* node) { return static_cast<const GameObject*>(node->GetData()); }

// ---- the record of a node

BattleUnit* ActionPlayer::_find(const INode* node) const {
    const auto found = m_units.find(node);
    return found == m_units.end() ? nullptr : found->second.get();
}

// Creates the record on first use, where _find only looks. The units are held by unique_ptr, so
// the reference stays valid while m_units grows.
BattleUnit& ActionPlayer::_unit(INode* node) {
    std::unique_ptr<BattleUnit>& unit = m_units[node];
    if (!unit) {
        unit = std::make_unique<BattleUnit>(node);
    }
    return *unit;
}

HpData* ActionPlayer::_hp(const INode* node) const {
    BattleUnit* unit = _find(node);
    return unit && unit->hp ? &*unit->hp : nullptr;
}

// ---- recording

void ActionPlayer::_ModifyHp(INode* node, int delta, bool dies) {
    BattleUnit& unit = _unit(node);
    if (!unit.hp) unit.hp.emplace();
    HpData& hp = *unit.hp;
    hp.hp = dies ? 0 : hp.hp + delta;
    // Each call that ends below 1 adds a pending death, which NodeDead later uses up.
    if (hp.hp < 1) ++hp.pendingDeaths;
    const GameObject* object = objectOf(node);
    if (hp.own && object && object->type == Object_Hero)
        NC::Notify(HeroHpChanged, u32(object->id), hp.maximum, hp.hp, hp.shield);
}

// ---- showing

ActionPlayer::E_Shown ActionPlayer::ShowActinResult2(INode* node, int amount, int value, int hitKind, AttackType type) {
    constexpr float SecondsShown = 5;
    const GameObject* object = node ? objectOf(node) : nullptr;
    HpData* hp = amount && object ? CreateNodeHpProgress(node) : nullptr;
    D_ProgressEx* bar = hp ? hp->hpBar : nullptr;
    if (!bar) return Shown_Nothing;
    // A positive amount is damage, a negative one a heal. A heal that would overflow the bar is
    // refused before anything changes: at 90 of 100, a heal of 20 would make 110 and returns
    // Shown_NoRoom, so that the caller can queue it.
    if (amount < 0 && bar->GetCurrentValue() - amount > bar->GetMaximum()) return Shown_NoRoom;
    if (hitKind != Hit_Normal) PlayNumber(node, -amount, hitKind, type);

    bar->setVisible(true);
    hp->hideTimer = object->type == Object_Hero ? 0 : SecondsShown;
    // The hurt action gets the damage as a percentage of the maximum, 30 of 200 as 15; i64 keeps
    // the product from overflowing.
    if (amount > 0 && hp->maximum > 0 && (value > 0 || object->type != Object_Building))
        lists()->PlayHurtAction(node, int(i64(amount) * 100 / hp->maximum));
    bar->ModifyContentValue(-amount);
    // The damage may have made room, so the waiting heals are tried now, before the bar is tested
    // for death.
    if (amount > 0 && node->pendingHits) PlayDelayModifyHp(node);

    const BattleUnit* unit = _find(node);
    // Once the record has reached 0 and the unit is not waiting, any rest in the bar is dropped,
    // so that the death can be shown.
    if (hp->hp <= 0 && !unit->waiting && bar->GetCurrentValue()) bar->SetContentValue(0);
    if (bar->GetCurrentValue() > 0) {
        DoNodeAction(node);
        return Shown_Alive;
    }
    if (amount > 0) NodeDead(node, true);
    return Shown_Empty;
}

// ---- healing

void ActionPlayer::_healShown(INode* node, int value, AttackType type) {
    lists()->PlaySkillAction(node, Skill_Heal, nullptr);
    PlayNumber(node, value, Hit_Normal, type);
}

void ActionPlayer::ModifyHp(INode* node, int value, int playId, INode* from, char shield) {
    if (!node) return;
    HpData* hp = CreateNodeHpProgress(node);
    if (!hp) return;
    if (shield == 1) {
        hp->shield += value;
        if (hp->hpBar && value > 0) hp->hpBar->ActivateShield();
        if (hp->hpBar) hp->hpBar->ModifyShield(value);
        // A delta of 0 leaves the hit points alone and only sends the new shield of an own hero to
        // the listeners.
        return _ModifyHp(node, 0);
    }
    if (playId != Booked) {
        _ModifyHp(node, value);
        // The bar must not rise while a death is still to be shown. The heal is already recorded,
        // and PlayDelayReviveModifyHp shows it after the revival.
        if (hp->pendingDeaths > 0) return _unit(node).revivedHeals.push_back(value);
    }
    if (value < 1) return;
    if (playId) {
        // With an entry in m_absorbs and a source, the heal becomes an event of its own in that
        // play list. Otherwise it joins the skill with this play id, if _joinSkill accepts it, and
        // is not shown here.
        if (const auto absorbed = m_absorbs.find(playId); absorbed != m_absorbs.end() && from) {
            const auto event = ActionData::make();
            event->source = from;
            event->target = node;
            event->position = node->getPosition();
            event->kind = ActionData::SkillEvent;
            event->amount = value;
            event->value = -1;
            event->others.push_back({node, value, 1, Hit_Normal});
            return lists()->PlayNodeAction(from, event, ActionListController::PlayList + absorbed->second);
        }
        if (_joinSkill(playId, node, {node, value, 1, Hit_Normal})) return;
    }
    switch (ShowActinResult2(node, -value, 0, Hit_Normal, Attack_Plain)) {
        case Shown_Alive:
            if (node->getTag() == OffTheMap) return;
            if (node->mapFrozen) {
                // With 0 hit points this only brings the node back on screen, as the bar has just
                // been filled. NodeDead stops early without a pending death, so the count raised
                // next lets a later call hide the node again.
                ReviveNode(node, Booked, 0);
                ++hp->pendingDeaths;
            }
            return _healShown(node, value, Attack_Plain);
        case Shown_Empty:
            if (node->getTag() != OffTheMap) _healShown(node, value, Attack_Plain);
            return;
        case Shown_NoRoom:
            _unit(node).heals.push_back({value, Attack_Plain});
            // A count above 0 makes ShowActinResult2 call PlayDelayModifyHp after the next damage,
            // so it must keep step with the length of heals.
            ++node->pendingHits;
            return;
        case Shown_Nothing:
            return;
    }
}

// A heal is removed from the list before it is shown, because showing it may call this function again.
void ActionPlayer::PlayDelayModifyHp(INode* node) {
    BattleUnit& unit = _unit(node);
    while (!unit.heals.empty()) {
        const ModifyHpData heal = unit.heals.front();
        unit.heals.pop_front();
        --node->pendingHits;
        const E_Shown shown = ShowActinResult2(node, -heal.value, 0, Hit_Normal, Attack_Plain);
        // A refused heal returns to the front and ends the loop, which keeps the order: with the
        // bar at 70 of 100, heals of 20 and 15 leave it at 90 with the 15 still waiting.
        if (shown == Shown_NoRoom || shown == Shown_Nothing) {
            unit.heals.push_front(heal);
            ++node->pendingHits;
            return;
        }
        if (node->getTag() == OffTheMap) return;
        if (shown == Shown_Alive && node->mapFrozen) ReviveNode(node, Booked, 0);
        _healShown(node, heal.value, heal.attack);
    }
}

// NodeDead calls this right after ReviveNode. The heals are already in the record, so only the bar
// changes, and pendingHits plays no part in this queue.
void ActionPlayer::PlayDelayReviveModifyHp(INode* node) {
    BattleUnit& unit = _unit(node);
    while (!unit.revivedHeals.empty()) {
        const int value = unit.revivedHeals.front();
        unit.revivedHeals.pop_front();
        const E_Shown shown = ShowActinResult2(node, -value, 0, Hit_Normal, Attack_Plain);
        if (shown == Shown_NoRoom || shown == Shown_Nothing) return unit.revivedHeals.push_front(value);
        if (node->getTag() == OffTheMap) return;
        _healShown(node, value, Attack_Plain);
    }
}

// ---- death

void ActionPlayer::_hide(INode* node) {
    if (node->mapFrozen) return;
    node->mapFrozen = true;
    node->setVisible(false);
    if (NormalMap* map = currentMap()) map->RemoveNodeShadow(node);
}

void ActionPlayer::_unhide(INode* node) {
    if (!node->mapFrozen) return;
    node->mapFrozen = false;
    node->setVisible(true);
    if (NormalMap* map = currentMap()) map->ShowNodeShadow(node);
}

void ActionPlayer::_leaveRuin(INode* node, BattleUnit& unit) {
    constexpr int Positive = 17;
    const NodeInfo& info = *node->GetNodeInfo();
    const bool isBuilding = objectOf(node)->type == Object_Building;
    const bool isTidy = !unit.hp->own || StateViews::Of(GameLogic::m_pThis->GetState()).isTidy;
    NormalMap* map = currentMap();
    // Buildings with a ruin picture leave it in every state, other units only if they are the
    // player's own and the state's view is not tidy.
    if (!info.ruins || !map || (!isBuilding && isTidy)) return;

    auto* sheets = engine::SpriteFrameCache::instance();
    const std::string sheet = "animation/remainder/remainder";
    if (!sheets->find("remainder5.png")) sheets->addSheet(sheet + ".plist", sheet + ".pvr.ccz");
    // 17 is the one picture number stored as a positive value; the others are stored negated, so
    // -5 means remainder5.png.
    const int number = info.ruins == Positive ? Positive : -info.ruins;
    engine::SpriteFrame* frame = sheets->find(engine::format("remainder%d.png", number));
    if (!frame) return;
    engine::Sprite* ruin = engine::Sprite::create(frame);
    Point place = node->getPosition();
    if (isBuilding)
        place -= Point(info.offsetX, info.offsetY + int(info.baseWidth * map->GetAreaInfo(0).halfCellHeight()));
    ruin->setPosition(place + Point(info.ruinsX, info.ruinsY));
    ruin->setZ(isBuilding ? -1 : node->layerKind == NormalMap::Layer_Ground ? -100 : -99);
    map->AddBuildingsRemainder(ruin);  // which changes its scale
    ruin->setScale(ruin->getScale() * node->GetChangeScale());
    if (info.ruinsScaleX != 1) ruin->setScaleX(info.ruinsScaleX);
    if (info.ruinsScaleY != 1) ruin->setScaleY(info.ruinsScaleY);
    unit.ruin = ruin;
}

void ActionPlayer::_removeRuin(BattleUnit& unit) {
    if (engine::Sprite* ruin = unit.ruin) ruin->removeFromParent();
    unit.ruin = {};
}

void ActionPlayer::NodeDead(INode* node, bool fromHit) {
    if (!node) return;
    if (node->mapFrozen || !node->GetNodeInfo()) {
        if (fromHit) DoNodeAction(node);
        return;
    }
    ActionSoundPlayer::m_pThis->PlayActionSound(node, Sound_Dead);
    HpData* hp = _hp(node);
    if (!hp) return;
    hp->hideTimer = 0;
    if (hp->pendingDeaths < 1) return;
    if (fromHit) {
        DoNodeAction(node);
        // The bar is read again after DoNodeAction; if it still holds something, the death stays
        // pending for a later call.
        if (hp->hpBar && hp->hpBar->GetCurrentValue() > 0) return;
    }
    --hp->pendingDeaths;
    if (IScene* scene = SceneManager::GetInstance()->GetCurScene()) scene->RemoveBase(node);
    if (!objectOf(node)) return;

    const engine::Busy keep(node);
    BattleUnit& unit = _unit(node);
    lists()->PlayDeadAction(node);
    _leaveRuin(node, unit);
    if (hp->own) ClearEnterEffectByHeroNode(node->GetNodeInfo());
    Stop(node, -1, -1);
    _hide(node);
    RemoveNodeBuffer(node);
    if (!unit.revival) return;
    // _hide has set mapFrozen, so this call lets the node rise instead of postponing the revival
    // again. Emptying revival first keeps its hit points from being used twice, and Booked is
    // right because they were recorded when the revival was decided.
    ReviveNode(node, Booked, *std::exchange(unit.revival, std::nullopt));
    PlayDelayReviveModifyHp(node);
}

// Only looks at the player's own heroes, because buildings, soldiers and the other side's heroes can have the same ids.
void ActionPlayer::NodeDead(int heroId, bool fromHit) {
    for (const auto& [key, unit] : m_units) {
        const GameObject* object = unit->hp && unit->hp->own ? objectOf(key) : nullptr;
        // Returning at the first match ends the loop, so nothing NodeDead does to m_units can
        // disturb it.
        if (object && object->type == Object_Hero && object->id == heroId) return NodeDead(unit->node, fromHit);
    }
}

// ---- revival

void ActionPlayer::ReviveNode(INode* node, int playId, int hp) {
    if (!node || node->getTag() == OffTheMap) return;
    HpData* record = _hp(node);
    if (playId != Booked) {
        if (!hp || !record) return;
        record->maximum = std::max(record->maximum, hp);
        _ModifyHp(node, hp);
    }
    BattleUnit& unit = _unit(node);
    if (playId && playId != Booked && _joinSkill(playId, node, {node, hp, 2, Hit_Normal})) {
        // the node rises when that skill is shown
    } else if (!node->mapFrozen) {
        // The death has not been shown yet, so the revival waits for NodeDead. Several add up: 200
        // and then 100 make 300.
        unit.revival = unit.revival.value_or(0) + hp;
    } else {
        if (hp) {
            record = CreateNodeHpProgress(node);
            if (!record || !record->hpBar || record->hpBar->GetCurrentValue() + hp < 1) return;
            lists()->PlaySkillAction(node, Skill_Revive, nullptr);
        }
        _unhide(node);
        _removeRuin(unit);
        if (playId != Booked) {
            if (node->moveState) node->moveState->speedLevel = 0;
            if (node->playState) node->playState->attackSpeed = 0;
        }
        ResumeMove(node);
        if (hp) {
            if (const T_SkillInfo* skill = StaticDB::GetSkillInfo(Skill_AfterRevival)) _AddBuffer(node, skill->Mark, 0);
            // Fills the bar only. Without Booked the amount would enter the record twice, since
            // _ModifyHp has already counted it.
            ModifyHp(node, hp, Booked, nullptr, 0);
        }
    }
    // NodeDead clears the enter effects of the player's own units, so they are played again here.
    if (record && record->own) PlayEnterEffect(node->GetNodeInfo());
}

// ---- off the map and back

// True: the node has left the map, and needs no place.
bool ActionPlayer::AddDelaySetPosition(INode* node, int x, int y) {
    constexpr int Arrival = 2065;
    // Only 0, 0 means leaving the map; 0, 5 is a place. The tag makes ReviveNode ignore the node
    // and ModifyHp leave out its heal animation until a later call gives it a place.
    if (!x && !y) {
        node->setTag(OffTheMap);
        _ModifyHp(node, 0, true);
        if (node->statusId != 0) lists()->PlayDeadAction(node);
        _hide(node);
        DoNodeAction(node);
        return true;
    }
    if (node->getTag() != OffTheMap) return false;
    node->setTag(0);
    lists()->PlayFreeAction(Arrival, x, y, node->depth, -1, nullptr);
    _unhide(node);
    return false;
}
