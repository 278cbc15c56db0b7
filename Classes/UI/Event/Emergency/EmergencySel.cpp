/*
 * Shows one cell for each grade a boss can have and sells the step to a higher one. It works on
 * its own copy of the boss, which EmergencyMain renews through Reflash once the server has
 * confirmed another grade. A tap on a price leads to the payment window, whose order ends in
 * callBoss; leaving without paying leads to the boss's screen.
 */
#include "Classes/UI/Event/Emergency/EmergencySel.h"

#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Event/Emergency/EmergencyLook.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/Event/Emergency/EmergencyRewardFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ResImage.h"

constexpr u8 Highest = 3;

void EmergencySel::Show(const EmergencyBossEvent& boss) {
    m_boss = boss;
    BaseFrame::Show();
}

// News of another boss must not replace the one being chosen for, and a hidden screen takes its
// copy anew in Show.
void EmergencySel::Reflash(const EmergencyBossEvent& boss) {
    if (!IsShow() || boss.boss != m_boss.boss) return;
    m_boss = boss;
    _fillAnew();
}

void EmergencySel::_initUI() {
    Click("Close", &EmergencySel::_leave);
    Click("Info.Img", ShowEmergencyRules);
}

void EmergencySel::_leave() {
    Close(false);
    EmergencyMain::m_pThis->Show(int(m_boss.boss));
}

void EmergencySel::_initData() {
    Listen(SecondPassed, &EmergencySel::_update);
    if (const T_Emergency* event = StaticDB::GetEmergency(TheEmergency)) TextId("T", event->TextID);
    auto* cells = Get<D_Canvas>("CanvasMain");
    cells->ForEach("A_%d", 1, Highest, [this](D_Canvas& cell, int grade) { _fillGrade(cell, u8(grade)); });
    PlaceRow(cells, Gaps_Around);
    // Shows the time at once instead of after the first second.
    _update(0);
}

void EmergencySel::_update(float) {
    const i64 left = TimeLeft(m_boss.end);
    Visible("Time", left > 0);
    Text("Time", FormatTimeWith2Unit(u32(left), false));
}

void EmergencySel::_fillGrade(D_Canvas& cell, u8 grade) {
    const T_EmergencyItem* item = StaticDB::GetEmergencyItem(TheEmergency, grade);
    const T_HeroInfo* hero = item ? StaticDB::GetHeroInfo(item->MonsterID) : nullptr;
    // A grade without an item or a hero has no cell, nor has one below the boss's lowest: with
    // lowestGrade 2, only cells 2 and 3 appear. Past the return below, item and hero are both
    // known to be there.
    cell.setVisible(hero && grade >= m_boss.lowestGrade);
    if (!cell.isVisible()) return;
    if (const T_Emergency* event = StaticDB::GetEmergency(TheEmergency)) cell.TextId("Name", event->TextID);
    cell.Image("c", "ui/res/Emergency/b_0%d.png", grade);
    cell.Image("b", "ui/res/Emergency/b_%d.png", grade);
    cell.Image("Box_1.a", GetHeroHolyBkg(grade));
    cell.Click("Box_1", [item] { EmergencyRewardFrame::m_pThis->Show(item); });
    auto& reward = *cell.Get<D_ItemNewCanvas>("Box_2");
    reward.SetTypeResInfoBig(item->Reward3, false);
    ShowGiftsOnTap(*this, reward);
    ShowEmergencyBoss(*this, FormatText("CanvasMain.A_%d.Img", {grade}), *hero);

    // For a boss of grade 2, cell 1 has no button, cell 2 shows B2 as the chosen one, and cell 3
    // shows B1 with the price and can be tapped. A grade can't be lowered here.
    const bool isChosen = m_boss.grade == grade, canRise = m_boss.grade < grade;
    cell.Visible({{"Btn", isChosen || canRise}, {"Btn.B1", canRise}, {"Btn.B2", isChosen}});
    cell.Enable("Btn", canRise);
    if (!canRise) return;
    const u16 resource = RewardTypeChangeResType(item->Cost.kind);
    cell.Get<D_ResImage>("Btn.B1.Res.Img")->SetResID(resource);
    cell.Price("Btn.B1.Res.Num", item->Cost.amount, GetResNumByResType(resource, false));
    cell.Click("Btn", [this, item] { _raise(*item); });
}

// What the player has now decides whether he can pay, not what he had when the price was shown.
void EmergencySel::_raise(const T_EmergencyItem& item) {
    const int resource = RewardTypeChangeResType(item.Cost.kind), amount = item.Cost.amount;
    // The parameters must keep this order, as callBoss reads the boss from place 1 and the grade
    // from place 2. It also closes this screen, which is passed as the caller.
    if (IsPlayerResEnough(u16(resource), u32(amount)))
        return PayAlertFrame::m_pThis->DoPay(Pay_Resource, amount, PayAlert_CallEmergencyBoss,
                                             {resource, int(m_boss.boss), item.Type}, this);
    if (resource == ResourceType::Diamonds) AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    if (resource == ResourceType::Credit) AlertFrame::m_pThis->Show(Alert_NoCredit, true);
}
