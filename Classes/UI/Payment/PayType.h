// The texts and the action of each purchase in the game. A feature lists its purchases beside its screens:
//   static const PayTypes s_payments({
//       {PayAlert_UpgradeBuilding, {.parameters = 2, .pay = [](auto& order) { ... }}},
//   });
#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Tools/FormatText.h"

class BaseFrame;

enum E_PayAlertType : int {
    PayAlert_CreateBuilding = 1,
    PayAlert_UpgradeBuilding = 2,
    PayAlert_RemoveBuilding = 3,
    PayAlert_EvolveBuilding = 4,
    PayAlert_BuySpell = 5,
    PayAlert_UpgradeSpell = 6,
    PayAlert_TrainSoldier = 7,
    PayAlert_UpgradeSoldier = 8,
    PayAlert_AddBuildingQueue = 9,
    PayAlert_SpeedUpBuilding = 10,
    PayAlert_SpeedUpSoldier = 11,
    PayAlert_SpeedUpSoldierUpgrade = 12,
    PayAlert_SpeedUpSpell = 13,
    PayAlert_AddHeroPlaces = 14,
    PayAlert_FillStorage = 15,
    PayAlert_Protection = 16,
    PayAlert_AddDungeonEntries = 17,
    PayAlert_UpgradeWalls = 18,
    PayAlert_RefreshTalent = 19,
    PayAlert_HeroForClips = 20,
    PayAlert_AttackPlayer = 21,
    PayAlert_AttackNextPlayer = 22,
    PayAlert_ReviveHero = 23,
    PayAlert_PresentClips = 24,
    PayAlert_PresentItems = 25,
    PayAlert_PresentCredit = 26,
    PayAlert_FoundAlliance = 27,
    PayAlert_AllianceBanner = 28,
    PayAlert_OtherRacers = 29,
    PayAlert_InviteToAlliance = 30,
    PayAlert_FinishTask = 31,
    PayAlert_RefreshTasks = 32,
    PayAlert_DonateResource = 33,
    PayAlert_OpenTaskReward = 34,
    PayAlert_DrawItem = 35,
    PayAlert_RefreshItemShop = 36,
    PayAlert_AddBagPlaces = 37,
    PayAlert_SnatchOnSandTable = 38,
    PayAlert_AddSandTableEnergy = 39,
    PayAlert_SupplySpells = 40,
    PayAlert_OpenSandTableChest = 41,
    PayAlert_BuyOnSandTable = 42,
    PayAlert_AttackSandTableBoss = 43,
    PayAlert_PromoteHero = 44,
    PayAlert_SweepStage = 45,
    PayAlert_Summon = 46,
    PayAlert_SummonCard = 47,  // the hero comes as a card
    PayAlert_SummonTen = 48,
    PayAlert_SummonTenCards = 49,
    PayAlert_SummonForHonour = 50,
    PayAlert_SummonCardForHonour = 51,
    PayAlert_BuyGift = 52,
    PayAlert_RaisePet = 53,
    PayAlert_OpenPetEgg = 54,
    PayAlert_UpgradeInAlliance = 55,
    PayAlert_AllianceBuff = 56,
    PayAlert_AddChampionshipEntries = 57,
    PayAlert_ReviveChampion = 58,
    PayAlert_RefineLocked = 59,  // paid with merit, except the locks
    PayAlert_Refine = 60,
    PayAlert_RefineAndLock = 61,
    PayAlert_RefineTop = 62,
    PayAlert_BuySlotMachineCoins = 64,
    PayAlert_RaiseFate = 65,
    PayAlert_TurnCard = 66,  // a card after a battle against other players
    PayAlert_DoubleGoblinHut = 67,
    PayAlert_ResetSoulArms = 68,
    PayAlert_DigTreasure = 69,
    PayAlert_RecoverResources = 70,
    PayAlert_RefreshLoveDial = 71,
    PayAlert_BuyNobilityGift = 72,
    PayAlert_BuyHeroCoins = 73,
    PayAlert_BuyLimitedPack = 74,
    PayAlert_BuyLimitedPackAgain = 75,
    PayAlert_RefreshTalentAgain = 76,
    PayAlert_ResetSoulArmsAgain = 77,
    PayAlert_SummonFull = 78,  // asked when the reputation from the draw would be lost
    PayAlert_SummonCardFull = 79,
    PayAlert_SummonTenFull = 80,
    PayAlert_SummonTenCardsFull = 81,
    PayAlert_UpgradeProtector = 82,
    PayAlert_BuyInLuckMall = 83,
    PayAlert_RefreshTrial = 84,
    PayAlert_SummonLottery = 86,
    PayAlert_SummonLotteryCards = 87,
    PayAlert_SummonLotteryFull = 88,
    PayAlert_SummonLotteryCardsFull = 89,
    PayAlert_SummonLotteryBonus = 90,  // the draw brings an extra reward
    PayAlert_SummonLotteryCardsBonus = 91,
    PayAlert_AddCampBossEntries = 92,
    PayAlert_RefreshCampBoss = 93,
    PayAlert_ChangeAllianceHero = 94,
    PayAlert_TrainLostSoldiers = 95,
    PayAlert_FinishAllSoldiers = 96,
    PayAlert_RefinePet = 97,
    PayAlert_BuyPrivilege = 98,
    PayAlert_FinishQuickly = 100,
    PayAlert_BuyEventGoods = 101,
    PayAlert_RefreshWishTree = 102,
    PayAlert_PickWishTree = 103,
    PayAlert_AddRedChallenge = 104,
    PayAlert_RefreshRedChallenge = 105,
    PayAlert_BuyOffer = 106,
    PayAlert_GainTargetTask = 107,
    PayAlert_BuyInfiniteGift = 108,
    PayAlert_LightCampStar = 109,
    PayAlert_Inscribe = 110,
    PayAlert_UpgradeTeamBuilding = 111,
    PayAlert_RaiseEquipStar = 113,
    PayAlert_MakeEquip = 114,
    PayAlert_SpeedUpGoblin = 115,
    PayAlert_DoubleGoblin = 116,
    PayAlert_ApplyForPvp = 117,
    PayAlert_RefineEquip = 118,
    PayAlert_BuyTerritoryRespawns = 119,
    PayAlert_RespawnTerritoryHero = 120,
    PayAlert_CastEquip = 121,
    PayAlert_BuyWithDiamonds = 122,
    PayAlert_BuyChosen = 123,
    PayAlert_BuyTowerStrength = 124,
    PayAlert_BuyForgeBuilding = 125,
    PayAlert_BuyForgeWeapon = 126,
    PayAlert_ApplyForPowerWar = 127,
    PayAlert_DrawPetTalent = 128,
    PayAlert_CallEmergencyBoss = 129,
    PayAlert_TrainPetEggs = 130,
    PayAlert_BuyInDiceStore = 131,
    PayAlert_BuyEndlessSpell = 132,
    PayAlert_BuyUpgradePlan = 133,
    PayAlert_RaiseSandTableLevel = 134,
    PayAlert_BuyDragonPass = 135,
    PayAlert_BuyDragonGift = 136,
    PayAlert_BuyCornucopia = 137,
    PayAlert_BuyMiniGamePass = 138,
    PayAlert_BuyMiniGameGift = 139,
    PayAlert_BuyTogether = 140,
    PayAlert_BuyInRealm = 141,
    PayAlert_BargainInAlliance = 142,
};

struct T_PayOrder {
    std::vector<int> parameters;
    int amount = 0;               // the price, in the order's currency
    int credit = 0;               // the starlight to be paid
    bool isTicked = false;        // the player ticked "don't ask again"
    BaseFrame* caller = nullptr;  // the screen that asked; null: none
    bool showsCaller = false;     // the caller opens again afterwards

    int operator[](size_t i) const { return i < parameters.size() ? parameters[i] : 0; }
    void Stay() { showsCaller = false; }
    void Drop() { credit = 0, Stay(); }  // treats the order as not confirmed, so that no spent starlight is reported
};

// The price on the dialog's button.
struct T_ShownPrice {
    std::string text, icon;  // icon "": only the text is shown
    bool isLacking = false;  // the player has too little
    bool canConfirm = true;
};

enum E_PayTick : int {
    Tick_None = -1,
    Tick_Shared = 0,  // shared by all questions without a box of their own
};

struct T_PayType {
    using Message = std::function<std::string(const T_PayOrder&)>;
    int title = 0, text = 0;  // 0: the currency's own texts
    Message message = {};     // replaces `text`, unless the result is empty
    Message caption = {};     // replaces `title`
    Message countTip = {};    // a second line: how often this can still be bought
    int values = -1;          // above -1: the texts only hold for orders with exactly this number of parameters
    // The texts and the tick hold for this currency. 0: starlight, diamonds and the city's resources.
    E_PayInfoType paidWith = {};
    void (*price)(const T_PayOrder&, T_ShownPrice&) = nullptr;  // changes the price on the button
    int parameters = 0;                                         // orders with fewer parameters do nothing
    bool alwaysAsks = false;                                    // asks even if the price is 0
    bool offersTick = false;        // shows the box "don't ask again", whose tick `pay` has to remember
    bool (*isSettled)() = nullptr;  // true: the player told `pay` not to ask again
    int tick = Tick_None;           // the box that the dialog itself remembers; types with the same number share it
    // true: the action needs a builder. If all are busy, one is freed for starlight first.
    bool (*needsBuilder)(const T_PayOrder&) = nullptr;
    int privilege = 0;              // above 0: this privilege lowers the price, and the dialog tells where to buy it
    int video = 0;                  // above 0: a rewarded video of this scene can replace the payment
    int (*videosLeft)() = nullptr;  // videos left today; null: no limit
    bool checksCredit = false;      // `pay` itself checks whether the player has enough
    int waits = -1;                 // index of the parameter with the seconds until the player can confirm
    std::function<void(T_PayOrder&)> pay = {};
    bool tellsCaller = false;  // the caller acts itself, once GetReturnValue() is 1
    bool callsBack = false;    // the paid action is the dialog's callback, which is dropped if the player refuses
    bool showsCaller = false;  // the caller opens again
    void (*back)(const T_PayOrder&) = nullptr;  // called instead of opening the caller again
};

// A text with values of the order: PriceInCredit, or the index of a parameter.
constexpr int PriceInCredit = -1;
T_PayType::Message SayOfOrder(int text, auto... values) {
    return [=](const T_PayOrder& order) {
        const auto get = [&](int value) { return value == PriceInCredit ? order.credit : order[size_t(value)]; };
        return FormatText(GetTextInfo(text), {get(values)...});
    };
}

// A text with the number of purchases so far and their limit, which are the first two parameters.
T_PayType::Message SayCount(int text);

// False: the player has too little, and is told where to get more.
bool HasDiamonds(int price);
bool HasCredit(int price);

class PayTypes {
  public:
    PayTypes(std::initializer_list<std::pair<E_PayAlertType, T_PayType>> types);
    static const T_PayType& Get(E_PayAlertType type);
};
