/*
 * Shows what each infinite pool can bring, a tab per pool. Opening labels the tabs with their
 * prices, tags them with their place in the offer and then triggers the tab at 0. The click
 * handler reads the tag back to find the pool, and fills the tip and the list from it.
 */
#include "Classes/UI/HeroRecruit/HeroRecuritInfinitePreviewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/HeroRecruit/HeroDraws.h"
#include "Classes/UI/HeroRecruit/InfinitePools.h"
#include "uitoolkit/D_Canvas.h"

void HeroRecuritInfinitePreviewFrame::_initUI() {
    m_content.Bind(this, "#HeroList", [](auto*, D_Canvas& cell, auto& content) { ShowContent(cell, content); });
    _bindTabClick("#CanvasTabs", &HeroRecuritInfinitePreviewFrame::_onClickPage, true);
}

void HeroRecuritInfinitePreviewFrame::_initData() {
    const MSG_RESP_HEROINFINITE_INFO& offer = my<Player_HeroInfinite>()->GetHeroInfiniteInfo();
    const int count = PoolsToShow();
    Get<D_Canvas>("#CanvasTabs")->ForEach("Tab%d", 0, 1, [&](D_Canvas& tab, int place) {
        const HeroInfinitePool pool = offer.pools[size_t(place)];
        const bool isFree = pool.kind == InfinitePool_Free, isGift = pool.kind == InfinitePool_Gift;
        // A tab whose place isn't below the count is still tagged and labelled, but hidden. Once a
        // pool is chosen the count is 1, which leaves place 0.
        tab.setVisible(place < count);
        tab.setTag(place);
        tab.HideLeftovers({"CanvasSelected.FreeLabel", "CanvasNormal.FreeLabel"});
        const std::string price =
            isFree ? GetTextInfo(Phrase::Free) : std::to_string(isGift ? pool.creditPrice : pool.diamondPrice);
        // A tab needn't have all of these labels, so the absent ones are skipped.
        for (const char* label : {"CanvasTabTitle.Label", "CanvasSelected.Label", "CanvasNormal.Label"})
            if (tab.GetControl(label)) tab.Text(label, price);
        if (!tab.GetControl("Currency")) return;
        tab.Visible("Currency", !isFree);
        tab.Image("Currency", HeroDraws::IconOf(isGift ? Draw_Credit : Draw_Diamonds));
    });
    _triggerTabClick("#CanvasTabs", 0);
}

void HeroRecuritInfinitePreviewFrame::_onClickPage(D_Control* tab) {
    // at() throws if a tag lies outside the offer's pools.
    const HeroInfinitePool pool = my<Player_HeroInfinite>()->GetHeroInfiniteInfo().pools.at(size_t(tab->getTag()));
    ScrollText("#LabelTip", my<Player_HeroInfinite>()->GetHeroInfiniteText(pool.id));
    m_content.HighlightItemCell(-1);
    m_content.BindItemDatas(ContentOf(pool));
}
