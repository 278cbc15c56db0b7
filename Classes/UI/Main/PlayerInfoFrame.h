#pragma once
#include "Classes/UI/Common/BaseFrame2.h"
#include "Classes/UI/Common/RunningNumber.h"

class D_Image;
class D_Label;
class PlayerBase;
enum E_UpdatePlayerType : int;

// Base of the full screens that show the player's resources.
class PlayerInfoFrame : public BaseFrame2 {
  public:
    explicit PlayerInfoFrame(const std::string& layout, int traits = 0);
    virtual void UpdatePlayerInfoData(E_UpdatePlayerType kind, bool animate);
    void UpdatePlayerData();  // updates the counters after changes that the screen may have missed
    void ShowRes(bool show);  // shows the list of resources that unfolds
    void UpdateResInfo();
    void SetShowGoldVisible();  // shows the button that refills scarce resources, if one is scarce

  protected:
    void _beginUI() override;
    void _beginData() override;
    virtual void _IconClick(D_Control* icon);
    // For layouts without the panel of resources: binds canvases with "Label", "Image" and "ProImg".
    void _takeCounters(const char* money, const char* crystal);

  private:
    // A resource whose number runs to its new value. The label's tag holds the number that is shown.
    struct Counter {
        int (*amount)();
        int (*capacity)();
        D_Label* label = nullptr;
        D_Control* icon = nullptr;
        D_Image* bar = nullptr;
        RunningNumber number = {};
    };
    void _take(D_Paths& panel, const std::string& canvas, Counter& counter, int resource);
    void _show(Counter& counter, int amount);
    void _update(Counter& counter, bool animate);
    void _run(Counter& counter);
    void _amount(const char* canvas, int amount, bool canBeUnknown);
    void _showResClick();
    void _showGoldClick();
    void ShowCallback();

    D_Canvas* m_panel = nullptr;
    Counter m_money, m_crystal;
};
