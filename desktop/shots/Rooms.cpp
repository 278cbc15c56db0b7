// The Muster Yard, the Spell Loft, goblins, and the city in the layout editor.
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/City/Player_EditMap.h"
#include "Classes/Logic/City/Player_LostSoldiers.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/EditScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Building/BuildEvolutionFrame.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Building/NpcAlertFrame.h"
#include "Classes/UI/Building/PropRoomFrame.h"
#include "Classes/UI/Event/Goblin/GoblinEventFrame.h"
#include "Classes/UI/Soldier/BarracksAllBuyAlertFrame.h"
#include "Classes/UI/Soldier/BarracksAllFrame.h"
#include "Classes/UI/Soldier/BarracksFrame.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_ListBox.h"

// The id of the player's barracks. The shots below queue and record soldiers under this id, so it
// must be the building that the frame is opened for.
static int barracks() { return shots::need(GetMainPlayer()->GetBuildingByType(Building_Barracks))->id; }

static const Shot s_barracks("BarracksFrame", [] {
    // Both entries go straight into the player's queue, before Show, so the frame finds soldiers
    // in training when it opens.
    my<Player_Soldier>()->_addToQueue(barracks(), 1, 5, 45);
    my<Player_Soldier>()->_addToQueue(barracks(), 2, 2, 40);
    BarracksFrame::m_pThis->Show(barracks());
});
static const Shot s_lost("BarracksAllFrame", [] {
    // Each call records one lost soldier, so this list gives three of kind 1 and two of kind 2.
    for (int soldier : {1, 1, 1, 2, 2}) my<Player_LostSoldiers>()->_recordBattleLostSoldier(soldier, barracks());
    BarracksAllFrame::m_pThis->Show(barracks());
});
static const Shot s_finish("BarracksAllBuyAlertFrame", [] {
    BarracksAllBuyAlertFrame::m_pThis->isCanShow();
    BarracksAllBuyAlertFrame::m_pThis->Show(true);
});
static void openSpells() {
    // The frame is given a pointer to this room. It is static so that the pointer stays good after
    // the function returns and the picture is taken. It isn't one of the city's buildings, and
    // both spell shots set it to the same values.
    static Building room;
    room.SetBaseID(12);
    room.SetLvl(3);
    PropRoomFrame::m_pThis->Show(&room);
}
static const Shot s_spells("PropRoomFrame", openSpells);
static const Shot s_spell("PropRoomFrame.spell", [] {
    openSpells();
    auto* spells = PropRoomFrame::m_pThis->Get<D_ListBox>("CanvasMain.CanvasMagic.ListBoxMagicInfo");
    // Clicks the button in the first row. The room must be opened just before, as the row belongs
    // to its list.
    shots::need(spells->Data(0))->Get("CanvasItem.LvlUpImg")->TriggerClick();
});
static const Shot s_speed("BuildUpgradeAddTimeFrame", [] {
    Building* centre = shots::need(GetMainPlayer()->GetCityCenter());
    // The frame offers to shorten a running job, so one is started before it opens. This is the
    // player's real city centre, not a copy, and the job stays on it after the shot.
    centre->StartJob(8000);
    BuildUpgradeAddTimeFrame::m_pThis->ShowBuilding(centre);
});
static const Shot s_evolution("BuildEvolutionFrame", [] {
    Building* nest = shots::need(GetMainPlayer()->GetBuildingByBaseId(8));
    // The level is set on the player's own building before the frame reads it, and later shots
    // will see level 4 too.
    nest->SetLvl(4);
    BuildEvolutionFrame::m_pThis->Show(nest);
});
static const Shot s_goblins("GoblinEventFrame", [] { GoblinEventFrame::m_pThis->Show(true); });
static const Shot s_offers("NpcAlertFrame", [] { NpcAlertFrame::m_pThis->Show(NpcAlert_Build, nullptr); });
static const Shot s_yield("NpcAlertFrame.yield", [] {
    const auto& goblins = GetMainPlayer()->GetGoblins();
    // With no goblins there is nothing to photograph, and begin() of an empty map must not be
    // read. The throw ends the shot before that.
    if (goblins.empty()) throw shots::Nothing();
    NpcAlertFrame::m_pThis->Show(NpcAlert_Receive, goblins.begin()->second.get());
});
static const Shot s_editor("EditFrame", [] {
    my<Player_EditMap>()->CreateEditMap();
    EditPlayer* editor = GetEditPlayer();
    // Takes one building of each of these base ids off the edit map. Each must be there, so the
    // map is created first.
    for (u16 taken : {3, 6, 34}) editor->RemoveBuilding(shots::need(editor->GetBuildingByBaseId(taken)));
    // The piece is looked up again after the removal. A pointer kept from before could stand for
    // the one that was just taken away.
    editor->PickUpGameObject(shots::need(editor->GetBuildingByBaseId(34)), false);
});
// A line of walls that is moved as one.
static const Shot s_wallLine("EditFrame.row", [] {
    my<Player_EditMap>()->CreateEditMap();
    EditPlayer* editor = GetEditPlayer();
    // The editor turns to one piece of wall first, and then the scene selects the line. Both work
    // on the edit map, so CreateEditMap has to come before them.
    editor->MoveNodeByBuilding(*shots::need(editor->GetBuildingByBaseId(34)));
    SceneManager::GetInstance()->GetEditScene()->SelectAllWall();
});
