/*
 * Holds the festivals that the server tells of, counts down their time, and keeps the building in
 * the city, the festival screen and the guide in step with them. The list comes as one message for
 * each festival and counts as ready only with the last one; until then no festival is open. Items
 * of an exchange are taken before the server answers, and m_taken remembers them in the order of
 * the requests, so that a refusal can give them back. When a festival ends, the list is requested
 * anew.
 */
#include "Classes/Logic/Event/Festival/PlayerFestival.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"
#include "localdata/UserLocalData.h"

enum { Status_Told = 2, Status_Open = 3 };
constexpr float Soon = 60;  // the player should find a festival open on arrival

static const AtLogin s_clear([] { PlayerFestival::m_pThis->Clear(); });
static const EachSecond s_update([](float seconds) { PlayerFestival::m_pThis->Update(seconds); });
static const HomeNotice s_notice{HomeNotice::FestivalGuide, [] {
                                     PlayerFestival::m_pThis->CheckFestivalGuide();
                                     return StepManager::m_pThis->IsGuide();
                                 }};

// Items of unanswered exchanges are forgotten here, not given back.
void PlayerFestival::Clear() {
    m_festivals.clear();
    m_taken.clear();
    m_isReady = false;
    m_found = 0;
    StopFestivalRewardEffect();
}

bool PlayerFestival::Festival::IsOpen() const { return info.status == Status_Open && left > 0; }

void PlayerFestival::Update(float seconds) {
    if (!m_isReady) return;
    for (Festival& one : m_festivals) one.left = std::max(one.left - seconds, 0.f);
    // Only an open festival can run out. One that is merely told of stays at 0 seconds until the
    // server sends news.
    const auto isOver = [](const Festival& one) { return one.info.status == Status_Open && !one.IsOpen(); };
    // The festival is erased in the same step, so _end asks the server once and not again each
    // second.
    if (std::erase_if(m_festivals, isOver)) {
        UpdateFestivalBuilding();
        _end();
    } else if (auto* screen = FestivalFrame::m_pThis.Shown()) {
        screen->Update();
    }
}

void PlayerFestival::_end() {
    if (auto* screen = FestivalFrame::m_pThis.Shown()) {
        screen->Close(false);
        ShowMsg(Phrase::HasEnded);
    }
    RequestFestivalInfo();
}

// ---- from the server

void PlayerFestival::Server_RespFestivalInfo(const MSG_RESP_FESTIVAL_INFO* message) {
    // The first message of a list drops the old one. Exchanges in m_taken stay, as their answers
    // are still to come.
    if (message->place == 1) {
        m_festivals.clear();
        m_isReady = false;
    }
    // A festival told of twice is replaced, and one with a status other than told or open
    // vanishes.
    std::erase_if(m_festivals, [=](const Festival& one) { return one.info.festival == message->festival; });
    if (message->status == Status_Told || message->status == Status_Open)
        m_festivals.push_back({*message, float(std::min<u32>(message->seconds, INT32_MAX))});
    // Of three messages, the first two only store their festival; the third sorts the list and
    // makes it ready.
    if (message->place != message->total) return;
    std::ranges::stable_sort(m_festivals, {}, [](const Festival& one) { return int{one.info.order}; });
    m_isReady = true;
    UpdateFestivalBuilding();
    DoCheckNotify(true);  // a new festival also invites players who are already at home
    if (auto* screen = FestivalFrame::m_pThis.Shown())
        screen->RespFestivalInfo();  // the answer to an exchange may be lost, too
}

void PlayerFestival::Server_RespFestivalExchange(const MSG_RESP_FESTIVAL_EXCHANGE* message) {
    enum { Done, TooLittle, LimitReached, Over, NoRoom, Unknown };
    std::map<u16, int> taken;
    // Answers carry no request number that is used here, so the oldest unanswered exchange is
    // taken to be the one meant. The queue can be empty, for instance after Clear.
    if (!m_taken.empty()) {
        taken = std::move(m_taken.front());
        m_taken.pop_front();
    }
    ToastFor(message->result, {{Done, 34565}, {TooLittle, 2204}, {LimitReached, 2205}, {NoRoom, 2221}});
    if (message->result == Done) return _count(*message);
    // Refused: the items come back. They have already left m_taken, so no later answer can return
    // them again.
    for (const auto& [item, count] : taken) _add(item, count);
    if (message->result == Over || message->result == Unknown) _end();
}

void PlayerFestival::_count(const MSG_RESP_FESTIVAL_EXCHANGE& exchanged) {
    constexpr size_t Most = 10;
    // Comes before the checks below, because the heroes are gone even if the festival has ended
    // meanwhile.
    for (const i32 hero : exchanged.heroes()) GetMainPlayer()->RemoveHeroByID(hero);
    const auto found = std::ranges::find(m_festivals, int{exchanged.festival},
                                         [](const Festival& one) { return int{one.info.festival}; });
    if (!IsOpen() || found == m_festivals.end()) return;
    MSG_RESP_FESTIVAL_INFO& info = found->info;
    // Finds the offer's record, or else the place behind the last one. With 3 records, a new offer
    // gets place 3 and takenCount grows to 4; a known offer at place 1 is overwritten and the
    // count stays 3. The limit of 10 keeps the write within the records.
    size_t place = 0;
    while (place < info.taken().size() && info.taken()[place].offer != exchanged.offer) ++place;
    if (place < Most) {
        const FestivalCount count{exchanged.offer, exchanged.times};
        std::memcpy(info.bytes + 756 + place * sizeof count, &count, sizeof count);
        info.takenCount = std::max(info.takenCount, u8(place + 1));
    }
    if (auto* screen = FestivalFrame::m_pThis.Shown()) screen->RespFestivalExchangeSuccess();
}

// ---- festivals

const PlayerFestival::Festival* PlayerFestival::_find(int festival) const {
    const auto found =
        std::ranges::find(m_festivals, festival, [](const Festival& one) { return int{one.info.festival}; });
    return found == m_festivals.end() ? nullptr : &*found;
}

bool PlayerFestival::IsOpen() const { return m_isReady && std::ranges::any_of(m_festivals, &Festival::IsOpen); }

std::vector<const MSG_RESP_FESTIVAL_INFO*> PlayerFestival::GetOpen() const {
    std::vector<const MSG_RESP_FESTIVAL_INFO*> open;
    for (const Festival& one : m_festivals)
        if (m_isReady && one.IsOpen()) open.push_back(&one.info);
    return open;
}

const MSG_RESP_FESTIVAL_INFO* PlayerFestival::GetFestivalInfoOpen() const {
    const std::vector<const MSG_RESP_FESTIVAL_INFO*> open = GetOpen();
    const auto lasts = [this](const auto* info) { return GetSurplusTime(info->festival) >= Soon; };
    // The first open festival with at least 60 seconds left wins. With 30 and 500 seconds left
    // it's the second; with 30 and 40 it's the last, and with none open it's null.
    const auto found = std::ranges::find_if(open, lasts);
    return found != open.end() ? *found : open.empty() ? nullptr : open.back();
}

const MSG_RESP_FESTIVAL_INFO* PlayerFestival::GetFestivalInfo(int festival) const {
    const Festival* found = _find(festival);
    return found ? &found->info : nullptr;
}

float PlayerFestival::GetSurplusTime(int festival) const {
    const Festival* found = _find(festival);
    return found ? found->left : 0;
}

// ---- in the city

void PlayerFestival::UpdateFestivalBuilding() {
    SelfScene* city = GameLogic::m_pThis->GetState() == State_HomeCity ? GetSelfScene() : nullptr;
    if (city) city->SetFestivalNodeStatus(IsOpen());
}

// The guide to festivals waits until the player has learnt to build.
void PlayerFestival::CheckFestivalGuide() {
    const Building* center = GetMainPlayer()->GetCityCenter();
    auto* steps = StepManager::m_pThis.get();
    const bool isInvited = steps->HasDelayStep(Guide_Festival) && !steps->IsGuideFinish(Guide_Festival);
    // IsOpen also guarantees that m_festivals has a front to read below.
    if (!IsOpen() || isInvited || !center || center->level < 2 || steps->IsGuide()) return;
    auto* saved = UserLocalData::s_pInstance.get();
    saved->LoadUserLocalData(ULD_FESTIVAL);
    const auto endsSoon = [](const Festival& one) { return one.left < Soon; };
    // The version of the first festival stands for the whole list, here and in KeepInvitation. A
    // single festival about to end, or told of with no time left, holds the guide back.
    if (saved->GetFestivalVersion() == m_festivals.front().info.version || std::ranges::any_of(m_festivals, endsSoon))
        return;
    steps->ResetGuideSubStep(Guide_Festival);
    steps->PushGuideDelayCheck(Guide_Festival);
}

void PlayerFestival::KeepInvitation() {
    if (m_festivals.empty()) return;
    auto* saved = UserLocalData::s_pInstance.get();
    saved->SetFestivalVersion(m_festivals.front().info.version);
    saved->FlushData(ULD_FESTIVAL);
}
