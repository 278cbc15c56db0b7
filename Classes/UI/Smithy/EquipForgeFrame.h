#pragma once
#include "Classes/Net/Record.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/OfUser.h"
#include "Classes/UI/Smithy/EquipmentSorter.h"
#include "uitoolkit/D_ListBox_Binder.h"

class ForgePage;
class Hero;
struct EquipmentReturn;

// The tabs, by their tags. Each has a ForgePage.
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

// A piece of equipment, or a number of an item, that the forge can take or that the player has chosen.
struct ForgeMaterial {
    int id = 0;
    bool isItem = false;
    int count = 1;   // for offered materials: how many the player has
    int needed = 0;  // how many are always taken together; 0: each on its own
    bool operator==(const ForgeMaterial&) const = default;
};

// The forge, which improves a piece of equipment: a page for each kind of work, the materials for it, and the rest of
// what the piece's hero wears.
class EquipForgeFrame : public FormBase {
  public:
    static inline Single<EquipForgeFrame> m_pThis;
    EquipForgeFrame() : FormBase("EquipForgeFrame.xml", Frame_Centred | Frame_Mutex) {}

    using FormBase::Show;
    virtual void Show(int equipId, Hero* hero);  // null: the piece's wearer
    void Close(bool animated) override;
    bool KeyBackClick() override { return IsEffectPlaying(); }
    void Reflash();  // fills the window anew, with no material chosen

    // ---- results from the server
    void ShowMade(const EquipmentDataInfo& piece, const std::vector<int>& consumed, bool describes);
    void ShowReturned(const RecordList<EquipmentReturn>& returned);
    void ShowCast(int entry, int gain);

    // ---- after the player has agreed to use a material
    void DoSelItem(int id);
    void SetNoAlert(int kind, bool on);

    // ---- for the pages
    const EquipmentDataInfo* GetPiece() const;
    Hero* GetHero() const { return m_hero; }
    EquipMaterialTabType GetList() const { return m_list; }
    const std::vector<ForgeMaterial>& GetOffered() const { return _materials().GetItems(); }
    const std::vector<ForgeMaterial>& GetChosen() const { return m_chosen; }
    void Remove(int id);  // a single piece of the material
    void RemoveAll();
    // Asks the first question that the player hasn't silenced; false: there is none to ask.
    bool Warns(const std::vector<int>& kinds, int id, const std::function<void()>& confirmed = {});

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _chooseTab(D_Control* tab);
    void _celebrate(u16 effect, std::function<void()> done = {});
    void _refreshPage();
    void _fillPage();
    bool _hasPiece();  // false: the piece is gone, and the window closes

    // ---- materials
    using Materials = D_ListBox_Binder<ForgeMaterial>;
    const Materials& _materials() const { return m_materials[_listBoxOf(m_list)]; }
    static size_t _listBoxOf(EquipMaterialTabType list);
    void _chooseList(EquipMaterialTabType list);
    void _listMaterials(bool keepOffset);
    std::vector<ForgeMaterial> _listPieces() const;
    void _fillMaterial(D_Canvas& cell, const ForgeMaterial& material);
    bool _clickMaterial(const ForgeMaterial& material);
    void _choose(const ForgeMaterial& material);
    void _changeChosen();

    // ---- the hero who wears the piece
    void _refreshHero();
    void _refreshHint();
    bool _makesPieces() const;  // true on the page that can take the worked piece as a material
    void _fillWorn(D_Canvas& cell, int slot);
    void _browse(int step);

    int m_equipId = 0;
    Hero* m_hero = nullptr;
    ForgePage* m_page = nullptr;
    EquipMaterialTabType m_list = Material_Equip;
    EquipmentSorter m_sorter;
    std::array<Materials, 3> m_materials;  // pieces, items and gifts, which have different cells
    std::vector<ForgeMaterial> m_chosen;
    static inline OfUser<std::set<int>> s_silenced;  // questions that the player doesn't want to be asked again
};
