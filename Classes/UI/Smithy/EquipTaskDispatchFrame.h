/*
 * Adds to the filterable hero list what a dispatch needs: a slot, a task, a set of busy ids and
 * the heroes chosen so far, all shared by its overrides and private steps.
 */
#pragma once
#include "Classes/UI/Common/FixedPlaces.h"
#include "Classes/UI/Hero/HeroNewFilterListFormBase.h"

struct T_SmithyTaskData;

// Chooses three heroes for a task of the smithy.
class EquipTaskDispatchFrame : public HeroNewFilterListFormBase {
  public:
    static inline Single<EquipTaskDispatchFrame> m_pThis;
    EquipTaskDispatchFrame();
    using HeroNewFilterListFormBase::Show;
    void Show(u8 slot, const T_SmithyTaskData& task, const std::set<u32>& busy);
    u8 GetSlot() const { return m_slot; }
    const T_SmithyTaskData* GetTask() const { return m_task; }

  private:
    void _initUI() override;
    void _beginData() override;
    void _prepareDatas(std::vector<u32>& ids) override;
    void _initListBox() override;
    void _fillHero(D_Canvas& cell, u32 hero);
    bool _choose(u32 hero);
    D_Canvas* _condition(size_t place);
    void _refreshConditions();
    void _showChosen(D_Canvas& place, size_t slot);
    void _chooseAll();
    void _send();

    u8 m_slot = 0;
    // A bare pointer keeps nothing alive, so the task it points to has to outlive its use here;
    // it's null in a new frame.
    const T_SmithyTaskData* m_task = nullptr;
    std::set<u32> m_busy;
    FixedPlaces<u32> m_chosen;
};
