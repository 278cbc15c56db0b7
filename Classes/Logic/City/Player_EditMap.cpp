#include "Classes/Logic/City/Player_EditMap.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/EditScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"
#include "Classes/UI/Reward/VisitFrame.h"
#include "Classes/UI/System/CloudDataFrame.h"
#include "map/MapManager.h"

template Player_EditMap* my();

// Opens the editor's copy on the given map; 0, or a map that this version lacks: on that of the city.
static EditPlayer* begin(int layout, int map = 0) {
    PlayerBase* player = GetMainPlayer();
    EditPlayer* editor = GetEditPlayer();
    SceneManager::GetInstance()->DeleteEditScene();
    editor->ResetAll();
    GetSelfScene()->NodeMoveEnd(false);
    if (!map || !MapManager::GetInstance()->GetMapInfo(map)) map = GetSelfScene()->GetMap()->GetMapId();
    SceneManager::GetInstance()->InitEditScene(map);
    editor->SetUserId(player->GetUserId());
    editor->SetName(player->GetName());
    editor->SetHomeLayoutIndex(layout);
    return editor;
}

static void enter(EditPlayer* editor, E_Game_State state = State_LayoutEditing) {
    if (GameLogic::m_pThis->GetState() == state)  // another layout replaces the one that was shown
        Stage::m_pThis->addChild(SceneManager::GetInstance()->GetEditScene()->GetMapLayer());
    else
        GameLogic::m_pThis->SetGameState(state);
    GameAIManager::Instance()->setCurrHome(editor);
}

// Sends the present layout, so that the server still has it if the player leaves without saving.
void Player_EditMap::CreateEditMap() {
    EditPlayer* editor = begin(0);
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        editor->CopyBuilding(*building, building->x, building->y);
    editor->SetHomeLayoutIndex(EditPlayer::KeepCity());
    const bool hasBackup = CloudDataFrame::m_pThis->CheckShow();  // before the save, which changes the device's data
    editor->SaveHomeLayout(editor->GetHomeLayoutIndex());
    enter(editor);
    if (hasBackup) CloudDataFrame::m_pThis->Show(true);
}

// For each building of the visited city a similar one of the player's takes its place. The player's other buildings
// wait for places.
void Player_EditMap::CreateChooseEditMap() {
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    EditPlayer* editor = begin(VisitFrame::m_pThis->GetLayout());
    EditPlayer::KeepCity();
    std::vector<Building*> own;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList())
        if (EditPlayer::IsMovable(*building)) own.push_back(building);
    for (const auto& [id, model] : GetChoosePlayer()->GetBuildingList()) {
        const auto alike = std::ranges::find_if(own, [&](const Building* building) {
            return model->info && model->info->Type == building->info->Type &&
                   model->info->SubType == building->info->SubType;
        });
        if (alike == own.end()) continue;
        editor->CopyBuilding(**alike, model->x, model->y);
        own.erase(alike);
    }
    for (const Building* building : own) editor->CopyBuilding(*building, 0, 0);
    enter(editor);
    editor->SetBuildingModifyFlag(true);  // whoever turns to another layout keeps this one
}

void Player_EditMap::CreateHolyFireEidtMap(i64 owner) {
    const std::vector<BuildInfoEntry> layout = Player_HolyFire::m_pThis->GetLayout(owner);
    if (layout.empty()) return;
    HolyFireSecondVistFrame* screen = HolyFireSecondVistFrame::m_pThis;
    FrameManager::m_pThis->PopFrame(screen, true, false);  // closes the windows about the former city
    EditPlayer* editor = begin(0, screen->GetUserSkinID(owner));
    screen->ResetData(owner);
    for (const BuildInfoEntry& entry : layout)
        PlaceBuilding(editor, entry.baseId, entry.id, entry.level + 1, entry.x, entry.y, float(entry.stored));
    enter(editor, owner == GetUserId() ? State_Editing : State_HolyFireEditing);
}
