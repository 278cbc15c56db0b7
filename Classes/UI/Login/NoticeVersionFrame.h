#pragma once
#include "Classes/UI/Common/BaseFrameTip.h"

// Agreements that the player has to accept: changed terms in the city, the terms and the privacy policy while the game
// loads, or agreements of the platform before the login.
class NoticeVersionFrame : public BaseFrameTip {
  public:
    static inline Single<NoticeVersionFrame> m_pThis;
    NoticeVersionFrame() : BaseFrameTip("NoticeVersionNew.xml", Frame_Centred) {}
    void setEUProtocol(bool known, bool needed);  // needed: the player has to agree expressly
    bool checkShow();                             // while loading; false: the player still has to accept something
    // agreements: "name+address;name+address", of which two are shown
    void checkShowEUNormal(const std::string& title, const std::string& content, const std::string& button,
                           const std::string& agreements);

  private:
    enum Face { Face_Notice, Face_Privacy, Face_Agreements };
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _showFace(Face face);
    void refreshView();
    void _refreshAllAgreementState();
    void _toggle();
    void _confirm();
    void _onClickAgree();

    bool m_isKnown = false, m_isNeeded = false, m_agreed = false;
    float m_firstLinkEnd = 0;
};
