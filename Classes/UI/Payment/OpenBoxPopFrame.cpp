/*
 * Runs the dialog that sells places: DoShow notes what is sold and offers a range of counts, each
 * change of the count redraws the price, and _buy sends the request that fits m_type. Prices and
 * limits come from CItemMgr for the bag, and from the hero settings for heroes.
 */
#include "Classes/UI/Payment/OpenBoxPopFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/CentreParts.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr int ItemStep = 5;

void OpenBoxPopFrame::_initUI() {
    _closeBy("CanvasInfo.CloseCanvas");
    Click("CanvasInfo.ComfirmBtn", &OpenBoxPopFrame::_buy);
    Click(
        "CanvasInfo.BoxBkg", [this] { m_count.TakeTyped(); }, Audio_None);
    m_count.Bind(*Get<D_Canvas>("CanvasInfo.OptCanvas"), [this] { _showPrice(); }, {.digits = 3});
}

void OpenBoxPopFrame::_setText() { TextId("CanvasInfo.TitleLabel", 68); }

static i64 priceOf(E_OpenPopFrame type, int count) {
    if (type == OpenPop_ItemGrids) return CItemMgr::m_pThis->GetUnlockedItemGridByNeedGrid(count);
    // Widened before multiplying, so that a large count can't overflow an int.
    return i64{count} * StaticDB::GetHeroSettings().TakeHeroCash;
}

static int mostOf(E_OpenPopFrame type) {
    if (type == OpenPop_ItemGrids) return CItemMgr::m_pThis->GetOpenBoxByCredit();
    const auto& settings = StaticDB::GetHeroSettings();
    const int left = u8(settings.MaxChargeHeroNum) - my<Player_Hero>()->GetUnlockedHeroGridNum();
    // The lesser of the places left and what the credit buys: with 8 left, a credit of 500 and a
    // price of 100, it is 5. A price of 0 gives 0 instead of a division by zero.
    return std::min(left, settings.TakeHeroCash ? GetMainPlayer()->GetCredit() / settings.TakeHeroCash : 0);
}

void OpenBoxPopFrame::DoShow(E_OpenPopFrame type) {
    constexpr int BagPlaces = 42059, HeroPlaces = 91001;
    if (type == OpenPop_None) return;
    // Set ahead of the count, whose callback prices by it.
    m_type = type;
    Show();
    if (!GetRoot()) return;
    TextId("CanvasInfo.NameLabel", type == OpenPop_ItemGrids ? BagPlaces : HeroPlaces);
    const int step = type == OpenPop_ItemGrids ? ItemStep : 1;
    m_count.Offer({.least = step, .most = mostOf(type), .step = step});
}

void OpenBoxPopFrame::Close(bool) {
    m_count.EndTyping();
    BaseFrame::Close(false);
}

void OpenBoxPopFrame::_showPrice() {
    Price("#ComfirmBtn.NumLabel", priceOf(m_type, m_count.Get()), GetMainPlayer()->GetCredit());
    CentreParts(*this, 0, "#ComfirmBtn.ProduceImage", "#ComfirmBtn.NumLabel");
}

void OpenBoxPopFrame::_buy() {
    if (m_count.GetMost() <= 0) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    // Read before Close, which ends the typing.
    const int count = m_count.Get();
    Close(false);
    m_type == OpenPop_ItemGrids ? RequestAddItemGrid(count) : RequestAddHeroGrid(count);
}
