/*
 * Runs the wishing well: it shows the theme's wishes, lets the player make one for pennies, and
 * offers what gathered in the box once it can be claimed. State comes from Player_WishingWell
 * through well() and theme(), and the screen is drawn from it anew after each change. A wish goes
 * from a tap on a cell to _openWish, then to _wish, which sends it; the answer arrives in
 * RespWishingWellWishing. Both of these append to m_steps, the queue of animations that _playNext
 * works through. m_mark holds the wish in the open window and is 0 when there is none.
 */
#include "Classes/UI/Event/Lottery/WishingWellFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_WishingWell.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/Lottery/Player_WishingWell.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/Swell.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/Lottery/WishingWellSelectFrame.h"
#include "engine/Action.h"

using namespace engine;

constexpr int Cells = 6, Extras = 2;
constexpr const char *Items = "CanvasMain.AllCanvas", *Tip = "CanvasMain.CanvasRewardTip", *Wish = "CanvasPopWishing",
                     *Box = "CanvasMain.BoxCanvas";

static Player_WishingWell* well() { return my<Player_WishingWell>(); }
static const MSG_RESP_WISHING_WELL_THEME& theme() { return well()->GetTheme(); }
static bool isOpen() { return well()->GetState() == Well_Open; }

void WishingWellFrame::_initUI() {
    Click("BackBtn", [this] { Close(false); });
    Click("HomeCanvas", [] { FrameManager::m_pThis->PopToMain(); });
    // A tap beside the other controls puts the box's tip away.
    Click(
        "FrameCanvs", [this] { Visible(Tip, false); }, Audio_None);
    Click(Box, &WishingWellFrame::_touchBox);
    Click("CanvasPopWishing.CloseImg", &WishingWellFrame::_cancelWish);
    Click("CanvasPopWishing.WishingBtn", &WishingWellFrame::_wish);
    for (const char* button : {"BackBtn", "CanvasPopWishing.WishingBtn"})  // some layouts have them beside the window
        TouchOutside(button);
    // The shade must lie above the rest of the screen and the window above the shade.
    Get("CanvasShade")->setZ(99);
    Get(Wish)->setZ(100);
    Click("CanvasMain.AllCanvas.AddItemCanvas", [] { WishingWellSelectFrame::m_pThis->Show(true); });
    // The layout's own positions are kept before _placeItems moves any cell. Without them, a theme
    // of six wishes could not be laid out again after one of three.
    Get<D_Canvas>(Items)->ForEach("Item_%d", 1, Cells,
                                  [this](D_Canvas& cell, int) { m_places.push_back(cell.getPositionX()); });
    _bindSteps();
    HideLeftovers({"CanvasPopGetReward"});  // the rewards are offered in a dialog
}

void WishingWellFrame::_setText() {
    WriteTexts(*this, {{"CanvasPopWishing.TitleLabel", 116006},
                       {"CanvasPopWishing.WishingBtn.Label", Phrase::Free},
                       {"CanvasMain.CanvasRewardTip.TitleLabel", 116001},
                       {"CanvasMain.AllCanvas.TipLabel", 116002}});
}

// The screen is drawn at once from what is known, even if the theme is being asked for.
void WishingWellFrame::_initData() {
    Listen(DayBegun, [] { RequestWishingWellTheme(); });
    Listen(SessionResumed, [] { RequestWishingWellTheme(); });  // an answer may be lost, or come twice
    if (well()->IsNeedReqWishingWell()) RequestWishingWellTheme();
    _showTheme();
    Visible(Tip, false);
    _closeWish();
    _stopSteps();
    _showItems();
}

void WishingWellFrame::Show() {
    if (IsShow()) return;
    BaseFrameTip::Show();
    // This has to follow the base call, because _offerRewards does nothing while the screen is
    // hidden.
    _offerRewards();
}

// Brings an open screen to a new state. An open wish is closed and running steps are stopped,
// since both may belong to the old theme.
void WishingWellFrame::Refresh() {
    _showTheme();
    Visible(Tip, false);
    _closeWish();
    _stopSteps();
    _showItems();
    _offerRewards();
}

// The steps are stopped before the screen goes; a second call does nothing.
void WishingWellFrame::Close(bool animated) {
    if (!IsShow()) return;
    _stopSteps();
    BaseFrameTip::Close(animated);
}

// ---- the theme

void WishingWellFrame::_showTheme() {
    constexpr int Free = 116016, Paid = 116017, Rests = 116004;
    const bool hasBox = theme().boxCount;
    auto& info = *Get<D_Canvas>("CanvasMain.InfoCanvs");
    info.Visible(
        {{"HeadLab", isOpen()}, {"SubHeadLab", isOpen()}, {"SurplusTimeLab", isOpen()}, {"NotOpenLabel", !isOpen()}});
    Visible({{"FreeTimesLab", isOpen()}, {"CoinTimesLab", isOpen()}});
    if (D_Control* ground = GetControl("Times")) ground->setVisible(isOpen());
    Grey("CanvasMain.BoxCanvas.boxImg", !hasBox);
    // A closed well still lets the box be touched while something is in it, so the rewards stay
    // within reach.
    Get(Box)->SetTouchEnable(isOpen() || hasBox);
    info.TextId("NotOpenLabel", well()->GetState() == Well_Closed ? Phrase::CantBeDone : Rests);
    info.Text("HeadLab", theme().title());
    info.Text("SubHeadLab", theme().subtitle());
    // The first wish of a day is free and the rest are paid. With five a day, paid is 4: after no
    // wish the labels read 1/1 and 4/4, after one 0/1 and 4/4, after three 0/1 and 2/4. The outer
    // max keeps a count that is too high from showing as negative.
    const int wishes = theme().wishes, paid = StaticDB::GetWishesADay() - 1;
    Text("FreeTimesLab", "%s%d/%d", GetTextInfo(Free), std::max(1 - wishes, 0), 1);
    Text("CoinTimesLab", "%s%d/%d", GetTextInfo(Paid), std::max(paid - std::max(wishes - 1, 0), 0), paid);
    _showTimes();
}

void WishingWellFrame::_showTimes() {
    Text("CanvasMain.InfoCanvs.SurplusTimeLab", FormatTimeLeft(well()->GetThemeTime()));
    Text("CanvasMain.CanvasRewardTip.TimeLabel", FormatTimeLeft(well()->GetRipeTime()));
}

// Both countdowns are written anew with each update.
void WishingWellFrame::Update(float) { _showTimes(); }

// ---- the wishes

void WishingWellFrame::_showItems() {
    constexpr int Lights = 120;
    auto& row = *Get<D_Canvas>(Items);
    const T_WishingWellTheme* table = StaticDB::GetWishingWellTheme(theme().theme);
    // The row gives way when no wish is left or when rewards wait to be claimed.
    const bool isShown = isOpen() && table && well()->GetCanWishingNum() && !well()->IsWishingRewardsCanGet();
    row.setVisible(isShown);
    // Lights are put out before the early return, or they would run on in a hidden row. Those
    // still needed are started again below.
    row.ForEach("ExtraItem_%d", 1, Extras, [](D_Canvas& cell, int) { cell.Get("bgImg")->StopUIEffect(true); });
    if (!isShown) return;
    const auto& all = theme();
    const int leading = std::min<int>(all.leadingCount, 10), following = std::min<int>(all.followingCount, 10);
    // Reads the two lists as one row, counted from 0. With four leading and three following marks,
    // 5 gives following[1], and 7 lies past the end and gives 0.
    const auto marks = [&](int n) -> u16 {
        return n < leading ? all.leading[size_t(n)] : n < leading + following ? all.following[size_t(n - leading)] : 0;
    };
    const bool chooses = table->Id == T_WishingWellTheme::OwnChoice;
    row.Visible("AddItemCanvas", chooses);
    _placeItems(table->ItemNum);
    row.ForEach("Item_%d", 1, Cells, [&](D_Canvas& cell, int n) {
        cell.setVisible(!chooses && n <= table->ItemNum);
        if (cell.isVisible()) _fillItem(cell, marks(n - 1));
    });
    // The first wish opens an extra wish, the second another.
    row.ForEach("ExtraItem_%d", 1, Extras, [&](D_Canvas& cell, int n) {
        // Extra wishes come right after the ordinary ones: with an ItemNum of 6 they take places 6
        // and 7. They must also lie in the following list, so a theme that lists too few shows
        // none.
        const int place = table->ItemNum + n - 1;
        cell.setVisible(!chooses && all.wishes >= n && place >= leading && place < leading + following);
        if (!cell.isVisible()) return;
        cell.Get("bgImg")->PlayUIEffect(Lights);  // behind the wish
        _fillItem(cell, marks(place));
    });
}

// Three wishes take as much width as six.
void WishingWellFrame::_placeItems(int count) {
    // With cells at 100, 200 and so on to 600, three wishes stand at 200, 350 and 500. Any other
    // count uses the places as they are.
    const float between = (m_places[2] + m_places[3]) / 2;
    auto& row = *Get<D_Canvas>(Items);
    row.ForEach("Item_%d", 1, Cells, [&](D_Canvas& cell, int n) {
        const float ofThree = n == 1 ? m_places[1] : n == 2 ? between : m_places[4];
        const float place = count == 3 && n <= 3 ? ofThree : m_places[size_t(n - 1)];
        // In this case the place is measured from the other side of the row.
        cell.setPositionX(IsArial() ? float(row._width() - cell._width()) - place : place);
    });
}

void WishingWellFrame::_fillItem(D_Canvas& cell, u16 mark) {
    const T_WishingWellItem* item = StaticDB::GetWishingWellItem(theme().theme, mark);
    // A mark that the table doesn't know leaves its cell hidden, even if the caller has just shown
    // it.
    cell.setVisible(item);
    if (!item) return;
    D_ItemNewCanvas& picture = ItemIn(*cell.Get<D_Canvas>("WishingItem"));
    picture.SetTypeResInfoBig(item->Reward(item->BaseNum));
    picture.SetClickEnabled(false);
    cell.OnClick([this, mark](D_Control*) {
        // The number of wishes left is asked at the time of the tap, not when the cell was filled.
        // A tap on the wish that is already open doesn't start the swelling again.
        if (!Refuse(!well()->GetCanWishingNum(), Phrase::ThatWasAll) && mark != m_mark) _openWish(mark, true);
    });
}

// ---- the open wish

void WishingWellFrame::ShowSelectWishingItem(u8, u16 item) {
    // Show returns at once if the screen is already open, so whatever is open there is cleared by
    // hand. _openWish comes last because _closeWish would hide the window and reset m_mark.
    Show();
    _closeWish();
    Visible(Tip, false);
    _openWish(item, false);
}

void WishingWellFrame::_openWish(u16 mark, bool animated) {
    enum { SoulOf = 41298, CallsHero = 42226 };
    const T_WishingWellItem* item = StaticDB::GetWishingWellItem(theme().theme, mark);
    if (!item) return;
    m_mark = mark;
    Visible({{"CanvasShade", true}, {Wish, true}});
    D_Control* pop = Get(Wish);
    // A swelling that was cut short would otherwise leave the window at an odd size.
    pop->stopAllActions();
    pop->setScale(1);
    if (animated) Swell(*pop);
    auto* picture = Get<D_ItemNewCanvas>("#ItemNewCanvas");
    // The window shows a single piece, while the cell in the row shows BaseNum.
    picture->SetTypeResInfoBig(item->Reward(1));
    picture->ShowCountDown();
    // A soul is described by its hero, anything else by its item, so at most one of the two
    // pointers is set.
    const T_ItemInfo* info = item->Type == Wish_Soul ? nullptr : StaticDB::GetItemDBInfo(item->PropId);
    const T_HeroInfo* hero = item->Type == Wish_Soul ? StaticDB::GetHeroInfo(item->SoulId) : nullptr;
    auto& main = *Get<D_Canvas>("CanvasPopWishing.CanvasMain");
    if (info) main.Text("NameLabel", GetTextInfo(info->NameId));
    if (info) ScrollText("CanvasPopWishing.CanvasMain.TipLabel", CItemMgr::GetItemDesc(item->PropId, 1));
    if (hero) main.TextId("NameLabel", SoulOf, GetTextInfo(hero->NameID));
    if (hero) ScrollText("CanvasPopWishing.CanvasMain.TipLabel", GetTextInfo(CallsHero));
    _showPrice();
}

// The price depends on how many wishes were made already. At 0 the label takes the place of the
// pennies, and with no wish left the whole button goes.
void WishingWellFrame::_showPrice() {
    const int price = StaticDB::GetWishingPropNum(theme().wishes);
    auto& button = *Get<D_Canvas>("CanvasPopWishing.WishingBtn");
    button.setVisible(well()->GetCanWishingNum() > 0);
    button.Visible({{"Canvas", price}, {"Label", !price}});
    const int held = CItemMgr::m_pThis->GetItemNumByID(ItemId_WishingPenny);
    button.HeldOf("Canvas.NumLabel", held, price);  // sets the colour of the price
    button.Text("Canvas.NumLabel", "%d/%d", held, price);
    if (const T_ItemInfo* penny = StaticDB::GetItemDBInfo(ItemId_WishingPenny))
        button.Image("Canvas.PropImage", penny->icon.data());
    CentreRow(button.Get<D_Canvas>("Canvas"), 4);
}

void WishingWellFrame::_wish() {
    enum { Rests = 116004, TakeFirst = 31704, TooFew = 116003 };
    // Copied first, because _closeWish below sets m_mark to 0.
    const u16 mark = m_mark;
    const T_WishingWellItem* item = StaticDB::GetWishingWellItem(theme().theme, mark);
    const int price = StaticDB::GetWishingPropNum(theme().wishes);
    _closeWish();
    if (Refuse(!isOpen(), Rests) || Refuse(well()->IsWishingRewardsCanGet(), TakeFirst) ||
        Refuse(CItemMgr::m_pThis->GetItemNumByID(ItemId_WishingPenny) < price, TooFew))
        return;
    // A mark without an item is never sent. The theme and the row are drawn again either way, as
    // the request may have changed what well() reports.
    const bool isSent = item && well()->MyRequestWishing(mark);
    _showTheme();
    _showItems();
    if (!isSent) return;
    // This step shows the wish itself; the gift follows as a step of its own when the answer
    // comes.
    m_steps.push_back({.wish = item});
    _playNext();
}

void WishingWellFrame::_closeWish() {
    Visible({{"CanvasShade", false}, {Wish, false}});
    m_mark = 0;
}

// If the player can choose the wish himself, he goes back to the choice.
void WishingWellFrame::_cancelWish() {
    _closeWish();
    Visible(Tip, false);
    // Only an open theme with a free choice leads back to the selection; elsewhere the window just
    // closes and the row is there again.
    if (!isOpen() || theme().theme != T_WishingWellTheme::OwnChoice) return;
    Close(false);
    WishingWellSelectFrame::m_pThis->Show(true);
}

void WishingWellFrame::RespWishingWellWishing(const MSG_RESP_WISHING* message) {
    _closeWish();
    // A result of 0 means success. On failure no gift is queued, but _playNext still runs, so
    // steps that are already waiting go on.
    if (!message->result) {
        _showTheme();
        _showTip();
        m_steps.push_back({.gift = message->gift});
    }
    _playNext();
}

// ---- the box

void WishingWellFrame::_touchBox() {
    constexpr int Empty = 116005;
    // Rewards that can be claimed come before the tip. Otherwise a tap shows or hides the tip, or
    // says that the box is empty.
    if (well()->IsWishingRewardsCanGet()) return _offerRewards();
    if (Refuse(!theme().boxCount, Empty)) return;
    Visible(Tip, !Get(Tip)->isVisible());
    _showTip();
}

static std::vector<TypeResInfoBig> boxRewards() {
    std::vector<TypeResInfoBig> rewards;
    // The count is held to the size of the array, so a larger one can't read past its end.
    for (size_t i = 0; i < std::min<size_t>(theme().boxCount, theme().Box); ++i)
        rewards.push_back(theme().box[i].Reward());
    return rewards;
}

void WishingWellFrame::_showTip() {
    auto& tip = *Get<D_Canvas>(Tip);
    tip.Rewards("RewardItem%d", boxRewards());
    if (!IsArial()) PlaceAfter(tip.Get("TitleLabel"), tip.Get("TimeLabel"), 2);
    _showTimes();
}

void WishingWellFrame::_offerRewards() {
    enum { ComeTrue = 116015 };
    // Show, Refresh and a tap on the box all come here, so the conditions are checked in this one
    // place.
    if (!IsShow() || !well()->IsWishingRewardsCanGet()) return;
    AlertSimpleItemFrame* offer = AlertSimpleItemFrame::m_pThis;
    offer->Show(Phrase::Rewards, ComeTrue, [this] { _takeRewards(); });
    offer->SetButtonOKTextId(Phrase::Claim);
    ItemCells gifts = ToItemCells(boxRewards());
    for (T_ItemCustomData& gift : gifts) gift.ownedCount = -1;  // so that the cells don't look like prices
    offer->SetItems(gifts);
}

// Runs when the player accepts the offer. Only items are checked against the space in the bag. If
// they don't fit, nothing is requested and the rewards can be claimed later.
void WishingWellFrame::_takeRewards() {
    std::vector<ItemInfo> items;
    for (const TypeResInfoBig& reward : boxRewards())
        if (reward.kind == GoodsKind::Item) items.push_back({reward.id, u16(reward.amount)});
    if (CItemMgr::m_pThis->CheckBunchItemsIsFull(items)) return;
    well()->MyRequestWishingWellRewards();
    // The screen may have closed while the dialog was open: the request still goes out, only the
    // drawing is left out.
    if (!IsShow()) return;
    _showTheme();
    _showItems();
}
