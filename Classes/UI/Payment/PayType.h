// What each action that is paid for says and does. A feature lists its own beside its screens:
//   static const PayTypes s_payments({
//       {PayAlert_UpgradeBuilding, {.parameters = 2, .pay = [](auto& order) { ... }}},
//   });
#pragma once
#include "Classes/Logic/PayInfo.h"

enum E_PayAlertType : int {
    PayAlert_CreateBuilding = 1,
    PayAlert_UpgradeBuilding = 2,
    PayAlert_RemoveBuilding = 3,
    PayAlert_EvolveBuilding = 4,
    PayAlert_BuySpell = 5,
    PayAlert_UpgradeSpell = 6,
    PayAlert_TrainSoldier = 7,
    PayAlert_AddBuildingQueue = 9,
    PayAlert_SpeedUpBuilding = 10,
    PayAlert_SpeedUpSoldier = 11,
    PayAlert_SpeedUpSoldierUpgrade = 12,
    PayAlert_SpeedUpSpell = 13,
    PayAlert_FillStorage = 15,
    PayAlert_Protection = 16,
    PayAlert_UpgradeWalls = 18,
    PayAlert_ReviveHero = 23,
    PayAlert_SupplySpells = 40,
    PayAlert_TrainLostSoldiers = 95,
};

struct T_PayOrder {
    std::vector<int> parameters;
    int credit = 0;         // the premium currency that is paid
    bool isTicked = false;  // not to be asked again

    int operator[](size_t i) const { return i < parameters.size() ? parameters[i] : 0; }
};

struct T_PayType {
    int title = 0, text = 0;                                     // 0: those of what it is paid with
    std::function<std::string(const T_PayOrder&)> message = {};  // in place of `text`
    int parameters = 0;                                          // with fewer nothing happens
    bool alwaysAsks = false;                                     // also when it costs nothing
    bool offersTick = false;  // not to be asked again; what that means is up to `pay`
    int group = 0;            // above 0: the dialog itself minds the tick, which the types of a group share
    bool (*needsBuilder)(const T_PayOrder&) = nullptr;  // when all are busy, one is freed for credit first
    bool freesBuilder = false;                          // its texts are those of builders
    int privilege = 0;  // above 0: this one makes it cheaper, and the dialog tells where it is to be had
    int video = 0;      // above 0: a rewarded video of this scene does as well
    int waits = -1;     // the parameter that tells for how many seconds it can't be confirmed yet
    std::function<void(const T_PayOrder&)> pay = {};
    bool showsCaller = false;  // the screen that asked comes back
};

class PayTypes {  // a row that can be paid for replaces one that only has texts
  public:
    PayTypes(std::initializer_list<std::pair<E_PayAlertType, T_PayType>> types);
    static const T_PayType& Get(E_PayAlertType type);
};
