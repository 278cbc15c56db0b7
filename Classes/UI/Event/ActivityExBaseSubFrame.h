#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Common/BaseSubFrame.h"

// An event's page in the hub. Its file enters it for the mark of its events:
//   static const ActivityExBaseSubFrame::For s_page(176, ActivityExCornucopiaSubFrame::m_pThis);
class ActivityExBaseSubFrame : public BaseSubFrame {
  public:
    using BaseSubFrame::BaseSubFrame;
    virtual void SetACOutlineInfo(const AC_Outline_Info& outline);
    virtual void Update(float) {}  // once a second, while the event runs

    struct For {
        template <class Page>
        For(int mark, Single<Page>&) {
            All().emplace(mark, []() -> ActivityExBaseSubFrame* { return Page::m_pThis; });
        }
    };
    static ActivityExBaseSubFrame* Of(int mark);  // null: there is none

  protected:
    int m_type = 2, m_activity = 0;

  private:
    static std::map<int, ActivityExBaseSubFrame* (*)()>& All();
};
