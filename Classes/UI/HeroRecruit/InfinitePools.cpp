/*
 * Turns a pool of the infinite offer into its prizes, and leads the player from a tap on a pool to
 * a draw or a payment. What a pool's raw values mean depends on its kind: pairs of item and
 * amount, hero ids, or in a free pool the hero ids to leave out.
 */
#include "Classes/UI/HeroRecruit/InfinitePools.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

// valueCount is capped at the 100 entries of the array, so a larger count can't lead past its end.
static std::vector<u16> valuesOf(const HeroInfinitePool& pool) {
    const auto values = std::array<u16, 100>(pool.values);
    return {values.begin(), values.begin() + std::min<size_t>(pool.valueCount, values.size())};
}

std::vector<TypeResInfoBig> ItemsOf(const HeroInfinitePool& pool) {
    if (pool.kind != InfinitePool_Items && pool.kind != InfinitePool_Gift) return {};
    std::vector<TypeResInfoBig> items;
    const std::vector<u16> values = valuesOf(pool);
    // The values {501, 2, 502, 1} give two of item 501 and one of item 502. An odd value at the
    // end is dropped.
    for (size_t i = 0; i + 1 < values.size(); i += 2) items.push_back({GoodsKind::Item, values[i], values[i + 1]});
    return items;
}

std::vector<T_ItemCustomData> ContentOf(const HeroInfinitePool& pool) {
    std::vector<T_ItemCustomData> content;
    for (const TypeResInfoBig& item : ItemsOf(pool))
        content.push_back({.id = item.id, .count = item.amount, .kind = ItemCell_Item});
    const std::vector<u16> values = valuesOf(pool);
    const auto add = [&](u16 hero) { content.push_back({.id = hero, .kind = ItemCell_Hero}); };
    if (pool.kind == InfinitePool_Heroes)
        for (u16 id : values)
            if (StaticDB::GetHeroInfo(id)) add(id);
    // Here the values exclude heroes, and a hero whose probability is 0 is left out as well.
    if (pool.kind == InfinitePool_Free)
        for (const auto& [id, hero] : StaticDB::GetHeroInfos())
            if (hero.probability && !std::ranges::count(values, id)) add(id);
    return content;
}

void ShowContent(D_Canvas& cell, const T_ItemCustomData& content) {
    cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetMatchItem(content);
}

void ChooseInfinite(int pool, E_InfiniteOperation operation) {
    auto* recruit = my<Player_HeroRecruit>();
    if (recruit->IsRecruiting()) return;
    // The flag goes up before the request leaves, so a second tap is stopped by the test above.
    recruit->_setRecruiting(true);
    RequestHeroInfiniteChoose(pool, operation);
}

static void buyGift(int pool, int price, BaseFrame* screen) {
    if (Refuse(GetMainPlayer()->GetCredit() < price, Phrase::TooLittleCredit)) return;
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_BuyInfiniteGift, {pool}, screen, true);
}

// place must be a valid index into the offer's pools.
void ChoosePool(size_t place, BaseFrame* screen) {
    constexpr int InfinitePool = 22;
    // The time is tested first, so an offer that has ended is refused even if a pool was chosen.
    if (Refuse(my<Player_HeroInfinite>()->GetHeroInfiniteTime() <= 0, Phrase::HasEnded)) return;
    const MSG_RESP_HEROINFINITE_INFO& offer = my<Player_HeroInfinite>()->GetHeroInfiniteInfo();
    if (offer.chosen) return HeroRecruitExhibitFrame::m_pThis->ShowInfinite();
    const HeroInfinitePool wanted = offer.pools[place];
    if (wanted.kind == InfinitePool_Gift) return buyGift(wanted.id, int(wanted.creditPrice), screen);
    FormationAlertFrame* alert = FormationAlertFrame::m_pThis;
    alert->Show(Formation_Recruit, true);
    // The pool is captured by value because the callback can run after this function has returned.
    alert->setAlertCallBack([alert, pool = wanted](int) {
        if (pool.kind == InfinitePool_Free) return ChooseInfinite(pool.id, Infinite_Draw);
        alert->Close(false);
        const int price = int(pool.diamondPrice);
        // buyForDiamonds reads this order by position: the price, the kind of purchase, then two
        // arguments of the request, here the pool's id and -1.
        PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, InfinitePool, pool.id, -1},
                                      nullptr, true);
    });
}

std::string TitleOf(const HeroInfinitePool& pool) { return TextOf(pool.title); }

int PoolsToShow() {
    const MSG_RESP_HEROINFINITE_INFO& offer = my<Player_HeroInfinite>()->GetHeroInfiniteInfo();
    return offer.chosen ? 1 : offer.poolCount;
}
