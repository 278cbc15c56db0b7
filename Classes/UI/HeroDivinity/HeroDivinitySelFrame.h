#pragma once
#include "Classes/Logic/Hero/Player_Divinity.h"
#include "Classes/UI/Common/FormBase.h"

// Casts a new effect for a slot. The player takes the effect, or casts again.
class HeroDivinitySelFrame : public FormBase {
  public:
    static inline Single<HeroDivinitySelFrame> m_pThis;
    HeroDivinitySelFrame() : FormBase("HeroDivinitySelFrame.xml", Frame_Centred) {}
    virtual void Show(Hero* hero, u8 tier, u8 slot);  // slot: from 1

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _refreshBtn();
    void _fillEffect(const char* path, MsgHeroDivinityInfo::Effect held);
    void _cast();
    void _requestCast();
    void _divinityOperate(MSG_RESP_DIVINITY_OPERATE* message);
    void _glow(const char* path, std::function<void()> then);
    MsgHeroDivinityInfo::Tier _held() const;

    Hero* m_hero = nullptr;
    u8 m_tier = 1, m_slot = 1;
};
