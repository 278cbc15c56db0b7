#pragma once
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/PetHandler.h"

class D_Image;
class Hero;
struct T_HeroInfo;

enum E_PetHatchSlot : int { HatchSlot_Empty, HatchSlot_Hatching, HatchSlot_Waiting, HatchSlot_Hatched };

// The player's pets: eggs, the nest, the album and the contract. PlayerBase_Pet holds the pets themselves. Also all
// formulas for great pets.
class Player_Pet {
  public:
    static inline Single<Player_Pet> m_pThis;
    static constexpr int EggKinds = 3;
    void Clear();
    void Update(float seconds);
    void RefreshDailyData();

    // ---- eggs, of kinds 1 to 3
    const MSG_RESP_PET_GASHAPON_AND_EGG_INFO* GetPetGashaponInfo();  // asks the server as long as it hasn't told
    bool HasGashaponInfo() const { return m_gashapon.owner; }
    int GetGashaponDraws() { return GetPetGashaponInfo()->draws; }
    int GetPetEggNum(int kind);
    static int GetPetEggMaxNum(int kind);
    int GetPetEggRemainNum(int kind) { return std::max(GetPetEggMaxNum(kind) - GetPetEggNum(kind), 0); }
    int GetPetEggMinRemainNum();  // for eggs of any kind
    void AddPetEggs(u16 kind, int count);
    static std::string GetPetEggResourse(int kind);  // picture of the egg

    // ---- the nest
    const MSG_RESP_PET_EGG_HATCH_INFO& GetHatchInfo() const { return m_hatch; }
    bool IsHatchReady() const { return m_hasHatchInfo && !m_hatch.result; }
    float GetHatchLeft() const { return m_hatchLeft; }  // seconds left for the egg that is hatching
    E_PetHatchSlot GetHatchSlotStatus(int slot) const;
    int GetHatchTime(int kind);             // seconds for an egg that hasn't begun yet
    static int GetHatchPrice(int seconds);  // price for hatching the egg at once
    void MyRequestPetEggHatch(int kind);
    void MyRequestPetOpenEgg(int slot, int kind, int way);
    void MyRequestPetEggPublishSpeedHelp();
    int GetEggVideos() const { return m_eggVideos; }  // videos that can still open an egg today
    void SetEggVideos(int count) { m_eggVideos = count; }

    // ---- progress of a pet
    const T_PetAddLvl* GetCurPetAddLvl(E_PetAddInfo_ID id);  // null: the player lacks one of the entry's pets
    // True: the player has enough cards for the next level.
    static bool GetPetUpLvInfo(const Hero* pet, int& percent, std::string& text);
    static int GetPetMaxSkillLvl(const Hero* pet);  // the highest skill level at the pet's present level

    // ---- looks
    static bool IsSuperPet(const T_HeroInfo* info);
    static bool IsSuperPet(u16 pet);
    static int GetPetLogicType(u16 pet);  // 1: purple, 2: great, 3: both
    static std::string GetPetFrameFile(u16 pet);
    static void SetBigBkg(D_Image* image, u16 pet);
    static void SetHeroBkg(D_Image* image, u16 pet);
    static void SetPetTagImg(D_Image* image, u16 pet);
    static void SetPetHeaderBkg(D_Image* image, u16 pet);
    static void SetPetSmallHeaderBkg(D_Image* image, u16 pet);
    static int GetAttrTextID(int kind, bool full);

    // ---- attributes; `out` has seven places, unless said otherwise
    static int CalcSuperPetAttValue(int base, int growth, int level, int percent);
    static int GetUIAttAddValue(int growth, int level, int percent);  // the percentage's part of the value
    static bool CalcSuperPetAtt(u32* out, u16 pet, int level, int count, const SUPER_PET_ATTR_INFO& attributes,
                                bool withoutBase);
    static bool CalcSuperPetAtt(u32* out, const Hero* pet, bool withoutBase);
    static int GetHeroShare(int level);  // the percentage of a pet's attributes that its hero gets
    static bool CalcSuperPetAttrToHero(u32* out, const Hero* pet);
    static void GetPetContractAttr(u32* out, Hero* hero);  // out: four: attack, hit damage, accuracy, critical

    // ---- answers
    void Server_RespPetGashaponAndEggInfo(MSG_RESP_PET_GASHAPON_AND_EGG_INFO* message);
    void Server_RespPetGashapon(MSG_RESP_PET_GASHAPON* message);
    void Server_RespUpdatePetEggInfo(MSG_RESP_UPDATE_PETEGGINFO* message);
    void Server_RespPetOpenEgg(MSG_RESP_PET_OPEN_EGG* message);
    void Server_RespPetEggHatchInfo(MSG_RESP_PET_EGG_HATCH_INFO* message);
    void Server_RespSuperPetExchange(MSG_RESP_SUPER_PET_EXCHANGE* message);
    void Server_RespSuperPetRefreshAttr(MSG_RESP_SUPER_PET_REFRESH_ATTR* message);
    void Server_ResPetAlbum(MSG_RESP_PET_UPGRADE_ALBUM* message);
    void Server_ResPetEggTrain(MSG_RESP_PET_EGG_UPGRADE* message);
    void Server_RespPetUpgradeContract(MSG_RESP_PET_UPGRADE_CONTRACT* message);

  private:
    void _setEggs(PetEggs eggs);
    void _updateHouse();
    void _askForNest();

    MSG_RESP_PET_GASHAPON_AND_EGG_INFO m_gashapon{};
    MSG_RESP_PET_EGG_HATCH_INFO m_hatch{};
    bool m_hasHatchInfo = false;
    float m_hatchLeft = 0;
    float m_askAgain = 0;  // seconds until the server is asked for the nest again
    int m_eggVideos = 0;
};
