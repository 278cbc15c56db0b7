/*
 * Fills a list with one cell for each level in the saving bank data that the activity page holds.
 * _initUI ties the list to _fill, _initData hands it a copy of the levels, and _fill draws a cell
 * from its level. bank() dereferences the page's reward info, so the page must hold it before this
 * dialog shows.
 */
#include "Classes/UI/Common/AlertSavingBankFrame.h"

#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Event/Pages/ActivityExSavingBankSubFrame.h"

static const MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO& bank() {
    return *ActivityExSavingBankSubFrame::m_pThis->GetSavingBankRewardInfo();
}

void AlertSavingBankFrame::Show(bool animated) {
    AlertSimpleEmptyFrame::Show(animated);
    SetTitleId(1927);
}

void AlertSavingBankFrame::_initUI() { m_levels.Bind(this, "CanvasMain.ListBox", &AlertSavingBankFrame::_fill); }

void AlertSavingBankFrame::_initData() {
    std::vector<SavingRewardInfo> levels;
    for (const SavingRewardInfo& level : bank().levels()) levels.push_back(level);
    m_levels.BindItemDatas(levels);
}

void AlertSavingBankFrame::_fill(D_Canvas& cell, const SavingRewardInfo& level) {
    cell.Visible("ImageBg", level.level == bank().reached);
    cell.Image("ImageSite", "ui/res/ActivityEx/saving_%d.png", level.picture);
    cell.Image("Image", "ui/res/ActivityEx/saving_%d_3.png", level.picture);
    // Rewards count from 0 but the cells in the layout from 1: with a rewardCount of 2,
    // ItemNewCanvas1 and ItemNewCanvas2 are filled and later ones hidden.
    for (size_t i = 0; i < level.rewards.size(); ++i) {
        auto* item = cell.Get<D_ItemNewCanvas>("CanvasItems.ItemNewCanvas" + std::to_string(i + 1));
        if (!item) continue;
        item->setVisible(i < level.rewardCount);
        const EventReward& reward = level.rewards[i];
        if (i < level.rewardCount) item->SetACRewardInfo({reward.amount, reward.id, reward.kind});
    }
}
