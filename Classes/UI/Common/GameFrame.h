#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What a red dot of the main screen counts.
enum E_GameFrame_TipType : int {};

// The main screen over the home city.
class GameFrame : public BaseFrame {
  public:
    static inline Single<GameFrame> m_pThis;
    GameFrame() : BaseFrame("main.xml") {}
    void Update(float) { Unbuilt("GameFrame::Update"); }
    bool IsRefreshTipBtnShow() { return Unbuilt("GameFrame::IsRefreshTipBtnShow"); }
    void Server_RespFunctionState(const char*) { Unbuilt("GameFrame::Server_RespFunctionState"); }
};
