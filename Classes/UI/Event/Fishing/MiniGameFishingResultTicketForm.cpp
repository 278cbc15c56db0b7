/*
 * Previews what a chosen number of tickets adds to two amounts and sends that number to the
 * server. Show stores the amounts and the multiplier, and _refresh works out both bonuses anew
 * from the picker's value whenever that changes. The button reads the same picker for its request,
 * then closes the window without waiting for an answer.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingResultTicketForm.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Fishing.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingResultForm.h"

void MiniGameFishingResultTicketForm::Show(int tickets, u32 currency, u32 points, int multiplier, bool animated) {
    // Opening comes first, because m_picker is null until _initUI has run and is used a few lines
    // below.
    Show(animated);
    m_currency = currency;
    m_points = points;
    m_multiplier = multiplier;
    m_picker->SetPicker(u32(tickets), 1, 1);
    // The plain amount, without a bonus: 12 with a multiplier of 3 reads 36. The product is taken
    // in 64 bits, as 32 could overflow.
    Text("CanvasMain.CanvasItem1.Label", "%d", i64(currency) * multiplier);
    Text("CanvasMain.CanvasItem2.Label", "%d", i64(points) * multiplier);
    _refresh();
}

void MiniGameFishingResultTicketForm::_initUI() {
    m_picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
    m_picker->SetCallback([this](int) { _refresh(); });
    if (D_Control* area = GetControl("#CanvasTouch")) {  // a touch anywhere ends typing, and the typed number counts
        Click("#CanvasTouch", &MiniGameFishingResultTicketForm::_refresh);
        area->SetSwallowsTouches(false);
    }
    Click("CanvasMain.Button", [this] {
        MSG_REQUEST_AC_DIVE_FISH_OPERATE_RESULT request{};
        request.tickets = u16(m_picker->GetValue());
        RequestMiniGameFishOperateResult(request);
        Close(true);
    });
}

void MiniGameFishingResultTicketForm::_initData() { SetTitleId(Phrase::Notice); }

void MiniGameFishingResultTicketForm::_refresh() {
    const int tickets = int(m_picker->GetValue());
    const bool hasPass = Player_MiniGame::m_pThis->IsBpVip(Activity_Fishing);
    const auto& percents = StaticDB::GetMiniGameFishingInfo().BPBonus;
    const auto show = [&](const std::string& item, u32 amount, int percent) {
        Text(item + ".LabelAdd", FishingBonus(amount, m_multiplier, tickets, hasPass, percent));
        PlaceRow(Get<D_Canvas>(item), 0);
    };
    // The percentages lie the other way round than the rows: index 1 is for the currency, index 0
    // for the points.
    show("CanvasMain.CanvasItem1", m_currency, percents[1]);
    show("CanvasMain.CanvasItem2", m_points, percents[0]);
    Text("CanvasMain.Button.Label", "%d", tickets);
    auto* button = Get<D_Canvas>("CanvasMain.Button");
    if (button->GetControls().size() == 2) CentreRow(button, 0);  // the ticket's picture and the number
}
