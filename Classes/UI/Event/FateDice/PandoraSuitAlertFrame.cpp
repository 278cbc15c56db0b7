/*
 * Shows one step of a suit's bonuses and lets two buttons move to its neighbours. Show stores the
 * suit before the frame opens, and _turn replaces it and fills the labels again through _refresh.
 */
#include "Classes/UI/Event/FateDice/PandoraSuitAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Tools/ToastFor.h"

constexpr int Highest = 3;

void PandoraSuitAlertFrame::Show(const T_PandoraSuit* suit, bool animated) {
    m_suit = suit;
    AlertSimpleFrame::Show(animated);
}

void PandoraSuitAlertFrame::_initUI() {
    Click("#ButtonPre", [this] { _turn(-1); });
    Click("#ButtonNext", [this] { _turn(1); });
}

void PandoraSuitAlertFrame::_initData() {
    SetButtonOKVisible(false);
    _refresh();
}

void PandoraSuitAlertFrame::_refresh() {
    if (!m_suit) return;
    Grey("#ButtonPre", m_suit->Suit < 2);
    Grey("#ButtonNext", m_suit->Suit >= Highest);
    TextId("#LabelLevel", Phrase::Lv, m_suit->Suit);
    SetTitleId(m_suit->NameId);
    ScrollText("#LabelContent", GetTextInfo(m_suit->ExplainId));
    Visible("#LabelContent");  // each opening hides it
}

void PandoraSuitAlertFrame::_turn(int step) {
    constexpr int NoOther = 34845;
    if (!m_suit) return;
    // At either end the clamp gives back the present number: step 3 plus 1 stays 3. That counts as
    // no other step, as does a missing table entry for the same Pieces, and m_suit stays
    // unchanged.
    const int number = std::clamp(m_suit->Suit + step, 1, Highest);
    const T_PandoraSuit* other = StaticDB::GetPandoraSuitByNum(number, m_suit->Pieces);
    if (Refuse(number == m_suit->Suit || !other, NoOther)) return;
    m_suit = other;
    _refresh();
}
