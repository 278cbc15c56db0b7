// What screens ask for: heroes' entrances, rewards that fly into a button, ripples under the finger.
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"
#include "xml/Tinyxml_loader.h"

namespace act = engine::act;
using engine::Point;

static UIEffectPlayer* effects() { return UIEffectPlayer::GetInstance(); }

// ---- entrances

void ActionPlayer::AddEnterHeroNodeInfo(const NodeInfo* info) {
    constexpr std::array Arenas{State_Racing, State_RacingVideo, State_FriendRacing};
    const bool isArena = std::ranges::count(Arenas, GameLogic::m_pThis->GetState()) > 0;
    if (info && info->enterId > 0 && (isArena || GetChoosePlayer()->IsAttacked()))
        m_awaitedEntrances[info->nodeId] = info;
}

void ActionPlayer::PlayEnterHeroEffect() {
    if (!m_entrances) return;
    for (const auto& [id, info] : std::exchange(m_awaitedEntrances, {})) PlayEnterEffect(info);
}

void ActionPlayer::PlayEnterEffect(const NodeInfo* info) {
    constexpr u8 ReplacesLast = 1;
    if (!info || info->enterId < 1) return;
    if (!m_entrances) return AddEnterHeroNodeInfo(info);
    m_entrances->setVisible(true);
    const int handle = effects()->PlayEffect(info->enterId, m_entrances);
    if (info->enterType != ReplacesLast) {
        m_otherEntrances[info->nodeId] = handle;
        return;
    }
    if (m_entrance > 0) effects()->StopEffect(m_entrance);
    m_entrance = handle;
    m_entranceNode = info->nodeId;
}

void ActionPlayer::ClearEnterEffectByHeroNode(const NodeInfo* info) {
    if (!info || info->enterId < 1) return;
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

// ---- rewards that fly into a button, which flashes once a second at most

static Point middleOf(engine::Node* node) {
    const engine::Size size = node->getContentSize();
    return node->toWorld({size.width / 2, size.height / 2});
}

void ActionPlayer::SetFreeEmailPos(D_Control* button) { m_mail.place = middleOf(button); }
void ActionPlayer::SetFreeBagPos(D_Control* button) { m_bag.place = middleOf(button); }
void ActionPlayer::FreeActionEmailNode(engine::Node* node, Point anchor, float delay) {
    _fly(node, anchor, delay, m_mail, 1.2f, 0.5f);
}
void ActionPlayer::FreeActionBagNode(engine::Node* node, Point anchor, float delay) {
    _fly(node, anchor, delay, m_bag, 1.1f, 0.3f);
}

void ActionPlayer::_fly(engine::Node* node, Point anchor, float delay, Goal& goal, float scale, float seconds) {
    constexpr float Flight = 0.3f;
    const engine::Size size = node->getContentSize();
    const Point way = goal.place - middleOf(node) + Point(anchor.x * size.width, anchor.y * size.height);
    node->stopAllActions();
    node->runAction(
        act::sequence({act::delay(delay), act::call([this, &goal] { _flash(goal); }), act::scaleBy(seconds, scale),
                       act::together({act::scaleBy(Flight, 0), act::moveBy(Flight, way)})}));
}

void ActionPlayer::_flash(Goal& goal) {
    constexpr int OnTop = 99999;
    constexpr float Seconds = 2;
    const int now = int(ServerNow());
    if (now <= goal.lastSecond) return;
    engine::Node* screen = D_UI::m_pThis->GetUILayer();
    const int handle = effects()->PlayEffect(goal.effect, screen);
    engine::Node* shown = effects()->getChild(handle);
    if (!shown) return;
    shown->setPosition(goal.place);
    screen->reorderChild(shown, OnTop);
    goal.lastSecond = now;
    m_flashes.insert(handle);
    screen->runAction(act::sequence({act::delay(Seconds), act::call([this, handle] {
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
    std::erase_if(m_ripples, [](const auto& ripple) { return !ripple || !ripple->getParent(); });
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

// ---- reading the catalogue before it is needed

bool ActionPlayer::CheckAll(int* progress) {
    constexpr int AtOnce = 300;
    if (!m_allChecked) {
        NodeManager* nodes = NodeManager::GetInstance();
        if (!m_checked) MapManager::GetInstance()->CheckMap();
        nodes->CheckNodeTest2(AtOnce);
        m_checked = std::min(m_checked + AtOnce, nodes->CheckCount());
        m_allChecked = m_checked == nodes->CheckCount();
    }
    *progress = m_checked;
    return m_allChecked;
}

void ActionPlayer::Reset() {
    m_allChecked = false;
    m_checked = 0;
}

int ActionPlayer::GetCheckCount() { return NodeManager::GetInstance()->CheckCount(); }
