#include "Classes/UI/HolyRelic/HolyRewardInfoFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"

void HolyRewardInfoFrame::Show(E_HolyLotteryFrameType page) {
    m_page = page;
    RelicPoolsFrame::Show(true);
}

void HolyRewardInfoFrame::_initUI() {
    RelicPoolsFrame::_initUI();
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { _showLottery(tab->getTag()); });
}

void HolyRewardInfoFrame::_initData() {
    RelicPoolsFrame::_initData();
    _triggerTabClick("#CanvasTabs", size_t(m_page - HolyLottery_Credit));
}

void HolyRewardInfoFrame::_showLottery(int page) {
    _showPools(page == HolyLottery_Scrolls ? StaticDB::GetHeroHolyItemList() : StaticDB::GetHeroHolyGemList());
}
