/*
 * Lists the lottery's prizes on two tabbed pages, one list control for each. Show stores the page
 * before the base class opens the screen, since _initData reads m_page to call _open.
 */
#include "Classes/UI/Relics/HolyRewardInfoFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/UI/Relics/PageTabs.h"
#include "uitoolkit/D_ScrollViewEx.h"

void HolyRewardInfoFrame::Show(E_HolyLotteryFrameType page) {
    m_page = page;
    RelicPoolsFrame::Show(true);
}

void HolyRewardInfoFrame::_initUI() {
    BindPageTabs(*this, [this](int page) { _open(page); });
}

void HolyRewardInfoFrame::_initData() { _open(m_page); }

void HolyRewardInfoFrame::_open(int page) {
    m_page = page;
    MarkPageTab(*this, page, PoolTabs);
    // The open page's tab takes no touches, so _open isn't run again for the page already shown.
    for (const char* path : PageTabs)
        if (D_Control* tab = GetControl(path)) tab->SetTouchEnable(tab->getTag() != page);
    const bool isSecond = page == HolyLottery_Scrolls;
    Visible({{"#InfoList1", !isSecond}, {"#InfoList2", isSecond}});
    auto* list = Get<D_ScrollViewEx>(isSecond ? "#InfoList2" : "#InfoList1");
    // A list is built on its first visit; later visits reuse its cells and, unless _keepsPlace
    // says otherwise, its scroll position.
    if (!_isFilled(*list)) return _showPools(*list, _poolsOf(page));
    if (!_keepsPlace()) list->ReflashView();
}

std::vector<i32> HolyRewardInfoFrame::_poolsOf(int page) const {
    return page == HolyLottery_Scrolls ? StaticDB::GetHeroHolyItemList() : StaticDB::GetHeroHolyGemList();
}
