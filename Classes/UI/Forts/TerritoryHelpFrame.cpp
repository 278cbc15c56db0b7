/*
 * Shows two texts, rules and rewards; Show keeps the form that opened it, and BackImg closes this
 * one and brings that form back.
 */
#include "Classes/UI/Forts/TerritoryHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"

void TerritoryHelpFrame::Show(FormBase* returnTo) {
    m_returnTo = returnTo;
    FormBase::Show(true);
    Visible("BackImg", returnTo);
}

void TerritoryHelpFrame::_initUI() {
    Click("BackImg", [this] {
        if (!m_returnTo) return;
        Close(true);
        // Clearing the pointer in the same step makes a second click stop at the check above.
        std::exchange(m_returnTo, nullptr)->ShowFrame();
    });
}

void TerritoryHelpFrame::_setText() {
    SetTitle(GetTextInfo(Phrase::Rules));
    TextId("HelpCanvs.RuleCanvs.SelectNameLabel", Phrase::HowItWorks);
    TextId("HelpCanvs.RewardIntroCanvs.SelectNameLabel", Phrase::Rewards);
    ScrollText("HelpCanvs.RuleCanvs.LabelTip", GetTextInfo(101025));
    ScrollText("HelpCanvs.RewardIntroCanvs.LabelTip", GetTextInfo(101026));
}
