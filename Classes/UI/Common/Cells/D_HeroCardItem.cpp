/*
 * Turns a card's id into pictures: a hero card is a single image, a common card may have a
 * separate number on top.
 */
#include "Classes/UI/Common/Cells/D_HeroCardItem.h"

#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_HeroCardItem> s_regist("HeroCardItem.xml");

void D_HeroCardItem::SetCardId(u8 id, E_HeroCardKind kind) {
    const T_MiniGame_HeroCard& table = StaticDB::GetMiniGameHeroCardInfo();
    // The two kinds have tables of their own, so one id can mean two different cards. Both setters
    // ignore the null of a failed search.
    kind == Card_Hero ? SetData_Hero(Find(table.heroCards, id)) : SetData_Num(Find(table.commonCards, id));
}

void ShowPokerCard(D_Canvas& at, const T_MiniGame_HeroCardCommon& card, const char* picture, const char* number) {
    constexpr u8 Jack = 11;
    const bool isFace = card.CardPoint >= Jack;
    at.Visible(number, !isFace);
    // From 11 upwards one picture holds suit and point: suit 2 with point 12 gives 212.png. A
    // lower card such as suit 2, point 7 combines type_2.png with 7.png.
    if (isFace) return at.Image(picture, "ui/res/HeroCard/CommonCard/%d.png", card.CardSuit * 100 + card.CardPoint);
    at.Image(picture, "ui/res/HeroCard/CommonCard/type_%d.png", card.CardSuit);
    at.Image(number, "ui/res/HeroCard/CommonCard/%d.png", card.CardPoint);
}

void D_HeroCardItem::SetData_Num(const T_MiniGame_HeroCardCommon* card) {
    if (card) ShowPokerCard(*this, *card, "A", "N");
}

void D_HeroCardItem::SetData_Hero(const T_MiniGame_HeroCardElement* card) {
    if (!card) return;
    Image("A", "ui/res/HeroCard/HeroCard/%d.png", card->CardImg);
    Visible("N", false);
}
