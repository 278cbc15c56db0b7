/*
 * Declares the main screen's concrete look on top of MainUIStyleBaseFrame, which drives it through
 * the overrides: the base class decides when something is refreshed, and this class decides how it
 * appears in its layout. Two pieces of state live in the controls instead of in fields. The
 * arrow's visible picture tells whether the list of events is folded, and the left column's tag
 * holds its resting height.
 */
#pragma once
#include "Classes/Logic/Payment/SnatchGiftBag.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

class D_Label;
struct T_GuideHelpInfo;

// The buttons, counters and panels over the home city, in the only style.
class MainUIStyle1 : public MainUIStyleBaseFrame {
  public:
    MainUIStyle1() : MainUIStyleBaseFrame("MainUIStyle1.xml") {}
    void InitShow() override;
    void ResetAll() override;
    void Update(float seconds) override;
    void ActivitiesButtonRefresh() override;
    void PushChat(const std::vector<MAIN_CHAT_ITEM>* lines, bool all) override;

  private:
    void _initUI() override;
    void _addListeners() override;

    // ---- buttons
    void _onClickMap() override;
    // Also takes null, which can only fold the list.
    void _onClickArrowsBtn(D_Control* button) override;
    void _onClickButtonConsortia();
    void _onClickButtonMoreButtons();
    void _onClickButtonQuickActivity();
    // The seconds are those left until the event's end, counted from now.
    void _setQuickActivityCD(u8 activity, u32 seconds);
    void _refreshQuickActivity();
    void _setChatCenterView(bool show) override;
    void _refreshSnatchGift(bool isShown);
    void _getSnatchGift(const T_SnatchGiftBag& taken);
    void _hideSnatchGift();
    void _resetLeftBottomButtonsPosition(int kind, float direction, int height);

    // ---- glowing entries: the day's first tap ends the glow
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
    void _refreshNewActivityEx() override;
    void _changeDownloadButton() override;
    void _playNobilityEffect(bool play) override;
    void _setShopNum(u32 count, bool) override;

    // ---- events with limited time
    void _initListBoxLimitActivities();
    // The rows are passed by value because folding cuts the list to one.
    void _showActivitiesCanvas(std::vector<const T_GuideHelpInfo*> rows, bool folded);
    void _refreshActivitiesTime() override;
    // Uses the label's visibility as its memory of whether a countdown was running.
    void _refreshActivitiesTimeLabel(D_Label& label, int function);
    void _fillActivity(D_Canvas& cell, const T_GuideHelpInfo* row);
    void _updateActivity(D_Canvas& cell, const T_GuideHelpInfo* row);
    bool _clickActivity(const T_GuideHelpInfo* row);

    // Set by PushChat, sent when the button is tapped, and compared when a gift is reported as
    // taken.
    T_SnatchGiftBag m_snatchGift;  // the offer of the gift bag's button
    D_ListBox_Binder<const T_GuideHelpInfo*> m_activities;
    // Measured once from the layout, before the panel is first resized. All later heights are
    // worked out from it.
    int m_activitiesHeight = 0;  // height of the panel with a single row
    // Set while cells are being updated and handled at the end of Update, because rebuilding the
    // list at once would replace the cells in use.
    bool m_activitiesChanged = false;
};
