/*
 * Prices and requests the instant finish of the training queues in all barracks. isCanShow has to
 * run first: it gathers the barracks and the price that the form then shows, checks against the
 * player's credit and sends. Confirming leads through _finish to SendBarracks, and closing this
 * form also closes BarracksAllFrame behind it.
 */
#include "Classes/UI/Soldier/BarracksAllBuyAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Soldier/BarracksAllFrame.h"
#include "uitoolkit/D_Canvas.h"

// The seconds left for the queue's first entries that fit into the barracks as a whole, and whether any soldier fits.
static std::pair<int, bool> Finishable(const Building& barracks) {
    // Finished soldiers who still stand in the barracks take up room too, so the result can start
    // out below zero.
    int room = barracks.levelInfo ? barracks.levelInfo->Soldiers_Total_Number : 0;
    if (const auto* finished = my<Player_Soldier>()->GetCompleteSoldier(barracks.id))
        for (const auto& [soldier, count] : *finished) room -= count * GetSoldierSpace(soldier);
    int seconds = 0;
    bool anyone = false;
    if (const auto* queue = my<Player_Soldier>()->GetBuildSoldierList(barracks.id))
        for (const BuildSoldier& entry : *queue) {
            const T_SoldierInfo* soldier = StaticDB::GetSoldierInfo(entry.soldier);
            if (!soldier) break;
            // Must be tested before the room shrinks. With room 10 and an entry of 3 soldiers at
            // space 4, one fits (4 <= 10), so anyone is set; the whole entry needs 12, so the loop
            // ends without counting its time.
            anyone |= entry.count && soldier->Space <= room;
            room -= entry.count * soldier->Space;
            if (entry.count && room < 0) break;
            seconds = int(seconds + entry.time);
        }
    return {seconds, anyone};
}

bool BarracksAllBuyAlertFrame::isCanShow() {
    m_barracks.clear();
    m_price = 0;
    int total = 0;
    for (const auto& [id, building] : GetMainPlayer()->GetBuildingList()) {
        if (!building->Is(Building_Barracks)) continue;
        const auto [seconds, anyone] = Finishable(*building);
        total += seconds;
        // Depends on anyone, not on seconds: a barracks whose first entry fits only in part is
        // listed although it adds no time.
        if (anyone) m_barracks.push_back({u16(id), {}});
    }
    // The price is asked once for the summed time. A total of 0 leaves it at 0 and makes the
    // method return false.
    if (total) m_price = my<Player_Wealth>()->SoldierTimeExchange(total);
    return total;
}

void BarracksAllBuyAlertFrame::_initUI() { Click("CanvasMain.SubMitCanvas", &BarracksAllBuyAlertFrame::_finish); }

void BarracksAllBuyAlertFrame::_setText() {
    SetTitle(GetTextInfo(1638));
    TextId("CanvasMain.TipLabel", 60539);
}

void BarracksAllBuyAlertFrame::_initData() {
    Price("CanvasMain.SubMitCanvas.NumLabel", m_price, GetMainPlayer()->GetCredit());
    CentreRow(Get<D_Canvas>("CanvasMain.SubMitCanvas"), 0);
}

// Credit equal to the price is enough. The form closes after a refusal as well.
void BarracksAllBuyAlertFrame::_finish() {
    if (!Refuse(GetMainPlayer()->GetCredit() < m_price, Phrase::TooLittleCredit)) SendBarracks();
    Close(true);
}

// The item lists are empty here and the last argument is true, whereas BarracksAllFrame::SendPlan
// passes false with soldiers listed for each barracks.
void BarracksAllBuyAlertFrame::SendBarracks() { RequestCreateSoldierBatch(m_barracks, true, true); }

void BarracksAllBuyAlertFrame::Close(bool animated) {
    BaseFrame::Close(animated);
    BarracksAllFrame::m_pThis->Close(true);
}
