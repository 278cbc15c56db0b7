#pragma once
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_ActivityExNewTheme;

// An event's page in the hub. Its file enters it for the mark of its events:
//   static const ActivityExBaseSubFrame::For s_page(176, ActivityExCornucopiaSubFrame::m_pThis);
class ActivityExBaseSubFrame : public BaseSubFrame {
  public:
    using BaseSubFrame::BaseSubFrame;
    virtual void SetACOutlineInfo(const AC_Outline_Info& outline, u8 theme);
    virtual void Update(float) {}                       // once a second, while the event runs
    virtual bool HasScreen() const { return false; }    // the event has a screen that can be pinned to the main screen

    struct For {
        template <class Page>
        For(int mark, Single<Page>&) {
            All().emplace(mark, []() -> ActivityExBaseSubFrame* { return Page::m_pThis; });
        }
    };
    static ActivityExBaseSubFrame* Of(int mark);  // null: no page for that mark

  protected:
    // Tells the hub of a running event. False: the event is over.
    bool _isRunning(u8 state, u8 activity, u8 isSeen, u32 seconds);
    // Keeps what the server tells of a running event, and shows it.
    template <class Info>
    bool _keep(Info& kept, const Info& told) {
        if (!_isRunning(told.state, told.activity, told.isSeen, told.seconds)) return false;
        kept = told;
        Refresh(true);
        return true;
    }
    bool _isGranted(int result);  // true if the server granted a claim; otherwise says why not
    static void _bindPlaces(D_ListBox_Binder<int>& cells,
                            size_t count);  // in a record: cells draw what stands there now
    const T_ActivityExNewTheme& _theme() const;  // the hub's colours
    // Colours texts and pictures, as far as the layout has them.
    static void _tint(D_Paths& at, std::initializer_list<const char*> paths, engine::Color color);
    void _flyToMail(D_Control* place, const std::vector<TypeResInfoBig>& rewards);

    int m_type = 2, m_activity = 0;

  private:
    static std::map<int, ActivityExBaseSubFrame* (*)()>& All();

    u8 m_theme = 0;
};

// A page that shows its whole event. It stays empty until the server has sent the event's record.
template <class Info>
class ActivityExInfoSubFrame : public ActivityExBaseSubFrame {
  public:
    using ActivityExBaseSubFrame::ActivityExBaseSubFrame;
    void Refresh(bool isLoaded) override {
        if (!IsShow() || !isLoaded || !m_info.owner) return;
        Visible("CanvasMain");
        _draw();
    }

  protected:
    virtual void _draw() = 0;
    Info m_info{};
};
