/*
 * Opens the common use dialog with the item's uses and their limit; confirming hands the item to
 * UstItemRefresh.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirItemUseTip.h"

#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"

void VazeriVizuruvirItemUseTip::Show(int item) {
    Show(
        item, DragonItemUses(item), StaticDB::GetDragonSettings().UseNum,
        [](int resource, bool) { VazeriVizuruvirFrame::m_pThis->UstItemRefresh(resource); }, false);
}
