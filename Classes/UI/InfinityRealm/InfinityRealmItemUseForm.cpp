/*
 * Lets the player pick a number of stamina items and shows the stamina they give; each change of
 * the picker goes through _choose(), which keeps the count as the form's return value.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmItemUseForm.h"

#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"

void InfinityRealmItemUseForm::_initUI() {
    m_picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
    m_picker->SetCallback([this](int count) { _choose(count); });
}

void InfinityRealmItemUseForm::ShowItem() {
    constexpr int Use = 215, HowMany = 195053, Most = 99;
    const i64 held = GetResNum(RealmReward_Stamina, 0);
    if (held < 1) return;
    Show(Use, HowMany);
    auto* cell = Get<D_ItemNewCanvas>("#ItemNewCanvas");
    cell->SetRes(RewardTypeChangeResType(RealmReward_Stamina));
    cell->SetQualityVisible(false);
    // At most 99 can be picked at once: 250 held items give a limit of 99, 7 give 7.
    m_picker->SetPicker(u32(std::min<i64>(held, Most)), 1, 1);
    // Sets the return value and the label for a player who confirms without touching the picker.
    _choose(1);
}

int InfinityRealmItemUseForm::GetPickerValue() { return int(m_picker->GetValue()); }

void InfinityRealmItemUseForm::_choose(int count) {
    m_returnValue = count;
    // With a PowerAmount of 10, three items show +30.
    Text("#LabelPlus", "+%d", count * StaticDB::GetInfinityRealmConfig().PowerAmount);
    if (D_Canvas* row = Get("#LabelPlus")->GetCanvas()) CentreRow(row, 10);
}
