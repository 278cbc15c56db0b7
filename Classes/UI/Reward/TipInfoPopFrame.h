/*
 * Declares a window for explaining texts and the types that decide where a text appears. Only
 * TipInfo_Icon opens this window, while the other types go to AlertSimpleDescFrame.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum TipInfoType : int { TipInfo_Titled = 0, TipInfo_Plain = 1, TipInfo_Icon = 2 };

// An explaining text, with an icon if there is one.
class TipInfoPopFrame : public BaseFrame {
  public:
    static inline Single<TipInfoPopFrame> m_pThis;
    TipInfoPopFrame() : BaseFrame("TipInfoPopNew.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(TipInfoType type, const char* title, const char* content, const char* icon = nullptr);
    void ShowContent(const char* content);
    // Fills the page without opening the window.
    void showTitleAndContent(const char* title, const char* content, const char* icon);

  private:
    void _initUI() override;
};
