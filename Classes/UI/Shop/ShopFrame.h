#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

struct T_SceneSkin {
    i32 audio;
};
enum E_UpdatePlayerType : int;

// The main shop.
class ShopFrame : public BaseFrame {
  public:
    static inline Single<ShopFrame> m_pThis;
    const T_SceneSkin* GetSceneSkinData(int) { return Unbuilt("ShopFrame::GetSceneSkinData"); }
    void LoadConfig() { Unbuilt("ShopFrame::LoadConfig"); }
    void RefreshAll() { Unbuilt("ShopFrame::RefreshAll"); }
    void Update(float) { Unbuilt("ShopFrame::Update"); }
    void UpdatePlayerInfoData(E_UpdatePlayerType, bool) { Unbuilt("ShopFrame::UpdatePlayerInfoData"); }
    void RefreshBuildNum(bool) { Unbuilt("ShopFrame::RefreshBuildNum"); }
    bool IsRelatedBuilding(u16) { return Unbuilt("ShopFrame::IsRelatedBuilding"); }
};
