#pragma once
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/PageBar.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Pets' eggs that members of the alliance help to hatch: the player's eggs above, the others' below.
class ConsortiaPetListFrame : public FormBase {
  public:
    static inline Single<ConsortiaPetListFrame> m_pThis;
    ConsortiaPetListFrame() : FormBase("ConsortiaPetList.xml", Frame_Centred) {}
    void RespHelpInfoList(MSG_RESP_PET_EGG_SPEEDHELPINFO* message);
    void RespRespPetEggPublishSpeedHelp(MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP* message);  // another egg needs help
    void RespPetEggSpeedHelp(MSG_RESP_PET_EGG_SELFHELPSPEED* message);                 // the player has helped
    void RespPetEggOtherSpeedHelp(MSG_RESP_PET_EGG_HELPSPEED* message);                // a member has helped the player
    void Update(float seconds);
    void RefreshHatchInfo();

  private:
    using Egg = ConsortiaPetEggHelpInfo;
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _showPage(int page);
    void _takeOwn();
    void _refreshOwn();
    void _fillHelps(D_Canvas& canvas, const Egg& egg);
    void _fill(D_Canvas& cell, int index);
    void _publish();
    bool _canHelpAny() const;

    std::vector<Egg> m_eggs;
    Egg m_own{};
    int m_hatching = -1;  // the place of that egg in the nest; -1: none hatches
    PageBar m_pages;
    int m_page = 0;
    bool m_isListed = false;       // the server has sent all eggs
    D_ListBox_Binder<int> m_rows;  // places of the eggs in m_eggs
};
