#pragma once
#include "Classes/UI/Smithy/ForgePage.h"

// The forge's page for levels. Other pieces, whetstones and bundles raise the level of a piece.
class ForgeStrengthenPage : public ForgePage {
  public:
    static inline Single<ForgeStrengthenPage> m_pThis;
    ForgeStrengthenPage();
    void Init() override;
    void Refresh() override;

    std::vector<EquipMaterialTabType> GetLists() const override {
        return {Material_Equip, Material_Item, Material_GiftItem};
    }
    std::vector<ForgeMaterial> GetItems(EquipMaterialTabType list) const override;
    bool HasPlace() const override;
    int Refuses(const ForgeMaterial& material) const override;
    std::vector<int> Warns(const ForgeMaterial& material) const override;

    static u32 ExpOf(const std::vector<ForgeMaterial>& materials);
    // How far a piece has come within its level, with this much exp.
    struct Progress {
        int level;
        u32 done, needed;
    };
    static Progress GetProgress(const EquipmentDataInfo& piece, u32 exp);

  private:
    void _showProgress(const EquipmentDataInfo& piece, u32 added);
    void _strengthen();
    void _strengthenFar();

    D_ListBox_Binder<ForgeMaterial> m_chosen;
};
