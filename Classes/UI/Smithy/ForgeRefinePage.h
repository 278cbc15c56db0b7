#pragma once
#include "Classes/UI/Smithy/ForgePage.h"

struct T_EquipRefine;

// The forge's page for refining. Polish and oils raise all attributes of a piece by some percent.
class ForgeRefinePage : public ForgePage {
  public:
    static inline Single<ForgeRefinePage> m_pThis;
    ForgeRefinePage();
    void Init() override;
    void Refresh() override;

    std::vector<EquipMaterialTabType> GetLists() const override { return {Material_RefineItem}; }
    std::vector<ForgeMaterial> GetItems(EquipMaterialTabType list) const override;

  private:
    void _showPieces(const EquipmentDataInfo& next, bool isChosen);
    void _showSame(const T_EquipRefine* next);
    void _refine();
    void _reset();
};
