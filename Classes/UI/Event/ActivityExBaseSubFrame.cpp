/*
 * Gives the event pages of the hub what they share: a register that leads from an event's mark to
 * its page, the check that a server record belongs to a running event, and the answers to claims.
 * Ends and news of events go out as notifications, which the hub hears without the page knowing
 * it.
 */
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"

#include <numeric>

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "uitoolkit/D_Label.h"

enum { Over = 1, Changed };

std::map<int, ActivityExBaseSubFrame* (*)()>& ActivityExBaseSubFrame::All() {
    // A local static is built at its first use, so the For objects of other files can enter their
    // pages at start-up in whatever order they are built.
    static std::map<int, ActivityExBaseSubFrame* (*)()> pages;
    return pages;
}

ActivityExBaseSubFrame* ActivityExBaseSubFrame::Of(int mark) {
    const auto page = All().find(mark);
    return page == All().end() ? nullptr : page->second();
}

void ActivityExBaseSubFrame::SetACOutlineInfo(const AC_Outline_Info& outline, u8 theme) {
    // This must come before m_activity is set: the same event chosen again keeps its content on
    // view, and only another one hides it.
    if (m_activity != outline.id) Visible("CanvasMain", false);  // until the event's state arrives
    m_type = outline.type;
    m_activity = outline.id;
    m_theme = theme;
    if (!HasScreen()) _tint(*this, {"CanvasMain.LabelContent", "#LabelDesc"}, _theme().T1);
}

const T_ActivityExNewTheme& ActivityExBaseSubFrame::_theme() const {
    static const T_ActivityExNewTheme none;
    const T_ActivityExNewTheme* theme = StaticDB::GetActivityExNewTheme(m_theme);
    return theme ? *theme : none;
}

void ActivityExBaseSubFrame::_tint(D_Paths& at, std::initializer_list<const char*> paths, engine::Color color) {
    for (const char* path : paths) {
        D_Control* control = at.GetControl(path);
        // A dynamic_cast of null gives null, so a path that the layout lacks falls through both
        // branches.
        if (auto* text = dynamic_cast<D_Label*>(control))
            text->SetColor(color);
        else if (control)
            control->setColor(color);
    }
}

bool ActivityExBaseSubFrame::_isRunning(u8 state, u8 activity, u8 isSeen, u32 seconds) {
    // _keep then leaves the old record untouched, and the hub asks for its lists again.
    if (state == Over || state == Changed) {
        NC::Notify(EventChanged);
        return false;
    }
    NC::Notify(EventEndTold, activity, seconds);
    NC::Notify(EventNewsTold, activity, isSeen);
    return true;
}

bool ActivityExBaseSubFrame::_isGranted(int result) {
    enum { NoRoom = 4 };
    if (result == Over || result == Changed) NC::Notify(EventChanged);
    ToastFor(result, {{NoRoom, Phrase::MailboxFull}});
    return result == 0;
}

void ActivityExBaseSubFrame::_bindPlaces(D_ListBox_Binder<int>& cells, size_t count) {
    std::vector<int> places(count);
    std::iota(places.begin(), places.end(), 0);
    // The comparison has to come before the binding, which replaces the items it looks at.
    const bool isSame = cells.GetItems() == places;
    cells.BindItemDatas(places, isSame);
}

void ActivityExBaseSubFrame::_flyToMail(D_Control* place, const std::vector<TypeResInfoBig>& rewards) {
    if (place && IsShow()) FlyToMail(ActivityExNewFrame::m_pThis->Get("CanvasMain"), FromItemsOf(place, rewards));
}
