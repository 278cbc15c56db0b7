/*
 * Lists the goods of the chosen type and binds the list anew when the type or the day changes or
 * the shop answers. goodsOf filters and sorts the static table, _fillGoods draws each cell from a
 * row and the player's own numbers, and _clickGoods checks the goods before handing them to
 * BagAllianceShopPopFrame. The list holds pointers to rows of the table, not copies.
 */
#include "Classes/UI/Bag/BagAllianceShopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/BagAllianceShopPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "uitoolkit/Lacking.h"

constexpr int NeedsLevel = 115129;

static bool isLocked(const T_Consortia_Good_Info* goods) {
    return goods->Building > my<Player_Consortia>()->GetGuildShopLevel();
}

// Type 0 takes goods of all types, and rows without an item count are left out. Sorting by the
// pair puts unlocked goods first, since false comes before true: at shop level 3, goods with
// Building 2 and Order 9 precede those with Building 4 and Order 1.
static std::vector<const T_Consortia_Good_Info*> goodsOf(int type) {
    std::vector<const T_Consortia_Good_Info*> found;
    for (const auto& [id, goods] : StaticDB::GetConsortiaGoods())
        if (goods.Item.count && (!type || goods.Type == type)) found.push_back(&goods);
    std::ranges::stable_sort(found, {}, [](auto* goods) { return std::pair(isLocked(goods), goods->Order); });
    return found;
}

void BagAllianceShopFrame::_initUI() {
    m_goods.OnClick(this, &BagAllianceShopFrame::_clickGoods);
    m_goods.Bind(this, "CanvasMain.CanvasBottom.ListViewItems", &BagAllianceShopFrame::_fillGoods);
    const auto draw = [](D_Paths& place, int type) {
        static const std::map<int, const char*> Pictures = {{1, "consume"}, {2, "material"}, {4, "privilege"}};
        const auto picture = Pictures.find(type);
        // Type 0 has a label and no picture, so the search in Pictures finds nothing for it and no
        // image is set.
        place.Visible({{"LabelFilterAll", !type}, {"ImgFliterlIcon", type}});
        if (picture != Pictures.end())
            place.Image("ImgFliterlIcon", "ui/res/BagNew/alliance_menu_icon_%s.png", picture->second);
    };
    m_types.Bind(*this, {.chosen = "ImgBg"}, m_goods.GetListBox(), draw, [this](int type) {
        // _showGoods reads the type back from m_types, so it must be set first.
        m_types.Set(type);
        _showGoods();
        return true;
    });
}

void BagAllianceShopFrame::_initData() {
    Refresh(false);
    Listen({AllianceWealthChanged, GuildIntegralChanged}, [this] { _showWealth(); });
    Listen(DayBegun, [this] { _showGoods(); });  // the limits of the day begin anew
}

void BagAllianceShopFrame::Refresh(bool) {
    if (!IsShow()) return;
    m_types.Offer({0, 1, 2, 4});
    _showWealth();
    _showGoods();
}

void BagAllianceShopFrame::_showWealth() {
    Text("#LabelWealth", "%d", my<Player_Wealth>()->GetConsortiaWealth());
    Text("#LabelTax", "%d", my<Player_Wealth>()->GetGuildIntegral());
}

void BagAllianceShopFrame::_showGoods() {
    if (!IsShow()) return;
    m_goods.HighlightItemCell(-1);
    m_goods.BindItemDatas(goodsOf(m_types.Get()));
    const std::vector<Goods>& goods = m_goods.GetItems();
    // If the first of the goods is locked, all of them are, so the label appears just for a type
    // with nothing to buy yet. An empty list counts as not locked.
    const bool areLocked = !goods.empty() && isLocked(goods.front());  // locked goods come last
    if (GetControl("#LockLabel")) {
        Visible("#LockLabel", areLocked);
        TextId("#LockLabel", NeedsLevel, areLocked ? goods.front()->Building : 0);
    }
    m_types.ShowCount(m_goods.GetItems().size());
}

void BagAllianceShopFrame::_fillGoods(D_Canvas& cell, Goods goods) {
    if (auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas")) {
        // Held at 0 if more were bought than the limit allows: limit 5 with 2 bought leaves 3,
        // with 6 bought 0.
        const int left = std::max(goods->limited - my<Player_Consortia>()->GetGuildShopItemBuyNum(goods->Id), 0);
        item->SetItem(goods->Item.id, {.count = goods->limited, .ownedCount = left});
        item->SetLabelNum(left, goods->limited);
        item->SetClickEnabled(false);
    }
    cell.SetGray(isLocked(goods));
    ShowPrice(cell, "A1.N", goods->UnitPrice, my<Player_Wealth>()->GetConsortiaWealth(), {{254, 38, 38}});
    ShowPrice(cell, "A2.N", goods->UnitPrice1, my<Player_Wealth>()->GetGuildIntegral(), {{254, 38, 38}});
}

// The checks run from lock to daily limit to room in the bag, and the first that fails tells the
// player why.
bool BagAllianceShopFrame::_clickGoods(Goods goods) {
    if (!CItemMgr::GetItemDBInfo(goods->Item.id)) return true;
    if (isLocked(goods)) {
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NeedsLevel), {goods->Building}));
        return true;
    }
    if (Refuse(my<Player_Consortia>()->GetGuildShopItemBuyNum(goods->Id) >= goods->limited, Phrase::NoneLeft))
        return true;
    // Tests the room for a single purchase; BagAllianceShopPopFrame tests again with the chosen
    // number.
    if (const auto error = CItemMgr::m_pThis->CheckAddItemToBagValid(goods->Item.id, goods->Item.count))
        CItemMgr::m_pThis->ShowAddItemErrorTip(error, nullptr, false);
    else
        BagAllianceShopPopFrame::m_pThis->Show(*goods);
    return true;
}
