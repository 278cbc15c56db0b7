#pragma once
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;

// The hatchery: eggs hatch in the nest one after the other, and eggs without a place lie below. A touch on an egg opens
// a pop-up with its details and buttons.
class PetHatcheryFrame : public FormBase {
  public:
    static inline Single<PetHatcheryFrame> m_pThis;
    PetHatcheryFrame() : FormBase("PetHatchery.xml", Frame_Centred) {}
    void Show() override;
    void Refresh();
    void RespUpdatePetEggInfo();
    void Update(float seconds);
    void RefreshAdsState();
    void RequestPetOpenEggByAds();

  private:
    static constexpr int Slots = 3, NoSlot = -1;
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _closeClickEvt(D_Control* control) override;

    // ---- places
    D_Canvas& _slot(int slot);
    void _updateHatchSlot(int slot);
    void _updateHatcheryingTime();
    void _playEggCompleteEffect(int slot);
    void _eggClickEvt(int slot);
    void _speedClickEvt(int slot);

    // ---- eggs without a place
    void _updateEggUI();
    void _updateEggBreathingTime(float seconds);
    void _eggTypeClickEvt(int kind);
    void _openCapsules();

    // ---- the pop-up
    void _initPopUI();
    void _showPopHatchInfo(int slot, int kind);
    void _hidePopHatchInfo();
    void _touchGround(const D_Control& ground);
    void _updatePopUI();
    void _updatePopInfoTime();
    int _getPopHatchTime() const;
    bool _hasVideos() const;
    D_Canvas& _popButton(const char* name);  // from the row of buttons in use
    void _hatch();
    void _openNow();

    int m_popSlot = NoSlot, m_popEggKind = 0;      // the pop-up's egg; slot -1: an egg without a place
    int m_videoSlot = NoSlot, m_videoEggKind = 0;  // the egg that opens after the video
    float m_breathTime = 0;                        // seconds until the next egg breathes
};
