#pragma once
#include "Classes/UI/Bag/FilterMenu.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_ItemInfo;
enum E_ItemBatchUseTab : int;

enum E_BagFrameNewTab : int { BagTab_None, BagTab_All, BagTab_Things, BagTab_Gifts, BagTab_Heroes };

// The player's bag: from here he uses or sells items, or goes to where they are used.
class BagFrameNew : public BaseSubFrame {
  public:
    static inline Single<BagFrameNew> m_pThis;
    BagFrameNew() : BaseSubFrame("BagFrameNew.xml") {}
    using BaseSubFrame::Refresh;
    void Refresh(bool) override;
    void UpdateGrid();
    void SetSubType(int tab);
    void SetBtnIsAble(bool able);
    void DoGoUp();  // uses the chosen item, or goes to where it is used
    u16 GetSelected() const { return m_selected; }

  private:
    struct SortItemInfo {
        enum E_Place : u8 { Item, Empty, Locked };
        u16 id, count;
        i32 order;
        E_Place place = Item;
        bool operator==(const SortItemInfo&) const = default;
    };
    void _initUI() override;
    void _initData() override;

    // ---- the grid
    static std::vector<SortItemInfo> _collect(int tab, int sort);
    void _showSort(int sort, bool keepOffset);
    void _drawSort(D_Canvas& place, int sort);
    void _bind(std::vector<SortItemInfo> items, bool keepOffset);
    void _fillCell(D_Canvas& cell, const SortItemInfo& item);
    bool _clickCell(D_Canvas& cell, const SortItemInfo& item, int index);
    void _select(int index);
    void _noteNews();
    void _see(u16 item);  // it is no longer new

    void _search();
    void _offerClearing();
    void _endSearch();

    // ---- the chosen item
    void _showInfo();
    void _describe(const std::string& text, const std::string& more);
    void _showUse(const T_ItemInfo& row);
    void _showTime();
    void _sell();
    void _useHere(const T_ItemInfo& row);
    void _popUp(E_ItemBatchUseTab tab);
    void _view();

    D_ListBox_Binder<SortItemInfo> m_list;
    FilterMenu m_sorts;                 // kinds within a tab
    std::vector<SortItemInfo> m_items;  // of the open tab and the chosen kind
    int m_tab = BagTab_None, m_index = 0;
    u16 m_selected = 0;
    bool m_searching = false;
    std::set<u16> m_news;  // items that the tabs still mark as new
};
