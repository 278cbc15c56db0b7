/*
 * Draws an item's picture, quality and owned count, as chosen by the bits of `parts`, after hiding
 * whatever the cell showed before. The item is remembered so that greying does nothing in an empty
 * cell.
 */
#include "Classes/UI/Common/Cells/D_ItemCanvas.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/UI/Common/Cells/ItemParts.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_ItemCanvas> s_regist("ItemCanvas.xml", {"SelectBk", "PointCanvas", "Quality", "PosyIcon", "RunesBkg",
                                                         "LvlImg", "LvlLabel", "PosImg", "LabelBk", "LabelNum"});

void D_ItemCanvas::SetInvisible() {
    HideItemParts(*this);
    Visible({{"SelectBk", false}, {"PointCanvas", false}, {"LabelBk", false}, {"LabelNum", false}});
}

void D_ItemCanvas::SetItem(u16 item, int parts) {
    m_item = item;
    SetInvisible();
    if (!item) return;
    const T_ItemInfo* row = CItemMgr::GetItemDBInfo(item);
    DrawItemParts(*this, row, parts & Part_Picture, parts & Part_Quality);
    // Parts 10, for example, is 2 + 8: picture and count without the quality. An unknown item
    // never shows a count.
    const bool showsCount = row && parts & Part_Count;
    Visible({{"LabelBk", showsCount}, {"LabelNum", showsCount}});
    Image("LabelBk", "ui/res/bag/%s_labelbk.png", ItemQualityColor(row));
    Text("LabelNum", "%d", CItemMgr::m_pThis->GetItemNumByID(item));
    // A reused cell may still be grey from its last item.
    SetGray(false);
}

void D_ItemCanvas::SetIcon(const char* picture) {
    // Null keeps the present picture.
    if (!picture) return;
    Visible("ImgIcon");
    Image("ImgIcon", picture);
}

void D_ItemCanvas::SetGray(bool gray) {
    if (!m_item) return;
    for (const char* part : {"Quality", "ImgIcon", "RunesBkg", "PosyIcon", "LvlImg", "PosImg"}) Grey(part, gray);
}
