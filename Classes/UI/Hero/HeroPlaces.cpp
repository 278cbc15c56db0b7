/*
 * Counts the places that can still be unlocked, and opens the window for adding some: the one for
 * using items if the bag holds the item, otherwise OpenBoxPopFrame.
 */
#include "Classes/UI/Hero/HeroPlaces.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/UI/Bag/ItemBatchUsePopFrame.h"
#include "Classes/UI/Payment/OpenBoxPopFrame.h"

int HeroPlacesLeft() {
    // With a maximum of 200 and 150 unlocked, 50 are left.
    return StaticDB::GetHeroSettings().MaxChargeHeroNum - my<Player_Hero>()->GetUnlockedHeroGridNum();
}

void AddHeroPlaces() {
    if (!CItemMgr::m_pThis->GetItemNumByID(ItemId_HeroPlace))
        return OpenBoxPopFrame::m_pThis->DoShow(OpenPop_HeroGrids);
    ItemBatchUsePopFrame::m_pThis->Show(BatchUse_Use, ItemId_HeroPlace);
}
