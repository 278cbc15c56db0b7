#pragma once
#include "Classes/Logic/SnatchGiftBag.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "engine/Log.h"

// The one style there is.
class MainUIStyle1 : public MainUIStyleBaseFrame {
  public:
    MainUIStyle1() : MainUIStyleBaseFrame("MainUIStyle1.xml") {}
    void InitShow() override;
    void ResetAll() override;
    void ActivitiesButtonRefresh() override { Unbuilt("MainUIStyle1::ActivitiesButtonRefresh"); }
    void PushChat(const std::vector<MAIN_CHAT_ITEM>*, bool) override { Unbuilt("MainUIStyle1::PushChat"); }

  private:
    void _initUI() override;
    void _addListeners() override;

    // ---- buttons
    void _onClickMap() override;
    void _onClickArrowsBtn(D_Control* button) override;
    void _onClickButtonConsortia();
    void _setChatCenterView(bool) override { Unbuilt("MainUIStyle1::_setChatCenterView"); }
    void _refreshSnatchGift(bool isShown);
    void _getSnatchGift(const T_SnatchGiftBag& taken);
    void _hideSnatchGift();
    void _resetLeftBottomButtonsPosition(int kind, float direction, int height);

    // ---- the day's first tap on an entry ends its glow
    void _initButtonClickTodayDatas();
    bool _isButtonClickedToday(int tag) override;
    void _setButtonClickedToday(int tag) override;

    // ---- entries
    void _refreshUISetPos() override;
    void _refreshGlow(const char* path) override;
    void _refreshHiddenBtnCanvasTip(bool worldBoss) override;
    void _refreshBagRedTips() override;
    void _refreshHeroManual() override;
    void _refreshBPBtnTip() override;
    void _refreshAvatarRedTips();
    void _refreshButtonConsortia();
    void _refreshFundRedTips();
    void _refreshActivitiesTime() override { Unbuilt("MainUIStyle1::_refreshActivitiesTime"); }
    void _changeDownloadButton() override;
    void _playNobilityEffect(bool play) override;
    void _setShopNum(u32 count, bool) override;

    T_SnatchGiftBag m_snatchGift;  // offered by its button
};
