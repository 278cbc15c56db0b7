/*
 * Sells dice for credit. _initData shows the die and limits the picker by the player's credit and
 * by what is left of the limit; the picker's callback and _takeTyped keep m_count, from which
 * _refreshPrice writes the total. A purchase reads the picker once more, closes the window and
 * then sends the request if the credit is enough.
 */
#include "Classes/UI/Event/Monopoly/MonopolyBuyDiceFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "uitoolkit/D_Label.h"

constexpr const char* Picker = "CanvasMain.NumPickerCanvas";

// BuyDice holds the price of one die first, then the most dice that can be bought.
static int price() { return StaticDB::GetMonopolyConfig().BuyDice[0]; }

void MonopolyBuyDiceFrame::_initUI() {
    constexpr int Digits = 5;
    Click("CanvasMain.ButtonBuy", &MonopolyBuyDiceFrame::_onClickBuy);
    Click("CanvasMain.CanvasEditBoxEmptyClick", &MonopolyBuyDiceFrame::_takeTyped);
    auto* picker = Get<D_NumPickerCanvas>(Picker);
    picker->SetCallback([this](int count) {
        m_count = count;
        _refreshPrice();
    });
    picker->SetIsUseEditBox(true, Digits);
}

void MonopolyBuyDiceFrame::_setText() { SetTitleId(Phrase::Buy); }

void MonopolyBuyDiceFrame::_initData() {
    constexpr u16 Die = 32, Resource = 171;
    const MSG_RESP_AC_MONOPOLY_INFO& info = Player_Monopoly::m_pThis->GetMonopolyInfo();
    Get<D_ItemNewCanvas>("CanvasMain.ItemNewCanvas")->SetTypeResInfoBig({Die, Resource, 1});
    if (const PlayerResInfo* resource = StaticDB::GetPlayerResInfo(Resource)) {
        TextId("CanvasMain.LabelItemName", resource->NameID);
        Get<D_Label>("CanvasMain.LabelItemDes")->SetVerticalAlignment(Text_Top);
        ScrollText("CanvasMain.LabelItemDes", GetTextInfo(resource->Tip));
    }
    Text("CanvasMain.LabelItemNum", "%d", int(info.dice));
    if (D_Control* caption = GetControl("CanvasMain.LabelItemNumDes"))
        PlaceAfter(caption, Get("CanvasMain.LabelItemNum"), 10);
    // A price of 0 would divide by zero. With a credit of 1000 and a price of 300, 3 dice are
    // affordable; if 8 of 10 are already bought, only 2 remain and the picker ends at 2.
    const int affordable = price() ? GetMainPlayer()->GetCredit() / price() : 0;
    const int most = std::min(affordable, StaticDB::GetMonopolyConfig().BuyDice[1] - info.diceBought);
    auto* picker = Get<D_NumPickerCanvas>(Picker);
    // Raised to at least 1 before the cast, as a negative number would become a huge maximum in
    // u32.
    picker->SetPicker(u32(std::max(most, 1)), 1, 1);
    picker->SetValue(1);
    // Set here as well, so that the price below is right even if SetValue doesn't run the
    // callback.
    m_count = 1;
    Grey("CanvasMain.ButtonBuy", GetMainPlayer()->GetCredit() < price());
    _refreshPrice();
}

// Widened before the multiplication, which could overflow an int with a large count.
void MonopolyBuyDiceFrame::_refreshPrice() { Price("#Label", i64(m_count) * price(), GetMainPlayer()->GetCredit()); }

void MonopolyBuyDiceFrame::_takeTyped() {
    m_count = int(Get<D_NumPickerCanvas>(Picker)->GetValue());
    _refreshPrice();
}

void MonopolyBuyDiceFrame::_onClickBuy() {
    // Takes over a number that was typed but hasn't reached the callback yet.
    _takeTyped();
    Close(false);
    // A count of 0 ends silently; too little credit brings the message and no request.
    if (m_count > 0 && !Refuse(GetMainPlayer()->GetCredit() < i64(m_count) * price(), Phrase::TooLittleCredit))
        RequestAcMonopolyBuyDice(u16(m_count));
}
