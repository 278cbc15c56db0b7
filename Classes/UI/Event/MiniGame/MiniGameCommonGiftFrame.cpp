/*
 * Offers the gifts of one activity in a list and starts their purchase. Show stores the activity
 * before the form opens, since the methods called afterwards look up tables, counts and selling
 * state by it. _fillGift sets what is fixed for a gift, while _updateGift sets what purchases and
 * balances change, and Refresh repeats only the latter. A touch goes to _click, which sends the
 * request at once, starts a video or opens the pay alert. After a video, RequestByAds sends the
 * request for the gift that _watch remembered.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Common/CellIn.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/MiniGame/AppearInTurn.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "uitoolkit/Lacking.h"

// The name CellIn gets in _tellTime, _fillGift and _updateGift. It has to be the same in all
// three, so that they reach the same controls of a cell.
constexpr const char* Place = "Item";

void MiniGameCommonGiftFrame::Show(E_ACTIVITY_TYPEID activity) {
    // _gifts dereferences the result of this lookup without a test, so an activity without tables
    // must stop here.
    if (!StaticDB::GetMiniGameCommonFunctions(activity)) return;
    m_activity = activity;
    // Drops the callback of the previous show, so SetButtonClickPreCallback has to be called after
    // Show, not before it.
    m_mayBuy = nullptr;
    FormBase::Show(true);
}

void MiniGameCommonGiftFrame::_beginUI() {
    FormBase::_beginUI();
    m_gifts.OnUpdate(this, &MiniGameCommonGiftFrame::_updateGift);
    m_gifts.Bind(this, "#List", &MiniGameCommonGiftFrame::_fillGift);
}

void MiniGameCommonGiftFrame::_beginData() {
    FormBase::_beginData();
    // Each of these events changes something that _updateGift draws: the balance a price is
    // compared with, or the number of gifts left.
    Listen({DiamondsChanged, CreditChanged, MiniGameGiftBought}, &MiniGameCommonGiftFrame::Refresh);
    // What only the game uses ends with its season. The realm's things stay, and so do those of the other events.
    if (GetControl("#Hint")) Visible("#Hint", m_activity && m_activity != Activity_InfinityRealm);
    _enter();
}

// Rows and click handlers keep these pointers, not copies. An override must therefore return gifts
// that outlive the list, as the static tables do.
std::vector<const MiniGameCommonGiftFrame::Gift*> MiniGameCommonGiftFrame::_gifts() const {
    std::vector<const Gift*> gifts;
    for (const Gift& gift : StaticDB::GetMiniGameCommonFunctions(m_activity)->gifts) gifts.push_back(&gift);
    return gifts;
}

// An Icon of 3 gives "ui/res/EnemyActivity/box3.png".
std::string MiniGameCommonGiftFrame::_pictureOf(const Gift& gift) const {
    return FormatText("ui/res/EnemyActivity/box%d.png", {gift.Icon});
}

int MiniGameCommonGiftFrame::_boughtOf(const Gift& gift) const {
    return Player_MiniGame::m_pThis->GetGiftNum(m_activity, gift.ID);
}

// Only the realm can stop selling: in any state but 1 and 2 the gifts stay listed, but _updateGift
// disables their buttons.
bool MiniGameCommonGiftFrame::_isSelling() const {
    if (m_activity != Activity_InfinityRealm) return true;
    const int realm = Player_InfinityRealm::m_pThis->GetState();
    return realm == 1 || realm == 2;
}

// The gifts appear one after another; until all are there, the list takes no touches.
void MiniGameCommonGiftFrame::_enter() {
    // With m_entersOnce false this clears the flag, so the gifts appear in turn again; with true
    // it keeps what an earlier show reached. It has to come before the binding, because _fillGift
    // reads the flag.
    m_hasEntered &= m_entersOnce;
    m_gifts.BindItemDatas(_gifts());
    if (!m_hasEntered) RestUntilAllAppeared(*m_gifts.GetListBox(), [this] { m_hasEntered = true; });
}

// A layout has one clock, or one in each row.
void MiniGameCommonGiftFrame::_tellTime(const std::string& left) {
    // An index may have no cell at the moment, and a row may have no clock; both are passed over.
    for (int i = 0; i < m_gifts.Count(); ++i)
        if (D_Canvas* cell = m_gifts.GetCellByIndex(i))
            if (D_Canvas& row = CellIn(*cell, Place); row.GetControl("Time")) row.Text("Time", left);
    if (GetControl("#Time")) Text("#Time", left);
}

// How many are left may stand at the gift's picture.
static const char* numberIn(D_Canvas& row) { return row.GetControl("Gift.Num") ? "Gift.Num" : "Num"; }

// Sets the parts of a row that do not depend on what was bought. The button is chosen by the buy
// type here and again in _updateGift, so the two choices must agree.
void MiniGameCommonGiftFrame::_fillGift(D_Canvas& cell, const Gift* gift, int index) {
    D_Canvas& row = CellIn(cell, Place);
    const bool isVideo = gift->BuyType == BuyFor_Film;
    const char* button = isVideo ? "AdsBtn" : "Btn";
    row.TextId("Title", gift->Text);
    row.Image("Gift.Img", _pictureOf(*gift));
    row.Rewards("Rewards", gift->rewards, {.gap = 10});
    // A Discount of 30 shows the badge with "30%", one of 0 hides it.
    row.Visible({{"Title", true},
                 {"Rewards", true},
                 {"AdsBtn", isVideo},
                 {"Btn", !isVideo},
                 {"Dis", gift->Discount >= 1},
                 {"Dis.Num", true}});
    row.Text("Dis.Num", "%d%%", gift->Discount);
    row.Click(button, [this, gift] { _click(*gift); });
    if (!m_hasEntered)
        AppearInTurn(*m_gifts.GetListBox(), row, index, {"Title", "Time", "Dis.Num", numberIn(row), "Rewards", button});
}

void MiniGameCommonGiftFrame::_updateGift(D_Canvas& cell, const Gift* gift) {
    D_Canvas& row = CellIn(cell, Place);
    const int limit = gift->Accumulate, bought = _boughtOf(*gift);
    // A limit of 0 means that the gift never sells out. With a limit of 3 it is sold once 3 were
    // bought.
    const bool isSold = limit && bought >= limit;
    const bool isCredit = gift->BuyType == BuyFor_Credits, hasPrice = isCredit || gift->BuyType == BuyFor_Diamonds;
    const char* place = gift->BuyType == BuyFor_Film ? "AdsBtn" : "Btn";
    auto& button = *row.Get<D_Canvas>(place);
    // With a limit of 5 and 2 bought this reads "3/5". The lower bound of 0 keeps a count above
    // the limit from giving a negative number.
    row.Text(numberIn(row), limit < 1 ? "" : FormatText("%d/%d", {std::max(limit - bought, 0), limit}));
    row.Enable(place, !isSold && _isSelling());
    const bool isApart = isCredit && button.GetControl("Res");  // some layouts have a place of its own for starlight
    // Hidden at each update and shown again further down only for an unsold starlight gift, so a
    // gift that sells out does not keep its price.
    button.HideLeftovers({"Res"});
    Tool_bindPcIdCash(&button, -1);
    if (hasPrice) button.Image("Icon", isCredit ? "icon/Assemble/credit.png" : "icon/Assemble/crystal_2.png");
    button.TextId("Text", isSold ? Phrase::SoldOut : Phrase::Free);
    if (gift->BuyType == BuyFor_Film)
        return button.Visible({{"Text", isSold}, {"Label", !isSold}, {"AdsImg", !isSold}});
    // "Text" holds "sold out" or "free", "Label" a price. A free gift uses "Text" unless
    // m_isFreeAPrice is set; then its "free" goes to "Label".
    const bool hasText = isSold || (!hasPrice && !m_isFreeAPrice);
    button.Visible({{"Text", hasText}, {"Label", !hasText && !isApart}, {"Icon", !isSold && hasPrice && !isApart}});
    if (!hasPrice) return button.TextId("Label", Phrase::Free);
    if (isApart) button.Visible("Res", !isSold);
    // The balance has to be in the currency of the price, hence the same test on isCredit for both
    // the icon and the amount.
    ShowPrice(button, isApart ? "Res.Num" : "Label", gift->Price,
              isCredit ? GetMainPlayer()->GetCredit() : GetMainPlayer()->GetDiamond(), {{255, 38, 38}});
}

// Goes through the update alone, so click handlers are not set again and the rows do not appear in
// turn once more.
void MiniGameCommonGiftFrame::Refresh() {
    if (!IsShow()) return;
    for (int i = 0; i < m_gifts.Count(); ++i)
        if (D_Canvas* row = m_gifts.GetCellByIndex(i)) m_gifts.UpdateItemCell(row);
}

void MiniGameCommonGiftFrame::_click(const Gift& gift) {
    // Gifts of all but these two activities need room in the mail before they can be bought.
    const bool comesByMail = m_activity != Activity_DreamLand && m_activity != Activity_HeroCards;
    if (comesByMail && !HasMailRoom()) return;
    // The callback is asked last, so it hears only of purchases that neither the mail nor the
    // settlement has stopped.
    if (Refuse(Player_MiniGame::m_pThis->IsInSettlement(m_activity), Phrase::NothingMoreSold) ||
        (m_mayBuy && !m_mayBuy(gift)))
        return;
    if (gift.BuyType == BuyFor_Nothing) return RequestMiniGameCommonGiftBuy(m_activity, gift.ID);
    if (gift.BuyType == BuyFor_Film) return _watch(gift);
    // Nothing is requested here. The alert gets the activity, the gift and the buy type along with
    // the price. A type other than nothing, film or credits is paid in diamonds.
    PayAlertFrame::m_pThis->DoPay(gift.BuyType == BuyFor_Credits ? Pay_Credit : Pay_Diamond, gift.Price,
                                  PayAlert_BuyMiniGameGift, {gift.Price, m_activity, gift.ID, gift.BuyType});
}

// RequestByAds takes no argument, so the gift has to be remembered before the video starts.
void MiniGameCommonGiftFrame::_watch(const Gift& gift) {
    m_watched = gift.ID;
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(gift.AdsScene);
}

// The exchange sets m_watched back to 0, so one video leads to one request and a second call does
// nothing. While the window is not among the manager's frames, nothing is sent.
void MiniGameCommonGiftFrame::RequestByAds() {
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0 && m_watched)
        RequestMiniGameCommonGiftBuy(m_activity, std::exchange(m_watched, u8(0)));
}
