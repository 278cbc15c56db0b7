#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Asks a new player for a name.
class CreateRoleFrame : public BaseFrame {
  public:
    static inline Single<CreateRoleFrame> m_pThis;
    void ReqChangeName(const std::string&) { Unbuilt("CreateRoleFrame::ReqChangeName"); }
    void SetName(const std::string&) { Unbuilt("CreateRoleFrame::SetName"); }
    void UpadatePlayerName() { Unbuilt("CreateRoleFrame::UpadatePlayerName"); }  // an item pays for the name
    void ShowAgain() { Unbuilt("CreateRoleFrame::ShowAgain"); }
};
