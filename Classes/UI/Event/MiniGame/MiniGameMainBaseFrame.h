#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/BaseFrame2.h"

enum E_GameFrame_TipType : int;

// The base of the mini-games' main screens: their clock, and the ways to their pass, gifts, tasks, ranking and letters.
// A layout has only the buttons that its game needs. Open such a screen only after the game's record has come.
class MiniGameMainBaseFrame : public BaseFrame2 {
  public:
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  protected:
    // buttons: with what the paths of the buttons begin
    MiniGameMainBaseFrame(std::string layout, E_ACTIVITY_TYPEID activity, std::string buttons = "#")
        : BaseFrame2(std::move(layout), Frame_Centred), m_activity(activity), m_buttons(std::move(buttons)) {}
    void _beginUI() override;
    void _beginData() override;  // a game that overrides it calls _refresh afterwards

    // ---- the game's part
    virtual void _refreshTop() {}    // the counts above have changed
    virtual void _refreshOther() {}  // the rest of the game's record has changed
    virtual void _updateCD();        // once a second
    virtual void _startGame() {}
    virtual void _operateGame(u8 /*result*/, u8 /*operation*/, u32 /*value*/) {}
    virtual void _onMsgItemUpdate(u16 /*item*/) {}
    virtual void _updateInitDailyData() = 0;  // a new day has begun, or letters were opened
    virtual void _refreshReds();
    virtual void _leave();  // the event has ended
    virtual void _onClickButtonTask();
    virtual void _onClickButtonRank() {}
    virtual void _onClickButtonModule() {}

    void _showPoints(int ranking);  // the player's points in a ranking of players
    void _onClickButtonBP();
    void _onClickButtonGift();
    bool _isActivityOver(int textId);  // true on the last day, without plays or purchases; textId says so, 0: silent
    void _refresh();

    const E_ACTIVITY_TYPEID m_activity;
    const std::string m_buttons;

  private:
    void _listen();
    template <void (MiniGameMainBaseFrame::*Call)()>
    void _ifOwn(E_ACTIVITY_TYPEID activity) {
        if (activity == m_activity && IsShow()) (this->*Call)();
    }
    void _hearOperation(E_ACTIVITY_TYPEID activity, u8 result, u8 operation, u32 value);
    void _hearTip(E_GameFrame_TipType tip);
    void _update(float);
    void _refreshMail();
    void _onClickButtonMail();
    D_Control* _button(const char* name) { return GetControl(m_buttons + name); }  // null: the layout lacks this button

    bool m_isLastDay = false;
};
