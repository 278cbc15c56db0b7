#include "Classes/UI/Relics/HolyRewardInfoFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/UI/Relics/PageTabs.h"

void HolyRewardInfoFrame::Show(E_HolyLotteryFrameType page) {
    m_page = page;
    RelicPoolsFrame::Show(true);
}

void HolyRewardInfoFrame::_initUI() {
    BindPageTabs(*this, [this](int page) { _open(page); });
}

void HolyRewardInfoFrame::_initData() { _open(m_page); }

void HolyRewardInfoFrame::_open(int page) {
    MarkPageTab(*this, page, PoolTabs);
    _showPools(_poolsOf(page));
}

std::vector<i32> HolyRewardInfoFrame::_poolsOf(int page) const {
    return page == HolyLottery_Scrolls ? StaticDB::GetHeroHolyItemList() : StaticDB::GetHeroHolyGemList();
}
