#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

class Building;

// Makes spells.
class PropRoomFrame : public BaseFrame {
  public:
    static inline Single<PropRoomFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Building*) { Unbuilt("PropRoomFrame::Show"); }
    void FastMagicSupply() { Unbuilt("PropRoomFrame::FastMagicSupply"); }
};
