#pragma once
#include "Classes/UI/Common/BaseFrameTip.h"

// The screen of an event in which luck decides. It shows what the event's page keeps.
class LotteryFrame : public BaseFrameTip {
  public:
    LotteryFrame(std::string layout, const char* time, int traits = 0)
        : BaseFrameTip(std::move(layout), Frame_Centred | traits), m_time(time) {}
    void Show() override;  // opens only while the event runs
    void Reflash();

  protected:
    struct Told {
        int activity;  // 0: not known yet
        u8 state;      // above 0: the time isn't shown
    };
    virtual Told _event() const = 0;
    void _beginUI() override;
    void _beginData() override;
    virtual void _update(float);
    void _askAnew();  // asks for the state again when an answer may be lost

  private:
    const char* m_time;  // path of the label with the time
};
