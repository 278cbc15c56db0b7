#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The forge.
class EquipForgeFrame : public BaseFrame {
  public:
    static inline Single<EquipForgeFrame> m_pThis;
    void Update(float) { Unbuilt("EquipForgeFrame::Update"); }
    void DoSelItem(int) { Unbuilt("EquipForgeFrame::DoSelItem"); }
    void SetNoAlert(int, bool) { Unbuilt("EquipForgeFrame::SetNoAlert"); }
};
