#include "Classes/UI/Relics/HolyRewardInfoFrame.h"

#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/UI/Common/TabPictures.h"

void HolyRewardInfoFrame::Show(E_HolyLotteryFrameType page) {
    m_page = page;
    RelicPoolsFrame::Show(true);
}

void HolyRewardInfoFrame::_initUI() {
    _bindTabClick(
        "#CanvasTabs", [this](D_Control* tab) { _showPools(_poolsOf(tab->getTag())); }, false,
        TabPictures{"ImgBkg", "ui/res/btn/friend_sel.png", "ui/res/btn/friend_nor.png"});
}

void HolyRewardInfoFrame::_initData() { _triggerTabClick("#CanvasTabs", size_t(m_page - HolyLottery_Credit)); }

std::vector<i32> HolyRewardInfoFrame::_poolsOf(int page) const {
    return page == HolyLottery_Scrolls ? StaticDB::GetHeroHolyItemList() : StaticDB::GetHeroHolyGemList();
}
