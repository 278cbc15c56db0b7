/*
 * Asks whether the ten heroes of a draw come as heroes or as cards, and requests them. Show notes
 * the draw and the opener, a click on a picture sets the choice, and _confirm checks the room
 * before it sends.
 */
#include "Classes/UI/HeroRecruit/HeroInfiniteSelectFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/HeroRecruit/HeroDraws.h"
#include "uitoolkit/D_Frame.h"

void HeroInfiniteSelectFrame::_initUI() {
    WriteTexts(*this, {{"Canvas.TitleLabel", Phrase::Notice}, {"Canvas.Label", 38018}, {"Canvas.OkBtn.Label", 1}});
    Click("Canvas.CloseImg", [this] { Close(false); });
    Click("Canvas.OkBtn", &HeroInfiniteSelectFrame::_confirm);
    Click("Canvas.CanvasM.Canvs_1", [this] { _choose(false); });
    Click("Canvas.CanvasM.Canvs_2", [this] { _choose(true); });
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screens below
}

void HeroInfiniteSelectFrame::Show(E_InfiniteSource source, BaseFrame* opener) {
    m_source = source;
    m_opener = opener;
    Show();
}

void HeroInfiniteSelectFrame::Close(bool animated) {
    m_taken = {};
    BaseFrame::Close(animated);
}

// The braces make an empty optional, not false: neither check mark shows and the button stays
// disabled.
void HeroInfiniteSelectFrame::_initData() { _choose({}); }

void HeroInfiniteSelectFrame::_choose(std::optional<bool> asCards) {
    m_asCards = asCards;
    Visible(
        {{"Canvas.CanvasM.Canvs_1.check_s", asCards == false}, {"Canvas.CanvasM.Canvs_2.check_s", asCards == true}});
    Enable("Canvas.OkBtn", asCards.has_value());
}

// If there is no room for the heroes, the window stays open.
void HeroInfiniteSelectFrame::_confirm() {
    if (!m_asCards || my<Player_HeroRecruit>()->IsRecruiting()) return;
    const MSG_RESP_HEROINFINITE_INFO& offer = my<Player_HeroInfinite>()->GetHeroInfiniteInfo();
    const TenHeroes heroes = m_source == Infinite_LastDraw ? offer.drawn : offer.saved;
    std::map<int, int> counts;
    for (u16 hero : heroes) ++counts[hero];
    const HeroDraws::HeroCards cards(counts.begin(), counts.end());
    // Cards of the same hero share a place: ten heroes of seven kinds count as 7 for cards, but as
    // 10 for heroes.
    const int count = *m_asCards ? int(cards.size()) : int(heroes.size());
    if (!HeroDraws::CheckHeroGridNum(*m_asCards, count, cards, m_opener)) return;
    RequestHeroInfiniteGetReward(offer.pools[0].id, m_source, *m_asCards);
    my<Player_HeroRecruit>()->_setRecruiting(true);
    // Must run before Close, which drops the callback. It is emptied before the call, so it can't
    // run twice.
    if (const auto taken = std::exchange(m_taken, {})) taken();
    Close(false);
}
