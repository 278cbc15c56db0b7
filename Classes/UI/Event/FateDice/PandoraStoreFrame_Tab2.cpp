/*
 * Shows goods in one of two layouts, depending on whether their price is paid in dice. takesDice
 * makes that choice both in _describe, which switches the controls, and in _showTotal, which fills
 * in the numbers, so the two have to agree.
 */
#include "Classes/UI/Event/FateDice/PandoraStoreFrame_Tab2.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ResImage.h"

static bool takesDice(const T_PandoraStoreItem& goods) { return goods.GetPrice().kind == GoodsKind::FateDie; }

void PandoraStoreFrame_Tab2::_initUI() { TextId("#Btn.N_2", Phrase::Exchange); }

void PandoraStoreFrame_Tab2::_describe(const T_PandoraStoreItem& goods) {
    const bool isExchange = takesDice(goods);
    Visible({{"#Ex", isExchange},
             {"#Btn.N_2", isExchange},
             {"#Btn.N_1", !isExchange},
             {"#Btn.Res", !isExchange},
             {"#Scroll_1", !isExchange},
             {"#Scroll_2", isExchange}});
    ScrollText(isExchange ? "#Txt_2" : "#Txt_1", GetTextInfo(goods.TextID));
    // The text of the hidden layout is emptied, so nothing of the goods chosen before stays in it.
    ScrollText(isExchange ? "#Txt_1" : "#Txt_2", "");
    const TypeResInfoBig price = goods.GetPrice();
    Get<D_ResImage>("#Btn.Res")->SetResInfo(&price);
    if (!isExchange) return;
    auto *given = Get<D_ItemNewCanvas>("#Ex.A_1"), *got = Get<D_ItemNewCanvas>("#Ex.A_2");
    given->SetTypeResInfoBig(price, false);
    got->SetPandoraStoreItem(goods.ID);
    for (D_ItemNewCanvas* cell : {given, got}) cell->SetQualityVisible(false);
}

void PandoraStoreFrame_Tab2::_showTotal(const T_PandoraStoreItem& goods, int count, bool isTooDear) {
    // An exchange shows both sides: at a price of 2 dice and a bundle of 50, a count of 3 gives
    // "-6" and "+150".
    const int price = goods.GetPrice().amount * count;
    if (takesDice(goods)) {
        Text("#Ex.N_1", "-%d", price);
        Text("#Ex.N_2", "+%d", goods.Bundlenumber * count);
        return;
    }
    // This only sets the look of the number, as in the base's _showTotal; the next line writes the
    // real total.
    Price("#Btn.N_1", 0, isTooDear ? -1 : 0);
    Text("#Btn.N_1", SimplifyNumber(u32(price)));
}
