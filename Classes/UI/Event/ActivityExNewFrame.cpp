#include "Classes/UI/Event/ActivityExNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "Classes/UI/Shop/LuckMallFrame.h"
#include "Classes/UI/System/UpdateRewardFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr int OwnTitle = 5;  // the type whose title the server gives

static bool hasBegun(const AC_Outline_Info& outline) { return outline.start < EventNow(); }

int ActivityExNewFrame::CalcMarkEnmu(int activity) {
    constexpr int Marks[] = {10,  20,  30,  40,  50,  60,  70,  80,  90,  100, 110, 118, 119,
                             122, 123, 124, 127, 130, 145, 148, 149, 160, 170, 171, 172, 173,
                             174, 175, 176, 177, 178, 179, 180, 181, 182, 183, 184};
    const int* mark = std::ranges::lower_bound(Marks, activity);
    return mark == std::end(Marks) ? 0 : *mark;
}

void ActivityExNewFrame::Show(int type, int activity, bool animated) {
    constexpr GameFeatureUIType Events{2};
    if (!Player_Power::m_pThis->CheckFeatureUIOpen(Events, false)) return;
    m_type = type;
    m_activity = activity;
    FormBase2::Show(animated);
}

void ActivityExNewFrame::_initUI() {
    FormBase2::_initUI();
    if (!GetRoot()) return;
    m_types.OnClick(this, &ActivityExNewFrame::_selectType);
    m_types.OnUpdate(this, &ActivityExNewFrame::_fillType);
    m_types.Bind(this, "ListBoxTypes", &ActivityExNewFrame::_fillType);
    m_activities.OnClick(this, &ActivityExNewFrame::_selectActivity);
    m_activities.OnUpdate(this, &ActivityExNewFrame::_fillActivity);
    m_activities.Bind(this, "ListBox", &ActivityExNewFrame::_fillActivity);
    // An event's screen counts on these after the hub has closed, too.
    NC::AddListener(EventEndTold, this, &ActivityExNewFrame::_setActivityCD);
    NC::AddListener(EventNextTold, this, &ActivityExNewFrame::_setActivityCD2);
}

void ActivityExNewFrame::_initData() {
    FormBase2::_initData();
    Visible("CanvasMain.CanvasCD", false);
    Listen(SecondPassed, &ActivityExNewFrame::_update);
    Listen(EventTextArrived, &ActivityExNewFrame::_setInfoContent);
    Listen(EventNewsTold, &ActivityExNewFrame::_setActivityRedTip);
    Listen(EventChanged, RequestAcInfo);
    RequestAcInfo();
    if (!g_VersionReward.empty()) UpdateRewardFrame::m_pThis->sendUpdateRewardRequest();
}

const AC_Outline_Info* ActivityExNewFrame::GetOutlineInfo(int activity) const {
    const auto found = std::ranges::find(m_outlines, activity, [](const auto& outline) { return int(outline.id); });
    return found == m_outlines.end() ? nullptr : &*found;
}

// ---- the lists

void ActivityExNewFrame::_refreshTypes() {
    constexpr int Order[] = {OwnTitle, 2, 1, 3, 4};
    if (!IsShow() || m_outlines.empty()) return;
    std::vector<int> types;
    for (int type : Order)
        if (std::ranges::any_of(m_outlines,
                                [=](const auto& outline) { return outline.type == type && hasBegun(outline); }))
            types.push_back(type);
    const auto chosen = std::ranges::find(types, std::exchange(m_type, 0));
    m_types.BindAndSelect(types, chosen == types.end() ? 0 : int(chosen - types.begin()));
}

void ActivityExNewFrame::_fillType(D_Canvas& cell, int type) {
    constexpr int Names[] = {0, 1828, 1830, 1968, 1900};
    cell.Text("Label", type == OwnTitle ? m_info.title() : GetTextInfo(Names[type]));
    cell.Visible("Red", std::ranges::any_of(
                            m_outlines, [=](const auto& outline) { return outline.type == type && !outline.isSeen; }));
}

bool ActivityExNewFrame::_selectType(int type) {
    if (type == m_type) return false;
    m_type = type;
    std::vector<int> activities;
    for (const AC_Outline_Info& outline : m_outlines)
        if (outline.type == type && hasBegun(outline)) activities.push_back(outline.id);
    const auto chosen = std::ranges::find(activities, std::exchange(m_activity, 0));
    m_activities.BindAndSelect(activities, chosen == activities.end() ? 0 : int(chosen - activities.begin()));
    return true;
}

void ActivityExNewFrame::_fillActivity(D_Canvas& cell, int activity) {
    const AC_Outline_Info* outline = GetOutlineInfo(activity);
    cell.Text("Label", outline ? outline->Name() : "");
    cell.Visible("Red", outline && !outline->isSeen);
}

void ActivityExNewFrame::_selectActivity(int activity) {
    enum { SlotMachine = 123, WishingWell = 124 };
    const AC_Outline_Info* outline = GetOutlineInfo(activity);
    if (!outline) return;
    if (m_page) m_page->Close(false);
    m_activity = activity;
    m_end = m_secondEnd = 0;
    m_content.clear();
    Visible("CanvasMain.CanvasCD", false);
    m_page = ActivityExBaseSubFrame::Of(CalcMarkEnmu(activity));
    if (m_page) {
        m_page->ShowTo(this, "CanvasMain.CanvasSubs");
        m_page->SetACOutlineInfo(*outline);
    }
    if (activity == SlotMachine) return RequestSlotMachineInfo();
    if (activity == WishingWell) return RequestWishingWellTheme();
    RequestAcTag(m_type, activity, 1);
}

// ---- what the pages tell

u32 ActivityExNewFrame::GetAcTime(int activity) const {
    const u32 end = activity > 0 ? m_end : m_secondEnd;
    return u32(TimeLeft(end));
}

void ActivityExNewFrame::_setActivityCD(u8 activity, u32 seconds) {
    if (IsShow() && activity != m_activity) return;
    m_end = seconds ? u32(ServerNow()) + seconds : 0;
    Visible("CanvasMain.CanvasCD", seconds > 0);
    Text("CanvasMain.CanvasCD.LabelCD", FormatTimeWith2Unit(seconds, false));
}

void ActivityExNewFrame::_setActivityCD2(u8 activity, u32 seconds) {
    if (!IsShow() || activity == m_activity) m_secondEnd = seconds ? u32(ServerNow()) + seconds : 0;
}

void ActivityExNewFrame::_setActivityRedTip(u8 activity, u8 isSeen) {
    for (AC_Outline_Info& outline : m_outlines)
        if (outline.id == activity) outline.isSeen = isSeen;
    for (D_ListBinder* list : {&m_types, &m_activities})
        for (int i = 0; i < list->Count(); ++i)
            if (D_Canvas* cell = list->GetCellByIndex(i)) list->UpdateItemCell(cell);
}

void ActivityExNewFrame::_setInfoContent(int activity, int part, std::string text) {
    enum { FirstPart, OnlyPart = 3 };
    if (activity != m_activity) return;
    if (part == FirstPart || part == OnlyPart) m_content.clear();
    m_content += text;
    if (m_page) m_page->Text("CanvasMain.LabelContent", m_content);
}

void ActivityExNewFrame::_update(float seconds) {
    if (!m_end) return;
    if (m_page) m_page->Update(seconds);
    Text("CanvasMain.CanvasCD.LabelCD", FormatTimeWith2Unit(GetAcTime(1), false));
    if (GetAcTime(1)) return;
    m_activity = 0;
    m_end = 0;
    RequestAcInfo();
}

// ---- answers

void ActivityExNewFrame::Server_RespAcInfo(const MSG_RESP_AC_INFO* message) {
    m_info = *message;
    m_outlines.clear();
    NC::Notify(EventHubChanged);
}

void ActivityExNewFrame::Server_RespAcOutline(const MSG_RESP_AC_OUTLINE* message) {
    for (const AC_Outline_Info outline : message->outlines()) m_outlines.push_back(outline);
    if (message->isLast) _refreshTypes();
}

void ActivityExNewFrame::Server_RespAcUpdateAccoins(const MSG_CHARGESERVER_UPDATE_ACCOINS* message) {
    constexpr int LastOfCoins = 3;
    if (message->kind >= 1 && message->kind <= LastOfCoins) m_info.coins = message->value;
    LuckMallFrame::m_pThis->Reflash();
}
