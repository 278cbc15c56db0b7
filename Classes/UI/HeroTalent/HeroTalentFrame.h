#pragma once
#include "Classes/UI/HeroTalent/HeroRerollFrame.h"

class Hero;

// Draws a new talent for a hero: for starlight or an item, and from time to time free of charge.
class HeroTalentFrame : public HeroRerollFrame {
  public:
    static inline Single<HeroTalentFrame> m_pThis;
    HeroTalentFrame();
    virtual void Show(Hero* hero, bool animated);  // ignored while the window is open
    u16 GetDrawn() const override;
    std::optional<Look> GetLook(u16 id) const override;

  private:
    using HeroRerollFrame::Show;
    void _initUI() override;
    void _beginData() override;
    u16 _subject() const override;
    u16 _held() const override;
    void _browse(int step) override;
    void _showSubject() override;
    void _drawCell(D_Canvas& panel, u16 id, bool isHeld) override;
    int _price() const override;
    std::vector<Outcome> _outcomes() const override;
    void _request(Request request) override;
    void _requestMany(const Run& run) override;
    HeroTalentAlertFrame* _popUp() const override;
    bool _isFree() const override;
    bool _isAnswered() const override;
    void _showPrivilege(bool show) override;
    void _onTick() override;
    void _updateCountDown();

    Hero* m_hero = nullptr;
    int m_lastCountDown = 0;
};
