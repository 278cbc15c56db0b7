/*
 * Offers the configured weapons and hands the ID of the chosen one to the callback given to Show.
 * _initUI draws what stays the same, and Refresh the materials held, which come from
 * ActivityExForgeSubFrame.
 */
#include "Classes/UI/Event/Forge/ForgeSelFrame.h"

#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"
#include "uitoolkit/D_Canvas.h"

// Options count from 0 here, but from 1 in the layout: A_1 shows counts[0].
static int heldOf(int option) { return ActivityExForgeSubFrame::m_pThis->GetForgeInfo().materials.counts[option]; }

void ForgeSelFrame::Show(std::function<void(int weapon)> chosen) {
    Show(true);
    m_chosen = std::move(chosen);
}

void ForgeSelFrame::_initUI() {
    const std::vector<T_ForgeItem>& items = StaticDB::GetForgeConfig().items;
    Get<D_Canvas>("CanvasMain.Canvas")->ForEach("A_%d", 1, ForgeWeapons, [&](D_Canvas& option, int n) {
        // Options beyond the configured items are hidden and get no click, so _choose cannot reach
        // past the end of items.
        const T_ForgeItem* item = size_t(n) <= items.size() ? &items[size_t(n - 1)] : nullptr;
        option.setVisible(item);
        if (!item) return;
        option.Image("Img", "ui/res/Forge/p%d.png", item->ID);
        if (option.GetControl("Time")) option.Text("Time", FormateTime(u32(item->Time) * 60, Time_Minutes, true));
        option.OnClick([this, n](D_Control*) { _choose(n - 1); });
    });
}

void ForgeSelFrame::_setText() {
    constexpr int Title = 2804;
    SetTitleId(Title);
}

void ForgeSelFrame::_initData() { Refresh(); }

void ForgeSelFrame::Refresh() {
    if (!IsShow()) return;
    Get<D_Canvas>("CanvasMain.Canvas")->ForEach("A_%d", 1, ForgeWeapons, [](D_Canvas& option, int n) {
        option.HeldOf("Num", heldOf(n - 1), 1);
    });
}

void ForgeSelFrame::_choose(int option) {
    constexpr int NoMaterial = 2823;
    // Without material the screen stays open for another choice. m_chosen is empty if the screen
    // was opened without a callback.
    if (Refuse(!heldOf(option), NoMaterial) || !m_chosen) return;
    m_chosen(StaticDB::GetForgeConfig().items[size_t(option)].ID);
    Close(true);
}
