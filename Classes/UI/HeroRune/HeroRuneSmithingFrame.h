#pragma once
#include "Classes/UI/Bag/FilterMenu.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/HeroRune/RuneForge.h"
#include "Classes/UI/HeroRune/RuneMelting.h"
#include "uitoolkit/D_ListBox_Binder.h"

class D_NumPickerCanvas;

// The workshop for runes: runes are forged to higher levels, or melted into the money that inscriptions cost.
class HeroRuneSmithingFrame : public FormBase2 {
  public:
    static inline Single<HeroRuneSmithingFrame> m_pThis;
    HeroRuneSmithingFrame() : FormBase2("HeroRuneSmithingFrame.xml", Frame_Centred) {}
    void Show(bool animated) override;
    virtual void ShowDecompose(bool animated);
    void Close(bool animated) override;

  private:
    enum Mode { Mode_Forge = 1, Mode_Melt };  // the tags of the tabs
    struct Item {
        u16 rune;
        int held;
        bool canForge;
        bool operator==(const Item&) const = default;
    };
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _initMenus();
    void _onClickTab(Mode mode);
    void _setType(int type);
    void _refresh();

    // ---- the list
    std::vector<Item> _forgeable() const;
    std::vector<Item> _meltable() const;
    void _refreshList(bool keepOffset);
    void _fillItem(D_Canvas& cell, const Item& item);
    void _onClickItem(const Item& item);
    void _press(D_Control*);
    void _onClickItemKeep(D_Control* cell);

    // ---- forging
    void _choose(u16 rune);
    void _recount(const T_ItemCustomData& changed);
    void _refreshLeftSmithing(int count);
    void _showCosts(const ForgePlan& plan);
    void _fillCost(D_Canvas& cell, const T_ItemCustomData& cost);
    void _showHint(int hint);  // hint: shown when there is nothing to forge
    bool _canPayEssence(const ForgePlan& plan) const;
    void _onClickButtonSmithing();

    // ---- melting
    void _melt(u16 rune, bool many);
    void _onClickPlaceKeep(D_Control* place);
    void _refreshLeftDecompose();
    void _onClickButtonDecompose();
    void _doDecomposePlaying();
    void _play(const char* control, float seconds, std::function<void()> request);

    Mode m_mode = Mode_Forge;
    int m_type = 0;  // the type of runes in the list, which is a hero's place for runes
    FilterMenu m_levels, m_goals;
    D_ListBox_Binder<Item> m_items;
    bool m_wasHeld = false;  // true after a long press: the tap that ends it doesn't count
    D_NumPickerCanvas* m_picker = nullptr;
    D_ListBox_Binder<T_ItemCustomData> m_costs;
    const T_EquipmentLvlInfo *m_source = nullptr, *m_target = nullptr;
    RuneMelting m_melting;
};
