/*
 * Sells spells by the piece while the battle is paused. A click on a tab chooses the spell,
 * _refresh works out how many can be bought, and _showPrice stores the picked number and shows
 * what it costs. _buy passes that number on to the payment. News of the journey leads back to
 * _refresh, so the counts follow a purchase.
 */
#include "Classes/UI/Journey/EndlessJourneyMagicFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EndlessMagic.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"

// Places run from 0 to 3, while the table and the tags of the tabs count from 1.
constexpr int Spells = 4;

static const MSG_RESP_GCS_EL_INFO& info() { return my<Player_Journey>()->GetInfo(); }
static int held(int place) { return info().spells[size_t(place)]; }

void EndlessJourneyMagicFrame::Show(int place) {
    m_place = std::clamp(place, 0, Spells - 1);
    // An open form only takes the new place and does not start anew.
    if (!IsShow()) Show(true);
}

void EndlessJourneyMagicFrame::_initUI() {
    constexpr int Rule = 182102;
    Get<D_NumPickerCanvas>("#NumPicker")->SetCallback([this](int count) { _showPrice(count); });
    _bindTabClick("#CanvasList", [this](D_Control* tab) {
        m_place = tab->getTag() - 1;
        // A number picked for one spell must not carry over to the next.
        m_count = 1;
        _refresh();
    });
    ForEach("#CanvasList.Magic%d", 0, Spells - 1, [](D_Canvas& tab, int place) {
        tab.setTag(place + 1);
        if (const T_EndlessMagic* spell = StaticDB::GetEndlessMagic(place + 1))
            tab.Image("ImageIcon", "icon/EndlessMagic/" + spell->Icon);
    });
    Click("#BtnBuy", &EndlessJourneyMagicFrame::_buy);
    Click("#BtnTip", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Rule); });
}

void EndlessJourneyMagicFrame::_initData() {
    Listen(JourneyChanged, &EndlessJourneyMagicFrame::_refresh);
    m_pause.Begin();
    // The click runs the tab's callback, which sets the place and fills the form, so no separate
    // _refresh is needed.
    _triggerTabClick(FormatText("#CanvasList.Magic%d", {m_place}));
}

void EndlessJourneyMagicFrame::_doClose() {
    FormBase2::_doClose();
    // Ends the pause that _initData began; without this the battle would go on waiting after the
    // form has closed.
    m_pause.End();
}

// The number is limited by what the player can pay and hold. It begins anew when he has bought some.
void EndlessJourneyMagicFrame::_refresh() {
    constexpr int MostAtOnce = 99;
    const T_EndlessMagic* spell = StaticDB::GetEndlessMagic(m_place + 1);
    if (!spell) return;
    // A price of 0 must not be divided by; the clamp below then still allows one.
    const int affordable = spell->Price ? int(GetMainPlayer()->GetDiamond()) / spell->Price : 0;
    const int room = my<Player_Journey>()->GetSpellRoom(m_place + 1);
    TextId("#LabelSkillName", spell->NameID);
    TextId("#LabelDes", spell->TextID);
    ForEach("#CanvasList.Magic%d", 0, Spells - 1,
            [](D_Canvas& tab, int place) { tab.Text("LabelNum", "%d", held(place)); });
    // With 250 diamonds, a price of 100 and room for 5, the most is 2. With 50 diamonds it is
    // still 1, so that the price stays visible, but without room it is 0.
    const int most = std::min(std::clamp(affordable, 1, MostAtOnce), room);
    // If the held number differs from the last one seen, the count goes back to 1: after buying 3
    // with 2 held, m_held turns from 2 to 5. Otherwise the picked number is kept.
    const int had = std::exchange(m_held, held(m_place)), count = m_held == had ? m_count : 1;
    _showPrice(int(Get<D_NumPickerCanvas>("#NumPicker")->SetPicker(u32(most), u32(count), 1)));
}

void EndlessJourneyMagicFrame::_showPrice(int count) {
    const T_EndlessMagic* spell = StaticDB::GetEndlessMagic(m_place + 1);
    m_count = count;
    // At a count of 0 the price of a single spell is shown, while the button below is disabled.
    if (spell) Price("#BtnBuy.LabelNum", i64{spell->Price} * std::max(count, 1), GetMainPlayer()->GetDiamond());
    Enable("#BtnBuy", !info().closed && count);
}

void EndlessJourneyMagicFrame::_buy() {
    constexpr int TooLittle = 26;
    const T_EndlessMagic* spell = StaticDB::GetEndlessMagic(m_place + 1);
    if (!spell) return;
    const int price = spell->Price * m_count;
    const bool isInBattle = TowerDefenseMainFrame::m_pThis->battle.IsFighting();
    // During a battle too few diamonds end in a message here; at other times the order goes on to
    // the payment alert.
    if (Refuse(isInBattle && GetMainPlayer()->GetDiamond() < price, TooLittle)) return;
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyEndlessSpell, {spell->ID, m_count});
}
