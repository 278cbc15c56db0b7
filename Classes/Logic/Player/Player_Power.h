#pragma once
#include "Classes/Logic/Game/Features.h"
#include "Classes/Logic/Tools/Single.h"

struct T_GameFeature;
struct T_NobilityGiftPackage;
union MSG_RESP_BUYNOBILITYGIFT;

// The battle power and city-centre level that open features and screens, and the nobility gifts that the player bought.
class Player_Power {
  public:
    static inline Single<Player_Power> m_pThis;
    Player_Power();

    bool IsFeatureOpen(GameFeatureType feature);
    bool CheckFeatureOpen(GameFeatureType feature);  // false: the player was told what is needed
    int GetFeatureOpenBattlePower(GameFeatureType feature);
    void SetFeatureOpenBattlePower(GameFeatureType feature, int power);
    void initFeatureOpenConfig();

    struct UILimit {
        int power;
        u16 level;  // the city centre's level
    };
    bool CheckFeatureUIOpen(GameFeatureUIType screen, bool showTip);
    const UILimit* GetFeatureUILimit(GameFeatureUIType screen) const;
    void SetFeatureUILimit(GameFeatureUIType screen, int power, u16 level);

    // level: the rank of nobility that brings the feature or the gift
    void AddGameFeatureFromDB(int level, const T_GameFeature& feature);
    void AddNobilityGiftPackageFromDB(int level, const T_NobilityGiftPackage& gift);
    const std::vector<T_GameFeature>* GetGameFeatures(int level) const;
    const T_NobilityGiftPackage* GetNobilityGift(int level) const;

    void SetNobilityGiftFlag(i64 first, i64 second);
    bool IsNobilityGiftPurchased(int id) const;
    // highest, lowest: among gifts that can still be bought.
    bool NobilityGiftPurchased(int* highest, int* lowest) const;
    void Server_RespBuyNobilityGift(MSG_RESP_BUYNOBILITYGIFT* message);
    void Clear() { m_purchased = {}; }
    void UpdatePlayerPower();

  private:
    bool m_configLoaded = false;
    std::array<u64, 2> m_purchased{};  // the bought gifts: bit id + 1, counted through both numbers
    std::map<int, std::vector<T_GameFeature>> m_features;
    std::map<int, T_NobilityGiftPackage> m_gifts;
    std::map<GameFeatureType, int> m_thresholds;
    std::map<GameFeatureUIType, UILimit> m_limits;
};
