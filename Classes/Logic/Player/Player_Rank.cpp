/*
 * Keeps the rankings' best players, the salutes left today and the announcements waiting to be
 * shown. Server answers refill or amend the lists and refresh an open page, while
 * MyRequestWorshipCelebrity checks a salute locally before it asks the server. Announcements are
 * queued as finished texts, and Update passes them on one by one.
 */
#include "Classes/Logic/Player/Player_Rank.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Profile/CelebritySubFrame.h"
#include "Classes/UI/Profile/PowerRankFrame.h"

void Player_Rank::Clear() {
    m_worships = {};
    m_celebrities = {};
    m_bulletins.clear();
}

static bool isAnyHallShown() {
    for (int type = 0; type < Celebrity_Kinds; ++type)
        if (const CelebritySubFrame* hall = CelebritySubFrame::Of(type); hall && hall->IsShow()) return true;
    return false;
}

void Player_Rank::ReflashDailyData() {
    if (isAnyHallShown()) RequestCelebrityInfo();
    if (auto* ranking = PowerRankFrame::m_pThis.Shown()) ranking->onRefreshRankInfo();
    // Each ranking gets one salute back at once, without waiting for the server.
    m_worships.fill(1);
}

// ---- the best players

const Celebrity* Player_Rank::GetCelebrityPlayerInfo(TYPE_CELEBRITY type, int place) const {
    // The type is used as an index unchecked, so callers must pass one below Celebrity_Kinds. The
    // returned pointer lasts until the next list for that ranking rebuilds the vector.
    const auto& hall = m_celebrities[type];
    const auto found = std::ranges::find_if(hall, [=](const Celebrity& one) { return one.place == place; });
    return found == hall.end() ? nullptr : &*found;
}

void Player_Rank::Server_RespCelebrityInfo(const MSG_RESP_CELEBRITY_INFO* message) {
    // The type comes from a message and indexes an array, hence the range check first.
    if (message->type >= Celebrity_Kinds) return;
    auto& hall = m_celebrities[message->type];
    hall.clear();
    for (const Celebrity& one : message->celebrities()) hall.push_back(one);
    if (auto* page = CelebritySubFrame::Of(message->type)) page->onRespCelebrityInfo(true);
}

void Player_Rank::Server_RespSetCelebrityHero(const MSG_RESP_SET_CELEBRITY_HERO* message) {
    if (message->result || message->type >= Celebrity_Kinds) return;
    for (Celebrity& one : m_celebrities[message->type]) {
        if (one.user != message->user) continue;
        one.display = message->display;
        one.heroes = message->heroes;
    }
}

// ---- saluting the best players

void Player_Rank::MyRequestWorshipCelebrity(TYPE_CELEBRITY type, int place) {
    constexpr int Saluted = 126013;
    constexpr u16 Reward = 3062;
    const Celebrity* one = GetCelebrityPlayerInfo(type, place);
    if (!one || Refuse(IsWorshipped(type), Saluted)) return;
    // Checks that the reward fits before the salute is spent; with a full bag the salute stays
    // available.
    const ADDITEM_ERROR error = CItemMgr::m_pThis->CheckAddItemToBagValid(Reward, 1);
    if (error) return CItemMgr::m_pThis->ShowAddItemErrorTip(error, nullptr, false);
    // Spent before the answer arrives, so that a second tap is refused instead of sending another
    // request.
    m_worships[type] = 0;
    RequestWorshipCelebrity(one->user, type);
}

void Player_Rank::Server_RespWorshipCelebrity(const MSG_RESP_WORSHIP_CELEBRITY* message) {
    constexpr int Thanks = 126003;
    if (message->result || message->type >= Celebrity_Kinds || m_celebrities[message->type].empty()) return;
    for (Celebrity& one : m_celebrities[message->type])
        if (one.user == message->user) one = message->celebrity;
    ShowMsg(Thanks);
    if (auto* page = CelebritySubFrame::Of(message->type)) page->onRespCelebrityInfo(false);
}

// ---- announcements: one at a time, at home

void Player_Rank::Server_RespCelebrityGmBulletin(const MSG_RESP_CELEBRITY_GMBULLETIN* message) {
    static const std::map<int, int> Texts = {{0, 126009}, {1, 126010}, {2, 127037}};
    for (const CelebrityBulletin& bulletin : message->bulletins())
        if (const int text = ValueOf(Texts, bulletin.kind))
            m_bulletins.push_back(FormatText(GetTextInfo(text), {u16(bulletin.number), bulletin.Name()}));
}

void Player_Rank::Update(float) {
    constexpr int Passes = 3;
    const bool isAtHome = GameLogic::m_pThis->GetState() == State_HomeCity;
    // Texts stay queued during battles and while another one runs, so none is lost or covers the
    // one before it.
    if (m_bulletins.empty() || !isAtHome || MsgInfoFrame::m_pThis->IsBulletinShown()) return;
    MsgInfoFrame::m_pThis->ShowBulletin(m_bulletins.front(), Passes, 0);
    m_bulletins.pop_front();
}
