#include "Classes/UI/Event/ActivityExCalendarFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr i64 Day = 86400;
constexpr int Days = 7;
constexpr const char* Dates = "CanvasMain.CanvasItems.Day%d";

void ActivityExCalendarFrame::_initUI() { m_events.Bind(this, "CanvasMain.ListBox", &ActivityExCalendarFrame::_fill); }

void ActivityExCalendarFrame::_initData() {
    Listen(DayBegun, &ActivityExCalendarFrame::_refresh);
    _refresh();
}

void ActivityExCalendarFrame::_refresh() {
    const i64 now = EventNow();
    m_today = now - now % Day;
    for (int day = 0; day < Days; ++day) {
        const time_t date = now + day * Day;
        char text[16];
        strftime(text, sizeof text, "%m-%d", gmtime(&date));
        Text(FormatText(Dates, {day}), text);
    }
    std::vector<AC_Outline_Info> events;
    for (const AC_Outline_Info& outline : ActivityExNewFrame::m_pThis->GetOutlineInfos()) {
        const bool isShown = outline.state == 2 || outline.state == 5, isNews = outline.type == 1 || outline.type == 4;
        if (isShown && !isNews && outline.end >= m_today && outline.start < m_today + Days * Day)
            events.push_back(outline);
    }
    std::ranges::stable_sort(events, {}, [](const auto& outline) { return u64{outline.start} << 32 | outline.end; });
    m_events.BindItemDatas(std::move(events));
}

void ActivityExCalendarFrame::_fill(D_Canvas& cell, const AC_Outline_Info& outline) {
    constexpr size_t ShortName = 12;
    const i64 first = std::clamp<i64>((i64(outline.start) - m_today) / Day, 0, Days - 1);
    const i64 last = std::clamp<i64>((i64(outline.end) - m_today + Day - 1) / Day - 1, first, Days - 1);
    auto& bar = *cell.Get<D_Canvas>("CanvasItem");
    // The places of the dates, in either direction of reading.
    const D_Control *from = Get(FormatText(Dates, {int(first)})), *to = Get(FormatText(Dates, {int(last)}));
    bar.setPositionX(std::min(from->getPositionX(), to->getPositionX()));
    const float width = float(from->_width()) * float(last - first + 1);
    bar.setContentSize({width, float(bar._height())});
    for (const char* part : {"ImageWill", "ImageOpen"})
        bar.Get(part)->setContentSize({width, float(bar._height())});
    const bool hasBegun = outline.start < EventNow();
    bar.Visible({{"ImageOpen", hasBegun}, {"ImageWill", !hasBegun}});
    auto& event = *bar.Get<D_Canvas>("Event");
    event.setPositionX(IsArial() ? width - float(event._width()) : 0);
    event.Image("Image", ActivityExNewFrame::PictureOf(outline.id, outline.variant));

    std::string name = ActivityExNewFrame::NameOf(outline);
    const bool isShort = last - first < 2;
    if (isShort && name.size() > ShortName) {
        name.resize(ShortName);
        CutInvalidUTF8Tail(name);
        name += "...";
    }
    event.Visible({{"Label", isShort}, {"Label2", !isShort}});
    event.Text(isShort ? "Label" : "Label2", name);
    bar.OnClick([this, outline](D_Control*) { _open(outline); });
}

void ActivityExCalendarFrame::_open(const AC_Outline_Info& outline) {
    enum { IsOver = 133143 };
    if (Refuse(outline.start >= EventNow(), Phrase::NotOpenToYou) || Refuse(outline.end < EventNow(), IsOver)) return;
    ActivityExNewFrame* hub = ActivityExNewFrame::m_pThis;
    Close(false);
    hub->Close(false);
    hub->Show(outline.type, outline.id, false);
}
