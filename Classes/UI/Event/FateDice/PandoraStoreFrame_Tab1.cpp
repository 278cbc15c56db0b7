/*
 * Adds two things to the common store page: a die's passive bonuses beneath its description, and a
 * path of its own for goods priced in diamonds. _refuse and _order look at the kind of the price
 * and leave what they don't handle to PandoraStorePage. The base decides when each of these
 * methods runs.
 */
#include "Classes/UI/Event/FateDice/PandoraStoreFrame_Tab1.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Files.h"
#include "uitoolkit/D_ScrollViewEx.h"

void PandoraStoreFrame_Tab1::_initUI() {
    constexpr int Offers = 2;
    Click("#Plus", [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(Offers); });
    constexpr const char *Stripe = "CanvasCell.ImageBg", *Picture = "ui/res/HeroNew/powerbk_01.png";
    auto* rows = Get<D_HeroPropertyListBox>("#HeroPropertyListBox");
    // The stripe's picture is optional: if the layout has no such control or the file is absent,
    // the rows stay as the layout draws them.
    if (!rows->GetControl(Stripe) || !engine::Files::instance()->exists(Picture)) return;
    rows->Image(Stripe, Picture);
    rows->Get(Stripe)->setOpacity(76);
}

void PandoraStoreFrame_Tab1::_describe(const T_PandoraStoreItem& goods) {
    constexpr std::pair<Hero_Attr, i32 T_Passives::*> Rows[] = {{Attr_HP, &T_Passives::PassiveHP},
                                                                {Attr_Attack, &T_Passives::PassiveAttack},
                                                                {Attr_Accuracy, &T_Passives::PassiveRoquet},
                                                                {Attr_Dodge, &T_Passives::PassiveDodge},
                                                                {Attr_HitDamage, &T_Passives::PassiveHit_DMG},
                                                                {Attr_Critical, &T_Passives::PassiveCrit},
                                                                {Attr_Tenacity, &T_Passives::PassiveTenacity}};
    PandoraStorePage::_describe(goods);
    // Goods that are no die, and dice that the table doesn't know, both give null here, which
    // hides the list and ends the method.
    const T_PandoraDice* die = goods.Itemtype == GoodsKind::FateDie ? StaticDB::GetPandoraDice(goods.ItemID) : nullptr;
    Visible("#HeroPropertyListBox", die);
    if (!die) return;
    std::vector<T_HeroProperty> rows;
    for (const auto& [attribute, value] : Rows)
        rows.push_back({.attr = attribute, .value = -1, .next = die->*value, .prefix = "+"});
    auto* list = Get<D_HeroPropertyListBox>("#HeroPropertyListBox");
    auto* view = dynamic_cast<D_ScrollViewEx*>(GetControl("#ScrollView"));
    // The list may only resize itself when a scroll view holds it. Its height is read after the
    // rows are in, then given to the view as both content and visible size, so that the whole list
    // shows without scrolling.
    list->SetDatas(rows, {.showArrow = false, .stripeParity = 1, .resize = bool(view)});
    if (!view) return;
    const engine::Size whole(view->getViewSize().width, float(list->_height()));
    view->setContentSize(whole);
    view->setViewSize(whole);
}

void PandoraStoreFrame_Tab1::_refuse(const T_PandoraStoreItem& goods, int verdict) {
    // Only a lack of means is handled here: for diamonds an alert opens, for other currencies a
    // message appears. Sold-out goods and a lack of room get the base's messages.
    if (verdict != TooDear) return PandoraStorePage::_refuse(goods, verdict);
    if (goods.GetPrice().kind == GoodsKind::Diamonds) return AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    ShowMsg(Phrase::MoreThanHeld);
}

void PandoraStoreFrame_Tab1::_order(const T_PandoraStoreItem& goods, int count) {
    const TypeResInfoBig price = goods.GetPrice();
    if (price.kind != GoodsKind::Diamonds) return PandoraStorePage::_order(goods, count);
    // The payment is for the whole order: 4 purchases at 30 diamonds ask for 120.
    const int total = price.amount * count;
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, total, PayAlert_BuyInDiceStore, {total}, nullptr, true);
    // The purchase is requested only from the callback. It holds copies of the id and the count,
    // so choosing other goods in the meantime can't alter the order.
    PayAlertFrame::m_pThis->setCallBack(
        [id = goods.ID, count] { CItemMgr::m_pThis->ReqBuyShopItem(PropsShop_Dice, id, count); });
}
