/*
 * Keeps the player's eggs, capsule draws and hatching nest, and works out bonuses and progress of
 * pets. One server record holds eggs, draws, album and contract and is requested when someone
 * first needs it; a second one holds the nest and is requested again until a good answer arrives.
 * Update must run regularly: it counts down the hatching egg, repeats the nest request and lets
 * the first record be asked for again. The handlers store an answer first and then refresh the
 * screens that are shown, because those read it from here.
 */
#include "Classes/Logic/Hero/Player_Pet.h"

#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Alliance/ConsortiaPetListFrame.h"
#include "Classes/UI/Pet/PetEggTrainFrame.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "Classes/UI/Pet/PetEvolutionGetFrame.h"
#include "Classes/UI/Pet/PetGetFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Pet/PetTrainAlertFrame.h"
#include "Classes/UI/Pet/Pet_GashaponFrame.h"
#include "platform/Track.h"

void Player_Pet::Clear() {
    m_gashapon = {};
    m_hatch = {};
    m_hasHatchInfo = false;
    m_hatchLeft = m_askAgain = 0;
}

void Player_Pet::_updateHouse() {
    if (GameLogic::m_pThis->GetState() == State_HomeCity) GetSelfScene()->UpdatePetHouse();
}

// ---- eggs

static void refreshEggs() {
    if (auto* hatchery = PetHatcheryFrame::m_pThis.Shown()) hatchery->RespUpdatePetEggInfo();
    if (auto* training = PetEggTrainFrame::m_pThis.Shown()) training->Refresh();
}

static bool s_isInfoAsked = false;  // true: asked within this second; whole lists call this at once

const MSG_RESP_PET_GASHAPON_AND_EGG_INFO* Player_Pet::GetPetGashaponInfo() {
    // The flag is set only if the record is missing, and Update clears it. The caller gets the
    // record at once, still empty, and has to cope with that until the answer comes.
    if (!HasGashaponInfo() && !std::exchange(s_isInfoAsked, true)) RequestPetGashaponInfo();
    return &m_gashapon;
}

static std::span<PetEggs> entriesOf(MSG_RESP_PET_GASHAPON_AND_EGG_INFO& info) {
    // The count comes from a message, so it is limited to the length of the array.
    return {info.eggs, std::min<size_t>(info.count, std::size(info.eggs))};
}

int Player_Pet::GetPetEggNum(int kind) {
    // A record of another owner, or none yet, counts as no eggs.
    if (GetPetGashaponInfo()->owner != GetUserId()) return 0;
    for (const PetEggs& eggs : entriesOf(m_gashapon))
        if (eggs.kind == kind) return eggs.count;
    return 0;
}

int Player_Pet::GetPetEggMaxNum(int kind) {
    return kind >= 1 && kind <= EggKinds ? StaticDB::GetPetSettings().EggNum[kind - 1] : 0;
}

int Player_Pet::GetPetEggMinRemainNum() {
    return std::min({GetPetEggRemainNum(1), GetPetEggRemainNum(2), GetPetEggRemainNum(3)});
}

void Player_Pet::_setEggs(PetEggs eggs) {
    bool isKnown = false;
    for (PetEggs& held : entriesOf(m_gashapon)) {
        if (held.kind != eggs.kind) continue;
        held.count = eggs.count;
        isKnown = true;
    }
    // A kind that isn't listed yet gets a new entry; if the array is full, it is dropped.
    if (!isKnown && m_gashapon.count < std::size(m_gashapon.eggs)) m_gashapon.eggs[m_gashapon.count++] = eggs;
    refreshEggs();
}

void Player_Pet::AddPetEggs(u16 kind, int count) {
    // _setEggs wants the new total, not the difference: 3 held and 2 added pass 5. Without the
    // record nothing is added, since there is no known total to start from.
    if (HasGashaponInfo()) _setEggs({kind, u16(GetPetEggNum(kind) + count)});
}

std::string Player_Pet::GetPetEggResourse(int kind) {
    // Kinds start at 1 and pictures at 0, so kind 1 shows b_egg0.png.
    return kind >= 1 && kind <= EggKinds ? FormatText("ui/res/Pet/b_egg%d.png", {kind - 1}) : "";
}

// Puts the daily values back on this side, without asking the server. The eggs themselves, the
// album and the contract stay as they are.
void Player_Pet::RefreshDailyData() {
    constexpr u32 Day = 86'400;
    constexpr i32 VideosForEggs = 10;
    m_eggVideos = StaticDB::GetStaticAdsNum(VideosForEggs);
    m_gashapon.draws = u16(StaticDB::GetPetSettings().Times[0]);
    m_gashapon.tasks = 0;
    m_gashapon.credit = 0;
    m_gashapon.seconds = Day;
    if (auto* capsules = Pet_GashaponFrame::m_pThis.Shown()) capsules->Refresh();
    refreshEggs();
    _updateHouse();
}

void Player_Pet::Server_RespPetGashaponAndEggInfo(MSG_RESP_PET_GASHAPON_AND_EGG_INFO* message) {
    m_gashapon = *message;
    if (auto* capsules = Pet_GashaponFrame::m_pThis.Shown()) capsules->Refresh();
    refreshEggs();
    _updateHouse();
    NC::Notify(PetAlbumChanged);
    NC::Notify(PetContractChanged, false);
}

void Player_Pet::Server_RespPetGashapon(MSG_RESP_PET_GASHAPON* message) {
    if (auto* capsules = Pet_GashaponFrame::m_pThis.Shown()) capsules->RespPetGashapon(message);
    if (!message->result) StepManager::m_pThis->checkStep(true);
}

void Player_Pet::Server_RespUpdatePetEggInfo(MSG_RESP_UPDATE_PETEGGINFO* message) {
    // Called for its side effect: if the full record is missing, it is requested, because this
    // message tells about one kind only.
    GetPetGashaponInfo();
    _setEggs(message->eggs);
}

void Player_Pet::Server_ResPetEggTrain(MSG_RESP_PET_EGG_UPGRADE* message) {
    if (!message->result) PetTrainAlertFrame::m_pThis->Show(message->eggs.kind, message->eggs.count);
}

// ---- the nest

E_PetHatchSlot Player_Pet::GetHatchSlotStatus(int slot) const {
    // Emptiness is tested before the position, so that an empty slot in front of the hatching one
    // doesn't pass for a hatched egg.
    if (!IsHatchReady() || slot < 0 || slot >= int(std::size(m_hatch.slots)) || !m_hatch.slots[slot])
        return HatchSlot_Empty;
    if (slot == m_hatch.hatching) return HatchSlot_Hatching;
    // Eggs hatch in the order of their slots. With slot 1 hatching, a filled slot 0 is hatched and
    // a filled slot 2 still waits.
    return slot < m_hatch.hatching ? HatchSlot_Hatched : HatchSlot_Waiting;
}

int Player_Pet::GetHatchTime(int kind) {
    constexpr int Usual = 14'400;
    int time = kind >= 1 && kind <= EggKinds ? StaticDB::GetPetSettings().IncTimes[kind - 1] : Usual;
    // The pets' bonus is applied first, and the city privilege then works on its result.
    if (const T_PetAddLvl* bonus = GetCurPetAddLvl(PetAdd_HatchTime)) time = Prices::PercentOff(time, bonus->Number1);
    return int(StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_HatchTime, u32(time)));
}

int Player_Pet::GetHatchPrice(int seconds) { return Prices::OfHatching(seconds, StaticDB::GetPetSettings().GemEgg); }

void Player_Pet::MyRequestPetEggHatch(int kind) {
    if (IsHatchReady() && kind >= 1 && kind <= EggKinds) RequestPetEggHatch(u16(kind));
}

void Player_Pet::MyRequestPetOpenEgg(int slot, int kind, int way) {
    if (IsHatchReady()) RequestPetOpenEgg(slot, kind, way);
}

void Player_Pet::MyRequestPetEggPublishSpeedHelp() {
    if (!IsHatchReady()) return;
    // Set without waiting for the answer; the next message about the nest overwrites it.
    m_hatch.isHelpAsked = true;
    RequestPetEggPublishSpeedHelp(0);
}

constexpr float Pause = 5;  // seconds between requests, so that a server in trouble isn't flooded

void Player_Pet::_askForNest() {  // repeats the request until the server answers
    // Starts the pause for the next attempt. Only a successful answer sets it to 0 and so ends the
    // repetition.
    m_askAgain = Pause;
    RequestPetEggHatchInfo();
}

void Player_Pet::Update(float seconds) {
    s_isInfoAsked = false;
    // The first test keeps a stopped timer, which stands at 0, from firing.
    if (m_askAgain > 0 && (m_askAgain -= seconds) <= 0) _askForNest();
    if (!m_hasHatchInfo) return;
    // Remembers the state before the countdown, so that the request goes out at the step from
    // above 0 to 0 and not on each call while nothing hatches.
    const bool wasHatching = m_hatchLeft > 0;
    m_hatchLeft = std::max(m_hatchLeft - seconds, 0.f);
    if (wasHatching && !m_hatchLeft) _askForNest();  // because the next egg's turn begins
    if (auto* hatchery = PetHatcheryFrame::m_pThis.Shown()) hatchery->Update(seconds);
    if (auto* helpers = ConsortiaPetListFrame::m_pThis.Shown()) helpers->Update(seconds);
}

void Player_Pet::Server_RespPetEggHatchInfo(MSG_RESP_PET_EGG_HATCH_INFO* message) {
    m_hasHatchInfo = true;
    m_hatch = {};
    m_hatch.result = message->result;
    // After a failure only the result is kept and the rest stays empty, so that nobody works with
    // old slots. The next attempt then follows after the pause.
    if (!message->result) m_hatch = *message;
    m_askAgain = message->result ? Pause : 0;
    m_hatchLeft = float(m_hatch.seconds);
    if (!message->result) _updateHouse();
    if (auto* hatchery = PetHatcheryFrame::m_pThis.Shown()) hatchery->Refresh();
    if (auto* opened = PetGetFrame::m_pThis.Shown()) opened->AllowNext();
    if (auto* helpers = ConsortiaPetListFrame::m_pThis.Shown()) helpers->RefreshHatchInfo();
}

void Player_Pet::Server_RespPetOpenEgg(MSG_RESP_PET_OPEN_EGG* message) {
    constexpr int Placement = 12;
    if (message->result) return _askForNest();  // the server's state differs from this one
    // Fewer videos left than before means that this egg was opened with a video. The comparison
    // has to come before the new number is stored.
    if (m_eggVideos > message->videosLeft) NC::Notify(Track::VideoStep, Placement, std::string("reward"));
    m_eggVideos = message->videosLeft;
    PetGetFrame::m_pThis->GoShowOpenEgg(message);
}

// ---- progress of pets

const T_PetAddLvl* Player_Pet::GetCurPetAddLvl(E_PetAddInfo_ID id) {
    // The bonus needs all the pets in the list, and the weakest decides: levels 7, 4 and 9 give
    // the row for level 4. One pet that the player doesn't have means no bonus.
    const T_PetAddInfo* info = StaticDB::GetPetAddInfo(u16(id));
    if (!info) return nullptr;
    int lowest = 255;
    for (int mark : info->Mark) {
        const Hero* pet = GetMainPlayer()->GetPetDateByMarkId(u16(mark));
        if (!pet) return nullptr;
        lowest = std::min(lowest, pet->level);
    }
    return StaticDB::GetPetAddLvl(u16(id), u8(lowest));
}

bool Player_Pet::GetPetUpLvInfo(const Hero* pet, int& percent, std::string& text) {
    const auto* held = pet ? GetMainPlayer()->GetPetInfoById(pet->baseId) : nullptr;
    if (!held) return false;
    const T_PetLvlItem* usual = nullptr;
    const SuperPetLvConfig* super = nullptr;
    IsSuperPet(pet->info) ? void(super = StaticDB::GetSuperPetLvConfig(pet->level))
                          : void(usual = StaticDB::GetPetLvlItem(u8(pet->level)));
    percent = 0;
    // Without a table row for this level there is nothing to compare with, so only the number of
    // cards is shown.
    if (!usual && !super) {
        text = std::to_string(held->cards);
        return false;
    }
    const int first = pet->level == 1;  // at level 1 the pet itself counts as a card
    // The extra card is added on both sides. At level 1, 4 cards held and 9 needed become "5/10"
    // and 50 percent; at level 2 the same numbers stay "4/9" and 44 percent.
    const int cards = held->cards + first, needed = (super ? super->Cards : usual->cards) + first;
    text = FormatText("%d/%d", {cards, needed});
    // A need of 0 leaves the percentage at 0, which avoids a division by zero and makes the result
    // false.
    if (needed) percent = std::min(100 * cards / needed, 100);
    return percent == 100;
}

int Player_Pet::GetPetMaxSkillLvl(const Hero* pet) {
    const bool isSuper = IsSuperPet(pet->info);
    const int levels = isSuper ? StaticDB::GetSuperPetSkillLevels() : StaticDB::GetPetSkillLevels();
    const auto isAllowed = [&](int level) {
        if (isSuper) {
            const SuperPetSkillLvConfig* row = StaticDB::GetSuperPetSkillLvConfig(level);
            return row && pet->level >= row->SPLv;
        }
        const T_PetSkillLvlItem* row = StaticDB::GetPetSkillLvlItem(u8(level));
        return row && pet->level >= row->Petlev;
    };
    // Climbs from the present skill level and stops at the first row that is missing or asks for a
    // higher pet level. A level 20 pet with skill 3 reaches 5 if skills 4, 5 and 6 need levels 10,
    // 20 and 30. The result is never below the present skill level.
    int level = pet->skillLevel;
    while (level < levels && isAllowed(level + 1)) ++level;
    return level;
}

// ---- great pets: evolution, and attributes that are drawn anew

void Player_Pet::Server_RespSuperPetExchange(MSG_RESP_SUPER_PET_EXCHANGE* message) {
    PetEvolutionFrame* evolution = PetEvolutionFrame::m_pThis;
    // An evolution by one key closes its screen and shows the gains on another; a single one is
    // shown where it was started.
    if (!message->result && evolution->IsOneKeyRequest()) {
        evolution->Close(false);
        PetEvolutionGetFrame::m_pThis->Show(message);
    } else if (!message->result) {
        evolution->RespSuperPetExchange(message);
    }
    // Runs after a failure too.
    StepManager::m_pThis->checkStep(true);
}

void Player_Pet::Server_RespSuperPetRefreshAttr(MSG_RESP_SUPER_PET_REFRESH_ATTR* message) {
    constexpr u16 Refreshed = 22;
    if (message->result) return;
    NC::Notify(HeroChanged, true);
    NC::Notify(HeroEffectTold, Refreshed);
}

// ---- the album and the contract

void Player_Pet::Server_ResPetAlbum(MSG_RESP_PET_UPGRADE_ALBUM* message) {
    // Changes just the level inside the shared record. The event follows even after a failure.
    if (!message->result) m_gashapon.album = message->level;
    NC::Notify(PetAlbumChanged);
}

void Player_Pet::Server_RespPetUpgradeContract(MSG_RESP_PET_UPGRADE_CONTRACT* message) {
    if (message->result) return;
    GetPetGashaponInfo();
    m_gashapon.contract = message->level;
    // True marks an upgrade that has just happened; the full record announces the contract with
    // false.
    NC::Notify(PetContractChanged, true);
}
