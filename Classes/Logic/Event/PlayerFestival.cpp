/*
 * Keeps the list of festivals the server tells of and carries out the exchanges the user makes in
 * them. Server_RespFestivalInfo builds m_festivals from a numbered run of messages, and m_isReady
 * hides the list until the last one is in. Update drops what has run out and asks for the list
 * again. An exchange is checked here first and takes its items from the bag before the server
 * answers; their old counts wait in m_taken, from which a refusal restores them.
 */
#include "Classes/Logic/Event/PlayerFestival.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/FestivalFrame.h"
#include "localdata/UserLocalData.h"

enum { Status_Told = 2, Status_Open = 3 };
constexpr int Ended = 34975;
constexpr u16 Item = 5;
constexpr i64 Told = 1'000'000'000;  // the server's time is known

static const AtLogin s_clear([] { PlayerFestival::m_pThis->Clear(); });
static const EachSecond s_update([](float) { PlayerFestival::m_pThis->Update(); });
static const HomeNotice s_notice{HomeNotice::FestivalGuide, [] {
                                     PlayerFestival::m_pThis->CheckFestivalGuide();
                                     return StepManager::m_pThis->IsGuide();
                                 }};

// What the server says of an item counts more than what a refused exchange left of it.
PlayerFestival::PlayerFestival() {
    NC::AddListener(ItemChanged, this, [this](u16 item) { m_taken.erase(item); });
}

void PlayerFestival::Clear() {
    m_festivals.clear();
    m_taken.clear();
    m_isReady = false;
    m_found = 0;
}

bool PlayerFestival::Festival::IsOpen() const { return info.status == Status_Open && TimeLeft(end) > 0; }

void PlayerFestival::Update() {
    const auto isOver = [](const Festival& one) { return one.info.status == Status_Open && !one.IsOpen(); };
    if (ServerNow() < Told) return;
    // An end told as 3600 seconds before the time was known becomes ServerNow() + 3600 here. It is
    // then above Told, so it isn't raised a second time.
    for (Festival& one : m_festivals)
        if (one.end < Told) one.end += ServerNow();  // told at login, before the time was
    // While a list is still coming in, m_isReady is false and nothing is erased from it. Festivals
    // with Status_Told stay, because isOver asks for Status_Open.
    if (!m_isReady || !std::erase_if(m_festivals, isOver)) return;
    UpdateFestivalBuilding();
    _end();
}

void PlayerFestival::_end() {
    if (auto* screen = FestivalFrame::m_pThis.Shown()) {
        screen->Close(false);
        ShowMsg(Ended);
    }
    RequestFestivalInfo();
}

// ---- from the server

void PlayerFestival::Server_RespFestivalInfo(const MSG_RESP_FESTIVAL_INFO* message) {
    // Place 1 starts a new list. Pointers from GetOpen and GetFestivalInfo end here, and IsOpen()
    // stays false until the last place is in.
    if (message->place == 1) {
        m_festivals.clear();
        m_isReady = false;
    }
    // A festival that is told twice is replaced, and one with a status other than the two below is
    // only removed.
    std::erase_if(m_festivals, [=](const Festival& one) { return one.info.festival == message->festival; });
    if (message->status == Status_Told || message->status == Status_Open)
        m_festivals.push_back({*message, ServerNow() + message->seconds});
    if (message->place != message->total) return;
    std::ranges::stable_sort(m_festivals, {}, [](const Festival& one) { return int{one.info.order}; });
    m_isReady = true;
    UpdateFestivalBuilding();
}

void PlayerFestival::Server_RespFestivalExchange(const MSG_RESP_FESTIVAL_EXCHANGE* message) {
    enum { Done, TooLittle, LimitReached, Over, NoRoom, Unknown };
    constexpr int Most = 10;
    ToastFor(message->result, {{Done, 34565}, {TooLittle, 2204}, {LimitReached, 2205}, {NoRoom, 2221}});
    // Comes before the returns, so that each refusal restores the counts still in m_taken. After a
    // success they are dropped instead, as the bag already shows the items as spent.
    if (message->result) _giveBack();
    if (message->result == Over || message->result == Unknown) return _end();
    if (message->result) return;
    m_taken.clear();
    for (const i32 hero : message->heroes()) GetMainPlayer()->RemoveHeroByID(hero);
    const auto found = std::ranges::find(m_festivals, int{message->festival},
                                         [](const Festival& one) { return int{one.info.festival}; });
    if (found == m_festivals.end()) return;
    MSG_RESP_FESTIVAL_INFO& info = found->info;
    // Looks for the offer's count. With counts for offers 7 and 9, offer 9 gives place 1 and is
    // overwritten, while offer 4 gives place 2, is appended and makes takenCount 3.
    u8 place = 0;
    while (place < info.taken().size() && info.taken()[place].offer != message->offer) ++place;
    // With ten counts and no match place is 10, beyond the last entry, and the new count isn't
    // kept.
    if (place < Most) {
        const FestivalCount count{message->offer, message->times};
        std::memcpy(info.bytes + 756 + place * sizeof count, &count, sizeof count);
        info.takenCount = std::max<u8>(info.takenCount, place + 1);
    }
    if (auto* screen = FestivalFrame::m_pThis.Shown()) screen->RespFestivalExchangeSuccess();
}

void PlayerFestival::Server_RespFestivalBattleItem(const MSG_RESP_FESTIVAL_BATTLE_ITEM* message) {
    constexpr int Found = 973604;
    const T_ItemInfo* item = message->isFound ? StaticDB::GetItemDBInfo(message->item) : nullptr;
    if (!item) return;
    m_found = message->item;
    MsgInfoFrame::m_pThis->ShowMsg(
        FormatText(GetTextInfo(Found), {GetTextInfo(item->NameId), int{message->count}}));
}

// ---- festivals

const PlayerFestival::Festival* PlayerFestival::_find(int festival) const {
    const auto found =
        std::ranges::find(m_festivals, festival, [](const Festival& one) { return int{one.info.festival}; });
    return found == m_festivals.end() ? nullptr : &*found;
}

bool PlayerFestival::IsOpen() const { return m_isReady && std::ranges::any_of(m_festivals, &Festival::IsOpen); }

std::vector<const MSG_RESP_FESTIVAL_INFO*> PlayerFestival::GetOpen() const {
    // The pointers lead into m_festivals and are void once it changes, be it through Update or a
    // new message.
    std::vector<const MSG_RESP_FESTIVAL_INFO*> open;
    for (const Festival& one : m_festivals)
        if (m_isReady && one.IsOpen()) open.push_back(&one.info);
    return open;
}

const MSG_RESP_FESTIVAL_INFO* PlayerFestival::GetFestivalInfo(int festival) const {
    const Festival* found = _find(festival);
    return found ? &found->info : nullptr;
}

i64 PlayerFestival::GetEnd(int festival) const {
    const Festival* found = _find(festival);
    return found ? found->end : 0;
}

std::optional<FestivalOffer> PlayerFestival::GetFestivalExchange(int festival, u16 offer) const {
    const MSG_RESP_FESTIVAL_INFO* info = IsOpen() ? GetFestivalInfo(festival) : nullptr;
    if (info)
        for (const FestivalOffer one : info->offers())
            if (one.id == offer) return one;
    return {};
}

int PlayerFestival::GetFestivalExchangeNum(int festival, u16 offer) const {
    const MSG_RESP_FESTIVAL_INFO* info = IsOpen() ? GetFestivalInfo(festival) : nullptr;
    if (info)
        for (const FestivalCount count : info->taken())
            if (count.offer == offer) return count.times;
    return 0;
}

bool PlayerFestival::IsFestivalItemValid(int item) const {
    for (const MSG_RESP_FESTIVAL_INFO* info : GetOpen())
        for (const FestivalOffer offer : info->offers())
            for (const TypeResInfoBig& cost : offer.Costs(info->TakesHeroes()))
                if (!info->TakesHeroes() && cost.kind == Item && cost.id == item) return true;
    return false;
}

bool PlayerFestival::IsEnoughCoin(const TypeResInfoBig& cost) { return GetResNumByRewardType(cost) >= cost.amount; }

// ---- an exchange

bool PlayerFestival::MyRequestFestivalExchange(int festival, u16 id, u16 times, const std::vector<i32>& heroes) {
    const std::optional<FestivalOffer> offer = GetFestivalExchange(festival, id);
    if (!offer || !times) return false;
    // A limit of 0 means none. With a limit of 5 and 3 exchanges made, 2 more pass but 3 are
    // refused, as 6 > 5.
    if (offer->limit && GetFestivalExchangeNum(festival, id) + times > offer->limit) return false;
    std::vector<TypeResInfoBig> costs = offer->Costs(GetFestivalInfo(festival)->TakesHeroes());
    std::vector<TypeResInfoBig> rewards = offer->Rewards();
    // Multiplied in 64 bits and capped: 3,000,000 times 1,000 becomes INT32_MAX, 2,147,483,647,
    // instead of overflowing.
    for (auto* goods : {&costs, &rewards})
        for (TypeResInfoBig& one : *goods) one.amount = i32(std::min<i64>(i64{one.amount} * times, INT32_MAX));
    // Both checks come before the first _take, so a request that fails them leaves the bag as it
    // was.
    if (!std::ranges::all_of(costs, IsEnoughCoin) || IsPlayerRewardTypeResAndItemFull(rewards)) return false;
    for (const TypeResInfoBig& cost : costs)
        if (cost.kind == Item) _take(cost);
    RequestFestivalExchange(festival, id, times, heroes);
    return true;
}

// Goes through the same message type as the server's own updates. The count is the new total, not
// a difference.
static void setItem(u16 item, int count) {
    MSG_RESP_UPDATE_ITEM update{};
    update.item = item;
    update.count = u16(count);
    CItemMgr::m_pThis->UpdateOneItem(&update, true);
}

void PlayerFestival::_take(const TypeResInfoBig& cost) {
    const int held = CItemMgr::m_pThis->GetItemNumByID(cost.id);
    setItem(cost.id, std::max(held - cost.amount, 0));
    // Noted after setItem, because an ItemChanged for this item erases its entry. An entry that is
    // still there is left alone by emplace, so the older count is the one restored.
    m_taken.emplace(cost.id, held);
}

void PlayerFestival::_giveBack() {
    // m_taken is emptied before the loop: if setItem sets off ItemChanged, the listener erases
    // from m_taken, and the loop must not run over a map that is changing.
    for (const auto& [item, count] : std::exchange(m_taken, {})) setItem(item, count);
}

// ---- in the city

void PlayerFestival::UpdateFestivalBuilding() {
    SelfScene* city = GameLogic::m_pThis->GetState() == State_HomeCity ? GetSelfScene() : nullptr;
    if (city) city->SetFestivalNodeStatus(IsOpen());
}

// Who still learns to build isn't led away from it.
void PlayerFestival::CheckFestivalGuide() {
    constexpr i64 TooLate = 60;
    auto* steps = StepManager::m_pThis.get();
    if (!IsOpen() || !steps->IsGuideFinish(Guide_HeroSite) || steps->IsGuide()) return;
    auto* saved = UserLocalData::s_pInstance.get();
    saved->LoadUserLocalData(ULD_FESTIVAL);
    // IsOpen() has made sure that there is a first festival. Its version stands for the whole
    // list.
    const int version = m_festivals.front().info.version;
    const auto endsSoon = [](const Festival& one) { return TimeLeft(one.end) < TooLate; };
    // Nothing is saved when a festival has less than 60 seconds left, so this version can still
    // get its guide at a later check.
    if (saved->GetFestivalVersion() == version || std::ranges::any_of(m_festivals, endsSoon)) return;
    // Saved before the guide is pushed, so a version that was guided once isn't guided again, even
    // if the user breaks off.
    saved->SetFestivalVersion(version);
    saved->FlushData(ULD_FESTIVAL);
    steps->ResetGuideSubStep(Guide_Festival);
    steps->PushGuideDelayCheck(Guide_Festival);
}

void PlayerFestival::PlayFestivalItemEffect(D_Control* place) {
    // Emptied at once, so that a find flies only once. It is used up even if the bag isn't there
    // or no festival is open.
    const T_ItemInfo* item = StaticDB::GetItemDBInfo(std::exchange(m_found, 0));
    D_Control* bag = GameFrame::m_pThis->GetBagHouseCanvas();
    if (item && place && bag && IsOpen()) FlyPicture(item->icon.data(), place, place, bag);
}
