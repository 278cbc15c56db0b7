/*
 * Runs a card game whose state, one byte per card with 0 for a card still face down, lives in the
 * season data. A click only sends a request; FlopEffects plays the turn once the result is known,
 * and _checkFinish then decides from the season data whether the game is over. _refresh draws the
 * same state at once, without animation. m_isOver blocks clicks and a second finish until
 * _initData clears it.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmMiniGameFrame.h"

#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr int Cards = MSG_RESP_IR_SEASON_INFO::Cards, Boxes = 3;

// Returns a copy, so each call sees the latest season data and a caller's array doesn't change
// while it is used.
static std::array<u8, Cards> cards() { return Player_InfinityRealm::m_pThis->GetSeason().cards; }

void InfinityRealmMiniGameFrame::_initUI() {
    ForEach("#CanvasCard.Card%d", 0, Cards - 1,
            [this](D_Canvas& card, int n) { card.OnClick([this, n](D_Control*) { _cardClick(n); }); });
}

void InfinityRealmMiniGameFrame::_initData() {
    // The flag has to be cleared before _refresh, which ends in _checkFinish. Stopping the actions
    // drops a delayed close left from the last round, which would otherwise close the new one.
    m_isOver = false;
    Get("#CanvasCard")->stopAllActions();
    _refresh();
}

static void showBox(D_Canvas& card, int box) {
    constexpr const char* Pictures[Boxes] = {"box1", "box2", "box"};
    card.Visible("ImgBox", box);
    // Box numbers start at 1, so box 2 takes Pictures[1].
    if (box >= 1 && box <= Boxes) card.Image("ImgBox", "ui/res/InfinityRealm/%s.png", Pictures[box - 1]);
}

void InfinityRealmMiniGameFrame::_refresh() {
    // The flips are stopped below, so their callbacks no longer count this down.
    m_turning = 0;
    ForEach("#CanvasCard.Card%d", 0, Cards - 1, [](D_Canvas& card, int n) {
        const int box = cards()[size_t(n)];
        auto& face = *card.Get<D_Canvas>("Canvas");
        face.stopAllActions();
        // A flip stopped halfway leaves the face narrowed, even to zero width.
        face.setScale(1);
        face.Visible({{"ImgItemBg", true}, {"ImgBack", !box}});
        showBox(face, box);
        card.SetTouchEnable(!box);
        card.Get("CanvasEffect")->StopUIEffect();
    });
    _checkFinish();
}

// If the server has ended the game already, the window has to close by itself.
void InfinityRealmMiniGameFrame::BeginAnew() {
    const T_InfinityEvent* event = Player_InfinityRealm::m_pThis->GetEvent();
    if (m_isOver) return;
    event && event->LittleType == RealmEvent_Cards ? _refresh() : _delayCloseCallback();
}

void InfinityRealmMiniGameFrame::_cardClick(int card) {
    if (m_isOver || cards()[size_t(card)]) return;
    // The request counts cards from 1, so card 0 is sent as 1.
    RequestInfinityRealmOperate({.operation = Realm_TurnCard, .card = u8(card + 1)});
    ++m_turning;
}

void InfinityRealmMiniGameFrame::FlopEffects(int card, int box) {
    constexpr float Half = 0.25f;
    if (!IsShow() || card < 0 || card >= Cards) return;
    auto& place = *Get<D_Canvas>(FormatText("#CanvasCard.Card%d", {card}));
    auto& face = *place.Get<D_Canvas>("Canvas");
    place.SetTouchEnable(false);
    showBox(face, box);
    face.Visible({{"ImgItemBg", false}, {"ImgBox", false}});
    // The face shrinks to zero width in 0.25 seconds, swaps its images while nothing of it can be
    // seen, and widens again.
    face.runAction(act::sequence({act::scaleTo(Half, 0, 1), act::call([&face] {
                                      face.Visible({{"ImgItemBg", true}, {"ImgBox", true}, {"ImgBack", false}});
                                  }),
                                  act::scaleTo(Half, 1, 1), act::call([this] {
                                      // A turn may end that was not counted, for example after
                                      // _refresh has reset the counter, so it stops at 0.
                                      m_turning = std::max(m_turning - 1, 0);
                                      _checkFinish();
                                  })}));
}

// The server pays once, even if the game's end is reported again.
void InfinityRealmMiniGameFrame::_checkFinish() {
    constexpr int Equal = 3, Shines = 747;
    std::array<int, 256> counts{};
    const std::array<u8, Cards> all = cards();
    // Counts while it searches and stops at the card that completes three equal boxes: 1, 0, 2, 1,
    // 1 stops at the fifth. Face-down cards are skipped before they are counted.
    const auto last = std::ranges::find_if(all, [&](u8 box) { return box && ++counts[box] == Equal; });
    const bool hasEqual = last != all.end(), hasMore = std::ranges::count(all, 0);
    // The game goes on while no three are equal and a card is still down. The exchange is reached
    // only at the end of the game, and lets the steps below run once a round.
    if ((!hasEqual && hasMore) || std::exchange(m_isOver, true)) return;
    if (hasEqual) RequestInfinityRealmOperate({.operation = Realm_Survey});
    for (int card = 0; card < Cards; ++card)
        if (hasEqual && all[size_t(card)] == *last)
            _playUIEffect(Shines, FormatText("#CanvasCard.Card%d.CanvasEffect", {card}));
    Get("#CanvasCard")
        ->runAction(
            act::sequence({act::delay(1.5f), act::call(this, &InfinityRealmMiniGameFrame::_delayCloseCallback)}));
}

void InfinityRealmMiniGameFrame::_delayCloseCallback() { FrameManager::m_pThis->PopFrame(this, false, true); }
