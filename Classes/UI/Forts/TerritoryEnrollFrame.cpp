/*
 * Lets the player pick one of up to three times, for two purposes told apart by m_scenes: empty
 * for enrolling in the forts' war, filled for the scenes of a War of Alliances. Show stores the
 * purpose before the window opens, _initData takes the first selection from it, and _fill redraws
 * everything after a change. A tap only moves m_selected; _confirm sends the choice, and both ways
 * out go through _back, which returns to the parent if there is one.
 */
#include "Classes/UI/Forts/TerritoryEnrollFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Options = 3, Day = 86400;

void TerritoryEnrollFrame::Show(FormBase* parent) {
    m_parent = parent;
    // Empties the optional, so that scenes from an earlier opening don't turn this into the other
    // window.
    m_scenes = {};
    FormBase::Show(true);
}

void TerritoryEnrollFrame::Show(FormBase* parent, const Scenes& scenes) {
    m_parent = parent;
    m_scenes = scenes;
    FormBase::Show(true);
}

void TerritoryEnrollFrame::RefreshScenes(const Scenes& scenes) {
    // News about scenes doesn't concern a window that shows the times of the forts.
    if (!IsShow() || !m_scenes) return;
    m_scenes = scenes;
    // A selection that wasn't confirmed yet is dropped for the one in the new data.
    m_selected = scenes.chosen;
    _fill();
}

void TerritoryEnrollFrame::_initUI() {
    Click("OKCanvs", &TerritoryEnrollFrame::_confirm);
    Get<D_Canvas>("CanvasItems")->ForEach("CanvasItem%d", 0, Options - 1, [this](D_Canvas& item, int n) {
        item.Click("CheckCanvs", [this, n] { _check(n); });
    });
}

void TerritoryEnrollFrame::_initData() {
    m_selected = m_scenes ? m_scenes->chosen : 0;
    _fill();
}

std::string TerritoryEnrollFrame::FormateTimeHour(i64 time) {
    constexpr int Hour = 3600, Half = 1800;
    // Rounds to the nearest hour, with an exact half going down: 5400 gives (5400 + 1799) / 3600 =
    // 1, so 01:00, but 5401 gives 02:00. Late times wrap, so 84601 gives 00:00. Negative times
    // count as 0.
    return FormatText("%02d:00", {int((std::max<i64>(time, 0) + Half - 1) / Hour % 24)});
}

std::string TerritoryEnrollFrame::SceneTime(i64 time, i64 first) {
    constexpr int NextDay = 133232;
    // The left side is the time since the start of the first scene's day. With the first at 82800
    // and this one at 90000 it is 7200 + 82800 = 90000, which is at least 86400, so the next day's
    // text goes in front.
    const bool isLater = time - first + first % Day >= Day;
    return (isLater ? GetTextInfo(NextDay) : std::string()) + FormateTimeHour(time);
}

void TerritoryEnrollFrame::_fill() {
    constexpr int Enrol = 101001, Choose = 1, EachHour = 931191, Together = 931192;
    const MSG_RESP_TERRITORY_TIME& war = ConsortiaTerritoryMgr::m_pThis->GetTimeInfo();
    TextId("OKCanvs.Txt", m_scenes ? Choose : Enrol);
    TextId("TitleLabel", Enrol);
    if (GetControl("Hint")) TextId("Hint", m_scenes ? Together : EachHour);
    auto* items = Get<D_Canvas>("CanvasItems");
    items->ForEach("CanvasItem%d", 0, Options - 1, [&](D_Canvas& item, int n) {
        const size_t option = size_t(n);
        // With two scenes the third item is hidden, and the return below keeps it from reading
        // past the end of the times.
        item.setVisible(!m_scenes || option < m_scenes->times.size());
        if (!item.isVisible()) return;
        item.Visible("CheckCanvs.ImgChk", n == m_selected);
        item.Text("ApplicantsMember.JoinTxt", "%d", m_scenes ? m_scenes->counts[option] : int(war.enrolled[option]));
        CentreRow(item.Get<D_Canvas>("ApplicantsMember"), 5);
        if (m_scenes) return item.Text("TimeLabel", SceneTime(m_scenes->times[option], m_scenes->times[0]));
        // Schedules count from 1, items from 0. An opening hour of 20 and a duration of 45 give
        // "20:00-20:45", so the duration has to stay below 60 minutes.
        if (const ConsortiaTerritorySchedule* schedule = StaticDB::GetTerritorySchedule(u16(n + 1)))
            item.Text("TimeLabel", "%02d:00-%02d:%02d", schedule->open, schedule->open, schedule->duration);
    });
    CentreRow(items, 25);
    Enable("OKCanvs", !m_scenes || m_selected != m_scenes->chosen);  // another hour may be refused by the server
}

void TerritoryEnrollFrame::_check(int option) {
    constexpr int NotYours = 133231;
    // The tap on the current choice is sorted out first, so it brings no message even when
    // changing isn't allowed.
    if (option == m_selected || Refuse(m_scenes && !m_scenes->mayChange, NotYours)) return;
    m_selected = option;
    _fill();
}

void TerritoryEnrollFrame::_confirm() {
    // The enrolment counts its options from 1, while the callback for scenes gets the index from
    // 0.
    if (!m_scenes)
        RequestTerritoryEnroll(m_selected + 1);
    else if (m_selected != m_scenes->chosen && m_scenes->choose)
        m_scenes->choose(m_selected);
    _back();
}

void TerritoryEnrollFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    _back();
}

void TerritoryEnrollFrame::_back() {
    Close(false);
    if (m_parent) m_parent->ShowFrame();
}
