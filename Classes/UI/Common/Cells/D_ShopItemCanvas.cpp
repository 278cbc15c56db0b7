/*
 * Shows one place of a shop's shelf: the item, its price in the shop's currency, and whether it is
 * sold. SetItemIndex first hides everything, then finds the place, the currency and the item's
 * row, and shows the parts only when all three exist. The bits of E_Parts choose what is shown, so
 * 3 gives the picture and the price without the quality and the number of pieces.
 */
#include "Classes/UI/Common/Cells/D_ShopItemCanvas.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/Cells/ItemParts.h"
#include "Classes/UI/Shop/ShopCurrency.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/Lacking.h"

static CRegist<D_ShopItemCanvas> s_regist("ShopItemCanvas.xml",
                                          {"Quality", "PosyIcon", "RunesBkg", "LvlImg", "LvlLabel", "PosImg",
                                           "LabelCount", "LabelBk", "ImgCoin", "LabelNum"});

void D_ShopItemCanvas::SetInvisible() {
    HideItemParts(*this);
    Visible({{"LabelBk", false}, {"LabelNum", false}, {"LabelCount", false}, {"ImgCoin", false}});
}

// Emblem goods come from a list of their own and bring only an item id, so the other two values
// are set to 0. The result is a copy, because the shelf is local to this function. A negative
// index, or one past the end, gives nothing.
static std::optional<ShopItem> placeOf(PROPS_SHOP_TYPE shop, int index) {
    const auto at = [&](const auto& shelf) { return index >= 0 && index < int(shelf.size()); };
    if (shop == PropsShop_Emblem) {
        const auto& goods = CItemMgr::m_pThis->GetEmblemShopInfo();
        return at(goods) ? std::optional(ShopItem{goods[size_t(index)]->ItemID.id, 0, 0}) : std::nullopt;
    }
    const std::vector<ShopItem> shelf = CItemMgr::m_pThis->GetShopItems(shop);
    return at(shelf) ? std::optional(shelf[size_t(index)]) : std::nullopt;
}

void D_ShopItemCanvas::SetItemIndex(PROPS_SHOP_TYPE shop, int index, int parts) {
    SetInvisible();
    const auto place = placeOf(shop, index);
    const ShopCurrency* currency = GetShopCurrency(shop);
    const T_ItemInfo* row = place ? CItemMgr::GetItemDBInfo(place->item) : nullptr;
    if (!row || !currency) return;
    const auto goods = CItemMgr::GetGoodsDBInfo(shop, place->item);
    const bool isSold = place->bought, showsPrice = parts & Part_Price;
    DrawItemParts(*this, row, parts & Part_Picture, parts & Part_Quality);
    // A sold item is greyed only where the price is shown too. Passing false also clears the grey
    // that an earlier item left in a reused cell.
    for (const char* part : {"Quality", "ImgIcon", "PosyIcon", "LvlImg", "PosImg", "RunesBkg"})
        Grey(part, isSold && showsPrice);
    Visible({{"LabelBk", showsPrice},
             {"LabelNum", showsPrice},
             {"ImgCoin", shop != PropsShop_Emblem},
             {"LabelCount", parts & Part_Quality && shop != PropsShop_Emblem}});
    Image("LabelBk", "ui/res/bag/%s_labelbk.png", ItemQualityColor(row));
    Image("ImgCoin", GetResIco(currency->resource));
    Text("LabelCount", "%d", goods ? goods->Number : 1);
    // Without a row for the goods, the cell shows one piece at price 0.
    const i64 price = goods ? goods->GetPrice() : 0;
    // A sold place isn't marked as lacking, however little the player holds, since its label then
    // says that it is sold.
    const bool isLacking = !isSold && price > currency->GetHeld();
    isSold ? TextId("LabelNum", Phrase::SoldOut) : Text("LabelNum", "%d", price);
    Get<D_Label>("LabelNum")->SetBmpFont(isLacking ? "font_1.fnt" : "font_2.fnt");
    ShowLacking(*this, "LabelNum", isLacking, {.enough = {46, 26, 10}});
}
