/*
 * Shows heroes on a map whose places and node groups are read from the map's file. Init fills both
 * tables, so it has to come before AddHero and ShowMapNode. Both ways of adding a hero end in
 * _enter, which brings in the hero and his pet at one point and plays the landing effect there.
 */
#include "Classes/Logic/scene/TorchScene.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/EffectPlayer.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "engine/Director.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Point;

constexpr int FromRight = 7, FromLeft = 3;  // directions in which heroes look

// Joins camp and place into one key: camp 1, place 3 gives 1003. Places must stay below 1000, or
// they would run into the next camp's keys.
static int keyOf(int camp, int place) { return camp * 1000 + place; }

void TorchScene::Init(int id) {
    _setMap(id, MapManager::Map_Normal, true);
    const engine::Size window = engine::Director::instance()->getWinSize();
    const int width = m_map->GetMapWidth(), height = m_map->GetMapHeight();
    // The smaller ratio makes the whole map fit: a window of 1000 x 600 and a map of 2000 x 1000
    // give 0.5 and 0.6, so 0.5 is used. An empty size is left out, as it would divide by zero.
    if (width && height) m_map->SetZoomScale(std::min(window.width / width, window.height / height), 0);
    m_map->CameraMoveTo(width / 2, height / 2, 0);

    const XmlRow file = MapManager::GetInstance()->GetMapXml(id);
    if (!file) return;
    for (XmlRow row : file.child("base2"))
        m_places[keyOf(row("Type"), row("Id"))] = Point(int(row("x")), int(row("y")));
    u16 node = 0;
    for (XmlRow row : file.child("Nodes")) {
        if (row.has("Group")) m_groups.emplace(u16(row("Group")), node);
        // Counts rows without a group as well, because ShowMapNode uses the number to find the
        // node in the map.
        ++node;
    }
}

void TorchScene::ResetAll() {
    // The players are emptied before the map gives up its nodes, so that no running action is left
    // with a node that is gone.
    MagicPlayer::GetInstance()->Clear();
    ActionPlayer::GetInstance()->ClearActionList(true);
    EffectPlayer::GetInstance()->Clear();
    m_map->ClearNode(true);
}

void TorchScene::_enter(Hero* hero, Point at, int direction) {
    ActionPlayer* player = ActionPlayer::GetInstance();
    for (Hero* each : {hero, hero->pet})
        if (each && each->info)
            player->Enter(m_map, player->GetHeroNode(each, true), each, at, direction, each->info->Move_Type,
                          each->info->Move_Speed);
    PlaySendSoldierEffect(int(at.x), int(at.y));
}

void TorchScene::AddHero(Hero* hero, int camp, int place) {
    const auto cell = m_places.find(keyOf(camp, place));
    // A place that the file does not name is ignored: neither hero nor effect appears.
    if (cell == m_places.end()) return;
    _enter(hero, m_map->GetMapPositionByCell(0, int(cell->second.x), int(cell->second.y), true),
           camp ? FromLeft : FromRight);
}

void TorchScene::AddHeroEx(Hero* hero, int camp) { _enter(hero, Point(hero->x, hero->y), camp ? FromRight : FromLeft); }

void TorchScene::ShowMapNode(int group) {
    // The map's own call comes first, as the loop then corrects the visibility of grouped nodes.
    // Group 2 shows groups up to 2 and hides 3 and above; nodes without a group are left alone.
    m_map->ShowMapNode();
    for (const auto& [of, number] : m_groups)
        if (INode* node = m_map->GetMapNode(number)) {
            node->mapFrozen = of > group;  // otherwise the map would show the node again
            node->setVisible(of <= group);
        }
}

void TorchScene::PlaySendSoldierEffect(int x, int y) {
    constexpr int Landing = 20141, Sound_Landing = 4;
    INode* effect = NodeManager::GetInstance()->GetNode(Landing, 1);
    if (!effect) return;
    // Set before the effect plays, so that its end is noticed and the node leaves the map by
    // itself.
    effect->SetPlayStopEvent({this, &TorchScene::_removeFromMap});
    effect->setPosition(x, y + 1);
    effect->Play(0, 0, false);
    m_map->AddNode(effect, nullptr, NormalMap::Layer_Ground, 0, 0);
    AudioManager::m_pThis->PlayEffect(Sound_Landing, false);
}
