/*
 * Lists the four items for a dive with name, text and the number the player has. The rows are
 * fixed at opening, and a change in the fishing activity fills them again with new numbers.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingResFrame.h"

#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/UI/Event/Fishing/FishCard.h"
#include "uitoolkit/D_ResImage.h"

void MiniGameFishingResFrame::_initUI() { m_items.Bind(this, "#List", &MiniGameFishingResFrame::_fill); }

void MiniGameFishingResFrame::_initData() {
    Listen(MiniGameChanged, &MiniGameFishingResFrame::_refresh);
    m_items.BindItemDatas({Fishing_Horn, Fishing_Light, Fishing_Scout, Fishing_Guard});
}

void MiniGameFishingResFrame::_refresh(E_ACTIVITY_TYPEID activity) {
    if (activity == Activity_Fishing && IsShow()) m_items.RefreshByBindedDatas();
}

void MiniGameFishingResFrame::_fill(D_Canvas& row, E_FishingReward item) {
    const u16 resource = RewardTypeChangeResType(item);
    row.Get<D_ResImage>("Res")->SetResID(resource);
    // The number includes free items, as on the screen where the dive is prepared.
    row.Text("Num", "%d", FishingHeld(item) + Player_MiniGame::m_pThis->GetFishFreeNum(resource));
    // Placed after the number is set, since its width decides where the caption goes.
    if (D_Control* caption = row.GetControl("L")) PlaceAfter(caption, row.Get("Num"), 3);
    const PlayerResInfo* info = StaticDB::GetPlayerResInfo(resource);
    // An unknown resource keeps its picture and number but gets no new texts.
    if (!info) return;
    row.TextId("Name", info->NameID);
    row.TextId("Txt", info->Tip);
}
