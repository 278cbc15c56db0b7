#pragma once
#include "Classes/DBC/Phrase.h"
#include "Classes/UI/Common/FormBase.h"

// Topics of the window for rules and rewards.
enum E_EventHelpType : int {
    EventHelp_HeroTrial = 1,
    EventHelp_DefensiveBattle = 2,
    EventHelp_BestOfThree = 3,
    EventHelp_TeamDungeon = 4,
    EventHelp_TeamDefence = 5,
    EventHelp_WishingWell = 6,
    EventHelp_Championship = 7,
    EventHelp_Racing = 9,
    EventHelp_MultiBattle = 11,
    EventHelp_AllianceBoss = 12,
    EventHelp_HolyFire = 13,
    EventHelp_AllianceBattle = 14,
};

// The rules of an event or a battle mode, and its rewards.
class EventHelpFrame : public FormBase {
  public:
    static inline Single<EventHelpFrame> m_pThis;
    EventHelpFrame() : FormBase("EventHelpNew.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(BaseFrame* caller, E_EventHelpType type);
    // Ids of texts; 0: the usual heading.
    void ShowCustom(int rules, int rewards, int rulesHeading, int rewardsHeading, int title, bool animated);

  private:
    struct Texts {  // ids
        int rules = 0, rewards = 0;
        int rulesHeading = Phrase::HowItWorks, rewardsHeading = Phrase::Rewards;
        int title = Phrase::Help;
    };
    static Texts _textsOf(E_EventHelpType type);
    void _initData() override;
    Texts m_texts;
};
