/*
 * Shows an item at the top and a list of rewards below it. Both go through fill(), which chooses
 * the cell's setter by the kind, so an entry looks up its id in the right set. Show opens the
 * window before it fills anything, since the cells are reached through its root.
 */
#include "Classes/UI/Bag/ItemInfoPopFrame2.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

void ItemInfoPopFrame2::_initUI() {
    _closeBy("#ButtonClose");
    HideLeftovers({"CanvasList.ListTopBoxItem"});
}

void ItemInfoPopFrame2::_setText() {
    TextId("CanvasList.TipLabel1", 38006);
    TextId("CanvasList.TipLabel2", 34936);
    TextId("TipLabel", Phrase::TapBeside);
}

static void fill(D_ItemNewCanvas& cell, const ItemInfoPopFrame_ItemInfo& item) {
    const ItemAmounts amounts{.count = item.count};
    switch (item.kind) {
        case GiftKind_Item:
        case GiftKind_PetEgg:
            return cell.SetItem(item.id, amounts);
        case GiftKind_Pet:
            return cell.SetPet(item.id, amounts);
        case GiftKind_Equip:
            return cell.SetEquip(item.id, amounts);
        case GiftKind_HolyChip:
        case GiftKind_Holy:
            return cell.SetHoly(item.id, amounts);
        default:
            // A kind not listed above is a resource: the kind itself is converted to the
            // resource's number, and the id isn't used.
            return cell.SetRes(Player_Res::ConvertPopFrameType2PlayerResType(item.kind), amounts);
    }
}

void ItemInfoPopFrame2::Show(const ItemInfoPopFrame_ItemInfo& item,
                             const std::vector<ItemInfoPopFrame_ItemInfo>& list) {
    Show();
    if (!GetRoot()) return;
    if (auto* cell = Get<D_ItemNewCanvas>("CanvasList.CanvasItem")) fill(*cell, item);
    _showItems("CanvasList.ListBoxItem", int(list.size()), [&](D_ItemNewCanvas& cell, int i) {
        // _showItems turns zooming off just before it calls this, so it has to be turned on here
        // for each cell.
        cell.SetZoomEnable(true);
        fill(cell, list[i]);
    });
}
