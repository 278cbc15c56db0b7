// The content of the shop: its classes, the goods of each type, and the looks of the city.
#pragma once
#include "xml/XmlRow.h"

enum E_SHOPTYPE : int {
    Shop_Any = 0,  // opens the type of a building that can be built now
    Shop_Buildings = 1,
    Shop_Diamonds = 4,
    Shop_Protection = 5,
    Shop_SceneSkins = 7,
    Shop_Resources = 8,
    Shop_Cash = 9,
    Shop_CreditPacks = 17,
};

// A class of the list on the left; its types are the tabs.
struct T_PayDataClassify {
    i16 ID = xml("ID");
    i32 TextId = xml("TextId");
    u8 Img = xml("Img");
    std::vector<i32> TyepList = xml("TyepList").pieces();
};

enum E_PayKind : i32 { Pay_Nothing = 0, Pay_WithCredit = 3, Pay_WithMoney = 4, Pay_CreditPack = 10 };

struct T_PayData {
    std::string Icon = xml("Icon");
    i32 NameId2 = xml("NameId2");
    i32 TextId = xml("TextId");
    E_PayKind payKind = Pay_Nothing;
    i32 goods = 0;  // 1 money, 2 crystal, 3 starlight, 5 and 6 packs, 100 a queue for builders
    bool isOnce = false;
    i32 goodId = 0;  // id of the store's product, or of the pack
    float price = 0, amount = 0;
};

struct T_ShopData {
    i32 Type = xml("Type");
    i32 NameId = xml("NameId", -1);
    std::string Img1 = xml("Img1");
    std::vector<i32> IdList = {};  // ids of buildings, sold besides PayList
    std::vector<T_PayData> PayList = {};
};

struct T_SceneSkinData {
    i32 SkinId = xml("SkinId");
    i32 SkinNameText = xml("SkinNameText");
    i32 TipText = xml("TipText");
    i32 SkinMusicPos = xml("SkinMusicPos", 1);
    bool SkinHaved = int(xml("SkinHaved")) == 1;
    bool SkinFree = int(xml("SkinFree")) == 1;
    std::array<i32, 3> SkinPrice = xml("SkinPrice");
    std::array<i32, 3> SkinTimes = xml("SkinTimes");
    std::string Icon = xml("Icon");
};

struct ShopConfig {
    std::map<i16, T_PayDataClassify> classes;
    std::map<i32, T_ShopData> types;
    std::map<i32, T_SceneSkinData> sceneSkins;

    static const ShopConfig& Get();  // empty while the file is missing
    static void Refresh();           // call when the store's products have changed: Get reads the file again
};
