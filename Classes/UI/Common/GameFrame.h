#pragma once
#include "Classes/Logic/Game/Features.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/Record.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "Classes/UI/Main/PlayerInfoFrame.h"

enum E_GameFrame_UIStyle : int { UIStyle_None, UIStyle_Normal = 2 };

// The main screen over the home city, at the bottom of the stack. Its buttons and panels are a screen of their own.
class GameFrame : public PlayerInfoFrame {
  public:
    static inline Single<GameFrame> m_pThis;
    GameFrame();
    void Show() override;
    void Close(bool animated) override;
    D_Control* GetControl(std::string_view path) override;  // also finds the controls of the buttons and panels
    void ScreenOffsetChanged(int left, int right) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    bool IsUseSimpleChatBox() const override { return true; }
    void UpdatePlayerInfoData(E_UpdatePlayerType kind, bool flag) override;
    void Update(float seconds);

    // ---- the functions that the server opens and closes
    void Server_RespFunctionState(const char* message);
    void Server_TeamActivityClose(const MSG_RESP_FUNCTIONON_STUTUS* message);
    MsgFunctionState* GetFunctionState(E_FUNCTION_TYPE type) { return &m_functions[type].state; }
    MsgFunctionState* GetFunctionByIndex(E_FUNCTION_TYPE type);  // null: the server has never sent it
    bool IsOpenTeamActivity(E_FUNCTION_TYPE type);

    // ---- celebrations wait until nothing else is on the screen
    void AchievementTaskCompleted(u8 task);
    void NobilityUpLevel(char level);
    void CheckPlayAchievementTask();

    void ChangeUIStyle(E_GameFrame_UIStyle style);
    void ResetAll();  // when another player signs in
    void ResetControl();
    D_Control* GetEmailCanvas() { return GetControl("#EmailCanvasEffect"); }
    D_Control* GetBagHouseCanvas() { return GetControl("#BagCanvasEffect"); }
    D_Control* GetHolidayGiftCanvas() { return GetControl("#HolidayGiftCanvas"); }
    bool GetIsShowComplete() const { return m_panels && m_panels->IsShowComplete(); }
    bool IsRefreshTipBtnShow() { return m_panels && m_panels->IsRefreshTipBtnShow(); }
    void TriggerAttackButton();

  private:
    void _initUI() override;
    void _setText() override;
    void _reflashInviteTips();
    void OnCMD_ReflashTipRoom();
    void _removeReplacedPanels();
    bool _updateFunctionStateTimes(float seconds);  // true: a function has closed
    bool _mayCelebrate();
    void _celebrate(i16 celebration);
    void _showCityMap(bool show);

    struct Function {
        MsgFunctionState state;
        float left;  // seconds
    };
    std::map<i16, Function> m_functions;
    std::vector<i16> m_celebrations;  // achievement tasks; negative: nobility levels
    E_GameFrame_UIStyle m_style = UIStyle_None;
    MainUIStyleBaseFrame* m_panels = nullptr;  // one of the sub frames
    bool m_panelsReplaced = false;
};
