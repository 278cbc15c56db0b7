#pragma once
#include "Classes/UI/Common/FormBase.h"

class Building;
class D_ListBox;
struct T_SoldierInfo;

// Base of the screens for one barracks and for all: the barracks at the top, two arrows to the others, and soldiers in
// rows of three.
class BarracksBase : public FormBase {
  public:
    explicit BarracksBase(const char* layout) : FormBase(layout, Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(int barracks);

  protected:
    static constexpr int CellsInRow = 3;
    void _beginUI() override;
    void _beginData() override;
    void _closeClickEvt(D_Control* control) override;
    Building* _barracks() const;
    void _turn(int step);  // to another barracks
    // false: a building is missing for this kind, and the player was told so
    bool _hasDepends(const T_SoldierInfo& soldier);

    // ---- cells
    D_Canvas* _nextCell(D_ListBox& list, int index);  // all cells of a new row are hidden first
    void _forEachCell(D_ListBox& list, const std::function<void(D_Canvas& cell, const T_SoldierInfo& soldier)>& fill);
    void _dressCell(D_Canvas& cell, const T_SoldierInfo& soldier);
    void _lockSoldier(D_Canvas& cell, bool locked);
    // A tap trains one soldier; holding the cell trains one after another.
    virtual void _createSoldierClick(int soldier) = 0;

    int m_barracks = 0;

  private:
    void _press(D_Control*);
    void _keep(D_Control* cell);

    bool m_held = false;  // true after a long press: the tap that ends it doesn't count
};
