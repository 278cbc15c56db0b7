#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "localdata/LocalFile.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_LangInfo;

// The settings, a tab for each page: the account, sound and pictures, the language, and the notices of the device.
class SettingNewFrame : public FormBase2 {
  public:
    static inline Single<SettingNewFrame> m_pThis;
    SettingNewFrame() : FormBase2("SettingNewFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    // ---- called by the platform
    void SetQSRRedState(bool red);  // red: the support has answered a ticket
    bool GetSettingAllRedState() const { return s_hasAnswer; }
    void RefreshAccount(int agreements, const std::string& caption);

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _onClickTab(D_Control* tab);
    bool _isShown(const char* page);

    // ---- sound and pictures
    void _initBasic();
    void _refreshBasic();
    void _chooseQuality(int quality);

    void _fillLanguage(D_Canvas& cell, const T_LangInfo* language);
    void _chooseLanguage(const T_LangInfo* language);
    void _fillPush(D_Canvas& cell, const PushConfigInfo& kind);

    // ---- the account
    void _initAccount();
    void _setAccountText();
    void _refreshAccount();
    void _refreshButtonBind();
    void _refreshLinks();

    static inline bool s_hasAnswer = false;  // the application layer may tell it before the login
    int m_agreements = 0;  // 1: the consent window shows the agreements; 2: there are none
    D_ListBox_Binder<const T_LangInfo*> m_languages;
    D_ListBox_Binder<PushConfigInfo> m_pushes;
};
