/*
 * Lists what a single day of signing in brings. Show stores the day before it opens the window,
 * because _initData picks the rewards by it.
 */
#include "Classes/UI/Reward/SignRewardInfoFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Net/NetCenter/SignHandler.h"

void SignRewardInfoFrame::Show(int day) {
    m_day = day;
    Show(true);
}

void SignRewardInfoFrame::_initUI() {
    if (GetControl("ImgBkg"))
        Click(
            "ImgBkg", [this] { Close(false); }, Audio_None);
}

void SignRewardInfoFrame::_setText() { TextId("#TitleLabel", Phrase::WhatItIs); }

void SignRewardInfoFrame::_initData() {
    // m_day is used as an index as it is, so callers must pass one that exists in rewards().
    Rewards("#ListBoxItem", my<Player_CashReward>()->GetSignInfo().rewards()[m_day].Rewards(),
            {.gap = 12, .centred = true});
}
