/*
 * Runs the reward sheet of hero card poker, where the player takes one of three offers or skips
 * them. The sheet is drawn from the game's state and unfolds, a choice goes to the server as a
 * request, and the answer plays the closing animation and hands over to the boss screen.
 * m_isLocked is set while the sheet opens and closes, which also keeps an offer's details from
 * being shown then.
 */
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Event/HeroPoker/CardsRest.h"
#include "Classes/UI/Event/HeroPoker/HeroCardInfoFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardSelectLevelFrame.h"
#include "Classes/UI/Main/MainUIResTipInfoPopFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

// The order matters: a kind up to Offer_PokerCard is treated as a card, so the card kinds must
// stay in front of the others.
enum E_Offer { Offer_HeroCard, Offer_PokerCard, Offer_Cash, Offer_Coins };
constexpr int Offers = 3;
constexpr const char *Sheet = "CanvasReward", *Skip = "CanvasReward.Canvas.BtnSkip";

static const MsgHeroPokerGame& game() { return Player_MiniGame::m_pThis->GetHeroPokerGame(); }
static std::string slotOf(int place) { return FormatText("CanvasReward.Canvas.Canvas%d", {place + 1}); }

void HeroCardPlayFrame::_showCanvasReward() {
    D_Control* canvas = Get(Sheet);
    m_isLocked = true;
    Visible({{Sheet, true}, {"CanvasBottom", false}});
    for (int place = 0; place < Offers; ++place) _fillOffer(place);
    _enableOffers(false);
    // The closing animation ends by closing the window, so one that still runs must be stopped
    // before the sheet opens again. It also leaves the sheet almost flat, hence the scales set
    // below.
    canvas->stopAllActions();
    canvas->setAnchor({0.5f, 0.5f});
    canvas->setScaleX(1);
    canvas->setScaleY(0.01f);
    canvas->runAction(act::sequence({act::scaleTo(0.2f, 1, 1), act::call([this] { Unlock(); })}));
}

void HeroCardPlayFrame::_fillOffer(int place) {
    const HeroPokerReward& offer = game().offers[place];
    const bool isCard = offer.kind <= Offer_PokerCard;
    auto& slot = *Get<D_Canvas>(slotOf(place));
    slot.stopAllActions();
    // With IsArial() the row is mirrored: places 0, 1 and 2 stand at positions 2, 1 and 0. Setting
    // the position also undoes the move to the middle that a taken offer made earlier.
    slot.setPositionX(m_offerX[size_t(IsArial() ? Offers - 1 - place : place)]);
    // The previous answer may have shrunk these parts to 0.01 and hidden them, so scale and
    // visibility are restored here.
    for (const char* part : {"a", "BtnSelect"}) {
        slot.Get(part)->stopAllActions();
        slot.Get(part)->setAnchor({0.5f, 0.5f});
        slot.Get(part)->setScale(1);
        slot.Visible(part);
    }
    slot.Visible({{"a.Card", isCard}, {"a.ImgReward2", !isCard}, {"a.Label", !isCard}});
    slot.Image("a.ImgReward2",
               offer.kind == Offer_Cash ? "ui/res/HeroCard/silver_card.png" : "ui/res/HeroCard/Gold_Card.png");
    slot.Text("a.Label", "+%d", int(offer.value));
    D_Control* about = slot.GetControl("About");
    if (about) about->setVisible(isCard);
    // For cash and coins the value is an amount; only for cards is it a card's id, which must fit
    // in a u8.
    if (!isCard) return;
    const E_HeroCardKind kind = offer.kind == Offer_HeroCard ? Card_Hero : Card_Common;
    slot.Get<D_HeroCardItem>("a.Card")->SetCardId(u8(offer.value), kind);
    if (about) slot.Text("About", HeroCardInfoFrame::Describe(u8(offer.value), kind));
}

void HeroCardPlayFrame::_enableOffers(bool enable) {
    for (int place = 0; place < Offers; ++place)
        for (const char* part : {".a", ".BtnSelect"}) Get(slotOf(place) + part)->SetTouchEnable(enable);
    Visible(Skip, enable);
    Get(Skip)->SetTouchEnable(enable);
}

// ---- touches

void HeroCardPlayFrame::_tellOffer(int place) {
    constexpr int Cash = 235;
    const HeroPokerReward& offer = game().offers[place];
    if (m_isLocked) return;
    if (offer.kind <= Offer_PokerCard)
        return HeroCardInfoFrame::m_pThis->Show(u8(offer.value),
                                                offer.kind == Offer_HeroCard ? Card_Hero : Card_Common);
    MainUIResTipInfoPopFrame::m_pThis->Show(offer.kind == Offer_Cash ? Cash
                                                                     : RewardTypeChangeResType(Reward_PokerCoins));
}

void HeroCardPlayFrame::_take(int place) {
    // DoCardsRest() is asked first, so the lock isn't taken when the cards rest. If Lock() fails,
    // no request is sent.
    if (DoCardsRest() || !Lock()) return;
    RequestMiniGameHeroCardSelectShop(false, u8(place));
}

void HeroCardPlayFrame::_skip() {
    if (DoCardsRest() || !Lock()) return;
    RequestMiniGameHeroCardSelectShop(true, 0);
}

// The taken reward comes to the middle, then the next bosses are shown.
void HeroCardPlayFrame::Server_RespMiniGameHeroCardSelectShop(const MSG_RESP_HEROPOKER_SELECT_SHOP* answer) {
    constexpr float Fold = 0.2f, Shrink = 0.4f;
    if (!IsShow()) return;
    m_isLocked = m_isMoving = true;
    _enableOffers(false);
    _refreshCounts();
    float wait = 0;
    // After a skip the loop doesn't run at all: wait stays 0 and the sheet folds at once.
    for (int place = 0; place < Offers && !answer->isSkipped; ++place) {
        auto& slot = *Get<D_Canvas>(slotOf(place));
        const auto shrink = [&](const char* part) {
            slot.Get(part)->runAction(act::sequence({act::scaleTo(Shrink, 0.01f), act::hide()}));
        };
        shrink("BtnSelect");
        if (place != answer->offer) {
            shrink("a");
            slot.HideLeftovers({"About"});
            continue;
        }
        // The distance from the offer's place to the middle. In a canvas 900 wide, an offer 200
        // wide at x 50 has to move (900 - 200) / 2 - 50 = 300.
        const float way = float(slot.GetCanvas()->_width() - slot._width()) / 2 - slot.getPositionX();
        // Place 1 is the middle one in the mirrored row too.
        const bool isCentred = place == 1;
        if (!isCentred) slot.runAction(act::sequence({act::delay(Shrink), act::moveBy(Shrink, {way, 0})}));
        // An offer at the side first waits 0.4 s for the others to shrink and then moves for 0.4
        // s, so 1.6 s leaves it at rest for 0.8 s before the sheet folds.
        wait = isCentred ? 1 : 1.6f;
    }
    Get(Sheet)->runAction(act::sequence({act::delay(wait), act::scaleTo(Fold, 1, 0.01f), act::hide(), act::call([this] {
                                             Close(false);
                                             HeroCardSelectLevelFrame::m_pThis->Show(true);
                                         })}));
}
