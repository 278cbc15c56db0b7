/*
 * Declares the screen for choosing a camp, with its refreshes and its opening animation.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

class D_Canvas;

// Before the war of the camps begins: the player chooses his side.
class PW_VsFrame : public BaseFrame2 {
  public:
    static inline Single<PW_VsFrame> m_pThis;
    PW_VsFrame() : BaseFrame2("PW_VsFrame.xml") {}
    void ShowFrame() override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    // Must run before _initData, which starts the slide: _slideIn takes the pictures' resting
    // places from the tags stored here.
    void _setText() override;
    void _initData() override;
    void _refresh();
    void _refreshSide(D_Canvas& panel, int side);
    void _updateTime();
    void _apply(int side);
    void _playAction();
    void _slideIn(const char* path, int from);
    void _fadeIn(const char* path, float delay, float seconds);
    void _playOver();
};
