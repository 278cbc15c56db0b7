#pragma once
#include "Classes/UI/Common/FixedPlaces.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum E_PlayerResType : int;
struct T_PandoraDice;

// Burns dice to ash, which pays for prayers, and sells ash for diamonds. Up to five kinds of dice burn at once.
class PandoraChangeFrame : public FormBase2 {
  public:
    static inline Single<PandoraChangeFrame> m_pThis;
    PandoraChangeFrame() : FormBase2("PandoraChange.xml", Frame_Centred) {}
    void Refresh(bool keepScroll);
    void Close(bool animated) override;

  private:
    struct Heap {
        const T_PandoraDice* die;
        int held, chosen = 0;
        int left() const { return held - chosen; }
    };
    void _initUI() override;
    void _initData() override;
    void _fillCell(D_Canvas& cell, size_t heap);
    void _press(D_Control*);
    void _onClickItemKeep(D_Control* cell);
    void _onClickSelectedItemKeep(D_Control* place);
    void _addItem(size_t heap, bool many);
    void _delItem(size_t place, bool many);
    i64 _calcAddItem() const;
    i64 _room() const;
    void _refreshLeft();
    void _refreshRes(E_PlayerResType type);
    void _eatItems();
    void _buy();
    void _playEffect(float seconds, std::function<void()> then);

    static constexpr size_t Places = 5;
    std::vector<Heap> m_heaps;
    FixedPlaces<size_t, SIZE_MAX> m_places{Places};  // heaps in the places of the fire
    D_ListBox_Binder<size_t> m_list;
    bool m_isHeld = false;  // a long press has acted already, so the tap that ends it doesn't count
};
