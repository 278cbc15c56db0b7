#pragma once
#include "Classes/Logic/Player_Profile.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

union MSG_RESP_READEMAIL;

// A battle of which a mail tells.
struct MailedBattle {
    int kind = 0;
    u8 result = 0;
    int first = 0, second = 0;  // what it cost
    std::string name = {};      // of the opponent
    HeadInfo head{};
    std::string info = {};
};

// The mail.
class EmailFrame : public BaseFrame {
  public:
    static inline Single<EmailFrame> m_pThis;
    const MailedBattle* GetBattle(const MSG_RESP_READEMAIL*) { return Unbuilt("EmailFrame::GetBattle"); }  // null: the open one
    void Update(float) { Unbuilt("EmailFrame::Update"); }
    using BaseFrame::Show;
    void Show(bool);
    void ReplayBack(int) { Unbuilt("EmailFrame::ReplayBack"); }
};
