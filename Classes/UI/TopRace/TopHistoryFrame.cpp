/*
 * Lists the player's rank in each past season from the info that Player_TopRace already holds; it
 * sends no request, and _initData builds the list anew each time.
 */
#include "Classes/UI/TopRace/TopHistoryFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "uitoolkit/D_ListBox.h"

void TopHistoryFrame::_initData() {
    constexpr int Season = 127015;
    auto* list = Get<D_ListBox>("CanvasMain.ListView");
    list->RemoveAll();
    for (const MSG_RESP_BATTLE_PASS_INFO::PastSeason past : Player_TopRace::m_pThis->GetInfo().past()) {
        // Counted before Append, so the first row (0) has no line and the second (1) has one.
        const bool isOdd = list->Count() % 2;
        D_Canvas* row = list->Append();
        row->Visible("ImageLine", isOdd);
        row->TextId("LabelSeason", Season, int(past.season));
        row->Text("LabelRank", past.rank ? std::to_string(past.rank) : GetTextInfo(Phrase::Unranked));
    }
    if (D_Control* empty = GetControl("CanvasMain.CanvasEmpty")) empty->setVisible(!list->Count());
}
