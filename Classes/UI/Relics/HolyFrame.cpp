/*
 * Lists the relics in rows grouped by quality and shows the details of the selected one. _build
 * turns the player's relics into m_lines and m_active; the list itself holds only indices into
 * m_lines, which _fillLine looks up when it fills a cell. _select moves the mark and redraws the
 * details. Changed relics and tab clicks lead back to _build, which works out order and selection
 * anew. Chips reported by the server gather in m_drops and are shown once the last message has
 * come and the screen is open.
 */
#include "Classes/UI/Relics/HolyFrame.h"

#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/Cells/D_CommonRewardItemCanvas.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Relics/HolyAddInfoFrame.h"
#include "Classes/UI/Relics/HolyCardFrame.h"
#include "Classes/UI/Relics/HolyLook.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"
#include "Classes/UI/Relics/HolyUpFrame.h"
#include "Classes/UI/Reward/RewardViewFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

// Qualities run from 1 to this number; 0 is kept for "all" in m_quality and for "no heading" in a
// Line.
constexpr u8 Qualities = 4;

static Player_Holy* relics() { return Player_Holy::m_pThis; }

static bool hasNews() { return relics()->IsHolyCardRebate() || relics()->HasActivate(); }
static const HostPage s_page(Entrance_Relics, HolyFrame::m_pThis, {.hasNews = hasNews});

// Relics with the highest level come first. Among inactive relics, those that can be activated come first, then those
// with some chips.
bool HolyFrame::SortHoly(const T_HeroHoly_Data* relic, const T_HeroHoly_Data* other) {
    // Tuples compare from left to right and false comes before true, hence the negations. A relic
    // ready to be activated gives (0, false, false, id), one with too few chips (0, true, false,
    // id), one with none (0, true, true, id). The id settles ties, so the order doesn't depend on
    // the input.
    const auto rank = [](const T_HeroHoly_Data* one) {
        return std::tuple(-int(one->level), !one->CanActivate(), !one->level && !one->amount, one->id);
    };
    return rank(relic) < rank(other);
}

// Registered on construction, so the drops of one player are forgotten even if the screen was
// never opened.
HolyFrame::HolyFrame() : BaseSubFrame("Holy.xml") { NC::AddListener(PlayerCleared, this, &HolyFrame::ClearData); }

// Some layouts have the list's row and its heading beside the list.
void HolyFrame::_useRow() {
    auto* row = dynamic_cast<D_Canvas*>(GetControl("Main.Row"));
    D_Control* heading = GetControl("Main.Tip");
    if (!row || !heading) return;
    // Item1 is taken for granted. With Item1 to Item5 in the row, the count stops at 5 because
    // Item6 is missing.
    for (m_columns = 1; row->GetControl(FormatText("Item%d", {m_columns + 1}));) ++m_columns;
    // The copy must be in the row before the row becomes the template, as _fillLine looks for a
    // "Tip" in the cells.
    row->Append(heading->Clone(), "Tip");
    row->setVisible(false);
    heading->setVisible(false);
    auto* list = Get<D_ListBox>("#Items");
    // The result decides in _addGroup whether a heading gets a row of its own or shares the first
    // row of its relics.
    m_hasHeadingRows = list->SetTemplate(row);
    if (!m_hasHeadingRows) return;
    const engine::Point higher(0, GetFixedSize(40));  // its ends
    list->GetTableView()->setMinScrollOffset(higher);
    list->GetTableView()->setMaxScrollOffset(higher);
}

static void markTab(D_Control* tab, bool isChosen) {
    auto* canvas = dynamic_cast<D_Canvas*>(tab);
    if (D_Control* mark = canvas ? canvas->GetControl("s") : nullptr) mark->setVisible(isChosen);
}

void HolyFrame::_initUI() {
    HideLeftovers({"Bkg", "Bkg1", "L", "#Close", "#Help"});
    _useRow();
    m_list.Bind(this, "#Items", &HolyFrame::_fillLine);
    m_list.GetListBox()->SetUseLazyMode(true);
    for (int tab = 0; tab <= Qualities; ++tab)
        if (D_Control* control = GetControl(FormatText("#T.A_%d", {tab}))) control->setTag(tab);
    const auto openTab = [this](D_Control* tab) {
        // Tab 0 lists everything; the others run against the quality: tab 1 gives 4 + 1 - 1 = 4,
        // tab 4 gives 1.
        const u8 quality = u8(tab->getTag() ? Qualities + 1 - tab->getTag() : 0);
        // std::exchange returns the old quality, so only a click on the tab that is already open
        // keeps the list's offset.
        const bool isSame = std::exchange(m_quality, quality) == quality;
        m_selected = 0;
        _build(isSame);
    };
    _bindTabClick("#T", openTab, true, markTab);
    Click("#Card", [] { HolyCardFrame::m_pThis->Show(true); });
    Click("#BtnInfo", [this] { ManualFrane::m_pThis->Show(Manual_Relics, m_selected, false, -1); });
    Click("#More", [] { HolyAddInfoFrame::m_pThis->Show(true); });
    Click("#Btn1", [this] { HolyUpFrame::m_pThis->Show(m_selected, HolyUp_Level); });
    Click("#Btn2", [this] { HolyUpFrame::m_pThis->Show(m_selected, HolyUp_Star); });
    Click("#Btn3", [this] { RequestHoly(Holy_Activate, u16(m_selected)); });
    for (const char* button : {"#Go", "#Btn4"}) Click(button, [] { HolyLotteryFrame::m_pThis->Show(); });
}

void HolyFrame::_setText() {
    WriteTexts(*this, {{"#Sel.Label", 175101},
                       {"#Go.Label", 175102},
                       {"#L_1", 34689},
                       {"#L_2", 175103},
                       {"#L_3", 175104},
                       {"#Btn1.Label", 117727},
                       {"#Btn2.Label", 2406},
                       {"#Btn3.Label", 117718},
                       {"#Btn4.Label", 160419}});
}

void HolyFrame::_initData() {
    constexpr u16 Shine = 468;
    constexpr u8 NoTab = 255;
    Listen(HolysChanged, [this] { Refresh(true); });
    Listen(FramePassed, &HolyFrame::_refreshCard);
    RequestHoly(Holy_Collect);
    m_selected = 0;
    // No tab yields this value, so the click triggered next counts as a change and the list
    // doesn't keep the offset of the last visit.
    m_quality = NoTab;
    _triggerTabClick("#T.A_0");
    // Drops that came while the screen was closed, or were held back during a guide, have waited
    // for this call.
    _showDrops();
    ReflashFree();
    _refreshCard();
    Get("#Go")->ResetEffectTags({Shine});
}

// The argument is ignored: a refresh keeps the list's offset in either case.
void HolyFrame::Refresh(bool) {
    if (!IsShow()) return;
    _build(true);
    ReflashFree();
}

void HolyFrame::ReflashFree() {
    if (IsShow()) Visible("#Go.R", relics()->GetFreeRemainNum());
}

void HolyFrame::_refreshCard() { Visible("#Card.Red", relics()->IsHolyCardRebate()); }

// ---- the list

void HolyFrame::_build(bool keepOffset) {
    m_lines.clear();
    m_active.clear();
    for (u8 quality = Qualities; quality; --quality)
        if (!m_quality || m_quality == quality) _addGroup(quality);

    int first = 0, waiting = 0;
    bool isThere = false;
    for (const Line& line : m_lines)
        for (const T_HeroHoly_Data* relic : line.relics) {
            isThere |= relic->id == m_selected;
            if (!first) first = relic->id;
            if (!waiting && relic->HasNews()) waiting = relic->id;
        }
    // One cell shows a whole line, so cells are bound to positions in m_lines, not to relics.
    // m_lines has to be complete before the binding, because filling a cell reads it.
    std::vector<int> lines(m_lines.size());
    std::iota(lines.begin(), lines.end(), 0);
    m_list.BindItemDatas(lines, keepOffset);
    // The old selection stays if it is still listed. Otherwise the first relic with news is taken,
    // then the first one of all; an empty list selects 0.
    _select(isThere ? m_selected : waiting ? waiting : first);
    _bringIntoSight();  // a new level may have moved it
}

// The lines keep the addresses of the player's relics, so these must not move until the next
// _build.
void HolyFrame::_addGroup(u8 quality) {
    std::vector<const T_HeroHoly_Data*> group;
    for (const auto& [id, relic] : relics()->GetHolys())
        if (relic.info->Quality == quality) group.push_back(&relic);
    if (group.empty()) return;
    std::ranges::sort(group, SortHoly);
    if (m_hasHeadingRows) m_lines.push_back({quality, {}});
    for (size_t i = 0; i < group.size(); ++i) {
        // With 4 columns, 6 relics and heading rows, a group takes three lines: the heading
        // without relics, then four relics, then two. Without heading rows it takes two, and the
        // first of them, where i is 0, carries the quality.
        if (i % m_columns == 0) m_lines.push_back({i || m_hasHeadingRows ? u8(0) : quality, {}});
        m_lines.back().relics.push_back(group[i]);
        // Follows the list's order and holds only what the open tab lists, so SelNext stays within
        // that tab.
        if (group[i]->level) m_active.push_back(group[i]->id);
    }
}

void HolyFrame::_fillLine(D_Canvas& cell, int index) {
    const Line& line = m_lines[size_t(index)];
    cell.Visible("Tip", line.quality);
    if (line.quality) _fillHeading(*cell.Get<D_Canvas>("Tip"), line.quality);
    // A cell may have shown another line before, so places beyond the line's relics are hidden. In
    // a heading row that is all of them.
    cell.ForEach("Item%d", 1, int(m_columns), [&](D_Canvas& place, int n) {
        place.setVisible(n <= int(line.relics.size()));
        if (n <= int(line.relics.size())) _fillRelic(place, *line.relics[size_t(n - 1)]);
    });
}

void HolyFrame::_fillHeading(D_Canvas& heading, u8 quality) {
    // Indexed by quality - 1, so a quality outside 1 to 4 must not get here.
    constexpr int Names[] = {34044, 34045, 34046, 34576};
    int all = 0, active = 0;
    for (const auto& [id, relic] : relics()->GetHolys()) {
        if (relic.info->Quality != quality) continue;
        ++all;
        active += relic.level > 0;
    }
    heading.TextId("Label", Names[quality - 1]);
    heading.Text("Num", "%d/%d", active, all);
    if (!IsArial()) return;
    auto *name = heading.Get<D_Label>("Label"), *number = heading.Get<D_Label>("Num");
    // The position depends on the measured width of the name, so the text must be set first. If
    // GetFixedPos(20) is 20, a heading 300 wide and a name 80 wide give 300 - 20 - 80 = 200.
    name->setPositionX(float(heading._width() - GetFixedPos(20)) - name->getFontContentSize().width);
    number->SetHorizontalAlignment(Text_Left);
    number->setPositionX(float(GetFixedPos(10)));
}

void HolyFrame::_fillRelic(D_Canvas& cell, const T_HeroHoly_Data& relic) {
    // A relic is active, collecting (no level, but some chips) or neither; the pictures are grey
    // only for the last.
    const bool isActive = relic.level, isCollecting = !isActive && relic.amount;
    cell.Image("Icon", "icon/holy/%d.png", relic.id);
    cell.Image("Bkg", GetHeroHolyBkg(relic.info->Quality));
    cell.Visible({{"C1", isActive},
                  {"C2", !isActive},
                  {"Lvl", isActive},
                  {"Pro", isCollecting},
                  {"ProNum", isCollecting},
                  {"Sel", relic.id == m_selected},
                  {"R", relic.HasNews()}});
    for (const char* picture : {"Bkg", "Icon", "C2"}) cell.Grey(picture, !isActive && !isCollecting);
    if (isActive) {
        cell.Text("Lvl", "Lv%d", int(relic.level));
        ShowHolyStars(*cell.Get<D_Canvas>("C1"), relic, 0, false);
    }
    if (isCollecting) {
        cell.Text("ProNum", "%d/%d", relic.amount, relic.info->ExchangeNum);
        auto* bar = cell.Get<D_ProgressEx>("Pro");
        // A maximum of at least 1 keeps the bar from an empty range. Surplus chips only fill it:
        // 15 chips at a price of 10 read "15/10", but the bar gets 10.
        bar->SetMaximum(std::max(relic.info->ExchangeNum, 1));
        bar->SetContentValue(int(std::min<i64>(relic.amount, relic.info->ExchangeNum)));
    }
    // The handler keeps the id and not the reference, so a later click doesn't depend on where the
    // relic was stored.
    cell.OnClick([this, id = int(relic.id)](D_Control*) { _select(id); });
}

void HolyFrame::_select(int id) {
    // Set before the loop, because lines that have no cell yet get their mark from _fillRelic,
    // which reads m_selected.
    m_selected = id;
    for (size_t i = 0; i < m_lines.size(); ++i) {
        D_Canvas* cell = m_list.GetCellByIndex(int(i));
        for (size_t n = 0; cell && n < m_lines[i].relics.size(); ++n)
            cell->Visible(FormatText("Item%d.Sel", {int(n + 1)}), m_lines[i].relics[n]->id == id);
    }
    _showRelic();
}

int HolyFrame::SelNext(bool next) {
    if (m_active.empty() || !m_selected) return -1;
    const size_t count = m_active.size(), at = size_t(std::ranges::find(m_active, m_selected) - m_active.begin());
    // Adding count - 1 steps back without a negative number, which size_t can't hold. Of 3 relics,
    // going back from index 0 gives (3 + 0 + 2) % 3 = 2, and going on from index 2 gives (3 + 2 +
    // 1) % 3 = 0.
    _select(m_active[(count + at + (next ? 1 : count - 1)) % count]);
    _bringIntoSight();
    return m_selected;
}

void HolyFrame::_bringIntoSight() {
    const auto line = std::ranges::find_if(m_lines, [this](const Line& one) {
        return std::ranges::count(one.relics, m_selected, [](const auto* relic) { return int(relic->id); }) > 0;
    });
    if (line == m_lines.end()) return;
    const int row = int(line - m_lines.begin());
    D_ListBox* list = m_list.GetListBox();
    // A row already in sight stays where it is, so a refresh or a click doesn't make the list
    // jump.
    if (!list->GetTableView()->IsInSight(row)) list->AdjustViewAtIndex(row);
}

// ---- the chosen relic

void HolyFrame::_showRelic() {
    constexpr int Chips = 175105;
    const T_HeroHoly_Data* relic = relics()->GetHeroHolyData(m_selected);
    // Without a relic all five are hidden before the method leaves. "#Btn4", which opens the
    // lottery, is for inactive relics that can't be activated yet and have no ManualTextID.
    Visible({{"#R", relic},
             {"#Btn1", relic && relic->level},
             {"#Btn2", relic && relic->level},
             {"#Btn3", relic && relic->CanActivate()},
             {"#Btn4", relic && !relic->level && !relic->CanActivate() && !relic->info->ManualTextID}});
    if (!relic) return;
    Visible({{"#Btn1.R", relic->CanUpGrade()}, {"#Btn2.R", relic->CanUpStar()}});
    auto* panel = Get<D_Canvas>("#Item");
    auto* cell = panel->Get<D_CommonRewardItemCanvas>("Item");
    cell->SetItem({relic->level ? GoodsKind::Relic : GoodsKind::RelicChip, relic->id, 0});
    cell->Visible({{"CanvasItem.CanvasHoly.C1", false}, {"CanvasItem.LabelNum", relic->level}});
    cell->Text("CanvasItem.LabelNum", "Lv%d", int(relic->level));
    ShowHolyStars(*panel->Get<D_Canvas>("C1"), *relic);
    panel->Text("Num", "%s:%d", GetTextInfo(Chips), relic->amount);
    panel->TextId("Name", relic->info->NameID);
    const char* lines = GetControl("R.Info") ? "R.Info.A_%d" : "#A_%d";  // tabs may have such names, too
    // An inactive relic has level 0; its attributes are shown as they would be at level 1.
    ShowHolyAttributes(*this, lines, "Num", *relic->info, relic->star, std::max<int>(relic->level, 1));
    _showPassive(*relic);
}

void HolyFrame::_showPassive(const T_HeroHoly_Data& relic) {
    constexpr engine::Color Sleeping{106, 103, 97}, Working{145, 80, 48};
    const T_HeroHolyStarInfo& star = relic.GetStar();
    // A total of 0 or less means that the passive isn't working: the description takes the duller
    // colour and "#L_3" appears in place of "#Txt_2".
    const int total = star.GetPassive() * relic.stacks;
    Text("#Txt_1", relic.DescribePassive());
    Get<D_Label>("#Txt_1")->SetColor(total > 0 ? Working : Sleeping);
    Visible({{"#Txt_2", total > 0 && star.MaxNum1 > 1 && star.Text1 > 0}, {"#L_3", total <= 0}});
    TextId("#Txt_2", star.Text1, total);
    constexpr int Gap = 10;
    auto& text = *Get<D_Label>("#Txt_1");
    // The description's height varies with its text, so it is measured after the text was set.
    // std::floor keeps the line below on a whole coordinate.
    Get("#Txt_2")->setPositionY(std::floor(text.getPositionY() - text.getFontContentSize().height - GetFixedSize(Gap)));
}

// ---- chips that the player got since the last visit

void HolyFrame::ClearData() {
    m_drops.clear();
    m_areDropsComplete = false;
}

void HolyFrame::Server_RespHolyDropGet(MSG_RESP_HOLY_DROP_GET* message) {
    // The chips may be spread over several messages. A first message withdraws the completion, but
    // chips that weren't shown yet stay in m_drops and are joined by the new ones.
    if (message->isFirst == 1) m_areDropsComplete = false;
    for (const HolyChips& chips : message->chips())
        m_drops.push_back({GoodsKind::RelicChip, u16(chips.relic), std::max(chips.count, 0)});
    if (message->isLast != 1 || m_drops.empty()) return;
    m_areDropsComplete = true;
    if (!StepManager::m_pThis->IsGuide()) _showDrops();
}

void HolyFrame::_showDrops() {
    constexpr int Found = 175106;
    if (!m_areDropsComplete || !IsShow()) return;
    // Flag and chips are both taken back before the reward screen opens, so a later call can't
    // show the same chips again.
    m_areDropsComplete = false;
    std::vector<TypeResInfoBig> chips = std::exchange(m_drops, {});
    // The sort below reads the quality through the same lookup, so ids without an entry must be
    // gone by then.
    std::erase_if(chips, [](const TypeResInfoBig& one) { return !StaticDB::GetHeroHolyInfo(one.id); });
    // Highest quality first, then the lower id; entries of the same relic keep the order in which
    // they came.
    std::ranges::stable_sort(chips, {}, [](const TypeResInfoBig& one) {
        return std::pair(-int(StaticDB::GetHeroHolyInfo(one.id)->Quality), int(one.id));
    });
    RewardViewFrame::m_pThis->Show(chips, GetTextInfo(Found), "");
}
