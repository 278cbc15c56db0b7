#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// What the hub, the battlefield and the cities of the alliances' season share: its four days, and the user's attacks.
class NGBFrame : public BaseFrame {
  public:
    explicit NGBFrame(const char* layout) : BaseFrame(layout, Frame_Centred | Frame_Mutex | Frame_Refreshes) {}

  protected:
    void _beginUI() override;
    void _beginData() override;
    virtual void _refresh();  // the season has changed
    virtual void _update();   // a second has passed

  private:
    void _buy();
};
