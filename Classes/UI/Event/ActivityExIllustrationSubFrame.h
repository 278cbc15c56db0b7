#pragma once
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"

// The page of an event that has a screen of its own: a picture, a description, and a button that opens the screen. Most
// of these pages also keep what the server told of their event.
class ActivityExIllustrationSubFrame : public ActivityExBaseSubFrame {
  public:
    ActivityExIllustrationSubFrame() : ActivityExBaseSubFrame("ActivityExIllustrationSubFrame.xml", Frame_Centred) {}
    void SetACOutlineInfo(const AC_Outline_Info& outline, u8 theme) override;
    void Refresh(bool isLoaded) override;
    bool HasScreen() const override { return true; }

  protected:
    void _initUI() override;
    virtual void _onClickButtonGo() = 0;
};
