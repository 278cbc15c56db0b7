/*
 * Picks the text ids for a help window and writes them into its two parts, rules and rewards. A
 * topic takes its ids from a table, while ShowCustom gets them from the caller. Both fill m_texts
 * before they show the window, because _initData takes everything from there.
 */
#include "Classes/UI/Common/EventHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/Lottery/Player_WishingWell.h"
#include "uitoolkit/D_Control.h"

EventHelpFrame::Texts EventHelpFrame::_textsOf(E_EventHelpType type) {
    // The value of the type is the index, so a new topic's row must stand at its number. Fields
    // that a row leaves out keep the defaults of Texts: {117035, 117036} has the usual headings
    // and title.
    static constexpr Texts ByType[] = {
        {0, 0},
        {34729, 34736},
        {34730, 34737},
        {34731, 34738},
        {34732, 34739},
        {34733, 34739},
        {116008, 116004, Phrase::Rules, 116007},
        {117035, 117036},
        {34819, 34820},
        {34843, 34844, Phrase::Rules, 34847},
        {121004, 121005},
        {124003, 124004},
        {36514, 36515, Phrase::HowItWorks, Phrase::Rewards, Phrase::Rules},
        {36257, 36258, Phrase::HowItWorks, Phrase::Rewards, Phrase::Rules},
        {34596, 34597, Phrase::HowItWorks, Phrase::Rewards, Phrase::Rules},
        {128015, 128016},
        {127002, 127027},
    };
    // The table has rows 0 to 16; a type of -1 or 17 gets row 0, whose text ids are 0.
    Texts texts = ByType[type >= 0 && size_t(type) < std::size(ByType) ? type : 0];
    // The well's current reward text replaces the one in the table; 0 leaves 116004 in place.
    const int theme = type == EventHelp_WishingWell ? my<Player_WishingWell>()->GetWishingWellRewardText() : 0;
    if (theme) texts.rewards = theme;
    return texts;
}

void EventHelpFrame::Show(BaseFrame*, E_EventHelpType type) {
    m_texts = _textsOf(type);
    Show(true);
}

void EventHelpFrame::ShowCustom(int rules, int rewards, int rulesHeading, int rewardsHeading, int title,
                                bool animated) {
    // Supplies the defaults for headings and title that come as 0; rules and rewards are taken as
    // they are.
    const Texts usual;
    m_texts = {rules, rewards, rulesHeading ? rulesHeading : usual.rulesHeading,
               rewardsHeading ? rewardsHeading : usual.rewardsHeading, title ? title : usual.title};
    Show(animated);
}

void EventHelpFrame::_initData() {
    TextId("HelpCanvs.LabelTitle", m_texts.title);
    // The explicit std::string sets the type for both pairs. With a bare literal, part +
    // "LabelTip" would add two pointers and not compile.
    for (const auto& [part, text] : {std::pair(std::string("HelpCanvs.RuleCanvs."), m_texts.rules),
                                     {"HelpCanvs.RewardIntroCanvs.", m_texts.rewards}}) {
        ScrollText(part + "LabelTip", GetTextInfo(text));
        for (const char* arrow : {"UpSignImg", "DownSignImg"})  // they only tell that there is more
            if (D_Control* sign = GetControl(part + arrow)) sign->SetTouchEnable(false);
    }
    TextId("HelpCanvs.RuleCanvs.SelectNameLabel", m_texts.rulesHeading);
    TextId("HelpCanvs.RewardIntroCanvs.SelectNameLabel", m_texts.rewardsHeading);
}
