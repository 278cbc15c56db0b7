/*
 * Shows the rules and rewards of the welfare page that Show was given, and returns to the calling
 * form when its back image is tapped.
 */
#include "Classes/UI/Alliance/ConsortiaWelfareHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"

void ConsortiaWelfareHelpFrame::Show(FormBase* caller, E_ConsortiaWelfareHouseFrameTab page) {
    m_caller = caller;
    m_page = page;
    FormBase::Show(true);
}

void ConsortiaWelfareHelpFrame::_initUI() {
    Click("BackImg", [this] {
        Close(false);
        // The caller is forgotten before it is shown, so each Show brings it back once at most;
        // without a caller the form just closes.
        if (FormBase* caller = std::exchange(m_caller, nullptr)) caller->ShowFrame();
    });
}

void ConsortiaWelfareHelpFrame::_setText() {
    SetTitle(GetTextInfo(Phrase::Rules));
    TextId("HelpCanvs.RuleCanvs.SelectNameLabel", Phrase::HowItWorks);
    TextId("HelpCanvs.RewardIntroCanvs.SelectNameLabel", Phrase::Rewards);
}

void ConsortiaWelfareHelpFrame::_initData() {
    struct Texts {
        int rules, rewards;
    };
    constexpr Texts Chests{115045, 115046}, RedPackets{115047, 115048}, Salary{115072, 115073};
    // A page other than chests or salary, WelfareHouse_None included, gets the texts about red
    // packets.
    const Texts& texts = m_page == WelfareHouse_Chests ? Chests : m_page == WelfareHouse_Salary ? Salary : RedPackets;
    ScrollText("HelpCanvs.RuleCanvs.LabelTip", GetTextInfo(texts.rules));
    ScrollText("HelpCanvs.RewardIntroCanvs.LabelTip", GetTextInfo(texts.rewards));
}
