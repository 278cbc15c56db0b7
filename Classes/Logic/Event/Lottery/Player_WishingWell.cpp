/*
 * Holds what the server last told about the well and counts its times down locally. When a
 * countdown ends, the state is thrown away. Wishing and emptying the box change the local state at
 * once, and the server's answers then complete or replace it. A login or a new day also starts
 * from the unknown state.
 */
#include "Classes/Logic/Event/Lottery/Player_WishingWell.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_WishingWell.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/WishingWellHandler.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/ActivityExWishingWellSubFrame.h"
#include "Classes/UI/Event/Lottery/WishingWellFrame.h"

namespace {

struct Well {
    E_WishingWell state = Well_Unknown;
    MSG_RESP_WISHING_WELL_THEME theme{};
    float closes = 0, opens = 0, ripens = 0;  // seconds
};
Well s_well;
float s_taking = 0;  // seconds during which an outdated answer may still tell of a box that is being emptied

void clear() { s_well = {}; }

// What follows after the end of a countdown, only the server knows.
void update(float seconds) {
    s_taking -= seconds;
    for (float* time : {&s_well.closes, &s_well.opens, &s_well.ripens}) {
        // A time of 0 isn't running and is skipped. One that has just run out clears all three, so
        // the loop ends there.
        if (*time <= 0 || (*time -= seconds) > 0) continue;
        clear();
        // With the screen hidden nothing is sent; IsNeedReqWishingWell then reports that the state
        // is missing.
        if (WishingWellFrame::m_pThis.Shown()) RequestWishingWellTheme();
        break;
    }
    if (auto* screen = WishingWellFrame::m_pThis.Shown()) screen->Update(seconds);
}

const AtLogin s_clear(clear);
const EachDay s_renew(clear);
const EachSecond s_update(update);

}  // namespace

E_WishingWell Player_WishingWell::GetState() const { return s_well.state; }
const MSG_RESP_WISHING_WELL_THEME& Player_WishingWell::GetTheme() const { return s_well.theme; }
u32 Player_WishingWell::GetThemeTime() const { return u32(std::max(s_well.closes, 0.f)); }
u32 Player_WishingWell::GetRipeTime() const { return u32(std::max(s_well.ripens, 0.f)); }

int Player_WishingWell::GetCanWishingNum() const {
    return s_well.state == Well_Open ? std::max(StaticDB::GetWishesADay() - s_well.theme.wishes, 0) : 0;
}
// ripeIn isn't counted down itself: when ripens runs out, a new theme has to tell 0 before the box
// counts as ripe.
bool Player_WishingWell::IsWishingRewardsCanGet() const { return !s_well.theme.ripeIn && s_well.theme.boxCount; }
bool Player_WishingWell::IsNeedReqWishingWell() const {
    return !s_well.theme.owner || s_well.state != Well_Open || s_well.closes <= 0;
}
int Player_WishingWell::GetWishingWellRewardText() const {
    const T_WishingWellTheme* theme =
        s_well.state == Well_Open ? StaticDB::GetWishingWellTheme(s_well.theme.theme) : nullptr;
    return theme ? theme->Text1 : 0;
}

// ---- requests

bool Player_WishingWell::MyRequestWishing(u16 item) {
    // A ripe box has to be emptied before the next wish.
    if (s_well.state != Well_Open || IsWishingRewardsCanGet()) return false;
    // Counts the wish before the answer, up to the daily limit, so the number left falls at once.
    // After a refusal the theme is fetched again, which replaces this count.
    s_well.theme.wishes = u8(std::min(s_well.theme.wishes + 1, StaticDB::GetWishesADay()));
    RequestWishingWellWishing(item, s_well.theme.theme);
    ActivityExNewFrame::m_pThis->RefreshRed4WishingWell();
    return true;
}

bool Player_WishingWell::MyRequestWishingWellRewards() {
    constexpr float LongestAnswer = 5;
    if (!IsWishingRewardsCanGet()) return false;
    // With the box emptied at once, a second tap sends no second request.
    s_well.theme.boxCount = 0;
    s_well.theme.ripeIn = 0;
    s_well.ripens = 0;
    s_taking = LongestAnswer;
    RequestWishingWellRewards();
    return true;
}

// ---- answers

void Player_WishingWell::Server_RespWishingWellTheme(const MSG_RESP_WISHING_WELL_THEME* message) {
    clear();
    MSG_RESP_WISHING_WELL_THEME& theme = s_well.theme;
    s_well.state = E_WishingWell(message->state);
    theme = *message;
    // An answer from before the box was emptied could still list its gifts, so for up to five
    // seconds none are taken over. Otherwise the count is held to the room in the box.
    theme.boxCount = s_taking > 0 ? 0 : u8(std::min<size_t>(theme.boxCount, theme.Box));
    if (s_well.state == Well_Closed) {
        theme = {};
        theme.owner = GetUserId();
        theme.state = Well_Closed;
    }
    // Each of these times starts just in its own state; the other stays 0 and doesn't run.
    if (s_well.state == Well_OpensLater) s_well.opens = float(theme.opensIn);
    if (s_well.state == Well_Open) {
        s_well.closes = float(theme.seconds);
        if (theme.theme == T_WishingWellTheme::OwnChoice) theme.followingCount = theme.leadingCount = 0;
    }
    if (theme.boxCount) s_well.ripens = float(theme.ripeIn);
    if (auto* screen = WishingWellFrame::m_pThis.Shown()) screen->Refresh();
    ActivityExWishingWellSubFrame::m_pThis->Server_RespWishingWellTheme(message);
}

static void putIntoBox(const WishingWellGift& gift) {
    MSG_RESP_WISHING_WELL_THEME& theme = s_well.theme;
    // An amount of 10, 2 gifts and a multiplier of 3 add 60.
    const u16 count = u16(gift.amount * gift.gifts * gift.multiplier);
    for (size_t i = 0; i < theme.boxCount; ++i)
        if (theme.box[i].id == gift.id && theme.box[i].type == gift.type) {
            theme.box[i].count = u16(theme.box[i].count + count);
            return;
        }
    // A new kind of gift is left out once the box is full.
    if (theme.boxCount < theme.Box) theme.box[theme.boxCount++] = {u16(gift.id), gift.type, count};
}

void Player_WishingWell::Server_RespWishingWellWishing(const MSG_RESP_WISHING* message) {
    if (message->result) {
        RequestWishingWellTheme();
    } else {
        // The latest wish sets the time for the whole box.
        s_well.theme.ripeIn = message->ripeIn;
        s_well.ripens = float(message->ripeIn);
        putIntoBox(message->gift);
    }
    if (auto* screen = WishingWellFrame::m_pThis.Shown()) screen->RespWishingWellWishing(message);
    ActivityExNewFrame::m_pThis->RefreshRed4WishingWell();
}

void Player_WishingWell::Server_RespWishingWellRewards(const MSG_RESP_WISHING_WELL_REWARDS* message) {
    // Has to come before the new request, or its answer could still be shown with an empty box.
    s_taking = 0;
    if (!message->result) return ShowMsg(Phrase::AlreadyCollected);
    RequestWishingWellTheme();  // the box wasn't ripe yet
}
