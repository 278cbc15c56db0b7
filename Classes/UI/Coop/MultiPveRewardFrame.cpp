#include "Classes/UI/Coop/MultiPveRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TeamPve.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "uitoolkit/D_Canvas.h"

static const std::vector<T_MultiPveReward>& all() { return StaticDB::GetMultiPveSettings().rewardsA; }

void MultiPveRewardFrame::_initUI() { m_rewards.Bind(this, "#ListBoxItem", &MultiPveRewardFrame::_fill); }

void MultiPveRewardFrame::_setText() {
    SetTitle(GetTextInfo(Phrase::WhatThereIsToWin));
    TextId("#TipLabel", 38006);
}

bool MultiPveRewardFrame::Shows(const T_MultiPveReward& reward) {
    return reward.kind <= GoodsKind::HeroSoul || reward.kind == GoodsKind::Pet || reward.kind == GoodsKind::Reputation;
}

void MultiPveRewardFrame::_initData() {
    std::vector<int> shown;
    for (int place = 0; const T_MultiPveReward& reward : all()) {
        if (Shows(reward)) shown.push_back(place);
        ++place;
    }
    m_rewards.BindItemDatas(std::move(shown));
}

void MultiPveRewardFrame::_fill(D_Canvas& cell, int place) {
    const T_MultiPveReward& reward = all()[size_t(place)];
    cell.Image("Bkg", reward.frame == 1 ? "ui/res/SmashEgg/egg_1_bk.png" : "ui/res/SmashEgg/egg_2_bk.png");
    cell.HideLeftovers({"HeroCanvas", "PosyCanvas"});
    D_ItemNewCanvas& item = ItemIn(cell);
    if (reward.kind == GoodsKind::HeroSoul)
        item.SetHeroSoul(u16(reward.id));
    else if (reward.kind == GoodsKind::Pet)
        item.SetPet(u16(reward.id));
    else
        item.SetTypeResInfoBig({u16(reward.kind), u16(reward.id), reward.count}, false);
    item.SetClickEnabled(reward.kind == GoodsKind::Item);  // a tap explains items
}

void MultiPveRewardFrame::_closeClickEvt(D_Control*) {
    Close(false);
    MultiBattleFrame::m_pThis->Show(false);
}
