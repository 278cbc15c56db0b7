/*
 * Runs the three pages of the welfare house: chests, red packets and salary. _initData empties
 * both lists and asks the server about all three pages; the answers fill m_boxes and m_packets,
 * while the salary is read from Player_Welfare. The list rows hold just places in these vectors,
 * so whoever shortens or reorders a vector must bind its rows again before the next refill.
 * Update, called each second and by ChangeTab, redraws the page in m_page. Chests and packets keep
 * their end in server time, and each redraw works out what is left.
 */
#include "Classes/UI/Alliance/ConsortiaWelfareHouseFrame.h"

#include <numbers>
#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_ConsortiaWelfare.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaWelfareRankFrame.h"
#include "Classes/UI/Alliance/ConsortiaWelfareRedRecordFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/TallTab.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_TimerImage.h"

constexpr const char *Tip = "CanvsBox.InfoCanvs.CanvasTip", *TakeBoxes = "CanvsBox.GetDomainBoxCanvs",
                     *TakeSalary = "CanvsSalary.GetSalaryCanvs";
constexpr u8 NewChest = 1;  // a kind of broadcast
// The packets' page has no tab here: it opens through ShowType or ChangeTab, and neither tab
// counts as chosen then.
constexpr std::pair<const char*, E_ConsortiaWelfareHouseFrameTab> Tabs[] = {{"CanvasTab_1", WelfareHouse_Chests},
                                                                            {"CanvasTab_2", WelfareHouse_Salary}};

static Player_Welfare& welfare() { return *Player_Welfare::m_pThis; }

// Minutes, and seconds at the end.
static std::string timeText(u32 seconds, bool roundUp) {
    constexpr u32 Minute = 60;
    return FormateTime(seconds, seconds > Minute ? Time_Minutes : Time_Seconds, roundUp);
}
static std::string timeUntil(i64 end) { return timeText(u32(TimeLeft(end)), false); }

constexpr int Tail = -1;  // an empty row that ends a list

// The rows carry places instead of pointers, which a growing or sorted vector would make stale.
// Three entries with a tail give 0, 1, 2, -1.
static std::vector<int> placesOf(size_t count, bool hasTail) {
    std::vector<int> places(count);
    std::iota(places.begin(), places.end(), 0);
    if (hasTail) places.push_back(Tail);
    return places;
}

// Redraws the rows that have a cell at the moment and leaves the bound data alone, so the places
// must still fit the vector.
static void refill(D_ListBinder& list) {
    for (int i = 0; i < list.Count(); ++i)
        if (D_Canvas* cell = list.GetCellByIndex(i)) list.UpdateItemCell(cell);
}

void ConsortiaWelfareHouseFrame::_initUI() {
    const auto help = [this] { ConsortiaWelfareHelpFrame::m_pThis->Show(this, m_page); };
    for (const auto& [tab, page] : Tabs) Click(tab, [this, page = page] { _choosePage(page); });
    Click("CanvsBox.InfoCanvs.HelpImg", help);
    Click("CanvsSalary.HelpImg", help);
    Click("CanvsBox.InfoCanvs.RankCanvs", [this] { ConsortiaWelfareRankFrame::m_pThis->Show(this); });
    Click("CanvsBox.InfoCanvs.BoxImg", [this] { Visible(Tip); });
    Get("CanvsBox")->SetTouchEnable(true);
    Get("CanvsBox")->SetZoomEnable(false);
    const auto hideTip = [this] { Visible(Tip, false); };
    Click("CanvsBox", hideTip, Audio_None);
    Click(Tip, hideTip, Audio_None);
    // Disabled until the answer, so that a second tap cannot ask twice. RespDomainGainWelfare
    // enables it again on failure; after success _showBoxes keeps it off, as the list is empty.
    // The second argument is 0 for chests and 1 for a packet.
    Click(TakeBoxes, [this] {
        Enable(TakeBoxes, false);
        RequestDomainGainWelfare(0, 0);
    });
    Click(TakeSalary, &ConsortiaWelfareHouseFrame::_takeSalary);
    Click("CanvsSalary.CanvsMeri.MeriImg", [this](D_Control* icon) { _IconClick(icon); });
    m_boxRows.Bind(this, "CanvsBox.BoxListBox", &ConsortiaWelfareHouseFrame::_fillBox);
    m_packetRows.Bind(this, "#GiftListBox", &ConsortiaWelfareHouseFrame::_fillPacket);
}

void ConsortiaWelfareHouseFrame::_setText() {
    WriteTexts(*this, {{"CanvasTab_1.Label", 115008},
                       {"CanvasTab_2.Label", 115074},
                       {"#NullInfoCanvs.TipLabel", 115014},
                       {"CanvsBox.InfoCanvs.CanvasTip.Label", 115016},
                       {"#JobTitleLabel", 115067},
                       {"#TimeTitleLabel", 115069},
                       {"#CanvsAdd.ActiveTitleLabel", 115070},
                       {"#CanvsAdd.PersonalTitleLabel", 115071},
                       {"#CanvsAdd.TitleLabel", 115076},
                       {"#GetSalaryCanvs.TxtLabel", Phrase::Claim}});
}

void ConsortiaWelfareHouseFrame::_initData() {
    Listen(SecondPassed, [this] { Update(1); });
    // Without this reset, ChangeTab below would return early when the chests were the last page
    // shown, and would neither set the tabs nor draw.
    m_page = WelfareHouse_None;
    m_boxes.clear();
    // ShowRedPacketList only appends, so the packets of the last opening have to go. Their rows
    // are unbound below, too, or they would point past the end of the emptied vector.
    m_packets.clear();
    m_activity = Unknown;
    m_packetRows.BindItemDatas({});
    Visible("CanvsSnatch.PacketNullInfoCanvs");
    Text("#NumLabel", "");
    const MSG_RESP_CONSORTIAMYSELF& own = *GetMainPlayer()->GetConsortiaMySelf();
    ShowPost(*Get<D_Canvas>("CanvsSalary"), own.post, own.donation);
    if (!IsArial()) {  // there the layout says where they stand
        constexpr float Gap = 5;
        PlaceAfter(Get("#JobTitleLabel"), Get("#JobLabel"), Gap);
        PlaceAfter(Get("#JobLabel"), Get("#JobImg"), Gap);
    }
    _showProgress(0);
    // Beside the ring, until the server has told how full it is.
    Get("CanvsBox.InfoCanvs.lightImg")->setPosition(float(GetFixedPos(180)), float(GetFixedPos(513)));
    _showBoxes();
    // A claim may have left it disabled: RespGuildSalaryReward ignores an answer that comes while
    // the house is closed.
    Enable(TakeSalary);
    RequestDomainWelfareInfo();
    RequestDomainRedPacketInfo();
    RequestDomainGuildSalaryInfo();
    ChangeTab(WelfareHouse_Chests);
}

void ConsortiaWelfareHouseFrame::Close(bool animated) {
    if (!IsShow()) return;
    FormBase::Close(animated);
    if (m_boxes.empty()) welfare().SetHasChests(false);
}

// ---- pages of the house

void ConsortiaWelfareHouseFrame::ShowType(int page) {
    // The page is chosen after the opening because _initData ends on the chests.
    Show();
    ChangeTab(E_ConsortiaWelfareHouseFrameTab(page));
}

// Handles a tap on a tab. While the salary is not active, a lock closes the house with an alert;
// without a lock the state is requested again and the page opens meanwhile.
void ConsortiaWelfareHouseFrame::_choosePage(E_ConsortiaWelfareHouseFrameTab page) {
    if (page == WelfareHouse_Salary && !welfare().GetSalary().isActive) {
        if (_isLocked(this)) return;
        RequestDomainGuildSalaryInfo();
    }
    ChangeTab(page);
}

void ConsortiaWelfareHouseFrame::ChangeTab(E_ConsortiaWelfareHouseFrameTab page) {
    if (page == m_page) return;
    static constexpr TallTab Look{90, 70}, BesidePackets{60, 90};
    m_page = page;
    for (const auto& [tab, its] : Tabs)
        (page == WelfareHouse_RedPackets ? BesidePackets : Look)(*Get<D_Canvas>(tab), its == page);
    Visible({{"CanvsBox", page == WelfareHouse_Chests},
             {"CanvsSnatch", page == WelfareHouse_RedPackets},
             {"CanvsSalary", page == WelfareHouse_Salary},
             {Tip, false}});
    Update(0);
}

// The elapsed time goes unused, as the rows work out what is left from the server's clock. A late
// or extra call therefore does not shift the times.
void ConsortiaWelfareHouseFrame::Update(float) {
    if (!IsShow()) return;
    Visible("CanvasTab_2.ImgRoundStone", welfare().HasSalary());
    switch (m_page) {
        case WelfareHouse_Chests:
            // Expired boxes leave first and the rows are bound anew, so the refill below meets no
            // place beyond the end of m_boxes. If none expired, just the times are written again.
            if (std::erase_if(m_boxes, [](const Box& box) { return !TimeLeft(box.end); })) _showFewerBoxes();
            refill(m_boxRows);
            return _showOwnActivity();
        case WelfareHouse_RedPackets:
            return refill(m_packetRows);
        case WelfareHouse_Salary:
            return UpdateSalaryData();
        default:
            return;
    }
}

// ---- the chests that all earned

void ConsortiaWelfareHouseFrame::_showRing(int level, int activity, int percent) {
    const DomainWelfareChestsInfo* chest = StaticDB::GetDomainWelfareChestsInfo(u16(level));
    auto& panel = *Get<D_Canvas>("CanvsBox.InfoCanvs");
    panel.Text("BoxPersentNumLabel", "%d/%d", activity, chest ? chest->RequiredActivity : 0);
    panel.Image("BoxImg", "ui/res/domain/box%d.png", level);
    _showProgress(percent);
}

// The ring fills clockwise from its top, and a light runs before it.
void ConsortiaWelfareHouseFrame::_showProgress(int percent) {
    auto& panel = *Get<D_Canvas>("CanvsBox.InfoCanvs");
    auto& light = *panel.Get("lightImg");
    panel.Get<D_TimerImage>("RingImg")->setPercentage(float(percent));
    const int x = GetFixedPos(183), y = GetFixedPos(516), reach = GetFixedPos(148);  // the ring's top, and its radius
    // A full turn is 100 percent, measured from the top. At 25 the sine is 1 and the cosine 0, so
    // the light stands one radius right of the top and one below it, at the ring's rightmost
    // point; at 50 it is two radii straight below.
    const double angle = percent * 2 * std::numbers::pi / 100;
    light.setPosition({float(x + reach * std::sin(angle)), float(y - reach * (1 - std::cos(angle)))});
}

void ConsortiaWelfareHouseFrame::_showOwnActivity() {
    constexpr int LaterToday = 115053, Today = 115018;
    auto& panel = *Get<D_Canvas>("CanvsBox.InfoCanvs");
    const u32 wait = welfare().GetChestWait();
    // Three cases: during a wait the title puts the player off and the timer shows; with a known
    // activity the title gives it; before the first answer, while it is Unknown, the title stays
    // empty.
    const bool showsActivity = !wait && m_activity != Unknown;
    if (wait)
        panel.TextId("BoxTitleLabel", LaterToday);
    else if (showsActivity)
        panel.TextId("BoxTitleLabel", Today, m_activity, StaticDB::GetDomainWelfareUnlimited());
    else
        panel.Text("BoxTitleLabel", "");
    // Some layouts have the numbers beside the title, too.
    for (const auto& [label, number] : {std::pair("BoxNumLabel", FormatText("%d", {m_activity})),
                                        {"BoxMaxLabel", FormatText("/%d", {StaticDB::GetDomainWelfareUnlimited()})}}) {
        if (!panel.GetControl(label)) continue;
        panel.Visible(label, showsActivity);
        panel.Text(label, number);
    }
    panel.Visible("CoolingTimeLabel", wait);
    panel.Text("CoolingTimeLabel", FormateTime(wait, Time_Seconds, true));
}

bool ConsortiaWelfareHouseFrame::_addBox(const GuildChest& chest) {
    const u16 id = chest.id;
    // A chest may come twice, in the list and by broadcast, and is kept once.
    if (std::ranges::count(m_boxes, id, &Box::id)) return false;
    // The server sends the seconds left; adding its present time gives a fixed end, such as 1090
    // for 90 seconds at 1000. Sorting by that end keeps the next to expire in front, where
    // RespDomainBroadcast drops from.
    m_boxes.push_back({ServerNow() + chest.seconds, id, chest.level});
    std::ranges::stable_sort(m_boxes, {}, &Box::end);
    return true;
}

void ConsortiaWelfareHouseFrame::ShowBoxList(const MSG_RESP_DOMAIN_GUILDCHEST* message) {
    if (!IsShow()) return;
    welfare().SetChestWait(message->wait);
    m_activity = message->ownActivity;
    m_boxes.clear();
    for (const GuildChest& chest : message->chests()) _addBox(chest);
    _showRing(message->level, message->activity, message->percent);
    _showOwnActivity();
    _showBoxes();
}

void ConsortiaWelfareHouseFrame::RespDomainBroadcast(const MSG_RESP_DOMAIN_BROADCAST* message) {
    constexpr size_t Most = 20;
    if (!IsShow() || message->kind != NewChest) return;
    _showRing(message->level, message->activity, message->percent);
    // Measured before the new box goes in. With 20 boxes a 21st pushes out the one that expires
    // first, which may be the new one itself; a chest already in the list pushes out none.
    const bool isFull = m_boxes.size() >= Most;
    if (_addBox(message->chest) && isFull) m_boxes.erase(m_boxes.begin());
    _showBoxes();
}

void ConsortiaWelfareHouseFrame::_showBoxes() {
    constexpr int OpenAll = 115029;
    m_boxRows.BindItemDatas(placesOf(m_boxes.size(), !m_boxes.empty()), true);
    Visible("CanvsBox.NullInfoCanvs", m_boxes.empty());
    Enable(TakeBoxes, !m_boxes.empty());
    TextId("CanvsBox.GetDomainBoxCanvs.TxtLabel", OpenAll, m_boxes.size());
}

// Clears the player's mark too once the list is empty. _showBoxes leaves it alone, because
// _initData calls it with a list that is empty only until the server answers.
void ConsortiaWelfareHouseFrame::_showFewerBoxes() {
    _showBoxes();
    if (m_boxes.empty()) welfare().SetHasChests(false);
}

void ConsortiaWelfareHouseFrame::_fillBox(D_Canvas& cell, int place) {
    constexpr const char* Pictures[] = {"item0227", "item0228", "item0229"};
    cell.setVisible(place != Tail);
    if (place == Tail) return;
    const Box& box = m_boxes[size_t(place)];
    // Levels count from 1 and pictures from 0, so level 2 takes item0228; the check keeps other
    // levels from reading outside the array.
    if (box.level >= 1 && box.level <= std::size(Pictures))
        cell.Image("BoxImg", "icon/bag/%s.png", Pictures[box.level - 1]);
    cell.Text("TimeLabel", timeUntil(box.end));
}

// A nonzero result is a failure and just gives the button back. Success for chests empties the
// whole list; for a packet, its row is marked as taken and stays.
void ConsortiaWelfareHouseFrame::RespDomainGainWelfare(const MSG_RESP_DOMAIN_GAINWELFARE* message) {
    if (!IsShow()) return;
    if (message->result) return Enable(TakeBoxes);
    if (!message->isPacket) {
        m_boxes.clear();
        return _showFewerBoxes();
    }
    for (Packet& packet : m_packets)
        if (packet.data.id == message->packet) packet.data.taken = true;
    refill(m_packetRows);
}

// ---- packets that members share

void ConsortiaWelfareHouseFrame::ShowRedPacketList(const MSG_RESP_DOMAIN_REDPACKET* page) {
    constexpr int Most = 50;
    for (const RedPacket packet : page->packets()) m_packets.push_back({packet, ServerNow() + packet.seconds});
    const bool isLast = page->isLast == 1;
    m_packetRows.BindItemDatas(placesOf(m_packets.size(), isLast && page->count), true);
    Visible("CanvsSnatch.PacketNullInfoCanvs", m_packets.empty());
    if (isLast) Text("#NumLabel", "(%d/%d)", m_packets.size(), Most);
}

void ConsortiaWelfareHouseFrame::_fillPacket(D_Canvas& cell, int place) {
    constexpr int Small = 115010, Large = 922360, From = 922361, Grab = 115007, Taken = 36007, Gone = 922362,
                  Over = 922363, View = 115013;
    cell.setVisible(place != Tail);
    if (place == Tail) return;
    const Packet& packet = m_packets[size_t(place)];
    const RedPacket& data = packet.data;
    const DomainWelfareInfo* kind = StaticDB::GetDomainWelfareInfo(data.kind);
    const bool isLarge = kind && kind->GiftsLevel == 2;
    cell.TextId("GiftTitleLabel", isLarge ? Large : Small);
    cell.Image("BoxImg", isLarge ? "icon/bag/item0221.png" : "icon/bag/item0222.png");
    cell.TextId("NameLabel", From, PlainText(TextOf(data.sender)));
    cell.Text("TimeLabel", TimeLeft(packet.end) ? timeUntil(packet.end) : GetTextInfo(Over));
    // There is something to view once at least one gift is taken: with 10 in all, 9 left shows the
    // button and 10 left hides it.
    cell.Visible("ViewCanvs", kind && data.left < kind->GiftsTotal);
    cell.Enable("SnatchCanvs", data.left && !data.taken);
    cell.TextId("ViewCanvs.TxtLabel", View);
    // The player's own take comes before an empty packet: taken with none left still reads as
    // taken, not as gone.
    cell.TextId("SnatchCanvs.TxtLabel", data.taken ? Taken : data.left ? Grab : Gone);
    // The handlers copy the id, because a reference into m_packets would dangle once another page
    // makes the vector grow.
    cell.Click("SnatchCanvs", [id = data.id] { RequestDomainGainWelfare(u8(id), 1); });
    cell.Click("ViewCanvs", [this, id = data.id] {
        ConsortiaWelfareRedRecordFrame::m_pThis->Show(this);
        RequestDomainRedPacketRecord(u8(id));
    });
}

// ---- the player's salary

bool ConsortiaWelfareHouseFrame::_isLocked(BaseFrame* caller) {
    const u32 seconds = welfare().GetSalaryLock();
    if (!seconds) return false;
    Close(false);
    AlertFrame::m_pThis->Show(Alert_AllianceSalary, {int(seconds)}, caller);
    return true;
}

void ConsortiaWelfareHouseFrame::UpdateSalaryData() {
    constexpr int TooNew = 115068;
    const MSG_RESP_GUILD_SALARY_INFO& salary = welfare().GetSalary();
    const u32 wait = welfare().GetSalaryWait();
    // An amount means that a salary is due now; without one, a wait means that the next is on its
    // way. So 500 is due, 0 with 90 seconds left shows the timer, and 0 with no wait counts as not
    // open.
    const bool isDue = salary.amount, isOpen = salary.isActive && (isDue || wait);
    // If there is a lock, the house has closed itself by now and nothing is left to draw.
    if (salary.isActive && !isOpen && _isLocked(nullptr)) return;
    auto& page = *Get<D_Canvas>("CanvsSalary");
    page.Visible({{"GetSalaryCanvs", isOpen && isDue && !salary.isNew},
                  {"TimeTitleLabel", isOpen && !isDue},
                  {"CanvsMeri", salary.isActive && !salary.isNew}});
    page.Text("NewMemberTipLabel", salary.isActive && salary.isNew ? GetTextInfo(TooNew) : "");
    page.Text("TimeLabel", !isOpen ? GetTextInfo(Phrase::OpensTomorrow) : isDue ? "" : timeText(wait, true));
    if (const u16 resource = Player_Welfare::GetSalaryResource(isDue ? salary.kind : salary.nextKind)) {
        page.Image("CanvsMeri.MeriImg", GetResIco(resource));
        page.Get("CanvsMeri.MeriImg")->setTag(resource);
    }
    page.Text("CanvsMeri.MeriLabel", "%d", isDue ? salary.amount : salary.nextAmount);
    page.Text("CanvsAdd.ActiveLabel", "%d%%", isDue ? salary.activityBonus : salary.nextActivityBonus);
    page.Text("CanvsAdd.PersonalLabel", "%d%%", isDue ? salary.ownBonus : salary.nextOwnBonus);
}

void ConsortiaWelfareHouseFrame::_takeSalary() {
    // Full stores are refused before the button is disabled, since no answer would come to enable
    // it again.
    if (Refuse(!welfare().HasRoomForSalary(), Phrase::StoresFull)) return;
    Enable(TakeSalary, false);
    RequestDomainGuildSalaryReward();
}

void ConsortiaWelfareHouseFrame::RespGuildSalaryReward(const MSG_RESP_GUILD_SALARY_REWARD* message) {
    constexpr int Paid = 115075;
    if (!IsShow()) return;
    Enable(TakeSalary);
    if (message->result) return;
    ShowMsg(Paid);
    RequestDomainGuildSalaryInfo();
}
