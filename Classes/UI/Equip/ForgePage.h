#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "Classes/UI/Equip/EquipForgeFrame.h"

enum E_PayAlertType : int;
struct EquipmentMaterial;

// A page of the forge: which materials it takes, and what it makes of the piece with them. Refresh runs whenever the
// piece, the chosen materials or the player's resources have changed.
//   static const HostPage s_page(Forge_Stars, ForgeStarPage::m_pThis);
class ForgePage : public BaseSubFrame {
  public:
    struct Success {
        HeroEffect effect;                               // that tells it
        std::vector<std::pair<const char*, u16>> glows;  // controls, and what is played there
    };
    ForgePage(std::string layout, Success success) : BaseSubFrame(std::move(layout)), m_success(std::move(success)) {}
    HeroEffect GetSuccess() const { return m_success.effect; }
    bool IsEffectPlaying() const override { return EquipForgeFrame::m_pThis->IsEffectPlaying(); }
    void Celebrate();
    static std::vector<EquipmentMaterial> OrderOf(const std::vector<ForgeMaterial>& materials);  // for a request

    // ---- what it takes. The forge never offers what somebody wears.
    virtual std::vector<EquipMaterialTabType> GetLists() const {
        return {Material_Equip};
    }  // none: all the room is its
    virtual bool Takes(const EquipmentDataInfo& piece) const { return _isSpare(piece); }
    virtual std::vector<ForgeMaterial> GetItems(EquipMaterialTabType) const { return {}; }
    virtual std::vector<ForgeMaterial> GetFirst() const { return {}; }         // chosen from the start
    virtual bool HasPlace() const { return GetChosen().empty(); }              // for one more
    virtual int Refuses(const ForgeMaterial&) const { return 0; }              // the text that says why; 0: it fits
    virtual std::vector<int> Warns(const ForgeMaterial&) const { return {}; }  // the kinds of questions it raises
    virtual bool KeepsChosen() const { return false; }                         // when he turns to another list

  protected:
    static const EquipmentDataInfo& GetPiece() { return *EquipForgeFrame::m_pThis->GetPiece(); }
    static const std::vector<ForgeMaterial>& GetChosen() { return EquipForgeFrame::m_pThis->GetChosen(); }
    static std::vector<ForgeMaterial> ItemsOf(int itemType);  // that are held
    static bool _isSpare(const EquipmentDataInfo& piece);     // nothing would be lost that can't be had again
    void _initData() override;

    // ---- parts that several layouts have
    void _showPiece(const EquipmentDataInfo* next = nullptr);  // "SelEquip", "LabelSelName" and "Attributes"
    void _showMaterials(int places);                           // "Material1" and so on: ForgeMaterial.xml
    void _showPrice(const TypeResInfoBig* price);              // "ResImg" and "LabelPrice"
    // Otherwise the player is offered what makes up for it, or told.
    static bool _canPay(const TypeResInfoBig& price, E_PayAlertType type, const std::vector<int>& order, int tooLittle);

  private:
    Success m_success;
};

// A chosen material in a list's cell: its "EquipNode" or "ItemNode".
void FillForgeMaterial(D_Paths* screen, D_Canvas& cell, const ForgeMaterial& material);
