#include "Classes/UI/BattlePass/PassOffers.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

namespace {

enum E_Track { Gold = 1, Diamond = 2, DiamondReduced = 3 };
constexpr int PassExp = 16;
constexpr E_CrystalDiamondType PassTrack{27};

bool has(E_Track track) {
    auto* player = Player_BattlePass::m_pThis.get();
    return track == Gold ? player->HasBattlePass() : player->HasSuperBattlePass();
}

void buy(E_Track track) {
    if (Refuse(has(track), Phrase::AlreadyYours)) return;
    const auto& pass = Player_BattlePass::m_pThis->GetBPInfo();
    const bool isReduced = track == Diamond && pass.isReduced == 1;
    const int price = track == Gold ? pass.goldPrice : isReduced ? pass.reducedPrice : pass.diamondPrice;
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds,
                                  {price, PassTrack, isReduced ? DiamondReduced : track, -1});
}

void show(D_Canvas& offer, E_Track track, int price, int fullPrice, const std::vector<TypeResInfoBig>& rewards) {
    offer.Rewards("CanvasItems", rewards, {.gap = 10, .centred = true});
    offer.Visible(
        {{"BtnBuy", !has(track)}, {"ImageOk", has(track)}, {"CanvasDiscount", fullPrice > price && !has(track)}});
    offer.Price("BtnBuy.LabelPrice", price, GetMainPlayer()->GetDiamond());
    offer.TextId("BtnBuy.Label", Phrase::Buy);
    offer.Text("CanvasDiscount.Label", "%d", fullPrice);
}

}  // namespace

void BindPassOffers(BaseFrame& screen) {
    screen.Click("CanvasBP0.BtnBuy", [] { buy(Gold); });
    screen.Click("CanvasBP1.BtnBuy", [] { buy(Diamond); });
    for (const char* path : {"CanvasBP0.LabelInfo", "CanvasBP1.LabelInfo"}) {
        auto* about = screen.Get<D_Label>(path);
        about->CreateScrollLabel("ScrollInfo", about->GetCanvas());
    }
}

void ShowPassOffers(BaseFrame& screen) {
    constexpr u16 Frame = 20;
    const auto& pass = Player_BattlePass::m_pThis->GetBPInfo();
    const T_BPSettings& settings = StaticDB::GetBPSettings();
    screen.TextId("CanvasBP0.LabelInfo", 128012);
    screen.TextId("CanvasBP1.LabelInfo", 128042);
    show(*screen.Get<D_Canvas>("CanvasBP0"), Gold, pass.goldPrice, pass.goldPrice,
         {{PassExp, 0, settings.goldPrivileges[0]}});
    std::vector<TypeResInfoBig> diamond{{PassExp, 0, settings.diamondPrivileges[0]}};
    if (pass.offersFrame == 1) diamond.push_back({Frame, settings.ItemReward.id, 1});
    show(*screen.Get<D_Canvas>("CanvasBP1"), Diamond, pass.isReduced == 1 ? pass.reducedPrice : pass.diamondPrice,
         pass.diamondPrice, diamond);
}
