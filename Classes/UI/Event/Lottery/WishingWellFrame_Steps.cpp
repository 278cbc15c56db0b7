// The wish on the screen: it sinks and gifts rise, one step after the other.
#include "Classes/DBC/StaticDB_WishingWell.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Event/Lottery/WishingWellFrame.h"
#include "engine/Action.h"

using namespace engine;

constexpr const char *Stage = "CanvasWishingAni", *Ground = "CanvasWishingAni.bkg",
                     *Sinking = "CanvasWishingAni.PlayCanvas.DisappearItem",
                     *Times = "CanvasWishingAni.PlayCanvas.ImgMultpleNum", *Box = "CanvasMain.BoxCanvas",
                     *Water = "EffectCanvas.PlayCanvas";
// Gifts count from 0 in the code but from 1 in the layout: gift 0 is RewardItem1, gift 2 is
// RewardItem3.
static std::string pathOf(int gift) { return FormatText("CanvasWishingAni.PlayCanvas.RewardItem%d", {gift + 1}); }

// Remembers where the layout puts the gifts, before a flight moves them; _rise takes these places
// as its goals. The places are appended, so this is meant to run once.
void WishingWellFrame::_bindSteps() {
    for (int gift = 0; gift < Gifts; ++gift) m_giftPlaces.push_back(Get(pathOf(gift))->getPosition());
}

// Runs when the queue is empty, and can also break off a step halfway. Stopping the actions also
// drops their pending callbacks; otherwise a stopped step would still reach _endStep and start the
// next one.
void WishingWellFrame::_stopSteps() {
    m_steps.clear();
    m_isPlaying = false;
    Visible(Stage, false);
    Get(Sinking)->stopAllActions();
    for (int gift = 0; gift < Gifts; ++gift) Get(pathOf(gift))->stopAllActions();
    for (const char* place : {Sinking, Water}) Get(place)->StopUIEffect(true);
}

// May be called at any time: during a step it does nothing, because _endStep calls it again. With
// no steps left, it clears the stage and shows the wishes.
void WishingWellFrame::_playNext() {
    if (m_isPlaying) return;
    if (m_steps.empty()) {
        _stopSteps();
        return _showItems();
    }
    // Copied, because pop_front destroys the element that front refers to.
    const Step step = m_steps.front();
    m_steps.pop_front();
    m_isPlaying = true;
    Visible({{"CanvasMain.AllCanvas", false}, {"CanvasMain.CanvasRewardTip", false}, {Stage, true}});
    // The pointer serves as the flag here: the sinking picture shows if there is a wish, and stays
    // hidden if gifts rise. The multiplier waits for _land.
    Visible({{Sinking, step.wish}, {Times, false}});
    if (GetControl(Ground)) Visible(Ground);
    for (int gift = 0; gift < Gifts; ++gift) Visible(pathOf(gift), false);
    step.wish ? _sink(*step.wish) : _rise(step.gift);
}

// The flag must be cleared first, or _playNext would return at once and the queue would stand
// still.
void WishingWellFrame::_endStep() {
    m_isPlaying = false;
    _playNext();
}

// The wish grows for 0.12 s, rests for 0.12 s, splashes and fades for 0.35 s, so the next step
// starts after about 0.59 s. Opacity and scale are set anew because the previous wish ended faded
// out and at full size.
void WishingWellFrame::_sink(const T_WishingWellItem& wish) {
    enum { Appears = 131, Splash };
    ItemIn(*Get<D_Canvas>(std::string(Sinking) + ".WishingItem")).SetTypeResInfoBig(wish.Reward(1));
    D_Control* node = Get(Sinking);
    node->SetRecursiveCascadeOpacityEnabled(true);
    node->setOpacity(255);
    node->setScale(0.2f);
    node->PlayUIEffect(Appears);
    node->runAction(act::sequence({act::scaleTo(0.12f, 1), act::delay(0.12f),
                                   act::call([this] { Get(Water)->PlayUIEffect(Splash); }), act::fadeOut(0.35f),
                                   act::call(this, &WishingWellFrame::_endStep)}));
}

// Gives the position at which the thing is centred in the place, if both hang on one parent and
// are anchored at the lower left. A thing 60 wide in a place 100 wide moves 20 to the right.
static Point inTheMiddle(const D_Control& thing, const D_Control& place) {
    const Size room = place.getContentSize(), own = thing.getContentSize();
    return place.getPosition() + Point(room.width - own.width, room.height - own.height) * 0.5f;
}

// One to three gifts leave the well one after another, wait, and fly into the box together.
void WishingWellFrame::_rise(const WishingWellGift& gift) {
    constexpr int Fountain = 133;
    constexpr float Apart = 0.2f, Rest = 1.45f, Fall = 0.12f;
    // An impossible count skips the step, so that the queue goes on and the lists of places aren't
    // read past their end.
    if (gift.gifts < 1 || gift.gifts > Gifts) return _endStep();
    Get(Water)->PlayUIEffect(Fountain);
    const Point down(0, -float(GetFixedPos(240)));  // to the box
    const auto between = [this](int a, int b) { return (m_giftPlaces[size_t(a)] + m_giftPlaces[size_t(b)]) * 0.5f; };
    // Keeps the group centred: one gift goes midway between the outer places, two go midway
    // between neighbours, and three take the places themselves.
    const std::vector<Point> goals = gift.gifts == 1   ? std::vector{between(0, 2)}
                                     : gift.gifts == 2 ? std::vector{between(0, 1), between(1, 2)}
                                                       : m_giftPlaces;
    const int last = gift.gifts - 1, multiplier = gift.multiplier;
    for (int n = 0; n <= last; ++n) {
        D_Control* node = Get(pathOf(n));
        ItemIn(*Get<D_Canvas>(pathOf(n) + ".WishingItem")).SetTypeResInfoBig(gift.Reward());
        const Point source = inTheMiddle(*node, *Get(Sinking));
        node->setPosition(source);
        node->setRotation(-180);
        node->setScale(0.3f);
        // A later start is made up for by a shorter rest, so all fall together. Of three gifts,
        // the first waits 0 + 0.35 + 1.45 + 0.4 = 2.2 s and the last 0.4 + 0.35 + 1.45 + 0 = 2.2
        // s. The multiplier appears with the last gift but one, or with the single gift.
        node->runAction(act::sequence(
            {act::delay(Apart * float(n)), act::show(),
             act::together({act::rotateTo(0.35f, 0), act::moveTo(0.35f, goals[size_t(n)]), act::scaleTo(0.35f, 1)}),
             act::call([=, this] { _land(n, n == std::max(last - 1, 0), multiplier); }),
             act::delay(Rest + Apart * float(last - n)), act::call([=, this] {
                 if (n == last) _showItems();
                 HideLeftovers({Ground});
             }),
             act::together({act::moveTo(Fall, source + down), act::scaleTo(Fall, 0.1f)}), act::hide(),
             act::call([=, this] {
                 // One gift alone may end the step; if each did, several steps would start at
                 // once.
                 if (n == last) _fillBox();
             })}));
    }
}

// Resets the box first, so that a pulse cut short doesn't leave it enlarged. The next step doesn't
// wait for the pulse to finish.
void WishingWellFrame::_fillBox() {
    D_Control* box = Get(Box);
    box->stopAllActions();
    box->setScale(1);
    box->runAction(act::sequence({act::scaleTo(0.15f, 1.25f), act::scaleTo(0.15f, 1)}));
    _endStep();
}

// A multiplier below 2 shows no picture, 2 shows its own, and anything higher shows the picture
// for three.
void WishingWellFrame::_land(int gift, bool tellsTimes, int multiplier) {
    constexpr int Shines = 130;
    constexpr u16 Lands = 1042;
    Get(pathOf(gift))->PlayUIEffect(Shines);
    AudioManager::m_pThis->PlayEffect(Lands);
    if (!tellsTimes || multiplier < 2) return;
    Image(Times, multiplier == 2 ? "ui/res/wishing/two.png" : "ui/res/wishing/three.png");
    Visible(Times);
}
