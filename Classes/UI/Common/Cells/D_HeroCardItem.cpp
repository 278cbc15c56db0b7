#include "Classes/UI/Common/Cells/D_HeroCardItem.h"

#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_HeroCardItem> s_regist("HeroCardItem.xml");

void D_HeroCardItem::SetCardId(u8 id, E_HeroCardKind kind) {
    const T_MiniGame_HeroCard& table = StaticDB::GetMiniGameHeroCardInfo();
    kind == Card_Hero ? SetData_Hero(Find(table.heroCards, id)) : SetData_Num(Find(table.commonCards, id));
}

void D_HeroCardItem::SetData_Num(const T_MiniGame_HeroCardCommon* card) {
    constexpr u8 Jack = 11;
    if (!card) return;
    const bool isFace = card->CardPoint >= Jack;
    Visible("N", !isFace);
    if (isFace) return Image("A", "ui/res/HeroCard/CommonCard/%d.png", card->CardSuit * 100 + card->CardPoint);
    Image("A", "ui/res/HeroCard/CommonCard/type_%d.png", card->CardSuit);
    Image("N", "ui/res/HeroCard/CommonCard/%d.png", card->CardPoint);
}

void D_HeroCardItem::SetData_Hero(const T_MiniGame_HeroCardElement* card) {
    if (!card) return;
    Image("A", "ui/res/HeroCard/HeroCard/%d.png", card->CardImg);
    Visible("N", false);
}
