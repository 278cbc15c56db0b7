/*
 * Runs the hub of events: a list of types, a list of the chosen type's events, and the page of the
 * chosen event. Opening it asks the server for everything; the general answer empties the
 * outlines, the following ones fill them, and the last one starts the selection, which runs from
 * type to event to page and ends with a request for that event. The pages answer through
 * notifications, which set the countdown and the red tips. Once a second the hub checks whether an
 * event has begun or ended, and if so, asks for everything again.
 */
#include "Classes/UI/Event/ActivityExNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/DBC/StaticDB_WishingWell.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/Lottery/Player_SlotMachine.h"
#include "Classes/Logic/Event/Lottery/Player_WishingWell.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/Net/NetCenter/WishingWellHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityBoss/ActivityExBossSubFrame.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "Classes/UI/Event/ActivityExCalendarFrame.h"
#include "Classes/UI/Event/Lottery/SmashEggFrame.h"
#include "Classes/UI/Event/Lottery/TruntableFrame.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"
#include "Classes/UI/Event/Notices/ActivityExNoticeSubFrame.h"
#include "Classes/UI/System/UpdateRewardFrame.h"
#include "engine/Files.h"
#include "engine/UserDefaults.h"
#include "uitoolkit/D_Canvas.h"

enum { SlotMachine = 123, WishingWell = 124, WorldTree = 149, GroupPurchase = 180 };

// An event that starts this very second hasn't begun yet, while a start of 0 counts as begun.
static bool hasBegun(const AC_Outline_Info& outline) { return outline.start < EventNow(); }
static bool isNotice(const AC_Outline_Info& outline) {
    return outline.type == Events_News || outline.type == Events_OldNews;
}

// ---- properties of events, by their ids

int ActivityExNewFrame::CalcMarkEnmu(int activity) {
    // An id that has a page of its own is its own mark. Any other id belongs to the next mark at
    // or above it: without own pages, 111 leads to 118 and 125 to 127, while 185 lies beyond the
    // last mark and gives 0.
    if (ActivityExBaseSubFrame::Of(activity)) return activity;
    // The search below is binary, so a new mark must be put in its place in ascending order.
    constexpr int Marks[] = {10,  20,  30,  40,  50,  60,  70,  80,  90,  100, 110, 118, 119,
                             122, 123, 124, 127, 130, 145, 148, 149, 160, 170, 171, 172, 173,
                             174, 175, 176, 177, 178, 179, 180, 181, 182, 183, 184};
    const int* mark = std::ranges::lower_bound(Marks, activity);
    return mark == std::end(Marks) ? 0 : *mark;
}

// Names and descriptions of events that have a screen of their own.
struct OwnTexts {
    int name, help;
};
static OwnTexts textsOf(const AC_Outline_Info& outline) {
    // A notice gets no texts from here, even if its id stands in the table.
    if (isNotice(outline)) return {};
    static const std::map<int, OwnTexts> Texts{
        {174, {2801, 2822}},     {175, {192501, 192502}}, {177, {175051, 175052}},
        {178, {194801, 194835}}, {179, {192601, 192602}}, {181, {195301, 195302}},
        {182, {2862, 2870}},     {183, {195361, 195406}}, {184, {195851, 195377}},
    };
    constexpr OwnTexts Themes[] = {{175001, 175003}, {180501, 180503}, {1994, 1996}};
    if (outline.id != WorldTree) return ValueOf(Texts, int(outline.id));
    return Themes[outline.variant == 2 ? 1 : outline.variant == 3 ? 2 : 0];
}

std::string ActivityExNewFrame::NameOf(const AC_Outline_Info& outline) {
    const bool hasOwn = outline.type == Events_Markets || outline.type == Events_OwnTitle;
    const int name = hasOwn ? textsOf(outline).name : 0;
    // Without a text of its own an event goes by the name that came with its outline.
    return name ? GetTextInfo(name) : outline.Name();
}

std::string ActivityExNewFrame::PictureOf(int activity, int variant) {
    const std::string folder = "ui/res/ActivityCalendar/a";
    if (activity == WorldTree) return folder + (variant == 3 ? "149_3.png" : variant == 2 ? "149_2.png" : "149.png");
    // The event's own picture is tried first, then that of its mark: a125.png, then a127.png, and
    // at last adefault.png.
    for (int number : {activity, CalcMarkEnmu(activity)})
        if (const std::string own = folder + std::to_string(number) + ".png"; engine::Files::instance()->exists(own))
            return own;
    return folder + "default.png";
}

// ---- the window

// The screens of events need this news before the hub was ever opened, and after it has closed, too.
ActivityExNewFrame::ActivityExNewFrame() : FormBase2("ActivityExNewFrame.xml", Frame_Centred) {
    m_closesAnimated = false;
    NC::AddListener(EventEndTold, this, &ActivityExNewFrame::_setActivityCD);
    NC::AddListener(EventNextTold, this, &ActivityExNewFrame::_setActivityCD2);
}

void ActivityExNewFrame::Show(int type, int activity, bool animated) {
    if (!Player_Power::m_pThis->CheckFeatureUIOpen(Entry_Events, false)) return;
    // Type and event are only wishes until the lists arrive; _refreshTypes and _selectType then
    // look for them and take the first entry if they aren't there.
    m_type = type;
    m_activity = activity;
    FormBase2::Show(animated);
}

void ActivityExNewFrame::_initUI() {
    Click("CanvasMain.Button", [] { ActivityExCalendarFrame::m_pThis->Show(true); });
    Click("CanvasMain.ButtonInfo", &ActivityExNewFrame::_explain);
    Click("#ButtonQuick", &ActivityExNewFrame::_pin);
    m_types.OnClick(this, &ActivityExNewFrame::_selectType);
    // The same method fills a cell at first and on updates, so UpdateItemCell is enough to redraw
    // a red tip.
    m_types.OnUpdate(this, &ActivityExNewFrame::_fillType);
    m_types.Bind(this, "ListBoxTypes", &ActivityExNewFrame::_fillType);
    m_activities.OnClick(this, &ActivityExNewFrame::_selectActivity);
    m_activities.OnUpdate(this, &ActivityExNewFrame::_fillActivity);
    m_activities.Bind(this, "ListBox", &ActivityExNewFrame::_fillActivity);
}

void ActivityExNewFrame::_setText() { PlaceRow(Get<D_Canvas>("CanvasMain.CanvasCD"), 3); }

void ActivityExNewFrame::_initData() {
    m_types.BindItemDatas({});
    m_activities.BindItemDatas({});
    // Each opening gives every event its one renewed request again.
    m_ended.clear();
    ActivityExNoticeSubFrame::m_pThis->ClearData();
    Visible({{"CanvasMain.ButtonInfo", false}, {"#ButtonQuick", false}});
    Listen(SecondPassed, &ActivityExNewFrame::_update);
    Listen(EventTextArrived, &ActivityExNewFrame::_setInfoContent);
    Listen(EventNewsTold, &ActivityExNewFrame::_setActivityRedTip);
    Listen(EventChanged, &ActivityExNewFrame::_requestOnceMore);
    Listen(SessionResumed, [this] {
        if (FrameManager::m_pThis->GetTopFrame() == this) _requestAll();  // the page may wait for a lost answer
    });
    _requestAll();
    if (!g_VersionReward.empty()) UpdateRewardFrame::m_pThis->sendUpdateRewardRequest();
}

void ActivityExNewFrame::EndEvent(BaseFrame* screen) {
    FrameManager* screens = FrameManager::m_pThis;
    // If the hub is among the open frames, it is the one to be handed to EndScreen; otherwise the
    // event's own screen is.
    BaseFrame* hub = m_pThis.existing();
    screens->EndScreen(screens->GetFrameIndex(hub) != -1 ? hub : screen);
}

// A screen over the hub may have changed something, so the server is asked again; but not after a dialog of the hub's
// own.
bool ActivityExNewFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool goesOn = FormBase2::RiseToTop(above, popped);
    // The page's label serves as the sign that there is a count to renew:
    // ActivityExIllustrationSubFrame hides it, and a page such as the boss's shows it again. A
    // page without a screen asks nothing.
    const bool isUncovered = IsShow() && FrameManager::m_pThis->GetTopFrame() == this;
    const D_Control* line =
        isUncovered && m_page && m_page->HasScreen() ? m_page->GetControl("CanvasMain.Label") : nullptr;
    if (line && line->isVisible()) _requestActivity();
    return goesOn;
}

void ActivityExNewFrame::_requestAll() {
    // An end of 0 stops the countdown in _update until the chosen event tells its end again.
    m_end = 0;
    // _refreshTypes looks for the smallest time, so the search has to start from the greatest
    // value.
    m_nextChange = std::numeric_limits<i64>::max();
    Visible("CanvasMain.CanvasCD", false);
    RequestAcInfo();
    // The list doesn't tell whether these two events have news for the player. The chosen event is asked by itself.
    if (m_activity != WishingWell) RequestWishingWellTheme();
    if (m_activity != SlotMachine) RequestSlotMachineInfo();
}

// An event that is over says so each time it is asked, and the list may still hold it: asking once is enough.
void ActivityExNewFrame::_requestOnceMore() {
    // The order of the two tests matters: while the hub is hidden, the event isn't entered and
    // keeps its one request.
    if (IsShow() && m_ended.insert(m_activity).second) _requestAll();
}

void ActivityExNewFrame::_requestActivity() {
    m_end = 0;
    Visible("CanvasMain.CanvasCD", false);
    // The two lotteries have requests of their own; the other events share RequestAcTag.
    if (m_activity == SlotMachine) return RequestSlotMachineInfo();
    if (m_activity == WishingWell) return RequestWishingWellTheme();
    RequestAcTag(m_type, m_activity, 1);
}

void ActivityExNewFrame::_changeTheme(u8 index) {
    const T_ActivityExNewTheme* theme = StaticDB::GetActivityExNewTheme(index);
    // An unknown theme, or the one already on view, changes nothing. The new id is stored by the
    // same step that compares it.
    if (!theme || std::exchange(m_theme, theme->ID) == theme->ID) return;
    const auto show = [this](const char* image, const char* pattern, int number) {
        const std::string file = FormatText(pattern, {number});
        // If a file is missing, the picture that is there stays.
        if (engine::Files::instance()->exists(file)) Image(image, file);
    };
    show("CanvasMain.ImageBg", "ui/res/ActivityNew/hd_bg_%d.png", theme->BG);
    show("CanvasMain.ImageTop", "ui/res/ActivityNew/hd_top_%d.png", theme->Top);
}

// The pointer leads into m_outlines, so it is good only until the next answer clears or extends
// that list.
const AC_Outline_Info* ActivityExNewFrame::GetOutlineInfo(int activity) const {
    const auto found = std::ranges::find(m_outlines, activity, [](const auto& outline) { return int(outline.id); });
    return found == m_outlines.end() ? nullptr : &*found;
}

// ---- the lists

void ActivityExNewFrame::_refreshTypes() {
    constexpr int Order[] = {Events_OwnTitle, Events_Markets, Events_News, 3, Events_OldNews};
    if (!IsShow() || m_outlines.empty()) return;
    // This finds the nearest start or end still ahead. If it is 1000 now, and one event runs from
    // 900 to 5000 and another from 3000 to 8000, the next change is at 3000.
    for (const AC_Outline_Info& outline : m_outlines)
        for (const i64 change : {outline.start, outline.end})
            if (change >= EventNow()) m_nextChange = std::min(m_nextChange, change);
    std::vector<int> types;
    for (int type : Order)
        if (std::ranges::any_of(m_outlines,
                                [=](const auto& outline) { return outline.type == type && hasBegun(outline); }))
            types.push_back(type);
    if (!types.empty()) PlayClickSound();  // as if the event had been tapped
    // m_type is emptied while its old value is looked up; otherwise _selectType would take the
    // same type for no change and leave the events as they were.
    const auto chosen = std::ranges::find(types, std::exchange(m_type, 0));
    m_types.BindAndSelect(types, chosen == types.end() ? 0 : int(chosen - types.begin()));
}

// Some layouts have the name once more in what marks the chosen cell.
static void nameCell(D_Canvas& cell, const std::string& name) {
    cell.Text("Label", name);
    if (cell.GetControl("CanvasSelected.Label")) cell.Text("CanvasSelected.Label", name);
}

void ActivityExNewFrame::_fillType(D_Canvas& cell, int type) {
    // The names are looked up by type, so a new type needs an entry here as well as in Order.
    constexpr int Names[] = {0, 1828, 1830, 1968, 1900};
    nameCell(cell, type == Events_OwnTitle ? m_info.title() : GetTextInfo(Names[type]));
    _refreshRedTip(&cell, std::ranges::any_of(m_outlines, [=](const auto& outline) {
        return outline.type == type && !outline.isSeen && hasBegun(outline);
    }));
}

// In the server's own type, events with something to do come first, notices last.
static int weightOf(int activity) {
    // Higher weights come first in the list: 90 weighs 100, 118 weighs 90, and 140 weighs 0.
    if (activity >= 131 && activity <= 145) return 0;
    return activity <= 110 || (activity >= 123 && activity <= 130) ? 100 : 90;
}

bool ActivityExNewFrame::_selectType(int type) {
    // A tap on the type already chosen leaves the event and its page alone.
    if (type == m_type) return false;
    m_type = type;
    std::vector<int> activities;
    for (const AC_Outline_Info& outline : m_outlines)
        if (outline.type == type && hasBegun(outline)) activities.push_back(outline.id);
    // The sort is stable, so events of equal weight stay in the order in which the server sent
    // them.
    if (type == Events_OwnTitle) std::ranges::stable_sort(activities, std::greater(), weightOf);
    // As with the type, the wish is used up here, and _selectActivity sets the event that is
    // really chosen.
    const auto chosen = std::ranges::find(activities, std::exchange(m_activity, 0));
    const int place = chosen == activities.end() ? 0 : int(chosen - activities.begin());
    m_activities.BindAndSelect(activities, place);
    m_activities.GetListBox()->AdjustViewAtIndex(place, false, Adjust_Center);
    return true;
}

void ActivityExNewFrame::_fillActivity(D_Canvas& cell, int activity) {
    // A cell can outlive its outline, since a new answer clears m_outlines before the lists are
    // bound again. Such a cell gets an empty name and no red tip.
    const AC_Outline_Info* outline = GetOutlineInfo(activity);
    nameCell(cell, outline ? NameOf(*outline) : "");
    if (const T_ActivityExNewTheme* theme = StaticDB::GetActivityExNewTheme(m_theme)) {
        const std::string chosen = FormatText("ui/res/ActivityNew/hd_btn_%d.png", {int(theme->Tab1)});
        if (D_Control* ground = cell.GetControl("Image")) ground->setColor(theme->Pic2);
        if (cell.GetControl("CanvasSelected.Image") && engine::Files::instance()->exists(chosen))
            cell.Image("CanvasSelected.Image", chosen);
    }
    _refreshRedTip(&cell, outline && !outline->isSeen);
}

void ActivityExNewFrame::_selectActivity(int activity) {
    constexpr int Notices = 145;
    const AC_Outline_Info* outline = GetOutlineInfo(activity);
    if (!outline) return;
    if (m_page) m_page->Close(false);
    m_activity = activity;
    m_content.clear();
    // All notices share one page, whatever their ids; other events find theirs by their mark.
    m_page = ActivityExBaseSubFrame::Of(isNotice(*outline) ? Notices : CalcMarkEnmu(activity));
    if (m_page) {
        // The page has to be shown before it gets its outline: an illustration page refreshes
        // itself at once, and Refresh does nothing while the page is hidden.
        m_page->ShowTo(this, "CanvasMain.CanvasSubs");
        m_page->SetACOutlineInfo(*outline, m_theme);
    }
    const bool isTold = activity == GroupPurchase && !isNotice(*outline);  // its help comes from the server
    // For events without a help text here, the button stays hidden until _setInfoContent has
    // received the last part of the server's text.
    Visible("CanvasMain.ButtonInfo", m_page && (isTold || textsOf(*outline).help));
    _refreshPin();
    // The request comes last, when m_activity and the page are ready for the answer.
    _requestActivity();
}

// ---- an event can be pinned to the main screen

void ActivityExNewFrame::_refreshPin() {
    const bool isPinned = my<Player_QuickActivity>()->GetQuickActivityMarkId() == m_activity;
    Visible({{"#ButtonQuick", m_page && m_page->HasScreen()},
             {"#ButtonQuick.CanvasOn", isPinned},
             {"#ButtonQuick.CanvasOff", !isPinned}});
}

void ActivityExNewFrame::_pin() {
    enum { HasNoEnd = 2018, IsOnMainScreen = 2875 };
    auto* quick = my<Player_QuickActivity>();
    const AC_Outline_Info* outline = GetOutlineInfo(m_activity);
    // Tapping the pin of a pinned event takes it off. Refuse stands last, so no message about a
    // missing end appears then.
    const bool pins = outline && quick->GetQuickActivityMarkId() != m_activity && !Refuse(!m_end, HasNoEnd);
    // Only the world tree passes its variant on, and only from 2 upwards; otherwise the mode is 0.
    pins ? quick->SetQuickActivity(m_activity, m_end,
                                   m_activity == WorldTree && outline->variant > 1 ? outline->variant : 0)
         : quick->SetQuickActivity(0, 0);
    engine::UserDefaults& store = *engine::UserDefaults::instance();
    // The values are read back from the player's record, so the store gets what was really set,
    // after unpinning too.
    store.setInt("QuickActivityEndTime", int(quick->GetQuickActivityEndTime()));
    store.setInt("QuickActivityMarkId", quick->GetQuickActivityMarkId());
    store.setInt("QuickActivityMode", quick->GetQuickActivityMode());
    store.flush();
    _refreshPin();
    if (pins) ShowMsg(IsOnMainScreen);
}

// ---- news from the pages

// Ends of events in server time, by id; below 0 second deadlines. An event's screen must find its own time here,
// whatever other events tell meanwhile.
static std::map<int, u32> s_ends;
static const AtLogin s_listen([] {
    // Ends told during an earlier login must not be taken for those of the new one.
    s_ends.clear();
    ActivityExNewFrame::m_pThis.get();  // creates the hub, which hears of the ends from now on, opened or not
});

// The time left becomes a moment in server time, so it needn't be counted down: 60 seconds told at
// 1000 give 1060. A 0 stays 0 and means that there is no end.
static u32 endIn(u32 seconds) { return seconds ? u32(ServerNow()) + seconds : 0; }

// The second deadline is found under the negative id: what _setActivityCD2 stores for event 90 is
// read with -90.
u32 ActivityExNewFrame::GetAcTime(int activity) const { return u32(TimeLeft(ValueOf(s_ends, activity))); }

void ActivityExNewFrame::_setActivityCD(u8 activity, u32 seconds) {
    // The end is stored before the chosen event is checked, because the screens of other events
    // read it through GetAcTime.
    s_ends[activity] = endIn(seconds);
    if (activity != m_activity) return;
    m_end = endIn(seconds);
    // While a screen covers the hub, m_end is still kept up to date; only the drawing is left out.
    if (!IsShow()) return;
    Visible("CanvasMain.CanvasCD", seconds > 0);
    Text("CanvasMain.CanvasCD.LabelCD", FormatTimeWith2Unit(u32(TimeLeft(m_end)), false));
}

void ActivityExNewFrame::_setActivityCD2(u8 activity, u32 seconds) { s_ends[-activity] = endIn(seconds); }

void ActivityExNewFrame::_setActivityRedTip(u8 activity, u8 isSeen) {
    for (AC_Outline_Info& outline : m_outlines)
        if (outline.id == activity) outline.isSeen = isSeen;
    // Both lists are redrawn, because a type's tip depends on the tips of its events. Places
    // without a cell are passed over.
    for (D_ListBinder* list : {&m_types, &m_activities})
        for (int i = 0; i < list->Count(); ++i)
            if (D_Canvas* cell = list->GetCellByIndex(i)) list->UpdateItemCell(cell);
}

void ActivityExNewFrame::RefreshRed4SlotMachine() {
    const MSG_RESP_SLOTMACHINE_INFO* machine = Player_SlotMachine::m_pThis->GetSlotMachineInfo();
    for (AC_Outline_Info& outline : m_outlines) {
        if (outline.id != SlotMachine) continue;
        // Without a record both times are 0, so the machine still counts as begun and stays in the
        // list, but it never sets the next change.
        outline.start = machine ? machine->begin : 0;
        outline.end = machine ? machine->end : 0;
    }
    // The argument says whether the event is seen, hence the negation: the tip shows while the
    // machine is open and the player has coins or pulls.
    _setActivityRedTip(SlotMachine,
                       !(machine && machine->state == SlotMachine_Open && (machine->coins || machine->pulls)));
}

void ActivityExNewFrame::RefreshRed4WishingWell() {
    const auto* well = my<Player_WishingWell>();
    const int wishes = well->GetTheme().wishes;
    for (AC_Outline_Info& outline : m_outlines) {
        if (outline.id != WishingWell) continue;
        outline.start = well->GetTheme().begin;
        outline.end = well->GetTheme().end;
    }
    // A wish needs both a remaining try and enough pennies for the next one; rewards that wait to
    // be fetched show the tip by themselves.
    const bool canWish = well->GetCanWishingNum() > 0 &&
                         CItemMgr::m_pThis->GetItemNumByID(ItemId_WishingPenny) >= StaticDB::GetWishingPropNum(wishes);
    _setActivityRedTip(WishingWell, !(well->IsWishingRewardsCanGet() || canWish));
}

void ActivityExNewFrame::_setInfoContent(int activity, int part, std::string text) {
    enum { FirstPart, LastPart = 2, OnlyPart };
    if (activity != m_activity) return;
    // A long text comes as part 0, parts 1 and part 2, a short one as part 3 alone. Parts 0 and 3
    // start afresh, so a text sent twice isn't doubled; the pieces must arrive in order, as they
    // are simply appended.
    if (part == FirstPart || part == OnlyPart) m_content.clear();
    m_content += text;
    if (m_page && m_page->HasScreen()) m_page->Text("CanvasMain.LabelContent", m_content);
    if (part == LastPart || part == OnlyPart) Visible("CanvasMain.ButtonInfo");
}

void ActivityExNewFrame::_explain() {
    const AC_Outline_Info* outline = GetOutlineInfo(m_activity);
    // The event's own help goes before the server's text. If there is neither, no dialog opens.
    const int own = outline ? textsOf(*outline).help : 0;
    if (!own && m_content.empty()) return;
    AlertSimpleDescFrame::m_pThis->Show(GetTextInfo(Phrase::Notice), own ? GetTextInfo(own) : m_content);
}

// Nothing is updated while an event's screen covers the hub, because new lists wouldn't be shown.
void ActivityExNewFrame::_update(float seconds) {
    if (!IsShow()) return;
    // The change must have passed by a second, just as hasBegun demands; asked at the very second,
    // the lists would still lack the new event.
    bool hasChanged = EventNow() > m_nextChange;
    if (m_end) {
        if (m_page) m_page->Update(seconds);
        Text("CanvasMain.CanvasCD.LabelCD", FormatTimeWith2Unit(u32(TimeLeft(m_end)), false));
        const bool isOver = ServerNow() > m_end;
        // The event that is over is no longer wished for, so the new lists open with their first
        // event.
        if (isOver) m_activity = 0;
        hasChanged |= isOver;
    }
    // _requestAll resets both times, so the same change doesn't cause a request every second.
    if (hasChanged) _requestAll();
}

// ---- answers

void ActivityExNewFrame::Server_RespAcInfo(const MSG_RESP_AC_INFO* message) {
    ActivityExNoticeSubFrame::m_pThis->RespAcInfo(*message);
    // The new record is stored before EventHubChanged goes out, so listeners find it in place.
    m_info = *message;
    // The outlines follow in messages of their own and are appended, so the old ones must go now.
    m_outlines.clear();
    my<Player_GiftTask>()->SetActivityEntranceIcon(message->icon);
    NC::Notify(EventHubChanged);
    if (IsShow()) _changeTheme(message->theme);
}

void ActivityExNewFrame::Server_RespAcOutline(const MSG_RESP_AC_OUTLINE* message) {
    for (const AC_Outline_Info outline : message->outlines()) m_outlines.push_back(outline);
    // Nothing is shown before the last message, or the selection would be made from half a list.
    if (!message->isLast) return;
    // The server doesn't list the lotteries that are always there.
    for (const auto& [lottery, name] : {std::pair(WishingWell, 40022), {SlotMachine, 40021}}) {
        if (!ActivityExBaseSubFrame::Of(lottery)) continue;
        AC_Outline_Info own{};
        // The record starts out as zeros and one byte is left over, so even a name cut short ends
        // with a zero.
        std::string(GetTextInfo(name)).copy(own.name, sizeof own.name - 1);
        own.type = Events_Markets;
        own.id = u8(lottery);
        own.isSeen = 1;
        own.state = 2;
        m_outlines.push_back(own);
    }
    // The two calls must come before _refreshTypes: they fill in start and end of the lotteries,
    // from which it tells what has begun and when the next change is due.
    RefreshRed4WishingWell();
    RefreshRed4SlotMachine();
    _refreshTypes();
}

void ActivityExNewFrame::Server_RespAcUpdateAccoins(const MSG_CHARGESERVER_UPDATE_ACCOINS* message) {
    constexpr int LastOfCoins = 3, BossPotions = 11;
    // Kinds 1 to 3 update the coins in the hub's record and kind 11 the boss's potions. The three
    // screens below redraw themselves for any kind.
    if (message->kind >= 1 && message->kind <= LastOfCoins) m_info.coins = message->value;
    if (message->kind == BossPotions) ActivityExBossSubFrame::m_pThis->SetMagicPotion(message->value);
    LuckMallFrame::m_pThis->Reflash();
    SmashEggFrame::m_pThis->Reflash();
    TruntableFrame::m_pThis->Reflash();
}
