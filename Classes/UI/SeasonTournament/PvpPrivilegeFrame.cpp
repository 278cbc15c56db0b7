/*
 * Shows the price, discount and state of the tournament privilege beside its gifts, and uses one
 * button both to buy it and to claim the gift. The state comes from the season info in
 * Player_Season, which is read again at each use, so no copy here can go stale. _initData fills
 * the gifts, draws the state and starts the entrance; after that SeasonChanged redraws the state
 * alone through _refresh. A click goes to _use, which picks payment or claim from the same info.
 */
#include "Classes/UI/SeasonTournament/PvpPrivilegeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/SeasonTournament/SeasonReward.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

namespace act = engine::act;

static const MSG_RESP_PVP_SEASON_INFO& info() { return Player_Season::m_pThis->GetInfo(); }

void PvpPrivilegeFrame::_initUI() {
    Click("Main.R.Btn", &PvpPrivilegeFrame::_use);
    if (GetControl("Bkg")) Click("Bkg", [this] { Close(false); });
}

void PvpPrivilegeFrame::_setText() {
    constexpr int Title = 174095;
    m_places.clear();  // another language may have its own
    // A layout without this label shows the text as the frame's own title instead.
    GetControl("Main.L.T1") ? TextId("Main.L.T1", Title) : SetTitle(GetTextInfo(Title));
    for (const auto& [label, text] : {std::pair("Main.R.T2", 174043),
                                      {"Main.R.T3", 174044},
                                      {"Main.R.T4", 174045},
                                      {"Main.TipLabel", Phrase::TapBeside}})
        TextId(label, text);
}

void PvpPrivilegeFrame::_initData() {
    Listen(SeasonChanged, &PvpPrivilegeFrame::_refresh);
    auto* gains = Get<D_Canvas>("Main.R.Items");
    ShowSeasonRewards(*gains, FirstOf(StaticDB::GetPvpKing().WorldValue, 4), this);
    PlaceRow(gains, Gaps_Around);
    _refresh();
    _playEnterAction();
}

// The left panel grows out of the middle and moves aside, the right one follows, and its ornaments pop up.
void PvpPrivilegeFrame::_playEnterAction() {
    constexpr int Shine = 384, Light = 383;
    const auto begin = [this](const char* path) {
        D_Control* side = Get(path);
        // try_emplace stores x only the first time, so an entrance that starts while a side is
        // still moving ends at the layout's place and not where the side was caught. The actions
        // leave y as it is, so it can be read afresh.
        const engine::Point home(m_places.try_emplace(path, side->getPositionX()).first->second, side->getPositionY());
        side->stopAllActions();
        side->setScale(0);
        // With Main 800 wide and a side 300 wide, x becomes 250, which leaves the same room on
        // both sides.
        side->setPositionX(float(Get("Main")->_width() - side->_width()) / 2);
        return std::pair(side, home);
    };
    const auto [left, leftHome] = begin("Main.L");
    left->setRotation(5);
    // The left side is full size after 0.5 s and then moves aside until 0.8 s. The right side's
    // delay of 0.5 s makes it start at that same moment.
    left->runAction(act::sequence({act::scaleTo(0.3f, 1.1f), act::scaleTo(0.2f, 1),
                                   act::together({act::moveTo(0.3f, leftHome), act::rotateTo(0.3f, 0)})}));
    _playUIEffect(Shine, left);
    const auto [right, rightHome] = begin("Main.R");
    right->runAction(
        act::sequence({act::delay(0.5f), act::together({act::scaleTo(0.2f, 1), act::moveTo(0.2f, rightHome)}),
                       act::delay(0.4f), act::call([this] { Get("Main.L.Bkg")->PlayUIEffect(Light); })}));
    for (const char* path : {"Main.R.a5", "Main.R.a6", "Main.R.a7"}) {
        D_Control* ornament = GetControl(path);
        if (!ornament) continue;
        ornament->stopAllActions();
        ornament->setScale(0);
        // The comparison goes through string_view because two plain char pointers would compare
        // addresses and not text. Only a5 overshoots to 1.1; the other ornaments reach 1 and stay
        // there.
        const float most = path == std::string_view("Main.R.a5") ? 1.1f : 1;
        ornament->runAction(act::sequence({act::delay(0.7f), act::scaleTo(0.2f, most), act::scaleTo(0.2f, 1)}));
    }
}

void PvpPrivilegeFrame::_refresh() {
    const bool isOwned = info().hasPrivilege, isTaken = info().isPrivilegeTaken;
    // A discount is stored as a negative number: -20 shows as 20%, while zero or more hides the
    // badge.
    Visible("#P", info().discount < 0);
    Text("#P.Num", "%d%%", std::abs(int(info().discount)));
    auto* button = Get<D_Canvas>("Main.R.Btn");
    button->Text("Label", "%d", int(info().price));
    button->Get<D_Label>("Text")->SetBmpFont("font_1.fnt");
    button->TextId("Text", isTaken ? Phrase::Claimed : Phrase::Claim);
    button->Visible({{"Label", !isOwned}, {"Icon", !isOwned}, {"Text", isOwned}});
    Tool_bindPcIdCash(button, -1);
    // The button is off only when the privilege is owned and today's gift is taken; without the
    // privilege it must stay on for the purchase.
    Enable("Main.R.Btn", !isOwned || !isTaken);
}

void PvpPrivilegeFrame::_use() {
    constexpr int Kind = 25, None = -1;
    const int price = info().price;
    // Without the privilege a click ends in the payment and claims nothing; the gift needs another
    // click once hasPrivilege is set.
    if (!info().hasPrivilege)
        return PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, Kind, None, None});
    std::vector<ItemInfo> items;
    // Only gifts of the kind Item are checked against the bag, so other kinds never hold up the
    // claim. If the items don't fit, no request is sent.
    for (const TypeResInfoBig& gift : StaticDB::GetPvpKing().WorldValue)
        if (gift.kind == GoodsKind::Item) items.push_back({gift.id, u16(gift.amount)});
    if (!CItemMgr::m_pThis->CheckBunchItemsIsFull(items)) RequestGainPvpPrivilege();
}
