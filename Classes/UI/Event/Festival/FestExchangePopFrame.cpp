/*
 * Lets the player pick a number of exchanges for one festival offer and sends the request. Show
 * stores the offer's id, _initData turns the result of _most into the range of the count editor,
 * and the confirm button reads the number back. The offer itself is looked up by id each time,
 * within the festival that FestivalFrame currently has.
 */
#include "Classes/UI/Event/Festival/FestExchangePopFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"
#include "uitoolkit/D_Canvas.h"

static std::optional<FestivalOffer> offerOf(u16 id) {
    return PlayerFestival::m_pThis->GetFestivalExchange(FestivalFrame::m_pThis->GetFestival(), id);
}

void FestExchangePopFrame::Show(BaseFrame* caller, u16 offer) {
    // An unknown offer opens nothing and leaves m_offer as it was.
    if (!offerOf(offer)) return;
    m_offer = offer;
    if (caller) caller->SetPopFrame(this);
    BaseFrame::Show();
}

void FestExchangePopFrame::Close(bool animated) {
    if (!IsShow()) return;
    m_count.EndTyping();
    BaseFrame::Close(animated);
}

void FestExchangePopFrame::_initUI() {
    Click("#ButtonClose.Image", [this] { Close(false); });
    Click("CanvasMain.ComfirmBtn", [this] {
        // The count is read before Close, which ends the typing.
        const int times = m_count.Get();
        Close(false);
        PlayerFestival::m_pThis->MyRequestFestivalExchange(FestivalFrame::m_pThis->GetFestival(), m_offer, u16(times),
                                                           {});
    });
    m_count.Bind(*Get<D_Canvas>("CanvasMain.OptCanvas"), {}, {.box = "NumLabel"});
}

void FestExchangePopFrame::_setText() {
    TextId("CanvasMain.CanvasCommon.TitleLabel", 68);
    TextId("CanvasMain.ExchangeTitle", 2207);
    TextId("CanvasMain.ComfirmBtn.Label", Phrase::Exchange);
}

void FestExchangePopFrame::_initData() {
    constexpr int Run = 5;
    const i64 most = _most();
    // If nothing can be taken, the range becomes 0 to 0 and the button is disabled.
    m_count.Offer({.least = std::min<i64>(most, 1), .most = most, .run = Run});
    Enable("CanvasMain.ComfirmBtn", most > 0);
}

i64 FestExchangePopFrame::_most() const {
    // Keeps the count within the sixteen bits of the request.
    constexpr i64 Most = 60'000;
    const std::optional<FestivalOffer> offer = offerOf(m_offer);
    if (!offer) return 0;
    i64 most = Most;
    // The scarcest cost decides: 20 held at 3 each allow 6 exchanges. Rewards limit the count by
    // their room in the same way.
    for (const TypeResInfoBig& cost : offer->Costs(false))
        most = std::min(most, PlayerFestival::GetFestivalResNum(cost) / cost.amount);
    for (const TypeResInfoBig& reward : offer->Rewards())
        most = std::min(most, PlayerFestival::GetRoom(reward) / reward.amount);
    const int taken = PlayerFestival::m_pThis->GetFestivalExchangeNum(FestivalFrame::m_pThis->GetFestival(), m_offer);
    // Room may be negative, and std::clamp needs an upper bound that isn't below the lower one.
    // With a limit of 10, 4 taken and 8 possible, the result is 6.
    most = std::max<i64>(most, 0);
    return offer->limit ? std::clamp<i64>(offer->limit - taken, 0, most) : most;
}
