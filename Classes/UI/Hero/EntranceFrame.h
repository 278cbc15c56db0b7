#pragma once
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/PageHost.h"
#include "Classes/UI/Common/TabColumn.h"

// A hall with a column of tabs beside the open page: the base of the hall of heroes and of the rankings.
class EntranceFrame : public BaseFrame {
  protected:
    explicit EntranceFrame(int traits) : BaseFrame("HeroEntranceFrame.xml", traits) {}
    void _beginUI() override {
        BaseFrame::_beginUI();
        Click("#ButtonClose", [this] { Close(false); });
    }
    void _enter() {  // also works while the hall is open
        m_page.Close();
        IsShow() ? _fillAnew() : BaseFrame::Show();
        RequestTriggerGiftLack(0, Lack_Heroes);
    }

    TabColumn m_tabs;
    PageHost m_page;
};
