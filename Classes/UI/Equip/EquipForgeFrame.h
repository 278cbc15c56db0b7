#pragma once
#include "Classes/Net/Record.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/OfUser.h"
#include "Classes/UI/Common/PageHost.h"
#include "Classes/UI/Equip/EquipmentSorter.h"

class ForgePage;
class Hero;
struct EquipmentReturn;

// The tags of the tabs. Each is a HostPage with a ForgePage.
enum EquipForgeTabType : int {
    Forge_Strengthen = 1,
    Forge_Stars = 2,
    Forge_Synthesis = 3,
    Forge_Refine = 4,
    Forge_Cast = 5,
};

// The lists of materials, by the tags of their buttons.
enum EquipMaterialTabType : int {
    Material_Equip = 1,
    Material_Item = 2,
    Material_RefineItem = 3,
    Material_GiftItem = 4,
    Material_EssenceItem = 5,
};

// A piece of equipment or units of an item, on offer to the forge or chosen for it.
struct ForgeMaterial {
    int id = 0;
    bool isItem = false;
    int count = 1;   // on offer: so many are held
    int needed = 0;  // that are always taken together; 0: each on its own
    bool operator==(const ForgeMaterial&) const = default;
};

// The forge works on one piece of equipment: a page for each kind of work, the materials that it takes, and what else
// the hero wears who owns the piece.
class EquipForgeFrame : public FormBase {
  public:
    static inline Single<EquipForgeFrame> m_pThis;
    EquipForgeFrame() : FormBase("EquipForgeFrame.xml", Frame_Centred | Frame_Mutex) {}

    using FormBase::Show;
    virtual void Show(int equipId, Hero* hero, EquipForgeTabType tab = Forge_Strengthen);  // null: whoever wears it
    void Close(bool animated) override;
    void Reflash();  // all anew, with nothing chosen

    // ---- what the server has done
    void ShowMade(const EquipmentDataInfo& piece, const std::vector<int>& consumed);
    void ShowReturned(const RecordList<EquipmentReturn>& returned);
    void ShowCast(int entry, int gain);

    // ---- after a question about a material
    void DoSelItem(int id);
    void SetNoAlert(int kind, bool on);

    // ---- for its pages
    const EquipmentDataInfo* GetPiece() const;
    Hero* GetHero() const { return m_hero; }
    EquipMaterialTabType GetList() const { return m_list; }
    const std::vector<ForgeMaterial>& GetOffered() const { return m_materials.GetItems(); }
    const std::vector<ForgeMaterial>& GetChosen() const { return m_chosen; }
    void Remove(int id);  // one unit
    // Asks the first question that he hasn't silenced; false: there is none.
    bool Warns(const std::vector<int>& kinds, int id, const std::function<void()>& confirmed = {});

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _chooseTab(D_Control* tab);
    void _celebrate(u16 effect, std::function<void()> done = {});
    void _refreshPage();
    bool _hasPiece();  // otherwise it closes

    // ---- materials
    void _chooseList(EquipMaterialTabType list);
    void _listMaterials(bool keepOffset);
    std::vector<ForgeMaterial> _listPieces() const;
    void _fillMaterial(D_Canvas& cell, const ForgeMaterial& material);
    bool _clickMaterial(const ForgeMaterial& material);
    void _choose(const ForgeMaterial& material);
    void _changeChosen();

    // ---- the hero who wears it
    void _refreshHero();
    void _browse(int step);
    void _work(int equipId);

    int m_equipId = 0;
    Hero* m_hero = nullptr;
    EquipForgeTabType m_tab = Forge_Strengthen;  // that it opens with, also when it was covered
    ForgePage* m_page = nullptr;
    PageHost m_host;
    EquipMaterialTabType m_list = Material_Equip;
    EquipmentSorter m_sorter;
    D_ListBox_Binder<ForgeMaterial> m_materials;
    std::vector<ForgeMaterial> m_chosen;
    static inline OfUser<std::set<int>> s_silenced;  // the questions that this user doesn't want
};
