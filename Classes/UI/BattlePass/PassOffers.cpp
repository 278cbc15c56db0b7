/*
 * Paints the two paid tracks of the season pass and passes their buy buttons on to the payment
 * dialog. BindPassOffers connects the clicks, and ShowPassOffers fills rewards, prices and button
 * states from the player's pass data and the static settings. Both ask has() for ownership each
 * time, so no copy of it is kept here. Nothing here listens for a purchase: the panels change when
 * ShowPassOffers runs again.
 */
#include "Classes/UI/BattlePass/PassOffers.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Label.h"

namespace {

// DiamondReduced only travels in the parameters of a payment. For has(), whatever isn't Gold is
// the diamond track.
enum E_Track { Gold = 1, Diamond = 2, DiamondReduced = 3 };
constexpr E_CrystalDiamondType PassTrack{27};

bool has(E_Track track) {
    auto* player = Player_BattlePass::m_pThis.get();
    return track == Gold ? player->HasBattlePass() : player->HasSuperBattlePass();
}

void buy(E_Track track) {
    // Ownership is asked again at the click, because the button shows the state of the last
    // ShowPassOffers.
    if (Refuse(has(track), Phrase::AlreadyYours)) return;
    const auto& pass = Player_BattlePass::m_pThis->GetBPInfo();
    const bool isReduced = track == Diamond && pass.isReduced == 1;
    // Only the diamond track can be reduced. With diamondPrice 1000, reducedPrice 600 and
    // isReduced 1, the player pays 600 and the order names track 3 instead of 2.
    const int price = track == Gold ? pass.goldPrice : isReduced ? pass.reducedPrice : pass.diamondPrice;
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds,
                                  {price, PassTrack, isReduced ? DiamondReduced : track, -1});
}

// A price of 0 gives an empty text, so the button shows no number.
std::string textOf(int price) { return price ? std::to_string(price) : ""; }

void showButton(D_Canvas& button, E_Track track, int price) {
    button.Visible({{"Label", has(track)}, {"Label2", !has(track)}, {"Icon", !has(track)}});
    button.TextId("Label", Phrase::AlreadyYours);
    button.Text("Label2", textOf(price));
    button.SetGray(has(track));
    button.SetTouchEnable(!has(track));
}

void showExp(D_Canvas& place, E_Track track, int exp) {
    constexpr u32 PassExp = 54;
    ItemIn(place, true).SetRes({.id = PassExp, .count = exp});
    place.Visible("ImageOk", has(track));
}

}  // namespace

void BindPassOffers(BaseFrame& screen) {
    screen.Click("#BtnGoldBuy", [] { buy(Gold); });
    screen.Click("#BtnDiamBuy", [] { buy(Diamond); });
}

void ShowPassOffers(BaseFrame& screen) {
    const auto& pass = Player_BattlePass::m_pThis->GetBPInfo();
    const T_BPSettings& settings = StaticDB::GetBPSettings();
    // An owner sees no discount. buy() can leave that condition out, since it has turned owners
    // away by then.
    const bool isReduced = pass.isReduced == 1 && !has(Diamond), givesFrame = pass.offersFrame == 1;
    showExp(*screen.Get<D_Canvas>("#CanvasBP0.CanvasItem0"), Gold, settings.goldPrivileges[0]);
    showButton(*screen.Get<D_Canvas>("#BtnGoldBuy"), Gold, pass.goldPrice);

    auto& diamond = *screen.Get<D_Canvas>("#CanvasBP1");
    diamond.Visible({{"CanvasaBonus0", !givesFrame}, {"CanvasaBonus1", givesFrame}});
    // Just one of the two bonus panels is visible, and the reward goes into that one.
    auto& bonus = *diamond.Get<D_Canvas>(givesFrame ? "CanvasaBonus1" : "CanvasaBonus0");
    showExp(*bonus.Get<D_Canvas>("CanvasItem0"), Diamond, settings.diamondPrivileges[0]);
    if (givesFrame) {
        auto* frame = bonus.Get<D_AvatarCanvas>("CanvasAvatar");
        frame->SetAvatarIconEmpty();
        frame->SetAvatarFrame(settings.ItemReward.id);
        bonus.Visible({{"CanvasAvatar", true}, {"ImageOk", has(Diamond)}});
    }
    diamond.Visible({{"ImageDiscount", isReduced}, {"CanvasDiscount", isReduced}});
    diamond.Grey("CanvasDiscount.Icon", true);
    diamond.Text("CanvasDiscount.Label", textOf(pass.diamondPrice));
    diamond.Get<D_Label>("CanvasDiscount.Label")->SetColor({188, 188, 188});
    // Without a full price the result stays 0, and the button's text stays empty even during a
    // reduction.
    const int price = pass.diamondPrice && isReduced ? pass.reducedPrice : pass.diamondPrice;
    showButton(*screen.Get<D_Canvas>("#BtnDiamBuy"), Diamond, price);
}
