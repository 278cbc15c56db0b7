#include "Classes/UI/Common/EventHelpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/Player_WishingWell.h"

namespace {

constexpr int RulesHeading = 34599, RewardsHeading = 60303;

struct Texts {
    int rules, rewards;
    int rulesHeading = RulesHeading, rewardsHeading = RewardsHeading;
    int title = 1706;
};
constexpr Texts ByType[] = {
    {0, 0},
    {34729, 34736},
    {34730, 34737},
    {34731, 34738},
    {34732, 34739},
    {34733, 34739},
    {116008, 116004, 34598, 116007},
    {117035, 117036},
    {34819, 34820},
    {34843, 34844, 34598, 34847},
    {121004, 121005},
    {124003, 124004},
    {36514, 36515, RulesHeading, RewardsHeading, 34598},
    {36257, 36258, RulesHeading, RewardsHeading, 34598},
    {34596, 34597, RulesHeading, RewardsHeading, 34598},
    {128015, 128016},
    {127002, 127027},
};

const Texts& textsOf(int type) { return ByType[type >= 0 && size_t(type) < std::size(ByType) ? type : 0]; }

}  // namespace

void EventHelpFrame::Show(BaseFrame*, E_EventHelpType type) {
    m_type = type;
    Show(true);
}

void EventHelpFrame::ShowCustom(int rules, int rewards, int rulesHeading, int rewardsHeading, int title,
                                bool animated) {
    Show(animated);
    TextId("HelpCanvs.LabelTitle", title ? title : 1706);
    _fill(rules, rewards, rulesHeading ? rulesHeading : RulesHeading, rewardsHeading ? rewardsHeading : RewardsHeading);
}

void EventHelpFrame::_initData() {
    FormBase::_initData();
    const Texts& texts = textsOf(m_type);
    const int theme = m_type == EventHelp_WishingWell ? my<Player_WishingWell>()->GetWishingWellRewardText() : 0;
    TextId("HelpCanvs.LabelTitle", texts.title);
    _fill(texts.rules, theme ? theme : texts.rewards, texts.rulesHeading, texts.rewardsHeading);
}

void EventHelpFrame::_fill(int rules, int rewards, int rulesHeading, int rewardsHeading) {
    ScrollText("HelpCanvs.RuleCanvs.LabelTip", GetTextInfo(rules));
    ScrollText("HelpCanvs.RewardIntroCanvs.LabelTip", GetTextInfo(rewards));
    TextId("HelpCanvs.RuleCanvs.SelectNameLabel", rulesHeading);
    TextId("HelpCanvs.RewardIntroCanvs.SelectNameLabel", rewardsHeading);
}
