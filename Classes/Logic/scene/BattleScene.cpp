/*
 * Runs a battlefield on the screen: sets up the map with its camera and touch events, puts
 * buildings on it, and passes touches and spells on. A touch goes to the first battle screen found
 * open, which decides whether troops are sent; the landing effect plays only if they are. On a
 * visit, a touch merely selects what it hits. Spells go straight to MagicPlayer. Init has to come
 * first, because the touch and cell methods work on the map that it sets.
 */
#include "Classes/Logic/scene/BattleScene.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/EffectPlayer.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/UI/Alliance/ConsortiaBattleWatchFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "battle/BattleMode.h"
#include "battle/SceneBattleProcessor.h"
#include "engine/Director.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Point;

void BattleScene::Init(int id) {
    constexpr float Near = 2.2f;
    _setMap(id, MapManager::Map_Normal, true);
    m_map->events.touch = {this, &BattleScene::MapTouched};
    m_map->events.touchDown = {this, &BattleScene::MapTouchDown};
    m_map->events.enter = {this, &BattleScene::OnMapEnter};
    // Zooms so that the map is 2.2 times as wide as the window: with a window of 1280 and a map of
    // 2816 the scale is 1. A map without a width would mean a division by zero.
    if (m_map->GetMapWidth() > 0)
        m_map->SetZoomScale(engine::Director::instance()->getWinSize().width * Near / m_map->GetMapWidth(), 0);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);
    InitDefenseInfo();
}

void BattleScene::ChangeMap(int id) {
    const MapInfo* info = MapManager::GetInstance()->GetMapInfo(id);
    if (!m_map || !info || info->id == m_map->GetMapId()) return;
    // Read before the change, for the comparison at the end: the defence grid is set up anew only
    // if the new map's cells have another size.
    const engine::Size cells = m_map->GetMapCellSize(0);
    m_map->ChangeMap(*info, true);
    m_map->RemoveMapNode();
    m_map->ShowMapNode();
    if (m_map->GetMapCellSize(0) != cells) InitDefenseInfo();
}

void BattleScene::ResetAll() {
    ActionPlayer::GetInstance()->ClearActionList(true);
    BaseScene::ResetAll();
    MagicPlayer::GetInstance()->Clear();
    EffectPlayer::GetInstance()->Clear();
}

// ---- when the map is shown

void BattleScene::OnMapEnter(engine::Node*) {
    Reshow();
    // Set after Reshow, which would otherwise use the flag up at once. So entering the map shows
    // the defence view, the next Reshow skips it, and later ones show it again.
    m_mapEntered = true;
}

void BattleScene::Reshow() {
    constexpr int Gate = 12, ClosedGate = 4;
    if (m_map && StateViews::Of(GameLogic::m_pThis->GetState()).isForeignCity) {
        if (INode* gate = m_map->GetMapNode(Gate)) {
            gate->stop();
            gate->Play(ClosedGate);
            gate->setVisible(false);
        }
        for (int number : {14, 150}) {
            INode* node = m_map->GetMapNode(number);
            if (!node) continue;
            node->mapFrozen = true;
            node->setVisible(false);
        }
    }
    if (!std::exchange(m_mapEntered, false)) ShowDefenseView(-1, false);
}

// ---- touches

bool BattleScene::MapTouchDown(int x, int y) {
    MagicPlayer::GetInstance()->OnTouchDown(x, y);
    return true;
}

void BattleScene::_look(INode* node) {
    auto* object = node ? static_cast<GameObject*>(node->GetData()) : nullptr;
    // The old selection is cleared first, even for a touch on empty ground, which then also picks
    // up nothing.
    SetSelectedStatus(node, false);
    if (object && object->type == Object_Building) SetSelectedStatus(node, true);
    GetChoosePlayer()->PickUpGameObject(object, false);
}

// The screen over the battle knows what the player sends, and may change the place.
void BattleScene::MapTouched(int, int x, int y, INode* node) {
    if (GameLogic::m_pThis->GetState() == State_Visit) return _look(node);
    bool isSent = false;
    if (BattleFrame* battle = BattleFrame::m_pThis.Shown()) {
        const E_Game_State state = GameLogic::m_pThis->GetState();
        if (state == State_TeamDungeon) return;
        if (!BattleMode::Of(state).isShared && SceneBattleProcessor::Instance()->IsEnd()) return;
        // This screen answers with a number, of which 0 and 1 count as sent; the others answer
        // with yes or no. All get pointers to x and y, so the effect below lands where the screen
        // has put the troops.
        const int sent = battle->SendSoldier(&x, &y);
        isSent = sent == 0 || sent == 1;
    } else if (ConsortiaBattleWatchFrame* watched = ConsortiaBattleWatchFrame::m_pThis.Shown()) {
        isSent = watched->SendSoldier(&x, &y);
    } else if (CampBattleFrame* camp = CampBattleFrame::m_pThis.Shown()) {
        isSent = camp->SendSoldier(&x, &y);
    } else if (HolyFireBattleFrame* fire = HolyFireBattleFrame::m_pThis.Shown()) {
        isSent = fire->SendSoldier(&x, &y);
    } else if (WorldBossUndeadBattleFrame* boss = WorldBossUndeadBattleFrame::m_pThis.Shown()) {
        isSent = boss->SendSoldier(&x, &y);
    }
    if (isSent) PlaySendSoldierEffect(x, y);
}

void BattleScene::PlaySendSoldierEffect(int x, int y) {
    constexpr int Landing = 20141, Sound_Landing = 4;
    // On low settings, or without a node, neither the effect nor its sound is played. Otherwise
    // the stop event takes the effect off the map when its animation ends.
    INode* effect = g_bLowConfig ? nullptr : NodeManager::GetInstance()->GetNode(Landing, 1);
    if (!effect) return;
    effect->SetPlayStopEvent({this, &BattleScene::_removeFromMap});
    effect->setPosition(x, y + 1);
    effect->Play(0, 0, false);
    m_map->AddNode(effect, nullptr, NormalMap::Layer_Ground, 0, 0);
    AudioManager::m_pThis->PlayEffect(Sound_Landing, false);
}

// ---- buildings

void BattleScene::AddBuilding(Building* building, bool) {
    constexpr int Decoration = 4;
    INode* node = building ? NodeManager::GetInstance()->GetNode(building->baseId, building->GetNodeLvl()) : nullptr;
    if (!node || !building->info) return;
    const bool isDecoration = building->info->Type == Decoration;
    if (!isDecoration) node->Play(0);
    if (!m_map) return;
    if (m_map->AddNodeToCell(0, building->x, building->y, node, building)) {
        if (isDecoration) m_map->RemoveNodeShadow(node);
        AddDefenseInfo(node, building);
        return;
    }
    // The cell didn't take the building: it is still shown at that cell's position, but as a free
    // node and without defence info.
    node->setPosition(m_map->GetMapPositionByCell(0, building->x, building->y, true));
    m_map->AddNode(node, building, NormalMap::Layer_Ground, 0, 0);
}

u8 BattleScene::GetCellValueByPosion(int& x, int& y, bool clamps) {
    constexpr u8 Outside = 255;
    constexpr int Border = 2;
    const MapCell found = m_map->GetCellPosition(x, y, clamps ? 0 : -1);
    if (found.area < 0) return Outside;
    int cellX = found.cell.x, cellY = found.cell.y;
    // A negative cell stands for a point beyond the border, and its sign is dropped to get the
    // nearest cell: (-3, -5) becomes (3, 5). Cell (0, 0) can't carry a sign, so it is treated the
    // same way. The caller's x and y move to the cell's middle.
    if (cellX < 0 || cellY < 0 || (!cellX && !cellY)) {
        cellX = -cellX;
        cellY = -cellY;
        const Point middle = m_map->GetMapPositionByCell(found.area, cellX, cellY, true);
        x = middle.x;
        y = middle.y;
    }
    const AreaInfo& area = m_map->GetAreaInfo(found.area);
    // The two outermost cells on each side give 0 without a look at the grid. Of 40 cells, these
    // are 0, 1, 38 and 39, as 38 + 3 exceeds 40 and 37 + 3 doesn't.
    const auto isNearEdge = [](int cell, int count) { return cell < Border || cell + Border + 1 > count; };
    return isNearEdge(cellX, area.cellsX) || isNearEdge(cellY, area.cellsY) ? 0 : GetCellValue(cellX, cellY);
}

// ---- the player's spells

void BattleScene::AddMagic(int id, int level, int x, int y) { MagicPlayer::GetInstance()->AddMagic(id, level, x, y); }
void BattleScene::AddMagicForReplay(int id, int level, int x, int y) {
    MagicPlayer::GetInstance()->AddMagicForReplay(id, level, x, y);
}
INode* BattleScene::AddMagicNodeForReplay(int id, int level, int x, int y) {
    return MagicPlayer::GetInstance()->AddMagicNodeForReplay(id, level, x, y);
}
