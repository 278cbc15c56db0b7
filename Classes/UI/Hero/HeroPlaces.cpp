#include "Classes/UI/Hero/HeroPlaces.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/Player.h"
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"
#include "Classes/UI/Payment/OpenBoxPopFrame.h"

bool CanAddHeroPlaces() {
    return my<Player_Hero>()->GetUnlockedHeroGridNum() < u8(StaticDB::GetHeroSettings().MaxChargeHeroNum);
}

void AddHeroPlaces() {
    constexpr u16 PlaceItem = 55;
    if (CItemMgr::m_pThis->GetItemNumByID(PlaceItem)) return ItemBatchUsePopFrame::m_pThis->Show(BatchUse_Use, PlaceItem);
    OpenBoxPopFrame::m_pThis->DoShow(OpenPop_HeroGrids);
}
