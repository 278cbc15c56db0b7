/*
 * Lists the eggs that other players offer for help, ten to a page, above them the player's own
 * hatching egg with its helps and time left. Opening it empties the lists and asks the server,
 * whose answer may come in several parts; the handlers merge these into m_eggs and put the
 * player's egg into m_own. _refreshOwn and _showPage then redraw from those two members. The rows
 * hold only indices into m_eggs, so _showPage has to follow a change of that vector before the
 * rows are used again.
 */
#include "Classes/UI/Alliance/ConsortiaPetListFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr int PageSize = 10, Nobody = -1;
constexpr const char *Own = "CanvasRankMain.ConsortiaInfoCanvs",
                     *Typed = "CanvasRankMain.PageCanvs.CanvasPage.CanvasPage.EditPage";

static const MSG_RESP_PET_EGG_HATCH_INFO& nest() { return Player_Pet::m_pThis->GetHatchInfo(); }
// Also guards the index: the nest's slots may be read at hatching only after this has returned
// true.
static bool isHatching() {
    return nest().hatching >= 0 && nest().hatching < int(std::size(nest().slots)) && nest().seconds;
}

// Kinds count from 1, so kind 1 reads Helps[0]. Kind 0, which an empty m_own has, needs 0 helps,
// and canHelp is then false.
static int neededHelps(u8 kind) {
    return kind >= 1 && kind <= Player_Pet::EggKinds ? StaticDB::GetPetSettings().Helps[kind - 1] : 0;
}
static bool canHelp(const ConsortiaPetEggHelpInfo& egg) { return !egg.helped && egg.helps < neededHelps(egg.kind); }

void ConsortiaPetListFrame::_initUI() {
    if (D_Control* title = GetControl("TitleBkgCanvs")) title->setVisible(true);
    m_rows.Bind(this, "CanvasRankMain.MainListBox", &ConsortiaPetListFrame::_fill);
    m_pages.Bind(
        *this, "CanvasRankMain.PageCanvs", [this](int page) { _showPage(page); }, PageBar_ZeroIsOne | PageBar_OpenEnds);
    Get<D_EditBox>("#EditPage")->setInputMaxLength(8);
    D_Canvas& own = *Get<D_Canvas>(Own);
    WriteTexts(own, {{"TimeLeftTitle", 113008}, {"HelpAllCanvs.Label", 113048}});
    own.Click("HelpCanvs", [this] { _publish(); });
    // A row's button sends the owner and egg of that row; this one sends -1 and 0 instead of
    // naming an egg.
    own.Click(
        "HelpAllCanvs", [] { RequestPetEggSpeedHelp(-1, 0); }, Audio_None);
}

void ConsortiaPetListFrame::_initData() {
    SetTitle(GetTextInfo(113012));
    m_eggs.clear();
    // Stays false until the last part of the list is in, so that closing early does not count as
    // having nobody to help.
    m_isListed = false;
    _takeOwn();
    Get<D_Canvas>(Own)->Text("Name", GetMainPlayer()->GetName());
    Get<D_Canvas>(Own)->Text("TimeLeft", FormateDateTime(0, true));
    _refreshOwn();
    _showPage(0);
    // Replaces the zero time at once if the hatch data is ready; otherwise the zero stays until a
    // later Update.
    Update(0);
    TellAwaited(*this, "#CanvasEmpty.Text", true);
    RequestPetEggSpeedHelpInfo();
}

void ConsortiaPetListFrame::_doClose() {
    constexpr E_GameFrame_TipType EggHelp{9};
    // An empty m_eggs also makes _canHelpAny false, so the answer means something only once the
    // whole list has come.
    if (m_isListed && !_canHelpAny()) {
        Player_Welfare::m_pThis->SetHelpAsked(false);
        NC::Notify(TipChanged, EggHelp, -1);
    }
    FormBase::_doClose();
}

bool ConsortiaPetListFrame::_canHelpAny() const { return std::ranges::any_of(m_eggs, canHelp); }

// ---- the player's own eggs

// An egg whose turn has just come has no helps yet.
void ConsortiaPetListFrame::_takeOwn() {
    m_own = {};
    m_hatching = isHatching() ? nest().hatching : -1;
    // The slot is read as 16 bits, and only the low byte is kept as the kind.
    if (m_hatching >= 0) m_own.kind = u8(u16(nest().slots[m_hatching]));
}

void ConsortiaPetListFrame::_refreshOwn() {
    D_Canvas& own = *Get<D_Canvas>(Own);
    _fillHelps(own, m_own);
    // _publish tests the last two conditions again and tells the player which one failed.
    const bool canAsk = my<Player_Consortia>()->IsInAlliance() && !nest().isHelpAsked && isHatching();
    own.Grey("HelpCanvs.BkgImg", !canAsk);
}

void ConsortiaPetListFrame::_fillHelps(D_Canvas& canvas, const Egg& egg) {
    const int needed = neededHelps(egg.kind);
    // The maximum is at least 1, so the bar has a range even for kind 0, while the label then
    // reads 0/0.
    canvas.Get<D_ProgressEx>("ProCreate")->SetMaximum(std::max(needed, 1));
    canvas.Get<D_ProgressEx>("ProCreate")->SetContentValue(egg.helps);
    canvas.Text("PowerLabel", "%d/%d", egg.helps, needed);
}

void ConsortiaPetListFrame::_publish() {
    constexpr int NothingHatches = 113054, AskedAlready = 113052;
    // Hatching is tested first, so without an egg the player reads that nothing hatches, whatever
    // isHelpAsked says.
    if (Refuse(!isHatching(), NothingHatches) || Refuse(nest().isHelpAsked, AskedAlready)) return;
    Player_Pet::m_pThis->MyRequestPetEggPublishSpeedHelp();
}

void ConsortiaPetListFrame::RespPetEggOtherSpeedHelp(MSG_RESP_PET_EGG_HELPSPEED* message) {
    m_own.helps = message->helps;
    if (IsShow()) _refreshOwn();
}

void ConsortiaPetListFrame::RefreshHatchInfo() {
    // _takeOwn also resets the helps, so it runs only when another place hatches or hatching
    // starts or ends. For the same egg the count must survive.
    if (m_hatching != (isHatching() ? nest().hatching : -1)) _takeOwn();
    _refreshOwn();
}

void ConsortiaPetListFrame::Update(float) {
    if (!Player_Pet::m_pThis->IsHatchReady()) return;
    const float left = Player_Pet::m_pThis->GetHatchLeft();
    Get<D_Canvas>(Own)->Text("TimeLeft", FormateDateTime(int(left), true));
    // Greys the button as soon as the time is up, without waiting for the next _refreshOwn.
    if (left <= 0) Get<D_Canvas>(Own)->Grey("HelpCanvs.BkgImg");
}

// ---- eggs of other members

void ConsortiaPetListFrame::_showPage(int page) {
    // Rounds up: 23 eggs give (23 + 9) / 10 = 3 pages, and no eggs still give one page.
    const int all = int(m_eggs.size()), pages = std::max((all + PageSize - 1) / PageSize, 1);
    // The clamp brings the player back when the list has shrunk: index 2 with 20 eggs left becomes
    // 1. The old page is kept to tell the binder below whether the page is still the same.
    const int before = std::exchange(m_page, std::clamp(page, 0, pages - 1));
    m_pages.Show(m_page, pages);
    if (GetControl(Typed)) Text(Typed, "%d/%d", m_page + 1, pages);
    std::vector<int> rows;
    for (int i = m_page * PageSize; i < std::min(all, (m_page + 1) * PageSize); ++i) rows.push_back(i);
    if (!rows.empty()) rows.push_back(Nobody);  // room below the last egg
    m_rows.BindItemDatas(rows, m_page == before);
    if (D_Control* none = GetControl("#CanvasEmpty")) none->setVisible(m_eggs.empty());
    Get<D_Canvas>(Own)->Enable("HelpAllCanvs", _canHelpAny());
}

void ConsortiaPetListFrame::_fill(D_Canvas& cell, int index) {
    cell.setVisible(index != Nobody);
    // The blank row has index -1 and must not reach m_eggs.
    if (index == Nobody) return;
    const Egg egg = m_eggs[index];
    cell.Text("Name", PlainText(TextOf(egg.name)));
    _fillHelps(cell, egg);
    constexpr int Help = 1706;
    WriteTexts(cell, {{"HelpCanvs.Label", Help}});
    cell.Enable("HelpCanvs", canHelp(egg));
    // The egg is captured by value, so a click still names the right owner after m_eggs has been
    // changed.
    cell.Click(
        "HelpCanvs", [egg] { RequestPetEggSpeedHelp(egg.owner, egg.egg); }, Audio_None);
}

// The server sends an egg twice if it is offered for help while the list is on its way.
static void store(std::vector<ConsortiaPetEggHelpInfo>& eggs, const ConsortiaPetEggHelpInfo& egg) {
    // The owner is the key, so each owner has at most one egg in the list. A newer entry replaces
    // the old one in its place, which keeps the order of the rows.
    const auto known = std::ranges::find(eggs, i64(egg.owner), [](const auto& each) { return i64(each.owner); });
    if (known == eggs.end())
        eggs.push_back(egg);
    else
        *known = egg;
}

void ConsortiaPetListFrame::RespHelpInfoList(MSG_RESP_PET_EGG_SPEEDHELPINFO* message) {
    if (!IsShow()) return;
    const std::array<Egg, 20> eggs = message->eggs;
    // The count is limited to the 20 entries that a message can hold.
    for (size_t i = 0; i < std::min<size_t>(message->count, eggs.size()); ++i) {
        if (eggs[i].owner == GetUserId())
            m_own = eggs[i];
        else
            store(m_eggs, eggs[i]);
    }
    // Earlier parts are only gathered; the drawing waits for the last one.
    if (!message->last) return;
    m_isListed = true;
    TellAwaited(*this, "#CanvasEmpty.Text", false);
    _refreshOwn();
    _showPage(m_page);
}

void ConsortiaPetListFrame::RespRespPetEggPublishSpeedHelp(MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP* message) {
    if (!IsShow()) return;
    Egg fresh{.owner = message->owner, .egg = message->egg, .kind = message->kind, .helps = 0, .helped = 0, .name = {}};
    // The name begins as all zeros and its last element is not written, so a long name is cut but
    // still ends with a zero.
    message->name().copy(fresh.name.data(), fresh.name.size() - 1);
    store(m_eggs, fresh);
    _showPage(m_page);
}

void ConsortiaPetListFrame::RespPetEggSpeedHelp(MSG_RESP_PET_EGG_SELFHELPSPEED* message) {
    const auto helped = message->eggs;
    for (size_t i = 0; i < std::min<size_t>(message->count, helped.size()); ++i) {
        const auto egg = std::ranges::find(m_eggs, i64(helped[i].owner), [](const Egg& egg) { return i64(egg.owner); });
        if (egg == m_eggs.end()) continue;
        egg->helps = helped[i].helps;
        egg->helped = true;
        // Erasing makes the iterator invalid, so it comes last, and the next round searches anew.
        if (helped[i].finished) m_eggs.erase(egg);
    }
    // The eggs are updated even while the screen is hidden; only the drawing needs it open.
    if (IsShow()) _showPage(m_page);
}
