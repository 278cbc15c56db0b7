// What comes with lines of the chats: heroes shown off, and gifts for the first players who take them.
#include "Classes/DBC/StaticDB_SnatchGiftbag.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Reward/SnatchGiftBagFrame.h"
#include "Classes/UI/Reward/SnatchTipFrame.h"

// The limit holds for each list by itself, so every channel in the maps has its own fifty.
constexpr size_t Kept = 50;

// Heroes and gifts arrive in messages of their own and wait here until a chat line refers to them.
// The getters return pointers into these lists, which last only until the list changes or the next
// login empties it.
static struct {
    std::map<u8, std::vector<SOCIAL_HEROINFO>> publicly;  // by channel
    std::vector<MSG_RESP_SOCIAL_CHAT_HEROINFO> privately, alliance;
    std::map<u8, std::vector<MSG_RESP_SNATCH_GIFT_BAG_INFO>> gifts;  // by channel
} s_cards;

template <class List>
static void trim(List& list) {
    // New entries are added at the back, so the oldest go first: of 53 the first 3 are dropped.
    // Without the size check, end() - Kept would point before the start of a shorter list.
    if (list.size() > Kept) list.erase(list.begin(), list.end() - Kept);
}

static const AtLogin s_forgetCards([] { s_cards = {}; });

// ---- heroes

void Player_Chat::Server_RespWorldChatHeroInfo(MSG_RESP_GETWORLDCHAT_HEROINFO* heroes) {
    auto& known = s_cards.publicly[heroes->channel];
    for (SOCIAL_HEROINFO hero : heroes->heroes()) known.push_back(hero);
    trim(known);
}

void Player_Chat::Server_RespSocialChatHeroInfo(MSG_RESP_SOCIAL_CHAT_HEROINFO* hero) {
    constexpr i32 HighestIndex = 100;
    auto& known = hero->isPrivate == 1 ? s_cards.privately : s_cards.alliance;
    if (hero->isPrivate != 1) {
        // Alliance heroes get numbers of this device's own, running from 0 to 100 and then from 0
        // again: after 7 comes 8, after 100 or in an empty list comes 0. As only fifty are kept,
        // no two of them share a number, which GetSocialChatHeroInfoByIndexId relies on. Private
        // heroes keep the index they came with.
        const i32 last = known.empty() ? HighestIndex : known.back().hero.index;
        hero->hero.index = last >= HighestIndex ? 0 : last + 1;
    }
    known.push_back(*hero);
    trim(known);
}

void Player_Chat::Server_RespHeroInfoSocialChatOffline(MSG_RESP_HEROINFO_SOCIAL_CHAT_OFFLINE* heroes) {
    for (OfflineHero offline : heroes->heroes()) {
        MSG_RESP_SOCIAL_CHAT_HEROINFO hero{};
        hero.index = offline.index;
        hero.isPrivate = offline.isPrivate;
        // Must match the lookups: _receivePrivate asks for a private hero by the line's receiver,
        // while alliance heroes are looked up by sender.
        hero.owner = offline.isPrivate == 1 ? offline.receiver : offline.sender;
        hero.hero = offline.hero;
        // Goes the way of a live message, so that numbering and trimming apply here as well.
        Server_RespSocialChatHeroInfo(&hero);
    }
}

const SOCIAL_HEROINFO* Player_Chat::GetChatHeroInfo(u8 channel, int index) {
    for (const SOCIAL_HEROINFO& hero : s_cards.publicly[channel])
        if (hero.index == index) return &hero;
    return nullptr;
}

template <class Match>
static const SOCIAL_HEROINFO* newest(Match matches) {
    // Searches from the back, so that the latest card wins if a sender has used the same number
    // twice.
    for (size_t i = s_cards.alliance.size(); i-- > 0;)
        if (matches(s_cards.alliance[i])) return &s_cards.alliance[i].hero;
    return nullptr;
}
const SOCIAL_HEROINFO* Player_Chat::GetSocialChatHeroInfo(i64 sender, int number) {
    return newest([=](const auto& card) { return card.owner == sender && card.index == number; });
}
const SOCIAL_HEROINFO* Player_Chat::GetSocialChatHeroInfoByIndexId(int index) {
    return newest([=](const auto& card) { return card.hero.index == index; });
}

// The hero is kept with the chat line from now on.
SOCIAL_HEROINFO Player_Chat::_takePrivateHero(i64 owner, int number) {
    auto& known = s_cards.privately;
    for (auto card = known.begin(); card != known.end(); ++card) {
        if (card->owner != owner || card->index != number) continue;
        // Copied before the erase, which destroys the card and makes the iterator useless.
        const SOCIAL_HEROINFO hero = card->hero;
        known.erase(card);
        return hero;
    }
    // An unknown card gives a blank hero, not an error.
    return {};
}

// ---- gifts

static auto& giftsOf(int channel) {
    constexpr u8 Others = 0;
    // Alliance and Lan have lists of their own; gifts of all other channels share one. Storing and
    // finding both go through here, so they agree on the list.
    return s_cards.gifts[channel == Chat_Alliance || channel == Chat_Lan ? u8(channel) : Others];
}

void Player_Chat::SetDailyGiftSnatchNum(u32 taken) { Player_Role::GetRole().dailyGiftSnatches = u8(taken); }
bool Player_Chat::MaySnatchGift() {
    return Player_Role::GetRole().dailyGiftSnatches < StaticDB::GetSnatchSettings().RobNum;
}

const MSG_RESP_SNATCH_GIFT_BAG_INFO* Player_Chat::GetSnatchGiftBag(const T_SnatchGiftBag& gift) {
    for (const MSG_RESP_SNATCH_GIFT_BAG_INFO& known : giftsOf(gift.channel))
        if (known.sender == gift.sender && known.id == gift.id) return &known;
    return nullptr;
}

void Player_Chat::Server_RespSnatchGiftBag(MSG_RESP_SNATCH_GIFT_BAG_INFO* gift) {
    SetDailyGiftSnatchNum(gift->takenToday);
    auto& known = giftsOf(gift->channel);
    const auto before = std::ranges::find_if(
        known, [=](const auto& other) { return other.sender == gift->sender && other.id == gift->id; });
    // A known gift is overwritten in its place, so each gift is listed once and keeps its position
    // for trimming. The cast to void gives both branches the same type.
    before == known.end() ? known.push_back(*gift) : void(*before = *gift);
    trim(known);
    // Comes after storing: the day's count and the gift are kept even for a blocked sender, and
    // only the screens stay silent.
    if (ChatFrame::m_pThis->IsDisableUser(gift->sender)) return;
    ChatFrame::m_pThis->Server_RespSnatchGiftBag(gift);
    SnatchGiftBagFrame::m_pThis->Show(*gift);
}

void Player_Chat::DoGetSnatchGiftBagInfo(const T_SnatchGiftBag& gift) {
    const MSG_RESP_SNATCH_GIFT_BAG_INFO* known = GetSnatchGiftBag(gift);
    // A gift that isn't known yet doesn't count as gone, so the player may still try to take it.
    const bool isGone = known && (known->isTaken == 1 || known->IsAllGone());
    // Taking waits for the player's tap on the tip. The lambda holds its own copy of the gift,
    // because the reference may have ended by then.
    if (!gift.isTaken && MaySnatchGift() && !isGone)
        return SnatchTipFrame::m_pThis->Show([gift] {
            PlayClickSound();
            SnatchTipFrame::m_pThis->Close(false);
            RequestSnatchGiftBag(gift, true);
            NC::Notify(GiftSnatched, gift);
        });
    NC::Notify(GiftSnatched, gift);
    if (known) SnatchGiftBagFrame::m_pThis->Show(*known);
    // Here the gift is only looked at. What is known is shown at once and then asked for anew,
    // unless all of it is gone and nothing can change any more.
    if (!known || !known->IsAllGone()) RequestSnatchGiftBag(gift, false);
}
