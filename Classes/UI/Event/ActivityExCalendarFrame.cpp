/*
 * Draws the events of the next seven days as bars under a row of dates. Each refresh takes the
 * hub's outlines, drops notices and whatever lies outside the week, sorts the rest and binds them
 * to the list; _fill then turns start and end into day columns. A tap leads back through the hub,
 * which is closed and shown anew with the chosen event. The work is done in event time, counted
 * from m_today.
 */
#include "Classes/UI/Event/ActivityExCalendarFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr i64 Day = 86400;
constexpr int Days = 7;
constexpr const char* Dates = "CanvasMain.CanvasItems";  // a label a day

void ActivityExCalendarFrame::_initUI() { m_events.Bind(this, "CanvasMain.ListBox", &ActivityExCalendarFrame::_fill); }

void ActivityExCalendarFrame::_initData() {
    Listen(DayBegun, &ActivityExCalendarFrame::_refresh);
    _refresh();
}

void ActivityExCalendarFrame::_refresh() {
    const i64 now = EventNow();
    // Cutting off the remainder gives midnight: at 200000 seconds the day began at 172800.
    m_today = now - now % Day;
    time_t date = now;
    for (D_Control* day : Get<D_Canvas>(Dates)->GetControls()) {
        char text[16];
        // gmtime adds no local time zone, so the dates change at the same moment as m_today.
        strftime(text, sizeof text, "%m-%d", gmtime(&date));
        if (auto* label = dynamic_cast<D_Label*>(day)) label->SetText(text);
        date += Day;
    }
    std::vector<AC_Outline_Info> events;
    for (const AC_Outline_Info& outline : ActivityExNewFrame::m_pThis->GetOutlineInfos()) {
        const bool isShown = outline.state == 2 || outline.state == 5,
                   isNews = outline.type == Events_News || outline.type == Events_OldNews;
        if (isShown && !isNews && outline.end >= m_today && outline.start < m_today + Days * Day)
            events.push_back(outline);
    }
    // The start fills the upper 32 bits and the end the lower ones, so events are ordered by
    // start, and those that start together by their end.
    std::ranges::stable_sort(events, {}, [](const auto& outline) { return u64{outline.start} << 32 | outline.end; });
    m_events.BindItemDatas(std::move(events));
}

// A part of a bar that is made for two days grows towards the end of the event.
static void stretch(D_Control& part, float more) {
    // The tag remembers the width that the part had at first, so filling the same cell again
    // starts from that width and not from a stretched one.
    if (part.getTag() < 0) part.setTag(part._width());
    const float width = float(part.getTag()) + more;
    if (IsArial()) part.setPositionX(part.getPositionX() + float(part.getTag()) - width);
    part.setContentSize({width, float(part._height())});
}

void ActivityExCalendarFrame::_fill(D_Canvas& cell, const AC_Outline_Info& outline) {
    constexpr size_t ShortName = 12;
    const i64 first = std::clamp<i64>((i64(outline.start) - m_today) / Day, 0, Days - 1);
    // The end is rounded up to a full day, so an event that ends exactly at midnight doesn't reach
    // into the next day. Starting 1.5 days after m_today and ending 3 days after it, it gets first
    // 1, last 2 and days 2.
    const i64 last = std::clamp<i64>((i64(outline.end) - m_today + Day - 1) / Day - 1, first, Days - 1);
    const i64 days = last - first + 1;
    const auto& dates = Get<D_Canvas>(Dates)->GetControls();
    const float day = dates.empty() ? 0 : float(dates.front()->_width());

    auto& bar = *cell.Get<D_Canvas>("CanvasItem");
    const float from = day * float(first), width = float(bar._width()), height = float(bar._height());
    bar.setPositionX(IsArial() ? float(cell._width()) - width - from : from);
    // When IsArial() holds, the days run to the left: for a bar 100 wide and three days long the
    // touch area starts at -200 and is 300 wide.
    bar.setRectTouch({IsArial() ? width * float(1 - days) : 0, 0, width * float(days), height});
    const char* look = outline.start < EventNow() ? "calendaropen" : "calendarwill";
    const bool isLong = days > 1;
    bar.Image("Image", ActivityExNewFrame::PictureOf(outline.id, outline.variant));
    bar.Image("ImageBg", "ui/res/ActivityCalendar/%s1.png", look);
    bar.Get("ImageProgress")->SetBackground(Img_File, FormatText("ui/res/ActivityCalendar/%s.png", {look}));
    bar.Visible({{"ImageProgress", isLong}, {"Label2", isLong}, {"Label", !isLong}});
    // These parts already span two days, so a bar of four days adds the width of two more.
    if (isLong)
        for (const char* part : {"ImageProgress", "Label2"}) stretch(*bar.Get(part), day * float(days - 2));

    std::string name = ActivityExNewFrame::NameOf(outline);
    if (days <= 2 && name.size() > ShortName) name = std::string(WholeLetters(name.substr(0, ShortName))) + "...";
    bar.Get<D_Label>("Label2")->SetBmpFont("font_1.fnt", false, true);
    bar.Text(isLong ? "Label2" : "Label", name);
    // The outline is captured by value, because the hub clears its own list with each new answer.
    bar.OnClick([this, outline](D_Control*) { _open(outline); });
}

void ActivityExCalendarFrame::_open(const AC_Outline_Info& outline) {
    enum { IsOver = 133143 };
    PlayClickSound();  // even if the button itself is silent
    if (Refuse(outline.start >= EventNow(), Phrase::NotOpenToYou) || Refuse(outline.end < EventNow(), IsOver)) return;
    ActivityExNewFrame* hub = ActivityExNewFrame::m_pThis;
    Close(false);
    hub->Close(false);
    hub->Show(outline.type, outline.id, false);
}
