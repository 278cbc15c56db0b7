// Effects for screens: heroes' entrances, rewards that fly into a button, ripples under the finger.
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"

namespace act = engine::act;
using engine::Point;

static UIEffectPlayer* effects() { return UIEffectPlayer::GetInstance(); }

// ---- entrances

void ActionPlayer::AddEnterHeroNodeInfo(const NodeInfo* info) {
    // An entrance is kept only in the arena or while GetChoosePlayer() reports an attack. The map
    // is keyed by nodeId, so a second entry for the same node replaces the first.
    const bool isArena = StateViews::Of(GameLogic::m_pThis->GetState()).scene == Scene_Arena;
    if (info && info->enterId > 0 && (isArena || GetChoosePlayer()->IsAttacked()))
        m_awaitedEntrances[info->nodeId] = info;
}

void ActionPlayer::PlayEnterHeroEffect() {
    if (!m_entrances) return;
    // The list is emptied before the first effect starts, so PlayEnterEffect may add to it without
    // disturbing this loop.
    for (const auto& [id, info] : std::exchange(m_awaitedEntrances, {})) PlayEnterEffect(info);
}

void ActionPlayer::PlayEnterEffect(const NodeInfo* info) {
    constexpr u8 ReplacesLast = 1;
    if (!info || info->enterId < 1) return;
    // Without a layer to play in, the entrance goes to the waiting list, from which
    // PlayEnterHeroEffect takes it once m_entrances is set.
    if (!m_entrances) return AddEnterHeroNodeInfo(info);
    m_entrances->setVisible(true);
    const int handle = effects()->PlayEffect(info->enterId, m_entrances);
    if (info->enterType != ReplacesLast) {
        m_otherEntrances[info->nodeId] = handle;
        return;
    }
    // Entrances of type 1 share one slot: a new one stops the one before. The others run side by
    // side.
    if (m_entrance > 0) effects()->StopEffect(m_entrance);
    m_entrance = handle;
    m_entranceNode = info->nodeId;
}

void ActionPlayer::ClearEnterEffectByHeroNode(const NodeInfo* info) {
    if (!info || info->enterId < 1) return;
    // The slot must belong to this very node; otherwise the entrance of a hero who came later
    // would be stopped here.
    if (m_entrance > 0 && m_entranceNode == info->nodeId) {
        effects()->StopEffect(std::exchange(m_entrance, 0));
        m_entranceNode = 0;
    } else if (const auto other = m_otherEntrances.extract(info->nodeId)) {
        effects()->StopEffect(other.mapped());
    }
}

void ActionPlayer::ClearEnterEffect(bool all) {
    if (m_entrance > 0) effects()->StopEffect(m_entrance);
    m_entrance = m_entranceNode = 0;
    for (const auto& [node, handle] : m_otherEntrances) effects()->StopEffect(handle);
    m_awaitedEntrances.clear();
    if (!all) return;
    m_otherEntrances.clear();
    m_entrances = {};
}

// ---- rewards that fly into the bag, which flashes once a second at most

static Point middleOf(engine::Node* node) {
    const engine::Size size = node->getContentSize();
    return node->toWorld({size.width / 2, size.height / 2});
}

void ActionPlayer::SetFreeBagPos(D_Control* button) { m_bag = middleOf(button); }

void ActionPlayer::FreeActionBagNode(engine::Node* node, Point anchor, float delay) {
    constexpr float Flight = 0.3f;
    const engine::Size size = node->getContentSize();
    // The anchor's share of the size is added to the way between the middles: anchor (0.5, 0.5) on
    // an 80 by 60 node adds (40, 30).
    const Point way = m_bag - middleOf(node) + Point(anchor.x * size.width, anchor.y * size.height);
    node->stopAllActions();
    // After the delay the bag flashes first, then the node grows for 0.3 s and shrinks to nothing
    // while it flies for another 0.3 s.
    node->runAction(act::sequence({act::delay(delay), act::call([this] { _flashBag(); }), act::scaleBy(Flight, 1.1f),
                                   act::together({act::scaleBy(Flight, 0), act::moveBy(Flight, way)})}));
}

void ActionPlayer::_flashBag() {
    constexpr int Flash = 208, OnTop = 99999;
    constexpr float Seconds = 2;
    const int now = int(ServerNow());
    // Rewards that start within the same whole second share one flash. m_lastFlash is set only
    // after the effect's node was found, so a failed try doesn't block the next.
    if (now <= m_lastFlash) return;
    engine::Node* screen = D_UI::m_pThis->GetUILayer();
    const int handle = effects()->PlayEffect(Flash, screen);
    engine::Node* shown = effects()->getChild(handle);
    if (!shown) return;
    shown->setPosition(m_bag);
    screen->reorderChild(shown, OnTop);
    m_lastFlash = now;
    m_flashes.insert(handle);
    screen->runAction(act::sequence({act::delay(Seconds), act::call([this, handle] {
                                         // ClearAllEffectId may have stopped this handle in the
                                         // meantime; erase then returns 0 and nothing is stopped
                                         // twice.
                                         if (m_flashes.erase(handle)) effects()->StopEffect(handle);
                                     })}));
}

void ActionPlayer::ClearAllEffectId() {
    for (int handle : std::exchange(m_flashes, {})) effects()->StopEffect(handle);
    m_awaitedEntrances.clear();
}

// ---- touches

void ActionPlayer::PlayViewEffect(engine::Node* parent, float x, float y) {
    constexpr size_t Most = 6;
    constexpr int OnTop = 999999;
    // Ripples that removeSelf has taken from their parent are finished; they are dropped first so
    // that they don't count towards the six.
    std::erase_if(m_ripples, [](const auto& ripple) { return !ripple || !ripple->getParent(); });
    // New ripples are appended, so the front is the oldest: a seventh touch removes the first
    // ripple still running.
    if (m_ripples.size() >= Most) {
        m_ripples.front()->removeFromParent();
        m_ripples.erase(m_ripples.begin());
    }
    engine::Texture* picture = engine::TextureCache::instance()->load("animation/21643/0.png");
    if (!picture) return;
    engine::Sprite* ripple = engine::Sprite::create(picture);
    ripple->setBlend({1, 1});
    ripple->setPosition(x, y);
    ripple->setScale(0);
    parent->addChild(ripple, OnTop);
    ripple->runAction(act::sequence({act::scaleTo(0.6f, 0.8f), act::removeSelf()}));
    m_ripples.emplace_back(ripple);
}
