/*
 * Asks how many of a resource the player gives and passes the picked number to the caller's
 * function; an unknown resource opens nothing.
 */
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceItemExchangeForm.h"

#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "uitoolkit/D_ResImage.h"

void MiniGameArmsRaceItemExchangeForm::ShowRes(int resource, int amount, int owned,
                                               std::function<void(u32 count)> give) {
    constexpr int Title = 194871, Asked = 194872, Swap = 194815;
    const PlayerResInfo* info = StaticDB::GetPlayerResInfo(u16(resource));
    if (!info) return;
    Show(Title, info->NameID);
    auto* picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
    Get<D_ResImage>("CanvasMain.Image")->SetResID(info->Id);
    // The limit is the smaller of both numbers: amount 50 with 20 owned gives 20. Clamping at 0
    // keeps a negative number from becoming a huge u32.
    picker->SetPicker(u32(std::max(std::min(amount, owned), 0)), 1, 1);
    SetButtonOKTextId(Swap);
    TextId("CanvasMain.Label", Asked, amount);
    SetCallback([picker, give = std::move(give)] { give(picker->GetValue()); });
}
