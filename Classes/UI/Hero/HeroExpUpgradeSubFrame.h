#pragma once
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Hero/HeroUpgradeBaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// What a hero can be fed with, and how much of it the player has chosen.
struct HeroFood {
    u32 id = 0;  // of an item, or of another hero
    int held = 0;
    int exp = 0;  // that one of them gives
    int chosen = 0;
    int left() const { return held - chosen; }
};

// The level-up page. The player puts what he holds into five places, sees how far that leads, and feeds it to the hero.
// Pages that feed him with something else, or for another purpose, say with what, how much there is room for, and what
// comes of it.
class HeroExpUpgradeSubFrame : public HeroUpgradeBaseSubFrame {
  public:
    static inline Single<HeroExpUpgradeSubFrame> m_pThis;
    explicit HeroExpUpgradeSubFrame(std::string layout = "HeroExpUpgradeSubFrame.xml")
        : HeroUpgradeBaseSubFrame(std::move(layout)) {}
    void Close(bool animated) override;

  protected:
    // ---- what a page supplies
    virtual bool _hasEater() const;               // somebody who can be fed is shown
    virtual std::vector<HeroFood> _getFoods();    // all that the player could give, in the list's order
    virtual i64 _calcNeedExpToMaxLevel();         // what he can still take, before anything is chosen
    virtual std::vector<size_t> _getAutoOrder();  // in which the automatic choice goes through the list
    std::vector<size_t> _listOrder() const;
    virtual void _fillFood(D_Canvas& cell, const HeroFood& food, bool isChosen);  // in a place, or in the list
    virtual bool _isPrecious(const HeroFood& food);                               // the player is asked before it goes
    virtual void _showExp(int add);                                               // how far the chosen ones lead
    virtual void _refreshProperties();
    virtual void _eatItems();  // sends what was chosen
    void _feed();              // until it is eaten, nothing else is offered
    virtual void _playTargetEffect(u16 effect);
    virtual void _onClickFood(size_t index);
    virtual void _sayFull();  // he can't take more

    void _beginUI() override;
    void _beginData() override;
    void _refresh(bool keepOffset) override;
    void _refreshExp();
    void _showBars(i64 now, i64 then, i64 maximum, int add);
    void _lightBar();

    // ---- choosing
    int _calcExpAdd() const;
    bool _canUpgrade() { return _calcNeedExpToMaxLevel() > _calcExpAdd(); }
    bool _choose(size_t index, int count);  // false: all places hold something else
    void _addItem(size_t index, int count);
    void _delItem(size_t index, int count);
    void _clearSelectedItems();
    virtual void _fillPlaces();  // the automatic choice
    void _refreshChosen();       // all that depends on it

    static constexpr size_t Places = 5;
    std::vector<HeroFood> m_foods;
    std::vector<size_t> m_places;  // what lies in them
    int m_purpose = ItemUse_HeroExp;
    const char* m_submit = "#ButtonSubmit";
    E_AlertSimpleType m_question{2};
    int m_questionText = 34525, m_fullText = 40078;
    bool m_isEating = false;  // the answer will fill the page anew

    void _onClickButtonSubmit();

  private:
    void _onClickButtonAuto();
    void _press(D_Control*);
    void _onClickItemKeep(D_Control* cell);
    void _onClickSelectedItemKeep(D_Control* place);
    void _fillCell(D_Canvas& cell, size_t index);

    D_ListBox_Binder<size_t> m_list;  // places in m_foods
    bool m_isFirstFill = true;        // the bars don't run then
    bool m_held = false;              // the tap that ends a long press doesn't count
    bool m_isSilent = false;          // a second ago nothing was awaited any more, and no answer had come
};
