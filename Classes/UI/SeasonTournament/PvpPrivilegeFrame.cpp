#include "Classes/UI/SeasonTournament/PvpPrivilegeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

namespace act = engine::act;

static const MSG_RESP_PVP_SEASON_INFO& info() { return Player_Season::m_pThis->GetInfo(); }

void PvpPrivilegeFrame::_initUI() { Click("Main.R.Btn", &PvpPrivilegeFrame::_use); }

void PvpPrivilegeFrame::_setText() {
    SetTitle(GetTextInfo(174095));
    for (const auto& [label, text] :
         {std::pair("Main.R.T2", 174043), {"Main.R.T3", 174044}, {"Main.R.T4", 174045}, {"Main.TipLabel", 34788}})
        TextId(label, text);
}

void PvpPrivilegeFrame::_initData() {
    constexpr int Shine = 384, Light = 383;
    constexpr float LightComes = 1.1f;
    Listen(SeasonChanged, &PvpPrivilegeFrame::_refresh);
    Rewards("Main.R.Items", StaticDB::GetPvpKing().WorldValue, {.gap = 24, .centred = true});
    _refresh();
    _playUIEffect(Shine, "Main.L");
    D_Control* ground = Get("Main.L.Bkg");
    ground->stopAllActions();
    ground->runAction(act::sequence({act::delay(LightComes), act::call([ground] { ground->PlayUIEffect(Light); })}));
}

void PvpPrivilegeFrame::_refresh() {
    const bool isOwned = info().hasPrivilege, isTaken = info().isPrivilegeTaken;
    Visible("#P", info().discount < 0);
    Text("#P.Num", "%d%%", std::abs(int(info().discount)));
    auto* button = Get<D_Canvas>("Main.R.Btn");
    button->Text("Label", "%d", int(info().price));
    button->TextId("Text", isTaken ? Phrase::Claimed : Phrase::Claim);
    button->Visible({{"Label", !isOwned}, {"Icon", !isOwned}, {"Text", isOwned}});
    Enable("Main.R.Btn", !isOwned || !isTaken);
}

void PvpPrivilegeFrame::_use() {
    constexpr int Kind = 25, None = -1;
    const int price = info().price;
    if (!info().hasPrivilege)
        return PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, Kind, None, None});
    std::vector<ItemInfo> items;
    for (const TypeResInfoBig& gift : StaticDB::GetPvpKing().WorldValue)
        if (gift.kind == GoodsKind::Item) items.push_back({gift.id, u16(gift.amount)});
    if (!CItemMgr::m_pThis->CheckBunchItemsIsFull(items)) RequestGainPvpPrivilege();
}
