/*
 * Lets the player pick an amount of liquid, requests its use and starts the effect without waiting
 * for an answer.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirItemUseTip2.h"

#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"

void VazeriVizuruvirItemUseTip2::Show(int item) {
    const int used = DragonItemUses(item), limit = StaticDB::GetDragonSettings().StrengthNum;
    Show(
        item, used, limit, [this](int, bool) { _pour(); }, false);
    // With a limit of 10, 8 used and 5 held, the most is 2. The inner max keeps clamp's bounds in
    // order when nothing is held.
    Get<D_NumPickerCanvas>("#NumPicker")
        ->SetPicker(u32(std::clamp(limit - used, 1, std::max(DragonItemsHeld(item), 1))), 1, 1);
}

void VazeriVizuruvirItemUseTip2::_pour() {
    RequestEvolutionGameOperate(Dragons_UseLiquid, 0, 0, 0, 0, int(Get<D_NumPickerCanvas>("#NumPicker")->GetValue()));
    VazeriVizuruvirFrame::m_pThis->PlayPhysicalPowerEffect();
}
