/*
 * Shows a list of rewards under a title, with a tip if there is one. Both public ways in end in
 * the same Show, which opens the window before it fills the controls; ShowAcReward only converts
 * its rewards first.
 */
#include "Classes/UI/Reward/RewardViewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "uitoolkit/D_Control.h"

void RewardViewFrame::_initUI() {
    for (const char* closes : {"Bkg", "#Close"}) Click(closes, [this] { Close(false); });
    Get("Bkg")->SetTouchEnable(true);
    Get("Bkg")->SetZoomEnable(false);
    // Must be read before _setTip first resizes the list, since all later heights are derived from
    // it.
    if (const auto* list = Get("#List")) m_listHeight = list->getContentSize().height;
}

// Without a tip, the list gets the tip's room.
void RewardViewFrame::_setTip(const std::string& tip) {
    D_Control *label = Get("#Tip"), *list = Get("#List");
    if (!label || !list) return;
    label->setVisible(!tip.empty());
    Text("#Tip", tip);
    // Always added to the height from the layout, not to the present one, so repeated calls don't
    // add up. With a list of 300 and a label of 40, the list is 340 high without a tip and 300
    // again with one.
    const float room = tip.empty() ? float(label->_height()) : 0;
    list->setContentSize({list->getContentSize().width, m_listHeight + room});
}

void RewardViewFrame::Show(const std::vector<TypeResInfoBig>& rewards, const std::string& title,
                           const std::string& tip) {
    // Without rewards the window doesn't open at all.
    if (rewards.empty()) return;
    Show();
    // Showing may leave the frame without a root, and then there are no controls to fill.
    if (!GetRoot()) return;
    Text("#Title", title.empty() ? GetTextInfo(Phrase::WhatThereIsToWin) : title);
    _setTip(tip);
    Rewards("#List", rewards);
}

void RewardViewFrame::ShowAcReward(const std::vector<AC_Reward_Info>& rewards, const std::string& title,
                                   const std::string& tip) {
    std::vector<TypeResInfoBig> all;
    for (const AC_Reward_Info& reward : rewards) all.push_back({reward.kind, reward.id, reward.amount});
    Show(all, title, tip);
}
