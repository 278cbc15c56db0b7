#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase2.h"

class D_ScrollViewEx;
struct T_HolyBonusPoolData;

// How a group shows its rewards.
struct PoolGrid {
    int columns = 6;
    bool isOneByOne = true;     // the rewards appear one after another
    bool isUnderTitle = false;  // the first stands right below the title, as far from the edge as "#Item"
};

// The content of a pool, in groups with a chance each. The layout has a group as "#Cell", and a reward as "#Item".
class ChancesFrame : public FormBase2 {
  public:
    explicit ChancesFrame(std::string layout, int traits = Frame_Still)
        : FormBase2(std::move(layout), Frame_Centred | traits) {}

  protected:
    struct Reward {
        T_ItemCustomData item;  // in a cell that doesn't explain itself
        std::string amount;     // shown instead of the item's own count
        TypeResInfoBig reward{};
    };
    struct Group {
        double percent = 0;
        std::vector<Reward> rewards;
    };
    void _beginUI() override;
    void _beginText() override;
    void _beginData() override;
    static std::string _amountOf(const T_HolyBonusPoolData& reward);
    void _showGroups(D_ScrollViewEx& list, const std::vector<Group>& groups, const PoolGrid& grid = {});
    static bool _isFilled(const D_ScrollViewEx& list);
    void _emptyLists();

  private:
    void _addGroup(D_Canvas& list, const Group& group, const PoolGrid& grid);
    void _fill(D_Control* cell, const Reward& reward);
};
