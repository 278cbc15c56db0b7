/*
 * Carries out what the buttons of a chosen building ask for. DoBuildingAction is the way in: it
 * sends each button either straight to a screen or to one of the helpers above it. The helpers
 * check first, for instance an open feature, a full store or a missing resource, and then open a
 * screen, ask for payment or send a request. Nothing is stored here between calls; player, scene
 * and building are read anew each time. GetWallUpgrade can also be called from elsewhere, and
 * Upgrade relies on it for a group of walls.
 */
#include "Classes/UI/Main/BuildingActions.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewCreateFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewRecommendFrame.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"
#include "Classes/UI/Arena/LeagueNewFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Building/BuildEvolutionFrame.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Building/NpcAlertFrame.h"
#include "Classes/UI/Building/PropRoomFrame.h"
#include "Classes/UI/Building/SayMissing.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/FateDice/PandoraChangeFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayFrame.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Hero/HeroNewSiteQuickFrame.h"
#include "Classes/UI/Hero/HeroNewTotemFrame.h"
#include "Classes/UI/Hero/HeroNewTowerFrame.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "Classes/UI/HeroCamp/ProtectorEnterFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/PlayerMoneyFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Pet/HeroNewPetAdditionFrame.h"
#include "Classes/UI/Pet/PetEvolutionFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "Classes/UI/Soldier/BarracksAllFrame.h"
#include "Classes/UI/Soldier/BarracksFrame.h"
#include "platform/Track.h"

// A closed feature ends the callers' action without any further step.
static bool Needs(GameFeatureType feature) { return Player_Power::m_pThis->CheckFeatureOpen(feature); }

// This building's `stored` holds a hero's id, whereas Collect reads the same field as an amount in
// a mine. It therefore suits only buildings that have a hero posted, and the hero may be missing.
static Hero* PostedHero(Building* building) { return GetMainPlayer()->GetHeroById(int(building->stored)); }

// ---- upgrades and jobs

WallUpgrade GetWallUpgrade() {
    Player* player = my<Player>();
    WallUpgrade upgrade;
    for (Building* wall : GetSelfScene()->GetWallArray()) {
        // A wall at its highest level has no next entry and is left out of all the sums.
        const T_BuildLvlInfo* next = StaticDB::GetBuildLvlInfo(wall->baseId, wall->level + 1);
        if (!next || !player->CheckUpgradeBuilding(wall)) continue;
        const PayInfo price = player->GetPayInfoBuilding(wall->baseId, wall->level + 1);
        // amountOfAll also counts walls that still lack a required building, while `amount` and
        // `walls` cover those that can be upgraded now. Of three walls at 100 each, one of them
        // lacking something, amountOfAll is 300, amount is 200 and two ids are listed.
        upgrade.amountOfAll += price.amount;
        // One type is kept for the whole sum, so the amounts make sense only while all these walls
        // cost the same resource.
        upgrade.type = price.type;
        if (const BuildingLevel* missing = player->CheckBuildingDepend(next)) {
            // Keeps the first missing building, as the message names a single one.
            if (!upgrade.missing) upgrade.missing = missing;
            continue;
        }
        upgrade.walls.push_back(wall->id);
        upgrade.amount += price.amount;
    }
    return upgrade;
}

static void Upgrade(Building* building) {
    // Without a picked-up group it is about this one building and its own screen. With a group,
    // the building itself no longer matters and the scene's array of walls decides.
    if (!GetMainPlayer()->IsGroupPickedUp()) return BuildUpgradeFrame::m_pThis->Show(building, true);
    const WallUpgrade upgrade = GetWallUpgrade();
    // No wall is ready. The player is told why if a required building is missing; if the walls
    // were left out for other reasons, nothing is said here.
    if (upgrade.walls.empty()) {
        if (upgrade.missing) MsgInfoFrame::m_pThis->ShowMsg(SayMissing(*upgrade.missing));
        return;
    }
    // True means that something is lacking and the alert has taken over, with the ids of the walls
    // as its arguments. Sending the request as well would be premature.
    if (Player_Res::AlertSupplyWithItemToType({{upgrade.type, upgrade.amount}}, PayAlert_UpgradeWalls, upgrade.walls))
        return;
    // A message holds a limited number of walls.
    MSG_REQUEST_UPGRADEWALL request{};
    for (size_t i = 0; i < upgrade.walls.size(); ++i) {
        request.walls(u16(upgrade.walls[i]));
        // Goes on collecting until the message is full or the last wall is in. With room for 100,
        // 250 walls go out as 100, 100 and 50, and exactly 200 as two messages without an empty
        // third.
        if (request.count < request.Room && i + 1 < upgrade.walls.size()) continue;
        RequestUpgradeWall(request);
        // Starts with an empty message, or the walls just sent would go out again.
        request = {};
    }
}

static void FinishNow(Building* building) {
    // The price depends on the building's remaining job, so it is worked out at the tap.
    const int price = my<Player_Wealth>()->BuildingTimeExchange(building);
    // If payments are to be confirmed, the payment screen asks first and gets the building's id to
    // act on. Otherwise the job is finished at once, provided the credit is enough.
    if (BuildUpgradeAddTimeFrame::m_bPayConfirm)
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_SpeedUpBuilding, {building->id}, nullptr, true);
    else if (HasCredit(price))
        my<Player_Building>()->SpeedBuilding(building->id);
}

static void Remove(Building* building) {
    const u8 type = building->info->Type;
    // These two types need a confirmation but no price, so they leave before any cost is looked
    // up.
    if (type == BuildingType_Destroyable || type == BuildingType_Trap)
        return AlertFrame::m_pThis->Show(Alert_RemoveBuilding, {building->id, building->baseId});
    // Of the remaining types only obstacles can be removed, and their time and price need the
    // level's data.
    if (type != BuildingType_Obstacle || !building->levelInfo) return;
    u32 time = u32(building->levelInfo->Upgrade_Time);
    // The city's privilege for building time applies to the removal too, except for the homes of
    // an alliance.
    if (!StaticDB::IsConsortiaHomes(type, building->info->SubType))
        time = StaticDB::GetPrivilegeValue(Privileges_OfCity, Privilege_BuildTime, time);
    // Both the alert for missing resources and the payment get the same building and time, so
    // either can carry out the removal.
    const std::vector<i32> arguments{building->id, i32(time)};
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(building->baseId, building->level);
    const E_PayInfoType resource = price.type == Pay_Crystal ? Pay_Crystal : Pay_Money;
    // The payment is offered only if nothing is lacking; otherwise two dialogs would ask about the
    // same removal.
    if (!Player_Res::AlertSupplyWithItemToType({{resource, price.amount}}, PayAlert_RemoveBuilding, arguments))
        PayAlertFrame::m_pThis->DoPay(price.type, price.amount, PayAlert_RemoveBuilding, arguments, nullptr, true);
}

static void Collect(Building* building) {
    // The goblin hut has no amount to gain; its goblin is met on a screen of its own.
    if (building->info->Type == BuildingType_GoblinHut)
        return NpcAlertFrame::m_pThis->Show(NpcAlert_Receive, GetMainPlayer()->GetGoblinFromBuilding(building->id));
    // Two kinds of mine remain, and the first test also decides which resource is gained. Any
    // other building is ignored.
    const bool isOfMoney = building->Is(Building_MoneyMine);
    if (!isOfMoney && !building->Is(Building_CrystalMine)) return;
    // The first refusal ends the check, so an empty mine is reported as empty even if the stores
    // are full as well. The 1 asks whether a single unit more would still fit.
    if (Refuse(building->stored < 1, Phrase::NothingYet) ||
        Refuse(IsPlayerResFull(isOfMoney ? ResourceType::Money : ResourceType::Crystal, 1), Phrase::StoresFull))
        return;
    GetMainPlayer()->GainresBuilding(building, false);
    // Comes after the gain, so that the buttons are renewed with the mine's new state.
    NC::Notify(BuildingButtonsChanged, false);
}

static void ReviveHero(Building* building) {
    const Hero* hero = PostedHero(building);
    // Offered only while the hero is still waiting to be revived. The price comes from the tables
    // and doesn't depend on the time that is left.
    if (hero && hero->reviveTime > 0)
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, StaticDB::GetHeroRevivCash(), PayAlert_ReviveHero, {hero->id},
                                      nullptr, true);
}

// ---- screens

static void OpenRacing() {
    // The name is checked first, and the feature isn't asked about until that check has passed.
    if (!my<Player_Wealth>()->CheckName() || !Needs(Feature_Ladder)) return;
    // While races are on, the screen is reached through a request; at other times a tip is shown
    // instead.
    if (my<Player_Racing>()->CheckRacingTime(false)) return RacingNewFrame::m_pThis->DoRequest();
    AlertFrame::m_pThis->Show(Alert_RacingTip, true);
}

static void OpenOwnScreen(Building* building) {
    // The subtypes below are those of city buildings, so the type has to be settled before the
    // subtype is compared.
    if (building->info->Type != BuildingType_City) return;
    switch (building->info->SubType) {
        case Building_HeroAltar:
            return HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes);
        case Building_Barracks:
            return BarracksFrame::m_pThis->Show(building->id);
        case Building_Racing:
            return OpenRacing();
        case Building_PropRoom:
            return PropRoomFrame::m_pThis->Show(building);
        case Building_HeroPost:
            return HeroNewSiteFrame::m_pThis->Show(building, true);
        case Building_TrainingCamp:
            return HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Soldiers);
        case Building_PropsHouse:
            return ItemEntranceFrame::m_pThis->Show(ItemEntrance_Bag, false);
        case Building_PetHouse:
            return HeroEntranceFrame::m_pThis->Show(Entrance_Pets, Train_Heroes);
        case Building_Smithy:
            return EquipStorageFrame::m_pThis->Show(EquipStorage_Equipment, true);
        case Building_Pandora:
            return PandoraPrayFrame::m_pThis->Show();
        // Other city buildings have no screen of their own, and the tap does nothing.
        default:
            return;
    }
}

static void OpenChampionship() {
    // Two separate conditions: the player must have the feature, and the event must be going on.
    // Only the second has its message here.
    if (!Needs(Feature_Championship)) return;
    if (!Refuse(!IsFunctionOpen(Function_Championship), Phrase::NothingGoesOn))
        HeroChampionshipFrame::m_pThis->Show(true);
}

static void FoundAlliance() {
    // The waiting time before joining an alliance also holds back founding one, and the player is
    // told so instead of seeing the form.
    if (my<Player_Timers>()->GetTimers().consortiaJoin > 0) return MsgInfoFrame::m_pThis->ShowMsgWithTextID(36039);
    ConsortiaNewCreateFrame::m_pThis->Show(true);
}

static void EnterAllianceDomain() {
    my<Player_Consortia>()->GoToConsortiaDomain();
    NC::Notify(Track::AllianceCityTouched);
}

// Each case returns directly, so none can fall through into the next. There is no default, and a
// function without a case does nothing.
void DoBuildingAction(E_BtnFuncType function, Building* building) {
    Player* player = my<Player>();
    switch (function) {
        case Btn_Info:
            return BuildUpgradeFrame::m_pThis->Show(building, false);
        case Btn_Upgrade:
            return Upgrade(building);
        case Btn_FinishNow:
            return FinishNow(building);
        case Btn_SpeedUp:
            return BuildUpgradeAddTimeFrame::m_pThis->ShowBuilding(building);
        case Btn_Remove:
            return Remove(building);
        case Btn_Cancel:
            return AlertFrame::m_pThis->Show(Alert_CancelBuilding, {building->id});
        case Btn_Open:
            return OpenOwnScreen(building);
        case Btn_Evolve:
            return BuildEvolutionFrame::m_pThis->Show(building);
        case Btn_SelectWalls:
            return GetSelfScene()->SelectAllWall();
        case Btn_RotateWalls:
            // The cast drops a result, since a void function can't return a value; the other casts
            // to void below do the same.
            return void(GetSelfScene()->RotateSelected());
        case Btn_Collect:
            return Collect(building);
        case Btn_ReviveHero:
            return ReviveHero(building);
        case Btn_HeroTower:
            return HeroNewTowerFrame::m_pThis->Show(building, true);
        case Btn_Alliance:
            return ConsortiaNewMainFrame::m_pThis->Show();
        case Btn_AllianceDomain:
            return EnterAllianceDomain();
        case Btn_AllianceBattles:
            return BattleEntraceFrame::m_pThis->Show(EntraceTab_Alliance, false);
        case Btn_RecruitHero:
            return HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit);
        case Btn_League:
            // Both branches of the conditional have to be void, hence the empty void() for a
            // closed feature.
            return Needs(Feature_League) ? LeagueNewFrame::m_pThis->Show() : void();
        case Btn_ItemShop:
            return ItemEntranceFrame::m_pThis->Show(ItemEntrance_Shop, false);
        case Btn_HeroTalent:
            // This screen needs a hero to show, and a building has none to offer, so the player's
            // first one is taken.
            return Needs(Feature_Runes)
                       ? HeroMainFrame::m_pThis->Show(player->GetFirstHero(), Refresh_Rune, MainTab_Basics)
                       : void();
        case Btn_SpellSupply:
            return PropRoomFrame::m_pThis->FastMagicSupply();
        case Btn_BestOfThree:
            return void(my<Player_Best3>()->GoToBest3Racing());
        case Btn_HeroTotem:
            return HeroNewTotemFrame::m_pThis->Show(building, true);
        case Btn_PetHatchery:
            return PetHatcheryFrame::m_pThis->Show();
        case Btn_PetBonus:
            return HeroNewPetAdditionFrame::m_pThis->Show(HeroNewPetAdditionFrame::Tab_Album);
        case Btn_PetEvolution:
            return PetEvolutionFrame::m_pThis->Show();
        case Btn_Championship:
            return OpenChampionship();
        case Btn_Money:
            return PlayerMoneyFrame::m_pThis->Show(true);
        case Btn_SoulArmsResources:
            return HeroSoulArmsFrame::m_pThis->ShowResOnly(true);
        case Btn_SoulArms:
            return HeroEntranceFrame::m_pThis->Show(Entrance_SoulArms, Train_Heroes);
        case Btn_PostQuickly:
            return HeroNewSiteQuickFrame::m_pThis->Show(PostedHero(building), true);
        case Btn_Smelt:
            return ItemEntranceFrame::m_pThis->Show(ItemEntrance_Runes, false);
        case Btn_HeroCamp:
            return HeroCampFrame::m_pThis->Show();
        case Btn_CampHeroes:
            return Needs(Feature_Fates) ? HeroEntranceFrame::m_pThis->Show(Entrance_Fate, Train_Heroes) : void();
        case Btn_Protectors:
            return ProtectorEnterFrame::m_pThis->Show(true);
        case Btn_AllBarracks:
            return BarracksAllFrame::m_pThis->Show(building->id);
        case Btn_HeroTraining:
            // HeroEntranceFrame serves many buttons. The entrance says what the chosen hero is
            // wanted for and the second argument what is listed, so this case differs from the
            // training camp's own screen by Train_Heroes alone.
            return Needs(Feature_HeroTraining) ? HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Heroes)
                                               : void();
        case Btn_EquipExtras:
            return EquipExtraFrame::m_pThis->Show();
        case Btn_JoinAlliance:
            return ConsortiaNewRecommendFrame::m_pThis->Show(1, true);
        case Btn_FoundAlliance:
            return FoundAlliance();
        case Btn_HeroSynthesis:
            // Uses the training entrance as well, but lists pet eggs and asks for no feature.
            return HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_PetEggs);
        case Btn_PandoraStore:
            return PandoraStoreFrame::m_pThis->Show(PandoraStore_Diamonds);
        case Btn_PandoraExchange:
            return PandoraChangeFrame::m_pThis->Show(true);
        case Btn_Codex:
            return ManualFrane::m_pThis->Show(Manual_BuildSkins, -1, false, -1);
        case Btn_Relics:
            // This button and the lottery below depend on the same feature, so they open up
            // together.
            return Needs(Feature_Relics) ? HeroEntranceFrame::m_pThis->Show(Entrance_Relics, Train_Heroes) : void();
        case Btn_RelicLottery:
            return Needs(Feature_Relics) ? HolyLotteryFrame::m_pThis->Show() : void();
        case Btn_PowerTrial:
            return void(my<Player_PT>()->GoToPT());
        case Btn_Fund:
            return player->DoRequestGiftTaskInfo(0);
    }
}
