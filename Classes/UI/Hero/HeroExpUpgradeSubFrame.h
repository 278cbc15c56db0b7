#pragma once
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/FixedPlaces.h"
#include "Classes/UI/Hero/HeroUpgradeBaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A kind of food for heroes, which gives exp, and how much of it the player has chosen.
struct HeroFood {
    u32 id = 0;  // id of an item, or of another hero
    int held = 0;
    int exp = 0;  // exp of a single piece
    int chosen = 0;
    int left() const { return held - chosen; }
};

// The page on which a hero gains levels. The player puts food into five places, sees how far its exp leads, and feeds
// it to the hero. Other pages of this kind override the food, the room for it, and what it does.
class HeroExpUpgradeSubFrame : public HeroUpgradeBaseSubFrame {
  public:
    static inline Single<HeroExpUpgradeSubFrame> m_pThis;
    explicit HeroExpUpgradeSubFrame(std::string layout = "HeroExpUpgradeSubFrame.xml")
        : HeroUpgradeBaseSubFrame(std::move(layout)) {}
    void Close(bool animated) override;

  protected:
    // ---- overridden by pages of this kind
    virtual bool _hasEater() const;               // true if a hero who can be fed is shown
    virtual std::vector<HeroFood> _getFoods();    // all food that the player could give, in the list's order
    virtual i64 _calcNeedExpToMaxLevel();         // exp that the hero can still take, before anything is chosen
    virtual std::vector<size_t> _getAutoOrder();  // the order in which the automatic choice goes through the list
    std::vector<size_t> _listOrder() const;
    virtual void _fillFood(D_Canvas& cell, const HeroFood& food, bool isChosen);  // in a place, or in the list
    virtual bool _isPrecious(const HeroFood& food);  // true: the player is asked before the food is used
    virtual void _showExp(int add);                  // shows how far the chosen exp leads
    virtual void _refreshProperties(bool isMore);    // isMore: because food was added
    void _showTop();                                 // of "#ScrollView"
    virtual void _eatItems();                        // sends the chosen food
    void _feed();                                    // the page changes with the server's answer
    virtual void _playTargetEffect(u16 effect);
    virtual void _onClickFood(size_t index);
    virtual void _sayFull();  // tells that the hero can't take more

    void _beginUI() override;
    void _beginData() override;
    void _refresh(bool keepOffset) override;
    void _refreshExp();
    void _showBars(i64 now, i64 then, i64 maximum, int add);
    void _lightBar();

    // ---- choosing
    int _calcExpAdd() const;
    bool _canUpgrade() { return _calcNeedExpToMaxLevel() > _calcExpAdd(); }
    bool _choose(size_t index, int count);  // false: all places hold other food
    void _addItem(size_t index, int count);
    void _delItem(size_t index, int count);
    void _clearSelectedItems();
    virtual void _fillPlaces();                // chooses the food automatically
    void _refreshChosen(bool isMore = false);  // fills all that depends on the choice

    static constexpr size_t Places = 5;
    std::vector<HeroFood> m_foods;
    D_ListBox_Binder<size_t> m_list;                 // places in m_foods
    FixedPlaces<size_t, SIZE_MAX> m_places{Places};  // places in m_foods, for the chosen food
    int m_purpose = ItemUse_HeroExp;
    const char* m_submit = "#ButtonSubmit";
    E_AlertSimpleType m_question{2};  // 0: asked each time
    int m_questionText = 34525, m_fullText = 40078;
    bool m_isEating = false;   // the server's answer will fill the page anew
    bool m_isPatient = false;  // what is fed stays in its places until then, and nothing else is chosen

    void _onClickButtonSubmit();

  private:
    void _onClickButtonAuto();
    void _press(D_Control*);
    void _onClickItemKeep(D_Control* cell);
    void _onClickSelectedItemKeep(D_Control* place);
    void _fillCell(D_Canvas& cell, size_t index);
    void _showPlaces();

    bool m_isFirstFill = true;  // on the first fill the bars don't run
    bool m_held = false;        // a long press has acted already, so the tap that ends it doesn't count
    bool m_isSilent = false;    // at the last check no answer was awaited, and none had come
};
