#pragma once
#include "Classes/UI/HeroTalent/HeroRerollFrame.h"

struct SoulArmsBaseInfo;

// Draws a new skill for a soul arm.
class HeroSoulArmsSkillFrame : public HeroRerollFrame {
  public:
    static inline Single<HeroSoulArmsSkillFrame> m_pThis;
    HeroSoulArmsSkillFrame();
    virtual void Show(u16 arms, bool animated);  // ignored while the window is open
    u16 GetDrawn() const override;
    std::optional<Look> GetLook(u16 id) const override;

  private:
    using HeroRerollFrame::Show;
    void _initUI() override;
    void _beginData() override;
    void _showDetails(u16 id) override;
    void _onClickButtonInfo(D_Control* control) override;
    u16 _subject() const override { return m_arms; }
    u16 _held() const override;
    void _browse(int step) override;
    void _showSubject() override;
    void _drawCell(D_Canvas& panel, u16 id, bool isHeld) override;
    int _price() const override;
    std::vector<Outcome> _outcomes() const override;
    void _request(Request request) override;
    void _requestMany(const Run& run) override;
    HeroTalentAlertFrame* _popUp() const override;

    u16 m_arms = 0;
    std::vector<const SoulArmsBaseInfo*> m_all;  // the soul arms that the arrows lead through
};
