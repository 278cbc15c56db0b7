#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"

enum E_PayAlertType : int;
struct EquipmentMaterial;

// The base of the forge's pages: which materials a kind of work takes, and what it does to the piece. Refresh runs
// whenever the piece, the chosen materials or the player's resources have changed.
//   static const HostPage s_page(Forge_Stars, ForgeStarPage::m_pThis);
class ForgePage : public BaseSubFrame {
  public:
    struct Success {
        HeroEffect effect;                               // tells other screens of the success
        std::vector<std::pair<const char*, u16>> glows;  // controls, and the effects that play on them
        float seconds = 0.7f;
    };
    ForgePage(std::string layout, Success success) : BaseSubFrame(std::move(layout)), m_success(std::move(success)) {}
    HeroEffect GetSuccess() const { return m_success.effect; }
    float GetCelebration() const { return m_success.seconds; }
    bool IsEffectPlaying() const override { return EquipForgeFrame::m_pThis->IsEffectPlaying(); }
    void Celebrate();
    static std::vector<EquipmentMaterial> OrderOf(const std::vector<ForgeMaterial>& materials);  // for a request

    // ---- materials. The forge never offers equipment that a hero wears.
    virtual std::vector<EquipMaterialTabType> GetLists() const {
        return {Material_Equip};
    }  // an empty list gives the page all the room
    virtual bool Takes(const EquipmentDataInfo& piece) const { return _isSpare(piece); }
    virtual std::vector<ForgeMaterial> GetItems(EquipMaterialTabType) const { return {}; }
    virtual std::vector<ForgeMaterial> GetFirst() const { return {}; }  // materials that are chosen from the start
    virtual bool HasPlace() const { return GetChosen().empty(); }       // true if the page takes another material
    virtual int Refuses(const ForgeMaterial&) const { return 0; }       // text that says why not; 0: the material fits
    virtual std::vector<int> Warns(const ForgeMaterial&) const { return {}; }  // kinds of questions to ask before
    virtual bool KeepsChosen() const { return false; }  // keeps chosen materials when the player opens another list

  protected:
    static const EquipmentDataInfo& GetPiece() { return *EquipForgeFrame::m_pThis->GetPiece(); }
    static const std::vector<ForgeMaterial>& GetChosen() { return EquipForgeFrame::m_pThis->GetChosen(); }
    static std::vector<ForgeMaterial> ItemsOf(int itemType);  // items of this type that the player has
    static bool _isSpare(const EquipmentDataInfo& piece);     // true if using up the piece loses nothing of value
    void _initData() override;

    // ---- parts that several layouts have
    void _showPiece(const EquipmentDataInfo* next = nullptr);  // fills "SelEquip", "LabelSelName" and "Attributes"
    void _showMaterials(int places);                           // fills "Material1" and so on: ForgeMaterial.xml
    void _showPrice(const TypeResInfoBig* price);              // fills "ResImg" and "LabelPrice"
    // False: the player was offered what makes up for the lack, or told of it.
    static bool _canPay(const TypeResInfoBig& price, E_PayAlertType type, const std::vector<int>& order, int tooLittle);

  private:
    Success m_success;
};

// Shows a chosen material in a list's cell: its "EquipNode" or "ItemNode".
void FillForgeMaterial(D_Paths* screen, D_Canvas& cell, const ForgeMaterial& material);
