#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/AnyText.h"
#include "Classes/UI/Common/BaseFrame.h"

class FormBase;

enum E_AlertPopFrameType : int {
    Pop_HelpFight = 0,
    Pop_EquipmentSold = 1,
    Pop_ForgeWarning = 3,   // parameters: the kind of warning, and the item
    Pop_Strengthening = 4,  // parameters: 1, and an amount
    Pop_SandTableBoss = 5,  // OK leaves the pop-up open: the opener closes it
};

// A button of an alert that has buttons of its own. With a cost it shows what the player has and needs; with cost.kind
// 0 it has the text whose id is the amount.
struct T_AlertBtn {
    u8 style = 0;  // 1 blue, 2 yellow, 3 red, others: as the layout has it
    TypeResInfoBig cost{};
    std::function<void(D_Control* button)> click;
};

// A small pop-up: a message that the game knows by number, with one button, or a text with any buttons. While it shows,
// other calls are ignored.
class AlertPopFrame : public BaseFrame {
  public:
    static inline Single<AlertPopFrame> m_pThis;
    AlertPopFrame() : BaseFrame("alertPop.xml", Frame_Centred | Frame_Mutex) {}

    using BaseFrame::Show;
    using Callback = std::function<void()>;
    void Show(E_AlertPopFrameType type, const std::vector<int>& parameters, BaseFrame* caller, Callback confirmed);
    void Show(const AnyText& title, const AnyText& text, const std::vector<T_AlertBtn>& buttons);
    void Close(bool animated) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _confirm();
    void _toggle();
    void _centerLabelContent();
    std::string _message() const;
    void _makeButton(const T_AlertBtn& button, int number);
    void _showCost(D_Canvas& button, const TypeResInfoBig& cost);
    void _layoutButtons(int count);

    E_AlertPopFrameType m_type = {};
    std::vector<int> m_parameters;
    Callback m_confirmed;
};
