/*
 * Lists what each member did on one day, and unfolds a row to that member's attacks. Choosing a
 * tab asks for page 0 of its day; each full page that is accepted asks for the next one, and the
 * list is redrawn after each. A click on a folded row sends a second kind of request, whose answer
 * opens the row. m_asked holds the member whose attacks are wanted now, so an answer for another
 * one is dropped.
 */
#include "Classes/UI/SeasonCities/NGBReportFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/CopiedRows.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_ScrollViewEx.h"

constexpr const char* Tabs = "#CanvasTabs";
constexpr int Days = 4;

void NGBReportFrame::_initUI() {
    _bindTabClick(Tabs, [this](D_Control* tab) { _setListType(tab->getTag()); });
}

void NGBReportFrame::Show(int day) {
    // Set before the frame shows, since _initData reads it. Day 0 becomes 1, and a day past the
    // last becomes 4.
    m_day = std::clamp(day, 1, Days);
    Show(true);
}

void NGBReportFrame::_initData() {
    Listen(NGBReportCame, &NGBReportFrame::_takePage);
    Listen(NGBDeedsCame, &NGBReportFrame::_takeDeeds);
    for (int tab = 0; tab < Days; ++tab) {
        const std::string path = FormatText("%s.Tab%d", {Tabs, tab});
        TextId(path + ".CanvasTabTitle.Label", Phrase::Day, tab + 1);
        Grey(path, tab + 1 != m_day);
    }
    _triggerTabClick(FormatText("%s.Tab%d", {Tabs, m_day - 1}));
}

void NGBReportFrame::_setListType(int day) {
    m_listed = day;
    // Makes _takeDeeds drop an answer that is still on its way for the former day's row.
    m_asked = 0;
    RequestNGBReport(0, m_listed);
    _refreshList();  // the rows stay until the answer; an empty list says that it waits
    // Forgotten only after drawing, so the old rows keep the unfolded one until the list is next
    // redrawn.
    m_open = 0;
}

// A page doesn't tell its day, so only the answer to the last question counts.
void NGBReportFrame::_takePage(const MSG_RESP_NGB_REPORT* page) {
    constexpr size_t Full = 10;
    if (Awaited::IsAsked<MSG_RESP_NGB_REPORT>()) return;
    if (!page->page) m_members.clear();
    // A page has to follow on from the rows so far: page 2 is taken only with 20 members in the
    // list. Page 0 passes, as the list was just cleared.
    if (m_members.size() != Full * page->page) return;
    for (const NGBReportItem member : page->items()) m_members.push_back(member);
    _refreshList();
    // A page with fewer than 10 members is the last. With exactly 20 members, page 1 is full, so
    // page 2 is asked for as well.
    if (page->count >= Full) RequestNGBReport(page->page + 1, m_listed);
}

void NGBReportFrame::_toggle(i64 user) {
    // With row 7 open, a click on 7 folds it at once, while a click on 9 leaves 7 open until the
    // answer for 9 comes.
    m_asked = m_open == user ? 0 : user;
    if (m_asked) return RequestReportDetail(m_asked, m_listed);
    m_open = 0;
    _refreshList();
}

void NGBReportFrame::_takeDeeds(const MSG_RESP_NGB_REPORT_DETAIL* deeds) {
    if (deeds->user != m_asked) return;
    m_open = m_asked;
    m_deeds.clear();
    for (const NGBDeed deed : deeds->deeds()) m_deeds.push_back(deed);
    _refreshList();
}

void NGBReportFrame::_refreshList() {
    auto* view = Get<D_ScrollViewEx>("#CanvasRight.ScrollMem");
    // Taken before the rows are removed, and handed to PlaceCopies for the new ones.
    const float top = TopOf(*view);
    view->RemoveAll();
    for (const NGBReportItem& member : m_members) {
        _fillMember(AppendCopy(*view, *Get<D_Canvas>("#CanvasMember")), member);
        if (member.user == m_open && !m_deeds.empty())
            _fillDeeds(AppendCopy(*view, *Get<D_Canvas>("#CanvasReportInfo")));
    }
    PlaceCopies(*view, top);
    if (D_Control* none = GetControl("#LabelNone")) none->setVisible(m_members.empty());
    TellAwaited(*this, "#LabelNone", Awaited::IsAsked<MSG_RESP_NGB_REPORT>());
}

// The block is as high as the lines that it shows.
void NGBReportFrame::_fillDeeds(D_Canvas& block) {
    constexpr int Deed = 190133, Places = 5, Behind = 20;
    auto* lines = block.Get<D_Canvas>("CanvasReport");
    const int shown = std::min(int(m_deeds.size()), Places);
    const float height = float(lines->Get("Report0")->_height());
    block.setContentSize({float(block._width()), height * float(shown)});
    lines->setContentSize({float(lines->_width()), height * float(shown)});
    if (D_Control* ground = block.GetControl("ImgReport")) {  // reaches behind the member's row
        ground->setContentSize({float(block._width()), float(block._height() + GetFixedPos(Behind))});
        block.setZ(-1);
    }
    const std::vector<i32>& cities = StaticDB::GetNGBInfo().CityNameID;
    lines->ForEach("Report%d", 0, Places - 1, [&](D_Canvas& line, int n) {
        line.setVisible(n < shown);
        if (n >= shown) return;
        // With three lines of height 40 the block is 120 high, and the lines stand at 80, 40 and
        // 0.
        line.setPositionY(height * float(shown - 1 - n));
        if (D_Control* rule = line.GetControl("imgLine")) rule->setVisible(n + 1 < shown);
        const NGBDeed& deed = m_deeds[size_t(n)];
        const T_NGBBuildInfo* building = StaticDB::GetNGBBuildInfo(deed.building);
        if (!building || cities.empty()) return;
        // CityId counts from 1, so 3 takes cities[2]. The check for an empty list above keeps the
        // fallback cities[0] valid.
        const bool isNamed = building->CityId >= 1 && building->CityId <= int(cities.size());
        const int city = cities[isNamed ? size_t(building->CityId) - 1 : 0];  // without one: the main city
        line.TextId("Label", Deed, Tool_SetTimeStrByTime(deed.time), GetTextInfo(city),
                    GetTextInfo(building->BuildingNameID), int(deed.rounds), int(deed.damage));
    });
}

void NGBReportFrame::_fillMember(D_Canvas& cell, const NGBReportItem& member) {
    cell.Text("LabelName", std::string_view(PlainText(TextOf(member.name))));
    cell.Text("labelAtt", "%d", member.attacks);
    cell.Text("labelCount", "%d", i32(member.damage));
    auto* avatar = cell.Get<D_AvatarCanvas>("CanvasAvatar");
    avatar->SetAvatar(member.head);
    avatar->SetTouchUserId(member.user);
    const bool isOpen = member.user == m_open;
    cell.Visible({{"BtnInfo.ImageUp", !isOpen}, {"BtnInfo.ImageDown", isOpen}});
    for (const char* button : {"BtnInfo.ImageUp", "BtnInfo.ImageDown"}) {
        // The click keeps its own copy of the id, since the member lives in m_members, which new
        // pages clear and refill.
        cell.Click(button, [this, user = i64{member.user}] { _toggle(user); });
        cell.Enable(button, member.hasDetails);
    }
}
