#pragma once
#include "Classes/UI/Common/FormBase.h"

// Chooses which channels the main screen's strip shows.
class ChatSettingFrame : public FormBase {
  public:
    static inline Single<ChatSettingFrame> m_pThis;
    ChatSettingFrame() : FormBase("ChatSetting.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _confirm();
    std::vector<D_Canvas*> m_options;  // a bit of the setting for each
};
