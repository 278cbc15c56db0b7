// Letters with gifts, and letters with links: their titles on the left, the chosen letter on the right.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Mail.h"
#include "Classes/DBC/StaticDB_SnatchGiftbag.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Reward/StackOverrunTipsFrame.h"
#include "platform/PlatformImpl.h"

// Both prefixes end with a dot, so a control's name can be appended directly.
static const std::string Page = "CanvasMain.NewEmailCanvas.", Right = Page + "RightCanvs.";

// The state is a template parameter because the list takes one method for lighting a cell and
// another for putting it out.
template <bool On>
void EmailFrame::_lightLetter(D_Canvas& cell, i32) {
    cell.Visible({{"bgSel", On}, {"bg", !On}});
}

void EmailFrame::_initLetters() {
    m_letters.Bind(this, Page + "EmialTitleList", &EmailFrame::_refreshLeftList);
    m_letters.OnClick(this, &EmailFrame::_leftListClick);
    // A tap on the letter that is already chosen still counts. The first letter is highlighted
    // without a tap, and in the tab of links it is the tap that sends the request.
    m_letters.SetIgnoreHighlightedClick(false);
    m_letters.OnHighlight(this, &EmailFrame::_lightLetter<true>, &EmailFrame::_lightLetter<false>);
    Click(Right + "GetBtn", &EmailFrame::_take);
    // This button and the next act on all letters of the open tab's kind, which is looked up at
    // the time of the tap.
    Click(Right + "GetAllBtn", [this] { RequestAuto_EmailGoods(GetKind()); });
    Click(Right + "DelBtn", [this] { RequestDeleteEmailInfo(GetKind()); });
}

// Searches the letters of the open tab only, so an id from the other tab, or of a letter that is
// gone, gives null. Callers have to check for that.
const Letter* EmailFrame::_find(i32 id) const { return Find(Player_Email::m_pThis->GetLetters(GetKind()), id); }

// Null for a letter that somebody wrote himself.
static const T_EmailInfo* wordingOf(const Letter& letter) { return StaticDB::GetEmailInfoByType(letter.type); }

// ---- the list

void EmailFrame::ReflashGoodsItems() {
    constexpr int TakeAll = 160203, ReadAll = 160204;
    RefreshTip();
    std::vector<i32> ids;
    // Two passes put the unopened letters first and keep the stored order within both groups.
    for (bool isOpened : {false, true})
        for (const auto& [id, letter] : Player_Email::m_pThis->GetLetters(GetKind()))
            if (letter.isOpened == isOpened) ids.push_back(id);
    Image(Right + "Image_Bg", "ui/res/email/image_bj_%d.png", int(GetKind() == Email_Link));
    Get(Right + "Image_Bg")->setScaleX(IsArial() ? -1 : 1);
    TextId(Right + "GetAllBtn.BtnLabel", GetKind() == Email_Link ? ReadAll : TakeAll);
    // Keeps the player's choice if it is still listed, otherwise takes the first letter. With the
    // ids 7, 4 and 9, a selected 9 gives place 2, while a deleted 5 gives place 0 and selects 7.
    const auto chosen = std::ranges::find(ids, m_selected);
    const bool isListed = chosen != ids.end();
    const int place = isListed ? int(chosen - ids.begin()) : 0;
    // Has to be read before the ids are moved into the list below.
    m_selected = ids.empty() ? 0 : ids[place];
    m_letters.BindItemDatas(std::move(ids), isListed);  // the player may be looking through the others
    m_letters.HighlightItemCell(place);
    const Letter* letter = _find(m_selected);
    // An empty tab ends here, with m_selected at 0.
    if (!letter) return;
    _refreshReardEmailCanvas(*letter);
    // The first letter with a link counts as read once the player sees it, others when he taps them.
    if (GetKind() == Email_Link && !place && !letter->isOpened) RequestEmailGoods(letter->id, Email_Link);
}

static std::string shortened(std::string title) {
    constexpr size_t Whole = 17;  // bytes
    // Titles are cut by bytes, which may split a character, so the broken rest is removed before
    // the length is compared. A title of 30 plain letters becomes its first 18 and three dots; one
    // of 10 stays as it is.
    title.resize(std::min<size_t>(title.size(), IsArial() ? 20 : 18));
    CutInvalidUTF8Tail(title);
    return title.size() > Whole ? title + "..." : title;
}

void EmailFrame::_refreshLeftList(D_Canvas& cell, i32 id) {
    // A cell starts unlit, since it may have shown the chosen letter before; the list's highlight
    // callback lights the right one.
    _lightLetter<false>(cell, id);
    // The list holds ids alone, so the letter is looked up anew for each cell and may be gone by
    // then.
    const Letter* letter = _find(id);
    if (!letter) return;
    const T_EmailInfo* wording = wordingOf(*letter);
    // A wording with a title wins over the letter's own. The list uses the bare subject, while the
    // right side uses the longer form of _getTitleChar.
    cell.Text("TitleLabel", shortened(wording && wording->Title ? _getActivityName(*wording) : letter->title));
    cell.Text("DateLabel", _getTimeStrByTime(letter->time, true, true));
    cell.Visible({{"MsgUn", !letter->isOpened}, {"MsgOpen", letter->isOpened}});
}

bool EmailFrame::_leftListClick(D_Canvas&, i32 id, int) {
    m_selected = id;
    if (const Letter* letter = _find(id)) _refreshReardEmailCanvas(*letter);
    // For a letter with gifts a tap requests nothing; its request waits for the claim buttons.
    if (GetKind() == Email_Link) RequestEmailGoods(id, Email_Link);
    return true;
}

// ---- the chosen letter

void EmailFrame::_refreshReardEmailCanvas(const Letter& letter) {
    constexpr int Hour = 3600, Visit = 1206;
    const T_EmailInfo* wording = wordingOf(letter);
    Text(Right + "TitleLabel", wording && wording->Title ? _getTitleChar(*wording) : letter.title);
    Text(Right + "TimeLabel", _getTimeStrByTime(letter.time, true, true));
    // The letter tells its lifetime in hours from its own time, so 72 hours add 259,200 seconds.
    Text(Right + "ExpireLabel", _getTimeStrByTime(letter.time + letter.hours * Hour, false, true));
    // The right side has three forms: gifts, a letter with an address to visit, and one without.
    // Exactly one of the three labels below gets the text, and the others are emptied because they
    // may still hold the previous letter's.
    const bool isGift = GetKind() == Email_Goods, leads = !isGift && !letter.address.empty();
    // Title and content are decided separately, so a letter can take one from the table and bring
    // the other itself.
    const std::string text = wording && wording->Content ? _getContentText(*wording, letter.body) : letter.body;
    for (const auto& [label, isShown] :
         {std::pair{"#MsgLabel", isGift}, {"#MsgLabelM", leads}, {"#MsgLabelL", !isGift && !leads}})
        ScrollText(label, isShown ? text : "");
    Visible(Right + "ItemList", isGift);
    Visible(Right + "FontCanvas", leads);
    Visible(Right + "GetBtn", isGift || leads);
    if (isGift) {
        Rewards(Right + "ItemList", letter.goods, {.gap = 10});
        return _showOpened(letter.isOpened);
    }
    TextId(Right + "GetBtn.BtnLabel", Visit);
    // Gifts use the same button, and _showOpened may have left it disabled for a claimed letter.
    Enable(Right + "GetBtn");
}

void EmailFrame::_showOpened(bool isOpened) {
    TextId(Right + "GetBtn.BtnLabel", isOpened ? Phrase::Claimed : Phrase::Claim);
    Enable(Right + "GetBtn", !isOpened);
}

void EmailFrame::GoodsItemRead(i32 id) {
    RefreshTip();
    // The tip above has to be right even when no letters are in view; the cells matter only when
    // they are.
    if (!_isSeen() || m_tab == Tab_Battles) return;
    const auto& ids = m_letters.GetItems();
    const auto place = std::ranges::find(ids, id);
    if (place == ids.end()) return;
    // Only the marks change. The list isn't sorted again, so the letter keeps its place until the
    // next ReflashGoodsItems. There may be no cell for it at the moment, and then there is nothing
    // to redraw.
    if (D_Canvas* cell = m_letters.GetCellByIndex(int(place - ids.begin())))
        cell->Visible({{"MsgUn", false}, {"MsgOpen", true}});
    if (GetKind() == Email_Goods && id == m_selected) _showOpened(true);
}

// ---- the letter's gifts

// The highest amount of a resource that the player can hold, and the cell that the warning shows.
struct Limit {
    int kind;
    // This amount itself still fits; only a larger sum is an overflow.
    i64 most;
    u32 shownId = 0;  // 0: the resource's own cell
    i32 shownKind = ItemCell_Res;
};

static std::optional<T_ItemCustomData> overflow(const TypeResInfoBig& goods) {
    const auto cell = [](u32 id, i32 kind) { return T_ItemCustomData{.id = id, .topNum = 0, .kind = kind}; };
    // Blue essence has a check of its own and no row in the table below.
    if (goods.kind == GoodsKind::BlueEssence && IsPlayerRewardTypeResFull(GoodsKind::BlueEssence, u32(goods.amount)))
        return cell(ResourceType::BlueEssence, ItemCell_Res);
    const T_ItemInfo* item = goods.kind == GoodsKind::Item ? StaticDB::GetItemDBInfo(goods.id) : nullptr;
    // An item that the tables don't know gets the highest possible limit, so it isn't reported.
    const Limit limits[] = {{GoodsKind::Item, item ? item->StackNum : INT64_MAX, 0, ItemCell_Item},
                            {26, StaticDB::GetSnatchSettings().Limit, 141},
                            {36, 65'000, 0, ItemCell_PandoraDice},
                            {37, 500'000'000, 178},
                            {38, 50'000'000, 179}};
    const auto* limit = std::ranges::find(limits, int(goods.kind), &Limit::kind);
    // Adds what the player holds to what he would get. For kind 36, 64,990 held and 10 more make
    // exactly 65,000 and pass; 11 more are reported. Kinds without a row have no limit here.
    if (limit == std::end(limits) || goods.amount + GetResNum(goods.kind, goods.id) <= limit->most) return {};
    return cell(limit->shownId ? limit->shownId : goods.id, limit->shownKind);
}

void EmailFrame::_take() {
    const Letter* letter = _find(m_selected);
    if (!letter) return;
    // In the tab of links the same button opens the address and claims nothing.
    if (GetKind() == Email_Link) return PlatformImpl::getInstance()->OpenGrowserSkip(letter->address, true);
    // Keeps the id instead of the letter, because the warning may run this later, when the pointer
    // is no longer valid.
    const auto take = [id = letter->id] { RequestEmailGoods(id, Email_Goods); };
    std::vector<TypeResInfoBig> sums;  // some things come several times
    // The sums matter, since entries can fit one by one and still be too much together: with
    // 10,000 held and a limit of 65,000, 30,000 would fit once but not twice.
    for (const TypeResInfoBig& goods : letter->goods) AddReward(sums, goods);
    std::vector<T_ItemCustomData> full;
    for (const TypeResInfoBig& goods : sums)
        if (const auto cell = overflow(goods)) full.push_back(*cell);
    // Nothing is requested yet; the warning receives the request as its callback.
    if (!full.empty()) return StackOverrunTipsFrame::m_pThis->ShowTips(std::move(full), this, take);
    take();
    // A letter without gifts gets its opened marks at once.
    if (letter->goods.empty()) GoodsItemRead(letter->id);
}
