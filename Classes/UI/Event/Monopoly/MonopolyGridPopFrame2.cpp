/*
 * Shows three cards, of which one reveals the result passed to Show. If the window plays by
 * itself, only the middle card is seen, already revealed, and _finish follows after a second.
 * Otherwise the player touches a card, _turn reveals the same result under whichever it is, and
 * the Ok button leads to _finish, which closes the window and calls the callback.
 */
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame2.h"

#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr LiteralFormat<int> Card = "CanvasMain.CanvasCenter.Canvas%d";
constexpr const char *Title = "CanvasMain.LabelTitle", *Ok = "CanvasMain.ButtonOk";
constexpr int Middle = 2;

void MonopolyGridPopFrame2::_initUI() {
    ForEach(Card, 1, Cards,
            [this](D_Canvas& card, int place) { card.OnClick([this, place](D_Control*) { _turn(place); }); });
    Click(Ok, &MonopolyGridPopFrame2::_finish);
}

void MonopolyGridPopFrame2::Show(int card, bool byItself, std::function<void()> done) {
    constexpr int Choose = 192532;
    constexpr float ToSeeIt = 1;
    Show(true);
    m_card = card;
    m_done = std::move(done);
    TextId(Title, Choose);
    Visible(Ok, byItself);
    ForEach(Card, 1, Cards, [&](D_Canvas& each, int place) {
        // The cards still carry the state of the last showing, such as faded out, half turned or
        // closed to touch, so each is reset in full.
        each.stopAllActions();
        each.SetRecursiveCascadeOpacityEnabled(true);
        each.setOpacity(byItself && place != Middle ? 0 : 255);
        each.setScale(1);
        each.SetTouchEnable(!byItself);
        each.Image("Image2", "ui/res/Monopoly/question.png");
        if (!byItself || place != Middle) return;
        _reveal(each);
        each.runAction(act::sequence({act::delay(ToSeeIt), act::call([this] { _finish(); })}));
    });
}

void MonopolyGridPopFrame2::Close(bool animated) {
    if (!IsShow()) return;
    FormBase2::Close(animated);
    // This also cancels the delayed _finish of a window that plays by itself, which would
    // otherwise run after closing.
    ForEach(Card, 1, Cards, [this](D_Canvas& card, int) {
        card.stopAllActions();
        _stopUIEffect(card.GetControl("CanvasEffect"));
    });
}

void MonopolyGridPopFrame2::_turn(int chosen) {
    constexpr int Shine = 583;
    constexpr float FadeOut = 0.4f, Half = 0.2f, Rest = 0.1f;
    ForEach(Card, 1, Cards, [&](D_Canvas& card, int place) {
        // The first touch locks all three cards, so a second one can't be turned.
        card.SetTouchEnable(false);
        card.stopAllActions();
        if (place != chosen) return void(card.runAction(act::fadeOut(FadeOut)));
        _reveal(card);
        // The card narrows to nothing in 0.2 seconds and widens again in 0.1; only then can the
        // player confirm.
        card.runAction(act::sequence({act::scaleTo(Half, 0, 1), act::scaleTo(Rest, 1, 1), act::call([this, &card] {
                                          Visible(Ok);
                                          D_Control* light = card.Get("CanvasEffect");
                                          _playUIEffect(Shine, light);
                                          light->setScaleY(0.65f);
                                      })}));
    });
}

void MonopolyGridPopFrame2::_reveal(D_Canvas& card) {
    constexpr int AllAtTheTop = 192541;
    const T_MonopolyGridLv* info = StaticDB::GetMonopolyGridLvConfig(Grid_Cards, u16(m_card));
    if (!info) return;
    card.Image("Image2", info->CardIcon);
    const Player_Monopoly& player = *Player_Monopoly::m_pThis.get();
    const bool rises = player.GetMonopolyShakeInfo().raised;  // even if the last place has just reached the top
    const bool isAtTheTop = m_card == Card_Level && !rises && player.IsAllGridsLvMax();
    TextId(Title, isAtTheTop ? AllAtTheTop : info->TextID);
}

void MonopolyGridPopFrame2::_finish() {
    // The callback is taken out before it is called, so it may open this window again with a new
    // one without that being overwritten.
    const auto done = std::exchange(m_done, {});
    Close(false);
    if (done) done();
}
