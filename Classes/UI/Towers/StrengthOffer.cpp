/*
 * Asks in the common purchase window whether the player pays diamonds or credit, or watches a
 * video instead. Both ways end in RequestBuyStrength: paying sends the offer's own kind, the video
 * sends ForVideo.
 */
#include "Classes/UI/Towers/StrengthOffer.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Common/AlertSimpleBuyTipFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/Lacking.h"

void OfferStrength(const StrengthOffer& offer) {
    constexpr int Yellow = 2, ForVideo = 1;
    auto* question = AlertSimpleBuyTipFrame::m_pThis.get();
    question->Show(
        Phrase::Notice, offer.question, offer.tip.c_str(),
        [offer] {
            // The balance is checked when the player agrees, not when the window opens. If it is
            // too low, no purchase is requested.
            if (offer.isInDiamonds ? HasDiamonds(offer.price) : HasCredit(offer.price))
                RequestBuyStrength(offer.kind, offer.flag);
        },
        true);
    const T_ItemCustomData currency{.id = offer.isInDiamonds ? ResourceType::Diamonds : ResourceType::Credit,
                                    .kind = ItemCell_Res};
    const i64 held = offer.isInDiamonds ? GetMainPlayer()->GetDiamond() : GetMainPlayer()->GetCredit();
    question->SetButtonIconVisible(true);
    question->SetButtonIconImage(Yellow);
    question->SetButtonIconText(std::to_string(offer.price), &currency);
    question->SetButtonIconEnabled(offer.isLeft);
    question->SetButtonIconTextColor(LackingColors().Of(held < offer.price));
    // With the privilege the strength is requested at once and the result is true. Otherwise this
    // function requests nothing and returns false.
    question->UseAdButton(offer.placement, {}, [flag = offer.flag] {
        if (!my<Player_TowerDefence>()->IsTDPrivilegeBuyed()) return false;
        RequestBuyStrength(ForVideo, flag);
        return true;
    });
}
