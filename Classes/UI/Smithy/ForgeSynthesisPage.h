#pragma once
#include "Classes/UI/Smithy/ForgePage.h"

struct T_EquipOrangeUp;

// The forge's page for qualities. Two pieces that can't grow any more become one of the next quality. A piece of the
// highest quality is raised with others of its kind, or with essences; and essences make stronger essences.
class ForgeSynthesisPage : public ForgePage {
  public:
    static inline Single<ForgeSynthesisPage> m_pThis;
    ForgeSynthesisPage();
    void Init() override;
    void Open() override;
    void Refresh() override;
    void Celebrate() override;

    std::vector<EquipMaterialTabType> GetLists() const override { return {Material_Equip, Material_EssenceItem}; }
    bool Takes(const EquipmentDataInfo& piece) const override;
    std::vector<ForgeMaterial> GetItems(EquipMaterialTabType list) const override;
    std::vector<ForgeMaterial> GetFirst() const override;
    bool HasPlace() const override;
    int Refuses(const ForgeMaterial& material) const override;
    std::vector<int> Warns(const ForgeMaterial& material) const override;
    bool RaisesBest() const override;
    void ShowMade(const EquipmentDataInfo& piece);
    void ChoosePanel();  // by the piece that is worked on

  private:
    void _showPair();
    void _showRaise(const T_EquipOrangeUp* step);
    void _showRaisedPiece(const EquipmentDataInfo& piece);
    void _showRaisedEssence(int essence);
    bool _showCosts(const std::vector<ItemInfo>& items);
    void _make();

    bool m_raises = false;  // the panel for raising is open, and stays while nothing is chosen
    int m_used = 0;         // pieces or essences that raising uses up; 0: two pieces become one
    int m_lacking = 0;      // an item that has to be exchanged first
};
