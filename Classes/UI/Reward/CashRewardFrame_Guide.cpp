// Advice on what to do next: kinds of advice on the left, the rows of the chosen kind on the right. Hints on how to
// become stronger have a page of their own.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Reward/GrowthHint.h"
#include "Classes/UI/Task/TaskPlace.h"
#include "engine/Action.h"
#include "localdata/PushConfig.h"
#include "platform/Track.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/D_UI.h"

using Help = T_GuideHelpInfo;

// The values of MsgFunctionState::open. Closed is 0, so a bare test of open is true for Waiting as
// well as for Open.
enum E_State : u8 { Closed, Open, Waiting };

static const char *Guide = "MainCanvas.CanvasActivity", *PopUp = "MainCanvas.CanvasPop";

// Each kind has a list box of its own. Kind 2 gives
// "MainCanvas.CanvasActivity.CanvasList.ListBox_2", while the strength hints live on their
// separate page.
static std::string listOf(int type) {
    return type == GuideHelp_Strength ? "MainCanvas.CanvasStrong.ListBox"
                                      : FormatText("%s.CanvasList.ListBox_%d", {Guide, type});
}

static int power() { return int(GetMainPlayer()->GetBattlePower()); }
// An Ability of 0 or less means no requirement. With 3000 needed, a player at 2999 lacks power and
// one at 3000 doesn't.
static bool lacksPower(const Help& help) { return help.Ability > 0 && help.Ability > power(); }
// Rows of the power kind are dropped once the player is past them. The comparison is strict, so at
// a power of 3000 the row for 3000 is still listed and the one for 2999 is gone.
static bool isBehind(const Help& help) { return help.type->ID == GuideHelp_Power && help.Ability < power(); }
// Tells whether the seconds of a waiting mode can be counted down. For the alliance boss, 0
// seconds means there is no time to show; other modes keep a clock even at 0.
static bool hasTime(const MsgFunctionState& state) {
    return state.open == Waiting && (state.type != Function_AllianceBoss || state.seconds);
}

// The map is keyed by u8, so larger numbers are turned away first: 260 would wrap to 4 and find
// the state of another feature. The pointer leads into m_functions and holds until Clear, since a
// std::map doesn't move its entries when others are added.
const MsgFunctionState* CashRewardFrame::_stateOf(const Help& help) const {
    const auto found = help.Function < 256 ? m_functions.find(u8(help.Function)) : m_functions.end();
    return found == m_functions.end() ? nullptr : &found->second.state;
}

// Both the states and the seen mark belong to one account. If they were kept, the next one would
// see wrong counts and miss the mark on the daily kind.
void CashRewardFrame::Clear() {
    m_functions.clear();
    m_everyDaySeen = false;
}

void CashRewardFrame::_initStrongView() {
    Click("CanvasShade", [this] { _showPopTip(false); });
    Click("MainCanvas.CanvasActivity.Canvas.Btn", [this] {
        _showPopTip(false);
        ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, false);
    });
    Click("MainCanvas.CanvasActivity.Canvas.BallBtn", [this] {
        _showPopTip(false);
        NormalHelpFrame::m_pThis->Show(this, NormalHelp_CashReward);
    });
    _showPopTip(false);
}

// ---- kinds of advice

// The last kind is for players below a certain battle power.
static std::vector<const T_GuideHelpTypeInfo*> menu() {
    std::vector<const T_GuideHelpTypeInfo*> types;
    for (const auto& type : StaticDB::GetGuideHelpTypes()) {
        // The power kind goes away as soon as the player reaches the highest Ability of the table,
        // when no goal is left in it.
        const bool isReached = type->ID == GuideHelp_Power && power() >= StaticDB::GetGuideHelpMaxAbility();
        if (type->ID != GuideHelp_Strength && !isReached) types.push_back(type.get());
    }
    return types;
}

void CashRewardFrame::_showGuide() {
    const auto types = menu();
    auto& list = *Get<D_ListBox>("MainCanvas.CanvasActivity.CanvasLeft.MenuListBox");
    // The items are built again just when their number changes. Reused ones are still right,
    // because tag, label and click are set anew for each item below.
    if (list.Count() != int(types.size())) list.Build(int(types.size()));
    for (size_t i = 0; i < types.size(); ++i) {
        const auto type = E_GuideHelpTypeInfo_Type(types[i]->ID);
        auto& item = *list.Data(int(i))->Get<D_Canvas>("ItemCanvas");
        // _reflashNew reads this tag to find the kind of an item, so it has to be set before
        // _selType runs.
        item.setTag(type);
        item.TextId("Label", types[i]->Name);
        item.OnClick([=, this](D_Control*) {
            _selType(type);
            NC::Notify(Track::GrowthTopicChosen, FormatText("%dClick", {int(type)}));
        });
    }
    ReflashReputation();
    // Coming to the tab starts at the first kind, whatever was chosen before.
    if (!types.empty()) _selType(E_GuideHelpTypeInfo_Type(types.front()->ID));
}

// A kind is marked when at least one of its rows is within the player's power, isn't closed and
// has attempts left. The daily kind loses its mark once it has been looked at, until Clear. Rows
// without a state from the server don't count.
bool CashRewardFrame::_isNew(const T_GuideHelpTypeInfo& type) const {
    if (type.ID == GuideHelp_Events || type.ID == GuideHelp_Power) return false;
    if (type.ID == GuideHelp_EveryDay && m_everyDaySeen) return false;
    return std::ranges::any_of(type.helps, [this](const Help& help) {
        const MsgFunctionState* state = _stateOf(help);
        return !lacksPower(help) && state && state->open && state->count;
    });
}

void CashRewardFrame::_reflashNew() {
    if (!IsShow()) return;
    auto& list = *Get<D_ListBox>("MainCanvas.CanvasActivity.CanvasLeft.MenuListBox");
    for (int i = 0; i < list.Count(); ++i) {
        auto& item = *list.Data(i)->Get<D_Canvas>("ItemCanvas");
        const auto* type = StaticDB::GuideHelpTypeInfoByType(item.getTag());
        item.Visible("ImgNew", type && _isNew(*type));
        BrownTabs(&item, item.getTag() == m_guide);
    }
}

void CashRewardFrame::ReflashReputation() {
    if (!IsShow()) return;
    auto& bar = *Get<D_ProgressEx>("MainCanvas.CanvasActivity.Canvas.Pro");
    const T_NobilityInfo* rank = my<Player_Wealth>()->GetReputationNobilibyInfo();
    // Without a rank there is nothing further to reach: 1 of 1 draws a full bar, and the text
    // reads "Max".
    bar.SetMaximum(rank ? rank->PC : 1);
    bar.SetContentValue(rank ? int(my<Player_Wealth>()->GetReputation()) : 1);
    Text("MainCanvas.CanvasActivity.Canvas.Num",
         rank ? FormatText("%d/%d", {bar.GetCurrentValue(), bar.GetMaximum()}) : "Max");
}

// ---- rows of a kind

// Rows that can be done now come first; some kinds also list rows that open later.
std::vector<int> CashRewardFrame::_getSortTop(const T_GuideHelpTypeInfo& type) const {
    if (type.ID == GuideHelp_Strength) return GrowthHint::Present();
    const bool counts = type.ID == GuideHelp_EveryDay || type.ID == GuideHelp_Treasures;
    std::vector<int> top, later;
    for (const Help& help : type.helps) {
        if (isBehind(help)) continue;
        const MsgFunctionState* state = _stateOf(help);
        const bool isOpen = state && state->open == Open;
        // For the daily and treasure kinds, a row comes first if it is open, has attempts left and
        // is within the player's power. It goes to the later group if its state is unknown or
        // closed, or if it needs more power. An open row with 0 attempts is in neither group, so
        // _selType puts it at the end. The other kinds list just their open rows here.
        if (!counts ? isOpen : isOpen && state->count && help.Ability <= power())
            top.push_back(help.Function);
        else if (counts && (!state || !state->open || help.Ability > power()))
            later.push_back(help.Function);
    }
    top.insert(top.end(), later.begin(), later.end());
    return top;
}

// Chooses a kind and fills its list. Usable rows come first, in the order of _getSortTop, then the
// rest in table order. The state of the rows is read while they are bound, so an answer of the
// server that comes later has to bind them again.
void CashRewardFrame::_selType(E_GuideHelpTypeInfo_Type type) {
    m_guide = type;
    // Set before _reflashNew below, so that the mark disappears with this very tap.
    m_everyDaySeen |= type == GuideHelp_EveryDay;
    const bool together = type == GuideHelp_Together;
    Visible("MainCanvas.CanvasActivity.Canvas", together);
    Visible("MainCanvas.CanvasActivity.bg_1", !together);
    Visible("MainCanvas.CanvasActivity.bg_2", together);
    _showPopTip(false);
    _reflashNew();
    for (int other = GuideHelp_Events; other <= GuideHelp_Strength; ++other) Visible(listOf(other), other == type);
    // The clocks point into rows that may be rebuilt or removed below, and _updateTimeUI writes
    // through them on each update. They are cleared first, and _showGoButton sets them again for
    // the rows it binds.
    for (auto& [function, entry] : m_functions) entry.clock = nullptr;

    const T_GuideHelpTypeInfo* info = StaticDB::GuideHelpTypeInfoByType(type);
    auto& list = *Get<D_ListBox>(listOf(type));
    if (!info) return list.RemoveAll();
    // Example for the daily kind, with A open, B beyond the player's power and C closed:
    // _getSortTop gives A, B, C. B is skipped by lacksPower, so A and C make onTop 2, and the next
    // loop appends B. Comparing addresses lets two rows with the same Function both appear, each
    // of them once.
    std::vector<const Help*> helps;
    for (int function : _getSortTop(*info))
        for (const Help& help : info->helps)
            if (help.Function == function && !lacksPower(help) && !std::ranges::count(helps, &help))
                helps.push_back(&help);
    const size_t onTop = helps.size();
    for (const Help& help : info->helps)
        if (!std::ranges::count(helps, &help) && !isBehind(help)) helps.push_back(&help);

    // Rows are reused when their number fits; the list then only has to go back to its top, as it
    // may have been scrolled.
    if (list.Count() == int(helps.size()))
        list.AdjustViewAtIndex(0);
    else
        list.Build(int(helps.size()));
    for (size_t i = 0; i < helps.size(); ++i) _bindItemInfo(*list.Data(int(i)), *helps[i], i < onTop);
    _updateTimeUI();
}

// The click handlers keep a reference to help, not a copy. It has to be an entry of the static
// table, which outlives the row, and never a local object.
void CashRewardFrame::_bindItemInfo(D_Canvas& row, const Help& help, bool onTop) {
    // Server_RespFunctionState finds the rows of a feature by this tag.
    row.setTag(help.Function);
    auto& cell = *row.Get<D_Canvas>("ItemCanvas");
    cell.TextId("LabelName", help.CommentID);
    cell.Image("IconCanvs.Img", help.ImageIcon);
    cell.Get("IconCanvs")->SetTouchEnable(true);
    cell.Click("IconCanvs", [&, this](D_Control* icon) { _itemClickEvt(icon, help); });
    if (D_Control* tip = cell.GetControl("TipLabel")) {
        tip->setVisible(onTop && help.CommentID3);
        if (tip->isVisible()) cell.TextId("TipLabel", int(help.CommentID3));
    }

    // PowerCanvas and NumCanvas exclude each other. A row of the power kind shows the power it
    // asks for even when the player has just reached it; rows of other kinds do so only while the
    // player is too weak.
    const bool isLocked = help.Ability > 0 && (help.type->ID == GuideHelp_Power || lacksPower(help));
    cell.Visible({{"PowerCanvas", isLocked}, {"NumCanvas", !isLocked}});
    if (isLocked)
        cell.Text("PowerCanvas.Num", "%d", help.Ability);
    else
        _showGuideCount(cell, help);
    _showGoButton(cell, help);

    if (cell.GetControl("LabelAbout")) {
        cell.Visible("LabelAbout", help.Award.empty());
        cell.TextId("LabelAbout", int(help.CommentID1));
    }
    if (auto* awards = dynamic_cast<D_Canvas*>(cell.GetControl("AwardCanvs"))) _showAwards(*awards, help);
}

void CashRewardFrame::_showAwards(D_Canvas& place, const Help& help) {
    constexpr int Captions = 34647;
    place.setVisible(!help.Award.empty());
    place.TextId("Label", Captions);
    D_Control* before = place.Get("Label");
    // The layout sets the limit: the loop ends at the first AwardN that isn't there. With two
    // awards and three pictures the third is hidden; awards beyond the last picture aren't shown.
    // Each picture is placed after the one before it, so the order matters.
    for (size_t i = 0; auto* award = dynamic_cast<D_ResImage*>(place.GetControl(FormatText("Award%d", {i + 1}))); ++i) {
        award->setVisible(i < help.Award.size());
        if (!award->isVisible()) continue;
        award->SetResID(help.Award[i]);
        PlaceAfter(before, award, 10);
        before = award;
    }
}

// The number of attempts left, or the id of the text that tells whether the mode is open.
static std::pair<int, bool> countOf(const Help& help, const MsgFunctionState& state) {
    // Text 0 stands for no caption at all, and _showGuideCount then hides the whole NumCanvas. The
    // flag says whether the number of attempts follows the caption.
    constexpr int Running = 34391, NotYet = 2332, Left = 34170, SandTableLeft = 34830, LeagueLeft = 34831;
    const bool isOpen = state.open == Open;
    switch (help.type->ID) {
        case GuideHelp_Events: {
            // A waiting event normally has no caption, because its clock is shown instead. The
            // caption appears when there is no time to count, and for Function_PowerWar and
            // Function_Ramparts in addition to their clock.
            const bool isOver = state.open == Waiting &&
                                (!hasTime(state) || state.type == Function_PowerWar || state.type == Function_Ramparts);
            return {isOpen ? Running : isOver ? NotYet : 0, false};
        }
        case GuideHelp_Together:
            return {isOpen ? Left : NotYet, isOpen};
        default:
            // The empty result is text 0 without a number, so closed modes and the functions 41 to
            // 43 show no attempts.
            if (!state.open || (help.Function >= 41 && help.Function <= 43)) return {};
            return {help.Function == Function_SandTable ? SandTableLeft
                    : help.Function == Function_League  ? LeagueLeft
                                                        : Left,
                    true};
    }
}

void CashRewardFrame::_showGuideCount(D_Canvas& cell, const Help& help) {
    const MsgFunctionState* state = _stateOf(help);
    const auto [text, hasNumber] = state ? countOf(help, *state) : std::pair(0, false);
    cell.Visible("NumCanvas", text);
    if (!text) return;
    cell.TextId("NumCanvas.Label", text);
    cell.Visible("NumCanvas.Num", hasNumber);
    if (hasNumber) cell.Text("NumCanvas.Num", "%d", state->count);
    PlaceAfter(cell.Get("NumCanvas.Label"), cell.Get("NumCanvas.Num"), 5);
}

// Closed modes have no button. Modes for several players have a grey one, which tells why they are closed.
void CashRewardFrame::_showGoButton(D_Canvas& cell, const Help& help) {
    const MsgFunctionState* state = _stateOf(help);
    const int type = help.type->ID;
    // Modes for several players show the clock whenever they aren't open, events only if hasTime
    // allows it. For a mode without seconds of its own, _updateTimeUI writes a time of 0.
    const bool showsTime =
        state && (type == GuideHelp_Together ? state->open != Open : type == GuideHelp_Events && hasTime(*state));
    if (D_Control* clock = cell.GetControl("TimeCanvas")) clock->setVisible(showsTime);
    // A known state means that the entry exists and that the number fits into u8, so this neither
    // adds an entry nor hits a wrong one.
    if (state) m_functions[u8(help.Function)].clock = showsTime ? cell.Get<D_Canvas>("TimeCanvas") : nullptr;

    // While the state is unknown, everything but events counts as open. Waiting is enough for most
    // kinds, but modes for several players must really be Open.
    const bool isOpen = !state                       ? type != GuideHelp_Events
                        : type == GuideHelp_Together ? state->open == Open
                                                     : state->open != Closed;
    // Function_SeasonCities can be entered in any state. If the player can go, help.State still
    // decides whether there is a button.
    const bool canGo = isOpen || help.Function == Function_SeasonCities;
    cell.Visible("GoBtn", canGo ? help.State == 1 : type == GuideHelp_Together);
    cell.TextId("GoBtn.Label", 37217);
    cell.Grey("GoBtn", !canGo);
    cell.Click("GoBtn", [&, this] { _goBtnClickEvt(help); });
}

// ---- the tip beside an icon

void CashRewardFrame::_showPopTip(bool show) {
    // Ends the growing animation of an earlier tap, which would otherwise go on changing the scale
    // of the tip.
    Get(PopUp)->stopAllActions();
    Visible({{PopUp, show}, {"CanvasShade", show}});
}

void CashRewardFrame::_itemClickEvt(D_Control* icon, const Help& help) {
    auto& popUp = *Get<D_Canvas>(PopUp);
    // One tip serves all icons, and its tag remembers whose it is by Level. A second tap on the
    // same icon closes it, a tap on another one moves it there.
    if (popUp.isVisible() && popUp.getTag() == help.Level) return _showPopTip(false);
    popUp.setTag(help.Level);
    popUp.TextId("Label", int(help.CommentID1));
    _showPopTip(true);
    const float gap = 20 * D_UI::m_pThis->GetFixedScale();
    // The corner is worked out in the icon's own space and then taken through world space into
    // that of the tip's parent, since the two have different parents. For Arabic-style layouts,
    // where IsArial() holds, the tip stands on the other side, so its own width is subtracted too.
    const engine::Point corner =
        icon->toWorld(engine::Point(IsArial() ? -gap - popUp._width() : icon->_width() + gap, 0));
    engine::Point at = popUp.getParent()->toNode(corner);
    // A third of the difference in height is taken off: a tip of 160 beside an icon of 100 moves
    // by 20.
    at.y -= (popUp._height() - icon->_height()) / 3;
    popUp.setPosition(at);
    // scaleBy works from the current scale, and a stopped animation may have left one between 1
    // and 1.06. Without this, repeated taps would make the tip grow.
    popUp.setScale(1);
    auto* grow = engine::act::scaleBy(0.1f, 1.06f);
    popUp.runAction(engine::act::sequence({grow, grow->reverse()}));
}

// ---- the button "Go"

void CashRewardFrame::_goBtnClickEvt(const Help& help) {
    _showPopTip(false);
    if (!help.Function) return;
    // The same condition as isLocked in _bindItemInfo, so a row that shows a needed power answers
    // with that power instead of leading anywhere.
    if (help.Ability > 0 && (help.type->ID == GuideHelp_Power || lacksPower(help)))
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::NeedsPower), {help.Ability}));
    NC::Notify(Track::GrowthWayTaken, FormatText("%dClick", {int(help.Function)}));
    GoToPlace(help.Function, {.caller = this, .table = Table_Guide, .comesBack = true});
}

// ---- opening times, told by the server

D_ListBox* CashRewardFrame::_getListBoxSel() {
    // Null means that no advice is on screen. On the strength page m_guide is GuideHelp_Strength,
    // because _setFrameTab has selected it, so both tabs can use m_guide.
    if (!IsShow() || (m_tab != CashReward_Activity && m_tab != CashReward_Strong)) return nullptr;
    return Get<D_ListBox>(listOf(m_guide));
}

// Stores each state of the message, even while the window is hidden, and updates the visible rows
// in place. The order of the rows stays as it is until _selType runs again, so nothing jumps under
// the player's finger.
void CashRewardFrame::Server_RespFunctionState(const char* message) {
    constexpr int FortsText = 38929;
    D_ListBox* list = _getListBoxSel();
    for (const MsgFunctionState& state : reinterpret_cast<const MSG_RESP_FUNCTION_STATE*>(message)->states()) {
        Function& function = m_functions[state.type];
        function.state = state;
        // Each answer replaces the local countdown, which corrects its drift and ends the repeated
        // asking.
        function.left = hasTime(state) ? std::optional<double>(state.seconds) : std::nullopt;
        if (state.type == Function_Forts && state.open == Open) PushMessage(Push_Territory, FortsText, true);
        if (state.type == Function_Forts && state.open != Open) PushConfig::UpdatePushConfigPush(Push_Territory, false);
        // Looked up in the chosen kind alone. A feature that isn't in it has no row to bind, but
        // its state is kept for the marks and for later.
        const Help* help = list ? StaticDB::GetGuideHelpInfoByFunID(m_guide, state.type) : nullptr;
        const bool isTop = help && !lacksPower(*help) && std::ranges::count(_getSortTop(*help->type), state.type);
        for (int i = 0; help && i < list->Count(); ++i)
            if (list->Data(i)->getTag() == state.type) _bindItemInfo(*list->Data(i), *help, isTop);
    }
    _reflashNew();
    _updateTimeUI();
}

// When a mode's time is over, the client asks the server for the new state, every three seconds until the answer has
// it.
void CashRewardFrame::_updateNewTime(float seconds) {
    constexpr double AskAgain = -3, Asked = -0.1;
    bool isDue = false;
    for (auto& [type, function] : m_functions) {
        if (!function.left) continue;
        const double before = *function.left;
        *function.left -= seconds;
        // With 0.01 seconds left and a step of 0.02, the time goes from above 0 to -0.01 and a
        // request is due. From then on the value is below 0 and waits silently until it falls
        // under -3.
        if (*function.left > 0 || (before < 0 && *function.left >= AskAgain)) continue;
        // Back to just below 0, so that the wait starts over. It must stay negative, or the next
        // step would look like a time that has just run out and would ask at once.
        if (before < 0) function.left = Asked;
        isDue = true;
    }
    _updateTimeUI();
    // Asked after the loop, so that several modes ending together cause a single request.
    if (isDue) RequestFunctionState();
}

void CashRewardFrame::_updateTimeUI() {
    if (!_getListBoxSel()) return;
    for (auto& [type, function] : m_functions) {
        if (!function.clock) continue;
        // While an answer is awaited, the time left is negative, and converting a negative double
        // to u32 is undefined. Hence the limit at 0.
        function.clock->Text("Label", FormatTimeLeft(u32(std::max(function.left.value_or(0), 0.))));
    }
}
