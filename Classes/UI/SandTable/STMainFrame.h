#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/ButtonRow.h"
#include "Classes/UI/Common/RunningNumber.h"

class SandTableField;
enum E_UpdatePlayerType : int;

// The screen over the Sand Table: the player's level and essences, temporary events, and the buttons for the chosen
// plot.
class STMainFrame : public BaseFrame {
  public:
    static inline Single<STMainFrame> m_pThis;
    STMainFrame() : BaseFrame("stmain.xml") {}
    void Show() override;
    void Close(bool animated) override;
    void ResetControl() { _hideTipBtn(false); }
    void RefreshTipBtn(bool animated);
    void UpdatePlayerInfoData(E_UpdatePlayerType, bool animate) { ShowEssences(animate); }
    void ShowEssences(bool run);  // run: gains are counted up to
    void RefreshHeroTeamNum();
    enum E_Button { Button_Info = 1, Button_Move, Button_Collect, Button_Attack, Button_Upgrade, Button_Function = 9 };

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _update();
    void _updateInfo();
    void _updateEvents();
    void _chooseTeam(int number);

    std::vector<E_Button> _buttonsFor(const SandTableField& field, bool isHere);
    void _showFieldTipBtn(SandTableField& field, bool animated);
    void _placeButtons(const std::vector<E_Button>& shown, bool animated);
    void _hideTipBtn(bool animated);
    void _act(E_Button button);
    void _attack(SandTableField& field);
    void _look(SandTableField& field);
    ButtonRow m_row;
    int m_steps = 0;  // distance to the chosen plot
    int m_shownExp = -1;
    float m_gainY = 0;                        // where the gain of experience begins to rise
    std::array<RunningNumber, 2> m_essences;  // blue and red essence; the label's tag holds the number that is shown
};
