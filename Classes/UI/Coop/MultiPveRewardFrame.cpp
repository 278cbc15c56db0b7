/*
 * Lists the rewards that can be won, taken from the table rewardsA. The list box holds positions
 * in that table, not the rewards themselves: _initData picks the positions that Shows allows, and
 * _fill looks each one up again to draw its cell. Closing the window leads back to
 * MultiBattleFrame.
 */
#include "Classes/UI/Coop/MultiPveRewardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_TeamPve.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "uitoolkit/D_Canvas.h"

static const std::vector<T_MultiPveReward>& all() { return StaticDB::GetMultiPveSettings().rewardsA; }

void MultiPveRewardFrame::_initUI() { m_rewards.Bind(this, "#ListBoxItem", &MultiPveRewardFrame::_fill); }

void MultiPveRewardFrame::_setText() {
    SetTitle(GetTextInfo(Phrase::WhatThereIsToWin));
    TextId("#TipLabel", 38006);
}

// The comparison relies on the order of GoodsKind, as does the one with HeroClips in _fill. A kind
// inserted before HeroSoul would appear in the list without a change here.
bool MultiPveRewardFrame::Shows(const T_MultiPveReward& reward) {
    return reward.kind <= GoodsKind::HeroSoul || reward.kind == GoodsKind::Pet || reward.kind == GoodsKind::Reputation;
}

void MultiPveRewardFrame::_initData() {
    std::vector<int> shown;
    // The position also counts rewards that are left out, because _fill uses it as an index into
    // the whole table: if the second of four is hidden, the list holds 0, 2, 3.
    for (int place = 0; const T_MultiPveReward& reward : all()) {
        if (Shows(reward)) shown.push_back(place);
        ++place;
    }
    m_rewards.BindItemDatas(std::move(shown));
}

static void showHero(D_Canvas& cell, const T_HeroInfo* hero, bool isPet) {
    // The general icon goes even if the hero isn't found, so such a cell shows no picture of a
    // reward.
    cell.Visible({{"Icon", false}, {"PetCanvas", isPet}, {"PetCanvas.Img", hero}});
    if (!hero) return;
    auto* head = cell.Get<D_Canvas>(isPet ? "PetCanvas" : "HeroCanvas");
    head->setVisible(true);
    head->Image(isPet ? "Img" : "HeroImg", GetHeroPortrait(*hero, "_s"));
    // Pets end here, as the soul icon and the leftovers below belong to the head of a hero.
    if (isPet) return head->Image("Bkg", Player_Pet::GetPetFrameFile(hero->Id));
    head->Visible("IconSoul");
    head->HideLeftovers({"CareerImg", "AwakeImg", "StarImg", "StarNum"});
}

static void showItem(D_Canvas& cell, u16 id) {
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(id);
    if (!item) return cell.Visible("Icon", false);
    // Stays null for other kinds of items and for a posy without level data; both get the plain
    // item icon.
    const T_EquipmentLvlInfo* level = item->kind == ItemKind_Posy ? StaticDB::GetConsumeItemInfo(id) : nullptr;
    if (!level) return cell.Image("Icon", item->icon.data());
    cell.Visible({{"Icon", false}, {"PosyCanvas", true}});
    cell.Image("PosyCanvas.PosyIcon", "icon/Posy/%d.png", level->Icon);
    cell.Text("PosyCanvas.LvlLabel", "%d", level->level);
    cell.Image("PosyCanvas.PosImg", "ui/res/hero/posy_pos_%d.png", level->position);
}

void MultiPveRewardFrame::_fill(D_Canvas& cell, int place) {
    const T_MultiPveReward& reward = all()[size_t(place)];
    cell.Image("Bkg", reward.frame == 1 ? "ui/res/SmashEgg/egg_1_bk.png" : "ui/res/SmashEgg/egg_2_bk.png");
    const bool isItem = reward.kind == GoodsKind::Item;
    // Everything is set back first, because showHero and showItem only switch on what they need
    // and a cell may have shown another kind before.
    cell.Visible({{"HeroCanvas", false}, {"PetCanvas", false}, {"PosyCanvas", false}, {"Icon", true}});
    if (reward.kind == GoodsKind::HeroSoul || reward.kind == GoodsKind::Pet)
        showHero(cell, StaticDB::GetHeroInfo(u16(reward.id)), reward.kind == GoodsKind::Pet);
    else if (isItem)
        showItem(cell, u16(reward.id));
    else
        cell.Image("Icon", reward.kind <= GoodsKind::HeroClips ? FormatText("ui/res/giftbag/type_%d.png", {reward.kind})
                                                               : GetResIco(RewardTypeChangeResType(reward.kind)));
    cell.SetTouchEnable(isItem);
    // Each cell gets the handler, but only items take touches. The lambda holds a copy of the
    // reward, although the variable is a reference, so it doesn't depend on the table later.
    cell.OnClick([=, this](D_Control*) {
        SetPopFrame(ItemInfoPopFrame::m_pThis);
        ItemInfoPopFrame::m_pThis->Show(u16(reward.id), 0);
    });
}

void MultiPveRewardFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
    MultiBattleFrame::m_pThis->Show(false);
}
