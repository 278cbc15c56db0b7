#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

class HeroRerollFrame;
union MSG_RESP_REFRESHHEROTALENT2_SKIP;

// Follows a run of draws: the last result, the number of draws left, and whether the player wished for that result. The
// run ends with a result that he wished for, with the last draw, or when he stops it or closes the window.
class HeroTalentAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroTalentAlertFrame> m_pThis;
    HeroTalentAlertFrame() : AlertSimpleFrame("HeroTalentAlertFrame.xml") {}
    virtual void Show(HeroRerollFrame* screen, bool animated);
    void Close(bool animated) override;
    void Refresh();      // after a draw
    void ShowStopped();  // when the run has ended
    void Server_RespFreshTalentSkip(MSG_RESP_REFRESHHEROTALENT2_SKIP* message);

  protected:
    virtual int _title() const;
    virtual std::string _levelText(int level) const;
    HeroRerollFrame* m_screen = nullptr;

  private:
    using AlertSimpleFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _setStateStop(bool running);
    void _fill();
};
