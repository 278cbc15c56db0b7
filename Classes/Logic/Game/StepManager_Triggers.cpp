// What the player has reached opens stories about it. They wait until the player is free.
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Battle/InterludeBattleFrame.h"
#include "Classes/UI/Battle/InterludeCloudFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/OnlineAwardFrame.h"

static bool isOpen(GameFeatureType feature) { return Player_Power::m_pThis->IsFeatureOpen(feature); }

// Queues instead of beginning: an unfinished story goes to PushGuideDelayCheck, a finished one is
// dropped. So UpdatePlayerPower can offer the same stories at each call without looking at the
// progress itself.
void StepManager::_offer(E_Guide story) {
    if (!IsGuideFinish(story)) PushGuideDelayCheck(story);
}

// ---- tours of features that open with the battle power

constexpr std::pair<GameFeatureType, E_Guide> Features[] = {
    {Feature_Ladder, Guide_Racing},         {Feature_CityDefence, Guide_DefensiveBattle},
    {Feature_HeroTrial, Guide_HeroBattle},  {Feature_SandTable, Guide_SandTable},
    {Feature_League, Guide_League},         {Feature_TeamDungeon, Guide_TeamDungeon},
    {Feature_WorldBosses, Guide_WorldBoss}, {Feature_Fates, Guide_HeroFate},
    {Feature_TopRace, Guide_BattlePass},    {Feature_BestOfThree, Guide_Best3Start}};
// Kept apart from Features because UpdatePlayerPower offers these after Guide_Tower and
// Guide_SpeedUp; merging the tables would change the order of the offers.
constexpr std::pair<GameFeatureType, E_Guide> Later[] = {{Feature_Relics, Guide_HolyRelic},
                                                         {Feature_GuildWar, Guide_GuildBorder},
                                                         {Feature_FateDice, Guide_Pandora},
                                                         {Feature_HeroCamp, Guide_BuildingCamp}};

// Tries the waiting stories once the player is free. Each early return leaves m_delayed as it is,
// so a later call can try the same stories again.
void StepManager::checkDelayStep() {
    // The states in which a waiting story may begin; in another state it goes on waiting.
    constexpr std::array Cities{State_HomeCity, State_AllianceDomain, State_GuildWarWorld, State_NationsWorld,
                                State_NewTowerDefence};
    if (!GetMainPlayer()->IsLogined() || m_pausing || _isOff() || ExitFrame::m_pThis.Shown() || IsGuide()) return;
    const bool isBusy = FrameManager::m_pThis->IsShowPop() || my<Player_Attack>()->GetAttackMode() ||
                        InterludeFrame::m_pThis.Shown() || InterludeBattleFrame::m_pThis.Shown() ||
                        InterludeCloudFrame::m_pThis.Shown() || BattleReportFrame::m_pThis.Shown() ||
                        FrameManager::m_pThis->GetFrameIndex(ActivityExNewFrame::m_pThis) != -1;
    if (isBusy || !std::ranges::count(Cities, GameLogic::m_pThis->GetState())) return;
    // _beginFirst takes its list by value, so m_delayed may change while the candidates are tried.
    _beginFirst(m_delayed);
}

// Offers what the present power has opened and begins nothing itself; unlike BuildCompleted, it
// ends without a call of checkStep.
void StepManager::UpdatePlayerPower() {
    // The limit is inclusive: at a power of 10000 Guide_SpeedUp is still offered, at 10001 it no
    // longer is.
    constexpr u32 KnowsToHurry = 10000;
    if (_isOff()) return;
    for (const auto& [feature, story] : Features)
        if (isOpen(feature)) _offer(story);
    // The championship has no entry in either table: once it is open, its information is requested
    // here and no story is offered.
    if (isOpen(Feature_Championship)) RequestHeroChampionshipInfo();
    _offer(Guide_Tower);
    if (GetMainPlayer()->GetBattlePower() <= KnowsToHurry) _offer(Guide_SpeedUp);
    for (const auto& [feature, story] : Later)
        if (isOpen(feature)) _offer(story);
}

void StepManager::EndlessGuideCheck() {
    if (isOpen(Feature_Towers)) _offer(Guide_Endless);
}

// Returns the bits of spells that were announced.
static BigNumber announceSpells(const StepManager& guide, int roomLevel) {
    // Pairs of a progress bit and a spell id. These bits are tested directly, without an E_Guide
    // value.
    constexpr std::pair<int, int> Spells[] = {{15, 3}, {16, 6}, {17, 8}};
    BigNumber announced;
    for (const auto& [bit, spell] : Spells) {
        const T_MagicInfo* magic = StaticDB::GetMagicInfo(spell);
        // The null test must come first, since BuildLevel is read through the pointer. A spell
        // that needs a higher room keeps its bit unset and is looked at again after the next
        // upgrade.
        if (!magic || magic->BuildLevel > roomLevel || guide.IsGuideFinish(BigNumber::Bit(bit))) continue;
        // The guide is const here, so the bits are only gathered: if spells 3 and 6 are announced,
        // the caller gets bits 15 and 16 to store.
        announced |= BigNumber::Bit(bit);
        NC::Notify(SpellUnlocked, u32(spell));
    }
    return announced;
}

// A quiet completion still queues stories, announces spells and sends progress; it only leaves out
// the check at the end.
void StepManager::BuildCompleted(Building* building, bool quiet) {
    if (!building || _isOff()) return;
    Player* player = my<Player>();
    const auto has = [&](int base) { return player->GetBuildingByBaseId(u16(base)); };
    const auto offerNow = [this](E_Guide story) {  // the award's window would hold the story up
        // The award's window is closed only for a story that is still to be told; otherwise it
        // stays open.
        OnlineAwardFrame* award = OnlineAwardFrame::m_pThis.Shown();
        if (award && !IsGuideFinish(story)) award->Close(false);
        _offer(story);
    };
    switch (building->baseId) {
        case Base_City:
            // The comma makes one statement of both offers, so the condition governs both.
            if (building->level >= 6 && !has(Base_AllianceHall) && !IsGuideFinish(Guide_BuildingConsortia))
                _offer(Guide_BuildingConsortia), _offer(Guide_JoinConsortia);
            // These tests are independent and use >=, so one completion can offer several stories:
            // a city of level 16 with neither building gets both the pet and the totem story.
            if (building->level >= 12 && !has(Base_PetHouse)) _offer(Guide_BuildingPet);
            if (building->level >= 16 && !has(Base_Totem)) _offer(Guide_BuildingTotem);
            // Offered only while the building queue has room, that is, while its number is below
            // its maximum.
            if (building->level >= 6 && !has(Base_Smithy) &&
                player->GetBuildingQueueMax() > player->GetBuildingQueueNum())
                offerNow(Guide_EquipBase);
            break;
        case Base_Tower:
            if (player->CheckChangeBuilding(building)) offerNow(Guide_TowerEvolution);
            break;
        case Base_Arena:
            offerNow(Guide_Racing);
            break;
        case Base_SpellRoom:
            // The story belongs to the first level alone, while the spells below are checked at
            // every level of the room.
            if (building->level == 1) _offer(Guide_Magic);
            // Without a new announcement nothing is sent. The bits must go into m_progress, or the
            // next upgrade would announce the same spells again.
            if (const BigNumber announced = announceSpells(*this, building->level)) {
                m_progress |= announced;
                RequesUpdateGuide(m_progress);
            }
            break;
        case Base_HeroSite:
            _offer(Guide_PutHeroOnSite);
            break;
        case Base_AllianceHall:
            // A member has nothing left to join, so the story is finished instead of offered.
            if (player->GetConsortiaMySelf()->IsIn())
                FinishGuide(Guide_JoinConsortia);
            else
                offerNow(Guide_JoinConsortia);
            break;
        case Base_Smithy:
            offerNow(Guide_EquipInfo);
            break;
        case Base_Well:
            _offer(Guide_PandoraPray);
            break;
        case Base_Totem:
            offerNow(Guide_HeroTotem);
            break;
        case Base_PetHouse:
            for (E_Guide story : {Guide_PetEgg, Guide_NewPet, Guide_SuperPet}) _offer(story);
            break;
        case Base_HeroCamp:
            for (E_Guide story : {Guide_CampDungeon, Guide_CampActive}) _offer(story);
            break;
    }
    // The offers above only queue their stories; this check gives them a chance at once. After a
    // quiet completion they wait for another check.
    if (!quiet) checkStep(true);
}
