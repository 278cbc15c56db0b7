#pragma once
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;
class Goblin;

// Goblins with an offer: the player sends them to work, can end their wait with starlight, and takes what they found.
class GoblinEventFrame : public FormBase {
  public:
    static inline Single<GoblinEventFrame> m_pThis;
    GoblinEventFrame() : FormBase("GoblinEventFrame.xml", Frame_Centred) {}

    // ---- called by the player's model
    void Updata(float) { RefreshGoblinEvent(); }
    void RefreshGoblinEvent();
    void CreateGoblinEvent();  // a goblin has gone

    // ---- called after a payment
    void GoblinEventSpeed();
    void GoblinEventDouble();

  private:
    void _initUI() override;
    void _initData() override;
    std::vector<Goblin*> _sortGoblinEvent() const;
    void _showGoblin(D_Canvas& row, const Goblin& goblin);
    void _speed(const Goblin& goblin);
    void _receive(const Goblin& goblin, u8 times);

    int m_slot = -1;  // of the goblin whose button was tapped
    u8 m_times = 1;
};
