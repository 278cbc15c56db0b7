#pragma once
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/UI/Common/FormBase2.h"

// Asks for the player's consent to analytics: before the first login, and when he opens this window in the settings.
// The platform supplies all texts.
class CMPProtocolFrame : public FormBase2 {
  public:
    static inline Single<CMPProtocolFrame> m_pThis;
    CMPProtocolFrame() : FormBase2("CMPProtocolFrame.xml", Frame_Centred) {}
    // texts: refuse, accept all, sign, more, options, agreement labels, title, content
    void showOnGameEnter(const std::array<std::string, 8>& texts);
    void showOnSettingView();

  private:
    enum View { View_Entry, View_More, View_Settings };
    void _initUI() override;
    void _initData() override;
    void _showView(View view);
    void _setOptionsText();
    void _setAgreementText();
    void _setAgreed(bool agreed);
    void _acceptAll();
    void _sign(bool agreed);
    void _save(bool agreed);

    ConsentTexts m_texts;
    bool m_isSettings = false, m_agreed = false;
    std::string m_optionsPage;
    float m_groundY = 0, m_linksY = 0;  // where the layout placed the controls
};
