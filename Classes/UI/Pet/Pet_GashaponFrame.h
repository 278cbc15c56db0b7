#pragma once
#include "Classes/UI/Common/BaseFrameTip.h"

union MSG_RESP_PET_GASHAPON;

// The drum from which the player draws pets' eggs.
class Pet_GashaponFrame : public BaseFrameTip {
  public:
    static inline Single<Pet_GashaponFrame> m_pThis;
    Pet_GashaponFrame() : BaseFrameTip("Pet_Gashapon.xml", Frame_Centred) {}
    void Close(bool animated) override;
    void Refresh();
    void RespPetGashapon(const MSG_RESP_PET_GASHAPON* message);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _updateDraws();
    void _updateEggNum();
    void _draw();
    void _closeDoor();
    void _playDoor(int kind);
    void _playEnd(int);
    void _showHelp();
    void _hideHelp();
    void _scrollHelp(bool down);
    void _fillCredit(int credit);

    bool m_knowsEggs = false;  // false: the next news of the eggs shows at once, not when the next one has fallen
};
