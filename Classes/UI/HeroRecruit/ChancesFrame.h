#pragma once
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FormBase2.h"

struct T_HolyBonusPoolData;

// The content of a pool, in groups with a chance each. The layout has a group as "#Cell", and a reward as "#Item".
class ChancesFrame : public FormBase2 {
  public:
    explicit ChancesFrame(std::string layout) : FormBase2(std::move(layout), Frame_Centred | Frame_ShadeCloses) {}

  protected:
    struct Reward {
        T_ItemCustomData item;
        std::string amount;  // shown instead of the item's own count
        TypeResInfoBig reward{};
    };
    struct Group {
        double percent = 0;
        std::vector<Reward> rewards;
    };
    static std::string _amountOf(const T_HolyBonusPoolData& reward);
    void _showGroups(const std::vector<Group>& groups);

  private:
    void _addGroup(D_Canvas& list, const Group& group);
    void _fill(D_Control* cell, const Reward& reward);
};
