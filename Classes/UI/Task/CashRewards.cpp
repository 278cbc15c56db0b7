// Gifts of starlight for actions outside the game. Each action counts once, and is claimed once.
#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/Player_Share.h"
#include "Classes/Logic/Game/PublishedInfo.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/System/SettingNewFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "localdata/VersionManager.h"
#include "platform/OfferWall.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

namespace {

// Names only for the kinds that the code below treats specially. A name without a number follows
// the one before it, so Gift_NewEvents is 4 and Gift_Rating 8. The values have to agree with the
// ids in the reward table, and 13 also with the one WatchVideoFrame claims.
enum : u8 { Gift_Wall = 3, Gift_NewEvents, Gift_Thanks = 7, Gift_Rating, Gift_Sharing = 11, Gift_Films = 13 };
constexpr TypeResInfoBig FriendsGift{GoodsKind::Item, 280, 1};

Player* player() { return my<Player>(); }
const MSG_RESP_SHAREINFOSTATUS& share() { return Player_Share::m_pThis->GetShareInfoMsg(); }
void leave() { TaskCollectionFrame::m_pThis->Close(false); }
void browse(const std::string& page) { PlatformImpl::getInstance()->BrowserToJump(page, true); }
void openStore() { PlatformImpl::BrowerToMarket(VersionManager::m_pThis->m_updateUrl); }

// Its address also serves as a mark: onlyReads() compares a gift's go with it. A gift that wraps
// this call in a lambda would no longer be recognised there.
void bindAccount() {
    if (g_Lang == Lang_Chinese) return browse(Service::getText("accountPage"));
    leave();
    SettingNewFrame::m_pThis->Show(true);
}

// The task window is closed first, so that it doesn't stay open along with the new screen.
void open(const char* screen) {
    leave();
    OpenScreen(screen);
}

bool isBound(E_ThirdAccountBindType kind) { return AuthManager::m_pThis->getThirdAccountBindStateByType(kind); }
// Hides a known kind. Taking its entry out of the table instead would make add() show it as an
// unknown gift.
bool never() { return false; }
bool isSocial() { return !Service::isEdition("editionsWithoutSocialGifts"); }

// How one kind of gift behaves; its text, icon and amount come from T_CashRewardInfo. The entries
// below name their fields in this order, as designated initializers require, and some rely on
// position alone, so fields can't be reordered freely.
struct Gift {
    u8 kind;
    void (*go)() = nullptr;
    bool (*isOffered)() = nullptr;  // null: always offered
    bool (*isDone)() = nullptr;     // true: done already, without a tap
    bool byGoing = true;            // a tap completes the task; false: the server notices by itself
    bool staysOpen = false;         // the button works even after the task is done
    bool sparkles = false;          // the row does so as the player goes
    void (*claim)() = nullptr;      // null: the server gives the reward at once
};

// The lambdas capture nothing, which lets them be plain function pointers. They read the language,
// the links and the player's state when called, so the offers follow changes each time the page is
// built.
const Gift Gifts[] = {
    {0, [] { g_Lang == Lang_Chinese ? browse(Service::getText("newsPage")) : openStore(); }, isSocial},
    {1, openStore, nullptr, [] { return g_Lang == Lang_Chinese; }},
    {.kind = 2,
     .go =
         [] {
             player()->DoRequestGiftTaskInfo(2);
             leave();
         },
     .byGoing = false},
    {.kind = Gift_Wall,
     .go = [] { PlatformImpl::TapjoyLink(std::to_string(GetUserId()), 0); },
     .isOffered = [] { return g_bTapJoy && IsTapjoyFlag(); },
     .staysOpen = true,
     .sparkles = true},
    {.kind = Gift_NewEvents,
     .go = [] { open("NewActivityFrame"); },
     .isOffered = [] { return !Service::isEdition("editionsWithoutNewEvents"); },
     .staysOpen = true},
    {.kind = 5, .go = [] { browse(g_strFackBookUrl); }, .sparkles = true},
    {.kind = 6,
     .go = bindAccount,
     .isOffered = isSocial,
     .isDone = [] { return g_Lang != Lang_Chinese && (AuthManager::m_pThis->m_bound || isBound(Bind_Google)); },
     .byGoing = false},
    {.kind = Gift_Thanks,
     .isOffered = [] { return isSocial() && !Service::isEdition("editionsWithoutThanks"); },
     .byGoing = false},
    {Gift_Rating, [] { browse(PlatformImpl::getInstance()->GetScoreURL()); }},
    {9, nullptr, never},
    {.kind = 10,
     .go = [] { open("AppPromotionFrame"); },
     .isOffered =
         [] { return g_bLinkShowFlag && !g_AppPromotionInfo.localImage.empty() && player()->GetBattlePower() >= 300; },
     .staysOpen = true},
    {.kind = Gift_Sharing,
     .go = [] { PlatformImpl::InviteOldFriend("", share().text()); },
     .isOffered = [] { return share().isOffered != 0; },
     .byGoing = false,  // the platform tells whether the player has shared something
     .claim = [] { PlatformImpl::getInstance()->OpenGrowserSkip(g_strShareawardsUrl, true); }},
    {12, nullptr, IsInstagrameOpen},
    {.kind = Gift_Films,
     .go = [] { open("WatchVideoFrame"); },
     .isOffered = [] { return player()->IsAdsVideoGetRewardFlag(); },
     .byGoing = false,
     .staysOpen = true},
    {.kind = 14,
     .go = bindAccount,
     .isDone = [] { return g_Lang != Lang_Chinese && isBound(Bind_Passport); },
     .byGoing = false},
    {.kind = 15,
     .go = [] { browse(g_bDiscordUrl); },
     .isOffered = [] { return g_Lang != Lang_Russian && g_Lang != Lang_Turkish && !g_bDiscordUrl.empty(); },
     .sparkles = true},
    {.kind = 16,
     .go = [] { browse(g_bTGUrl); },
     .isOffered = [] { return g_Lang == Lang_Russian && !g_bTGUrl.empty(); },
     .sparkles = true},
    {.kind = 17,
     .go = [] { browse(g_bWhatsAppUrl); },
     .isOffered = [] { return g_Lang == Lang_Turkish && !g_bWhatsAppUrl.empty(); },
     .sparkles = true},
};

// in this edition the button opens a page instead of binding an account
bool onlyReads(const Gift& gift) { return gift.go == bindAccount && g_Lang == Lang_Chinese; }

void go(const Gift& gift) {
    if (gift.go) gift.go();
    // For example, a tap on kind 5 opens its page and reports the task as done straight away. Kind
    // 6 is reported by a tap only where the button merely opens a page.
    if (gift.byGoing || onlyReads(gift)) player()->CompletedCashReward(gift.kind);
    // The rating is claimed in the same tap, so it never waits for a second one. It has to follow
    // the report above, which makes the gift claimable.
    if (gift.kind == Gift_Rating) player()->GainCashReward(gift.kind);
}

void claim(const Gift& gift) {
    // add() may show a gift as done while the player's data still has it open. Then the completion
    // is reported once more before the claim.
    if (player()->GetRewardStatus(gift.kind) == CashReward_Open) player()->CompletedCashReward(gift.kind);
    gift.claim ? gift.claim() : player()->GainCashReward(gift.kind);
}

// Gifts that the server was told about. Each answer redraws the page, so a refused gift must not be reported again.
std::set<u8> s_told;
// At a login the gifts may belong to another player, so the old marks must not hold back his
// reports.
const AtLogin s_forget([] { s_told.clear(); });
const AtResume s_tellAgain([] { s_told.clear(); });  // the message may have been lost

// Appends the row of one gift, or nothing if it isn't offered or was claimed. It may also report a
// gift whose condition is already met, so building the page can send a message.
void add(std::vector<DailyTask>& rows, const T_CashRewardInfo& info) {
    const auto* known = std::ranges::find(Gifts, info.ID, &Gift::kind);
    // A kind that the table doesn't know still gets a row: it has no go, so a tap just reports it
    // as done. The gift is a copy, because the row's action keeps it after this function has
    // returned.
    const Gift gift = known == std::end(Gifts) ? Gift{.kind = info.ID, .sparkles = true} : *known;
    E_CASHREWARD_STATUS status = player()->GetRewardStatus(info.ID);
    if ((gift.isOffered && !gift.isOffered()) || (status == CashReward_Claimed && info.ID != Gift_Thanks)) return;
    if (status == CashReward_Open && gift.isDone && gift.isDone()) {
        // insert() tells whether the kind is new to the set, so the report goes out once until the
        // set is cleared.
        if (s_told.insert(info.ID).second) player()->CompletedCashReward(info.ID);
        // Only the local copy changes: the row offers the claim at once, without waiting for an
        // answer.
        status = CashReward_Done;
    }
    // A gift that stays open keeps its "go" button even when done; the films, for instance, can be
    // opened again for the next video.
    const bool isDone = status != CashReward_Open && !gift.staysOpen;
    constexpr engine::Color Green{0, 255, 0};
    constexpr int Thanked = 34149;
    DailyTask row{.icon = info.ImageIcon, .text = GetTextInfo(info.NameID), .progressColor = Green};
    // Only Gift_Thanks gets here, since other claimed gifts were turned away above. The row gets
    // no action, just a finished count and its own button text.
    if (status == CashReward_Claimed) {  // his thanks stay to be read
        row.state = Daily_Claim;
        row.progress = "1/1";
        row.button = Thanked;
        return rows.push_back(std::move(row));
    }
    // A finished gift reads "1/1" and an open one "0/1". The count is left empty for an open
    // Gift_Wall, and for gifts that stay open after they are done.
    row.progress = isDone ? "1/1" : status == CashReward_Open && info.ID != Gift_Wall ? "0/1" : "";
    // Replaces the text just set: the films show the number of videos out of 5 instead.
    if (info.ID == Gift_Films) row.progress = FormatText("%d/5", {player()->GetWatchVideoNum()});
    if (info.Cash > 0) row.rewards = {{GoodsKind::Credit, 0, info.Cash}};
    // Added after the starlight, as the line above replaces the whole list.
    if (info.ID == Gift_Sharing) row.rewards.push_back(FriendsGift);
    row.state = isDone ? Daily_Claim : Daily_Go;
    // Captures isDone as it was when the row was built, so a tap does what the button showed, even
    // if the status has changed since.
    row.act = [gift, isDone] {
        isDone ? claim(gift) : go(gift);
        // True makes the row sparkle. A claim does so if the server gives the reward at once; the
        // sharing gift opens a page instead and returns false.
        return isDone ? !gift.claim : gift.sparkles || onlyReads(gift);
    };
    rows.push_back(std::move(row));
}

// The gift for news stands above all others.
template <bool News>
void addAll(std::vector<DailyTask>& rows) {
    // Both versions walk the whole table and take opposite parts of it, so each gift is handed to
    // add() by exactly one of them.
    for (const T_CashRewardInfo& info : StaticDB::GetCashRewards())
        if ((info.ID == Gift_NewEvents) == News) add(rows, info);
}

// Two entries rather than one, so that the gift for news can be placed apart from the rest.
const DailyTasks s_rows[] = {{0, addAll<true>}, {2, addAll<false>}};

}  // namespace
