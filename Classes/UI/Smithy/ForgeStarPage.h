#pragma once
#include "Classes/UI/Smithy/ForgePage.h"

// The forge's page for stars. Another piece or a bundle may bring the next star; a failure raises the next chance.
class ForgeStarPage : public ForgePage {
  public:
    static inline Single<ForgeStarPage> m_pThis;
    ForgeStarPage();
    void Init() override;
    void Refresh() override;

    std::vector<EquipMaterialTabType> GetLists() const override { return {Material_Equip, Material_GiftItem}; }
    bool Takes(const EquipmentDataInfo& piece) const override;
    std::vector<ForgeMaterial> GetItems(EquipMaterialTabType list) const override;
    int Refuses(const ForgeMaterial& material) const override;

  private:
    void _raise();
};
