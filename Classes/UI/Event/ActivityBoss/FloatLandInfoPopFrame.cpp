/*
 * Shows which prizes can be won, in a list of item cells, and above it the diamonds in the pool if
 * the window has one. Show stores both before the window opens, because _initData reads them from
 * the members.
 */
#include "Classes/UI/Event/ActivityBoss/FloatLandInfoPopFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"

void FloatLandInfoPopFrame::Show(int pool, std::vector<TypeResInfoBig> rewards) {
    m_pool = pool;
    m_rewards = std::move(rewards);
    FormBase::Show(true);
}

void FloatLandInfoPopFrame::_initUI() {
    m_list.Bind(this, "MainCanvas.ListBoxItem",
                [](FloatLandInfoPopFrame*, D_Canvas& cell, const TypeResInfoBig& reward) {
                    ItemIn(cell, true).SetTypeResInfoBig(reward);
                });
}

void FloatLandInfoPopFrame::_setText() { TextId("MainCanvas.Banner.BanLab", 1983); }

void FloatLandInfoPopFrame::_initData() {
    constexpr int LastKind = 13, Equipment = 17;
    SetTitle(GetTextInfo(Phrase::WhatThereIsToWin));
    TextId("MainCanvas.TipLabel", Phrase::YouCanWinThis);
    Visible("MainCanvas.Banner", _hasPool());
    Text("MainCanvas.Banner.DiamNum", FormatThousandsSeparator(m_pool));
    std::vector<TypeResInfoBig> shown;
    std::ranges::copy_if(m_rewards, std::back_inserter(shown), [](const TypeResInfoBig& reward) {
        // Kinds 1 to 13 and kind 17 get a cell; a reward of kind 0, 14 or 18 is left out of the
        // list.
        return (reward.kind >= 1 && reward.kind <= LastKind) || reward.kind == Equipment;
    });
    m_list.BindItemDatas(shown);
}
