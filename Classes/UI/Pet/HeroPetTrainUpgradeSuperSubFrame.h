#pragma once
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/UI/Pet/PetPage.h"

class D_Canvas;
struct T_ItemCustomData;

// An attribute of a great pet at one level.
struct T_SuperPetRefineInfo {
    i32 value = 0, bonus = 0;  // bonus: what the drawn percentage adds
    int attr = 0;
};
bool GetSuperPetRefineInfo(const Hero& pet, int level, SUPER_PET_ATTR_INFO::Attribute attribute,
                           T_SuperPetRefineInfo& info);

// Raises a great pet by a level or a star, and draws new attributes for it, except for locked ones.
class HeroPetTrainUpgradeSuperSubFrame : public PetPage {
  public:
    static inline Single<HeroPetTrainUpgradeSuperSubFrame> m_pThis;
    HeroPetTrainUpgradeSuperSubFrame() : PetPage("HeroPetTrainUpgradeSuperSubFrame.xml") {}
    void Close(bool animated) override;
    void Refresh(bool) override;

  private:
    void _initUI() override;
    void _beginData() override;
    void _refreshUpgrade();
    void _fillStar(const T_PetStar& next);
    void _refreshAttributes();
    void _playMSGEffect(u16 effect);

    // ---- attributes
    void _refreshRefines();
    void _refreshRefine(D_Canvas& row, int index);
    void _refreshButtonRefresh();
    void _onClickButtonLock(D_Control* lock);
    void _onClickButtonRefresh(D_Control* button);
    void _pay();
    bool _isAttributeLocked(int index) const;
    bool _isAttrHighQualityNotLock() const;
    const std::vector<i32>& _locks() const;
    void _loadLockData();
    void _saveLockData();

    std::map<i32, std::vector<i32>> m_attrLocks;  // locked attributes, by pet
};
