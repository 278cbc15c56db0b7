/*
 * Fills a popup with the rewards it is given, leaves out kinds that the list doesn't show, and
 * words title and tip by the mode.
 */
#include "Classes/UI/Event/Lottery/SmashEggRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"

// The range relies on the order of GoodsKind: a kind declared between Money and Pet is listed too.
static bool isListed(const TypeResInfoBig& reward) {
    return (reward.kind >= GoodsKind::Money && reward.kind <= GoodsKind::Pet) || reward.kind == GoodsKind::Reputation;
}

void SmashEggRewardFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

// Naming the base skips the override above, with its sound and its Close(false).
void SmashEggRewardFrame::_closeClickShade(D_Control* shade) { FormBase::_closeClickEvt(shade); }

void SmashEggRewardFrame::Show(const std::vector<TypeResInfoBig>& rewards, E_SmashEggRewardFrame mode) {
    constexpr int Goods = 1924, YouMayFind = 1925;
    Show(true);
    SetTitle(GetTextInfo(mode == Of_LuckMall ? Goods : Phrase::WhatThereIsToWin));
    TextId("MainCanvas.TipLabel", mode == Of_LuckMall ? YouMayFind : Phrase::YouCanWinThis);
    std::vector<TypeResInfoBig> listed;
    std::ranges::copy_if(rewards, std::back_inserter(listed), isListed);
    Rewards("MainCanvas.ListBoxItem", listed);
}
