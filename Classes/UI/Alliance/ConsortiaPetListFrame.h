#pragma once
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Pet eggs that the alliance's members help to hatch: the user's own above, theirs below.
class ConsortiaPetListFrame : public FormBase {
  public:
    static inline Single<ConsortiaPetListFrame> m_pThis;
    ConsortiaPetListFrame() : FormBase("ConsortiaPetList.xml", Frame_Centred) {}
    void RespHelpInfoList(MSG_RESP_PET_EGG_SPEEDHELPINFO* message);
    void RespRespPetEggPublishSpeedHelp(MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP* message);  // another one asks
    void RespPetEggSpeedHelp(MSG_RESP_PET_EGG_SELFHELPSPEED* message);                 // the user has helped
    void RespPetEggOtherSpeedHelp(MSG_RESP_PET_EGG_HELPSPEED* message);                // he was helped
    void Update(float seconds);
    void RefreshHatchInfo();

  private:
    using Egg = ConsortiaPetEggHelpInfo;
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _showPage(int page);
    void _refreshOwn();
    void _fillHelps(D_Canvas& canvas, const Egg& egg);
    void _fill(D_Canvas& cell, int index);
    void _publish();
    bool _canHelpAny() const;

    std::vector<Egg> m_eggs;
    Egg m_own{};
    int m_page = 0;
    bool m_isListed = false;       // all eggs have been told
    D_ListBox_Binder<int> m_rows;  // the places of the page's eggs
};
