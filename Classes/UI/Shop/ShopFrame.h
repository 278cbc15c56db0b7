#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

struct T_SceneSkin {
    i32 audio;
};

// The main shop.
class ShopFrame : public BaseFrame {
  public:
    static inline Single<ShopFrame> m_pThis;
    const T_SceneSkin* GetSceneSkinData(int) { return Unbuilt("ShopFrame::GetSceneSkinData"); }
    void LoadConfig() { Unbuilt("ShopFrame::LoadConfig"); }
    void RefreshAll() { Unbuilt("ShopFrame::RefreshAll"); }
};
