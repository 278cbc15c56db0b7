#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Base of the season battle's screens: they follow its four days, and the player's attacks.
class NGBFrame : public BaseFrame {
  public:
    explicit NGBFrame(const char* layout) : BaseFrame(layout, Frame_Centred | Frame_Mutex | Frame_Refreshes) {}

  protected:
    void _beginUI() override;
    void _beginData() override;
    virtual void _refresh();                 // after a change of the season
    virtual void _update() { _showDays(); }  // once a second
    virtual void _showDays();
    virtual bool _mayExchange() const;  // attacks that are left over

  private:
    void _buy();
};
