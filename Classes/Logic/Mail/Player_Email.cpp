/*
 * Keeps the player's battle reports and letters and works out the number of new mails for the main
 * screen. Battles come in pages, where each answer triggers the request for the next page; letters
 * come one by one and pass through _keep. The server's notice gives only a total, so the share of
 * battles is derived by subtracting the unopened letters already held. Changing m_new and
 * announcing it are separate steps: _tellNew has to follow once a batch is done.
 */
#include "Classes/Logic/Mail/Player_Email.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/EmailHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"

// Going back to page 0 restarts the listing; an answer still under way for a later page no longer
// matches m_page and is dropped.
void Player_Email::RequestEmail() { RequestEmailInfo(m_page = 0); }
// The leading :: picks the global function; without it the method would call itself without end.
void Player_Email::RequestReadEmail(int mail) { ::RequestReadEmail(mail); }

void Player_Email::ClearEmail() {
    m_battles.clear();
    m_letters = {};
    m_page = 0;
    if (auto* screen = EmailFrame::m_pThis.existing()) screen->ResetAll();
}

bool Player_Email::ChecktGoodsEmailCount(int more, int textId) const {
    // Only letters with goods count against the limit, links don't. Reaching the limit exactly
    // still fits.
    return !Refuse(more + int(m_letters[Email_Goods].size()) > Rules::MostLetters, textId);
}

// ---- number of new mails

int Player_Email::CountUnopened(E_EmailKind kind) const {
    return int(std::ranges::count_if(m_letters[kind], [](const auto& entry) { return !entry.second.isOpened; }));
}

// Only recomputes m_new; the caller announces it with _tellNew. If the mail screen is built, its
// own count caps the battles: 5 new ones with 3 on the screen count as 3.
void Player_Email::SetNewEmailCount() {
    const auto* screen = EmailFrame::m_pThis.existing();
    const int battles =
        screen && screen->GetRoot() ? std::min(screen->GetFightEmailCount(), m_newBattles) : m_newBattles;
    // The sum is formed in 64 bits, so it can't overflow before Saturate.
    m_new = Saturate(i64{battles} + CountUnopened(Email_Goods) + CountUnopened(Email_Link));
}

void Player_Email::_tellNew() { NC::Notify(TipChanged, Tip_Mail, m_new); }

void Player_Email::_setNew(int count) {
    m_new = count;
    _tellNew();
}

void Player_Email::Server_RespNewEmailNotice(const MSG_RESP_NEWEMAILNOTICE* message) {
    const int count = std::max(message->count, 0);
    // Whatever isn't an unopened letter held here counts as a battle: 7 new mails with 2 gifts and
    // 1 link unopened leave 4. Letters that are still to come are among these 4 at first, and
    // _keep takes them off one by one.
    m_newBattles = std::max(count - CountUnopened(Email_Goods) - CountUnopened(Email_Link), 0);
    _setNew(count);
}

// ---- battles

void Player_Email::Server_RespEmailInfo(const MSG_RESP_EMAILINFO* message) {
    if (message->page != m_page) return;
    // Mails from an earlier look don't count, because the server may have deleted them.
    m_listed = message->count + (m_page ? m_listed : 0);
    // With 20 battles in pages of 8, m_listed runs 8, 16, 20 and the third page is the last. An
    // empty page ends the listing too, so a total that is never reached can't cause endless
    // requests.
    const bool isLast = !message->count || m_listed >= message->total;
    m_page = isLast ? 0 : m_page + 1;
    if (!isLast) RequestEmailInfo(m_page);
    // A battle listed again replaces its old record, so its read mark and age are renewed.
    for (const BattleMail& mail : message->mails()) m_battles.insert_or_assign(mail.id, mail);
    EmailFrame::m_pThis->MailChanged();
    SetNewEmailCount();
    _tellNew();
}

void Player_Email::Server_RespReadEmail(const MSG_RESP_READEMAIL* message) {
    // The battle is marked as read even if its report isn't shown below.
    if (const auto mail = m_battles.find(message->mail); mail != m_battles.end()) mail->second.isRead = true;
    const bool isReplay = GameLogic::m_pThis->GetState() == State_BattleVideo;
    const EmailFrame* screen = EmailFrame::m_pThis;
    // The player has opened something else meanwhile.
    if (isReplay ? message->mail != screen->GetWatched() : !screen->IsShow()) return;
    // After a replay, the battle screen has to go before the report appears.
    if (isReplay) BattleFrame::m_pThis->Close(true);
    BattleReportFrame::m_pThis->Show(message);
}

// ---- letters

void Player_Email::_keep(E_EmailKind kind, Letter letter, int total) {
    // Read before the move below, which may empty the letter.
    const bool isNew = !letter.isOpened;
    // A letter already held stays as it is. A repeated message thus neither undoes isOpened nor
    // lowers m_newBattles twice.
    if (!m_letters[kind].try_emplace(letter.id, std::move(letter)).second) return;
    if (isNew) m_newBattles = std::max(m_newBattles - 1, 0);  // the server's count had it among them
    SetNewEmailCount();
    if (auto* screen = EmailFrame::m_pThis.existing()) screen->LetterCame();
    // Announced only when the map has reached the server's total, so a series of letters causes
    // one notification instead of one for each.
    if (int(m_letters[kind].size()) == total) _tellNew();
}

void Player_Email::Server_RespGoodsEmailInfo(const MSG_RESP_GOODSEMAILINFO* message) {
    Letter letter{message->id,   message->type,  PlainText(message->title()), message->body(),
                  message->time, message->hours, message->isOpened == 1};
    for (const EmailGoods& goods : message->goods()) letter.goods.push_back({goods.kind, goods.id, goods.amount});
    _keep(Email_Goods, std::move(letter), message->total);
}

void Player_Email::Server_RespLinkEmail(const MSG_RESP_LINKEMAILINFO* message) {
    // Type 0, because a link letter brings its own text. The empty braces are its goods.
    _keep(Email_Link,
          {message->id,
           0,
           PlainText(message->title()),
           message->body(),
           message->time,
           message->hours,
           message->isOpened == 1,
           {},
           message->address()},
          message->total);
}

void Player_Email::_open(E_EmailKind kind, i32 id) {
    Letter* letter = Find(m_letters[kind], id);
    // The exchange sets the mark and returns the old one, so opening a letter twice lowers the
    // number only once. Callers announce the change themselves, which lets a batch do it once.
    if (!letter || std::exchange(letter->isOpened, true)) return;
    m_new = std::max(m_new - 1, 0);
}

void Player_Email::Server_RespGoodsEmail(const MSG_RESP_EMAILGOODS* message) {
    enum { Taken, NoRoom = 4 };
    // The kind indexes m_letters, so a value outside the array must be turned away first.
    if (message->kind >= Email_Kinds) return;
    const auto kind = E_EmailKind(message->kind);
    if (message->result == Taken) {
        _open(kind, message->id);
        _tellNew();
        return EmailFrame::m_pThis->GoodsItemRead(message->id);
    }
    // The size of the gift is taken from the letter held here; if it is unknown, the bag check is
    // skipped and only the toast remains.
    const Letter* letter = Find(m_letters[Email_Goods], message->id);
    if (message->result == NoRoom && letter)
        CItemMgr::m_pThis->CheckBagGridIsFull(int(letter->goods.size()), EmailFrame::m_pThis);
    ToastFor(int(message->result), {{1, 91003}, {2, Phrase::NoEquipRoom}, {3, 34840}, {NoRoom, Phrase::LargestBag}});
}

void Player_Email::Server_RespAutoEmailGoods(const MSG_RESP_AUTO_EMAILGOODS* message) {
    if (message->error) return ShowMsg(GetMsgErrorTextID());
    if (message->kind >= Email_Kinds) return;
    // All letters are marked before the screen hears of the first, so it never sees a
    // half-finished batch.
    for (i32 id : message->ids()) _open(E_EmailKind(message->kind), id);
    for (i32 id : message->ids()) EmailFrame::m_pThis->GoodsItemRead(id);
    if (message->count) _tellNew();
}

// The reason why nothing could be taken: the oldest gift doesn't fit.
int Player_Email::GetMsgErrorTextID() const {
    constexpr int NoLinks = 160216, NoGoods = 160214, NoHeroPlace = 91003, StackFull = 34917, BagFull = 34840;
    // The kind is that of the list on the screen, not one from the server's message.
    if (EmailFrame::m_pThis->GetKind() == Email_Link) return NoLinks;
    const auto& letters = m_letters[Email_Goods];
    // The map is sorted by id, so this finds the unopened letter with the lowest id.
    const auto oldest = std::ranges::find_if(letters, [](const auto& entry) { return !entry.second.isOpened; });
    if (oldest == letters.end()) return NoGoods;
    std::vector<ItemInfo> items;
    bool isHeroesFull = false;
    for (const TypeResInfoBig& goods : oldest->second.goods) {
        if (goods.kind == GoodsKind::Item) items.push_back({goods.id, u16(goods.amount)});
        if (goods.kind == GoodsKind::Hero)
            isHeroesFull = CItemMgr::m_pThis->CheckHeroPropsIsFull(goods.id, goods.amount);
    }
    const bool isStackFull = CItemMgr::m_pThis->CheckBunchItemsIsFull(items, EmailFrame::m_pThis);
    const bool isBagFull = CItemMgr::m_pThis->CheckBagLatticeIsSatisfy(items, EmailFrame::m_pThis);
    // A missing hero place outranks the rest. BagFull needs stacks with room and a full bag; every
    // other case gives StackFull.
    return isHeroesFull ? NoHeroPlace : !isStackFull && isBagFull ? BagFull : StackFull;
}

void Player_Email::Server_RespDeleteEmail(const MSG_RESP_AUTO_EMAILGOODS* message) {
    constexpr int Deleted = 34626, NothingToDelete = 160215;
    if (message->kind >= Email_Kinds) return;
    const auto kind = E_EmailKind(message->kind);
    if (message->error) {
        // Fewer unopened than held means that some are opened: 2 of 5 unopened leave 3. In that
        // case a refusal for goods stays silent.
        const bool hasOpened = CountUnopened(Email_Goods) < int(m_letters[Email_Goods].size());
        if (kind != Email_Goods || !hasOpened) ShowMsg(NothingToDelete);
        return;
    }
    // Erased before the screen is told, so that it finds the map without them. Ids that aren't
    // held are ignored.
    for (i32 id : message->ids()) m_letters[kind].erase(id);
    EmailFrame::m_pThis->DeleteEmail(kind);
    ShowMsg(Deleted);
}
