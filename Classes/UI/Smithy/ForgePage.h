#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"

enum E_PayAlertType : int;
struct EquipmentMaterial;

// The base of the forge's pages: which materials a kind of work takes, and what it does to the piece. Each lies in a
// panel of the forge's layout, where its paths begin; those with a "#" are found in the whole window. Refresh runs
// whenever the piece, the chosen materials or the player's resources have changed.
//   static const ForgePage::For s_page(Forge_Stars, ForgeStarPage::m_pThis);
class ForgePage : public D_Paths {
  public:
    struct Success {
        HeroEffect effect;                               // tells other screens of the success
        std::vector<std::pair<const char*, u16>> glows;  // controls, and the effects that play on them
        float seconds = 0.7f;
    };
    ForgePage(const char* panel, Success success) : m_panel(panel), m_success(std::move(success)) {}
    D_Control* GetControl(std::string_view path) override;
    HeroEffect GetSuccess() const { return m_success.effect; }
    float GetCelebration() const { return m_success.seconds; }
    virtual void Celebrate();
    static std::vector<EquipmentMaterial> OrderOf(const std::vector<ForgeMaterial>& materials);  // for a request

    virtual void Init() = 0;  // once, when the window is built
    virtual void Open();      // when the page is chosen
    virtual void Refresh() = 0;

    // ---- materials. The forge never offers equipment that a hero wears.
    virtual std::vector<EquipMaterialTabType> GetLists() const { return {Material_Equip}; }
    virtual bool Takes(const EquipmentDataInfo& piece) const { return _isSpare(piece); }
    virtual std::vector<ForgeMaterial> GetItems(EquipMaterialTabType) const { return {}; }
    virtual std::vector<ForgeMaterial> GetFirst() const { return {}; }  // materials that are chosen from the start
    virtual bool HasPlace() const { return GetChosen().empty(); }       // true if the page takes another material
    virtual int Refuses(const ForgeMaterial&) const { return 0; }       // text that says why not; 0: the material fits
    virtual std::vector<int> Warns(const ForgeMaterial&) const { return {}; }  // kinds of questions to ask before
    virtual bool RaisesBest() const { return false; }  // true if it raises a piece of the highest quality

    struct For {
        template <class Page>
        For(EquipForgeTabType tab, Single<Page>&) {
            All().emplace(tab, []() -> ForgePage* { return Page::m_pThis; });
        }
    };
    static std::map<EquipForgeTabType, ForgePage* (*)()>& All();

  protected:
    static const EquipmentDataInfo& GetPiece() { return *EquipForgeFrame::m_pThis->GetPiece(); }
    static const std::vector<ForgeMaterial>& GetChosen() { return EquipForgeFrame::m_pThis->GetChosen(); }
    static std::vector<ForgeMaterial> ItemsOf(int itemType);  // items of this type that the player has
    static bool _isSpare(const EquipmentDataInfo& piece);     // true if using up the piece loses nothing of value
    static bool IsEffectPlaying() { return EquipForgeFrame::m_pThis->IsEffectPlaying(); }
    void _usePanel(const char* panel);  // for a page that has several

    // ---- parts that several panels have
    void _showPiece(const EquipmentDataInfo* next, bool isHighest);
    // Fills "Material1" and so on in this canvas. A place shows a piece in "CanvasEquip" or an item in "CanvasItem".
    void _showMaterials(const char* canvas, const std::vector<ForgeMaterial>& materials, int places);
    void _showPrice(const TypeResInfoBig* price);  // fills "ResImg" and "LabelPrice"
    // False: the player was offered what makes up for the lack, or told of it.
    static bool _canPay(const TypeResInfoBig& price, E_PayAlertType type, const std::vector<int>& order, int tooLittle);

  private:
    std::string _describe() const override { return std::string("EquipForgeFrame.xml, ") + m_panel; }
    const char* m_panel;
    Success m_success;
    std::vector<int> m_places;  // ids of the materials that lie in them; 0: empty
};

// Shows a chosen material in a list's cell: its "EquipNode" or "ItemNode", with an "ImgDel" that takes it out.
void FillForgeMaterial(D_Canvas& cell, const ForgeMaterial& material, const std::function<void()>& remove);
void DescribeForgeMaterial(const ForgeMaterial& material);
void DropLostMaterials(std::vector<ForgeMaterial>& chosen);  // those that the player doesn't have any more
